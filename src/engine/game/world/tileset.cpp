/*
 * Turns tileset data into pictures and quads, and works out how a tile is drawn at a given moment.
 * init_ reads the tiles that have data of their own into tile_info, then cuts the shared picture,
 * if there is one, into quads. When drawing, getDrawTile picks the frame of an animation, stampOf
 * finds its picture, and gridStamp adds the scale, flips and position for a map cell. A tile's own
 * picture takes precedence over the shared one.
 */
#include "engine/game/world/tileset.hpp"

#include <numbers>

#include "engine/assets/assets.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "utils/paths.hpp"

using script::Any;

namespace {

constexpr double most_tiles_in_a_picture = 1 << 20;

struct TileAlignment {
  const char* name;
  double x, y;
};
constexpr TileAlignment tile_alignments[] = {
    {"unspecified", 0, 1}, {"topleft", 0, 0}, {"top", 0.5, 0},      {"topright", 1, 0}, {"left", 0, 0.5},
    {"center", 0.5, 0.5},  {"right", 1, 0.5}, {"bottomleft", 0, 1}, {"bottom", 0.5, 1}, {"bottomright", 1, 1},
};

// Adds up the total length that getDrawTile_ uses to repeat the animation, and turns milliseconds
// into seconds: 250 becomes 0.25.
Tileset::Animation readTileAnimation(const script::Array<TileFrameData>& given) {
  script::Array<Tileset::Frame> frames;
  double duration = 0;
  for (TileFrameData frame : given) {
    frames.add(Tileset::Frame().id(frame.tileid()).duration(frame.duration() / 1000));
    duration += frame.duration() / 1000;
  }
  return Tileset::Animation().duration(duration).frames(frames);
}

}  // namespace

void Tileset::init_(TilesetData data, Text file, Text folder) {
  // The path and folder must be set before any picture is read, because findPicture uses both.
  path = file.value_or("");
  base_dir = folder ? *folder : utils::getDirname(path);
  id = data.id();
  name = data.name();
  tile_count = data.tilecount();
  tile_width = data.tilewidth();
  tile_height = data.tileheight();
  margin = data.margin();
  spacing = data.spacing();
  columns = data.columns();
  object_alignment = data.objectalignment();
  fill_grid = data.tilerendersize() == "grid";
  preserve_aspect_fit = data.fillmode() == "preserve-aspect-fit";

  id_count = tile_count;
  for (TileData tile : data.tiles()) {
    tile_info.set(tile.id(), readTile(tile));
    // Ids may have gaps: a collection of 3 tiles with the ids 0, 1 and 7 takes 8 gids.
    id_count = std::max(id_count, tile.id() + 1);
  }

  if (const Text image = data.image()) {
    texture = findPicture(*image, "tileset texture").second;
    cutPicture();
  }
}

Tileset::Info Tileset::readTile(const TileData& tile) {
  Info info;
  if (const auto frames = tile.animation()) info.animation(readTileAnimation(*frames));
  // A tile without its own picture keeps its width and height unset, so getTileSize falls back to
  // the tileset's.
  if (!tile.image()) return info;

  const auto [sprite, picture] = findPicture(*tile.image(), "tileset tile texture");
  const platform::Rect whole{0, 0, double(picture->getWidth()), double(picture->getHeight())};
  const platform::Rect part{tile.x(), tile.y(), tile.width().value_or(whole.width),
                            tile.height().value_or(whole.height)};
  info.path(sprite).texture(picture).x(part.x).y(part.y).width(part.width).height(part.height);
  // A quad is made just for a part of the picture. Without one, Stamp::draw draws the whole.
  if (part != whole) info.quad(Graphics->newQuad(part.x, part.y, part.width, part.height, picture));
  return info;
}

std::pair<std::string, Texture*> Tileset::findPicture(const std::string& image, const char* what) {
  const Text sprite = utils::call<Text>("absoluteToLocalPath", "assets/sprites/", image, base_dir);
  if (Texture* picture = sprite ? Assets->getTexture(*sprite) : nullptr) return {*sprite, picture};
  // No local path means that the image lies outside the sprites folder, so the message adds where
  // it belongs.
  const std::string advice = sprite ? "" : ". \"" + image + "\" must lie in the mod's folder assets/sprites.";
  script::fail(std::string("Could not load ") + what + ": " + sprite.value_or("nil") + " [" + path + "]" + advice);
}

void Tileset::cutPicture() {
  if (tile_count > most_tiles_in_a_picture)
    script::fail("The tileset [" + path + "] has more tiles than a picture holds");
  // At least 1, since a count of 0 would make the remainder and the quotient below useless.
  const double per_row = std::max(1.0, columns);
  for (int tile = 0; tile < tile_count; ++tile) {
    // With margin 1, spacing 2, tiles of 40 pixels and 8 columns, tile 10 is in column 2 of row 1:
    // left is 1 + 2 * 42 = 85 and top is 1 + 42 = 43.
    const double left = margin + std::fmod(tile, per_row) * (tile_width + spacing);
    const double top = margin + std::floor(tile / per_row) * (tile_height + spacing);
    quads.set(tile, Graphics->newQuad(left, top, tile_width, tile_height, &*texture));
  }
}

std::optional<Tileset::Animation> Tileset::getAnimation_(double tile) {
  const auto info = tile_info[tile];
  return info ? info->animation() : std::nullopt;
}

