#pragma once

#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

// An aura: it gives its numbers to the zone and the sphere on its object, which hurt for as long as its holder lives.
class AOEWeaponComponent : public WeaponComponent {
 public:
  using WeaponComponent::Init;
  void Init(EntityWeaponManagerComponent& weaponManagerComponent, WeaponItem weaponInstance) override;
  void StatsChanged() override;
};

}  // namespace Game
