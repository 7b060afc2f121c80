/*
 * Holds an item record as a chain of classes, where each step keeps one struct of cells and
 * answers one or two interfaces from it. Most getters only read their struct; the yes or no
 * questions about upgrading, crafting, repairing and recycling are worked out from whether a
 * recipe or its subcategory is set. The structs are protected, so that
 * UsableItemData::GenerateFrom can overwrite all six with those of a control row. The interfaces
 * are virtual bases, so one that is reached by several routes is still held only once.
 */
#pragma once

#include "game/data/enumerations/queue_item_state.h"
#include "game/data/enumerations/timer_type.h"
#include "game/data/item_contracts.h"
#include "game/data/records/items/item_fields.h"

namespace Game {

class UsableItemDataControl;

// The chain of item records. Each class adds one thing that an item can do; what hangs off the chain (weapons,
// buildings, characters, recipes) says in its own header where it joins.

class BaseItemData : public OverridableData, public virtual IBaseItemData {
 public:
  // Null when no category has been set. The record points at a category row and does not own it.
  CategoryData* Category() const override { return item_.Category; }
  CategoryData* SubCategory() const override { return item_.SubCategory; }
  void SetCategory(CategoryData* category) { item_.Category = category; }
  void SetSubCategory(CategoryData* subCategory) { item_.SubCategory = subCategory; }

  static void Describe(Engine::ClassDescription<BaseItemData>& about);

 protected:
  BaseItemFields item_;
};

// An entry that a screen shows with a title, a text and a picture. The texts are translated when they are read.
class MenuItemData : public BaseItemData, public virtual IMenuItem {
 public:
  // Each of the four texts is looked up anew at every call, so a caller that needs one repeatedly
  // may want to keep the result.
  std::string Name() const override;
  std::string Description() const override;
  std::string Overview() const override;
  std::string Location() const override;
  ResourcePath Image() const override { return menu_.Image; }
  const ResourcePath& FriendBackground() const { return menu_.FriendBackground; }
  // These store localisation keys.
  void SetName(const std::string& key) { menu_.Name = key; }
  // Expects a key, not a finished text: Description() passes whatever is stored here to the
  // localisation.
  void SetDescription(const std::string& key) { menu_.Description = key; }
  void SetImage(const ResourcePath& image) { menu_.Image = image; }

  static void Describe(Engine::ClassDescription<MenuItemData>& about);

 protected:
  MenuItemFields menu_;
};

// Adds the level, its limits and its requirements. In a generated record Level comes from
// GenerateFrom, while the other cells are copied unchanged unless an override alters them.
class UpgradableItemData : public MenuItemData, public virtual IUpgradableItem {
 public:
  // Looks only at the subcategory and not at the levels: an item at Level 10 with MaxItemLevel 10
  // still answers true if the subcategory is set.
  bool IsUpgradable() const override { return upgradable_.UpgradeRecipeSubCategory != nullptr; }
  int Level() const override { return upgradable_.Level; }
  int MaxItemLevel() const override { return upgradable_.MaxItemLevel; }
  int HQLevel() const override { return upgradable_.HQLevel; }
  int PlayerLevel() const override { return upgradable_.PlayerLevel; }
  int RequiredXP() const override { return upgradable_.RequiredXP; }
  Game::Rarity Rarity() const override { return upgradable_.Rarity; }
  CategoryData* UpgradeRecipeSubCategory() const override { return upgradable_.UpgradeRecipeSubCategory; }

  static void Describe(Engine::ClassDescription<UpgradableItemData>& about);

 protected:
  UpgradableItemFields upgradable_;
};

// Adds what it takes to make the item: the resources, the time and the instant cost.
class CraftableItemData : public UpgradableItemData, public virtual ICraftableItem {
 public:
  // An empty recipe means that the item cannot be crafted, even if CraftingTime or InstantCost is
  // set.
  bool IsCraftable() const override { return !craftable_.Recipe.empty(); }
  const ResourceList& Recipe() const override { return craftable_.Recipe; }
  TimerDuration CraftingTime() const override { return craftable_.CraftingTime; }
  int InstantCost() const override { return craftable_.InstantCost; }
  // The time is ignored, because the record keeps no state of a craft in progress.
  bool IsBuilding(Engine::DateTime) const override { return false; }

  static void Describe(Engine::ClassDescription<CraftableItemData>& about);

