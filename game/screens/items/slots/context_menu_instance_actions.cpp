/*
 * Decides which action buttons the panel offers for item_ and carries those actions out.
 * ShowButtons combines the caller's two flags with the state of the item, and the handlers later
 * act on the same item_. Destroying and salvaging pass through a popup and finish in the callback
 * made by OnceConfirmed, repairing leaves for the menu of a building, and equipping happens at
 * once. A destroy, salvage or equip that fails leaves the panel as it is, while success leads to
 * CleanUp.
 */
#include "engine/scene/scene.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/usable_item_instance.h"
#include "game/loading/loading_scene.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_stock.h"
#include "game/quests/quest_manager.h"
#include "game/screens/items/grids/ui_inventory_instance.h"
#include "game/screens/items/menus/recycle_resources_popup.h"
#include "game/screens/items/queues/item_lists_menu.h"
#include "game/screens/items/slots/context_menu_instance.h"
#include "game/screens/items/slots/item_moves.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/items/inventory_slot.h"
#include "game/ui/items/recycle_params.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

// Gives null for an item that is neither weapon nor gear, so both callers can read null as "no
// repair possible now".
static Building BuildingThatRepairs(const UsableItemInstance& item) {
  if (IsCategory(CategoryRoles().Weapon(), item.Category())) return UIManager::GetRepairWeaponAvailableBuilding();
  return IsCategory(CategoryRoles().Gear(), item.Category()) ? UIManager::GetRepairGearAvailableBuilding() : nullptr;
}

void ContextMenuInstance::ShowButtons(bool showButton, bool showRecycle) {
  // An item nobody owns leaves item_ empty, so every condition here tests it, directly or through
  // acts or isRecyclable, before calling anything on it.
  const bool acts = showButton && item_;
  const bool isRecyclable = item_ && IsWeaponOrGear(*item_) && item_->IsRecyclable();
  const bool destroys =
      acts && !isRecyclable && item_->IsDestroyable() && Profile().Outing.EncounterID() != QuestManager::FTUE_QUEST_ID;
  // Salvaging and destroying exclude each other through isRecyclable. For salvaging showRecycle
  // alone is enough, while the other buttons need showButton.
  const bool salvages = (showButton || showRecycle) && isRecyclable;
  // The base stays loaded while the player is on the map.
  const bool isAtHome = Engine::Scenes::Find(LoadingScene::HomebaseScene) && !Profile().Map.IsInWorldMap;
  const bool repairs = acts && item_->IsBreakable() && isAtHome && BuildingThatRepairs(*item_);
  ShowPart(DestroyButton, destroys);
  ShowPart(SalvageButton, salvages);
  ShowPart(repairButton, repairs);
  LesserButtons->SetActive(destroys || salvages || repairs);
  // An undamaged item keeps the button visible but disabled: 0.6 enables it, 1 does not.
  if (repairs) repairButton->SetIsEnable(item_->RemainingDurabilityInPurcent() < 1);

  const bool equips = acts && item_->IsEquippable() && !IsCategory(CategoryRoles().Tool(), item_->Category());
  ShowPart(EquipButton, equips);
  if (!equips) return;
  const bool isEquipped = IsOnCharacter(*item_);
  EquipButton->SetLabel(LocalizationManager::Localize(isEquipped ? "UI_Btn_Unequip" : "UI_Btn_Equip"));
  EquipButton->ButtonClickSnd = isEquipped ? "UnequipItem" : "SelectItem";
}

void ContextMenuInstance::DestroyItem() {
  // The lambda holds its own copy of item_, so the confirmation applies to the item it was asked
  // about even if the panel has moved on to another.
  const auto destroy = OnceConfirmed([item = item_] { return Profile().Stock.BackpackDestroy(item); });
  Menus().Push(UIManager::RecycleResourcesPopup, DestroyResourcesPushParam{item_, destroy});
}

void ContextMenuInstance::SalvageItem() {
  PlayUISound("SalvageButton");
  RecycleResourcesPopup::AskToSalvage(item_,
                                      OnceConfirmed([item = item_] { return Profile().Stock.ItemRecycle(item); }));
}

// The answer may come after this component has gone, hence the Ref that is tested before CleanUp.
// The ending runs first, and when it returns false there is neither sound nor cleanup.
std::function<void()> ContextMenuInstance::OnceConfirmed(std::function<bool()> ending) {
  return [menu = Engine::Ref(this), ending = std::move(ending)] {
    if (!ending()) return;
    PlayUISound("WeaponItemDestroy");
    if (menu) menu->CleanUp();
  };
}

void ContextMenuInstance::RepairItem() {
  ItemWorkPushParam param;
  param.ChosenItem = item_;
  // Looked up again, since the answer may have changed after the button was shown. Returning
  // before the menus are popped keeps the present screen open.
  param.buildingInstance = BuildingThatRepairs(*item_);
  if (!param.buildingInstance) return;
  const bool onlyRepairs = param.buildingInstance->Data()->InventoryType() == InventoryType::repair;
  Menus().PopAllAbove(UIManager::MetaHud);
  Menus().Push(onlyRepairs ? UIManager::RepairMenu : UIManager::UpgradeItemMenu, param);
}

void ContextMenuInstance::EquipOrUnequip() {
  // The copy is still needed after CleanUp, for switching the tab, and so doesn't depend on what
  // happens to item_.
  const Item item = item_;
  if (!item->Inventory()) return CleanUp();  // it has gone meanwhile
  // What is neither weapon nor gear is made ready, what is on the character is taken off, and
  // other weapons and gear are put on.
  const bool isDone = !IsWeaponOrGear(*item) ? MakeReady(item) : IsOnCharacter(*item) ? TakeOff(item) : PutOn(*item);
  if (!isDone) return;
  CleanUp();
  if (!selectedItem_ || !selectedItem_->Slot) return;
  selectedItem_->Slot->TriggerSlotUpdated();

  // A weapon that wasn't in the hand leaves without an event, and the backpack would never hear of it.
  const auto* grid = UIInventoryInstance::Of(*selectedItem_->Slot);
  if (!grid || !grid->TargetUIInventoryContainer) return;
  grid->TargetUIInventoryContainer->AutoSwitchTab(*item);
  grid->TargetUIInventoryContainer->TellTransferComplete();
}

}  // namespace Game
