// What the season's screens work out from the backend's records.
#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>

#include "engine/base/colors.h"
#include "engine/online/backend/records.h"
#include "game/network/seasons/season_views.h"

namespace Game::Seasons {

using Tier = std::shared_ptr<UI::SeasonMilestoneData>;
using Standings = std::span<const Engine::Backend::LeaderboardEntry>;

// The ladder moves on one free tier at a time, and takes the tiers of the pass before that along. 0 once all is
// claimed.
int ReachedIndex(std::span<const Tier> tiers);
// The pass is for the faction whose ladder it was used on first.
bool HasPassFor(const std::string& factionId, const UI::SeasonData& season, const UI::SeasonPlayerData& player);
bool IsBundle(const UI::SeasonMilestoneData& tier);  // else it is shown as its one item

inline constexpr char factionBoard[] = "Faction Summarized";
void FetchStandings();
int TotalScore(Standings standings);
std::optional<std::string> ShareOf(const std::string& factionId, Standings standings);  // "33.33%"
std::string WinnerOf(Standings standings);  // the first of the best; empty without any

Engine::Color ColorOf(const FactionData& faction);
int SecondsLeft(const UI::SeasonData& season);
// The player has none yet, and the season is long enough for one.
bool IsPassOnSale(const UI::SeasonData& season, const UI::SeasonPlayerData& player);
void OpenShopOnPass();

}  // namespace Game::Seasons
