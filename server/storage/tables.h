#pragma once

#include <span>

#include "server/storage/database.h"

namespace Server {

// What brings the tables from one state to the next: all of it happens, or nothing.
using TableStep = std::span<const Sql>;
std::span<const TableStep> TableSteps();

// The database has taken steps that this program doesn't know.
struct TablesAreNewer : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Takes the steps that the database lacks.
void BringTablesUpToDate(Database& database, std::span<const TableStep> steps = TableSteps());

}  // namespace Server
