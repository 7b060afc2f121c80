#pragma once

#include "engine/base/enumeration.h"
#include "game/loading/priority_task.h"

namespace Game {

// The start-up, and its steps in the order of their rows
class LoadingTask final : public ParentTask {
 public:
  static void Describe(Engine::ClassDescription<LoadingTask>& about);
};
class LoadingRemoteDataTask final : public PriorityTask {};  // the backend client connects
class LoadingProfileTask final : public PriorityTask {};     // the profile is loaded or made
class LoadingQuestsTask final : public PriorityTask {};      // the quest manager prepares the quests
class PrepareWorldTask final : public PriorityTask {};       // the quest manager again

class LoadingDataTask final : public PriorityTask {};
class LoadingWorldMapTask final : public PriorityTask {};

// The moves of the homebase's camera, one after the other
class FocusMomentsTask final : public ParentTask {
 public:
  static void Describe(Engine::ClassDescription<FocusMomentsTask>& about);
};

GAME_ENUM(WakeUpMethod, none, fadeIn, fadeOut, eyeOpen, eyeClose)

class WakeupTask final : public PriorityTask {
 public:
  WakeupTask(Game::WakeUpMethod wakeupMethod, float duration);

  float Duration;
  Game::WakeUpMethod WakeUpMethod() const;
};

}  // namespace Game
