#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/characters/targeting/targetable.h"
#include "game/effects/combatant.h"

namespace Engine {
class Outline;
struct RayHit;
}  // namespace Engine

namespace Game {

class PostProcessOutlineComponent;
class TargetableManagerComponent;
struct DamageReceivedEventArgs;

// Makes its object a target for as long as it lives, outlines it while the player aims at it, and takes his taps.
// Fallen players and allies stay in the registry, for who would revive them.
class TargetableComponent : public Engine::Component, public ITargetable, public GameplayEffects::ICombatant {
 public:
  std::string ID;                                 // by which graphs find it
  TargetClass targetClasses = TargetClass::None;  // for templates; once it has started, see SetTargetClasses
  float Radius = 1;
  bool shouldBeInitialise = true;  // else it begins highlighted
  bool CanLetPlayerInteract = true;
  TargetClass InteractTargetClassesPossible = TargetClass::Wood | TargetClass::Stone | TargetClass::Chest |
                                              TargetClass::ShovelSpot | TargetClass::RopeSpot |
                                              TargetClass::Interactable | TargetClass::CampFire | TargetClass::Lootable;
  bool hasInteractedOnce = false;
  std::vector<Engine::Ref<Engine::Outline>> OutlineList;                         // is looked for while it is empty
  std::vector<Engine::Ref<PostProcessOutlineComponent>> PostProcessOutlineList;  // is looked for while it is empty

  // The player's character hangs an icon over it.
  bool HasInteractIcon = false;
  Engine::Ref<Engine::GameObject> Icon;
  Engine::Vector3 IconPosition{0, 2.6f, 0};

  Engine::Event<> UpdateTargetClass;
  Engine::Event<TargetableComponent&> OnDeath;

  Engine::GameObject& Object() const final { return Component::Object(); }
  HealthComponent* Health() const override;
  bool IsDead() const override;
  float GetRadius() const override { return Radius; }
  TargetableManagerComponent* TargetableManager() const;

  TargetClass TargetClasses() const override { return targetClasses; }
  void SetTargetClasses(TargetClass classes);
  void AddNewTarget(TargetClass target);
  void DeleteTarget(TargetClass target);  // toggles the classes; a quest's objective also leaves the registry
  std::string_view TargetTypeString() const;

  virtual void RegisterTarget();  // as soon as there is a registry
  virtual void UnregisterTarget();
  void Toggle(bool toggle);  // the highlight

 protected:
  void OnEnabled() override;
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  Engine::Routine RegisterLater();
  void ListenToTaps();
  void StopListeningToTaps();
  void OnTapped(const std::vector<Engine::RayHit>& hits);
  void OnHealthDied(HealthComponent&, const DamageReceivedEventArgs&);
  void OnHealthRevived();

  mutable Engine::Ref<HealthComponent> health_;
  mutable Engine::Ref<TargetableManagerComponent> targetableManager_;
};

}  // namespace Game
