#pragma once

#include <memory>
#include <optional>

#include "engine/base/event.h"
#include "engine/online/rooms/network_view.h"
#include "game/characters/targeting/targetable.h"
#include "game/effects/active_effects_component.h"
#include "game/effects/combatant.h"

namespace Game {

class EntityWeaponManagerComponent;
class TargetableManagerComponent;
struct DamageReceivedEventArgs;

// Whoever acts in a level: a character, a tower. It hosts the effects on its object, and has a target and weapons.
// A template adds it before its targetable component, so that effects ask the entity about the fighter.
class EntityBaseComponent : public Engine::Component,
                            public Engine::INetworkObserver,
                            public GameplayEffects::IActiveEffectsComponent,
                            public GameplayEffects::IGameplayTagProvider,
                            public GameplayEffects::IGameplayEventHandler,
                            public GameplayEffects::ICombatant {
 public:
  static constexpr float sightRange = 25;

  EntityBaseComponent();
  ~EntityBaseComponent() override;

  Game::TargetClass TargetClass = Game::TargetClass::None;
  bool Alerted = false;
  bool IsMainEntity = false;
  bool IsLoaded = false;  // its preparation has begun
  Engine::Ref<EntityWeaponManagerComponent> WeaponManager;
  Engine::Ref<WeaponComponent> CurrentWeapon;  // the one in hand when it last arrived somewhere

  Engine::Event<EntityBaseComponent&, ITargetable*> CurrentTargetChangedEvent;

  Engine::Vector3 Position() const { return Object().Transform.Position(); }
  HealthComponent* Health() const;
  TargetableManagerComponent* TargetableManager() const;
  WeaponComponent* HeldWeapon() const;  // the weapon manager's current one; may be none
  bool IsDead() const;                  // also without health
  bool IsAttacking() const;
  bool IsReloading() const;

  ITargetable* CurrentTarget() const { return currentTarget_.Get(); }
  void SetCurrentTarget(ITargetable* target);
  virtual bool CanSee(ITargetable* target, bool any, float distance);
  virtual bool CanSeeCurrentTarget() { return CanSee(CurrentTarget(), /*any=*/false, sightRange); }

  // Does its work once, whoever asks first: a spawner, or the room when it makes a copy.
  virtual Engine::Task<> PrepareEntity(bool isMainEntity);
  virtual Engine::Task<> InitHealth();

  // The owner acts, and tells his copies; without a view, the entity is this device's own.
  Engine::NetworkView* View() const;
  bool IsMine() const { return !View() || View()->IsMine(); }
  bool IsShared() const { return View() && View()->Id() != 0; }
  template <auto Method, class... Arguments>
  void TellCopies(const Arguments&... arguments) {
    if (IsShared() && IsMine()) View()->Call<Method>(Engine::CallTarget::Others, arguments...);
  }

  GameplayEffects::ActiveEffectsContainer* ActiveEffects() override { return &Host(); }  // never none
  const GameplayEffects::GameplayTagCollection& GetGameplayTags() const override;
  void OnGameplayEvent(Engine::GameObject* instigator, const GameplayEventData& gameplayEvent) override;
  WeaponInHand GetWeaponLevelAndRarity() const override;
  float GetRadius() const override;

 protected:
  void OnCreated() override;
  void OnFrame() override;

  void OnNetworkInstantiate(Engine::NetworkView& view) final;
  virtual Engine::Task<> OnNetworkInstantiateAsync();

 private:
  GameplayEffects::ActiveEffectsContainer& Host() const;
  void Health_DeathEvent(HealthComponent&, const DamageReceivedEventArgs&);

  Engine::Ref<ITargetable> currentTarget_;
  mutable std::unique_ptr<GameplayEffects::ActiveEffectsContainer> activeEffects_;
  mutable Engine::Ref<HealthComponent> health_;
  mutable Engine::Ref<TargetableManagerComponent> targetableManager_;
  mutable std::optional<Engine::Ref<Engine::NetworkView>> view_;  // once it has looked for one
};

}  // namespace Game
