/*
 * Draws a grid of tiles, painting the still ones once into block pictures and the animated ones
 * afresh at each draw. draw_ first has refresh bring cut_ up to date, because the cell and block
 * arithmetic reads it, then finds the cells in view and the blocks that hold them. drawBlocks has
 * paintBlock fill the blocks it lacks, draws the pictures and answers the animated cells, which
 * drawAnimated lays on top. When too many blocks are in view, each cell goes through drawCell
 * instead. setTile drops just the blocks that a changed cell can reach.
 */
#include "engine/game/world/tilelayer.hpp"

#include "engine/core/report.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/world/tileset.hpp"
#include "engine/objects/stage.hpp"
#include "utils/maps.hpp"

namespace {

constexpr double block_side = 512;       // pixels, at most
constexpr size_t blocks_kept = 24;       // beyond so many, those out of view give their memory back
constexpr int most_blocks_in_view = 64;  // from farther away, tiles are drawn one by one
constexpr double most_empty_cells = 2000 * 2000;

// NaN fails the comparison and gives least. The limits apply before the cast, so an infinite or
// huge value can't overflow the int.
int wholeWithin(double value, double least, double most) { return int(value >= least ? std::min(value, most) : least); }

// Draws into a block, free of whatever the layer itself is being drawn with, until its own end.
class BlockPainting {
 public:
  BlockPainting(const platform::CanvasRef& picture, double left, double top) {
    renderer().setCanvas(picture);
    renderer().setShader({});
    renderer().setScissor({});
    renderer().setBlend(platform::Blend::alpha);
    renderer().clear();
    Graphics->setTransform(platform::Transform().translate(-left, -top));
  }
  ~BlockPainting() {
    renderer().setCanvas(canvas_);
    renderer().setShader(shader_);
    renderer().setScissor(scissor_);
    renderer().setBlend(blend_, premultiplied_);
    renderer().setColor(color_);
  }

 private:
  // Members are initialised before the constructor's body runs, so these hold the state from
  // before the block's canvas was set.
  const SavedTransform transform_;
  const platform::CanvasRef canvas_ = renderer().canvas();
  const platform::ShaderRef shader_ = renderer().shader();
  const std::optional<platform::Rect> scissor_ = renderer().scissor();
  const platform::Blend blend_ = renderer().blend();
  const bool premultiplied_ = renderer().premultiplied();
  const platform::Color color_ = renderer().color();
};

}  // namespace

bool TileLayer::Freshness::take(int index) {
  // A script's true changes nothing, so it can't pass off outdated blocks as current.
  if (!script::Convert<bool>::get(index)) state = stale;
  return true;
}

void TileLayer::init_(Map& owner, std::optional<MapLayer> given) {
  const MapLayer record = given.value_or(MapLayer());
  map = &owner;
  if (record["name"]) name = record.name();
  map_width = record.width().value_or(owner.width);
  map_height = record.height().value_or(owner.height);
  BASE(Object, init)(record.offsetx(), record.offsety(), map_width * owner.tile_width, map_height * owner.tile_height);

  parallax_x = record.parallaxx().value_or(1);
  parallax_y = record.parallaxy().value_or(1);
  if (const auto tint = record.tintcolor()) setColor((*tint)[1] / 255, (*tint)[2] / 255, (*tint)[3] / 255);
  tile_opacity = record.opacity();
  debug_select = false;

  if (record.data()) {
    tile_data = record.data().to<Array<std::optional<int64_t>>>("the data of a tile layer");
    return;
  }
  // A layer without data gets gid 0 in every cell. The limit comes first, as it also keeps the int
  // counter below in range.
  const double cells = map_width * map_height;
  if (cells > most_empty_cells) script::fail(owner.describe() + " is too large for an empty tile layer");
  for (int position = 1; position <= cells; ++position) tile_data.set(position, 0);
}

// --- cells

std::optional<lua_Integer> TileLayer::positionOf(double column, double row) const {
  // Written as a negation so that NaN is refused too.
  if (!(column >= 0 && column < map_width && row >= 0 && row < map_height)) return {};
  // Lists count from 1: in a map 10 cells wide, column 3 of row 2 is at 3 + 20 + 1 = 24.
  return wholeWithin(std::floor(column) + std::floor(row) * map_width + 1, 1, std::numeric_limits<int>::max());
}

