// Shifts each row of pixels sideways along a sine.
uniform float wave_sine;    // the phase, in thirtieths
uniform float wave_mag;     // how far a row moves at most, in pixels
uniform float wave_height;  // rows for each radian
uniform vec2 texsize;

vec4 pixel(vec2 uv, vec4 color) {
  float shift = sin(uv.y * texsize.y / wave_height + wave_sine / 30.0) * wave_mag / texsize.x;
  return texture(picture, clamp(uv + vec2(shift, 0.0), 0.0, 1.0)) * color;
}
