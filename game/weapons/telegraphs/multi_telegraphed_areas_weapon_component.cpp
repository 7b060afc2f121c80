/*
 * Keeps a stock of sub-weapons for each area and, once per attack, scatters and triggers them
 * after a delay. The start of an attack arms the areas and restarts the clock that the base class
 * advances; the late frame fires them when the clock reaches the delay. The attack's end and Stop
 * both disarm the areas and halt the sub-weapons, which stay in their lists for the next attack.
 */
#include "game/weapons/telegraphs/multi_telegraphed_areas_weapon_component.h"

#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

void MultiTelegraphedAreasWeaponComponent::OnCreated() {
  PredictableWeaponComponent::OnCreated();
  OnAttackStarted.Subscribe<&MultiTelegraphedAreasWeaponComponent::ArmAreas>(*this);
}

void MultiTelegraphedAreasWeaponComponent::Init(EntityWeaponManagerComponent& weaponManagerComponent,
                                                WeaponItem weaponInstance) {
  // The item is moved into the base here, so the sub-weapons get it through WeaponInstance() and
  // not from the parameter.
  PredictableWeaponComponent::Init(weaponManagerComponent, std::move(weaponInstance));
  for (Area& area : areas) CreateSubWeapons(area, weaponManagerComponent);
}

void MultiTelegraphedAreasWeaponComponent::CreateSubWeapons(Area& area, EntityWeaponManagerComponent& manager) {
  const auto subWeapon = Engine::Catalogue::Find<Engine::Template>(SubWeaponKey);
  // An AreaCount of 2.5 gives three weapons, since the sizes 0, 1 and 2 lie below it. Weapons
  // already in the list count as well.
  while (subWeapon && static_cast<float>(area.Weapons.size()) < area.AreaCount) {
    const Engine::Ref weapon = Engine::Instantiate(*subWeapon, &Object()).Get<TelegraphedWeaponComponent>();
    const WeaponItem own = manager.CreateWeaponInstance(*weapon);
    weapon->Init(manager, own ? own : WeaponInstance());
    area.Weapons.push_back(weapon);
  }
}

template <class Action>
void MultiTelegraphedAreasWeaponComponent::ForEachSubWeapon(Action action) {
  for (const Area& area : areas) {
    for (const auto& weapon : area.Weapons) {
      if (weapon) action(*weapon, area.SpawnAreaBounds);
    }
  }
}

void MultiTelegraphedAreasWeaponComponent::StatsChanged() {
  PredictableWeaponComponent::StatsChanged();
  ForEachSubWeapon([](WeaponComponent& weapon, const Engine::Box&) { weapon.StatsChanged(); });
}

void MultiTelegraphedAreasWeaponComponent::ArmAreas() {
  canActivateAreas_ = true;
  // The base restarts this clock only when it winds up. Without a wind-up, the time left from the
  // previous attack would let the areas fire too soon.
  timeSinceStart_ = 0;
}

void MultiTelegraphedAreasWeaponComponent::OnLateFrame() {
  PredictableWeaponComponent::OnLateFrame();
  if (!canActivateAreas_ || timeSinceStart_ < TelegraphedAttacksDelay) return;
  canActivateAreas_ = false;
  ForEachSubWeapon([this](WeaponComponent& weapon, const Engine::Box& bounds) {
    // Drawing x and z in separate statements fixes their order, which the arguments of one call
    // would not. Peers with the same seed rely on the same order of draws.
    const float x = random_.NextFloatInRange(bounds.min.x, bounds.max.x);
    const float z = random_.NextFloatInRange(bounds.min.z, bounds.max.z);
    // The offset follows the world's axes, whichever way the weapon is turned: at x = 10, bounds
    // from -3 to 3 give places from 7 to 13.
    weapon.Object().Transform.SetPosition(Object().Transform.Position() + Engine::Vector3(x, 0, z));
    weapon.Activate(true);
    weapon.WeaponTriggered({});
  });
}

void MultiTelegraphedAreasWeaponComponent::PredictableWeaponComponent_OnAttackEnd(WeaponComponent& sender) {
  PredictableWeaponComponent::PredictableWeaponComponent_OnAttackEnd(sender);
  StopSubWeapons();
}

void MultiTelegraphedAreasWeaponComponent::Stop() {
  PredictableWeaponComponent::Stop();
  StopSubWeapons();
}

// Their own time is cut off too: what is left of it would stand still while this weapon is put away.
void MultiTelegraphedAreasWeaponComponent::StopSubWeapons() {
  canActivateAreas_ = false;
  ForEachSubWeapon([](WeaponComponent& weapon, const Engine::Box&) {
    weapon.Stop();
    weapon.Unequip();
  });
}

}  // namespace Game
