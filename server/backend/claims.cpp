/*
 * Keeps the claims of the call's player as rows that are first open, with is_taken 0, and then
 * taken, with 1. OpenClaim makes an open row, TakeClaim turns it, and ForgetClaims removes both
 * kinds for one ladder. DeliverGift goes the whole way in a single call.
 */
#include "server/backend/claims.h"

#include "server/backend/inventory.h"

namespace Server {

static Refusal NoClaimTo(const std::string& bundle) {
  return {ErrorCode::NotAllowed, "The player has no claim to " + bundle + "."};
}

void LockClaims(Call& call) {
  call.Database.Lock("claims " + call.Player);
}

// An order names only the bundle, so of the milestones that share one, only the latest is open.
bool OpenClaim(Call& call, const Milestone& milestone, const std::string& bundle) {
  LockClaims(call);
  // Taken rows stay. If one of them conflicts with the insert below, no row comes back and the
  // result is false.
  call.Database.Run(R"(DELETE FROM claims WHERE player = $1 AND is_taken = 0
                       AND (bundle = $4 OR (ladder = $2 AND milestone = $3)))",
                    call.Player, milestone.Ladder, milestone.Id, bundle);
  return call.Database
      .Find("INSERT INTO claims VALUES ($1, $2, $3, $4, 0) ON CONFLICT DO NOTHING RETURNING bundle", call.Player,
            milestone.Ladder, milestone.Id, bundle)
      .has_value();
}

// Only looks, without the lock, so TakeClaim must still decide.
void CheckOpenClaim(Call& call, const std::string& bundle) {
  if (!call.Database.Find("SELECT bundle FROM claims WHERE player = $1 AND bundle = $2 AND is_taken = 0", call.Player,
                          bundle)) {
    throw NoClaimTo(bundle);
  }
}

void TakeClaim(Call& call, const std::string& bundle) {
  LockClaims(call);
  // Check and change are one statement, so a second attempt finds no open row and is refused.
  if (!call.Database.Find(
          "UPDATE claims SET is_taken = 1 WHERE player = $1 AND bundle = $2 AND is_taken = 0 RETURNING bundle",
          call.Player, bundle)) {
    throw NoClaimTo(bundle);
  }
}

void DeliverGift(Call& call, const Milestone& milestone, const std::string& gift) {
  // IsClaimed is asked first because OpenClaim deletes other open claims to the same bundle, even
  // when it then returns false.
  if (gift.empty() || IsClaimed(call, milestone) || !OpenClaim(call, milestone, gift)) return;
  TakeClaim(call, gift);
  Grant(call, gift);
}

bool IsClaimed(Call& call, const Milestone& milestone) {
  return call.Database
      .Find("SELECT bundle FROM claims WHERE player = $1 AND ladder = $2 AND milestone = $3 AND is_taken = 1",
            call.Player, milestone.Ladder, milestone.Id)
      .has_value();
}

bool HasBegunClaim(Call& call, const Milestone& milestone) {
  return call.Database
      .Find("SELECT bundle FROM claims WHERE player = $1 AND ladder = $2 AND milestone = $3", call.Player,
            milestone.Ladder, milestone.Id)
      .has_value();
}

int32_t CountClaimed(Call& call, const std::string& ladder) {
  // COUNT gives a row even when nothing matches, so the result needs no check.
  return call.Database
      .Find("SELECT COUNT(*) FROM claims WHERE player = $1 AND ladder = $2 AND is_taken = 1", call.Player, ladder)
      ->Integer(0);
}

// Taken claims go too, so the ladder's milestones can be claimed anew.
void ForgetClaims(Call& call, const std::string& ladder) {
  call.Database.Run("DELETE FROM claims WHERE player = $1 AND ladder = $2", call.Player, ladder);
}

}  // namespace Server
