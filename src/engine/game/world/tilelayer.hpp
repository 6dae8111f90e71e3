// A grid of tiles over the whole map.
//
// Tiles that don't move are painted once, into blocks that are made when they come into view, so a layer costs the same
// whatever its size. They keep the colour that the layer had then; animated tiles are drawn over them in every frame.
#pragma once

#include <map>
#include <memory>

#include "engine/game/world/map.hpp"
#include "engine/objects/object.hpp"

namespace platform {
class Canvas;
}

class TileLayer : public Object {
  SCRIPT_MEMBERS(TileLayer)

 public:
  // To scripts true or false. Their false asks for the whole layer, that of setTile only for the blocks that it
  // touched.
  struct Freshness {
    enum { current, touched, stale } state = stale;
    void push() const { script::pushValue(state == current); }
    bool take(int index);
    static std::string kind() { return "true or false"; }
  };

  FIELD(Ref<Map>, map){this};
  FIELD(std::optional<std::string>, name);
  // in cells
  FIELD(double, map_width) = 0;
  FIELD(double, map_height) = 0;
  // Gids, row by row. It is the record's own list: changes outlive the visit.
  FIELD(List<std::optional<int64_t>>, tile_data){this};
  FIELD(double, tile_opacity) = 1;
  FIELD(Freshness, drawn);  // whether the blocks are up to date: whoever edits tile_data by hand sets it to false

  METHOD(init) void init_(Map& map, std::optional<MapLayer> data = {});
  // Cells count from 0. A gid, or the name of a tileset with an index, or with a column and a row of its picture.
  METHOD(setTile) virtual void setTile_(double x, double y, Any gid_or_tileset, Number index = {}, Number row = {});
  METHOD(getTile) virtual Map::Tile getTile_(double x, double y);
  void draw_() override;
  void onRemoveFromStage_(Stage* stage) override;

 private:
  struct Cell {
    int row, column;
    auto operator<=>(const Cell&) const = default;
  };
  struct Cells {  // from the first up to, not including, the second
    int left, top, right, bottom;
    bool holds(Cell cell) const {
      return cell.column >= left && cell.column < right && cell.row >= top && cell.row < bottom;
    }
    template <class F>
    void each(F&& visit) const {
      for (int row = top; row < bottom; ++row)
        for (int column = left; column < right; ++column) visit(Cell{row, column});
    }
  };
  struct Block {
    std::shared_ptr<platform::Canvas> picture;  // none where it has no still tile
    std::vector<Cell> animated;
    uint64_t seen = 0;
  };
  // How the layer was cut, and what the blocks were painted with.
  struct Cut {
    int columns = 0, rows = 0;
    double cell_width = 0, cell_height = 0;
    int block_columns = 1, block_rows = 1;
    int reach = 0;  // by how many cells a large tile may stand out of its own
    Color color;
    bool operator==(const Cut&) const = default;
  };

  std::optional<lua_Integer> positionOf(double x, double y) const;
  int64_t gidAt(Cell cell) const;
  int64_t gidFrom(const Any& gid_or_tileset, Number index, Number row);
  Cut currentCut();
  void refresh();
  Cells around(Cells cells) const;
  Cells blocksOf(Cells cells) const;
  Cells cellsInView() const;
  Cells cellsOf(Cell block) const;
  Block paintBlock(Cell place);
  std::vector<Cell> drawBlocks(Cells places, double opacity);  // answers their animated cells
  void drawCell(Cell cell);
  void drawAnimated(const std::vector<Cell>& cells, Cells wanted);
  void forgetOldBlocks();

  Cut cut_;
  std::map<Cell, Block> blocks_;
  uint64_t draws_ = 0;
};
