/*
 * Drives two effects that are for show and deal no damage themselves. ProjectileVFX waits for the
 * character's visual, finds the offer with its event name there, and on each shot sends particles
 * from the bone towards its own place. VFXBullet is set going by Init() and then moves itself
 * frame by frame along a direction fixed at that time.
 */
#include "game/weapons/projectiles/projectile_vfx.h"

#include "engine/render/particles/particle_system.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/character/character_component.h"
#include "game/presentation/character_effects/animator_vfx.h"
#include "game/weapons/behaviours/directions.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

void ProjectileVFX::OnEnabled() {
  // Kept once found, so enabling the component again doesn't subscribe a second time.
  if (attackingEntity_) return;
  attackingEntity_ = Object().GetAbove<CharacterComponent>();
  VisualCharacterLoaderComponent* loader = attackingEntity_ ? attackingEntity_->VisualCharacter() : nullptr;
  if (!loader) return;
  loader->CharacterVisualLoaded.Subscribe<&ProjectileVFX::OnVisualLoaded>(*this);
  // The visual may have loaded before this component was enabled, and then the event alone would
  // come too late.
  if (loader->Visual) OnVisualLoaded();
}

void ProjectileVFX::OnVisualLoaded() {
  for (auto* offer : attackingEntity_->VisualCharacter()->Visual->GetAllBelow<AnimatorVFX>()) {
    if (offer->eventName == eventName) return offer->AnimatorEventTriggered.Subscribe<&ProjectileVFX::Shoot>(*this);
  }
}

void ProjectileVFX::Shoot(const AnimatorVFXEventArgs& shot) {
  if (!shot.VFXObject || !shot.Bone) return;
  const Engine::Transform& goal = Object().Transform;
  const Engine::Vector3 start = shot.Bone->Transform.Position();
  const Engine::GameObject& effect =
      Engine::Instantiate(*shot.VFXObject, start, goal.Rotation() * Engine::FromAngles({0, 1, 0}), shot.Bone.Get());
  for (auto* system : effect.GetAll<Engine::ParticleSystem>()) {
    const float lifetime = system->StartLifetime().Most;
    // The speed makes the particle cover the distance within its lifetime: 10 m in 0.5 s needs 20
    // m/s.
    if (lifetime > 0) system->StartSpeed = glm::distance(start, goal.Position()) / lifetime;
    system->Emit(1);
  }
}

static constexpr double bulletFlightSeconds = 2;
static constexpr double bulletRestSeconds = 6;

void VFXBullet::Init(float speed, float angle, Engine::Vector3 target) {
  direction_ = Engine::FromAngles({0, -angle, 0}) * DirectionOf(target - Object().Transform.Position());
  speed_ = speed;
  target_ = target;
  // Without waiting frames OnFrame() never reaches the line that sets this time limit, so it is
  // set here.
  if (frameBeforeMoving == 0) Engine::Destroy(Object(), bulletFlightSeconds);
}

void VFXBullet::OnFrame() {
  if (firstUpdates_ < frameBeforeMoving) {
    if (firstUpdates_++ == 0) Engine::Destroy(Object(), bulletFlightSeconds);
    return;
  }
  Engine::Transform& place = Object().Transform;
  const float step = speed_ * Engine::Time::Delta();
  // At speed 20 and frames of 0.05 s the step is 1: with 2.5 left the bullet moves to 1.5 and 0.5,
  // then counts as arrived. One that misses by an angle may never come so near, and the time limit
  // ends it.
  if (glm::distance(place.Position(), target_) >= step) return place.SetPosition(place.Position() + direction_ * step);

  SetEnabled(false);
  if (DestroyParentGO && Object().Parent()) {
    Engine::Destroy(*Object().Parent());
  } else {
    Engine::Destroy(Object(), bulletRestSeconds);
  }
}

}  // namespace Game
