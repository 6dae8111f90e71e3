// Shifts each row sideways, by up to wave_mag pixels, along a sine that runs down the picture.
uniform float wave_sine, wave_mag, wave_height;
uniform vec2 texsize;

vec4 pixel(vec2 uv, vec4 color) {
  float shift = sin(uv.y * texsize.y / wave_height + wave_sine / 30.0) * wave_mag / texsize.x;
  return texture(picture, clamp(vec2(uv.x + shift, uv.y), 0.0, 1.0)) * color;
}
