/*
 * Declares the menu for the end of a season: its references into the scene, the handlers for the
 * server's answers and the little state that links them.
 */
#pragma once

#include <memory>
#include <vector>

#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/screens/contests/reward_claim.h"
#include "game/screens/gacha/reward_slots.h"
#include "game/screens/seasons/season_rules.h"
#include "game/ui/menus/menu.h"

namespace Game {

class ActionButton;
class RemotePicture;

// Who has won the season, and what that brings to all who took part.
class SeasonEndMenu final : public Menu {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt, WinningFactionTxt;
  Engine::Ref<RemotePicture> SeasonBgImg;
  Engine::Ref<Engine::GameObject> WinnerContainer;
  Engine::Ref<Engine::Image> WinningFactionImg;
  RewardSlots RewardSlots;
  Engine::Ref<ActionButton> ClaimBtn;

  // The parameter is ignored; what is shown comes from the server.
  void OnPush(const MenuArgument& param) override;
  void claimBtn_OnClick();

 private:
  void OnCreated() override;
  void RegisterBaseListeners() override;
  void UnregisterBaseListeners() override;
  void NetManager_OnSeasonFetched(std::shared_ptr<UI::SeasonData> data, std::shared_ptr<UI::SeasonPlayerData>);
  void NetManager_OnLeaderboardFetched(const std::string& boardName,
                                       const std::vector<Engine::Backend::LeaderboardEntry>& entries);
  void OnFetchFailed();
  // Must not be called before seasonData_ is set, as it reads the rewards from there.
  void ShowWinner(const std::string& factionId) const;
  void OnClaimSeasonFactionRewards(bool success);

  // Spans the season's data and the standings, and ends with the second or with a failure.
  ServerWait fetch_;
  RewardClaim claim_;
  // Null until the first successful fetch.
  std::shared_ptr<UI::SeasonData> seasonData_;
  // Set once claimed rewards are on show. It also tells a successful claim whether this menu still
  // has to close itself.
  bool hasShownRewards_ = false;
};

}  // namespace Game
