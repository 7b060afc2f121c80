#pragma once

#include "game/ui/rewards/new_unlocked_popup_param.h"
#include "game/ui/rewards/unfolding_popup.h"

namespace Engine {
class Image;
class TextLabel;
}  // namespace Engine

namespace Game {

// Shows under a finished building's picture what it makes available, and can tell of each thing in turn.
class NewUnlockedPopup final : public UnfoldingPopup {
 public:
  Engine::Ref<Engine::TextLabel> TitleTxt, DescriptionTxt;
  Engine::Ref<Engine::Image> BuildingImage;
  Engine::Ref<RewardsList> SmallList, RewardList;  // the second scrolls
  Engine::Ref<Engine::Button> NextButton;

  void OnPush(const MenuArgument& param) override;
  void showNextItem();  // after the last one it closes
  void TapAnywhere_OnClick();

 private:
  void OnCreated() override;
  void OnContentShown() override;
  NewUnlockedPopupParam& Data() const { return *param_.As<NewUnlockedPopupParam>(); }
  RewardsList& ChosenList() const { return Data().TotalCount < 6 ? *SmallList : *RewardList; }
  void ShowPage(const std::string& title, const std::string& description);
  void ShowItemPage(const UsableItemData& item);
  void ShowBuildingPage(const HomebaseItemData& building);

  MenuArgument param_ = NewUnlockedPopupParam{};
};

}  // namespace Game
