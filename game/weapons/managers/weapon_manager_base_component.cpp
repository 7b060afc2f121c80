/*
 * Turns a weapon item into an object below the anchor, and finds or removes listed objects by
 * their item. AddEquippable() only hands the object back; once its caller has put it in a list,
 * FindHolding() and RemoveFrom() can reach it.
 */
#include "game/weapons/managers/weapon_manager_base_component.h"

#include "engine/scene/scene.h"
#include "game/data/records/items/item_data.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/loading/asset_loader.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

WeaponManagerBaseComponent::AddedWeapon WeaponManagerBaseComponent::AddEquippable(WeaponItem equipableInstance) {
  const UsableItemData* record = equipableInstance ? equipableInstance->Data() : nullptr;
  if (!record || record->SpawnPrefab().empty()) co_return nullptr;
  const auto weaponTemplate = co_await AssetLoader::GetAsync<Engine::Template>(record->SpawnPrefab());
  // The anchor is checked after the wait, as it may have gone while the template loaded.
  if (!weaponTemplate || !weapons) co_return nullptr;
  co_return Engine::Instantiate(*weaponTemplate, weapons.Get()).Get<WeaponComponent>();
}

WeaponComponent* WeaponManagerBaseComponent::FindHolding(const WeaponList& list, const IInventoryItem* item) {
  if (!item) return nullptr;
  // Compares pointers, so of two equal swords only the very item that was asked for matches.
  return FindFirst(list, [&](const WeaponComponent& weapon) { return weapon.WeaponInstance().get() == item; });
}

void WeaponManagerBaseComponent::RemoveFrom(WeaponList& list, const IInventoryItem* item) {
  WeaponComponent* weapon = FindHolding(list, item);
  if (!weapon) return;
  std::erase(list, weapon);
  weapon->Object().SetActive(false);
  Engine::Destroy(weapon->Object());
}

}  // namespace Game
