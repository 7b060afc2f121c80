/*
 * Reads two rows of text cells as task records and checks their types, their order and the lookup
 * by ID.
 */
#include "game/data/records/quests/task_data.h"

#include "game/data/tables/presentation_tables.h"
#include "table_fixture.h"

namespace Game {
namespace {

class TaskRecords : public TableFixture {};

TEST_F(TaskRecords, AreReadFromTheirTable) {
  Ship("TaskData", R"([
      {"ID": "FetchProfileTask", "Priority": "3", "DelayBeforeStart": "10", "DelayAfterEnd": "20",
       "DependsOn": "LoginTask", "type": "priority", "AutoComplete": "True"},
      {"ID": "FetchProfileTask", "type": "urgent"}])");
  Initialized();
  const Table<TaskData>& tasks = metaData_->Presentation.GetTasksTable();
  // Compares addresses: a second call must hand out the same table, not one built anew, or
  // references held to it would differ.
  EXPECT_EQ(&metaData_->Presentation.GetTasksTable(), &tasks);
  ASSERT_EQ(tasks.size(), 2u);
  EXPECT_EQ(tasks[0]->Priority(), 3);
  EXPECT_EQ(tasks[0]->DelayBeforeStart(), 10);
  EXPECT_EQ(tasks[0]->DelayAfterEnd(), 20);
  EXPECT_EQ(tasks[0]->DependsOn(), "LoginTask");
  EXPECT_EQ(tasks[0]->Type(), TaskType::priority);
  EXPECT_TRUE(tasks[0]->AutoComplete());
  EXPECT_EQ(tasks[1]->Type(), TaskType::continuous) << "an unknown kind leaves it as it was";
  // Both rows share an ID. They keep their places in the table, but the lookup finds the second.
  EXPECT_EQ(metaData_->Database.GetObjectAs<TaskData>("FetchProfileTask"), tasks[1]) << "the last one is indexed";
}

}  // namespace
}  // namespace Game
