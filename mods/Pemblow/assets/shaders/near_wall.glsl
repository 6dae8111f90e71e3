// Bends a picture like the near side of a round room, which turns by `displacement`: 1 is once around.
uniform float factor, displacement;

vec4 pixel(vec2 uv, vec4 color) {
  float bend = -sin(3.14159265 * uv.x);
  return texture(picture, vec2(fract(uv.x + displacement), uv.y * (1.0 + bend * factor) - 0.025 * bend + 0.4)) * color;
}
