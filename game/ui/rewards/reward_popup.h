#pragma once

#include <vector>

#include "game/ui/rewards/unfolding_popup.h"

namespace Engine {
class TextLabel;
}

namespace Game {

// Shows what the player has got, from a RewardsLootParam. Rewards that come while it is open join those on it.
// It doesn't lower the hub's TopInputBlocker: who has raised that does so first.
class RewardPopup final : public UnfoldingPopup {
 public:
  Engine::Ref<Engine::TextLabel> Title, SubTitle, LootText;
  Engine::Ref<Game::RewardsList> RewardsList;

  void OnPush(const MenuArgument& param) override;
  void OnPop() override;
  void InputBlockerOnClick() override;

 private:
  void OnCreated() override;
  void OnContentShown() override { CountOut(*RewardsList); }
  void OnConfirmButton();

  std::vector<std::function<void()>> callBacks_;
};

}  // namespace Game
