/*
 * Fills the full page of one quest. Setup keeps the quest and the journal, chooses between the
 * brief and the main part, and for a started quest writes texts, buttons, steps and rewards. The
 * shared base does the common buttons and the rewards, and its click handlers use the quest and
 * journal stored here. The steps are built anew each time, one row from the template for each.
 */
#include "game/screens/journal/objective_info_container.h"

#include "engine/scene/scene.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/player_facts.h"
#include "game/items/loot/reward_data.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/objective_offering_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/screens/journal/journal_menu.h"
#include "game/ui/bars/progress_bar.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/look/remote_picture.h"

namespace Game {

void JournalQuestObjectiveListItem::SetData(const ObjectiveInstance& data) {
  firstObjectiveTxt->SetText(data.LocalizedDescription());
  objectiveProgressTxt->SetText(data.ProgressText());
  // The text goes once the step is completed, and the tag takes over; the bar stays as long as the
  // step has progress to show.
  ShowPart(objectiveProgressTxt, data.HasProgress() && !data.IsCompleted());
  progressBar->SetAmount(data.HasProgress() ? data.Progress() : 0);
  ShowPart(progressBar, data.HasProgress());
  readyTag->SetActive(data.IsCompleted());
}

void ObjectiveInfoContainer::Setup(Quest data, JournalMenu* parentMenu) {
  questInstance_ = std::move(data);
  parentMenu_ = parentMenu;
  const Game::QuestInstance& quest = *questInstance_;
  QuestBriefContainer->SetActive(quest.IsReadyToStart());
  QuestMainContainer->SetActive(!quest.IsReadyToStart());
  // Before the start only the brief part is seen, so the main part isn't written.
  if (quest.IsReadyToStart()) return;

  QuestTitle->SetText(quest.Data()->TitleLocalized());
  questDescriptionTxt->SetText(quest.Data()->DescriptionLocalized());
  RewardTitle->SetText(LocalizationManager::Localize("UI_Txt_PotentialRewards"));
  if (QuestImg) QuestImg->Show(quest.Data()->ListImage().stringValue);
  ReadyToClaimBorder->SetActive(quest.IsReadyToClaim());

  ShowButtons();
  const auto offering = Offering();
  // ShowButtons leaves this button alone, so it is decided here: only for an offering that can be
  // completed, and only at home.
  ShowPart(StartQuest_btn, offering && offering->IsReadyToComplete() && Profile().Map.IsInHomebase);
  ListObjectives();
  // Used for this call alone and not kept, so a claim from this page passes no box to the journal.
  std::shared_ptr<LootTableGroup> group;
  ShowItemRewards(quest.GetPreviewRewards(PlayerFacts().HQLevel(), group), /*slotsForNone=*/6);
}

// Steps in a row that read alike are one for the player: the last of them.
void ObjectiveInfoContainer::ListObjectives() const {
  std::vector<const ObjectiveInstance*> steps;
  for (const auto& objective : questInstance_->Objectives()) {
    // Hidden steps drop out before the comparison, so two alike with a hidden one between them
    // still merge. The steps A, A, B leave the second A and B.
    if (!objective->IsVisible) continue;
    if (!steps.empty() && steps.back()->DescriptionID == objective->DescriptionID) steps.pop_back();
    steps.push_back(objective.get());
  }
  while (!ObjectivesList->Children().empty()) Engine::DestroyNow(*ObjectivesList->Children().back());
  for (const ObjectiveInstance* step : steps) {
    Engine::GameObject& row = Engine::Instantiate(*ObjectiveTemplate, ObjectivesList.Get());
    // Each row goes in front of those before it, so the last step ends on top: A, B is shown as B,
    // A.
    row.SetPlaceAmongChildren(0);
    row.Get<JournalQuestObjectiveListItem>()->SetData(*step);
  }
}

void ObjectiveInfoContainer::RefreshObjectiveLayout() {
  Engine::Layouts::Update();
}

}  // namespace Game
