// Overexposes the picture: each pixel takes one from the picture's empty border, so that nothing is left of it.
#pragma reach 0
uniform vec2 pxSize;

vec4 pixel(vec2 uv, vec4 color) {
  return texture(picture, floor(uv * pxSize)) * color;
}
