/*
 * Fills one quest entry of the HUD: the title, the objective's text and how far it has come. Setup
 * stores the quest, then hands its objective to UpdateObjectiveData, which writes the text and
 * leaves counter and bar to UpdateObjectiveProgress. IsReadyToComplete, set in Setup, decides
 * between the claim text with its tag and the objective with its counter.
 */
#include "game/hud/quests/hud_objective_item.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "game/core/localization/localization_manager.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/navigation/quest_redirection.h"

namespace Game {

void HudObjectiveItem::OnCreated() {
  if (IsReadyToComplete && playReadyTagAnimationOnStart) readyTag->Get<Engine::Animator>()->Play("readyTag");
}

// The first quests have their marker to show the way.
void HudObjectiveItem::OnFrame() {
  const bool isOnHisOwn = QuestInstance && !QuestInstance->IsFTUE() && !Profile().Outing.HasEncounter();
  ShowPart(GotoButton, isOnHisOwn && CanGoToObjectiveOf(*QuestInstance));
}

void HudObjectiveItem::ShowQuestUpdate() {
  if (IsReadyToComplete) playReadyTagAnimationOnStart = true;
}

bool HudObjectiveItem::Setup(Quest quest) {
  QuestInstance = quest;
  const std::string title = quest->Data() ? quest->Data()->TitleLocalized() : "";
  // The labels keep their old content here although QuestInstance is already the new quest, so the
  // caller has to hide the item on false.
  if (title.empty()) return false;

  titleTxt->SetText(title);
  IsReadyToComplete = quest->IsReadyToClaim();
  ShowPart(readyTag, IsReadyToComplete);
  // Nothing of the quest before may stay, also when this one has no objective yet.
  ObjectiveTxt->SetText(IsReadyToComplete ? LocalizationManager::Localize("UI_Btn_ReadyToClaim") : "");
  // Comes after the text is set, because Line is shown or hidden by whether that text is empty.
  UpdateObjectiveProgress(nullptr);
  if (IsReadyToComplete) return true;
  UpdateObjectiveData((quest->Objective() ? quest->Objective() : quest->GetLastVisibleObjective()).get());
  return true;
}

void HudObjectiveItem::UpdateObjectiveData(const ObjectiveInstance* objective) {
  if (!objective) return;
  std::string text = objective->LocalizedDescription();
  if (QuestInstance) {
    // An objective without a description borrows the first one found, from the current and then
    // the last visible objective.
    for (const auto& other : {QuestInstance->Objective(), QuestInstance->GetLastVisibleObjective()}) {
      if (text.empty() && other) text = other->LocalizedDescription();
    }
  }
  if (!text.empty()) ObjectiveTxt->SetText(std::move(text));
  UpdateObjectiveProgress(objective);
}

void HudObjectiveItem::UpdateObjectiveProgress(const ObjectiveInstance* objective) {
  const bool counts =
      objective && objective->ObjectiveType != EObjectiveType::BuildingAtLevel && objective->HasProgress();
  if (counts) ObjectiveProgress->SetText(objective->ProgressText());
  // The bar ends at 1: progress of 0.4 gives 0.4, and 1.3 gives 1.
  progressBar->SetAmount(counts ? std::min(objective->Progress(), 1.f) : 0);
  ShowPart(ObjectiveProgress, counts && !IsReadyToComplete);
  ShowPart(progressBar, counts);
  ShowPart(separator, !counts);
  ShowPart(Line, !IsEmpty());
}

}  // namespace Game
