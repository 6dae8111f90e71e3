/*
 * Draws the characters a second time, shifted upwards and with mirrored pictures, into an overlay
 * with the mirror's opacity. For each one, drawCharacter_ asks reflectedTexture for the picture
 * and lends it to the sprite for that one draw.
 */
#include "engine/game/world/events/mirrorarea.hpp"

#include "engine/drawing/draw.hpp"
#include "engine/game/world/character.hpp"

namespace {

// "walk/down_2" becomes "walk/up_2". None where the actor has nothing else for what it shows.
std::optional<std::string> reflectedTexture(Character& character) {
  const std::string folder = character.actor->getSpritePath() + "/";
  const std::string shown = character.sprite->texture_path.value_or("");
  if (!shown.starts_with(folder)) return {};

  const std::string name = shown.substr(folder.size());
  // The whole name goes first, so an actor can mirror a single frame differently from the rest of
  // its animation.
  if (const auto whole = character.actor->getMirrorSprite(name).as<std::string>()) return folder + *whole;
  const size_t frame = name.rfind('_');
  if (frame == std::string::npos) return {};
  const auto mirrored = character.actor->getMirrorSprite(name.substr(0, frame)).as<std::string>();
  if (!mirrored) return {};
  return folder + *mirrored + name.substr(frame);
}

}  // namespace

void MirrorArea::init_(Any at_x, Any at_y, Any shape, Properties properties) {
  struct Options : Properties {
    PROPERTY(double, offset, 0)
    PROPERTY(double, opacity, 1)
  };
  BASE(Event, init)(at_x, at_y, shape);
  const Options options{properties};
  offset = options.offset();
  opacity = options.opacity();
  // Worked out once, so moving the mirror later doesn't move this line.
  bottom = y + height;
}

void MirrorArea::draw_() {
  drawOverlay(Color().withAlpha(opacity), [this] { drawMirror(); });
}

// Who stands in front is at the back of the reflection.
void MirrorArea::drawMirror_() {
  const std::vector<Character*> all = characters();
  for (auto character = all.rbegin(); character != all.rend(); ++character) drawCharacter(**character);
}

void MirrorArea::drawCharacter_(Object& object) {
  const script::Level level("a character that holds a mirror");
  Character& character = Any::of(object).need<Character>();
  const SavedTransform saved;
  character.preDraw();
  // Comes after preDraw, so the character's scale applies. With bottom at 100 and y at 130, the
  // shift of -30 is 60 pixels at a scale of 2, and the feet appear at 70.
  Graphics->translate(0, offset - (character.y - bottom));

  const Text shown = character.sprite->texture_path, reflected = reflectedTexture(character);
  const bool swapped = reflected && reflected != shown;
  if (swapped) character.sprite->setTextureExact(*reflected);
  character.draw();
  character.postDraw();
  // The sprite is the character's own, so its picture has to be put back.
  if (swapped) character.sprite->setTextureExact(*shown);
}

SCRIPT_CLASS(MirrorArea, Event) {}
