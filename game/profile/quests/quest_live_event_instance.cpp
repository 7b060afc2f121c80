#include "game/profile/quests/quest_live_event_instance.h"

#include "engine/reflect/description.h"
#include "game/network/live/live_event.h"
#include "game/network/live/net_live_content.h"
#include "game/network/net_manager.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/quests/objective_instance.h"

namespace Game {

static const Engine::Described<QuestLiveEventInstance> questLiveEventInstanceClass("Game.QuestLiveEventInstance");

void QuestLiveEventInstance::Describe(Engine::ClassDescription<QuestLiveEventInstance>& about) {
  about.Base<QuestInstance>();
}

void QuestLiveEventInstance::Initialize(QuestData* data) {
  if (data) {
    QuestID = data->ID();
    Category = data->Category();
  } else {
    BindToKnownEvent();
  }
  StartQuest();
  Event::QuestEventDispatcher::Register(*this);
}

// The server may tell of its event later than the quest is loaded. The quest manager binds it then.
void QuestLiveEventInstance::BindToKnownEvent() {
  NetManager* net = FindNet();
  if (!net) return;
  if (net->LiveContent.Events().empty()) net->LiveContent.FetchEventsLocally();
  const std::shared_ptr<QuestData> row = FindTierRow(net->LiveContent.WorldMapEvents(), QuestID);
  if (!row) return;
  row->SetID(QuestID);
  UpdateQuest(row);
}

// "Tier1" is contained in the identifier of a quest of "Tier10" too.
std::shared_ptr<QuestData> QuestLiveEventInstance::FindTierRow(std::span<const std::shared_ptr<LiveEvent>> events,
                                                               const std::string& questID) {
  std::shared_ptr<QuestData> longest;
  for (const auto& event : events) {
    for (const EventTier& tier : event->EventTiers) {
      if (!tier.QuestData) continue;
      const std::string& rowID = tier.QuestData->ID();
      if (questID == event->QuestID + rowID + "-" + event->From) return tier.QuestData;
      const bool isContained = !rowID.empty() && questID.find(rowID) != std::string::npos;
      if (isContained && (!longest || rowID.size() > longest->ID().size())) longest = tier.QuestData;
    }
  }
  return longest;
}

void QuestLiveEventInstance::StartQuest() {
  Event::EncounterEventDispatcher::Register(*this);
}

// What its graph still asks for is done too, or the quest would outlast its claim. The journal shows it with one
// completed step.
void QuestLiveEventInstance::EncounterEventHandler_OnEncounterCompleted(Encounter encounter) {
  if (!IsInProgress() || !encounter || encounter->EncounterID() != EventEncounterID) return;
  State = EQuestState::ReadyToClaimReward;
  ForceRequiredObjectives();
  objectives_.push_back(std::make_shared<ObjectiveInstance>());
  objectives_.back()->DebugForceComplete();
}

}  // namespace Game
