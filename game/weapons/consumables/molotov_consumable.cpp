/*
 * Holds a bottle in the hand, lets it fly to the target and there deals a hit and, while there is
 * a weapon to take after, an explosion. OnUpdate counts the time until the release, and
 * ThrowMolotov starts a flight whose end runs AOETriggered. The throw animation frees the
 * character by itself, while Land, with or without a flight, shows the weapon again and tells that
 * the work is done.
 */
#include "game/weapons/consumables/molotov_consumable.h"

#include "engine/scene/scene.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/core/async/more_async.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/weapons/projectiles/mouvement_projectile_component.h"
#include "game/weapons/projectiles/projectile_explosion_component.h"
#include "game/weapons/zones/damage_inflictor.h"

namespace Game {

void MolotovConsumable::Consume() {
  Animator().OnThrowOver.Subscribe<&MolotovConsumable::EndAnimation>(*this);
  weapon_.Hide(*character_);
  if (prefab_) projectile_ = Engine::Instantiate(*prefab_, Hand().Transform.Position());
  Animator().toThrow();
  PlaySound("Play_wpn_molotv_throw", character_->Object());
}

void MolotovConsumable::OnUpdate(float deltaTime) {
  constexpr float releaseTime = 0.4333f;
  if (!stillInHand_) return;
  if (projectile_) PutInHand(*projectile_);
  // Time is added after the test: at steps of 0.1 seconds the tests see 0, 0.1 and so on, and the
  // sixth, at 0.5, lets go.
  if (timeInHand_ >= releaseTime) ThrowMolotov();
  timeInHand_ += deltaTime;
}

// It gets no more frames after this, and mustn't hang in the air.
void MolotovConsumable::OnDestroy() {
  if (stillInHand_) ThrowMolotov();
}

void MolotovConsumable::ThrowMolotov() {
  constexpr float flightTime = 0.6f;
  // Cleared first, so that OnDestroy doesn't throw a second time.
  stillInHand_ = false;
  auto* flight = projectile_ ? projectile_->Get<MouvementProjectileComponent>() : nullptr;
  if (!flight || !target_) {
    if (projectile_) Engine::Destroy(*projectile_);
    return Land();
  }
  // The flight outlasts the animation, and with that the manager's hold on this.
  flight->OnEndMovement.Subscribe(*flight,
                                  [this, kept = shared_from_this()] { MoreAsync::FireAndForgetTask(AOETriggered()); });
  flight->move(Hand().Transform.Position(), target_->Position(), flightTime);
}

Engine::Task<> MolotovConsumable::AOETriggered() {
  if (!target_) co_return Land();
  // Copied before the hit and the wait, after which the target may be gone.
  const Engine::Vector3 place = target_->Position();
  HurtDirectly(*target_, *projectile_, ConsumableInstance->ConsumableStats()->Damage());
  if (weapon_.Weapon()) {
    const auto explosion = co_await ProjectileExplosionComponent::Create("AOEPrefab", place);
    // The weapon can vanish during the wait, so it is asked for again; without it the explosion
    // goes off on its own.
    if (explosion) weapon_.Weapon() ? explosion->ExplodeAs(*weapon_.Weapon()) : explosion->Explosion();
  }
  Land();
}

void MolotovConsumable::Land() {
  weapon_.Show();
  EndConsumeFunction();
}

}  // namespace Game
