// The part of Textbox that adds faces and reactions to the commands of its text.
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "engine/game/common/boxes/textbox.hpp"
#include "engine/mods/registry.hpp"

using script::Any;

// Both face commands share one handler, which tells them apart by the node's command. The handlers
// find their box through `holding` and not through `this` alone; otherwise the text of a copied
// box would show its faces and reactions in the original.
void Textbox::registerCommands() {
  const Function reacts = closure([this](Text& in, TextNode node) { holding(in, *this).react(node); });
  const Function faces = closure([this](Text& in, TextNode node, bool dry) { holding(in, *this).showFace(node, dry); });
  const Function minifaces =
      closure([this](Text& in, TextNode node, bool dry) { holding(in, *this).showMiniface(node, dry); });
  text->registerCommand("react", reacts, Text::CommandOptions().instant(false));
  text->registerCommand("miniface", minifaces, Text::CommandOptions().dry(true));
  for (const char* command : {"face", "facec"}) text->registerCommand(command, faces, Text::CommandOptions().dry(true));

  // The portrait's usual options are put into the menu first, then the entry for changing it. The
  // box is read from the portrait's parent when the menu is built, not when the command is
  // registered.
  const auto offerChange = [](Function usual, Sprite& portrait, Any context) {
    const auto change = [](Object* box) { callState(Vantora->field("DebugSystem"), "setState", "FACES", box); };
    usual(portrait, context);
    script::invoke(context, "addMenuItem", "Change", "Change this portrait to a different one",
                   script::closure(change, portrait.parent));
    return context;
  };
  const Any portrait = face;
  // The old function is read and bound before the new one takes its name, so `usual` is the former
  // one and the wrapper doesn't call itself.
  portrait.set("getDebugOptions", closure(offerChange, portrait["getDebugOptions"]));
}

// --- reactions

Textbox::Reaction Textbox::makeReaction(const Any& words, const Any& at_x, const Any& at_y, const Any& picture,
                                        const Any& speaker) {
  // A number stands as it is. Anything else is a key in the box's own table: "left" for x is
  // looked up in REACTION_X, or in REACTION_X_BATTLE for a battle box, and a key that is not there
  // gives 0.
  const auto place = [this](const Any& given, std::string names) {
    if (battle_box) names += "_BATTLE";
    return given.as(Any(this)[names].get(given, 0.0));
  };
  Reaction reaction = Reaction().text(words).x(place(at_x, "REACTION_X")).y(place(at_y, "REACTION_Y")).face(picture);
  return reaction.actor(speaker.isText() ? Registry->createActor(speaker) : speaker);
}

void Textbox::addReaction_(Any id, Any words, Any at_x, Any at_y, Any picture, Any speaker) {
  reactions->set(id, makeReaction(words, at_x, at_y, picture, speaker));
}

// [react:id], or [react:text,x,y,face,actor].
void Textbox::react(const TextNode& node) {
  const auto at = [&](size_t place) { return Any(node.argument(place)); };
  // Arguments come as text, so an id such as "1" is tried as a number first, which finds reactions
  // given as a list, and then as it is written. With more than one argument the command describes
  // the reaction itself, and this replaces whatever was found under the first.
  Any found = (*reactions)[node.number(1)];
  if (!found) found = (*reactions)[at(1)];
  if (node.arguments.size() > 1) found = makeReaction(at(1), at(2), at(3), at(4), at(5));
  if (!found)
    return warnOnce("There is no reaction \"" + node.argument(1).value_or("nil") + "\": addReaction makes one");

  const Reaction shown = found.to<Reaction>("a reaction");
  SmallFaceText* popup = script::make<SmallFaceText>(shown.text(), shown.x(), shown.y(), shown.face(), shown.actor());
  // The size is read before the popup joins the list: the first gets layer 0.1, the third 0.12, so
  // that each has a higher layer than the one before.
  popup->layer = 0.1 + 0.01 * double(reaction_instances.size());
  addChild(*popup);
  reaction_instances.add(popup);
}

// --- faces. While the text is measured, they only take their room.

// [face:name,x,y] is one of the speaker's; [facec:...] is from the folder of all faces, and exactly where it is asked
// for.
void Textbox::showFace(const TextNode& node, bool dry) {
  if (dry) {
    // Only the width changes here: a command with arguments leaves the room beside a portrait, one
    // without arguments gives the room of a text that has none.
    text->width = getTextRoom(!node.arguments.empty());
  } else if (node.command == "face") {
    face->path = callState(actor, "getPortraitPath").as(face->path);
    setFace(node.argument(1), node.number(2), node.number(3));
  } else {
    face->path = "face";
    // The speaker's offset is taken off beforehand to cancel it out: asked for x 10 with an offset
    // of 4, setFace gets 6.
    const auto [dx, dy] = offsetOfActor("getPortraitOffset");
    setFace(node.argument(1), node.number(2).value_or(0) - dx, node.number(3).value_or(0) - dy);
  }
}

// [miniface:name,x,y,scale_x,scale_y,speed]: a small face in the text, which goes on beside it.
void Textbox::showMiniface(const TextNode& node, bool dry) {
  constexpr double gap = 15;
  TextState& state = *text->state;
  const auto [dx, dy] = offsetOfActor("getMinifaceOffset");
  Sprite* sprite =
      script::make<Sprite>(miniface_path + "/" + node.argument(1).value_or(""), node.number(2).value_or(0) + dx,
                           node.number(3).value_or(0) + dy + state.current_y);
  sprite->setScale(node.number(4).value_or(2), node.number(5).value_or(2));
  state.indent_mode = true;
  // The sprite is made even in a dry run, since its width decides the indent: 20 wide at scale 2
  // gives 2 * 20 + 15 = 55, where later lines start as well. Leaving this out of the measuring
  // would break lines at other places than the typing does.
  state.indent_length = state.line_start = sprite->width * sprite->scale_x + gap;
  state.current_x = state.indent_length + state.spacing;
  if (dry) return;

  sprite->play(node.number(6).value_or(4.0 / 30), true);
  // Faces that have left the box are dropped first, so that the last entry is one still shown. It
  // is stopped, and only the newest face keeps moving.
  minifaces.removeIf([](Sprite* other) { return !other || !other->parent; });
  if (Sprite* before = minifaces[minifaces.size()]) before->stop();
  addChild(*sprite);
  minifaces.add(sprite);
  text->sprites.add(sprite);  // it goes with the page
  miniface_path = callState(actor, "getMiniface").as<std::string>("face/mini");
}
