#include "engine/game/world/wayout.hpp"

#include "engine/colliders/collider.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/game/world/character.hpp"
#include "engine/game/world/world.hpp"

namespace {

constexpr int longest_way_out = 80;  // pixels. From further inside, every way is as good

void standAt(Character& character, const Object::Pair& place) {
  std::tie(character.x, character.y) = place;
  character.uncache();
}

bool isPerson(Collider* wall) { return script::castTo<Character>(static_cast<Object*>(wall->parent)); }

// What a character stands in. A person counts only where no thing does: between the two, the way out of the person
// could lead through a gate.
class Trap {
 public:
  Trap(Character& caught, const World::Stride& around)
      : caught_(caught),
        around_(around),
        walls_(around.touched()),
        counts_persons_(std::ranges::all_of(walls_, isPerson)) {}

  // Whether the character touches nothing else where it stands now.
  bool isAllAround() const { return isPart(around_.touched()); }

  // How far it is from there, straight up, down, left or right, to a place outside, with nothing else on the way.
  int wayOut() const {
    const Meanwhile back_x(caught_.x, caught_.x), back_y(caught_.y, caught_.y);
    const auto [x, y] = Object::Pair(caught_.x, caught_.y);
    std::vector<Object::Pair> directions{{0, -1}, {0, 1}, {-1, 0}, {1, 0}};
    for (int distance = 0; distance <= longest_way_out; ++distance)
      for (size_t i = directions.size(); i-- > 0;) {
        const auto [across, down] = directions[i];
        standAt(caught_, {x + across * distance, y + down * distance});
        const std::vector<Collider*> touched = around_.touched();
        if (!isPart(touched))
          directions.erase(directions.begin() + i);
        else if (std::ranges::none_of(touched, [this](Collider* wall) { return counts_persons_ || !isPerson(wall); }))
          return distance;
      }
    return longest_way_out + 1;
  }

 private:
  bool isPart(const std::vector<Collider*>& touched) const {
    return std::ranges::all_of(touched,
                               [this](Collider* wall) { return std::ranges::find(walls_, wall) != walls_.end(); });
  }

  Character& caught_;
  const World::Stride& around_;
  const std::vector<Collider*> walls_;
  const bool counts_persons_;
};

}  // namespace

bool leadsOut(Character& character, const Object::Pair& before) {
  World& world = *character.world;
  const Object::Pair after{character.x, character.y};
  standAt(character, before);
  bool open = false;
  if (std::get<bool>(world.checkCollision(*character.collider, character.enemy_collision))) {
    const World::Stride around(world, *character.collider, longest_way_out + 1, character.enemy_collision);
    const Trap trap(character, around);
    const int way = trap.wayOut();
    standAt(character, after);
    open = trap.isAllAround() && trap.wayOut() <= way;
  }
  standAt(character, after);
  return open;
}
