/*
 * Builds a list entry from a mod's record and draws it as a framed box with name, subtitle,
 * version and an animated icon. Selection changes go first to the base button and then to the
 * mod's preview script. Whether the mod is a favourite is looked up in the settings whenever it is
 * asked, so colour and star follow the list without a copy here.
 */
#include "engine/menu/objects/modbutton.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/vantora.hpp"
#include "engine/core/version.hpp"

using namespace mainmenu;

void ModButton::init_(std::string shown, Number wide, Number high, std::optional<ModRecord> given) {
  BASE(MainMenuButton, init)(0, 0, wide, high);
  const ModRecord record = given.value_or(ModRecord());
  name = shown;
  mod = given;
  // Favourites are found by this id, so an entry without a record is looked up by its name.
  id = given ? record.id() : name;
  subtitle = record.subtitle();
  version = record.version().value_or("");
  engine_versions = record.engineVersions();
  favorited_color = Color{1, 1, 0.7};
  icon = record.icon().value_or(Array<Texture*>{Assets->getTexture("vantora/mod_icon")});
  icon_delay = record.iconDelay().value_or(icon_delay);
}

Compatibility ModButton::checkCompatibility_() { return compatibilityOf(*engine_versions); }

// --- being selected

void ModButton::onSelect_() {
  BASE(MainMenuButton, onSelect)();
  tellPreview("onSelect");
}

void ModButton::onDeselect_() {
  BASE(MainMenuButton, onDeselect)();
  tellPreview("onDeselect");
}

void ModButton::tellPreview(const char* hook) {
  // Needs `mod` to be set whenever there is a script. One failed hook drops the script, so its
  // error is not repeated at each selection.
  if (preview_script && !preview_script->tell(*mod, hook, this)) preview_script = nullptr;
}

// --- being a favourite

script::Array<script::Any> ModButton::favorites() {
  // Anything but a table is replaced by a stored empty one first, so that the list handed out
  // belongs to the settings and changes to it are kept.
  if (!Vantora->setting("favorites").isTable()) Vantora->setSetting("favorites", Table());
  return Vantora->setting("favorites").to<Array<Any>>();
}

bool ModButton::isFavorite(const std::string& id) { return std::ranges::count(favorites(), Any(id)) > 0; }
bool ModButton::isFavorited_() { return isFavorite(id); }

Color ModButton::withOwnColor(const Any& parts) {
  // Names the base class outright: the virtual selectedColor would come back here through
  // getFavoritedColor and never end.
  const Color own = MainMenuButton::selectedColor();
  return {parts.get(1, own.r), parts.get(2, own.g), parts.get(3, own.b), parts.get(4, own.a)};
}

void ModButton::setFavoritedColor_(Any r, Number g, Number b, Number a) {
  // With a list as `r` the other three arguments are ignored.
  favorited_color = withOwnColor(r.isTable() ? r : script::table(1, r, 2, g, 3, b, 4, a));
}

Color ModButton::getFavoritedColor_() { return withOwnColor(favorited_color ? *favorited_color : Table()); }

Color ModButton::selectedColor() { return isFavorited() ? getFavoritedColor() : MainMenuButton::selectedColor(); }

// --- each tick

void ModButton::update_() {
  constexpr double least_delay = 1.0 / 60;
  // The lower bound keeps a delay of zero from dividing by zero, and allows at most one frame per
  // sixtieth of a second.
  if (selected) icon_frame += DT / std::max(least_delay, icon_delay);
  // Frames count from 1. With 3 of them, 3.9 still shows the third, and 4.0 goes back to the
  // first.
  if (!selected || std::floor(icon_frame) > double(icon->size())) icon_frame = 1;
  BASE(Object, update)();
}

void ModButton::draw_() {
  const Color tint = getDrawColor();
  const Rect box{0, 0, width, height};
  drawBox(box);
  if (isFavorited()) drawInPlaceOfHeart("vantora/menu_star");
  drawClipped(box, [&] {
    drawNames(tint);
    drawVersion(tint);
  });
  drawIcon(tint);
  BASE(Object, draw)();
}

void ModButton::drawNames(Color tint) {
  // A subtitle moves the name up by half its own height, so that the two lines are centred
  // together.
  const double top = centredTextY() - (hasSubtitle() ? std::floor(subfont->getHeight() / 2) : 0);
  Graphics->setFont(*font);
  print(name, {text_x, top}, tint);
  Graphics->setFont(*subfont);
  if (hasSubtitle()) print(subtitle.value_or(""), {text_x, top + font->getHeight()}, tint, 1);
}

void ModButton::drawVersion(Color tint) {
  constexpr Color reddish{1, 0.75, 0.75};
  const Point corner{width - 4, 0};
  if (std::get<bool>(checkCompatibility()))
    printRight(version, corner, tint, 1);
  else
    printRight(version + " (!)", corner, tint * reddish, 1);
}

void ModButton::drawIcon(Color tint) {
  const auto [left, top] = getIconPos();
  drawBox({left, top, height, height});
  // An empty place in the frames draws nothing. The picture appears at twice its size, so its
  // plain width and height are the halves to subtract from the middle.
  if (Texture* frame = Any(*icon)[std::floor(icon_frame)].object<Texture>())
    drawWithShadow(frame, {left + height / 2 - frame->getWidth(), top + height / 2 - frame->getHeight()}, tint);
}

SCRIPT_CLASS(ModButton, MainMenuButton) {}
