/*
 * Fades the followers through an AlphaFX on each while the player is inside. Entering notes their
 * opacities and starts the fades; leaving fades back to these and then takes the effects off. Both
 * first cancel the fades under way, so that two never pull at one effect.
 */
#include "engine/game/world/events/hideparty.hpp"

#include "engine/drawfx/alphafx.hpp"
#include "engine/game/world/follower.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/timer.hpp"

namespace {

constexpr double party_fade_time = 10.0 / 30;

}  // namespace

void HideParty::init_(Any at_x, Any at_y, Any shape, Any faded_alpha) {
  BASE(Event, init)(at_x, at_y, shape);
  target_alpha = Properties::check<double>("alpha", faded_alpha);
}

std::string HideParty::effectId() {
  const Text id = getUniqueID();
  if (!id) script::fail("a HideParty that is made in code needs a unique_id");
  // The area's own id keeps two areas from sharing an effect.
  return *id + "_alpha";
}

void HideParty::fade(AlphaFX& effect, double to, const Function& after) {
  fades_.add(home().timer->tween(party_fade_time, &effect, script::table("alpha", to), "linear", after));
}

void HideParty::cancelFades() {
  for (TimerJob* job : fades_) home().timer->cancel(job);
  fades_.clear();
}

// Whoever is still fading back keeps the effect that it has.
void HideParty::onEnter_(Character& character) {
  if (!character.is_player) return;
  const std::string id = effectId();
  // This also drops a pending removal, which would otherwise take the effect off after the
  // player's return.
  cancelFades();
  for (Follower* follower : home().followers) {
    alphas.set(follower, follower->sprite->alpha);
    AlphaFX* effect = script::castTo<AlphaFX>(follower->getFX(id));
    if (!effect) {
      effect = script::make<AlphaFX>(1);
      follower->addFX(*effect, id);
    }
    fade(*effect, target_alpha);
  }
}

void HideParty::onExit_(Character& character) {
  if (!character.is_player) return;
  const std::string id = effectId();
  cancelFades();
  const auto takeOff = [](Object& follower, AlphaFX& effect) { follower.removeFX(&effect); };
  // Goes by those noted on entry, so a follower who has since left the party is restored too.
  for (Object* follower : alphas.keys<Object*>())
    if (AlphaFX* effect = script::castTo<AlphaFX>(follower->getFX(id)))
      fade(*effect, alphas[follower].value_or(1), closure(takeOff, *follower, *effect));
  alphas.clear();
}

SCRIPT_CLASS(HideParty, Event) {}
