/*
 * Supplies what work panels share: a cost with its time and button, the reason why work cannot
 * start, the head of an item, and the check that it can be paid. ShowHead stores the item in
 * usableItemInstance, and CanPay compares against that field when a delayed retry arrives.
 * Changing or clearing the field therefore also calls off a retry meant for the earlier item.
 */
#include "game/screens/items/queues/work_info.h"

#include "engine/animation/animator.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/tables/effect_tables.h"
#include "game/items/usable_item_instance.h"
#include "game/network/tracking/paid_work.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/ui/time/string_utilities.h"

namespace Game {

void WorkOffer::ShowCost(const ResourceList& cost, double seconds) const {
  currencyContainer->ShowRecipe(cost);
  button->SetBuildTime(StringUtilities::GetShortCountdown(seconds));
  // The cast drops the fraction, so 90.7 seconds become 90.
  button->SetTimeSeconds(static_cast<int>(seconds));
}

void WorkOffer::ShowState(bool isPossible, std::string warning) const {
  button->SetInteractable(isPossible);
  // The message depends on the text alone: a button can be disabled without a warning. The test
  // must precede the move below, which may empty the string.
  messageContainer->SetActive(!warning.empty());
  warningTxt->SetText(std::move(warning));
}

// Only the first obstacle is told, in this order: work to collect, too low a level, a full queue.
// At level 2 with 3 needed, the player reads about the level even if the queue is full as well.
std::string WhatStopsWork(const QueueMenu& menu, const HomebaseItemInstance& building, int neededLevel,
                          const char* tooLowKey) {
  if (menu.NeedToCollect()) return LocalizationManager::Localize("UI_Txt_collectBeforeAdd");
  if (building.Level() < neededLevel) {
    return LocalizationManager::LocalizeWithVar(tooLowKey, building.Data()->Name(), neededLevel);
  }
  return menu.IsQueueFull() ? LocalizationManager::Localize("UI_Text_Queue_Full") : "";
}

void TrackItemWork(const char* transactor, const UsableItemInstance& item, const ResourceList& cost) {
  TrackPaidWork(transactor, Engine::Format("{0} level {1}", item.ID(), item.Level()), cost, item.ID(), item.Category());
}

void ItemInfoContainer::SetIsEmpty(bool isEmpty) {
  usableItemInstance = nullptr;
  EmptyContent->SetActive(isEmpty);
  MainContent->SetActive(!isEmpty);
}

void ItemInfoContainer::ShowHead(Item item, const std::string& classIcon) {
  // The parameter is moved from here on, so everything below reads the field.
  usableItemInstance = std::move(item);
  const Rarity rarity = usableItemInstance->Rarity();
  titleTxt->SetText(usableItemInstance->Name());
  levelTxt->SetText(LocalizationManager::LocalizeWithVar("UI_Lvl_x", usableItemInstance->Level()));
  const RarityData* row = MetaData().Effects.GetRarityData(rarity);
  // A rarity without a row gives an empty text, but still gets its colour on the next line.
  RarityText->SetText(row ? LocalizationManager::Localize(row->StringID()) : "");
  RarityText->Color = levelTxt->Color = HeaderDivider->Color = RarityIcoBg->Color = FrameColorOf(rarity);
  ShowPart(RarityIcoBg, !classIcon.empty());
  if (!classIcon.empty()) ImageUtil::Show(RarityIco, classIcon);
  RarityChanged.Raise(rarity);
  if (myAnimator) myAnimator->Play("CraftingRecipesIn");
}

bool ItemInfoContainer::CanPay(const ResourceList& cost, std::function<void()> retry) {
  if (Profile().Resources.HasEnoughResources(cost)) return true;
  // The retry may come much later, so it holds the panel by a Ref and keeps the item of that
  // moment. If the panel is gone or shows another item by then, nothing is ordered.
  GlobalEventManager::NotEnoughResources(cost, [panel = Engine::Ref(this), item = usableItemInstance, retry] {
    if (panel && panel->usableItemInstance == item) retry();
  });
  return false;
}

}  // namespace Game
