/*
 * Shows one weapon on a menu figure and swaps it as the player's equipped inventory reports
 * changes. OnEquip() records the item in wanted_ and starts Show(), which nobody waits for; when
 * the object arrives, wanted_ decides whether it is kept. So wanted_ has to change before a load
 * starts, and weapons_ holds one object at most.
 */
#include "game/weapons/previews/preview_weapon_manager_component.h"

#include "game/characters/animation/character_animator_component.h"
#include "game/core/async/more_async.h"
#include "game/core/game_layers.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/visuals/visual_anchors_component.h"

namespace Game {

void PreviewWeaponManagerComponent::Initialize() {
  const auto* anchors = Object().Get<VisualAnchorsComponent>();
  if (!Object().Get<CharacterAnimatorComponent>() || !anchors || !anchors->WeaponHand) return;
  // Set only when the hand is there, so a call that came too early can be repeated. It also has to
  // precede SetEquipedWeap() below, which calls Initialize() again and would otherwise go round
  // without end.
  if (std::exchange(isInitialized_, true)) return;
  weapons = anchors->WeaponHand;

  const auto carried = FindProfile() ? Profile().Inventories.GetPlayerEquippedInventoryWeapons() : nullptr;
  if (!carried) return;
  carried->onItemEquipped.Subscribe<&PreviewWeaponManagerComponent::OnEquip>(*this);
  carried->onItemUnequipped.Subscribe<&PreviewWeaponManagerComponent::OnUnequip>(*this);
  SetEquipedWeap(carried->GetEquippedWeapons());
}

void PreviewWeaponManagerComponent::SetEquipedWeap(const Items& equippedWeapons) {
  Initialize();  // a screen may ask before the first frame, which must not undo that
  ClearEquiped();
  if (!equippedWeapons.empty()) OnEquip(equippedWeapons.back());
}

void PreviewWeaponManagerComponent::ClearEquiped() {
  OnUnequip(wanted_);
}

void PreviewWeaponManagerComponent::OnEquip(Item weaponInstance) {
  ClearEquiped();
  wanted_ = std::dynamic_pointer_cast<WeaponInstance>(weaponInstance);
  MoreAsync::FireAndForgetTask(Show(wanted_));
}

void PreviewWeaponManagerComponent::OnUnequip(Item weaponInstance) {
  // Null matches no weapon, so clearing an empty hand only resets the pose.
  RemoveEquippable(weaponInstance.get());
  if (wanted_ != weaponInstance) return;
  wanted_ = nullptr;
  if (animator) animator->SetFloat("WeaponEquippedType", 0);
}

Engine::Task<> PreviewWeaponManagerComponent::Show(WeaponItem item) {
  const auto weapon = co_await AddEquippable(item);
  if (!weapon) co_return;
  // If a bow is equipped while a sword still loads, the sword differs from wanted_ on arrival and
  // is destroyed. If the same sword is equipped twice, both loads match wanted_, but the second
  // finds weapons_ filled and is destroyed too.
  if (item != wanted_ || !weapons_.empty()) co_return Engine::DestroyNow(weapon->Object());

  weapons_.push_back(weapon);
  weapon->Init(Object().Get<CharacterAnimatorComponent>(), item);
  GameObjectExtentions::SetLayerRecursively(weapon->Object(), GameLayers::CustomizableCharacter);
  const WeaponData* record = weapon->WeaponData();
  if (animator && record) animator->SetFloat("WeaponEquippedType", static_cast<float>(record->AnimTypeID()));
}

}  // namespace Game
