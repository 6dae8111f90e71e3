// Bends a picture like the far wall of a round room, which turns by `displacement`: 1 is once around.
uniform float factor, displacement;

vec4 pixel(vec2 uv, vec4 color) {
  float bend = sin(3.14159265 * uv.x);
  return texture(picture, vec2(fract(uv.x + displacement), uv.y * (0.8 + bend * factor) - 0.1 * bend + 0.1)) * color;
}
