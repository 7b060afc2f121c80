/*
 * Holds what the views of a quest have in common. OnCreated ties the buttons to handlers, which
 * pass the stored quest to the journal, except that an offering is completed directly on its
 * objective. Derived views must set the quest before they call the helpers here, and the journal
 * before a button is tapped. ShowButtons and ShowItemRewards only write what is seen; claiming and
 * tracking are left to the journal.
 */
#include "game/screens/journal/quest_view.h"

#include <algorithm>

#include "game/core/localization/localization_manager.h"
#include "game/items/loot/reward_data.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/objective_offering_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/screens/journal/journal_menu.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/navigation/quest_redirection.h"

namespace Game {

void QuestTrackerContainer::Setup(Quest data) {
  questInstance_ = std::move(data);
  RefreshTrakingStatus();
  WritePart(ActivText, LocalizationManager::Localize("UI_Btn_UntrackQuest"));
  WritePart(InactivText, LocalizationManager::Localize("UI_Btn_TrackQuest"));
}

void QuestTrackerContainer::RefreshTrakingStatus() {
  // May be called before Setup has given it a quest; the looks then stay as they are.
  if (!questInstance_) return;
  ActivContent->SetActive(questInstance_->IsTracked());
  InactivContent->SetActive(!questInstance_->IsTracked());
}

void QuestView::OnCreated() {
  // Tied once, when the view is created. The handlers read the stored quest at the tap, so a card
  // that changes its quest needs no new subscription.
  StartQuest_btn->ButtonComponent()->Clicked.Subscribe<&QuestView::CompleteQuestObjective_OnClick>(*this);
  Goto_btn->ButtonComponent()->Clicked.Subscribe<&QuestView::gotoObjective_OnClick>(*this);
  ClaimReward_btn->ButtonComponent()->Clicked.Subscribe<&QuestView::claimReward_OnClick>(*this);
  TrackQuest_btn->ButtonComponent()->Clicked.Subscribe<&QuestView::trackQuest_OnClick>(*this);
  ClaimReward_btn->ButtonClickSnd = "RewardClaim";
}

void QuestView::ShowButtons() const {
  const Game::QuestInstance& quest = *questInstance_;
  questTracker->Setup(questInstance_);
  ShowPart(questTracker, quest.IsInProgress());

  // The way to the objective and the claim share one place. With no way to show, the claim button
  // is seen even before the reward is ready, but disabled.
  const bool showsWay = CanGoToObjectiveOf(quest);
  ShowPart(Goto_btn, showsWay);
  ShowPart(ClaimReward_btn, !showsWay);
  ClaimReward_btn->SetIsEnable(quest.IsReadyToClaim());

  const std::string& ownLabel = quest.Data()->ObjectiveButtonText();
  Goto_btn->ButtonLabel->SetText(LocalizationManager::Localize(ownLabel.empty() ? "UI_Btn_GoToObjective" : ownLabel));
  ClaimReward_btn->ButtonLabel->SetText(LocalizationManager::Localize("UI_Btn_ClaimReward"));
  StartQuest_btn->ButtonLabel->SetText(LocalizationManager::Localize("UI_Btn_Offering"));
}

// As many as come: what is certain, which a loot table has in its second list, and a sign for what is drawn.
void QuestView::ShowItemRewards(const RewardPreview& preview, int slotsForNone) const {
  std::vector<IInventoryItem*> certain;
  for (const RewardData& reward : preview.Second) {
    // The same item counts once, compared by pointer, and the order of first appearance is kept.
    if (reward.Item && std::ranges::count(certain, reward.Item) == 0) certain.push_back(reward.Item);
  }
  std::vector<RewardData> drawn = preview.First;
  std::erase_if(drawn, [](const RewardData& reward) { return !reward.Item; });
  // A draw with one possible item is no draw: it joins the certain ones, and emptying the list
  // keeps the sign away.
  if (drawn.size() == 1) certain.push_back(std::exchange(drawn, {}).front().Item);
  // Empty slots are asked for only when nothing is drawn. Two certain items and three drawn ones
  // give two kinds, no slots for none, and one sign.
  RewardSlots.ShowKinds(certain, drawn.empty() ? slotsForNone : 0);
  if (!drawn.empty()) RewardSlots.AddSign(KindOf(drawn));
}

std::shared_ptr<ObjectiveManualCompleteInstance> QuestView::Offering() const {
  // Null both when there is no current objective and when it is of another type, so callers test
  // the result.
  return std::dynamic_pointer_cast<ObjectiveManualCompleteInstance>(questInstance_->Objective());
}

void QuestView::CompleteQuestObjective_OnClick() {
  // The objective is looked up again at the tap, as the quest may have moved on since the button
  // was shown.
  if (const auto offering = Offering()) offering->TryCompleteObjective();
}

void QuestView::gotoObjective_OnClick() {
  parentMenu_->OnGoToObjective(questInstance_);
}

void QuestView::claimReward_OnClick() {
  // The box is the one set when the rewards were shown, so the popup can show the same.
  parentMenu_->OnCollectReward(questInstance_, gachaGroup_);
}

void QuestView::trackQuest_OnClick() {
  parentMenu_->OnTrackQuest(questInstance_);
}

void QuestView::startQuest_OnClick() {
  parentMenu_->OnStartQuest(questInstance_);
}

}  // namespace Game