Tileset::Pair Tileset::getTileSize_(double tile) {
  const auto info = tile_info[tile];
  if (!info) return {tile_width, tile_height};
  return {info->width().value_or(tile_width), info->height().value_or(tile_height)};
}

double Tileset::getDrawTile_(double tile) {
  const auto animation = getAnimation(tile);
  if (!animation) return tile;
  // Frames of 0.2, 0.1 and 0.3 seconds last 0.6 together. At 1.45 seconds the moment is 0.25,
  // which the second frame, ending at 0.3, covers. If the total is 0, the moment is NaN, no
  // comparison holds and the last frame stays.
  const double moment = std::fmod(Vantora->getTime(), animation->duration());
  double end = 0;
  for (Frame frame : animation->frames()) {
    tile = frame.id();
    end += frame.duration();
    if (end > moment) break;
  }
  return tile;
}

void Tileset::Stamp::draw(double left, double top) const {
  if (part)
    Draw->draw(picture, part, left + x, top + y, rotation, scale_x, scale_y, origin_x, origin_y);
  else if (picture)
    Draw->draw(picture, left + x, top + y, rotation, scale_x, scale_y, origin_x, origin_y);
}

// A frame found neither in tile_info nor in quads gives an empty stamp, which draws nothing.
Tileset::Stamp Tileset::stampOf(double frame) {
  const auto info = tile_info[frame];
  Stamp stamp;
  stamp.picture = info ? info->texture() : nullptr;
  stamp.part = stamp.picture ? info->quad() : quads[frame];
  if (stamp.part && !stamp.picture) stamp.picture = texture;
  return stamp;
}

void Tileset::drawTile_(double tile, Number x, Number y, Number rotation, Number scale_x, Number scale_y,
                        Number origin_x, Number origin_y) {
  Stamp stamp = stampOf(getDrawTile(tile));
  stamp.rotation = rotation;
  std::tie(stamp.scale_x, stamp.scale_y) = std::pair(scale_x, scale_y);
  std::tie(stamp.origin_x, stamp.origin_y) = std::pair(origin_x, origin_y);
  stamp.draw(x.value_or(0), y.value_or(0));
}

Tileset::Stamp Tileset::gridStamp(double tile, Number given_width, Number given_height, bool flip_x, bool flip_y,
                                  bool flip_diagonal) {
  const double frame = getDrawTile(tile);
  const auto [width, height] = getTileSize(frame);
  const double cell_width = given_width.value_or(width), cell_height = given_height.value_or(height);

  double scale_x = fill_grid ? cell_width / width : 1;
  double scale_y = fill_grid ? cell_height / height : 1;
  // A tile of 32 x 64 in a cell of 40 x 40 has the scales 1.25 and 0.625. Taking the smaller for
  // both makes it 20 x 40.
  if (preserve_aspect_fit) scale_x = scale_y = utils::absMin(scale_x, scale_y);
  Stamp stamp = stampOf(frame);
  // The origin is the tile's middle, so flips and turns keep it in place, and x and y say where
  // that middle goes. An unscaled tile of 64 x 96 in a cell 40 high gets 32 and 40 - 48 = -8,
  // which puts its bottom left corner on the cell's.
  stamp.x = width * scale_x / 2;
  stamp.y = cell_height - height * scale_y / 2;
  stamp.origin_x = width / 2;
  stamp.origin_y = height / 2;

  // The editor flips along the diagonal first. That is a quarter turn of a mirrored tile, whose axes have changed
  // places.
  if (flip_diagonal) flip_y = std::exchange(flip_x, !flip_y);
  // With the diagonal flag alone, flip_x has become true and flip_y false. Mirrored across and
  // turned back by a quarter, the top right corner ends at the bottom left.
  stamp.rotation = flip_diagonal ? -std::numbers::pi / 2 : 0;
  stamp.scale_x = flip_x ? -scale_x : scale_x;
  stamp.scale_y = flip_y ? -scale_y : scale_y;
  return stamp;
}

void Tileset::drawGridTile_(double tile, Number x, Number y, Number cell_width, Number cell_height, bool flip_x,
                            bool flip_y, bool flip_diagonal) {
  // Goes through the same stamp that a layer uses directly, so both ways place a tile alike.
  gridStamp(tile, cell_width, cell_height, flip_x, flip_y, flip_diagonal).draw(x.value_or(0), y.value_or(0));
}

bool Tileset::canDeepCopy_() { return false; }

Tileset::Pair Tileset::objectOrigin() {
  const Any origins = Any::of(this)["ORIGINS"];
  // An alignment that the table doesn't know counts as "unspecified", and missing numbers as the
  // bottom left corner.
  const Any origin = origins[object_alignment] ? origins[object_alignment] : origins["unspecified"];
  return {origin.get(1, 0.0), origin.get(2, 1.0)};
}

double Tileset::longestSide() {
  // Layers derive their reach from this. If it were too small, large tiles would be cut off at
  // block borders.
  double longest = std::max(tile_width, tile_height);
  for (double tile : tile_info.keys<double>()) {
    const auto [width, height] = getTileSize(tile);
    longest = std::max({longest, width, height});
  }
  return longest;
}

SCRIPT_CLASS(Tileset) {
  const Any origins = Any::table();
  // Each entry is a list of x, then y, the order in which objectOrigin reads it.
  for (const auto& [name, x, y] : tile_alignments) origins.set(name, std::vector{x, y});
  Any::global("Tileset").set("ORIGINS", origins);
}
