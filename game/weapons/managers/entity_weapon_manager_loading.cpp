// Where the weapons of an entity come from.

#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/item_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/item_factory_manager.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

// Builds up the weapons of an entity from two sources: components already on its object, which get
// an item made for them, and items, for which a component is loaded. LoadWeapons adopts the first
// kind, equips a starting weapon and only then follows the inventory. Later items come through
// AddOnce, which shares a load under way between callers, and AddToList, which checks the item
// again after the load. Weapons from both sources pass through AppendWeapon, where they take on
// the entity's level if one is known.
Engine::Task<> EntityWeaponManagerComponent::LoadWeapons() {
  co_await PrepareWeaponList();
  UpdateListTriggered.Raise(WeaponState::Added);
}

Engine::Task<> EntityWeaponManagerComponent::PrepareWeaponList() {
  co_await InitializeWeapons();
  // Comes after OnWeaponsLoaded and before the Added update, so listeners hear of the starting
  // weapon when loading is already reported.
  if (weaponComponentEquipped_) RaiseWeaponChange();
}

Engine::Task<> EntityWeaponManagerComponent::InitializeWeapons() {
  auto inventory = weaponsInventory_;
  if (!inventory) inventory = std::make_shared<CategoryInventory>(CategoryRoles().Weapon());
  // This clears weaponsInventory_, which is why the local pointer was taken first. If the
  // inventory were still followed, each weapon adopted below would be taken for a new one and go
  // to the hand.
  SetWeaponsInventory(nullptr);
  weaponsInventory_ = inventory;  // not followed yet: what goes in now is no news
  AdoptTemplateWeapons(*inventory);
  // A weapon equipped before is kept. primaryWeapon may have been set just now by
  // AdoptTemplateWeapons.
  if (!weaponComponentEquipped_ && primaryWeapon) {
    SwitchWeapon(primaryWeapon->Get<WeaponComponent>(), WeaponSlot::Primary, /*shouldThrowEvent=*/true);
  }
  // The same inventory again, this time to follow it if this peer is the owner.
  SetWeaponsInventory(inventory);
  FinishLoading();
  // Nothing is awaited here; this line alone makes the function a coroutine that can return its
  // task.
  co_return;
}

void EntityWeaponManagerComponent::FinishLoading() {
  // Set before the event, so that a listener who asks finds the loading done.
  isLoaded_ = true;
  OnWeaponsLoaded.Raise();
}

// On copies too: a boss repeats its owner's attacks with these very weapons, and may become this peer's own.
void EntityWeaponManagerComponent::AdoptTemplateWeapons(CategoryInventory& inventory) {
  WeaponList found;
  if (primaryWeapon) found.emplace_back(primaryWeapon->Get<WeaponComponent>());
  // All are collected before any is moved, because PutInPlace can change the parent of an object
  // and with it the children walked here.
  for (const auto& child : Object().Children()) found.emplace_back(child->Get<WeaponComponent>());

  for (const auto& weapon : found) {
    // Children without a weapon give null. A primaryWeapon that is also a child is found twice,
    // and the second time it is already in the list.
    if (!weapon || GetIndexOfAvailableWeapon(weapon.Get()) >= 0) continue;
    const WeaponItem item = weapon->WeaponInstance() ? weapon->WeaponInstance() : CreateWeaponInstance(*weapon);
    PutInPlace(*weapon);
    weapon->Init(*this, item);
    // A weapon without an item still joins the list, but neither the inventory nor primaryWeapon
    // learns of it.
    if (item) inventory.TryAdd(item);
    if (item && !primaryWeapon) primaryWeapon = weapon->Object();
    // FindWeaponOfPeer searches this list by subcategory when no ID fits.
    templateWeapons_.push_back(weapon);
    AppendWeapon(*weapon);
  }
}

// Weapons that belong on a bone are attached to the weapons node, if there is one. The others, if
// they hang there, move up to the entity and keep their local placement.
void EntityWeaponManagerComponent::PutInPlace(WeaponComponent& weapon) {
  Engine::GameObject& object = weapon.Object();
  if (!weapon.AttachToCharacterBoneParent) {
    if (object.Parent() == weapons.Get()) object.SetParent(&Object(), Engine::GameObject::Keep::LocalPlacement);
  } else if (weapons && object.Parent() != weapons.Get()) {
    weapon.AttachTo(*weapons);
  }
}

void EntityWeaponManagerComponent::AppendWeapon(WeaponComponent& weapon) {
  // Done before the event, so that listeners see the numbers of the right level. Until
  // LevelUpWeapons has been called, a weapon keeps its own record.
  if (level_) LevelUp(weapon);
  weapons_.emplace_back(weapon);
  OnWeaponAdded.Raise({&weapon});
}

EntityWeaponManagerComponent::AddedWeapon EntityWeaponManagerComponent::AddEquippable(WeaponItem equipableInstance) {
  const auto weapon = co_await WeaponManagerBaseComponent::AddEquippable(equipableInstance);
  if (!weapon) co_return nullptr;
  PutInPlace(*weapon);
  weapon->Init(*this, equipableInstance);
  co_return weapon;
}

void EntityWeaponManagerComponent::RemoveEquippable(const IInventoryItem* instance) {
  WeaponManagerBaseComponent::RemoveEquippable(instance);
  RemoveFrom(tools_, instance);
}

EntityWeaponManagerComponent::AddedWeapon EntityWeaponManagerComponent::AddWeapon(WeaponItem equipableInstance) {
  return AddOnce(std::move(equipableInstance), WeaponSlot::Primary);
}

