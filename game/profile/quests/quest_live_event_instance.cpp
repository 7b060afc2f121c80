#include "game/profile/quests/quest_live_event_instance.h"

#include "engine/reflect/description.h"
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
  } else if (!BindToKnownEvent()) {
    return;
  }
  StartQuest();
  Event::QuestEventDispatcher::Register(*this);
}

bool QuestLiveEventInstance::BindToKnownEvent() {
  return false;
}

void QuestLiveEventInstance::StartQuest() {
  Event::EncounterEventDispatcher::Register(*this);
}

// The journal shows it with one completed step.
void QuestLiveEventInstance::EncounterEventHandler_OnEncounterCompleted(std::shared_ptr<EncounterInstance> encounter) {
  if (!IsInProgress() || !encounter || encounter->EncounterID() != EventEncounterID) return;
  State = EQuestState::ReadyToClaimReward;
  objectives_.push_back(std::make_shared<ObjectiveInstance>());
  objectives_.back()->DebugForceComplete();
}

}  // namespace Game
