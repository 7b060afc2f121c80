/*
 * Joins three interfaces in one component, so that callers who know only IRewardPopups,
 * IBuildingScreens or IMapScreens can reach the screens without including the UI. Its one piece of
 * state is the wait for the server; everything else is passed on at once.
 */
#pragma once

#include "engine/scene/component.h"
#include "game/core/owned_things.h"
#include "game/items/gacha/reward_popups.h"
#include "game/profile/buildings/building_screens.h"
#include "game/profile/map/map_screens.h"
#include "game/ui/hub/server_wait.h"

namespace Game {

// The global component through which the rules reach whichever hub is loaded. Between two hubs nothing is shown.
class ScreenRequests final : public Engine::Component,
                             public IRewardPopups,
                             public IBuildingScreens,
                             public IMapScreens {
 public:
  void ShowRewards(const RewardsLootParam& rewards) override;
  void ShowGachaReward(const GachaRewardData& reward) override;
  // A failure looks like any other message: both open the same popup.
  void ShowFailure(const std::string& title, const std::string& text) override { ShowMessage(title, text); }
  // Ends by itself with a network error if HideServerWait doesn't come in time.
  void ShowServerWait() override;
  void HideServerWait() override;

  void ShowBuildingRevealed(const Building& building) override;
  void ShowBuildingCreated(const Building& building) override;
  void ShowBuildingUpgradeStarted(const Building& building) override;
  void ShowMetaHUD(bool show) override;
  void CloseRecoveryMenu() override;

  int ShownWaterCost() const override;
  // False only if there is no hub.
  bool SwitchToWorld() override;
  void ShowEncountersOnMap() override;
  void ShowEncounterCompletion() override;
  void ShowBaseDefenseLost() override;
  void ShowMessage(const std::string& title, const std::string& text) override;
  void OfferMissingResources(const ResourceList& cost, std::function<void()> onBought) override;

 private:
  // Held here and not by a hub, so a wait can go on while hubs change.
  ServerWait serverWait_;
};

}  // namespace Game
