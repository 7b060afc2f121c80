/*
 * Stores private messages by target and number, and throws out the least deserving when there are
 * too many. Keep files a letter, then has MakeRoom trim first its target's box and then, if need
 * be, the whole store. MakeRoom ranks the letters by turns and erases those beyond the room.
 */
#include "server/realtime/letters.h"

#include <algorithm>
#include <span>
#include <string_view>

namespace Server {

static constexpr size_t mostForOne = 50;
static constexpr size_t mostAltogether = 20'000;  // fifty megabytes, if all are as long as they may be

void Letters::Keep(Letter letter) {
  const std::string target = letter.Message.Target;
  waiting_.emplace(std::pair(target, letter.Message.Number), std::move(letter));
  MakeRoom(For(target), mostForOne);
  // Trimming at 20,001 goes down to 15,000, so the costly ranking of all letters doesn't recur
  // with the next one.
  if (waiting_.size() > mostAltogether) MakeRoom(waiting_, mostAltogether * 3 / 4);
}

Letters::Box Letters::For(const std::string& player, int64_t lastNumber) const {
  return {waiting_.lower_bound({player, INT64_MIN}), waiting_.upper_bound({player, lastNumber})};
}

void Letters::ForgetOverdue(const std::string& player, double now) {
  const Box letters = For(player);
  for (Place next = letters.begin(); next != letters.end();) {
    // Steps on before the erasure, which invalidates the place of the erased letter.
    const Place letter = next++;
    if (letter->second.Due > 0 && letter->second.Due < now) waiting_.erase(letter);
  }
}

namespace {

struct Claim {
  Letters::Place letter;
  size_t turn = 0;
};

// The first of each owner stands before the second of any other.
void TakeTurns(std::vector<Claim>& claims, const auto& ownerOf) {
  std::map<std::string_view, size_t> turns;
  for (Claim& claim : claims) claim.turn = turns[ownerOf(claim.letter->second)]++;
  std::ranges::stable_sort(claims, {}, &Claim::turn);
}

}  // namespace

void Letters::MakeRoom(const Box& letters, size_t room) {
  std::vector<Claim> claims;
  for (auto letter = letters.begin(); letter != letters.end(); ++letter) claims.push_back({letter});
  if (claims.size() <= room) return;
  std::ranges::sort(claims, std::greater(), [](const Claim& claim) {
    return std::pair(claim.letter->second.IsExpected, claim.letter->second.Message.Number);
  });
  const auto sender = [](const Letter& letter) -> std::string_view { return letter.Message.Sender; };
  // The sort is stable, so the last ranking counts most: turn of the address, then of the sender,
  // then expected, then newest. With room for 2, address A's 5, 4, 3 and B's 1 rank 5, 1, 4, 3, so
  // 4 and 3 go.
  TakeTurns(claims, sender);
  TakeTurns(claims, [&](const Letter& letter) { return letter.Address.empty() ? sender(letter) : letter.Address; });
  for (const Claim& claim : std::span(claims).subspan(room)) waiting_.erase(claim.letter);
}

}  // namespace Server
