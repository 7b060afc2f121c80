#pragma once

#include <optional>

#include "engine/ui/text/text_label.h"
#include "game/ui/look/remote_picture.h"
#include "game/ui/menus/menu.h"
#include "game/ui/rewards/rewards_popup_container_param.h"

namespace Game {

class BundlePreviewContainer;
class BundlePreviewItemsContainer;
class GachaGroup;
class MainPopupContainer;
namespace UI {
struct SeasonMilestoneData;
}

// A box, or a tier of the season, beside what is in it.
class GachaInfoPopup final : public Popup {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt, descriptionTxt;
  Engine::Ref<RemotePicture> GachaFrontImg;
  Engine::Ref<BundlePreviewItemsContainer> BundlePreview;  // for a box
  Engine::Ref<BundlePreviewContainer> SeasonPreview;

  void OnPush(const MenuArgument& param) override;  // a GachaInfoPopupPushParam or a UI::SeasonMilestoneData
  void SetData(const GachaGroup& data, const std::string& image = {});
  void SetData(const UI::SeasonMilestoneData& data);

 private:
  void ShowPreview(bool isSeasonReward) const;
};

// What came out of one box. Closing it opens the next.
class GachaRewardPopup final : public Popup {
 public:
  Engine::Ref<MainPopupContainer> mainPopupContainer;

  void OnPush(const MenuArgument& param) override;  // a GachaPopupContainerParam
  void InputBlockerOnClick() override;
  void ShowGachaRewardPopup();

 private:
  void OnCreated() override { KeepVisibleBelow = false; }

  std::optional<GachaPopupContainerParam> data_;
};

}  // namespace Game
