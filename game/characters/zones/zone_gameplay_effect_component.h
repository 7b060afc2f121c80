#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/data/enumerations/target_class.h"
#include "game/effects/effect_context.h"

namespace Engine {
class Collider;
class SphereCollider;
}  // namespace Engine

namespace Game {
class EntityBaseComponent;
class HealthComponent;
struct DamageReceivedEventArgs;
}  // namespace Game

namespace Game::GameplayEffects {

// Its effects work on the entities in its collider, until they leave or die, or it is switched off.
// Each peer's zone acts only on the entities that this peer owns.
class ZoneGameplayEffectComponent : public Engine::Component {
 public:
  std::vector<std::string> EffectIDs;                       // loaded when it is enabled without effects
  TargetClass AffectedTargetClass = TargetClass::Entities;  // has to hold all classes of an entity
  GameplayEffectList GameplayEffects;                       // a change counts for those who enter after it
  float Duration = 1;                                       // of the longest effect

  // Effects take the place of those that it has; records add to them.
  void CreateRangeEffect(std::shared_ptr<const GameplayEffect> effect);
  void CreateRangeEffect(GameplayEffectList effects);
  void CreateRangeEffect(const GameplayEffectData& record);
  void CreateRangeEffect(const std::vector<GameplayEffectData*>& records);

  virtual void Initialize();
  virtual void ApplyGameplayEffects(EntityBaseComponent& entity);
  virtual void RemoveGameplayEffects(EntityBaseComponent& entity);

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnContactBegan(const Engine::Contact& contact) override;
  void OnContactEnded(const Engine::Contact& contact) override;
  virtual void HealthComponent_DeathEvent(HealthComponent& sender, const DamageReceivedEventArgs&);
  Engine::Collider* Collider();

 private:
  struct Visitor {
    Engine::Ref<EntityBaseComponent> entity;
    std::vector<std::shared_ptr<EffectContext>> applications;
  };

  void SwitchCollider(bool isOn);
  bool Affects(const EntityBaseComponent& entity) const;
  std::vector<Visitor>::iterator Find(const EntityBaseComponent& entity);

  std::vector<Visitor> visitors_;
  Engine::Ref<Engine::Collider> collider_;
};

// A zone whose sphere reaches as far as the widest of its effects.
class RangeGameplayEffectComponent : public ZoneGameplayEffectComponent {
 public:
  Engine::SphereCollider* SphereCollider();
  void Initialize() override;
};

}  // namespace Game::GameplayEffects
