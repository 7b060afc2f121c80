#include "engine/base/find.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/scene.h"
#include "engine/ui/events/event_system.h"
#include "game/core/async/more_async.h"
#include "game/loading/asset_loader.h"
#include "game/loading/loading_scene.h"
#include "game/network/live/net_live_content.h"
#include "game/network/net_manager.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/quests/quest_manager.h"
#include "game/quests/quest_node.h"

namespace Game {

void QuestManager::StartQuestFSM() {
  if (!isInitialized_) return;
  isReady_ = true;
  StartQuestWithFSM();
}

// The quests of events get their graphs when the events have come. The next check, which may end quests, waits until
// all run, for some count the others.
void QuestManager::StartQuestWithFSM() {
  checkQuestTime_ = checkQuestsInterval;
  if (auto* net = FindNet()) net->LiveContent.FetchEvents();
  CheckForQuestRequirement();
  for (const Quest& quest : GetStartedQuest()) {
    if (quest->Data() && !quest->IsEvent()) StartQuest(quest->QuestID, /*startFSM=*/true);
  }
}

void QuestManager::StopAllFSM(bool destroy) {
  if (!isInitialized_) return;
  for (const auto& [id, node] : NodeMap(started_)) destroy ? node->DestroyOwner() : node->Stop();
  isReady_ = false;
}

Engine::Task<> QuestManager::StartAllFSM(bool force) {
  if (force) isReady_ = true;
  if (!isInitialized_ || !isReady_) co_return;
  const Engine::Ref<Engine::EventSystem> touches = Engine::EventSystem::Current();
  if (touches) touches->SetEnabled(false);
  const Engine::ScopeExit takeTouchesAgain([touches] {
    if (touches) touches->SetEnabled(true);
  });
  StartQuestWithFSM();
  co_await Engine::Seconds{1};
}

void QuestManager::OnPaused(bool paused) {
  if (paused) return StopAllFSM(/*destroy=*/true);
  if (SceneChanger().IsInSplashScreen() || SceneChanger().IsLoading()) return;
  MoreAsync::FireAndForgetTask(StartAllFSM(/*force=*/true));
}

void QuestManager::SceneEventHandler_OnSceneLoaded(std::string sceneName) {
  if (sceneName == LoadingScene::SplashScene || sceneName == LoadingScene::MainScene) return;
  if (sceneName == LoadingScene::HomebaseScene) Profile().Outing.SetCurrentSpecificEncounter({});
  StartQuestFSM();
}

void QuestManager::StartQuest(const std::string& questID, bool startFSM) {
  if (const Node pending = pending_.ValueOr(questID, nullptr)) {
    if (!IsQuestStarted(questID)) started_.Set(questID, pending);
    pending_.Remove(questID);
  }
  const Node node = started_.ValueOr(questID, nullptr);
  if (!node) return;
  if (node->IsRoundOver && !node->IsRunning()) return CompletedQuest(questID);

  if (!node->FSMOwner) node->MakeOwner(Object());
  node->IsStartWanted |= startFSM;
  if (!node->FSM && !node->IsLoading) MoreAsync::FireAndForgetTask(LoadGraph(node));
  node->RunIfWanted();
}

// A node that is paused or reset meanwhile has lost its owner, and with it the wish to start.
Engine::Task<> QuestManager::LoadGraph(Node node) {
  if (const std::string address = node->GraphAddress(); !address.empty()) {
    node->IsLoading = true;
    const Engine::ScopeExit loaded([node] { node->IsLoading = false; });
    node->FSM = co_await AssetLoader::GetAsync<Engine::BehaviourGraph>(address, /*releaseAsset=*/false);
  }
  node->FSM ? node->RunIfWanted() : node->DestroyOwner();
}

void QuestManager::ForceStartQuest(const std::string& questID) {
  const Quest quest = Engine::FirstOrNone(Profile().Quests.Grimoire, questID, &QuestInstance::QuestID);
  if (!quest) return;
  ResetByForce(quest);
  quest->ForceRequirementsToComplete();
  quest->ForceCooldownTimerToComplete();
  quest->StartQuestProgress(/*force=*/false);  // one of a pool waits to be drawn
  StartQuest(questID, /*startFSM=*/true);
}

void QuestManager::QuestReadyToComplete(const std::string& questID) {
  if (const Quest quest = GetStartedQuest(questID)) quest->ReadyToCompleteQuest(/*autoComplete=*/false);
}

void QuestManager::CompletedQuest(std::string questID) {
  const Node node = started_.ValueOr(questID, nullptr);
  if (!node) return Engine::Log::Error("Try to complete quest with ID:[{0}] but not found in started quest !", questID);
  const Quest quest = node->QuestInstance;
  quest->ReadyToCompleteQuest(/*autoComplete=*/true);

  if (quest->IsBeingRepeatable()) {
    if (quest->IsReadyToClaim()) return;  // a reset would lose the reward: CloseRound follows the claim
    ResetByForce(quest);
  } else if (quest->IsCompleted() || quest->IsFailed()) {
    Forget(questID);
    completed_.Set(questID, node);
  } else {
    return Engine::Log::Error("Try to complete quest with ID:[{0}] current State:[{1}]", questID, quest->State);
  }

  if (auto* tracking = FindTracking()) tracking->TrackCompleteQuest(questID, "completed", "", "");
  UpdateFTUE();
  UpdateOnboarding();
  if (!quest->IsFTUE()) CheckForQuestRequirement();
}

// For a quest that comes back and has just ended. Its graph closes it, if that still runs.
Engine::Task<> QuestManager::CloseRound(Node node) {
  node->IsRoundOver = true;
  co_await Engine::EndOfFrame{};  // the quest resets itself once all have heard of its end
  const std::string& id = node->QuestInstance->QuestID;
  if (started_.ValueOr(id, nullptr) == node && !node->IsRunning()) CompletedQuest(id);
}

}  // namespace Game
