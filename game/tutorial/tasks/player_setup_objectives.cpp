// Objectives that take a new player to the scene in which name and faction are chosen.
#include <limits>

#include "engine/base/random.h"
#include "engine/reflect/description.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/core/events/player_profile_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/hud/action/hud.h"
#include "game/loading/loading_scene.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/tasks/action_task_objective.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {
namespace {

// Takes the player to the scene for name and faction, and counts the objective when the profile
// reports the choice. The shared base subscribes to profile events, records the scene as the
// current encounter and starts a coroutine that waits for loads and result menus, lets the task
// leave the present scene and then loads the new one. The tasks differ in which events they count
// and in when their node ends. StandInForPlayer makes the choice in the player's place, with a
// random name or the first suitable faction.
bool IsInNameScene() {
  return Engine::Scenes::Find(LoadingScene::EnterCharacterNameScene);
}

// Or waits for it: a menu comes some frames after it was asked for.
bool IsReadingResult() {
  // Without a hub there is no menu to wait for, and the answer is false.
  return FindHub() && (Menus().GetActionCount() > 0 || Menus().IsTopKey(UIManager::EncounterCompletionMenu));
}

void GiveAnyName() {
  // A draw of 4711 gives the name "Player4711".
  const int number = Engine::Random::Shared().Range(0, std::numeric_limits<int32_t>::max());
  Profile().Identity.ApplyChangePlayerName("Player" + Engine::ToText(number));
}

Engine::Task<> JoinAnyFaction() {
  for (const FactionData* faction : MetaData().WorldMap.GetFactions()) {
    // Joins the first faction with another ID than this one. If there is none, the loop ends and
    // no faction is set.
    if (faction->ID() == "ftue") continue;
    co_await Profile().Identity.SetFactionTask(Profile().CancellationToken(), faction, {});
    break;
  }
}

class PlayerSetupObjective : public ActionTaskObjective, public Event::IPlayerProfileEventHandler {
 public:
  static void Describe(Engine::ClassDescription<PlayerSetupObjective>& about) { about.Base<ActionTaskObjective>(); }

 protected:
  void Listen() override {
    ListenTo<Event::PlayerProfileEventDispatcher>(*this);
    Profile().Outing.SetCurrentSpecificEncounter(LoadingScene::EnterCharacterNameScene);  // the title leads back there
    // Listen returns at once, while the coroutine may wait for many frames.
    MoreAsync::FireAndForgetTask(GoToNameScene());
  }
  // Called only when the name scene is not there yet, just before it is loaded. A task overrides
  // it to hide or fade what is on screen.
  virtual Engine::Task<> LeavePresentScene() { co_return; }

 private:
  bool IsInitialized() const final { return false; }  // a tester's skip completes it without standing in

  // A change of scene is refused while another one runs.
  Engine::Task<> GoToNameScene() {
    while (SceneChanger().IsLoading() || IsReadingResult()) co_await Engine::NextFrame{};
    // Tested after the wait, because the load that was running may have brought this very scene.
    if (IsInNameScene()) co_return;
    co_await LeavePresentScene();
    // Tested again after LeavePresentScene, which can take time: the objective may have ended
    // during the fade, and then the player must stay where they are.
    if (FindSceneLoader() && IsListening()) co_await SceneLoader().LoadEnterCharacterNameScene();
  }

  void Clear() final {
    // Has to be asked before the base clears. A task that was not listening leaves the encounter
    // alone, as it may have been set by another.
    if (IsListening()) Profile().Outing.SetCurrentSpecificEncounter({});
    ActionTaskObjective::Clear();
  }
};

// Its node ends only when the scene has gone: the next one may then load another.
class QuestObjectiveEnterPlayerNameScreen final : public PlayerSetupObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveEnterPlayerNameScreen>& about) {
    about.Base<PlayerSetupObjective>().Field<&QuestObjectiveEnterPlayerNameScreen::FadeDuration>("FadeDuration");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::EnterPlayerName;
  }
  bool HoldsItsNode() const override { return true; }

  void Listen() override {
    // When the name is counted, the name scene is usually still there and OnObjectiveOver does not
    // finish. This event asks again once scenes have been unloaded.
    ListenTo(SceneChanger().OnAllScenesUnloadedEvent, [this](const auto&) {
      if (IsOver()) OnObjectiveOver();
    });
    // Comes last, because it starts the move to the other scene.
    PlayerSetupObjective::Listen();
  }
  Engine::Task<> LeavePresentScene() override {
    if (HUD* hud = FindActionHud()) hud->Hide();
    if (!FindHub()) co_return;
    Hub().ScreenFadeIn(FadeDuration.Get());
    // Waits as long as the fade lasts, half a second by default, so the load begins behind a
    // covered screen. Without a hub there is neither fade nor wait.
    co_await Engine::Seconds{FadeDuration.Get()};
  }

  void PlayerProfileEventHandler_OnPlayerNameChanged(std::string) override { Count(); }
  void OnObjectiveOver() override {
    // A skipped quest does not wait for the scene to go.
    if (!IsInNameScene() || Quest().IsSkipped) Finish();
  }
  Engine::Task<> StandInForPlayer() override { co_return GiveAnyName(); }

  Engine::GraphParameter<float> FadeDuration = 0.5f;
};

