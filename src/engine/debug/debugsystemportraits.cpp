// The portrait viewer: a grid of every picture below face/. A click copies its name, or gives it to a text box.
#include "engine/assets/assets.hpp"
#include "engine/debug/debuglook.hpp"
#include "engine/debug/debugsystem.hpp"
#include "engine/game/common/boxes/textbox.hpp"
#include "engine/game/common/data/actor.hpp"
#include "engine/input/input.hpp"
#include "engine/mods/registry.hpp"
#include "platform/system.hpp"

using script::Any;

namespace face_grid {

const std::string folder = "face/";
constexpr int columns = 4;
// The clip begins a little above the grid, by bleed, so that the outline around a picture in the
// top row isn't cut off.
constexpr double left = 64, top = 96, view = 336, bleed = 4;
constexpr double cell = 128, zoom = 2, wheel_step = 32;
constexpr double bar_x = 624, bar_width = 4;

static std::vector<std::string> portraitIds() {
  std::vector<std::string> ids;
  Any(Assets)["data"]["texture"].each([&](const Any& key, const Any&) {
    // A key that isn't text becomes "", which doesn't begin with the folder, and is skipped.
    const std::string id = key.as<std::string>("");
    // Cuts the folder off: "face/kid/smile" is listed as "kid/smile".
    if (id.starts_with(folder)) ids.push_back(id.substr(folder.size()));
  });
  std::ranges::sort(ids, {}, debuglook::lowered);
  return ids;
}

// The id of an actor whose portraits lie there.
static Any actorWithPortraits(const std::string& path) {
  Any found;
  // Creates the actors one by one to read their paths. Answering false ends the search at the
  // first match.
  Any(Registry)["actors"].each([&](const Any& id, const Any&) {
    if (Registry->createActor(id).need<Actor>().portrait_path == path) found = id;
    return !found;
  });
  return found;
}

// Answers whether the cursor is on it.
static bool drawPortrait(const std::string& id, double x, double y) {
  Texture* texture = Assets->getTexture(folder + id);
  if (!texture) return false;
  // Set for each picture, because an outlined one leaves the pointer's colour behind.
  Draw->setColor(Color());
  Draw->draw(texture, x, y, 0, zoom, zoom);
  const double width = texture->getWidth() * zoom;
  const double height = texture->getHeight() * zoom;
  const auto [cursor_x, cursor_y] = Input->getCurrentCursorPosition();
  if (cursor_x <= x || cursor_x >= x + width || cursor_y <= y || cursor_y >= y + height) return false;
  const LineWidth thick(2);
  Draw->setColor(debuglook::pointer);
  Graphics->rectangle("line", x - 1, y - 1, width + 2, height + 2);
  return true;
}

static void drawScrollbar(double scrolled, double total) {
  Draw->setColor(1, 1, 1, 0.5);
  Graphics->rectangle("fill", bar_x, top, bar_width, view);
  Draw->setColor(Color());
  // The bar is to the track what the view is to the whole grid. With 40 pictures the total is
  // 1280, so it is about 88 tall, and scrolled to the end, by 944, it starts about 248 down and
  // ends with the track. An empty grid would divide by zero.
  if (total > 0) Graphics->rectangle("fill", bar_x, top + view * scrolled / total, bar_width, view * view / total);
}

}  // namespace face_grid

// Adds without any limit; drawFaces brings the value back into range.
void DebugSystem::onWheelMoved_(double, double turned) { faces_y += face_grid::wheel_step * turned; }

void DebugSystem::pressInFaces(const std::string& key) {
  if (!Input->isCancel(key) && !Input->isConfirm(key)) return;
  Assets->playSound("ui_select");
  // A text box that asked for a face is kept in state_reason. Without one the viewer was opened
  // from the debug menu, so it returns there.
  setState(state_reason ? State::IDLE : State::MENU);
}

void DebugSystem::chooseFace(const std::string& id) {
  // For "kid/smile" the face is "smile". Without a slash the whole id is the face.
  const size_t slash = id.rfind('/');
  const std::string face = slash == id.npos ? id : id.substr(slash + 1);
  Assets->playSound("ui_select");
  if (!state_reason) {
    platform::system::setClipboard(face);
    // The full id, which drawFaces compares with the hovered one to show that it was copied.
    clicked_name = id;
    return;
  }
  Textbox& box = state_reason.get().need<Textbox>();
  // The face is passed on without its folder, so an actor whose portraits lie there is set first.
  // If there is none, the box keeps the actor it has.
  if (slash != id.npos)
    if (const Any actor = face_grid::actorWithPortraits(face_grid::folder + id.substr(0, slash))) box.setActor(actor);
  box.setFace(face);
  setState(State::SELECTION);
}

void DebugSystem::drawFaces() {
  using namespace face_grid;
  debuglook::dimScreen();
  const std::vector<std::string> ids = portraitIds();
  const double total = std::ceil(double(ids.size()) / columns) * cell;
  // 0 shows the top of the grid and view - total its end. Ten pictures make three rows, 384 in
  // all, so the range is -48 to 0.
  faces_y = std::max(view - total, std::min(0.0, faces_y));

  Text hovered;
  Draw->pushScissor();
  Draw->scissor(0, top - bleed, *SCREEN_WIDTH, view + bleed);
  for (size_t i = 0; i < ids.size(); ++i) {
    const double cell_y = top + faces_y + cell * double(i / columns);
    if (cell_y < -SCREEN_HEIGHT || cell_y > SCREEN_HEIGHT) continue;
    if (drawPortrait(ids[i], left + cell * double(i % columns), cell_y)) hovered = ids[i];
  }
  drawScrollbar(-faces_y, total);
  Draw->popScissor();

  if (!hovered) return printFooter({"Press CONFIRM to go back."});
  // Done before the click is handled, so that a name set by this click lasts until the cursor
  // reaches another picture.
  if (clicked_name != hovered) clicked_name.reset();
  if (mouse_clicked) chooseFace(*hovered);
  printFooter({clicked_name ? "Copied to clipboard!" : *hovered});
}
