#pragma once

#include <memory>

#include "engine/base/event.h"
#include "game/core/events/localization_event_dispatcher.h"
#include "game/profile/quests/objective_instance_data.h"

namespace Engine {
class Value;
}

namespace Game {

GAME_ENUM(EObjectiveState, NotStarted, Started, Completed, Failed)

// One step of a quest, with a counter: craft three axes, talk to somebody. A task of the quest's graph makes it and
// reports progress; the quest owns it, in a std::shared_ptr.
class ObjectiveInstance : public Event::ILocalizationEventHandler,
                          public std::enable_shared_from_this<ObjectiveInstance> {
 public:
  ObjectiveInstance();  // for one that is read from a document
  explicit ObjectiveInstance(const ObjectiveInstanceData& record);

  Engine::Event<std::shared_ptr<ObjectiveInstance>> onObjectiveUpdated;

  std::string ObjectiveID;  // the UID of its task
  EObjectiveType ObjectiveType = EObjectiveType::None;
  std::string QuestID;
  Engine::Ref<IObjectiveTask> ActionTaskObjective;
  bool IsOptional = false;  // it doesn't hold its quest back
  TimerDuration Timer;

  // Progress
  EObjectiveState State = EObjectiveState::NotStarted;
  int Count = 0;
  int AmountRequired = 1;
  virtual int ProgressCount() const { return Count; }
  virtual void SetProgressCount(int count) { Count = count; }
  float Progress() const;
  std::string ProgressText() const;                        // "2 / 3"
  bool HasProgress() const { return AmountRequired > 1; }  // a counter is worth showing
  bool IsStarted() const { return State == EObjectiveState::Started; }
  bool IsCompleted() const { return State == EObjectiveState::Completed; }
  bool IsFailed() const { return State == EObjectiveState::Failed; }

  bool StartObjective(int count);  // false when it was started before
  // Counts the amount, or fails the objective. Only a started one listens.
  virtual void UpdateObjective(int amount, bool success, bool autoComplete);
  virtual void Reset(bool autoStart);
  virtual void DebugForceComplete();

  // What the player reads
  bool IsVisible = false;
  bool ShowCompleteNotification = false;
  std::string DescriptionID;
  std::vector<std::string> ObjectiveKeyWordID;  // fill the places of the description; tasks compare events with them
  std::vector<std::string> LocalizedObjectiveKeyWord;
  bool HasDescription() const { return !DescriptionID.empty(); }
  std::string LocalizedDescription() const;  // empty when the keywords don't suit it

  std::string Redirection;  // where its button leads
  std::string RedirectionButtonTextID;
  bool HasRedirection() const { return !Redirection.empty(); }
  std::string RedirectionButtonTextLocalized() const;

  static void Describe(Engine::ClassDescription<ObjectiveInstance>& about);

 protected:
  void Complete();
  void TellUpdated() { onObjectiveUpdated.Raise(shared_from_this()); }

 private:
  void InstanceDeserialized(const Engine::Value&) { LocalizeKeywords(); }
  void LocalizationEventHandler_OnLanguageChanged(std::string) override { LocalizeKeywords(); }
  void LocalizeKeywords();
};

inline std::string ToText(const ObjectiveInstance& objective) {
  return objective.ObjectiveID;
}

}  // namespace Game
