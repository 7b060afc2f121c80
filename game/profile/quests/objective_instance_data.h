#pragma once

#include <string>
#include <vector>

#include "engine/base/handle.h"
#include "game/data/enumerations/quest_enumerations.h"
#include "game/data/values/timer_duration.h"

namespace Engine {
class GameObject;
}

namespace Game {

// What a quest asks of the task in its graph that feeds an objective.
class IObjectiveTask : public virtual Engine::Referable {
 public:
  virtual bool IsInitialized() const = 0;
  virtual void Skip() = 0;                    // completes its objective and ends its node
  virtual std::string ClassName() const = 0;  // the full one, for the analytics
  // Whether it waits for particular things of a level, and this is one of them.
  virtual bool Seeks(const Engine::GameObject&) const { return false; }
};

// What an objective of a quest begins with, as its task in the quest's graph writes it down.
struct ObjectiveInstanceData {
  EObjectiveType ObjectiveType = EObjectiveType::None;
  std::string ObjectiveID;  // the UID of the task
  std::string QuestID;
  Engine::Ref<IObjectiveTask> ActionTaskObjective;

  int AmountRequired = 0;
  int Count = 0;        // reached already
  TimerDuration Timer;  // 0 for no limit
  bool IsOptional = false;
  bool SaveProgression = true;

  // Localisation keys
  std::string DescriptionID;
  std::vector<std::string> ObjectiveKeyWordID;  // fill the places of the description
  std::string RedirectionButtonTextID;

  std::string Redirection;  // where its button leads
  bool IsVisible = true;
  bool ShowCompleteNotification = true;
};

}  // namespace Game
