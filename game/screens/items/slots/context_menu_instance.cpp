/*
 * Fills the pop-up about an item from either an inventory cell or a currency cell. Both
 * UpdateLayout overloads go through the same Show helpers and pass empty values for what does not
 * apply, such as a weapon class for a currency, so that those parts are hidden. Hide closes the
 * canvas and takes back a health bar preview if one was displayed.
 */
#include "game/screens/items/slots/context_menu_instance.h"

#include "engine/base/text.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/effect_tables.h"
#include "game/hud/vitals/vitals.h"
#include "game/items/usable_item_instance.h"
#include "game/screens/items/slots/inventory_item_manager.h"
#include "game/screens/items/slots/item_moves.h"
#include "game/ui/items/currency_list_item.h"
#include "game/ui/items/weapon_group.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

// Few items have an overview of their own.
static std::string OverviewOf(const std::string& itemID, const std::string& overview) {
  // The database is asked only when the item brings no overview. If it has no fitting record
  // either, the empty text is returned.
  const auto* record = overview.empty() ? MetaData().Database.GetObjectAs<MenuItemData>(itemID) : nullptr;
  return record ? record->Description() : overview;
}

void ContextMenuInstance::OnCreated() {
  DestroyButton->OnClick = [this](auto&) { DestroyItem(); };
  SalvageButton->OnClick = [this](auto&) { SalvageItem(); };
  repairButton->OnClick = [this](auto&) { RepairItem(); };
  EquipButton->OnClick = [this](auto&) { EquipOrUnequip(); };
  DestroyButton->ButtonClickSnd = "WeaponItemDestroy";
  repairButton->ButtonClickSnd = "WeaponItemRepair";
  // The menu starts closed and waits for the first layout.
  Hide();
}

void ContextMenuInstance::UpdateLayout(InventoryItem& itemUI, bool showButton, bool showRecycle) {
  selectedItem_ = itemUI;
  // Potential loot leaves item_ null even when the cell carries an instance, though the record
  // below may still come from that instance.
  item_ = itemUI.IsPotentialLoot ? nullptr : itemUI.ItemInstance();
  const UsableItemData* record = itemUI.ItemInstance() ? itemUI.ItemInstance()->Data() : nullptr;
  // Loot without an instance is described by the cell's own data, if that is of the right type.
  if (!record && itemUI.IsPotentialLoot) record = dynamic_cast<const UsableItemData*>(itemUI.InventoryItemData.Get());
  // Dropping the record here hides the level of anything but weapons and gear, whatever number the
  // cell holds.
  if (record && !IsWeaponOrGear(*record)) record = nullptr;

  ShowTexts(itemUI.ItemName, OverviewOf(itemUI.ID, itemUI.ItemOverview), itemUI.ItemLocation);
  ImageUtil::Show(itemIcon, itemUI.IconPath());
  LvlContainer->SetActive(record && itemUI.Level() != 0);
  LvlTxt->SetText(Engine::ToText(itemUI.Level()));
  ShowWeaponClass(itemUI.WeaponType);
  ShowRarity(itemUI.Rarity(), /*withName=*/true);
  ShowPerksAndStats(record, itemUI.Rarity());
  ShowButtons(showButton, showRecycle);
}

void ContextMenuInstance::UpdateLayout(const CurrencyListItem& itemUI) {
  selectedItem_ = itemUI.Item;
  item_ = nullptr;
  const ResourceData* resource = itemUI.ResourceData();
  if (resource) ShowTexts(resource->Name(), OverviewOf(resource->ID(), resource->Overview()), resource->Location());
  ImageUtil::Show(itemIcon, itemUI.ImgPath());
  LvlContainer->SetActive(false);
  ShowWeaponClass("");
  // Without a resource the rarity is None, which leads to the Common colour in ShowRarity.
  ShowRarity(resource ? resource->Rarity() : Rarity::None, /*withName=*/false);
  ShowPerksAndStats(nullptr, Rarity::None);
  ShowButtons(/*showButton=*/false, /*showRecycle=*/false);
}

void ContextMenuInstance::ShowTexts(const std::string& name, const std::string& overview, const std::string& location) {
  titleTxt->SetText(name);
  descriptionTxt->SetText(overview + " <color=#ffc600>" + location + "</color>");
  // The tests look at the parts, since the composed text always contains the colour tags and is
  // never empty.
  ShowPart(descriptionTxt, !overview.empty() || !location.empty());
}

void ContextMenuInstance::ShowWeaponClass(const std::string& weaponType) {
  WeaponGroupIconContainer->SetActive(!weaponType.empty());
  for (const auto& label : {WeaponTypeText, ClassTxt}) ShowPart(label, !weaponType.empty());
  // Stops before an empty class is used to look up an icon or build a text key; the parts are
  // already hidden.
  if (weaponType.empty()) return;
  ImageUtil::Show(WeaponGroupIcon, IconOfWeaponGroup(weaponType));
  ClassTxt->SetText(LocalizationManager::Localize("UI_weapon_type_" + weaponType));
  WeaponTypeText->SetText(DescriptionOfWeaponGroup(weaponType));
}

void ContextMenuInstance::ShowRarity(Rarity rarity, bool withName) {
  // None is never looked up. Without a row the frame takes the Common colour and the name stays
  // hidden, yet the event at the end still carries the rarity that was passed in.
  const RarityData* row = rarity == Rarity::None ? nullptr : MetaData().Effects.GetRarityData(rarity);
  const Engine::Color color = FrameColorOf(row ? rarity : Rarity::Common);
  for (const auto& part : {ContainerBorder, TitleBg, PerksTopSeparator, PerksBottomSeparator}) TintPart(part, color);
  rarityContainer->SetActive(row && withName);
  if (row) RarityTxt->SetText(LocalizationManager::Localize(row->StringID()));
  RarityTxt->Color = color;
  RarityChanged.Raise(rarity);
}

void ContextMenuInstance::Hide() {
  canvas->SetEnabled(false);
  ShowPart(EquipButton, false);  // or a marker would still sit on it, in whichever screen is open by then
  // The exchange reads and clears the flag at once, so the health bar is restored once per preview
  // and a second Hide leaves it alone.
  if (!std::exchange(healthBarPreviewDisplayed_, false)) return;
  if (auto* vitals = FindPlayerVitals()) vitals->UpdateHealthbar(/*maxChanged=*/true);
}

void ContextMenuInstance::CleanUp() {
  // Does nothing if no inventory controller is found.
  if (auto* controller = FindInventoryItems()) controller->OnContextMenuAction();
}

}  // namespace Game