int64_t TileLayer::gidAt(Cell cell) const {
  // Relies on the columns of cut_, so refresh must have run. The row is widened first, to keep the
  // product from overflowing an int.
  return tile_data[lua_Integer(cell.row) * cut_.columns + cell.column + 1].value_or(0);
}

int64_t TileLayer::gidFrom(const Any& gid_or_tileset, Number index, Number row) {
  if (!gid_or_tileset.isText()) return gid_or_tileset.to<int64_t>("the tile");
  const auto [tileset, first_gid] = map->getTileset(gid_or_tileset);
  if (!tileset) script::fail(map->describe() + " has no tileset named \"" + nameFrom(gid_or_tileset) + "\"");
  if (!index) script::fail("after the name of a tileset comes the index of a tile, or its column and row");
  // With first_gid 101 and 8 columns, index 3 in row 2 gives 101 + 3 + 16 = 120. A tileset with 0
  // columns counts as having one.
  const double gid = first_gid + *index + row.value_or(0) * std::max(1.0, tileset->columns);
  return wholeWithin(gid, 0, std::numeric_limits<int>::max());
}

void TileLayer::setTile_(double column, double row, Any gid_or_tileset, Number index, Number tileset_row) {
  const auto position = positionOf(column, row);
  if (!position)
    return warn(map->describe() + ": setTile at " + nameFrom(column) + ", " + nameFrom(row) + " lies outside the " +
                nameFrom(map_width) + " x " + nameFrom(map_height) + " cells of the layer");
  tile_data.set(*position, gidFrom(gid_or_tileset, index, tileset_row));

  // A large tile may be painted into neighbouring blocks as well. With 12 columns to a block and a
  // reach of 1, a change in column 12 affects columns 11 to 13, and so blocks 0 and 1. Before the
  // first refresh cut_ is empty, and so is this range.
  const int left = wholeWithin(column, 0, cut_.columns), top = wholeWithin(row, 0, cut_.rows);
  const Cells touched = blocksOf(around({left, top, left + 1, top + 1}));
  std::erase_if(blocks_, [&](const auto& block) { return touched.holds(block.first); });
  // A stale layer must stay stale, or refresh would keep blocks that were to be thrown away.
  if (drawn.state == Freshness::current) drawn.state = Freshness::touched;
}

Map::Tile TileLayer::getTile_(double column, double row) {
  // Outside the layer this asks the map for gid 0, just as for an empty cell.
  const auto position = positionOf(column, row);
  return map->getTileset(position ? tile_data[*position].value_or(0) : 0);
}

// --- blocks

TileLayer::Cut TileLayer::currentCut() {
  Cut cut;
  // An empty cut has no cells, so nothing is drawn, and no division below meets a cell size of
  // zero.
  if (!(map->tile_width >= 1 && map->tile_height >= 1)) return cut;
  const double cells = double(tile_data.size());
  cut.columns = wholeWithin(map_width, 0, cells);
  // The list may be shorter than the map's size promises: 95 entries in 10 columns give at most 10
  // rows, the last one partly filled.
  cut.rows = wholeWithin(map_height, 0, std::ceil(cells / std::max(1, cut.columns)));
  cut.cell_width = map->tile_width;
  cut.cell_height = map->tile_height;
  // Cells of 40 pixels give 512 / 40 = 12 columns. A cell larger than a block side still gets a
  // block to itself.
  cut.block_columns = wholeWithin(block_side / cut.cell_width, 1, block_side);
  cut.block_rows = wholeWithin(block_side / cut.cell_height, 1, block_side);
  for (Tileset* tileset : map->tilesets) {
    const double longest = tileset->fill_grid ? std::max(cut.cell_width, cut.cell_height) : tileset->longestSide();
    // A side of 100 pixels over cells of 40 spans 3 cells, so it reaches 2 beyond its own. The
    // largest reach of all tilesets counts.
    const double spanned = std::ceil(longest / std::min(cut.cell_width, cut.cell_height));
    cut.reach = std::max(cut.reach, wholeWithin(spanned - 1, 0, std::max(cut.columns, cut.rows)));
  }
  // The layer's own alpha stays out of the pictures. drawBlocks applies it on the way to the
  // screen, so fading the layer needs no repaint.
  cut.color = getDrawColor().withAlpha(tile_opacity);
  return cut;
}

void TileLayer::refresh() {
  if (drawn.state == Freshness::current) return;
  const Cut cut = currentCut();
  // After setTile the remaining blocks are still good, unless the size, reach or colour has
  // changed since they were painted.
  if (drawn.state == Freshness::stale || cut != cut_) blocks_.clear();
  cut_ = cut;
  drawn.state = Freshness::current;
}

