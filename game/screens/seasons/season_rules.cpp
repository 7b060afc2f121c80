/*
 * Works out the figures and decisions that the season's screens share: how far a ladder is
 * reached, which faction the pass serves, and how the factions stand. The functions keep no state
 * of their own and judge by the records they are given. FetchStandings just sends the request; the
 * answer goes to the listeners of OnLeaderboardFetched.
 */
#include "game/screens/seasons/season_rules.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "game/core/dates/date_time_extentions.h"
#include "game/core/localization/localization_manager.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/profile/clock/server_clock.h"
#include "game/screens/shop/offers.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/screen_params.h"

namespace Game::Seasons {

// Finds the first free tier that is unclaimed. With a claimed free tier, an open pass tier and an
// open free tier the result is 2, so the pass tier at 1 counts as reached. If only pass tiers are
// open, the last index is returned; an empty ladder gives 0.
int ReachedIndex(std::span<const Tier> tiers) {
  const auto next =
      std::ranges::find_if(tiers, [](const Tier& tier) { return !tier->isClaimed && !tier->needBattlePass; });
  if (next != tiers.end()) return static_cast<int>(next - tiers.begin());
  return std::ranges::all_of(tiers, &UI::SeasonMilestoneData::isClaimed) ? 0 : static_cast<int>(tiers.size()) - 1;
}

static bool HasUsedPassOn(const std::vector<Tier>& tiers) {
  return std::ranges::any_of(tiers, [](const Tier& tier) { return tier->needBattlePass && tier->isClaimed; });
}

// A bought pass fits any faction until a pass tier is claimed; from then on it fits a ladder with
// such a claim.
bool HasPassFor(const std::string& factionId, const UI::SeasonData& season, const UI::SeasonPlayerData& player) {
  if (!player.BattlePassBought) return false;
  return HasUsedPassOn(season.SeasonMilestoneData.ValueOr(factionId, {})) ||
         std::ranges::none_of(season.SeasonMilestoneData, &HasUsedPassOn,
                              [](const auto& ladder) { return ladder.second; });
}

// A tier that is no bundle has exactly one guaranteed item, and its card relies on that when it
// takes the front one.
bool IsBundle(const UI::SeasonMilestoneData& tier) {
  return tier.GuaranteeItems().size() != 1 || !tier.PossibleItems().empty() || tier.HasGacha() || tier.showAsBundle;
}

void FetchStandings() {
  constexpr int mostFactions = 6;
  Net().Leaderboards.FetchLeaderboard(factionBoard, 0, mostFactions);
}

int TotalScore(Standings standings) {
  return std::transform_reduce(standings.begin(), standings.end(), 0, std::plus(),
                               [](const Backend::LeaderboardEntry& entry) { return entry.Value; });
}

std::optional<std::string> ShareOf(const std::string& factionId, Standings standings) {
  const auto own = std::ranges::find(standings, Engine::ToLower(factionId),
                                     [](const auto& entry) { return Engine::ToLower(entry.DisplayName); });
  if (own == standings.end()) return std::nullopt;
  const int total = TotalScore(standings);
  // Rounds to two decimals: 1 of 3 points gives 3333 hundredths, so 33.33. A total of 0 gives 0
  // instead of a division by zero.
  const double hundredths = total == 0 ? 0 : std::nearbyint(10000.0 * own->Value / total);
  return LocalizationManager::LocalizeShortNumber(static_cast<float>(hundredths / 100)) + "%";
}

std::string WinnerOf(Standings standings) {
  const auto best = std::ranges::max_element(standings, {}, &Backend::LeaderboardEntry::Value);
  return best == standings.end() ? "" : Engine::ToLower(best->DisplayName);
}

Engine::Color ColorOf(const FactionData& faction) {
  const std::string& color = faction.Color();
  // A colour that cannot be parsed falls back to the default one.
  return Engine::ParseColor(color.starts_with('#') ? color : "#" + color).value_or(Engine::Color{});
}

int SecondsLeft(const UI::SeasonData& season) {
  return DateTimeExtentions::RemainingTimeInSeconds(season.SeasonEndTime, ServerClock::GetServerTime());
}

bool IsPassOnSale(const UI::SeasonData& season, const UI::SeasonPlayerData& player) {
  return !player.BattlePassBought && Offers::IsOnSale(season.SeasonBattlePassItemId);
}

void OpenShopOnPass() {
  Menus().Push(UIManager::ShopMenu, ShopMenuPushParam{.TabsTypeRedirection = TabsType::ShopTab2});
}

}  // namespace Game::Seasons
