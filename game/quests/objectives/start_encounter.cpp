#include <algorithm>

#include "engine/reflect/description.h"
#include "game/core/async/more_async.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/encounter_tables.h"
#include "game/loading/scene_changer.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/tasks/requirement_dialogue.h"

namespace Game {
namespace {

// Takes the player into an encounter; for a name that none has, home or to the world map. It does so again in each
// run of the game until the encounter has been played, also when its own objective is long completed.
class QuestObjectiveStartEncounter final : public RequirementDialogue {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveStartEncounter>& about) {
    about.Base<RequirementDialogue>()
        .Field<&QuestObjectiveStartEncounter::encounterName>("encounterName")
        .Field<&QuestObjectiveStartEncounter::fallbackWorldmap>("fallbackWorldmap");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::EncounterSpawn;
    record.ObjectiveKeyWordID = {encounterName.Get()};
  }
  void OnObjectiveStarted() override {}  // it leans on no others

  void Execute() override {
    StartDialogueIfTracked();
    const bool isQuestOver =
        Quest().IsFailed() || Quest().HasAFailedObjective() || Quest().IsReadyToClaim() || Quest().IsReadyToComplete();
    if (isQuestOver || HasBeenPlayed()) {
      if (SceneChanger().IsInSplashScreen()) return GoHome();  // the title leaves it to the quests to lead on
      return isQuestOver ? Finish() : Arrive();
    }
    EncounterData* encounter = MetaData().Encounters.GetEncounter(encounterName.Get());
    encounter ? Enter(*encounter) : GoHome();
  }

  bool HasBeenPlayed() const {
    const auto leaving = std::ranges::find_if(Quest().Objectives(), [](const auto& objective) {
      return objective->ObjectiveType == EObjectiveType::BackToBase ||
             objective->ObjectiveType == EObjectiveType::EncounterCompleted;
    });
    return leaving != Quest().Objectives().end() && (*leaving)->IsCompleted();
  }

  void Enter(EncounterData& encounter) {
    PlayerProfileComponent& profile = Profile();
    profile.Outing.SetCurrentSpecificEncounter(encounterName.Get());
    if (profile.Outing.EncounterID() == encounterName.Get() && !SceneChanger().IsInSplashScreen()) return Arrive();
    MoreAsync::FireAndForgetTask(
        profile.Routes.StartEncounter(profile.Places.CreateEncounter(encounter), {.onEncounterStarted = Arrival()}));
  }

  void GoHome() {
    if (SceneChanger().IsLoading()) return Arrive();
    if (fallbackWorldmap.Get()) return MoreAsync::FireAndForgetTask(GoToWorldMap());
    Profile().Map.CurrentViewMode = CameraViewMode::homebase;  // a level leaves it on the map
    ListenTo(SceneChanger().OnSceneLoadedEvent, Arrival());
    MoreAsync::FireAndForgetTask(SceneChanger().LoadHomeBase(/*force=*/false));
  }

  // From the base the map is only another view, and no scene is loaded.
  Engine::Task<> GoToWorldMap() {
    co_await Profile().Routes.BackToWorldMap();
    Arrive();
  }

  std::function<void()> Arrival() {
    return [task = Engine::Ref(this)] {
      if (task) task->Arrive();
    };
  }
  void Arrive() {
    Count();
    Finish();
  }

  Engine::GraphParameter<std::string> encounterName;
  Engine::GraphParameter<bool> fallbackWorldmap = false;
};

const Engine::Described<QuestObjectiveStartEncounter> startEncounterClass("Game.QuestObjectiveStartEncounter");

}  // namespace
}  // namespace Game
