/*
 * Stores the named records that a player writes and shows them to him and, where they are public,
 * to others. UpdateUserData writes first and then measures everything the player has, so its
 * limits hold for old and new records together. Both reading operations go through VisibleRecords,
 * which decides what the asking player may see.
 */
#include "server/backend/player_data.h"

#include <map>

#include "server/backend/accounts.h"
#include "server/backend/operation.h"
#include "server/backend/trades.h"

namespace Server {

static constexpr int mostRecords = 100;
static constexpr int mostRecordBytes = 4 << 20;  // of one player together, so that they fit into an answer
static constexpr int mostPublicBytes = 2 * Backend::longestPublicRecord;

std::string OwnRecord(Call& call, const std::string& name) {
  const auto row =
      call.Database.Find("SELECT content FROM player_data WHERE player = $1 AND name = $2", call.Player, name);
  return row ? row->Text(0) : "";
}

static Backend::Done UpdateUserData(Call& call, const Backend::UpdateUserData& request) {
  const Refusal tooMuch(ErrorCode::LimitExceeded, "The player's records are too many or too large.");
  if (request.Data.size() > mostRecords) throw tooMuch;
  // Without the lock, two updates at once could each measure totals that lack the other's records,
  // and together pass the limits.
  call.Database.Lock("records " + call.Player);
  for (const auto& [name, content] : request.Data) {
    CheckName(name, "A record's key");
    if (request.Permission == Backend::Permission::Public && std::ssize(content) > Backend::longestPublicRecord) {
      throw tooMuch;
    }
    // Writing a record again also replaces its visibility: the request's one permission applies to
    // all records in it, so a public record becomes private when it is sent with a private one.
    call.Database.Run(R"(INSERT INTO player_data VALUES ($1, $2, $3, $4, $5)
                         ON CONFLICT (player, name) DO UPDATE SET is_public = $3, size = $4, content = $5)",
                      call.Player, name, request.Permission == Backend::Permission::Public, std::ssize(content),
                      content);
  }
  // Measured after the writes, so that a replaced record counts once, at its new size. A player
  // with 99 records may rewrite any of them but add just one name.
  const Row kept = *call.Database.Find(
      "SELECT COUNT(*), SUM(size), SUM(size * is_public) FROM player_data WHERE player = $1", call.Player);
  if (kept.Number(0) > mostRecords || kept.Number(1) > mostRecordBytes || kept.Number(2) > mostPublicBytes) {
    throw tooMuch;
  }
  return {};
}
static const Operation updateUserDataOperation(&UpdateUserData);

// A player writes his records as he likes. So others get the name of his account, which is his alone.
static Backend::Texts VisibleRecords(Call& call, const Backend::PlayerProfile& owner) {
  // The owner sees all his records; others see those that are public and not too long.
  std::map<std::string, std::string> sorted;  // the databases don't agree on the order of texts
  for (const Row& row : call.Database.Run(R"(SELECT name, content FROM player_data
                                             WHERE player = $1 AND (is_public = 1 AND size <= $3 OR $1 = $2))",
                                          owner.PlayerId, call.Player, Backend::longestPublicRecord)) {
    sorted[row.Text(0)] = row.Text(1);
  }
  const bool isKnown = !sorted.empty() || !owner.DisplayName.empty();
  // This overwrites a "Name" record that the owner wrote himself. He still sees his own text when
  // he reads it. An owner with neither records nor a display name gets no entry, so that
  // GetUserData can answer with nothing.
  if (isKnown && owner.PlayerId != call.Player) sorted["Name"] = owner.DisplayName;
  Backend::Texts records;
  for (const auto& [name, content] : sorted) records[name] = content;
  return records;
}

static std::optional<Backend::Texts> GetUserData(Call& call, const Backend::GetUserData& request) {
  // The keeper's records come from elsewhere, so this is asked before any account is looked up. An
  // empty player id stands for the caller.
  if (IsKeeper(call, request.PlayerId)) return KeepersRecords(call);
  Backend::Texts records =
      VisibleRecords(call, AccountOf(call, request.PlayerId.empty() ? call.Player : request.PlayerId));
  return records.empty() ? std::nullopt : std::optional(std::move(records));
}
static const Operation getUserDataOperation(&GetUserData);

static Backend::GetPlayerCombinedInfo::Answer GetPlayerCombinedInfo(Call& call,
                                                                    const Backend::GetPlayerCombinedInfo& request) {
  const Backend::PlayerProfile account = AccountOf(call, request.PlayerId);
  return {account, VisibleRecords(call, account)};
}
static const Operation getPlayerCombinedInfoOperation(&GetPlayerCombinedInfo);

}  // namespace Server
