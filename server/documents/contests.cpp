/*
 * Turns entries of the seasons and leaderboards into what the backend awards by. The base
 * Scheduled takes the dates, and the constructors add the rewards, asking the shop for the bundles
 * and items that they name. A refused entry throws out of the constructor, so no half-read contest
 * remains. Optional parts that are missing leave empty texts or lists.
 */
#include "server/documents/contests.h"

#include "engine/base/numbers.h"
#include "server/documents/shop.h"

namespace Server {

static Season::Faction ReadFaction(const CheckedJson& entry, const Shop& shop) {
  Season::Faction faction{entry["ID"].Name(), {}, {}};
  for (const CheckedJson& reward : entry["Rewards"].Elements()) {
    // The game claims by the place in the list, and looks for what it has claimed by the ID.
    if (reward["ID"].Integer() != std::ssize(faction.Milestones)) reward["ID"].Refuse("its place, from 0, is expected");
    // The size before this push is the ID just checked, so the third reward must have the ID 2.
    faction.Milestones.push_back(
        {shop.KnownReward(reward["RewardBundle"]), reward["Gift"] ? shop.KnownItem(reward["Gift"]) : ""});
  }
  for (const CheckedJson& reward : entry["WinningRewards"].Elements()) {
    faction.WinningRewards.push_back(shop.KnownReward(reward["RewardBundle"]));
  }
  return faction;
}

Season::Season(const CheckedJson& entry, const Shop& shop) : Scheduled(entry, "Start", "end") {
  if (!entry["end"]) entry["end"].Refuse("a date is expected");
  if (entry["BattlePass"]) BattlePass = shop.KnownItem(entry["BattlePass"]);
  for (const CheckedJson& faction : entry["Factions"].Elements()) Factions.push_back(ReadFaction(faction, shop));
  // Stands after the loop to catch both a missing list and an empty one.
  if (Factions.empty()) entry["Factions"].Refuse("a season needs a faction");
}

LeaderboardEvent::LeaderboardEvent(const CheckedJson& entry, const Shop& shop)
    : Scheduled(entry, "From", "To"), IsEnabled(!entry["Enabled"] || entry["Enabled"].Flag()) {
  const CheckedJson prize = entry["Prize"];
  // Without a prize the statistic stays empty, and the loops over claims and ranks have nothing to
  // do, as members of null are null.
  if (prize) Statistic = prize["LeaderboardId"].Name();
  for (const CheckedJson& statistic : entry["Counts"].Elements()) Counts.push_back(statistic.Name());
  Entry.erase("Counts");
  for (const CheckedJson& claim : prize["Claims"].Elements()) {
    // The document writes the score as a text, and it is read with 64 bits because it is the sum
    // of many players.
    const std::optional<int64_t> score = Engine::Parse<int64_t>(claim["To"].Text());
    if (!score) claim["To"].Refuse("the text of a number is expected");
    Milestones.push_back({claim["ID"].Name(), *score, shop.KnownReward(claim["ItemId"]),
                          claim["Gift"] ? shop.KnownItem(claim["Gift"]) : ""});
  }
  for (const CheckedJson& band : prize["Ranks"].Elements()) {
    // A band without a gift is skipped, and its ranks aren't checked then.
    if (band["Gift"]) Bands.push_back({band["From"].Integer(1), band["To"].Integer(1), shop.KnownItem(band["Gift"])});
  }
}

}  // namespace Server
