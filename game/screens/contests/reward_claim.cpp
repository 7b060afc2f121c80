/*
 * Follows a reward claim from the press to the purchase's answer and hands the loot or the failure
 * to the screen. Begin listens and waits but sends no request itself. The listening and the wait
 * end apart: a granted claim ends the first, and End ends both.
 */
#include "game/screens/contests/reward_claim.h"

#include "game/network/net_manager.h"
#include "game/network/store/net_rewards.h"
#include "game/network/store/net_store.h"

namespace Game {

bool RewardClaim::CanBegin() const {
  if (IsWaiting()) return false;
  const bool isClaiming = Net().Rewards.IsClaiming();
  if (isClaiming) ShowNetworkError();
  return !isClaiming;
}

void RewardClaim::Begin(Granted onGranted, std::function<void()> onFailed) {
  // A wait that has run out leaves the listening open, so an earlier one may still be there.
  answer_.End();
  onGranted_ = std::move(onGranted);
  onFailed_ = std::move(onFailed);
  NetManager& net = Net();
  net.Store.OnPurchaseSucceeded.Subscribe<&RewardClaim::OnClaimSucceeded>(*this, answer_);
  net.Store.OnPurchaseFailed.Subscribe<&RewardClaim::OnClaimFailed>(*this, answer_);
  wait_.Begin(&ShowNetworkError);
}

void RewardClaim::End() {
  answer_.End();
  wait_.End();
}

// The wait goes on until the claim is closed: before that, the screen would offer the same reward again.
void RewardClaim::OnClaimSucceeded(bool, const Items& lootInstances, const LootList& stackables,
                                   bool addedToBackpackStashSuccess, const Ware& ware) {
  // Purchases of other stores come through the same event and must not end the listening.
  if (ware.StoreId != Ware::rewards) return;
  answer_.End();
  std::exchange(onGranted_, nullptr)({.resourcesList = stackables,
                                      .UsableItemInstanceList = lootInstances,
                                      .ShowTargetInventoryMessage = true,
                                      .AddedToBackpackStashSuccess = addedToBackpackStashSuccess});
}

void RewardClaim::OnClaimFailed(const Engine::Backend::Error&, const Ware& ware) {
  if (ware.StoreId != Ware::rewards) return;
  End();
  ShowPurchaseFailed();
  // Taken out before the call, so a callback that begins a new claim does not have its own
  // callback wiped afterwards.
  if (const auto onFailed = std::exchange(onFailed_, nullptr)) onFailed();
}

}  // namespace Game
