#include "game/screens/journal/quest_list_item.h"

#include "game/core/localization/localization_manager.h"
#include "game/data/player_facts.h"
#include "game/items/gacha/gacha_group.h"
#include "game/items/loot/reward_data.h"
#include "game/profile/quests/objective_offering_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/screens/gacha/reward_tiles.h"
#include "game/screens/journal/journal_menu.h"
#include "game/ui/hub/player_queries.h"
#include "game/ui/items/slot_partners.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/time/countdowns.h"

namespace Game {

void QuestListItem::SetData(std::shared_ptr<Game::QuestInstance> data, JournalMenu* journalMenu) {
  if (!data->Data() || std::exchange(isSettingUp_, true)) return;  // an offering's recount tells of an advance
  questInstance_ = std::move(data);
  parentMenu_ = journalMenu;
  titleTxt->SetText(questInstance_->Data()->TitleLocalized());
  readyToClaimBorder->SetActive(false);
  ShowPicture();
  ShowButtons();
  ShowOffering();
  ShowObjective();  // with what the offering has just counted
  ShowCountdown();
  ShowWhetherAtHome();
  populateRewardList();
  RefreshTrakingStatus();
  isSettingUp_ = false;
}

void QuestListItem::ShowPicture() {
  if (!questImg) return;
  questImg->Clear();
  loadingWheel->SetActive(questInstance_->IsEvent());
  questImg->Answered.Unsubscribe<&QuestListItem::OnPictureAnswered>(*this);
  questImg->Answered.Subscribe<&QuestListItem::OnPictureAnswered>(*this);
  questImg->Show(questInstance_->Data()->ListImage().stringValue);
}

void QuestListItem::ShowOffering() const {
  const auto offering = Offering();
  const bool isOpen = offering && !offering->IsCompleted();
  ShowPart(startQuest_btn, isOpen);
  if (!offering) return;
  startQuest_btn->SetIsEnable(isOpen && offering->IsReadyToComplete() && PlayerQueries::IsHomebase());
  ShowPart(claimReward_btn, !isOpen);
}

void QuestListItem::ShowObjective() const {
  const std::shared_ptr<ObjectiveInstance> objective = questInstance_->Objective();
  objectiveContainer->SetActive(objective && questInstance_->IsInProgress());
  if (!objectiveContainer->IsActiveSelf()) return;
  const bool showsCount = objective->HasProgress() && objective->ObjectiveType != EObjectiveType::BuildingAtLevel;
  objectiveTxt->SetText(objective->LocalizedDescription() + (showsCount ? " (" + objective->ProgressText() + ")" : ""));
  objectiveProgressBar->SetAmount(objective->HasProgress() ? objective->Progress() : 0);
}

void QuestListItem::ShowCountdown() const {
  const Game::QuestInstance& quest = *questInstance_;
  const std::optional<TimerInstance>& timer = quest.CooldownTimer ? quest.CooldownTimer : quest.ExpireTimer;
  const bool isShown = timer && quest.IsBeingRepeatable();
  ShowPart(RemainingTime, isShown);
  if (isShown) RemainingTime->Setup(*timer, "", /*showLongFormat=*/false);
}

void QuestListItem::ShowWhetherAtHome() const {
  const bool isAtHome = PlayerQueries::IsHomebase();
  goBackMessage->SetText(LocalizationManager::Localize("UI_Txt_GoBackToClaim"));
  goBackMessageContainer->SetActive(!isAtHome && questInstance_->IsReadyToClaim());
  goto_btn->SetIsEnable(isAtHome);
  if (!isAtHome) claimReward_btn->SetIsEnable(false);
}

void QuestListItem::populateRewardList() {
  std::shared_ptr<LootTableGroup> group;
  const RewardPreview preview = questInstance_->GetPreviewRewards(PlayerFacts().HQLevel(), group);
  gachaGroup_ = std::dynamic_pointer_cast<GachaGroup>(group);
  ShowPart(rewardGachaContainer, gachaGroup_ != nullptr);
  rewardItemsContainer->SetActive(!gachaGroup_);
  gachaGroup_ ? rewardGachaContainer->Setup(gachaGroup_) : ShowItemRewards(preview, /*slotsForNone=*/3);
}

void QuestListItem::RefreshTrakingStatus() {
  const bool isTracked = questInstance_->IsTracked();
  ColorManager->ApplyColorScheme(questInstance_->IsReadyToClaim() ? 2 : isTracked ? 1 : 0);
  questTracker->RefreshTrakingStatus();
  const float scale = isTracked ? 1.1f : 1;
  if (questImg) questImg->Object().Transform.SetLocalScale({scale, scale, 1});
}

void QuestListItem::RegisterMarkerTargets() const {
  const auto offer = [this](ITutorialTarget& target, const std::string& name, bool isUsable) {
    if (!isUsable) return target.RemoveFromPool(UIClickCallbackType::SubCategory);
    target.RegisterForTutorial(parentMenu_->MenuName + "_" + name, UIClickCallbackType::SubCategory);
  };
  const Game::QuestInstance& quest = *questInstance_;
  offer(*cardTarget, quest.QuestID, true);
  offer(*claimTarget, "ClaimButton", quest.IsReadyToClaim());
  offer(*trackTarget, "TrackQuestButton", quest.IsInProgress() && !quest.IsTracked());
  offer(*ownTrackTarget, quest.QuestID + "_TrackQuestButton", quest.IsInProgress());
}

}  // namespace Game
