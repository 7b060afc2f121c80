#pragma once

#include "server/backend/call.h"

// A claim is the right of the call's player to buy one bundle from the store of rewards, once. It counts as claimed
// from that purchase on, whether or not the game then says that it has finished.
namespace Server {

// A ladder is what has milestones: a faction's track in one season, one round of a leaderboard.
struct Milestone {
  std::string Ladder;
  std::string Id;
};

// Holds the player's claims still for the rest of the call. Who decides by them what he changes does it before he
// reads.
void LockClaims(Call& call);

bool OpenClaim(Call& call, const Milestone& milestone, const std::string& bundle);  // false when it was claimed
void CheckOpenClaim(Call& call, const std::string& bundle);
void TakeClaim(Call& call, const std::string& bundle);  // refuses when none is open

void DeliverGift(Call& call, const Milestone& milestone, const std::string& gift);  // unless he has claimed it

bool IsClaimed(Call& call, const Milestone& milestone);
bool HasBegunClaim(Call& call, const Milestone& milestone);  // also one that is still open
int32_t CountClaimed(Call& call, const std::string& ladder);
void ForgetClaims(Call& call, const std::string& ladder);

}  // namespace Server