// With the cells whose tiles may reach into them.
TileLayer::Cells TileLayer::around(Cells cells) const {
  // Widening on all sides serves both directions: which cells paint into a block, and which blocks
  // a changed cell paints into.
  return {std::max(0, cells.left - cut_.reach), std::max(0, cells.top - cut_.reach),
          std::min(cut_.columns, cells.right + cut_.reach), std::min(cut_.rows, cells.bottom + cut_.reach)};
}

TileLayer::Cells TileLayer::blocksOf(Cells cells) const {
  // Without this, an empty range from 0 to 0 would come out as block 0, since (0 - 1) / 12 + 1 is
  // 1.
  if (cells.left >= cells.right || cells.top >= cells.bottom) return {};
  return {cells.left / cut_.block_columns, cells.top / cut_.block_rows, (cells.right - 1) / cut_.block_columns + 1,
          (cells.bottom - 1) / cut_.block_rows + 1};
}

TileLayer::Cells TileLayer::cellsOf(Cell block) const {
  const int left = block.column * cut_.block_columns, top = block.row * cut_.block_rows;
  return {left, top, std::min(cut_.columns, left + cut_.block_columns), std::min(cut_.rows, top + cut_.block_rows)};
}

TileLayer::Cells TileLayer::cellsInView() const {
  // The layer may be turned or scaled, so all four corners of the target are mapped back and the
  // box around them is taken. It can hold more cells than are visible, but not fewer.
  const platform::Transform from_target = Graphics->transform().inverse();
  const double across = renderer().width(), down = renderer().height();
  const platform::Point a = from_target.map({0, 0}), b = from_target.map({across, 0});
  const platform::Point c = from_target.map({0, down}), d = from_target.map({across, down});
  const auto [left, right] = std::minmax({a.x, b.x, c.x, d.x});
  const auto [top, bottom] = std::minmax({a.y, b.y, c.y, d.y});
  return {wholeWithin(left / cut_.cell_width, 0, cut_.columns), wholeWithin(top / cut_.cell_height, 0, cut_.rows),
          wholeWithin(std::ceil(right / cut_.cell_width), 0, cut_.columns),
          wholeWithin(std::ceil(bottom / cut_.cell_height), 0, cut_.rows)};
}

TileLayer::Block TileLayer::paintBlock(Cell place) {
  const Cells own = cellsOf(place);
  Block block;
  std::vector<Cell> still;
  // Cells come row by row in every block, so tiles that overlap across a border are stacked alike
  // on both sides of it.
  around(own).each([&](Cell cell) {
    const int64_t gid = gidAt(cell);
    if (gid == 0) return;
    const auto [tileset, tile] = map->getTileset(gid);
    if (tileset) (tileset->getAnimation(tile) ? block.animated : still).push_back(cell);
  });
  // The block is kept even without a picture, so its cells aren't searched again at the next draw.
  if (still.empty()) return block;

  const auto pixels = [](double length) { return wholeWithin(std::ceil(length), 1, 8 * block_side); };
  block.picture = std::make_shared<platform::Canvas>(pixels((own.right - own.left) * cut_.cell_width),
                                                     pixels((own.bottom - own.top) * cut_.cell_height));
  // Shifts the layer's coordinates so that the block's corner falls on pixel 0. The canvas cuts
  // off what reaches over its edge, and the neighbouring block paints that part. The colour is set
  // after this, so that the old one is restored at the end.
  const BlockPainting painting(block.picture, own.left * cut_.cell_width, own.top * cut_.cell_height);
  Draw->setColor(cut_.color);
  for (Cell cell : still) drawCell(cell);
  return block;
}

void TileLayer::forgetOldBlocks() {
  while (blocks_.size() > blocks_kept) {
    const auto oldest = std::ranges::min_element(blocks_, {}, [](const auto& block) { return block.second.seen; });
    // If even the oldest was seen in this draw, all were. The number may then stay above
    // blocks_kept.
    if (oldest->second.seen == draws_) return;
    blocks_.erase(oldest);
  }
}

// At once: they are megabytes, and a script may remember the layer or its map for long.
void TileLayer::onRemoveFromStage_(Stage* stage) {
  // The drawn field can stay as it is, because drawBlocks paints any block that it doesn't find.
  BASE(Object, onRemoveFromStage)(stage);
  blocks_.clear();
}

