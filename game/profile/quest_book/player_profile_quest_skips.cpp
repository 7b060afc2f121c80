// For testers.
#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/log.h"
#include "game/core/global_components_accessor.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/loading/scene_changer.h"
#include "game/profile/map/map_screens.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/tutorial_skipper.h"
#include "game/profile/quests/quest_instance.h"

namespace Game {

// Picks the tracked quest, or else the first one in progress, and does nothing when there is
// neither.
void PlayerProfileComponent::SkipCurrentTrackedQuest() {
  const auto isBeingSkipped = [](const Quest& quest) { return quest->IsInProgress() && quest->IsSkipped; };
  // A skipped quest can still be in progress for a while. Without this check a second call in that
  // time would skip another quest as well.
  if (std::ranges::any_of(Grimoire, isBeingSkipped)) return;
  Quest quest = Engine::FirstOrNone(Grimoire, &QuestInstance::IsTracked);
  if (!quest) quest = Engine::FirstOrNone(Grimoire, &QuestInstance::IsInProgress);
  if (!quest) return;
  Engine::Log::Information("Current tracked quest {0} has been skipped!", quest->QuestID);
  quest->ForceFSMQuestComplete();
}

// The profile is put into its state after onboarding before the first await, so the home base
// loads with that state in place.
Engine::Task<> PlayerProfileComponent::SkipFTUEOnboarding() {
  if (auto* quests = GlobalComponentsAccessor::GetGlobalComponent<ITutorialSkipper>()) quests->SkipFTUEOnboarding();
  if (const FactionData* faction = MetaData().GetFactions().FirstOrNone()) FactionID = faction->ID();
  CurrentWorldmap = MetaData().GetWorldmap("Progression");
  SetCurrentEncounter(nullptr);
  currentSpecificEncounter_.clear();
  FTUELevelStarted = true;
  // The level is only raised: 0 becomes 1, while 5 stays 5.
  if (HQLevel() < 1) Player.SetLevel(1);

  co_await SceneChanger().LoadHomeBase(/*force=*/false);
  // This comes after the await, once the home base has been loaded.
  MapScreens().ShowEncountersOnMap();
  SetActiveFakePlayers(true);
  MarkProfileAsChanged();
}

}  // namespace Game
