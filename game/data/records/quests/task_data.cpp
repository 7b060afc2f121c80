/*
 * Describes to reflection the settings by which a loading task is run.
 */
#include "game/data/records/quests/task_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<TaskData> taskDataClass("Game.TaskData");

// The key "type" starts with a small letter, unlike its neighbours, and must stay so to match the
// data.
void TaskData::Describe(Engine::ClassDescription<TaskData>& about) {
  about.Base<OverridableData>()
      .Field<&TaskData::priority_>("Priority")
      .Field<&TaskData::delayBeforeStart_>("DelayBeforeStart")
      .Field<&TaskData::delayAfterEnd_>("DelayAfterEnd")
      .Field<&TaskData::dependsOn_>("DependsOn")
      .Field<&TaskData::type_>("type")
      .Field<&TaskData::autoComplete_>("AutoComplete");
}

}  // namespace Game
