#pragma once

#include "game/core/events/encounter_event_dispatcher.h"
#include "game/core/events/quest_event_dispatcher.h"
#include "game/profile/quests/quest_instance.h"

namespace Game {

// The quest of one tier of a live event: the player completes the event's encounter. Its row belongs to the event, and
// is given to it whenever the events have been fetched.
class QuestLiveEventInstance : public QuestInstance,
                               public Event::IQuestEventHandler,
                               public Event::IEncounterEventHandler {
 public:
  std::string EventEncounterID;  // not saved

  void Initialize(QuestData* data) override;
  void UpdateQuest(const std::shared_ptr<QuestData>& data) { AssignData(data); }
  void StartQuest();  // listens for its encounter

  static void Describe(Engine::ClassDescription<QuestLiveEventInstance>& about);

 private:
  void EncounterEventHandler_OnEncounterCompleted(std::shared_ptr<EncounterInstance> encounter) override;
  bool FindTier();
};

}  // namespace Game
