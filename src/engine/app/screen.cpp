// The window, the place of the game's picture in it, and the border that may surround the picture.
#include <algorithm>

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/events.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/input/input.hpp"
#include "platform/events.hpp"
#include "platform/system.hpp"
#include "platform/window.hpp"

using platform::Window;
using script::Any;

namespace {

struct Size {
  double width, height;
};
// The border picture's size in game pixels. draw() paints the texture at the same BORDER_SCALE, so
// an area centred by this size has the picture centred too.
Size borderArea() { return {BORDER_WIDTH * BORDER_SCALE, BORDER_HEIGHT * BORDER_SCALE}; }

// What has to fit into the window, in game pixels.
Size shownArea() { return Vantora->bordersEnabled() ? borderArea() : Size{SCREEN_WIDTH, SCREEN_HEIGHT}; }

// Scripts may have set it to anything.
double windowScale() {
  // A value of 40 gives 16. Zero, a negative number or NaN fails the comparison below and gives 1,
  // so the window never gets an empty or absurd size from here.
  constexpr double largest = 16;
  const double scale = Vantora->setting("windowScale").as<double>(1);
  return scale > 0 ? std::min(scale, largest) : 1;
}

// The mod whose name and icon the window bears, if one does.
Any brandingMod() {
  const std::optional<std::string>& target = TARGET_MOD;
  const Any mods = Vantora->field("Mods"), running = Any::global("Mod");
  // The target is looked up among the known mods first. Without a target, or when it isn't found,
  // the running mod's info takes its place.
  Any mod = target && mods ? mods["getMod"].call<Any>(*target) : Any();
  if (!mod && running) mod = running["info"];
  if (!mod) return {};
  const Any wish = mod["setWindowTitleAndIcon"], old_wish = mod["setWindowTitle"];
  const bool wants = wish || old_wish;
  // Neither key is true, but at least one is present: the mod has said no, which differs from
  // saying nothing.
  const bool declines = !wants && (!wish.absent() || !old_wish.absent());
  // With a target, silence counts as consent and only an explicit false declines. Without one, a
  // mod has to ask for the window by setting either key to true.
  return (target ? !declines : wants) ? mod : Any();
}

}  // namespace

void Vantora::resetWindow_() {
  const double scale = windowScale();
  // These extras are already multiplied by the window scale, so they are added after the picture
  // has been scaled. They are 0 without borders.
  const auto [extra_width, extra_height] = getRelativeBorderSize();
  Window::current().setMode({.width = int(SCREEN_WIDTH * scale + extra_width),
                             .height = int(SCREEN_HEIGHT * scale + extra_height),
                             .fullscreen = bool(setting("fullscreen")),
                             .vsync = bool(setting("vSync"))});
}

bool Vantora::isConsole_() { return USING_CONSOLE || platform::system::name() == "NX"; }

// A console always has borders, whatever the setting holds, and getBorderTypes() offers no "off"
// there to match.
bool Vantora::bordersEnabled_() { return isConsole() || setting("borders").as<std::string>("off") != "off"; }

// Each entry is a list of id, shown name and, for a fixed border only, the border itself. The
// order matters: getBorderData() falls back on the first entry.
Any Vantora::getBorderTypes_() {
  const Any types = Any::table();
  const auto add = [&](const char* id, const char* name, const char* border = nullptr) {
    const Any type = Any::table();
    type.set(1, id);
    type.set(2, name);
    if (border) type.set(3, border);
    types.append(type);
  };
  if (!isConsole()) add("off", "OFF");
  add("dynamic", "Dynamic");
  add("simple", "Simple", "simple");
  // It has no third value, so getBorder() answers nothing, yet the window keeps the room for a
  // border. Only "off" gives that room back.
  add("none", "None");
  return types;
}

Any Vantora::getBorderData_(Any id) {
  const Any types = getBorderTypes();
  for (lua_Integer i = 1; i <= types.size(); ++i)
    if (types[i][1] == id) return types[i];
  // An unknown id gets the first type: "off" usually, "dynamic" on a console, where "off" isn't in
  // the list.
  return types[1];
}

Any Vantora::getBorderName_() { return getBorderData(setting("borders"))[2]; }

std::tuple<double, double> Vantora::getBorderSize_() {
  if (!bordersEnabled()) return {0, 0};
  const double scale = windowScale();
  return {borderArea().width * scale, borderArea().height * scale};
}

