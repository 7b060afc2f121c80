/*
 * Polls the breakable beside it and, on the first frame that finds it newly broken, starts a task
 * that hurts the player's target and then sets off an explosion at the barrel.
 */
#include "game/weapons/props/barrel_component.h"

#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/core/async/more_async.h"
#include "game/levels/collectibles/breakable_component.h"
#include "game/weapons/effects/camera_shake.h"
#include "game/weapons/projectiles/projectile_explosion_component.h"

namespace Game {

static constexpr float barrelDamageToTarget = 200;

void BarrelComponent::OnStarted() {
  breakable_ = Object().Get<BreakableComponent>();
  setOff_ = breakable_ && breakable_->broken;  // before this player has joined the room
}

void BarrelComponent::OnFrame() {
  // The exchange is reached only once the breakable is broken, and it sets the flag in the same
  // test, so later frames return here.
  if (!breakable_ || !breakable_->broken || std::exchange(setOff_, true)) return;
  MoreAsync::FireAndForgetTask(AOETriggered());
}

Engine::Task<> BarrelComponent::AOETriggered() {
  const Engine::Ref character = FindMainCharacter();
  if (character && character->CurrentTarget()) {
    HurtDirectly(*character->CurrentTarget(), Object(), barrelDamageToTarget);
  }

  const auto explosion =
      co_await ProjectileExplosionComponent::Create("AOEPrefabBarrel", Object().Transform.Position());
  // The direct damage has been dealt by now, so a failed creation loses only the blast and the
  // shake.
  if (!explosion) co_return;
  explosion->inflictor = character;
  explosion->Explosion();
  ShakeMainCamera(/*duration=*/1, /*amplitude=*/15, /*frequency=*/5);
}

}  // namespace Game
