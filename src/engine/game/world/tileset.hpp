// The tiles that maps are drawn with: one picture cut into a grid, or a collection of pictures, some of them animated.
// A registered tileset serves every map that refers to it. Tiles are counted from 0.
#pragma once

#include "engine/assets/media.hpp"
#include "engine/game/world/mapdata.hpp"

class Tileset : public script::Instance {
  SCRIPT_MEMBERS(Tileset)

 public:
  using Pair = std::tuple<double, double>;
  using Text = std::optional<std::string>;

  // Times are in seconds.
  struct Frame : Table {
    KEY(double, id)
    KEY(double, duration)
  };
  struct Animation : Table {
    KEY(double, duration)
    KEY(Array<Frame>, frames)
  };
  struct Info : Table {
    KEY(std::optional<Animation>, animation)
    // of a tile with a picture of its own
    KEY(Text, path)
    KEY(Texture*, texture)
    KEY(Number, x)
    KEY(Number, y)
    KEY(Number, width)
    KEY(Number, height)
    KEY(Quad*, quad)  // none: the whole picture
  };

  FIELD(std::string, path);      // of its file, for messages
  FIELD(std::string, base_dir);  // the folder that the paths of its pictures start from
  FIELD(Text, id);
  FIELD(Text, name);
  FIELD(double, tile_count) = 0;
  FIELD(double, tile_width) = 40;
  FIELD(double, tile_height) = 40;
  FIELD(double, margin) = 0;
  FIELD(double, spacing) = 0;
  FIELD(double, columns) = 0;
  FIELD(std::string, object_alignment) = "unspecified";  // a name of Tileset.ORIGINS
  FIELD(bool, fill_grid) = false;                        // tiles are scaled to the map's cells
  FIELD(bool, preserve_aspect_fit) = false;              // scaling keeps their proportions
  FIELD(double, id_count) = 0;                           // the gids that it takes: a collection may have gaps
  FIELD(Lookup<Info>, tile_info){this};
  FIELD(Ref<Texture>, texture){this};
  FIELD(Lookup<Quad*>, quads){this};

  METHOD(init) void init_(TilesetData data, Text path = {}, Text base_dir = {});
  METHOD(getAnimation) virtual std::optional<Animation> getAnimation_(double tile);
  METHOD(getTileSize) virtual Pair getTileSize_(double tile);
  METHOD(getDrawTile) virtual double getDrawTile_(double tile);  // the frame of this moment, the same on every map
  METHOD(drawTile)
  virtual void drawTile_(double tile, Number x = {}, Number y = {}, Number rotation = {}, Number scale_x = {},
                         Number scale_y = {}, Number origin_x = {}, Number origin_y = {});
  // Into the cell at x and y. A larger tile reaches out of it, up and to the right.
  METHOD(drawGridTile)
  virtual void drawGridTile_(double tile, Number x = {}, Number y = {}, Number cell_width = {}, Number cell_height = {},
                             bool flip_x = false, bool flip_y = false, bool flip_diagonal = false);
  METHOD(canDeepCopy) bool canDeepCopy_();

  // All that drawGridTile looks up, for a layer that has the same tile in many cells. Good within one draw.
  struct Stamp {
    Texture* picture = nullptr;
    Quad* part = nullptr;
    double x = 0, y = 0;
    Number rotation, scale_x, scale_y, origin_x, origin_y;
    void draw(double left, double top) const;
  };
  Stamp gridStamp(double tile, Number cell_width, Number cell_height, bool flip_x, bool flip_y, bool flip_diagonal);

  Pair objectOrigin();   // where the position of a tile object lies on it, in parts of its size
  double longestSide();  // of any of its tiles

 private:
  Info readTile(const TileData& tile);
  std::pair<std::string, Texture*> findPicture(const std::string& image, const char* what);  // with its id
  void cutPicture();
  Stamp stampOf(double frame);
};
