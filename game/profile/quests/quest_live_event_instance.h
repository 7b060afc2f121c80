#pragma once

#include <span>

#include "game/core/events/encounter_event_dispatcher.h"
#include "game/core/events/quest_event_dispatcher.h"
#include "game/profile/quests/quest_instance.h"

namespace Game {

struct LiveEvent;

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
  // The row of the tier that a saved quest of that identifier was made for; none when no event has it.
  static std::shared_ptr<QuestData> FindTierRow(std::span<const std::shared_ptr<LiveEvent>> events,
                                                const std::string& questID);

  static void Describe(Engine::ClassDescription<QuestLiveEventInstance>& about);

 private:
  void EncounterEventHandler_OnEncounterCompleted(Encounter encounter) override;
  void BindToKnownEvent();
};

}  // namespace Game
