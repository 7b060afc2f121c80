#pragma once

#include "server/backend/call.h"

// Each player has a score in each statistic. The leaderboard "X Summarized" has one entry, the sum of all scores in X;
// "Faction Summarized" has one for each faction.
namespace Server {

void AddScore(Call& call, const std::string& statistic, int32_t gain);
void SetScore(Call& call, const std::string& statistic, int32_t score);
int32_t TotalScore(Call& call, const std::string& statistic);

// For the rounds that have just ended, once, to who has taken part: the prize of his rank, and the milestones that he
// hasn't claimed. They arrive as gifts in the inventory.
void DeliverPrizes(Call& call);

}  // namespace Server
