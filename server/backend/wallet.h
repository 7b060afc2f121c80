#pragma once

#include "server/backend/call.h"

// The currencies of the call's player. An unknown one is refused.
namespace Server {

Backend::Amounts Balances(Call& call);  // without those that the player's game has yet to tell
void SetBalance(Call& call, const std::string& currency, int32_t amount);
void Credit(Call& call, const std::string& currency, int32_t amount);  // up to the most that the game can count
void Debit(Call& call, const std::string& currency, int32_t amount);   // refuses more than there is
void CheckFunds(Call& call, const std::string& currency, int32_t amount);

}  // namespace Server
