#include "engine/game/world/wayout.hpp"

#include "engine/colliders/collider.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/game/world/character.hpp"
#include "engine/game/world/world.hpp"

namespace {

using Walls = std::vector<Collider*>;

constexpr int longest_way_out = 80;  // pixels. From further inside, every way is as good

void standAt(Character& character, const Object::Pair& place) {
  std::tie(character.x, character.y) = place;
  character.uncache();
}

bool holds(const Walls& walls, const Walls& touched) {
  return std::ranges::all_of(touched, [&](Collider* wall) { return std::ranges::find(walls, wall) != walls.end(); });
}

// How far it is from here to the nearest free place, with nothing on the way but these walls. More than the limit if
// there is none.
int wayOutOf(const Walls& walls, Character& character, const World::Stride& around, int limit) {
  const Meanwhile back_x(character.x, character.x), back_y(character.y, character.y);
  const auto [x, y] = Object::Pair(character.x, character.y);
  std::vector<Object::Pair> directions{{0, -1}, {0, 1}, {-1, 0}, {1, 0}};
  for (int distance = 1; distance <= limit; ++distance)
    for (size_t i = directions.size(); i-- > 0;) {
      const auto [across, down] = directions[i];
      standAt(character, {x + across * distance, y + down * distance});
      const Walls touched = around.touched();
      if (touched.empty()) return distance;
      if (!holds(walls, touched)) directions.erase(directions.begin() + i);
    }
  return limit + 1;
}

}  // namespace

bool leadsOut(Character& character, const Object::Pair& before) {
  World& world = *character.world;
  const Object::Pair after{character.x, character.y};
  standAt(character, before);
  const bool caught = std::get<bool>(world.checkCollision(*character.collider, character.enemy_collision));
  bool open = false;
  if (caught) {
    const World::Stride around(world, *character.collider, longest_way_out + 1, character.enemy_collision);
    const Walls walls = around.touched();
    const int way = wayOutOf(walls, character, around, longest_way_out);
    standAt(character, after);
    open = holds(walls, around.touched()) &&
           (way > longest_way_out || wayOutOf(walls, character, around, way) <= way);
  }
  standAt(character, after);
  return open;
}
