// Each tier of a live event that fits the player is a quest, for as long as the event is on.
#include "game/core/async/more_async.h"
#include "game/network/live/live_event_utils.h"
#include "game/network/live/net_live_content.h"
#include "game/network/net_manager.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_live_event_instance.h"
#include "game/quests/quest_manager.h"
#include "game/quests/quest_node.h"

namespace Game {

// The row takes the quest's identifier, which tells one window of the event from the next.
static std::string NameTierRow(const LiveEvent& event, QuestData& row) {
  const std::string window = "-" + event.From;
  if (!row.ID().ends_with(window)) row.SetID(event.QuestID + row.ID() + window);
  return row.ID();
}

void QuestManager::NetManager_OnEventsFetched() {
  if (isInitialized_ && isReady_) MoreAsync::FireAndForgetTask(FollowEvents(Net().LiveContent.Events()));
}

Engine::Task<> QuestManager::FollowEvents(std::vector<std::shared_ptr<LiveEvent>> events) {
  for (const auto& event : events) {
    for (const EventTier& tier : event->EventTiers) {
      if (tier.QuestData) co_await FollowTier(event.get(), &tier);
    }
  }
  const auto hasNoTier = [](const Quest& quest) { return quest->IsEvent() && quest->IsInvalid(); };
  if (std::erase_if(Profile().Quests.Grimoire, hasNoTier) > 0) Profile().MarkProfileAsChanged();
  UpdateTrackedQuests();
}

Engine::Task<> QuestManager::FollowTier(const LiveEvent* event, const EventTier* tier) {
  PlayerProfileComponent& profile = Profile();
  const std::string id = NameTierRow(*event, *tier->QuestData);
  const bool isOn = LiveEventUtils::IsEventActive(*event, profile, ServerClock::GetServerTime());
  Quest found = profile.Quests.GetQuest(EQuestCategory::Event, id);
  const bool isOpen = found || tier->IsEventTierForLevel(profile.Homebase.HQLevel());  // it outlasts the hall's growth
  if (isOn && isOpen && !FindNode(id)) {
    if (!found) found = profile.Quests.CreateGrimoire(*tier->QuestData);
    pending_.Set(id, std::make_shared<QuestNode>(found));
  }
  if (!found) co_return;

  const auto quest = std::dynamic_pointer_cast<QuestLiveEventInstance>(found);
  if (!quest) {
    Engine::Log::Error("QuestID:[{0}] is in category Event but it's not an QuestLiveEventInstance !", id);
    std::erase(profile.Quests.Grimoire, found);
    co_return;
  }
  quest->EventEncounterID = event->EncounterID;
  quest->UpdateQuest(tier->QuestData);
  ResetIfOutdated(quest);
  if (const Node node = FindNode(id)) node->FSMQuestData = tier->FSMQuestData;  // a reset has made a new node

  if (!isOn) {
    if (quest->IsReadyToClaim() && quest->IsAutoClaimOnTimerExpire()) {
      co_await profile.Quests.CompleteQuestTask(profile.CancellationToken(), quest, /*forceInbox=*/true);
    }
    std::erase(profile.Quests.Grimoire, found);
  } else if (!quest->IsCompleted()) {  // also one that waits for its claim: only its graph closes it
    if (!quest->IsActive()) quest->ReadyToStart(/*force=*/true);
    StartQuest(id, /*startFSM=*/true);
  }
}

}  // namespace Game
