/*
 * Names the cells of the six field structs for the reflection system. Both the item records and
 * the control rows take these structs in through Fields, so a cell that is added or renamed here
 * changes for both at once. No name occurs in two of the structs, which matters because a control
 * row takes in all six side by side.
 */
#include "game/data/records/items/item_fields.h"

#include "engine/reflect/description.h"
#include "game/data/records/items/category_data.h"

namespace Game {

// These objects are used by no other code here; constructing them at static initialisation is what
// ties each struct to its name.
static const Engine::Described<BaseItemFields> baseItemFieldsClass("Game.BaseItemFields");
static const Engine::Described<MenuItemFields> menuItemFieldsClass("Game.MenuItemFields");
static const Engine::Described<UpgradableItemFields> upgradableItemFieldsClass("Game.UpgradableItemFields");
static const Engine::Described<CraftableItemFields> craftableItemFieldsClass("Game.CraftableItemFields");
static const Engine::Described<ItemBaseFields> itemBaseFieldsClass("Game.ItemBaseFields");
static const Engine::Described<UsableItemFields> usableItemFieldsClass("Game.UsableItemFields");

// Both cells point at other rows and stay null when nothing is set.
void BaseItemFields::Describe(Engine::ClassDescription<BaseItemFields>& about) {
  about.Field<&BaseItemFields::Category>("Category").Field<&BaseItemFields::SubCategory>("SubCategory");
}

// The first four are localisation keys, which MenuItemData translates; the two pictures are paths
// and are returned as they are.
void MenuItemFields::Describe(Engine::ClassDescription<MenuItemFields>& about) {
  about.Field<&MenuItemFields::Name>("Name")
      .Field<&MenuItemFields::Description>("Description")
      .Field<&MenuItemFields::Overview>("Overview")
      .Field<&MenuItemFields::Location>("Location")
      .Field<&MenuItemFields::Image>("Image")
      .Field<&MenuItemFields::FriendBackground>("FriendBackground");
}

// A Level given in a control row does not reach the generated records, since GenerateFrom replaces
// it with the level being made. UpgradeRecipeSubCategory decides whether IsUpgradable is true.
void UpgradableItemFields::Describe(Engine::ClassDescription<UpgradableItemFields>& about) {
  about.Field<&UpgradableItemFields::Level>("Level")
      .Field<&UpgradableItemFields::MaxItemLevel>("MaxItemLevel")
      .Field<&UpgradableItemFields::HQLevel>("HQLevel")
      .Field<&UpgradableItemFields::PlayerLevel>("PlayerLevel")
      .Field<&UpgradableItemFields::RequiredXP>("RequiredXP")
      .Field<&UpgradableItemFields::Rarity>("Rarity")
      .Field<&UpgradableItemFields::UpgradeRecipeSubCategory>("UpgradeRecipeSubCategory");
}

// With no Recipe the list stays empty, and CraftableItemData::IsCraftable answers false.
void CraftableItemFields::Describe(Engine::ClassDescription<CraftableItemFields>& about) {
  about.Field<&CraftableItemFields::Recipe>("Recipe")
      .Field<&CraftableItemFields::CraftingTime>("CraftingTime")
      .Field<&CraftableItemFields::InstantCost>("InstantCost");
}

// Cells without a value keep the initialisers of the struct: the flags are false, the stack,
// quantity and durability numbers are 1, and Index is -1.
void ItemBaseFields::Describe(Engine::ClassDescription<ItemBaseFields>& about) {
  about.Field<&ItemBaseFields::ItemType>("ItemType")
      .Field<&ItemBaseFields::IsMovable>("IsMovable")
      .Field<&ItemBaseFields::IsDroppable>("IsDroppable")
      .Field<&ItemBaseFields::IsDestroyable>("IsDestroyable")
      .Field<&ItemBaseFields::IsStackable>("IsStackable")
      .Field<&ItemBaseFields::IsBreakable>("IsBreakable")
      .Field<&ItemBaseFields::MaximumStack>("MaximumStack")
      .Field<&ItemBaseFields::Quantity>("Quantity")
      .Field<&ItemBaseFields::IsEquipped>("IsEquipped")
      .Field<&ItemBaseFields::IsEquippable>("IsEquippable")
      .Field<&ItemBaseFields::IsUsable>("IsUsable")
      .Field<&ItemBaseFields::MaximumDurability>("MaximumDurability")
      .Field<&ItemBaseFields::DurabilityLostByHit>("DurabilityLostByHit")
      .Field<&ItemBaseFields::Durability>("Durability")
      .Field<&ItemBaseFields::DurabilityThreshold>("DurabilityThreshold")
      .Field<&ItemBaseFields::Priority>("Priority")
      .Field<&ItemBaseFields::Index>("Index")
      .Field<&ItemBaseFields::IsNew>("IsNew");
}

// The strings are separate from the C++ names, so renaming a member does not rename its cell. The
// repair and recycle subcategories double as switches: left null, they make IsRepairable and
// IsRecyclable false.
void UsableItemFields::Describe(Engine::ClassDescription<UsableItemFields>& about) {
  about.Field<&UsableItemFields::CollectiblePrefab>("CollectiblePrefab")
      .Field<&UsableItemFields::SpawnPrefab>("SpawnPrefab")
      .Field<&UsableItemFields::PerksList>("PerksList")
      .Field<&UsableItemFields::RepairRecipeSubCategory>("RepairRecipeSubCategory")
      .Field<&UsableItemFields::RecycleRecipeSubCategory>("RecycleRecipeSubCategory")
      .Field<&UsableItemFields::ClassIcon>("ClassIcon")
      .Field<&UsableItemFields::GameplayTags>("GameplayTags")
      .Field<&UsableItemFields::RandomGameplayTags>("RandomGameplayTags")
      .Field<&UsableItemFields::SFXPIckUp>("SFXPIckUp")
      .Field<&UsableItemFields::RecoveryTime>("RecoveryTime");
}

}  // namespace Game
