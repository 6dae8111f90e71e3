// The part of DialogueText that carries out the typewriter's own commands.
#include "engine/assets/assets.hpp"
#include "engine/core/report.hpp"
#include "engine/text/dialoguetext.hpp"
#include "utils/typos.hpp"

using script::Any;

static bool showsPicture(const TextNode& node) { return node.command == "image" || node.command == "button"; }
// These commands take up one typed character each, so the typing halts at them as it does at a
// letter.
static bool takesTime(const TextNode& node) { return node.command == "wait" || showsPicture(node); }

// Frames of 1/30 s, or seconds: "30" and "1s".
static double secondsToWait(const TextNode& node) {
  // [wait:1s] gives 1 second, and [wait:15] gives 15 / 30 = 0.5. A time that can't be read gives a
  // warning and 0, so the text simply goes on.
  const std::string time = node.argument(1).value_or("");
  const bool in_seconds = time.ends_with('s');
  const auto number = in_seconds ? Any(time.substr(0, time.size() - 1)).as<double>() : node.number(1);
  if (!number) {
    const std::string command = time.empty() ? "[wait]" : "[wait:" + time + "]";
    warnOfName("A text doesn't wait at " + command + ". Write [wait:30] for 30 frames, or [wait:1s] for a second.",
               command, Any());
  }
  return number.value_or(0) / (in_seconds ? 1 : 30);
}

void DialogueText::processModifier_(const TextNode& node, bool dry) {
  BASE(Text, processModifier)(node, dry);
  // Has to agree with isNodeInstant. A node that takes time but added nothing here would leave
  // isDue true, and the next node would follow without a delay.
  if (takesTime(node)) state->typed_characters += 1;
  changeTyping(node);
  if (!dry) perform(node);
}

void DialogueText::changeTyping(const TextNode& node) {
  const std::string& command = node.command;
  // A bare [noskip] or [talk] means yes, and [speed] without a number keeps the present speed. A
  // bare [voice] leaves no value, just like [voice:none], and playTextSound takes that as silence.
  const std::optional<std::string> first = node.argument(1);
  if (command == "voice")
    state->typing_sound = first == "none" ? std::nullopt : first == "reset" ? "default" : first;
  else if (command == "noskip")
    state->noskip = !first || isTrue(*first);
  else if (command == "talk")
    state->talk_anim = !first || isTrue(*first);
  else if (command == "speed")
    state->speed = node.number(1).value_or(state->speed);
  else if (command == "instant" || command == "stopinstant")
    state->skipping = command == "instant";
  else if (command == "wait")
    state->waiting = std::max(secondsToWait(node), 0.0);
}

// What happens only when the text is typed, not while it is measured.
void DialogueText::perform(const TextNode& node) {
  if (node.command == "func" && !node.arguments.empty()) {
    // An argument that reads as a number is looked up as one, because functions added without an
    // id are stored by number: [func:1] finds the first of them. Other arguments are looked up as
    // text.
    const Any func = node.number(1) ? (*functions)[*node.number(1)] : (*functions)[node.arguments[0]];
    if (func)
      func.call(this, Rest(node.arguments.begin() + 1, node.arguments.end()));
    else
      warnOfName("A text has [func:" + node.arguments[0] + "], but its addFunction got no such function" +
                     utils::didYouMean(node.arguments[0], Any::of(functions)),
                 "[func:" + node.arguments[0], Any());
  } else if (node.command == "sound") {
    Assets->playSound(node.argument(1), node.number(2), node.number(3));
  } else if (node.command == "next") {
    should_advance = true;
  } else if (showsPicture(node)) {
    // playTextSound ignores command nodes, so the picture borrows a letter to sound the present
    // voice.
    playTextSound(TextNode{.character = "a"});
  }
}

bool DialogueText::isModifier_(Any command) {
  // The typewriter's own names come first; the base then knows the commands of Text and the
  // registered ones.
  return lists("DialogueText", command) || BASE(Text, isModifier)(command);
}

void DialogueText::registerCommand_(std::string command, Function func, CommandOptions options) {
  BASE(Text, registerCommand)(command, func, options);
  custom_command_wait->set(command, options.instant());
}

Any DialogueText::processCustomCommand_(const TextNode& node, bool dry) {
  TextState& typed = *state;  // the command may begin another page
  const Any result = BASE(Text, processCustomCommand)(node, dry);
  if ((*custom_command_wait)[node.command]) typed.typed_characters += 1;
  return result;
}

bool DialogueText::isNodeInstant_(const TextNode& node) {
  // processInitialNodes goes on past nodes for which this is true, so a [speed] at the start of a
  // page takes effect before the first letter. Letters are not instant.
  return node.isCommand() && !takesTime(node) && !(*custom_command_wait)[node.command];
}

void DialogueText::addFunction_(Any id, Function func) {
  if (id.absent())
    functions->append(func);
  else
    functions->set(id, func);
}
