/*
 * Checks on both databases how existing tables are brought up to date: their data stays, a step
 * that fails leaves no trace, and tables of a newer server are refused. StepsWith plays the later
 * server by adding a step to the real ones.
 */
#include "server/storage/tables.h"

#include "test_database.h"

namespace Server {
namespace {

class Tables : public OnBothDatabases {
 protected:
  static std::vector<TableStep> StepsWith(TableStep further) {
    std::vector<TableStep> steps(TableSteps().begin(), TableSteps().end());
    steps.push_back(further);
    return steps;
  }
};
RUN_ON_BOTH_DATABASES(Tables);

constexpr Sql newColumn[] = {"ALTER TABLE balances ADD COLUMN reserved BIGINT NOT NULL DEFAULT 3"};
// The second statement fails after the first has succeeded, so a step that isn't undone would
// leave the column behind.
constexpr Sql newColumnAndFault[] = {newColumn[0], "UPDATE balances SET nothing = 1"};

TEST_P(Tables, OfADatabaseWithoutANumberAreTakenUpWithTheirData) {
  const auto database = OpenDatabase();
  for (const Sql& definition : TableSteps().front()) database->Run(definition);
  database->Run("INSERT INTO balances VALUES ('ann', 'HC', 7)");
  BringTablesUpToDate(*database);
  // A second start must skip the step, as adding the column twice would fail. 7 + 3 gives 10.
  for (int start = 0; start < 2; ++start) BringTablesUpToDate(*database, StepsWith(newColumn));
  EXPECT_EQ(database->Number("SELECT amount + reserved FROM balances WHERE player = 'ann'"), 10);
}

TEST_P(Tables, ChangeByWholeSteps) {
  const auto database = OpenDatabase();
  EXPECT_THROW(BringTablesUpToDate(*database, StepsWith(newColumnAndFault)), DatabaseError);
  EXPECT_THROW(database->Run("SELECT reserved FROM balances"), DatabaseError);
  BringTablesUpToDate(*database, StepsWith(newColumn));
  EXPECT_EQ(database->Run("SELECT reserved FROM balances").size(), 0u);
}

TEST_P(Tables, OfANewerServerAreRefused) {
  BringTablesUpToDate(*OpenDatabase(), StepsWith(newColumn));
  EXPECT_THROW(StartServer(), TablesAreNewer);
}

}  // namespace
}  // namespace Server
