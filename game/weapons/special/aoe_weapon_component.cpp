/*
 * Drives the damaging zone beside it: new stats set the sphere's radius and the zone's numbers and
 * then switch it on, and the holder's death switches it off.
 */
#include "game/weapons/special/aoe_weapon_component.h"

#include "engine/physics/colliders.h"
#include "game/characters/entity/entity_base_component.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/weapons/zones/damaging_collider_component.h"

namespace Game {

void AOEWeaponComponent::Init(EntityWeaponManagerComponent& weaponManagerComponent, WeaponItem weaponInstance) {
  WeaponComponent::Init(weaponManagerComponent, std::move(weaponInstance));
  WhenHolderDies([zone = Engine::Ref(Object().Get<DamagingColliderComponent>())] { zone->ToggleActivation(false); });
}

void AOEWeaponComponent::StatsChanged() {
  WeaponComponent::StatsChanged();
  auto* zone = Object().Get<DamagingColliderComponent>();
  if (!zone || !WeaponStats()) return;
  if (auto* sphere = Object().Get<Engine::SphereCollider>()) sphere->SetRadius(Stats().Range());
  zone->TakeNumbersOf(*this);
  // Stats that change after the holder's death still update the numbers, but must not switch the
  // zone on again.
  if (Entity() && !Entity()->IsDead()) zone->ToggleActivation(true);
}

}  // namespace Game
