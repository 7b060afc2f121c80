/*
 * Reads and changes what a player has of the currencies that the shop lists, one row for each that
 * has been set or credited. Where purses are asked for, a missing row means "not told yet", and
 * Credit and Debit refuse until SetBalance has written it; elsewhere it means 0. CheckFunds
 * reserves nothing, so a Debit after it can still be refused.
 */
#include "server/backend/wallet.h"

namespace Server {

static void CheckCurrency(const Call& call, const std::string& currency) {
  if (!call.Documents.Shop.StartingBalances().Contains(currency)) {
    throw Refusal(ErrorCode::NotFound, "There is no such currency.");
  }
}

static void CheckPurse(Call& call, const std::string& currency) {
  CheckCurrency(call, currency);
  if (call.Documents.AsksForPurses && !Balances(call).Contains(currency)) {
    throw Refusal(ErrorCode::NotAllowed, "The player has yet to tell how much he has.");
  }
}

static Refusal LackOf(const std::string& currency) {
  return {ErrorCode::InsufficientFunds, "There isn't enough of " + currency + "."};
}

Backend::Amounts Balances(Call& call) {
  Backend::Amounts balances;
  const Backend::Amounts& known = call.Documents.Shop.StartingBalances();
  for (const auto& [currency, start] : known) {
    // Left out when purses are asked for, so that CheckPurse can tell an untold balance from one
    // of 0.
    if (!call.Documents.AsksForPurses) balances[currency] = 0;
  }
  for (const Row& row : call.Database.Run("SELECT currency, amount FROM balances WHERE player = $1", call.Player)) {
    // Rows of a currency that the shop no longer lists are passed over.
    if (known.Contains(row.Text(0))) balances[row.Text(0)] = row.Integer(1);
  }
  return balances;
}

void SetBalance(Call& call, const std::string& currency, int32_t amount) {
  CheckCurrency(call, currency);
  call.Database.Run("INSERT INTO balances VALUES ($1, $2, $3) ON CONFLICT (player, currency) DO UPDATE SET amount = $3",
                    call.Player, currency, amount);
}

void Credit(Call& call, const std::string& currency, int32_t amount) {
  CheckPurse(call, currency);
  // Without a row the amount becomes the balance. With one, the sum stops at INT32_MAX: 2147483640
  // and 10 give 2147483647.
  call.Database.Run(R"(INSERT INTO balances VALUES ($1, $2, $3) ON CONFLICT (player, currency) DO UPDATE
                       SET amount = CASE WHEN balances.amount + $3 > $4 THEN $4 ELSE balances.amount + $3 END)",
                    call.Player, currency, amount, INT32_MAX);
}

// One statement decides and takes: of two that race, the second sees what the first has left.
void Debit(Call& call, const std::string& currency, int32_t amount) {
  CheckPurse(call, currency);
  // A player without a row can still take 0; the UPDATE would find nothing and report a lack.
  if (amount == 0) return;
  const auto taken = call.Database.Find(
      "UPDATE balances SET amount = amount - $3 WHERE player = $1 AND currency = $2 AND amount >= $3 RETURNING amount",
      call.Player, currency, amount);
  if (!taken) throw LackOf(currency);
}

void CheckFunds(Call& call, const std::string& currency, int32_t amount) {
  // A currency that Balances leaves out counts as 0.
  if (Balances(call).ValueOr(currency, 0) < amount) throw LackOf(currency);
}

}  // namespace Server
