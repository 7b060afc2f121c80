#pragma once

#include "engine/base/event.h"
#include "game/profile/equipment/item_actions.h"
#include "game/profile/operations/responses.h"
#include "game/profile/profile_part.h"

namespace Game {

class IConsumableItem;
class IGearItem;
class IWeaponItem;
class PlayerInventories;
class PlayerStock;
class WeaponInstance;

// What the player has in hand and wears, and what he does with an item of his backpack.
class PlayerEquipment : public ProfilePart {
 public:
  PlayerEquipment(ProfileChanges& changes, PlayerInventories& inventories, PlayerStock& stock);

  int InitialNumberOfWeaponSlots = 3;
  std::shared_ptr<WeaponInstance> PunchWeapon;
  void CreatePunchWeapon();

  Items GetEquippedWeapons() const;  // of the inventory EquippedWeapons; gear, tools and consumables of the backpack
  Items GetEquippedGears() const;
  Items GetEquippedTools() const;
  Items GetEquippedConsumable() const;
  Items GetEquippedItems() const;                         // all that lies in EquippedWeapons and EquippedGears
  Items GetNonEquippedItems() const;                      // all that lies in the stash and the backpack
  bool OwnsSoundWeapon() const;                           // in any of them. Hands and what is broken don't count
  Item GetWeaponByInstanceID(std::string_view id) const;  // of the backpack, like its kin
  Item GetGearByInstanceID(std::string_view id) const;
  Item GetToolByInstanceID(std::string_view id) const;
  Item GetConsumableByInstanceID(std::string_view id) const;
  List<WeaponInstance> GetWeaponsWithPunch() const;           // the bare hands, then the backpack's finished weapons
  List<WeaponInstance> GetAvailableWeaponsWithPunch() const;  // without the broken ones

  // Equipping first unequips what the item replaces, also when the item is then refused.
  Engine::Event<std::shared_ptr<IGearItem>> onEquipGear;
  Engine::Event<std::shared_ptr<IGearItem>> onUnequipGear;
  Engine::Event<std::shared_ptr<IWeaponItem>> onEquipWeapon;
  Engine::Event<std::shared_ptr<IWeaponItem>> onUnequipWeapon;
  Engine::Event<std::shared_ptr<IWeaponItem>> onEquipTool;
  Engine::Event<std::shared_ptr<IWeaponItem>> onUnequipTool;
  Engine::Event<std::shared_ptr<IConsumableItem>> onEquipComsumable;
  Engine::Event<std::shared_ptr<IConsumableItem>> onUnequipConsumable;
  Engine::Event<const EquipUsableItemEventArgs&> UsableItemUpdated;

  bool BackpackEquip(Item item);  // by its kind
  bool BackpackUnequip(Item item);
  bool EquipWeapon(Item weapon);
  bool UnequipWeapon(Item weapon);
  bool EquipGear(Item gear);
  bool UnequipGear(Item gear);
  bool EquipGear(std::string_view gearID);
  bool UnequipGear(std::string_view gearID);
  bool EquipTool(Item tool);
  bool UnequipTool(Item tool);
  bool EquipConsumable(Item consumable);
  bool UnequipConsumable(Item consumable);

  // The same, by way of the operation ItemAction, which only finds items of the backpack.
  Engine::Task<bool> SyncBackpackEquip(Item item);
  Engine::Task<bool> SyncBackpackUnequip(Item item);
  Engine::Task<bool> SyncEquipWeapon(Item weapon);
  Engine::Task<bool> SyncUnequipWeapon(Item weapon);
  Engine::Task<bool> SyncEquipGear(Item gear);
  Engine::Task<bool> SyncUnequipGear(Item gear);
  Engine::Task<bool> SyncEquipTool(Item tool);
  Engine::Task<bool> SyncUnequipTool(Item tool);
  Engine::Task<bool> SyncEquipConsumable(Item consumable);
  Engine::Task<bool> SyncUnequipConsumable(Item consumable);
  Engine::Task<bool> PerformInventoryAction(ItemSlotAction action, Item item);  // on one unit

  static ResponseStatus ValidateItemAction(ItemSlotAction action, const Item& item);
  static ResponseStatus ValidateBasicItemAction(const Item& item);
  static ResponseStatus ValidateItemEquipAction(const Item& item);
  static ResponseStatus ValidateItemUnequipAction(const Item& item);
  static ResponseStatus ValidateItemRepairAction(const Item& item) { return ValidateBasicItemAction(item); }
  static ResponseStatus ValidateItemDestroyAction(const Item& item) { return ValidateBasicItemAction(item); }
  void ApplyItemAction(ItemSlotAction action, Item item, int quantity, Engine::DateTime startTime = {});
  void ApplyItemRepairAction(Item item, Engine::DateTime startTime);  // paid from the stash
  void ApplyItemDropAction(Item item, int quantity);
  void ApplyItemDestroyAction(Item item, int quantity);
  Engine::Task<DateTimeServerResponse> ItemActionRequest(Token token, ItemSlotAction action, std::string categoryID,
                                                         std::string instanceID, int quantity);
  Engine::Task<ServerResponse> ItemActionTask(Token token, ItemSlotAction action, const Item& item, int quantity);
  Engine::Task<ServerResponse> ItemActionTask(ItemSlotAction action, const Item& item, int quantity);

 private:
  using LocalStep = bool (PlayerEquipment::*)(Item);
  Engine::Task<bool> Synchronize(ItemSlotAction action, Item item, LocalStep localStep);
  void ApplyItemEquipAction(const Item& item, bool equip);
  void ApplyItemDropOrDestroyAction(const Item& item, int quantity);

  PlayerInventories& inventories_;
  PlayerStock& stock_;
};

}  // namespace Game
