#pragma once

#include "engine/base/box.h"
#include "game/core/random/game_random.h"
#include "game/weapons/telegraphs/telegraphed_weapon_component.h"

namespace Game {

// Strews telegraphed blows over the ground around it. Peers that give it the same seed see them at the same places.
class MultiTelegraphedAreasWeaponComponent : public PredictableWeaponComponent {
 public:
  struct Area {
    float AreaCount = 1;          // of blows, rounded up
    Engine::Box SpawnAreaBounds;  // from the weapon's position
    std::vector<Engine::Ref<TelegraphedWeaponComponent>> Weapons{};
  };

  std::string SubWeaponKey;  // of a template with a TelegraphedWeaponComponent
  std::vector<Area> areas;
  float TelegraphedAttacksDelay = 1;

  void SetRandom(int seed) { random_ = GameRandom(seed); }
  using PredictableWeaponComponent::Init;
  void Init(EntityWeaponManagerComponent& weaponManagerComponent, WeaponItem weaponInstance) override;
  void StatsChanged() override;
  void Stop() override;

 private:
  void OnCreated() override;
  void OnLateFrame() override;
  void PredictableWeaponComponent_OnAttackEnd(WeaponComponent& sender) override;
  void CreateSubWeapons(Area& area, EntityWeaponManagerComponent& manager);
  void ArmAreas();
  void StopSubWeapons();
  template <class Action>
  void ForEachSubWeapon(Action action);

  bool canActivateAreas_ = false;
  GameRandom random_;
};

}  // namespace Game
