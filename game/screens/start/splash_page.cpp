/*
 * Runs the title: it puts the age gate, version and disconnect popups over it and starts the tasks
 * that lead on into the game. OnFrame polls the version and the connection, while a tap goes
 * through AdvanceNextStep. As long as IsFTUECompleted is false, such a tap only starts the quest
 * graphs; after that, ResumeGame chooses the place. The ways into a scene go through Leave, which
 * keeps the task in leaving_ so that IsLeaving can refuse further taps.
 */
#include "game/screens/start/splash_page.h"

#include "engine/animation/animator.h"
#include "engine/base/find.h"
#include "engine/device/browser.h"
#include "engine/ui/controls/button.h"
#include "game/core/async/more_async.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/settings_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/presentation_tables.h"
#include "game/loading/loading_scene.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/quests/quest_manager.h"
#include "game/screens/about/age_gate_popup.h"
#include "game/screens/start/version_check_popup.h"

namespace Game {
namespace {

void StartQuestGraphs() {
  if (QuestManager* quests = FindQuests()) quests->StartQuestFSM();
}

// Without a NetManager the backend doesn't count as gone, so a tap still works and no popup comes
// up.
bool IsBackendGone() {
  const NetManager* net = FindNet();
  return net && net->IsDisconnected();
}

std::string StartupEncounterOfFaction() {
  const FactionData* faction = Profile().Identity.Faction();
  return faction ? faction->StartupEncounter() : "";
}

// To where the player has left off. On the map he is as he was: wounds heal at home.
Engine::Task<> ResumeGame(float health) {
  PlayerProfileComponent& profile = Profile();
  std::string target = profile.Outing.CurrentSpecificEncounter();
  if (target.empty()) target = StartupEncounterOfFaction();

  // The target can name this scene instead of an encounter, so it is tested before the lookup. An
  // empty target, or one without a record, falls through to the homebase or the map.
  if (target == LoadingScene::EnterCharacterNameScene) {
    // Subscribed before the load is awaited, so that the event can't pass unheard.
    SceneChanger().OnSceneLoadedEvent.Subscribe<&StartQuestGraphs>();
    co_await SceneLoader().LoadEnterCharacterNameScene();
  } else if (EncounterData* encounter = target.empty() ? nullptr : MetaData().Encounters.GetEncounter(target)) {
    co_await profile.Routes.StartEncounter(profile.Places.CreateEncounter(*encounter),
                                           {.onEncounterStarted = &StartQuestGraphs});
  } else if (profile.Map.IsPlayerRespawnIntoHomebase()) {
    co_await SceneChanger().LoadHomeBase(/*force=*/false);
  } else {
    profile.Outing.PlayerHealthPercent = health;
    co_await profile.Routes.BackToWorldMap();
  }
}

// It is made only once for a profile.
Encounter FirstEncounter() {
  PlayerProfileComponent& profile = Profile();
  std::string id = StartupEncounterOfFaction();
  // The faction's encounter comes first; the row of the table counts only when the faction gives
  // none.
  if (const InitialSceneData* row = MetaData().Presentation.GetSceneToLoad(); id.empty() && row)
    id = row->EncounterID();
  if (id.empty()) return nullptr;

  // An encounter that the profile already has is used again. This comes before the flag is looked
  // at, so a return to the title finds the same one.
  if (const auto known = Engine::FirstOrNone(profile.Places.Encounters, id, &EncounterInstance::EncounterID)) {
    return known;
  }
  // The exchange sets the flag and gives its old value: the first call goes on to make the
  // encounter, and a later one that finds none known gets nothing.
  if (std::exchange(profile.Quests.FTUELevelStarted, true)) return nullptr;
  profile.MarkProfileAsChanged();
  EncounterData* record = MetaData().Encounters.GetEncounter(id);
  return record ? profile.Places.CreateEncounter(*record) : nullptr;
}

// The scene name is taken by value, since the page that holds SceneToLoad may be gone before the
// homebase is loaded.
Engine::Task<> LoadInTurn(bool homebase, std::string actionScene) {
  if (homebase) co_await SceneChanger().LoadHomeBase(/*force=*/false);
  if (!actionScene.empty()) co_await SceneChanger().LoadActionTask({}, actionScene);
}

}  // namespace

void SplashPage::OnCreated() {
  if (SoundManager* sound = FindGameSound()) sound->UpdateSoundMenu(MenuSound::Splash);
  VersionCheckPopup->Object().SetActive(false);
  if (AgeGatePopup) AgeGatePopup->Object().SetActive(false);
  TapToStart->Clicked.Subscribe<&SplashPage::AdvanceNextStep>(*this);
}

void SplashPage::OnStarted() {
  if (auto* net = FindNet()) {
    net->Configuration.OnUpgradeRequired.Subscribe<&SplashPage::CheckVersionAvailibility>(*this);
  }
  // No quest graph is to run on under the title; StartQuestGraphs sets them going again.
  if (QuestManager* quests = FindQuests()) quests->StopAllFSM(/*destroy=*/true);
  if (!AgeGatePopup || Profile().Identity.SawAgeGate) return;

  AgeGatePopup->AgeGateClose.Subscribe<&SplashPage::OnAgeGateClose>(*this);
  AgeGatePopup->Object().SetActive(true);
  // The animators stand still until OnAgeGateClose turns them on.
  PlayAnimations(false);
}

void SplashPage::PlayAnimations(bool playing) {
  for (const auto& container : {AnimationContainer, TapToStartContainer}) {
    for (auto* animator : container->GetAllBelow<Engine::Animator>(Engine::GameObject::Which::All)) {
      animator->SetEnabled(playing);
    }
  }
}

void SplashPage::OnFrame() {
  const bool isPastGate = Profile().Identity.SawAgeGate;
  // Before the gate is passed, the check is left to OnUpgradeRequired. A popup that is already up
  // is polled all the same, so that it goes when the version is accepted after all.
  if (isPastGate || VersionCheckPopup->Object().IsActiveSelf()) CheckVersionAvailibility();
  if (isPastGate && IsBackendGone()) DisconnectedPopup->SetActive(true);
}

void SplashPage::CheckVersionAvailibility() {
  const NetManager* net = FindNet();
  const bool isRefused = net && !net->Configuration.IsVersionAvailable();
  // The popup's own active state serves as the memory. This is called frame after frame, and the
  // rest, Setup included, runs only when the answer has changed.
  if (isRefused == VersionCheckPopup->Object().IsActiveSelf()) return;

  TapToStartContainer->SetActive(!isRefused);
  // The age gate makes way for the refusal, and comes back after it if the player hasn't passed it
  // yet.
  if (AgeGatePopup && !Profile().Identity.SawAgeGate) AgeGatePopup->Object().SetActive(!isRefused);
  VersionCheckPopup->Object().SetActive(isRefused);
  if (isRefused) VersionCheckPopup->Setup(/*canBeSkip=*/false, WayToNewVersion(net->Configuration));
}

// Friends who run a server have no store.
std::function<void()> SplashPage::WayToNewVersion(const NetConfiguration& configuration) {
  // An empty function makes Setup hide the confirm button.
  if (configuration.IsServerOlder() || configuration.AndroidMarketURL.empty()) return {};
  return &OnUpgradeRequiredConfirmCallBack;
}

void SplashPage::OnUpgradeRequiredConfirmCallBack() {
  Engine::Browser::Open(Net().Configuration.AndroidMarketURL);
}

// A second tap must not make a second encounter, or lead elsewhere.
bool SplashPage::IsLeaving() const {
  // leaving_ covers the page's own way on until its task ends; IsLoading also covers a scene
  // change that was begun elsewhere.
  return !leaving_.IsCompleted() || SceneChanger().IsLoading();
}

void SplashPage::Leave(Engine::Task<> way) {
  leaving_ = way;
  MoreAsync::FireAndForgetTask(way);
}

void SplashPage::AdvanceNextStep() {
  if (IsBackendGone() || IsLeaving()) return;
  Profile().Outing.EndBrokenOffRun();  // a lost line or a long pause leads here out of any place
  // The stored health is set to full and the old value handed to ResumeGame, which puts it back
  // only on the way to the map. With 0.4 stored, he has 1 in the homebase and 0.4 on the map.
  const float health = std::exchange(Profile().Outing.PlayerHealthPercent, 1);
  Profile().Quests.IsFTUECompleted ? Leave(ResumeGame(health)) : StartQuestGraphs();
}

void SplashPage::StartFirstEncounter() {
  // No encounter, or one that is no longer active, leads to the homebase.
  const Encounter encounter = FirstEncounter();
  Leave(encounter && encounter->IsActive() ? Profile().Routes.StartEncounter(encounter)
                                           : SceneChanger().LoadHomeBase(/*force=*/false));
}

void SplashPage::LoadDefault() {
  Leave(LoadInTurn(LoadsHomebase, SceneToLoad));
}

}  // namespace Game
