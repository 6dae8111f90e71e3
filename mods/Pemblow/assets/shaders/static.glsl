// Whatever is bright in the picture flickers in greys, like a screen without a signal. Black stays black.
#pragma reach 0
uniform float iTime;

vec4 pixel(vec2 uv, vec4 color) {
  vec4 source = texture(picture, uv);
  vec2 seed = uv * (1.0 + fract(iTime / 100.0) * 100.0);
  float grey = fract(sin(dot(seed, vec2(41.37, 97.13))) * 15731.7);
  float brightness = max(source.r, max(source.g, source.b)) * 2.5;
  return vec4(vec3(grey * brightness), source.a);
}
