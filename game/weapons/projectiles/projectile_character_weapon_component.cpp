/*
 * Runs a throw in stages: WeaponTriggered() starts the animation and the loading,
 * SpawnProjectile() makes the projectile ready in the hand, OnLateFrame() keeps it there until the
 * timer is up, and Throw() sends it off. The flight's OnEndMovement then leads to Land(), which
 * hurts the target and sets off the explosion. stillInHand_ marks the stage between spawning and
 * throwing.
 */
#include "game/weapons/projectiles/projectile_character_weapon_component.h"

#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/core/async/more_async.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/loading/asset_loader.h"
#include "game/weapons/projectiles/mouvement_projectile_component.h"
#include "game/weapons/projectiles/projectile_explosion_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

static constexpr float thrownWeaponFlightSeconds = 0.6f;

bool ProjectileCharacterWeaponComponent::WeaponTriggered(Callback) {
  if (!SpawnCooldownOver()) return false;
  // Reset before the projectile has loaded, so a second trigger within two seconds is refused even
  // while the first is still loading.
  lastSpawnTimeElapsed_ = 0;
  ActivateAttackAnimation({});
  MoreAsync::FireAndForgetTask(SpawnProjectile());
  return true;
}

Engine::Task<> ProjectileCharacterWeaponComponent::SpawnProjectile() {
  if (!ProjectileKey.empty()) {
    const auto thrown = co_await AssetLoader::GetAsync<Engine::Template>(ProjectileKey);
    if (!thrown || !Character()) co_return;
    Projectile = Engine::Instantiate(*thrown, HandPosition(), Engine::noRotation, Character()->Object().Parent());
  }
  auto* flight = Projectile ? Projectile->Get<MouvementProjectileComponent>() : nullptr;
  if (!flight || !Character()) co_return;
  // Without a key the same object may come through here again, and a second subscription would run
  // Land() twice for one landing.
  flight->OnEndMovement.Unsubscribe(*this);
  flight->OnEndMovement.Subscribe(*this, [this, thrown = Projectile] { MoreAsync::FireAndForgetTask(Land(thrown)); });
  stillInHand_ = true;
  currentTime_ = 0;
  if (CharacterAnimator()) CharacterAnimator()->toThrow();
}

Engine::Vector3 ProjectileCharacterWeaponComponent::HandPosition() const {
  const VisualCharacterLoaderComponent* visual = Character()->VisualCharacter();
  const bool hasHand = visual && visual->Anchors && visual->Anchors->WeaponHand;
  return (hasHand ? *visual->Anchors->WeaponHand : Object()).Transform.Position();
}

void ProjectileCharacterWeaponComponent::OnLateFrame() {
  WeaponComponent::OnLateFrame();
  lastSpawnTimeElapsed_ += Engine::Time::Delta();
  if (!stillInHand_ || !Projectile) return;
  Projectile->Transform.SetPosition(HandPosition());
  // With a timer of 0.3 and frames of 0.125 s, currentTime_ reads 0, 0.125, 0.25 and 0.375, so the
  // throw comes in the fourth frame.
  if (currentTime_ >= timer) return Throw();
  currentTime_ += Engine::Time::Delta();
}

void ProjectileCharacterWeaponComponent::Throw() {
  const ITargetable* target = Character()->CurrentTarget();
  if (!target || target->IsDead()) return DropThrow();
  stillInHand_ = false;
  Projectile->Get<MouvementProjectileComponent>()->move(HandPosition(), target->Position(), thrownWeaponFlightSeconds);
}

void ProjectileCharacterWeaponComponent::DropThrow() {
  // Once the projectile is thrown the flag is off, so disabling the weapon then leaves the flight
  // alone.
  if (!std::exchange(stillInHand_, false)) return;
  if (Projectile) Engine::Destroy(*Projectile);
  Unequip();
}

Engine::Task<> ProjectileCharacterWeaponComponent::Land(Engine::Ref<Engine::GameObject> projectile) {
  const ITargetable* target = Character() ? Character()->CurrentTarget() : nullptr;
  Engine::Destroy(*projectile);
  if (!target) co_return;
  // Copied before the wait, since the target may be gone once the explosion has loaded.
  const Engine::Vector3 place = target->Position();
  HurtDirectly(*target, *projectile, Stats().Damage());

  const auto explosion = co_await ProjectileExplosionComponent::Create(ExplosionKey, place);
  if (explosion) explosion->ExplodeAs(*this);
  SetIsAttacking(false);
}

}  // namespace Game
