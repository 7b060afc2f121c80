/*
 * Holds the SQL that makes and alters the server's tables, as a list of steps, and takes those
 * that a database still lacks. BringTablesUpToDate gives each step a transaction of its own and
 * goes on until TakeNextStep finds none left. The progress is kept in the database, in
 * table_steps: its highest number is how many steps were taken, and so also the index of the next
 * one.
 */
#include "server/storage/tables.h"

#include "engine/base/text.h"

namespace Server {

// Times are milliseconds since 1970, flags 0 or 1. A "place" keeps the order in which rows came.
static constexpr Sql firstTables[] = {
    R"(CREATE TABLE IF NOT EXISTS accounts (
         id TEXT PRIMARY KEY, title TEXT NOT NULL, device_hash TEXT NOT NULL,
         display_name TEXT NOT NULL DEFAULT '', name_key TEXT UNIQUE,
         push_token TEXT, base_location TEXT, draw_memory TEXT,
         UNIQUE (title, device_hash)))",
    R"(CREATE TABLE IF NOT EXISTS tickets (
         hash TEXT PRIMARY KEY, player TEXT NOT NULL, title TEXT NOT NULL, purpose TEXT NOT NULL,
         expires_at BIGINT NOT NULL))",
    "CREATE INDEX IF NOT EXISTS tickets_of_player ON tickets (player)",
    R"(CREATE TABLE IF NOT EXISTS player_data (
         player TEXT NOT NULL, name TEXT NOT NULL, is_public BIGINT NOT NULL, size BIGINT NOT NULL,
         content TEXT NOT NULL, PRIMARY KEY (player, name)))",
    R"(CREATE TABLE IF NOT EXISTS balances (
         player TEXT NOT NULL, currency TEXT NOT NULL, amount BIGINT NOT NULL CHECK (amount >= 0),
         PRIMARY KEY (player, currency)))",
    R"(CREATE TABLE IF NOT EXISTS items (
         id TEXT PRIMARY KEY, player TEXT NOT NULL, place BIGINT NOT NULL, item TEXT NOT NULL,
         is_consumable BIGINT NOT NULL, uses BIGINT NOT NULL, bundle_parent TEXT NOT NULL,
         level BIGINT NOT NULL DEFAULT 0, expires_at BIGINT NOT NULL))",
    "CREATE INDEX IF NOT EXISTS items_of_player ON items (player, place)",
    R"(CREATE TABLE IF NOT EXISTS orders (
         id TEXT PRIMARY KEY, player TEXT NOT NULL, store TEXT NOT NULL, items TEXT NOT NULL, prices TEXT NOT NULL,
         state TEXT NOT NULL, currency TEXT, started_at BIGINT NOT NULL))",
    "CREATE INDEX IF NOT EXISTS orders_of_player ON orders (player, started_at)",
    R"(CREATE TABLE IF NOT EXISTS receipts (
         player TEXT NOT NULL, receipt TEXT NOT NULL, place BIGINT NOT NULL, PRIMARY KEY (player, receipt)))",
    "CREATE INDEX IF NOT EXISTS receipts_by_place ON receipts (player, place)",
    R"(CREATE TABLE IF NOT EXISTS trades (
         id TEXT PRIMARY KEY, player TEXT NOT NULL, place BIGINT NOT NULL, instances TEXT NOT NULL,
         items TEXT NOT NULL, opened_at BIGINT NOT NULL))",
    "CREATE INDEX IF NOT EXISTS trades_of_player ON trades (player)",
    "CREATE TABLE IF NOT EXISTS friends (player TEXT NOT NULL, friend TEXT NOT NULL, PRIMARY KEY (player, friend))",
    "CREATE TABLE IF NOT EXISTS player_groups (id TEXT PRIMARY KEY, name TEXT NOT NULL)",
    R"(CREATE TABLE IF NOT EXISTS group_members (
         group_id TEXT NOT NULL, player TEXT NOT NULL, is_admin BIGINT NOT NULL, place BIGINT NOT NULL,
         PRIMARY KEY (group_id, player)))",
    "CREATE INDEX IF NOT EXISTS groups_of_player ON group_members (player)",
    "CREATE INDEX IF NOT EXISTS group_members_by_place ON group_members (place)",
    "CREATE TABLE IF NOT EXISTS group_consents (player TEXT PRIMARY KEY, group_id TEXT NOT NULL)",
    R"(CREATE TABLE IF NOT EXISTS scores (
         statistic TEXT NOT NULL, player TEXT NOT NULL, score BIGINT NOT NULL, PRIMARY KEY (statistic, player)))",
    "CREATE INDEX IF NOT EXISTS scores_by_rank ON scores (statistic, score DESC, player)",
    "CREATE INDEX IF NOT EXISTS scores_of_player ON scores (player)",
    R"(CREATE TABLE IF NOT EXISTS claims (
         player TEXT NOT NULL, ladder TEXT NOT NULL, milestone TEXT NOT NULL, bundle TEXT NOT NULL,
         is_taken BIGINT NOT NULL, PRIMARY KEY (player, ladder, milestone)))",
    R"(CREATE TABLE IF NOT EXISTS season_progress (
         player TEXT PRIMARY KEY, season TEXT NOT NULL, started_at BIGINT NOT NULL, faction TEXT,
         is_closed BIGINT NOT NULL))",
};

