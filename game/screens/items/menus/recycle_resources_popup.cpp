/*
 * Fills a confirmation popup with a warning and with cells for what is at stake: the yield of a
 * salvage, or the item to be destroyed. The type of the pushed parameter decides between the two,
 * and the callback inside it is handed to the action button. Both ways of filling empty the
 * container first, so the cells of an earlier question don't pile up.
 */
#include "game/screens/items/menus/recycle_resources_popup.h"

#include "engine/scene/scene.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/stock/player_stock.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/items/recycle_params.h"
#include "game/ui/items/slots.h"
#include "game/ui/rewards/main_popup_container.h"

namespace Game {

void RecycleResourcesPopup::AskToSalvage(const Item& item, std::function<void()> onConfirmed) {
  // An item without a recycle cost gives an empty list, so the question is still asked, only
  // without cells.
  const ResourceList output = PlayerStock::GetRecycleCost(*item).value_or(ResourceList());
  Menus().Push(Game::UIManager::RecycleResourcesPopup, RecycleResourcesPushParam{item, output, std::move(onConfirmed)});
}

// The two parameter types exclude each other. With neither, the popup opens but its texts and
// cells are left untouched.
void RecycleResourcesPopup::OnPush(const MenuArgument& param) {
  Popup::OnPush(param);
  if (const auto* salvage = param.As<RecycleResourcesPushParam>()) {
    Ask("UI_Title_SalvageWarning", "UI_txt_SalvageWarning", *salvage->itemToRecycle, salvage->CallBackOnSuccess);
    populateResourcesList(salvage->recycleResourcesList);
  } else if (const auto* destroy = param.As<DestroyResourcesPushParam>()) {
    Ask("UI_Title_DestroyWarning", "UI_Txt_DestroyWarning", *destroy->itemTodestroy, destroy->CallBackOnSuccess);
    populateUsableItemInstanceList({destroy->itemTodestroy});
  }
}

void RecycleResourcesPopup::populateResourcesList(const ResourceList& resources) {
  GameObjectExtentions::RemoveChildren(*resourcesContainer);
  for (const auto& [resource, quantity] : resources) {
    InventoryItem& cell = AddCell();
    cell.SetupData(static_cast<IInventoryItem&>(*resource));
    cell.SetQuantity(quantity);
  }
}

void RecycleResourcesPopup::populateUsableItemInstanceList(const Items& items) {
  GameObjectExtentions::RemoveChildren(*resourcesContainer);
  for (const auto& item : items) AddCell().SetupUsableData(item);
}

void RecycleResourcesPopup::Ask(const char* titleKey, const char* textKey, const UsableItemInstance& item,
                                std::function<void()> onConfirmed) {
  MainPopupContainer->Setup({.Title = LocalizationManager::LocalizeWithVar(titleKey, item.Name()),
                             .Description = LocalizationManager::Localize(textKey),
                             .CanBeCancelled = true,
                             .ActionButtonCallBackClick = std::move(onConfirmed)});
}

// Creates the cell inside the container and hands back the item within its slot for the caller to
// fill. The prefab must carry a DisplaySlot that has an item, as both are dereferenced directly.
InventoryItem& RecycleResourcesPopup::AddCell() {
  auto& slot = *Engine::Instantiate(*CurrencyItemPrefab, &*resourcesContainer).Get<DisplaySlot>();
  slot.SetItemIsDisplayed(true);
  return *slot.Item;
}

}  // namespace Game