 protected:
  CraftableItemFields craftable_;
};

// Answers the inventory's questions from the record. Quantity, Durability, IsEquipped and the like
// are the values written in the row; the setters for movable, priority and new change the row
// itself, and so what every holder of its pointer reads.
class ItemBaseData : public CraftableItemData, public virtual IInventoryItem {
 public:
  EItemType ItemType() const override { return itemBase_.ItemType; }
  bool IsMovable() const override { return itemBase_.IsMovable; }
  void SetIsMovable(bool movable) override { itemBase_.IsMovable = movable; }
  bool IsDroppable() const override { return itemBase_.IsDroppable; }
  bool IsDestroyable() const override { return itemBase_.IsDestroyable; }
  bool IsStackable() const override { return itemBase_.IsStackable; }
  bool IsBreakable() const override { return itemBase_.IsBreakable; }
  int MaximumStack() const override { return itemBase_.MaximumStack; }
  int Quantity() const override { return itemBase_.Quantity; }
  bool IsEquipped() const override { return itemBase_.IsEquipped; }
  bool IsEquippable() const override { return itemBase_.IsEquippable; }
  bool IsUsable() const { return itemBase_.IsUsable; }
  int MaximumDurability() const override { return itemBase_.MaximumDurability; }
  int DurabilityLostByHit() const override { return itemBase_.DurabilityLostByHit; }
  int Durability() const override { return itemBase_.Durability; }
  int DurabilityThreshold() const override { return itemBase_.DurabilityThreshold; }
  int Priority() const override { return itemBase_.Priority; }
  void SetPriority(int priority) override { itemBase_.Priority = priority; }
  // Stays at -1 unless the row is given another value.
  int Index() const override { return itemBase_.Index; }
  std::shared_ptr<InventoryBase> Inventory() const override { return nullptr; }  // a record lies in none
  bool IsNew() const override { return itemBase_.IsNew; }
  void SetIsNew(bool isNew) override { itemBase_.IsNew = isNew; }

  EQueueItemState QueueItemState() const { return queueItemState_; }
  TimerDuration ProductionDuration() const { return productionDuration_; }
  Game::TimerType TimerType() const { return timerType_; }

  // Gives the same answer as UpgradableItemData, so a change to the rule belongs there and not
  // here.
  bool IsUpgradable() const override { return UpgradableItemData::IsUpgradable(); }
  Game::Rarity Rarity() const override { return UpgradableItemData::Rarity(); }
  // No recipe for repair or recycling is known at this step. UsableItemData overrides both answers
  // once it has the subcategories.
  bool IsRepairable() const override { return false; }
  bool IsRecyclable() const override { return false; }
  bool IsQueued() const { return false; }
  float RemainingDurabilityInPurcent() const override { return 0; }

  static void Describe(Engine::ClassDescription<ItemBaseData>& about);

 protected:
  ItemBaseFields itemBase_;

 private:
  // These three are private and lie outside ItemBaseFields, so GenerateFrom does not copy them. A
  // generated record keeps the defaults None and Constructing unless they are set through the
  // description.
  EQueueItemState queueItemState_ = EQueueItemState::None;
  TimerDuration productionDuration_;
  Game::TimerType timerType_ = Game::TimerType::Constructing;
};

// Anything that the player can own.
class UsableItemData : public ItemBaseData, public virtual ISpawnableItem, public virtual ILootableItem {
 public:
  const std::string& CollectiblePrefab() const override { return usable_.CollectiblePrefab; }
  void SetCollectiblePrefab(const std::string& prefab) override { usable_.CollectiblePrefab = prefab; }
  const std::string& SpawnPrefab() const override { return usable_.SpawnPrefab; }
  void SetSpawnPrefab(const std::string& prefab) override { usable_.SpawnPrefab = prefab; }
  const std::vector<std::string>& PerksList() const { return usable_.PerksList; }
  // Null means that the item cannot be repaired; IsRepairable rests on this pointer alone, as
  // IsRecyclable does on the next one.
  CategoryData* RepairRecipeSubCategory() const { return usable_.RepairRecipeSubCategory; }
  CategoryData* RecycleRecipeSubCategory() const { return usable_.RecycleRecipeSubCategory; }
  const ResourcePath& ClassIcon() const { return usable_.ClassIcon; }
  const GameplayEffects::GameplayTagCollection& GameplayTags() const { return usable_.GameplayTags; }
  const GameplayEffects::GameplayTagCollection& RandomGameplayTags() const { return usable_.RandomGameplayTags; }
  const std::string& SFXPIckUp() const { return usable_.SFXPIckUp; }
  TimerDuration RecoveryTime() const { return usable_.RecoveryTime; }
  // Replaces the fixed false of ItemBaseData, also for callers that hold the item as an
  // ItemBaseData or through an interface.
  bool IsRepairable() const override { return usable_.RepairRecipeSubCategory != nullptr; }
  bool IsRecyclable() const override { return usable_.RecycleRecipeSubCategory != nullptr; }

  // Makes this record the row of one level of a control row. Weapons and gear scale from the row of the level before.
  virtual void GenerateFrom(const UsableItemDataControl& control, int atLevel, const std::vector<float>& levelScaling,
                            const UsableItemData* previousItem);

  static void Describe(Engine::ClassDescription<UsableItemData>& about);

 protected:
  // The factor between a value at the level before and the same value at this one.
  static float ScalingFactor(int atLevel, const std::vector<float>& levelScaling, const UsableItemData* previousItem);

  // Protected, so that classes further down can adjust the copied cells after calling this class's
  // GenerateFrom.
  UsableItemFields usable_;
};

}  // namespace Game
