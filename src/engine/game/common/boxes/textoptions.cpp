/*
 * Sorts out the loose arguments that follow a text and hands them to a dialogue box. The
 * constructor finds the options, dress then replaces the box's face, reactions, functions, font
 * and alignment, and setTurning sets separately how its pages turn.
 */
#include "engine/game/common/boxes/textoptions.hpp"

#include "engine/game/common/boxes/textbox.hpp"

using script::Any;

static bool isPlainTable(const Any& value) { return value.isTable() && !Any::global("isClass").call<bool>(value); }

// Only a table that is no class instance counts as options, so an actor object stays an actor. The
// slot it came from is left empty. If both slots hold such tables, the portrait's wins, being
// looked at last.
Speech::Speech(Any face, Any who, Any given) : portrait(std::move(face)), actor(std::move(who)) {
  if (isPlainTable(actor)) given = std::exchange(actor, {});
  if (isPlainTable(portrait)) given = std::exchange(portrait, {});
  if (given) options = given.to<TextOptions>("the options of a text");
}

static void setFontOf(Textbox& box, const Any& font) {
  using Name = std::optional<std::string>;
  if (font.isTable())
    box.setFont(font[1].to<Name>("the name of a font"), font[2].to<Object::Number>("the size of a font"));
  else
    box.setFont(font.to<Name>("the option font"));
}

void Speech::dress(Textbox& box) const {
  box.setFace(portrait, options.x(), options.y());
  box.resetReactions();
  if (const Any reactions = options.reactions())
    reactions.each([&](const Any& id, const Any& parts) {
      box.addReaction(id, parts[1], parts[2], parts[3], parts[4], parts[5]);
    });
  box.resetFunctions();
  if (const Any functions = options.functions())
    functions.each([&](const Any& id, const Any& function) { box.addFunction(id, script::Function(function)); });
  setFontOf(box, options.font());
  box.setAlign(options.align());
  box.setSkippable(options.skip());
}

void Speech::setTurning(Textbox& box) const {
  box.setAdvance(options.advance());
  box.setAuto(options.isAuto());
}
