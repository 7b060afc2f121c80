#pragma once

#include <memory>

#include "engine/ui/text/text_label.h"
#include "game/screens/gacha/reward_slots.h"
#include "game/ui/menus/menu.h"

namespace Game {

class RemainingTimeUI;
class RemotePicture;
namespace UI {
struct SeasonData;
struct SeasonPlayerData;
}  // namespace UI

// Presents a new season, and lets the player begin it.
class SeasonStartMenu final : public Menu {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt, descriptionTxt;
  Engine::Ref<RemainingTimeUI> RemainingTime;
  Engine::Ref<RemotePicture> SeasonBgImg;  // before a picture that stands in for it
  RewardSlots RewardSlots;
  Engine::Ref<Engine::GameObject> VipMessageContainer;  // with the button for the pass

  void OnPush(const MenuArgument& param) override;
  void startBtn_OnClick();
  void vipBtn_OnClick();

 private:
  void RegisterBaseListeners() override;
  void NetManager_OnSeasonFetched(std::shared_ptr<UI::SeasonData> data,
                                  std::shared_ptr<UI::SeasonPlayerData> playerData);
  void NetManager_OnSeasonStarted();
  void RefreshRemainingTime(const UI::SeasonData& season) const;
};

}  // namespace Game
