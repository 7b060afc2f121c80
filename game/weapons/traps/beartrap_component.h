#pragma once

#include "engine/scene/scene.h"
#include "game/characters/health/damage.h"
#include "game/data/enumerations/target_class.h"
#include "game/weapons/behaviours/gameplay_weapon_stats_component.h"
#include "game/weapons/zones/damage_inflictor.h"

namespace Engine {
class Animator;
}

namespace Game {

class CharacterComponent;
class HealthComponent;
class ITargetable;

// Hurts the first suitable character that steps into its trigger, and holds it there. It springs once.
class BeartrapComponent : public GameplayWeaponStatsComponent, public IDamageInflictor {
 public:
  std::vector<TargetClass> targetedClasses{TargetClass::Enemy};
  Engine::Ref<Engine::Animator> animator;  // is switched on when it springs
  std::shared_ptr<const Engine::Template> VFXActivation;
  int reactionID = -1;            // of the victim; none below 0
  bool activateOnEnable = false;  // it is armed again

  Engine::Event<CharacterComponent&> OnTrap, OnUnTrap;

  TargetClass TargetedClasses() const;
  virtual void Trap(ITargetable& target);
  void UnTrap();

 protected:
  void OnEnabled() override;
  void OnDestroyed() override { UnTrap(); }

  bool isActive_ = true;

 private:
  void OnStarted() override;
  void OnContactBegan(const Engine::Contact& contact) override;
  void Hold(CharacterComponent& victim);

  Engine::Ref<CharacterComponent> victim_;
};

// Lets go after a while, and vanishes.
class TimedTrapComponent : public BeartrapComponent {
 public:
  float TrapDuration = 2;

  void Trap(ITargetable& target) override;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  std::optional<float> currentCountdown_;
};

// Beside a trap: it lets go when the health of the one who has set it changes.
class CharacterLinkedTrapComponent : public Engine::Component {
 public:
  Engine::Ref<CharacterComponent> character;
  bool breakOnDamage = true;  // by a heal, too
  bool breakOnDeath = true;

 private:
  void OnCreated() override;
  void OnHealthChanged(HealthComponent&, const HealthChangedEventArgs& change);
};

}  // namespace Game