// SQLite can't add a column that is UNIQUE, so an index does it afterwards. Rows whose look is
// NULL don't collide in it, so any number of accounts can be without one.
static constexpr Sql looksOfNames[] = {
    "ALTER TABLE accounts ADD COLUMN look TEXT",
    "CREATE UNIQUE INDEX accounts_by_look ON accounts (look)",
};

// By which names look alike has changed since. The server notes anew what is missing.
static constexpr Sql outdatedLooks[] = {"UPDATE accounts SET look = NULL"};

// Of an order that is done, the items that it has granted.
static constexpr Sql grantsOfOrders[] = {
    "ALTER TABLE orders ADD COLUMN granted TEXT NOT NULL DEFAULT '[]'",
};

// Rows that are there already need a value for a NOT NULL column, so consents from before this
// step read as given at 0.
static constexpr Sql timesOfConsents[] = {
    "ALTER TABLE group_consents ADD COLUMN given_at BIGINT NOT NULL DEFAULT 0",
};

// A database remembers how many it has taken. So one that a server has run with stays as it is, and what changes is a
// further one at the end. The first also meets tables that are there already, in a database that knows no number.
static constexpr TableStep allSteps[] = {firstTables, looksOfNames, outdatedLooks, grantsOfOrders, timesOfConsents};

std::span<const TableStep> TableSteps() {
  return allSteps;
}

// Must run inside a transaction that holds the lock, or two servers could take the same step. True
// means that it took one and there may be more, false that nothing was missing.
static bool TakeNextStep(Database& database, std::span<const TableStep> steps) {
  database.Run("CREATE TABLE IF NOT EXISTS table_steps (number BIGINT PRIMARY KEY)");
  // In an empty table MAX gives NULL, which becomes 0: no step taken yet.
  const int64_t taken = database.Number("SELECT COALESCE(MAX(number), 0) FROM table_steps");
  // With five steps known, a database at 6 is refused before any of its other tables is touched.
  if (taken > std::ssize(steps)) {
    throw TablesAreNewer(Engine::Format(
        "The database belongs to a newer version: its tables are at step {0}, and this program knows {1}.", taken,
        steps.size()));
  }
  if (taken == std::ssize(steps)) return false;
  // At 2 taken, this runs steps[2], the third one, and the line below notes 3.
  for (const Sql& change : steps[static_cast<size_t>(taken)]) database.Run(change);
  // In the same transaction as the changes, so that neither is kept without the other. Both SQLite
  // and PostgreSQL also roll back changes to tables.
  database.Run("INSERT INTO table_steps VALUES ($1)", taken + 1);
  return true;
}

void BringTablesUpToDate(Database& database, std::span<const TableStep> steps) {
  // A new database goes round six times for five steps: the last round only finds that nothing is
  // missing. If the third step fails, the first two stay, and the next start goes on from there.
  for (bool isBehind = true; isBehind;) {
    // Comes before Lock, since a lock lasts as long as its transaction.
    database.Begin();
    try {
      database.Lock("tables");  // several servers may start at once
      // Reads the number anew under the lock, as another server may have taken steps while this
      // one waited.
      isBehind = TakeNextStep(database, steps);
    } catch (...) {
      // TablesAreNewer comes through here too, so a newer database is left as it was found.
      database.RollBack();
      throw;
    }
    // Also ends the lock, so another server may take the next step. This one then sees that in its
    // next round.
    database.Commit();
  }
}

}  // namespace Server
