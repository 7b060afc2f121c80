/*
 * Turns a season, the player's progress, the known rewards and the inventory into two views, one
 * of the season and one of the player. The factions are handled in turn: the claimed steps are
 * looked up, a track of tiers is built from the bundles, and the winning rewards are added. The
 * tiers share a running total of points, which is returned with the views. The result is a
 * snapshot, so a change in progress, rewards or inventory needs a new build.
 */
#include "game/network/seasons/season_view_builder.h"

#include <algorithm>

#include "engine/base/find.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/usable_item_instance.h"
#include "game/network/store/currency_codes.h"
#include "game/network/store/net_inventory.h"
#include "game/network/store/net_rewards.h"
#include "game/profile/stock/item_stacks.h"

namespace Game {

static void AppendRewards(StoreData::Goods& items, const auto& more) {
  items.insert(items.end(), more.begin(), more.end());
}

// No value means the player has no record in this faction, which differs from a record with
// nothing claimed: FavouriteFaction leaves out the former and scores the latter.
static std::optional<std::vector<int>> ClaimedInFaction(const std::optional<SeasonUserData>& progress,
                                                        const std::string& factionId) {
  if (!progress) return std::nullopt;
  const FactionUserData* faction = Engine::FirstOrNone(progress->Factions, factionId, &FactionUserData::Faction);
  return faction ? std::optional(faction->ClaimedMilestones) : std::nullopt;
}

static StoreData::Goods ItemsAndCurrenciesOf(const Backend::CatalogItem& bundle, const NetRewards& rewards) {
  StoreData::Goods items;
  if (!bundle.Bundle) return items;
  AppendRewards(items, rewards.GetRewards(bundle));
  for (const auto& [code, amount] : bundle.Bundle->Currencies) {
    // Currency codes without a resource are left out.
    if (ResourceData* currency = ResourceOfCurrency(code)) AppendRewards(items, CreateItems(currency, amount));
  }
  return items;
}

// That the key is there counts, whatever its value.
static bool NeedsBattlePass(const NetRewards::Reward& reward) {
  // The bundle's data is read only when the offer has none. The two aren't merged, so an offer
  // with other data hides a key in its bundle.
  const std::string& customData = reward.Offer.CustomData.empty() ? reward.Bundle.CustomData : reward.Offer.CustomData;
  return !customData.empty() && Engine::ParseJson(customData).contains("needBattlePass");
}

static std::shared_ptr<UI::SeasonMilestoneData> BuildTier(const SeasonRewardData& step,
                                                          const NetRewards::Reward& reward, const NetRewards& rewards) {
  auto tier = std::make_shared<UI::SeasonMilestoneData>();
  tier->SetBundleID(reward.Bundle.ItemId);
  tier->SetName(reward.Bundle.DisplayName);
  tier->SetImage(ResourcePath(reward.Bundle.ImageUrl));
  tier->SetGuaranteeItems(ItemsAndCurrenciesOf(reward.Bundle, rewards));
  tier->StepID = step.ID;
  tier->needBattlePass = NeedsBattlePass(reward);
  // Without an FC price the tier adds nothing to the running total.
  tier->pointRequieredForNext = reward.Offer.Prices.ValueOr("FC", 0);
  tier->isHighlighted = step.Highlighted;
  tier->showAsBundle = step.ShowAsBundle;
  return tier;
}

static void AddFactionTrack(SeasonViews& views, const SeasonFactionData& faction, const std::vector<int>& claimed,
                            const NetRewards& rewards) {
  auto& tiers = views.Season->SeasonMilestoneData[faction.ID];
  auto& displayed = views.Season->SeasonStartDisplayedRewards[faction.ID];
  for (const SeasonRewardData& step : faction.Rewards) {
    const auto reward = rewards.FindReward(step.RewardBundle);
    // A step whose bundle isn't found gets no tier and adds no points.
    if (!reward) continue;
    const auto& tier = tiers.emplace_back(BuildTier(step, *reward, rewards));
    tier->isClaimed = std::ranges::count(claimed, step.ID) > 0;
    // Taken before the tier's own points are added: tiers of 100 and 150 points start at 0 and 100
    // and leave a total of 250. The total isn't reset here, so the next faction goes on from
    // there.
    tier->curPoint = views.TotalPoints;
    views.TotalPoints += tier->pointRequieredForNext;
    if (tier->isHighlighted) AppendRewards(displayed, tier->GuaranteeItems());
  }
}

static StoreData::Goods WinningRewardsOf(const SeasonFactionData& faction, const NetRewards& rewards) {
  StoreData::Goods items;
  for (const SeasonRewardData& step : faction.WinningRewards) {
    if (const auto reward = rewards.FindReward(step.RewardBundle)) {
      AppendRewards(items, ItemsAndCurrenciesOf(reward->Bundle, rewards));
    }
  }
  return items;
}

SeasonViews BuildSeasonViews(const SeasonData& season, const std::optional<SeasonUserData>& progress,
                             const NetRewards& rewards, const NetInventory& inventory) {
  SeasonViews views;
  UI::SeasonData& view = *views.Season;
  view.SeasonTitle = season.Name;
  view.SeasonDescription = season.Description;
  view.SeasonStartTime = season.Start;
  view.SeasonEndTime = season.End();
  view.SeasonBattlePassItemId = season.BattlePass;
  view.SeasonStartImgPath = season.SeasonStartImgPath;
  view.SeasonMainImgPath = season.SeasonMainImgPath;
  for (const SeasonFactionData& faction : season.Factions) {
    // The player view keeps the missing value as it is, while the track gets an empty list in its
    // place.
    const std::optional<std::vector<int>> claimed = ClaimedInFaction(progress, faction.ID);
    views.Player->ClaimedMilestones.Set(faction.ID, claimed);
    AddFactionTrack(views, faction, claimed.value_or(std::vector<int>()), rewards);
    view.SeasonFactionRewards.Set(faction.ID, WinningRewardsOf(faction, rewards));
  }
  // Judged by the inventory at this moment, so it has to be loaded before the views are built for
  // a bought pass to show.
  views.Player->BattlePassBought =
      std::ranges::count(inventory.Inventory(), season.BattlePass, &Backend::ItemInstance::ItemId) > 0;
  return views;
}

}  // namespace Game
