/*
 * Finds a shader at init, by name or as given, and wraps it with its inputs around each draw.
 * Without a shader the picture is drawn unchanged.
 */
#include "engine/drawfx/shaderfx.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/report.hpp"

void ShaderFX::init_(Any given, Any inputs, bool by_itself, Number priority) {
  BASE(FXBase, init)(priority);
  shader = given.isText() ? Assets->getShader(given) : given.object<Shader>();
  if (!shader && given.isText()) {
    const std::string id = *given.as<std::string>();
    warnOnce("Shader not found: " + id + ". It belongs into assets/shaders/" + id + ".glsl");
  } else if (!shader)
    warn("ShaderFX needs a shader or the name of one, not " + given.kind());
  vars = inputs ? inputs : Any::table();
  transformed = by_itself;
}

void ShaderFX::draw_(Canvas& texture, Object*) {
  if (!shader) return Draw->drawCanvas(&texture);
  Draw->pushShader(*shader, vars);
  Draw->drawCanvas(&texture);
  Draw->popShader();
}

// The straight way calls neither draw nor isActive, so it is refused once a script has replaced
// either, and also while another shader is set, which this one would displace.
bool ShaderFX::canDrawStraight() {
  return shader && !transformed && !Graphics->getShader() && !script::isReplaced(*this, draw_number) &&
         !script::isReplaced(*this, isActive_number);
}

// Needs a yes from canDrawStraight first, which rules out a missing shader.
void ShaderFX::drawStraight(Canvas& texture) {
  Draw->pushShader(*shader, vars);
  Draw->draw(&texture, 0, 0);
  Draw->popShader();
}

SCRIPT_CLASS(ShaderFX, FXBase) {}
