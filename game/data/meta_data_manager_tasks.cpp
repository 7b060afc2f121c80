/*
 * Gives the task table, looked up in the database at each call.
 */
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/task_data.h"

namespace Game {

const Table<TaskData>& MetaDataManagerComponent::GetTasksTable() {
  return *Database.GetTable<TaskData>("TaskData");
}

}  // namespace Game