// --- drawing

void TileLayer::drawCell(Cell cell) {
  const auto [gid, flip_across, flip_down, flip_diagonal] = utils::parseTileGid(gidAt(cell));
  if (gid == 0) return;
  const auto [tileset, tile] = map->getTileset(gid);
  if (!tileset) return;
  tileset->drawGridTile(tile, cell.column * cut_.cell_width, cell.row * cut_.cell_height, cut_.cell_width,
                        cut_.cell_height, flip_across, flip_down, flip_diagonal);
}

// Water fills a screen with one tile: its frame is looked up once, unless a mod wants to hear of each cell.
void TileLayer::drawAnimated(const std::vector<Cell>& cells, Cells wanted) {
  const auto stampFor = [this](int64_t flagged_gid) -> std::optional<Tileset::Stamp> {
    const auto [gid, flip_across, flip_down, flip_diagonal] = utils::parseTileGid(flagged_gid);
    const auto [tileset, tile] = map->getTileset(gid);
    if (!tileset || isReplaced(*tileset, Tileset::drawGridTile_number)) return {};
    return tileset->gridStamp(tile, cut_.cell_width, cut_.cell_height, flip_across, flip_down, flip_diagonal);
  };
  // Keyed by the gid with its flip flags, since each flipped form needs its own stamp. A stamp
  // holds the frame of this moment, so the table lasts for one call. An empty entry is remembered
  // too and sends its cells to drawCell.
  std::map<int64_t, std::optional<Tileset::Stamp>> stamps;
  for (Cell cell : cells) {
    if (!wanted.holds(cell)) continue;
    const auto [entry, is_new] = stamps.try_emplace(gidAt(cell));
    auto& [gid, stamp] = *entry;
    if (is_new) stamp = stampFor(gid);
    if (stamp)
      stamp->draw(cell.column * cut_.cell_width, cell.row * cut_.cell_height);
    else
      drawCell(cell);
  }
}

std::vector<TileLayer::Cell> TileLayer::drawBlocks(Cells places, double opacity) {
  ++draws_;
  std::vector<Cell> animated;
  places.each([&](Cell place) {
    if (!blocks_.contains(place)) blocks_.emplace(place, paintBlock(place));
    Block& block = blocks_.at(place);
    block.seen = draws_;
    animated.insert(animated.end(), block.animated.begin(), block.animated.end());
    // Comes after the animated cells were gathered, as a block without a picture may still have
    // some.
    if (!block.picture) return;

    const Cells cells = cellsOf(place);
    renderer().setColor(Color().withAlpha(opacity));
    // Blending onto a cleared canvas leaves colours already multiplied by their alpha. At full
    // opacity they are therefore drawn as premultiplied, or soft edges would turn dark.
    renderer().setBlend(platform::Blend::alpha, opacity == 1);
    renderer().draw(block.picture,
                    platform::Transform::placed(cells.left * cut_.cell_width, cells.top * cut_.cell_height));
    renderer().setBlend(platform::Blend::alpha);
  });
  forgetOldBlocks();

  // Neighbours both know a large tile at their border.
  std::ranges::sort(animated);
  // Needs the sorted order, as unique compares neighbours only. A half transparent tile drawn
  // twice would look too dense. Sorting by row, then column, also gives one stacking order across
  // blocks.
  animated.erase(std::unique(animated.begin(), animated.end()), animated.end());
  return animated;
}

void TileLayer::draw_() {
  refresh();
  const Color tint = getDrawColor();
  const Cells in_view = tint.a > 0 ? cellsInView() : Cells();
  // The blocks follow from the view alone, since each already includes tiles that reach in. Tiles
  // drawn singly need the wider range.
  const Cells places = blocksOf(in_view), wanted = around(in_view);

  if (int64_t(places.right - places.left) * (places.bottom - places.top) > most_blocks_in_view) {
    Draw->setColor(tint.faded(tile_opacity));
    wanted.each([this](Cell cell) { drawCell(cell); });
  } else {
    const std::vector<Cell> animated = drawBlocks(places, tint.a);
    // Must follow drawBlocks, which leaves the renderer with a colour of its own.
    Draw->setColor(tint.faded(tile_opacity));
    drawAnimated(animated, wanted);
  }
  Draw->setColor(Color());
  BASE(Object, draw)();
}

SCRIPT_CLASS(TileLayer, Object) {}
