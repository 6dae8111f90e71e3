uniform float amount;

vec4 pixel(vec2 uv, vec4 color) {
  vec4 shown = texture(picture, uv) * color;
  shown.rgb += ammount;
  return shown;
}
