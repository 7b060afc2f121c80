/*
 * Works out how full a community event's bar is, and dresses the marks on it. A mark's look
 * follows from whether the score has reached the threshold and whether the reward is claimed; its
 * picture is the first item of the reward's bundle in the backend's catalogue.
 */
#include "game/screens/contests/milestone_item.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/data/records/quests/leaderboard_data.h"
#include "game/items/usable_item_instance.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_catalog.h"
#include "game/network/store/net_rewards.h"
#include "game/ui/items/slots.h"
#include "game/ui/rewards/reward_cells.h"

namespace Game {

// The claims must stand in rising order, as the first one above the score is taken as the open
// one. With four claims, the second from 100 to 200, a score of 150 gives (1 + 0.5) / 4 = 0.375.
float Milestones::Progress(std::span<const Claim> claims, int score) {
  const auto open = std::ranges::find_if(claims, [score](const Claim& claim) { return score < claim.Threshold(); });
  // This also answers for an empty list, which would otherwise divide by zero below.
  if (open == claims.end()) return 1;
  const auto from = static_cast<float>(Engine::Parse<int>(open->From).value_or(0));
  const float range = static_cast<float>(open->Threshold()) - from;
  // A score below the open claim's start counts as no share, so the bar never falls back behind
  // the milestones passed.
  const float share = range > 0 ? std::max(0.f, (static_cast<float>(score) - from) / range) : 0;
  return (static_cast<float>(open - claims.begin()) + share) / static_cast<float>(claims.size());
}

void MilestoneItem::Setup(const Claim& data) {
  const int threshold = data.Threshold();
  RewardLabel->SetText(LocalizationManager::Localize("UI_Title_Reward"));
  MilestoneScore->SetText(LocalizationManager::LocalizeNumber(threshold));
  LockedIco->SetActive(PlayerScore < threshold);
  BgReadyToCollect->SetActive(PlayerScore >= threshold && !IsClaimed);
  FgClaimed->SetActive(IsClaimed);
  ClaimedIco->SetActive(IsClaimed);
  if (RewardItem) ShowFirstItemOf(data.ItemId);
}

void MilestoneItem::ShowFirstItemOf(const std::string& bundleId) const {
  const NetManager& net = Net();
  const Backend::CatalogItem* bundle = net.Catalog.CatalogItems().Find(bundleId);
  const Items items = bundle ? net.Rewards.GetRewards(*bundle) : Items();
  // An unknown bundle and one without rewards both end here, with the slot marked as empty.
  RewardItem->SetItemIsDisplayed(!items.empty());
  if (items.empty()) return;
  RewardItem->Item->IsPotentialLoot = true;
  ShowReward(*RewardItem, *items.front(), items.front()->Quantity());
}

}  // namespace Game