// Waiting: for graph authors.
class QuestObjectiveChooseFactionScreen final : public PlayerSetupObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveChooseFactionScreen>& about) {
    about.Base<PlayerSetupObjective>();
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override { record.ObjectiveType = EObjectiveType::ChooseFaction; }
  void PlayerProfileEventHandler_OnPlayerFactionChanged(FactionData*) override { Count(); }
  Engine::Task<> StandInForPlayer() override { return JoinAnyFaction(); }
};

// Takes away what it asks for, and waits for the new choice.
// Waiting: for graph authors.
class QuestObjectiveChoosePlayerNameAndOrFaction final : public PlayerSetupObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveChoosePlayerNameAndOrFaction>& about) {
    about.Base<PlayerSetupObjective>()
        .Field<&QuestObjectiveChoosePlayerNameAndOrFaction::ShowEnterPlayerName>("ShowEnterPlayerName")
        .Field<&QuestObjectiveChoosePlayerNameAndOrFaction::ShowFactionScreen>("ShowFactionScreen");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::ChoosePlayerNameAndOrFaction;
  }
  bool HoldsItsNode() const override { return true; }
  // With neither choice asked for, no event would complete the objective, so it counts at once.
  void CountWhatIsThere() override {
    if (!ShowEnterPlayerName.Get() && !ShowFactionScreen.Get()) Count();
  }
  void Listen() override {
    // The old choices are emptied before the base sets out for the scene; only those asked for are
    // touched.
    if (ShowEnterPlayerName.Get()) Profile().Identity.Player.PlayerName.clear();
    if (ShowFactionScreen.Get()) Profile().Identity.FactionID.clear();
    PlayerSetupObjective::Listen();
  }

  void PlayerProfileEventHandler_OnPlayerNameChanged(std::string) override {
    enterPlayerNameCompleted_ = true;
    TryComplete();
  }
  void PlayerProfileEventHandler_OnPlayerFactionChanged(FactionData*) override {
    factionScreenCompleted_ = true;
    TryComplete();
  }
  void TryComplete() {
    // An optional objective lets the graph go on at the first choice; the count below still waits
    // for the rest.
    if (Objective().IsOptional) EndAction();
    if (ShowEnterPlayerName.Get() && !enterPlayerNameCompleted_) return;
    // With both asked for and the name given first, the faction is still missing here and nothing
    // counts; the faction event then counts. With only the name asked for, the name event is
    // enough. The order of the two choices does not matter.
    if (!ShowFactionScreen.Get() || factionScreenCompleted_) Count();
  }

  Engine::Task<> StandInForPlayer() override {
    // Supplies only what was asked for, the name first.
    if (ShowEnterPlayerName.Get()) GiveAnyName();
    if (ShowFactionScreen.Get()) co_await JoinAnyFaction();
  }

  Engine::GraphParameter<bool> ShowEnterPlayerName = false, ShowFactionScreen = false;
  bool enterPlayerNameCompleted_ = false, factionScreenCompleted_ = false;
};

const Engine::Described<PlayerSetupObjective> playerSetupObjectiveClass("Game.PlayerSetupObjective");
const Engine::Described<QuestObjectiveEnterPlayerNameScreen> enterPlayerNameClass(
    "Game.QuestObjectiveEnterPlayerNameScreen");
const Engine::Described<QuestObjectiveChooseFactionScreen> chooseFactionClass("Game.QuestObjectiveChooseFactionScreen");
const Engine::Described<QuestObjectiveChoosePlayerNameAndOrFaction> chooseNameAndOrFactionClass(
    "Game.QuestObjectiveChoosePlayerNameAndOrFaction");

}  // namespace
}  // namespace Game