EntityWeaponManagerComponent::AddedWeapon EntityWeaponManagerComponent::AddWeapon(WeaponItem equipableInstance,
                                                                                  WeaponSlot weaponSlot) {
  // The slot given matters only for the switch; the weapon joins the primary list in either case.
  const auto weapon = co_await AddWeapon(equipableInstance);
  if (weapon) SwitchWeapon(weapon.Get(), weaponSlot, /*shouldThrowEvent=*/true);
  co_return weapon;
}

EntityWeaponManagerComponent::AddedWeapon EntityWeaponManagerComponent::AddTools(ToolItem equipableInstance) {
  return AddOnce(std::move(equipableInstance), WeaponSlot::Secondary);
}

// An inventory tells of one item twice, as inserted and as equipped, long before its template is there.
EntityWeaponManagerComponent::AddedWeapon EntityWeaponManagerComponent::AddOnce(WeaponItem item, WeaponSlot slot) {
  if (WeaponComponent* present = FindHolding(ListOf(slot), item.get())) co_return present;
  // Finished loads must go before the search. Otherwise an item whose component has been discarded
  // since would be given the old component again.
  std::erase_if(adds_, [](const auto& add) { return add.second.IsCompleted(); });
  const auto underWay = std::ranges::find(adds_, item, &decltype(adds_)::value_type::first);
  // If an insert starts the load and the equip event follows, the second caller finds the first
  // one's task and awaits it, so both get the same component.
  const AddedWeapon add = underWay != adds_.end() ? underWay->second : AddToList(item, slot);
  if (!add.IsCompleted()) adds_.emplace_back(item, add);
  co_return co_await add;
}

EntityWeaponManagerComponent::AddedWeapon EntityWeaponManagerComponent::AddToList(WeaponItem item, WeaponSlot slot) {
  // Remembered before the load, to be compared with what the item says afterwards.
  const auto inventory = item ? item->Inventory() : nullptr;
  if (!IsOwner()) Unlimited(item);  // only its owner knows when it breaks
  const auto weapon = co_await AddEquippable(item);
  if (!weapon) co_return nullptr;
  // An item that had no inventory to begin with, such as one a copy makes for a peer's weapon, is
  // not held to this. The component is in no list yet, so destroying its object is enough.
  if (item->Inventory() != inventory && inventory) {  // it has been dropped or traded meanwhile
    Engine::Destroy(weapon->Object());
    co_return nullptr;
  }
  if (slot == WeaponSlot::Primary) {
    AppendWeapon(*weapon);
  } else {
    tools_.push_back(weapon);
  }
  co_return weapon;
}

EntityWeaponManagerComponent::WeaponItem EntityWeaponManagerComponent::CreateItem(WeaponData* record) {
  return record ? ItemFactory().CreateItemInstance<WeaponInstance>(record) : nullptr;
}

EntityWeaponManagerComponent::WeaponItem EntityWeaponManagerComponent::CreateWeaponInstance(
    const WeaponComponent& weaponComponent) {
  const std::string& id = weaponComponent.WeaponID();
  if (id.empty()) return nullptr;
  WeaponData* record = MetaData().Items.GetWeapon(id);
  // The ID of a template may also name a subcategory, which then stands for its level 1 without
  // rarity.
  if (!record) record = MetaData().Items.GetWeaponBySubCategory(id, 1, Rarity::None);
  if (!record) {
    Engine::Log::Error("Could not instantiate the WeaponInstance for weaponID:[{0}]", id);
    return nullptr;
  }
  WeaponItem item = CreateItem(record);
  // An unknown ID is logged and gives null, but a record that yields no item is an exception to
  // the caller.
  if (!item) throw std::runtime_error("CreateWeaponInstance with id:[" + id + "] failed !");
  return item;
}

// Without fists nobody could take up another weapon. They stop growing where the table ends.
EntityWeaponManagerComponent::WeaponItem EntityWeaponManagerComponent::CreatePunch(int level) {
  CategoryData* category = CategoryRoles().Punch();
  WeaponData* record = nullptr;
  // If the table ends at level 3 and level 5 is asked for, the search stops at 4 and keeps the
  // record of 3. A level below 1 counts as 1. Without even a first record the result is null.
  for (int each = 1; each <= std::max(1, level); ++each) {
    WeaponData* better = MetaData().Items.GetWeaponBySubCategory(category, each, Rarity::None, /*logError=*/true);
    if (!better) break;
    record = better;
  }
  return Unlimited(CreateItem(record));
}

EntityWeaponManagerComponent::WeaponItem EntityWeaponManagerComponent::Unlimited(WeaponItem item) {
  if (item) item->UnlimitedUse = true;
  return item;
}

WeaponData* EntityWeaponManagerComponent::GetWeaponDataFor(const WeaponComponent& weapon,
                                                           std::optional<int> atLevel) const {
  WeaponData* record = weapon.WeaponData();
  if (!record || !atLevel) return record;
  // Category, subcategory and rarity stay and only the level changes. Where there is no such
  // record, LevelUp leaves the weapon as it is.
  return MetaData().GetObjectAtLevel<WeaponData>(record->Category(), record->SubCategory(), *atLevel, record->Rarity());
}

// A copy hears of its level before its weapons are there.
void EntityWeaponManagerComponent::LevelUpWeapons(int newLevel) {
  // Kept for weapons that join later, which get it in AppendWeapon.
  level_ = newLevel;
  for (const auto& weapon : weapons_) {
    if (weapon) LevelUp(*weapon);
  }
}

void EntityWeaponManagerComponent::LevelUp(WeaponComponent& weapon) const {
  WeaponData* record = GetWeaponDataFor(weapon, level_);
  if (!record) return;
  weapon.WeaponInstance()->ApplyUpgrade(record, {});
  weapon.WeaponInstance()->ApplyStats(*record);
  weapon.StatsChanged();  // a zone keeps a copy of the numbers
}

}  // namespace Game
