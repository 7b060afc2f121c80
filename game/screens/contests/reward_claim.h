#pragma once

#include <functional>

#include "engine/base/subscriptions.h"
#include "engine/online/backend/error.h"
#include "game/core/owned_things.h"
#include "game/items/gacha/reward_popups.h"
#include "game/network/store/ware.h"
#include "game/ui/hub/server_wait.h"

namespace Game {

// A screen's claim of a reward. The backend grants it as a purchase, of which all screens hear: this listens only from
// the press to the purchase's answer, also when that comes after the wait has given up.
class RewardClaim final : public Engine::Referable {
 public:
  using Granted = std::function<void(RewardsLootParam loot)>;

  // Not while another is unanswered, whoever has begun it. The player is told so once he no longer sees the wait.
  bool CanBegin() const;
  // The player is told of a failed purchase before the second callback runs.
  void Begin(Granted onGranted, std::function<void()> onFailed = {});
  void End();  // the backend has closed the claim, or the screen goes
  bool IsWaiting() const { return wait_.IsWaiting(); }

 private:
  void OnClaimSucceeded(bool success, const Items& lootInstances, const LootList& stackables,
                        bool addedToBackpackStashSuccess, const Ware& ware);
  void OnClaimFailed(const Engine::Backend::Error& error, const Ware& ware);

  Engine::Subscriptions answer_;  // to the purchase
  ServerWait wait_;
  Granted onGranted_;
  std::function<void()> onFailed_;
};

}  // namespace Game