// What the border adds to the picture in window pixels, both sides together; half of it lies on
// each side.
std::tuple<double, double> Vantora::getRelativeBorderSize_() {
  if (!bordersEnabled()) return {0, 0};
  const double scale = windowScale();
  return {(borderArea().width - SCREEN_WIDTH) * scale, (borderArea().height - SCREEN_HEIGHT) * scale};
}

double Vantora::getGameScale_() {
  const Size area = shownArea();
  const Window& window = Window::current();
  // The smaller ratio lets the whole area fit without distortion. An area of 640 by 480 in a
  // window of 1280 by 720 gives min(2, 1.5) = 1.5, and the rest of the width stays free.
  return std::min(window.width() / area.width, window.height() / area.height);
}

std::tuple<double, double> Vantora::getSideOffsets_() {
  const double scale = getGameScale();
  const Window& window = Window::current();
  // Measured from the picture, not from the border's area, so the border's share is part of the
  // offset. A picture 640 wide at scale 1 in a window of 1280 begins at 320.
  return {(window.width() - SCREEN_WIDTH * scale) / 2, (window.height() - SCREEN_HEIGHT * scale) / 2};
}

// --- which border, and how it fades

Any Vantora::getBorder_() {
  // No border is chosen until the registry has loaded, whatever the setting says.
  if (!REGISTRY_LOADED) return {};
  const Any type = getBorderData(setting("borders"));
  if (type[1].as<std::string>("") == "dynamic") return processDynamicBorder();
  // The third value may be a function, which is then asked anew at each call. "off" and "none"
  // have no third value and give an empty result.
  return type[3].isFunction() ? type[3].call<Any>() : type[3];
}

Any Vantora::processDynamicBorder_() {
  // States are compared by identity with the ones in "States". Any other state, or none, has no
  // dynamic border.
  const Any state = getState(), states = field("States");
  if (state && state == states["Game"]) return callState(state, "getBorder");
  if (state && state == states["MainMenu"]) return Any::global("ImageBorder").call<Any>("castle");
  return {};
}

// The area of the border is centred in the window, as the picture is.
static void draw(const Any& border, double scale, bool dynamic) {
  const Size area = borderArea();
  Graphics->scale(scale);
  // The fade applies to the dynamic border alone; a fixed one is drawn opaque.
  Draw->setColor(1, 1, 1, dynamic ? *BORDER_ALPHA : 1);
  Graphics->push();
  // After the scaling, coordinates are game pixels, so the window's size is divided by the scale
  // first. A window 1920 wide at scale 2 measures 960; an area of 900 then starts at 30.
  Graphics->translate((Graphics->getWidth() / scale - area.width) / 2,
                      (Graphics->getHeight() / scale - area.height) / 2);
  // A border is either a table that draws itself or the id of a picture under "borders/". A table
  // has no texture here.
  Texture* texture = border.isTable() ? nullptr : Assets->getTexture("borders/" + border.as<std::string>(""));
  if (texture) Draw->draw(texture, 0, 0, 0, *BORDER_SCALE);
  // Scripts draw on top of the texture and before the pop, so their origin is the corner of the
  // border's area.
  if (dynamic) {
    callState(border, "draw");
    callEvent("onBorderDraw", border.isTable() ? border["id"] : Any(), texture);
  }
  Graphics->pop();
  Draw->setColor(1, 1, 1, 1);
  Graphics->reset();
}

void Vantora::drawBorder() {
  const bool dynamic = getBorderData(setting("borders"))[1] == "dynamic";  // as "off" is on a console
  const Any old = Any::global("BORDER_FADE_FROM");
  // While fading out, the remembered border stays on screen although the state may already ask for
  // another. fadeBorder() forgets it at the turn, and the new border is then drawn as it fades in.
  const Any border = dynamic && *BORDER_FADING == "OUT" && old ? old : getBorder();
  if (border) draw(border, getGameScale(), dynamic);
  // What was really drawn, possibly the old border or nothing. hideBorder() and transitionBorder()
  // take it as the border to fade from.
  Any::setGlobal("LAST_BORDER", border);
}

