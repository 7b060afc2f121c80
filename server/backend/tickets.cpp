/*
 * Gives out secrets and recognises them later, apart for the two purposes. Issue stores the
 * SHA-256 of the secret beside the player and the title, and Find hashes what it is shown in the
 * same way to look for that row. Find doesn't look at the clock: it also answers a ticket that has
 * run out while its row is there, and the caller has End to compare.
 */
#include "server/backend/tickets.h"

#include "engine/device/digest.h"

namespace Server {

// The game logs in again when its ticket has run out, and gets a new token for the rooms only then.
static constexpr std::chrono::days backendTicketLife{30};
// A day longer than the backend's, so that a token issued at the same login outlasts the ticket.
static constexpr std::chrono::days realtimeTicketLife{31};
static constexpr int ticketsPerPlayer = 64;

static std::string_view PurposeName(Ticket::Purpose purpose) {
  return purpose == Ticket::Purpose::Backend ? "backend" : "realtime";
}

std::string Ticket::Issue(Call& call, Purpose purpose) {
  // Leaves the 63 that end last, which makes 64 with the new one. Tickets for the other purpose
  // aren't counted.
  call.Database.Run(R"(DELETE FROM tickets WHERE player = $1 AND purpose = $2 AND hash NOT IN (
                         SELECT hash FROM tickets WHERE player = $1 AND purpose = $2 ORDER BY expires_at DESC LIMIT $3))",
                    call.Player, PurposeName(purpose), ticketsPerPlayer - 1);
  std::string secret = Engine::SecretText(32);
  const Engine::DateTime end = call.Now + (purpose == Purpose::Backend ? backendTicketLife : realtimeTicketLife);
  call.Database.Run("INSERT INTO tickets VALUES ($1, $2, $3, $4, $5)", Engine::Sha256Text(secret), call.Player,
                    call.Title, PurposeName(purpose), Engine::ToUnixMilliseconds(end));
  return secret;
}

std::optional<Ticket> Ticket::Find(Database& database, const std::string& secret, Purpose purpose) {
  const auto row = database.Find("SELECT player, title, expires_at FROM tickets WHERE hash = $1 AND purpose = $2",
                                 Engine::Sha256Text(secret), PurposeName(purpose));
  if (!row) return {};
  return Ticket{row->Text(0), row->Text(1), Engine::FromUnixMilliseconds(row->Number(2))};
}

}  // namespace Server
