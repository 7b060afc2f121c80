/*
 * Fills an inventory cell from what it is to show: an owned item, an item record, a building, or
 * just an item type. The overloads for records and homebase things build on the one for IMenuItem,
 * which sets the shared texts, icon and defaults, and then overwrite what differs. An owned item
 * takes its own path, as it also has durability, quantity and an equipped state. Both paths for
 * inventory items end by registering the cell as a tutorial target, which ClearData takes back.
 */
#include "engine/base/colors.h"
#include "game/core/owned_things.h"
#include "game/data/records/buildings/building_item_data.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/ui/hub/meta_data_manager.h"
#include "game/ui/items/inventory_item.h"
#include "game/ui/items/weapon_group.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

// The order of the tests decides. A weapon whose item type is Tool is turned away by the first
// one, so that it can still reach the Tools tab by the second. What is none of the four kinds goes
// by its category: to the quest items, or else to the resources.
static TabsType TabThatKeeps(const UsableItemInstance& item) {
  if (dynamic_cast<const WeaponInstance*>(&item) && item.ItemType() != EItemType::Tool) return TabsType::Weapon;
  if (dynamic_cast<const ToolInstance*>(&item)) return TabsType::Tools;
  if (dynamic_cast<const GearInstance*>(&item)) return TabsType::Gear;
  if (dynamic_cast<const ConsumableInstance*>(&item)) return TabsType::Consumable;
  return IsCategory(CategoryRoles().QuestItem(), item.Category()) ? TabsType::QuestItem : TabsType::Resource;
}

void InventoryItem::SetupUsableData(Item itemInstance) {
  itemInstance_ = std::move(itemInstance);
  // Read through the member, because the parameter has just been moved from.
  const UsableItemInstance& item = *itemInstance_;
  ID = item.ID();
  ItemName = item.Name();
  ItemOverview = item.Overview();
  ItemLocation = item.Location();
  TabType = TabThatKeeps(item);
  CanBeRepair = item.CanBeRepair();

  isBroken_ = item.IsBroken();
  isBreakable_ = item.IsBreakable();
  isEquipable_ = item.IsEquippable();
  SetIsEquipped(item.IsEquipped());
  SetDurability(item.RemainingDurabilityInPurcent());
  ShowLevel(item.Level(), item.ItemType());
  SetQuantity(item.Quantity());
  SetupMods(/*showMods=*/false);
  SetRarity(item.Rarity());
  // The class is hidden and WeaponType emptied first, because ShowWeaponClass leaves everything as
  // it is when the tags name no group. Without this, a cell that showed a weapon before would keep
  // its class sign.
  HideClass();
  WeaponType.clear();
  ShowWeaponClass(item.GetGameplayTags());
  SetIconPath(item.Image());
  RegisterForTutorial(item);
}

void InventoryItem::SetupData(IInventoryItem& item) {
  InventoryItemData = item;
  // The cast picks the overload for IMenuItem; without it this method would call itself without
  // end. It has to come first, as it sets defaults that the lines below add to.
  SetupData(static_cast<const IMenuItem&>(item));
  ID = item.ID();
  ItemLocation = item.Location();
  HideClass();

  const EItemType type = item.ItemType();
  if (type == EItemType::Gear || type == EItemType::Weapon || type == EItemType::Resource) {
    SetRarity(item.Rarity());
    // Only a usable record has a level and tags. Gear shows the RandomClass part and no class
    // icon; weapons and resources get the icon if their tags name a weapon group.
    if (const auto* record = dynamic_cast<const UsableItemData*>(&item)) {
      ShowLevel(record->Level(), type);
      ShowPart(RandomClass, type == EItemType::Gear);
      if (type != EItemType::Gear) ShowWeaponClass(record->GameplayTags());
    }
  }
  RegisterForTutorial(item);
}

void InventoryItem::SetupData(const IMenuItem& item) {
  ItemName = item.Name();
  ItemOverview = item.Overview();
  TabType = TabsType::Resource;
  SetIsEquipable(false);
  SetupMods(/*showMods=*/false);
  SetIconPath(item.Image());
}

void InventoryItem::SetupData(const HomebaseItemData& item) {
  SetupData(static_cast<const IMenuItem&>(item));
  ID = item.ID();
}

void InventoryItem::SetupData(const BuildingItemData& item) {
  SetupData(*item.Building());
  // The building's texts and icon are in place by now; its description replaces the overview. The
  // ID is that of the item, not of the building.
  ItemOverview = item.Building()->Description();
  ID = item.ID();
}

// Sets no texts and no ID, just the mark, the index and an icon. A type that is neither weapon nor
// gear gets the resource icon.
void InventoryItem::SetGeneric(EItemType itemType, int index) {
  IsGeneric = true;
  RollIndex = index;
  if (itemType == EItemType::Weapon) return SetIconPath("generic_weapon_icon");
  SetIconPath(itemType == EItemType::Gear ? "generic_gear_icon" : "generic_resource_icon");
}

void InventoryItem::SetupMods(bool showMods, const Engine::OrderedMap<std::string, float>& modifiers) {
  ShowPart(ModsContainer, showMods);
  if (!showMods) return;
  auto modifier = modifiers.begin();
  // Places and modifiers advance together. With three places and two modifiers, the first two get
  // an image and the third is hidden; modifiers beyond the last place are not shown.
  for (const Engine::Ref<Engine::Image>& place : ModListImage) {
    ShowPart(place, modifier != modifiers.end());
    if (modifier == modifiers.end()) continue;
    ImageUtil::Show(place, UI::MetaDataManager::GetHardCodedModsImage(modifier->first), /*doNativeSize=*/true);
    ++modifier;
  }
}

void InventoryItem::ShowLevel(int level, EItemType itemType) {
  // The level is set for every type, but its container shows for gear and weapons alone.
  SetLevel(level);
  ShowPart(levelContainer, itemType == EItemType::Gear || itemType == EItemType::Weapon);
}

void InventoryItem::ShowWeaponClass(const GameplayEffects::GameplayTagCollection& tags) {
  const std::string group = WeaponGroupOf(tags);
  if (group.empty()) return;
  WeaponType = group;
  ImageUtil::Show(ClassIcon, IconOfWeaponGroup(group));
  TintPart(ClassIcon, Engine::Rgb(0x000000));
  ShowPart(ClassIcon, true);
  ShowPart(ClassContainer, true);
}

void InventoryItem::HideClass() {
  ShowPart(RandomClass, false);
  ShowPart(ClassIcon, false);
  ShowPart(ClassContainer, false);
}

// What is only promised is no way to it: who is to craft bandages doesn't find them on a list of rewards.
void InventoryItem::RegisterForTutorial(const IInventoryItem& item) const {
  // Without a subcategory there is no ID to register under.
  if (!TutorialObjectComponent || !item.SubCategory() || IsPotentialLoot) return;
  TutorialObjectComponent->RegisterForTutorial(item.SubCategory()->ID(), UIClickCallbackType::Predefined);
}

// Undoes RegisterForTutorial. BaseSlot calls it when it stops displaying its cell.
void InventoryItem::ClearData() {
  if (TutorialObjectComponent) TutorialObjectComponent->RemoveFromPool(UIClickCallbackType::Predefined);
}

}  // namespace Game