void Vantora::drawCursor() {
  if (setting("systemCursor") || !(setting("alwaysShowCursor") || MOUSE_VISIBLE)) return;
  if (Input->usingGamepad()) {
    const double x = Input->gamepad_cursor_x, y = Input->gamepad_cursor_y, radius = Input->gamepad_cursor_size;
    Draw->setColor(0, 0, 0, 0.5);
    Graphics->circle("fill", x, y, radius);
    Draw->setColor(1, 1, 1, 1);
    Graphics->circle("line", x, y, radius);
  } else if (Texture* arrow = Any::global("MOUSE_SPRITE").object<Texture>();
             arrow && Window::current().hasMouseFocus()) {
    const auto [x, y] = platform::events::mouse();
    Draw->draw(arrow, x / getGameScale(), y / getGameScale());
  }
}

void Vantora::fadeBorder(double step) {
  // The part of the whole fade that this step covers: 0.1 of a fade of 0.5 is 0.2, so five steps
  // finish it. A time of 0 or less finishes it in one step.
  const double change = BORDER_FADE_TIME > 0 ? step / BORDER_FADE_TIME : 1;
  if (*BORDER_FADING == "OUT") {
    BORDER_ALPHA -= change;
    // Only a transition turns round at zero. After hideBorder() the flag is false, and the border
    // stays invisible until it is shown again.
    if (BORDER_ALPHA <= 0 && BORDER_TRANSITIONING) {
      BORDER_FADING = "IN";
      BORDER_TRANSITIONING = false;
      Any::setGlobal("BORDER_FADE_FROM", {});
    }
  } else if (*BORDER_FADING == "IN")
    BORDER_ALPHA += change;
  // "IN" goes on adding after the fade is complete, so the limit is what holds the value at 1.
  BORDER_ALPHA = std::clamp<double>(BORDER_ALPHA, 0, 1);
}

// The opacity isn't reset, so a border shown in the middle of a fade goes on from where it is.
void Vantora::showBorder_(double time) {
  BORDER_FADING = "IN";
  BORDER_FADE_TIME = time;
  BORDER_TRANSITIONING = false;
  Any::setGlobal("BORDER_FADE_FROM", {});
  // Set at once, without waiting for the next drawing, so that a hide or transition right after
  // this has the right border to fade from.
  Any::setGlobal("LAST_BORDER", getBorder());
}

void Vantora::hideBorder_(Number time, bool keep_old) {
  BORDER_FADING = "OUT";
  BORDER_FADE_TIME = time.value_or(0.5);
  BORDER_TRANSITIONING = false;
  // With keep_old the last border drawn stays until the fade ends, even if the state changes.
  // Otherwise drawBorder() asks getBorder() each time.
  Any::setGlobal("BORDER_FADE_FROM", keep_old ? Any::global("LAST_BORDER") : Any());
}

void Vantora::transitionBorder_(double time) {
  // After a finished hide the opacity is 0 and the direction still "OUT", so the next step of
  // fadeBorder() turns to "IN" immediately.
  if (BORDER_ALPHA > 0) BORDER_FADING = "OUT";
  // Half for each direction: a transition of 1 fades out in 0.5 and in again in 0.5.
  BORDER_FADE_TIME = time / 2;
  BORDER_TRANSITIONING = true;
  Any::setGlobal("BORDER_FADE_FROM", Any::global("LAST_BORDER"));
}

// --- what mods may give the window

script::Rest Vantora::getSoulColor_() {
  const Any state = getState();
  if (state && state == field("States")["Game"]) return state["getSoulColor"].call<script::Rest>(state);
  // Opaque red, for every state but the game itself.
  return {1, 0, 0, 1};
}

std::string Vantora::getDesiredWindowTitle_() {
  const Any mod = brandingMod(), name = mod ? mod["name"] : Any();
  // The mod's name comes first, then the engine's default name, then the fixed text.
  return name.as<std::string>(field("game_default_name").as<std::string>("Vantora"));
}

void Vantora::setDesiredWindowTitleAndIcon_() {
  const Any mod = brandingMod(), own = mod ? mod["window_icon_data"] : Any();
  // The mod's own icon wins over the engine's. If neither is a picture, the window keeps the icon
  // it has.
  if (PictureData* icon = (own ? own : field("icon")).object<PictureData>()) Window::current().setIcon(*icon->get());
  Window::current().setTitle(getDesiredWindowTitle());
}
