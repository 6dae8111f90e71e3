// How a cutscene's script asks for a text or a choice, in the world and in battles alike.
#pragma once

#include "script/script.hpp"

class Textbox;

struct TextOptions : script::Table {
  using Any = script::Any;
  using Switch = std::optional<bool>;

  // the portrait's offset
  KEY(std::optional<double>, x)
  KEY(std::optional<double>, y)
  KEY(Any, reactions)  // by id: {text, x, y, face, actor}, for [react:id]
  KEY(Any, functions)  // by id, for [func:id]
  KEY(Any, font)       // a name, or {name, size}
  KEY(std::optional<std::string>, align)
  KEY(bool, skip, true)     // the player may have a page typed at once
  KEY(bool, advance, true)  // the player may turn the page
  KEY(Switch, wait)
  // in the world only
  KEY(bool, talk, true)  // the speaker's sprite moves its mouth
  KEY(Switch, top)

  bool isAuto() const { return bool((*this)["auto"]); }  // pages turn by themselves
  bool waits() const { return wait().value_or(advance()); }
};

// An empty list would be waited for without end.
template <class Choices>
void needChoices(const Choices& choices) {
  if (choices.empty()) script::fail("there is nothing to choose from: the list of choices is empty");
}

// The arguments that follow a text. The options may stand in the place of the portrait, or of the actor.
struct Speech {
  Speech(script::Any portrait, script::Any actor, script::Any options);

  // Gives the box all but its speaker, which must be set before, and the way its pages turn.
  void dress(Textbox& box) const;
  void setTurning(Textbox& box) const;

  script::Any portrait;
  script::Any actor;
  TextOptions options;
};
