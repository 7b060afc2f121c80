#pragma once

#include "engine/scene/game_object.h"
#include "game/weapons/zones/damage_inflictor.h"

namespace Game {

class EntityBaseComponent;
class ITargetable;
class WeaponComponent;

// A blast, and the fire that it leaves for about five seconds. It hurts only enemies.
class ProjectileExplosionComponent : public Engine::Component, public IDamageInflictor {
 public:
  static constexpr std::string_view ObjectName = "AOE";  // what it is called as a killer

  float radius = 0;
  float Impactdamage = 0;
  float zoneDamage = 0;  // four times, once a second
  Engine::Ref<EntityBaseComponent> inflictor;
  bool destroyInflictor = false;  // when the fire has gone out

  // Makes the template at that place. None when there is no such template, or it has no explosion.
  static Engine::Task<Engine::Ref<ProjectileExplosionComponent>> Create(std::string key, Engine::Vector3 position);

  void Explosion();
  void ExplodeAs(const WeaponComponent& weapon);  // with its numbers, and its holder as the inflictor
  void DamageToAllTarget(float damageToDo);
  bool IsEffective(const ITargetable& target) const;

 private:
  void OnFrame() override;

  bool isCreated_ = false;
  float counter_ = 0;   // seconds left
  int intCounter_ = 0;  // the whole second in which it last burned
};

}  // namespace Game
