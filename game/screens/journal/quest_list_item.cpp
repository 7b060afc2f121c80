/*
 * Writes one quest into a card that is used again for others. SetData stores the quest and runs
 * the steps that fill picture, buttons, offering, objective, countdown, hints and rewards. Their
 * order matters, because later steps narrow what earlier ones set on the same buttons. The stored
 * quest, journal and box then serve the click handlers of the base. RefreshTrakingStatus can also
 * run alone when only the tracking changes, and RegisterMarkerTargets gives the tutorial its
 * targets.
 */
#include "game/screens/journal/quest_list_item.h"

#include "game/core/localization/localization_manager.h"
#include "game/data/player_facts.h"
#include "game/items/gacha/gacha_group.h"
#include "game/items/loot/reward_data.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/objective_offering_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/screens/gacha/reward_tiles.h"
#include "game/screens/journal/journal_menu.h"
#include "game/ui/items/slot_partners.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/time/countdowns.h"

namespace Game {

void QuestListItem::SetData(Quest data, JournalMenu* journalMenu) {
  // The data is tested first, so a quest without any leaves both the flag and the card as they
  // were. The flag stops a set-up that starts inside another.
  if (!data->Data() || std::exchange(isSettingUp_, true)) return;  // an offering's recount tells of an advance
  questInstance_ = std::move(data);
  parentMenu_ = journalMenu;
  titleTxt->SetText(questInstance_->Data()->TitleLocalized());
  ReadyToClaimBorder->SetActive(false);
  ShowPicture();
  // Sets the claim button from the quest alone. ShowOffering may then hide it and
  // ShowWhetherAtHome may disable it, so both must come later.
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
  if (!QuestImg) return;
  QuestImg->Clear();
  LoadingWheel->SetActive(questInstance_->IsEvent());
  // Dropped first, so that a card set up many times listens only once. Subscribing before Show
  // also catches an answer that comes at once.
  QuestImg->Answered.Unsubscribe<&QuestListItem::OnPictureAnswered>(*this);
  QuestImg->Answered.Subscribe<&QuestListItem::OnPictureAnswered>(*this);
  QuestImg->Show(questInstance_->Data()->ListImage().stringValue);
}

void QuestListItem::ShowOffering() const {
  const auto offering = Offering();
  const bool isOpen = offering && !offering->IsCompleted();
  ShowPart(StartQuest_btn, isOpen);
  // Without an offering the claim button stays as ShowButtons left it. With one, the two buttons
  // take turns: handing over while it is open, claiming once it is completed.
  if (!offering) return;
  StartQuest_btn->SetIsEnable(CanHandOver() && Profile().Map.IsInHomebase);
  ShowPart(ClaimReward_btn, !isOpen);
}

bool QuestListItem::CanHandOver() const {
  const auto offering = Offering();
  return offering && !offering->IsCompleted() && offering->IsReadyToComplete();
}

void QuestListItem::ShowObjective() const {
  const std::shared_ptr<ObjectiveInstance> objective = questInstance_->Objective();
  ObjectiveContainer->SetActive(objective && questInstance_->IsInProgress());
  if (!ObjectiveContainer->IsActiveSelf()) return;
  // A building's level gets no count in the text, though its bar is still filled.
  const bool showsCount = objective->HasProgress() && objective->ObjectiveType != EObjectiveType::BuildingAtLevel;
  // With a ProgressText of "3 / 10", the text ends in " (3 / 10)", and a line can't break inside
  // the brackets.
  const std::string count = Engine::Replace(objective->ProgressText(), " ", "\u00A0");  // all on one line
  ObjectiveTxt->SetText(objective->LocalizedDescription() + (showsCount ? " (" + count + ")" : ""));
  ObjectiveProgressBar->SetAmount(objective->HasProgress() ? objective->Progress() : 0);
}

void QuestListItem::ShowCountdown() const {
  const Game::QuestInstance& quest = *questInstance_;
  // A cooldown goes before an expiry when the quest has both.
  const std::optional<TimerInstance>& timer = quest.CooldownTimer ? quest.CooldownTimer : quest.ExpireTimer;
  const bool isShown = timer && quest.IsBeingRepeatable();
  ShowPart(RemainingTime, isShown);
  if (isShown) RemainingTime->Setup(*timer, "", /*showLongFormat=*/false);
}

void QuestListItem::ShowWhetherAtHome() const {
  const bool isAtHome = Profile().Map.IsInHomebase;
  GoBackMessage->SetText(
      LocalizationManager::Localize(CanHandOver() ? "UI_Txt_GoBackToHandOver" : "UI_Txt_GoBackToClaim"));
  GoBackMessageContainer->SetActive(!isAtHome && (CanHandOver() || questInstance_->IsReadyToClaim()));
  // Only ever switches the button off. At home it keeps what ShowButtons decided.
  if (!isAtHome) ClaimReward_btn->SetIsEnable(false);
}

void QuestListItem::populateRewardList() {
  std::shared_ptr<LootTableGroup> group;
  const RewardPreview preview = questInstance_->GetPreviewRewards(PlayerFacts().HQLevel(), group);
  // Empty when there is no group or when it is of another kind; the items are then shown instead.
  // A card used again thus loses the box of its last quest, and a claim passes on the one now
  // shown.
  gachaGroup_ = std::dynamic_pointer_cast<GachaGroup>(group);
  ShowPart(RewardGachaContainer, gachaGroup_ != nullptr);
  RewardItemsContainer->SetActive(!gachaGroup_);
  gachaGroup_ ? RewardGachaContainer->Setup(gachaGroup_) : ShowItemRewards(preview, /*slotsForNone=*/3);
}

void QuestListItem::RefreshTrakingStatus() {
  const bool isTracked = questInstance_->IsTracked();
  // Ready to claim goes before tracked, so a quest that is both gets scheme 2, while its picture
  // still grows to 1.1.
  ColorManager->ApplyColorScheme(questInstance_->IsReadyToClaim() ? 2 : isTracked ? 1 : 0);
  questTracker->RefreshTrakingStatus();
  const float scale = isTracked ? 1.1f : 1;
  if (QuestImg) QuestImg->Object().Transform.SetLocalScale({scale, scale, 1});
}

void QuestListItem::RegisterMarkerTargets() const {
  const auto offer = [this](ITutorialTarget& target, const std::string& name, bool isUsable) {
    // A card may have offered this target for an earlier quest or state, so one that can't be used
    // now is taken out.
    if (!isUsable) return target.RemoveFromPool(UIClickCallbackType::SubCategory);
    target.RegisterForTutorial(parentMenu_->MenuName + "_" + name, UIClickCallbackType::SubCategory);
  };
  const Game::QuestInstance& quest = *questInstance_;
  offer(*CardTarget, quest.QuestID, true);
  // This name and the next are the same on each card, while the others carry the quest: with the
  // menu name M and the quest Q7, "M_Q7_TrackQuestButton".
  offer(*ClaimTarget, "ClaimButton", quest.IsReadyToClaim());
  offer(*TrackTarget, "TrackQuestButton", quest.IsInProgress() && !quest.IsTracked());
  offer(*OwnTrackTarget, quest.QuestID + "_TrackQuestButton", quest.IsInProgress());
  offer(*OfferingTarget, quest.QuestID + "_OfferingButton", Offering() && quest.IsInProgress());
}

}  // namespace Game
