// What the world's camera shows.
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/camera.hpp"

Object* World::getCameraTarget_() {
  // A target that has left the stage is passed over without being cleared, so the camera goes back
  // to the player. The result is null when there is no player either.
  if (camera->target && camera->target->stage) return camera->target;
  return player;
}

void World::setCameraTarget_(Object* target) { camera->target = target; }

void World::setCameraAttached_(bool attached_x, std::optional<bool> attached_y) {
  camera->setAttached(attached_x, attached_y);
}
// The other axis is passed on with its present value, so only one of them changes.
void World::setCameraAttachedX_(bool attached) { setCameraAttached(attached, camera->attached_y); }
void World::setCameraAttachedY_(bool attached) { setCameraAttached(camera->attached_x, attached); }

void World::shakeCamera_(Number across, Number down, Number friction) { camera->shake(across, down, friction); }
