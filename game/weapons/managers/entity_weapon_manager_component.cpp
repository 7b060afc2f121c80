/*
 * Registers the calls that peers may make, and answers what the entity has in its lists and what
 * its hand is doing. The queries read three references: the selected weapon, the selected tool,
 * and what is in the hand. IsAttacking, Reloading and CanAttack ask the hand, while
 * IsCurrentWeaponAttacking and IsCurrentItemAttacking ask the selections. A reference can be
 * empty, so the queries that look into one test it first.
 */
#include "game/weapons/managers/entity_weapon_manager_component.h"

#include "engine/online/rooms/network_view.h"
#include "game/characters/entity/entity_base_component.h"
#include "game/core/sequences/more_sequences.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

void EntityWeaponManagerComponent::OnCreated() {
  if (!Entity) Entity = Object().GetAbove<EntityBaseComponent>();
  view_ = Entity ? Entity->Object().Get<Engine::NetworkView>() : nullptr;
  // Outside a room there is no view and nothing to receive; IsOwner then answers true.
  if (!view_) return;
  using Self = EntityWeaponManagerComponent;
  // Both calls are taken from the view's owner only, so that copies follow him and no other peer.
  view_->Receive<&Self::SynchSwitchWeapon>("SynchSwitchWeapon", *this, Engine::CallFrom::Owner);
  view_->Receive<&Self::ReloadWeapon>("ReloadWeapon", *this, Engine::CallFrom::Owner);
}

bool EntityWeaponManagerComponent::IsOwner() const {
  return !view_ || view_->IsMine();
}

WeaponComponent* EntityWeaponManagerComponent::GetCurrentWeapon() const {
  return currentEquipWeaponComponent_.Get();
}

WeaponComponent* EntityWeaponManagerComponent::GetCurrentWeaponComponent() const {
  return weaponComponentEquipped_.Get();
}

WeaponComponent* EntityWeaponManagerComponent::GetCurrentToolComponent() const {
  return toolComponentEquipped_.Get();
}

static bool Reaches(const WeaponComponent& weapon, const ITargetable* target) {
  return weapon.IsValidTarget(target) && weapon.IsCloseEnough(target);
}

WeaponComponent* EntityWeaponManagerComponent::GetMainWeapon(const ITargetable* target) const {
  WeaponComponent* weapon = GetCurrentWeaponComponent();
  // A weapon that ignores range is returned even when the target is null or out of reach.
  return weapon && (!weapon->needToConsidereRange || Reaches(*weapon, target)) ? weapon : nullptr;
}

// A broken tool can lie in the backpack, and must not hide the one that replaces it.
WeaponComponent* EntityWeaponManagerComponent::GetInteractTools(const ITargetable* target) const {
  return FindFirst(tools_, [&](const WeaponComponent& tool) { return tool.IsUsable() && Reaches(tool, target); });
}

TargetClass EntityWeaponManagerComponent::TargetedClasses() const {
  TargetClass classes = TargetClass::None;
  for (const WeaponList* list : {&weapons_, &tools_}) {
    for (const auto& weapon : *list) {
      // Broken weapons and tools count as well; only empty references are left out.
      if (weapon) classes = classes | weapon->TargetedClasses();
    }
  }
  return classes;
}

bool EntityWeaponManagerComponent::HasToolOf(const CategoryData* subCategory) const {
  return FindFirst(tools_, [&](const WeaponComponent& tool) {
    return tool.IsUsable() && tool.WeaponInstance()->SubCategory() == subCategory;
  });
}

bool EntityWeaponManagerComponent::HasAxe() const {
  return !tools_.empty() && HasToolOf(CategoryRoles().Axe());
}

bool EntityWeaponManagerComponent::HasPickaxe() const {
  return !tools_.empty() && HasToolOf(CategoryRoles().Pickaxe());
}

static bool IsAvailable(const Engine::Ref<WeaponComponent>& weapon) {
  return weapon && weapon->IsUsable();
}

int EntityWeaponManagerComponent::GetNumAvailableWeapon() const {
  return static_cast<int>(std::ranges::count_if(weapons_, IsAvailable));
}

WeaponComponent* EntityWeaponManagerComponent::GetAvailableWeaponAt(int index) const {
  // Broken weapons keep their place, so the index runs over the whole list and not up to
  // GetNumAvailableWeapon. With a broken sword at 0 and a bow at 1 that count is 1, yet index 1
  // gives the bow.
  return index >= 0 && index < std::ssize(weapons_) ? weapons_[static_cast<size_t>(index)].Get() : nullptr;
}

int EntityWeaponManagerComponent::GetIndexOfAvailableWeapon(const WeaponComponent* weapon) const {
  return MoreSequences::IndexOf(weapons_, weapon);
}

int EntityWeaponManagerComponent::GetNumAvailableItem() const {
  return static_cast<int>(std::ranges::count_if(tools_, IsAvailable));
}

WeaponComponent* EntityWeaponManagerComponent::GetAvailableItemAt(int index) const {
  // The index goes down only on usable tools, since the test before it stops at broken ones. For a
  // broken axe, an axe and a pickaxe, index 1 skips the first, drops to 0 at the second and
  // matches the third.
  return FindFirst(tools_, [&](const WeaponComponent& tool) { return tool.IsUsable() && index-- == 0; });
}

bool EntityWeaponManagerComponent::IsAttacking() const {
  return currentEquipWeaponComponent_ && currentEquipWeaponComponent_->IsAttacking();
}

bool EntityWeaponManagerComponent::Reloading() const {
  return currentEquipWeaponComponent_ && currentEquipWeaponComponent_->IsReloading();
}

bool EntityWeaponManagerComponent::CanAttack() const {
  // A weapon that waits for the hand blocks attacks, even if the one held is ready.
  return !awaitedWeapon_ && currentEquipWeaponComponent_ && currentEquipWeaponComponent_->IsReadyOrLoop();
}

bool EntityWeaponManagerComponent::IsCurrentWeaponAttacking() const {
  return weaponComponentEquipped_ && weaponComponentEquipped_->IsAttacking() && !weaponComponentEquipped_->Loop;
}

bool EntityWeaponManagerComponent::IsCurrentItemAttacking() const {
  return toolComponentEquipped_ && toolComponentEquipped_->IsAttacking();
}

bool EntityWeaponManagerComponent::IsHandBusy(bool (WeaponComponent::*isReady)() const) const {
  const WeaponComponent* held = GetCurrentWeapon();
  // A looping weapon doesn't count as attacking here, so whether it keeps the hand busy is up to
  // the readiness test that the caller passes. An empty hand is free unless a selected weapon or
  // tool is still attacking.
  return IsAnyWeaponAttacking() || (held && (!(held->*isReady)() || held->IsReloading()));
}

}  // namespace Game
