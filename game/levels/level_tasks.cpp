// How behaviour graphs begin and end encounters, and wait until one stands.
// Waiting: for graph authors.
#include "engine/graph/graph_parameter.h"
#include "engine/graph/graph_task.h"
#include "engine/reflect/described.h"
#include "game/characters/character/character_component.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/core/async/more_async.h"
#include "game/core/events/encounter_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/levels/game_manager.h"
#include "game/loading/scene_changer.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"

// How behaviour graphs send the player into a level, wait for it, and say that its quest is done.
namespace Game {

// Into the encounter of that name; home, when there is none. It ends when the player has arrived.
class StartEncounter final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<StartEncounter>& about) {
    about.Base<Engine::ActionTask>().Field<&StartEncounter::encounterName_>("encounterName");
  }

 private:
  void OnExecute() override {
    const std::string name = encounterName_.Get();
    EncounterData* record = MetaData().Encounters.GetEncounter(name);
    Profile().Outing.SetCurrentSpecificEncounter(record ? name : "");
    if (!record) return GoHome();
    if (Profile().Outing.HasEncounter() && Profile().Outing.EncounterID() == name) return EndAction();
    const auto onStarted = [task = Engine::Ref(this)] {
      if (task) task->EndAction();
    };
    MoreAsync::FireAndForgetTask(
        Profile().Routes.StartEncounter(Profile().Places.CreateEncounter(*record), {.onEncounterStarted = onStarted}));
  }

  void GoHome() {
    SceneChanger().OnSceneLoadedEvent.Subscribe(*this, [this] { EndAction(); });
    MoreAsync::FireAndForgetTask(SceneChanger().LoadHomeBase(/*force=*/false));
  }

  Engine::GraphParameter<std::string> encounterName_;
};

// Tells the quests. It doesn't end by itself.
class CompleteEncounter final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<CompleteEncounter>& about) {
    about.Base<Engine::ActionTask>().Field<&CompleteEncounter::encounterID_>("EncounterID");
  }

 private:
  void OnExecute() override { Event::EncounterEventDispatcher::RaiseEncounterQuestCompleted(encounterID_.Get()); }

  Engine::GraphParameter<std::string> encounterID_;
};

// Writes the player into one variable, and sets another once the level and the party are both there. It hears only
// what happens after its start, and doesn't end by itself.
class GameReadyStateGraphTask final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<GameReadyStateGraphTask>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&GameReadyStateGraphTask::gameManager_>("gameManager")
        .Field<&GameReadyStateGraphTask::playerParty_>("playerParty")
        .Field<&GameReadyStateGraphTask::player_>("player")
        .Field<&GameReadyStateGraphTask::gameReadyCondition_>("GameReadyCondition");
  }

 private:
  void OnExecute() override {
    gameManager_.Get()->OnGameReadyEvent.Subscribe<&GameReadyStateGraphTask::GameReady>(*this);
    playerParty_.Get()->OnPartyInstantiated.Subscribe<&GameReadyStateGraphTask::PartyReady>(*this);
  }

  void GameReady() {
    gameManagerReady_ = true;
    CheckReady();
  }

  void PartyReady(CharacterComponent* character) {
    playerPartyReady_ = true;
    if (character) player_.Set(character->Object());
    CheckReady();
  }

  void CheckReady() {
    if (gameManagerReady_ && playerPartyReady_) gameReadyCondition_.Set(true);
  }

  Engine::GraphParameter<Engine::Ref<GameManager>> gameManager_;
  Engine::GraphParameter<Engine::Ref<PlayerPartySpawnerComponent>> playerParty_;
  Engine::GraphParameter<Engine::Ref<Engine::GameObject>> player_;
  Engine::GraphParameter<bool> gameReadyCondition_;
  bool gameManagerReady_ = false, playerPartyReady_ = false;
};

class GameReadyCondition final : public Engine::ConditionTask {
 public:
  static void Describe(Engine::ClassDescription<GameReadyCondition>& about) {
    about.Base<Engine::ConditionTask>().Field<&GameReadyCondition::gameReady_>("GameReady");
  }

 private:
  bool OnCheck() override { return gameReady_.Get(); }

  Engine::GraphParameter<bool> gameReady_;
};

static const Engine::Described<StartEncounter> startEncounterClass("Game.StartEncounter");
static const Engine::Described<CompleteEncounter> completeEncounterClass("Game.CompleteEncounter");
static const Engine::Described<GameReadyStateGraphTask> gameReadyStateGraphTaskClass("Game.GameReadyStateGraphTask");
static const Engine::Described<GameReadyCondition> gameReadyConditionClass("Game.GameReadyCondition");

}  // namespace Game
