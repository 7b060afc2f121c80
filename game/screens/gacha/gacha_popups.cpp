/*
 * Runs two popups: one previews a gacha group or a season tier, the other shows opened boxes one
 * after another. GachaInfoPopup picks one of its two preview components by the type of its
 * argument. GachaRewardPopup keeps the boxes still to come in its parameter, and moving on pushes
 * a new popup that holds the next box and the rest of the queue.
 */
#include "game/screens/gacha/gacha_popups.h"

#include "game/data/records/shops/gacha_data.h"
#include "game/items/gacha/gacha_group.h"
#include "game/network/seasons/season_views.h"
#include "game/screens/gacha/bundle_preview_container.h"
#include "game/screens/gacha/bundle_preview_items_container.h"
#include "game/screens/shop/shop_params.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/rewards/main_popup_container.h"

namespace Game {

void GachaInfoPopup::OnPush(const MenuArgument& param) {
  const auto* box = param.As<GachaInfoPopupPushParam>();
  const auto* tier = param.As<UI::SeasonMilestoneData>();
  // With neither a tier nor a box that has a group, even the base OnPush is skipped.
  if (!tier && !(box && box->gachaGroup)) return;
  Popup::OnPush(param);
  if (tier) return SetData(*tier);

  // Init goes first, because it subscribes the handlers that fill the cells SetData asks for.
  BundlePreview->Init("UI_Btn_OK");
  BundlePreview->SetData(*box->gachaGroup);
  SetData(*box->gachaGroup, box->Image);
}

void GachaInfoPopup::SetData(const GachaGroup& data, const std::string& image) {
  ShowPreview(/*isSeasonReward=*/false);
  titleTxt->SetText(data.GachaData().Name());
  descriptionTxt->SetText(data.GachaData().Description());
  // A picture named by the caller wins over the group's own.
  GachaFrontImg->Show(image.empty() ? data.GachaData().Image().stringValue : image);
}

void GachaInfoPopup::SetData(const UI::SeasonMilestoneData& data) {
  ShowPreview(/*isSeasonReward=*/true);
  titleTxt->SetText(data.Name());
  descriptionTxt->SetText("");
  GachaFrontImg->Show(data.Image().stringValue, {.IsLocalized = false});
  SeasonPreview->SetData(data.GuaranteeItems(), {});
}

void GachaInfoPopup::ShowPreview(bool isSeasonReward) const {
  BundlePreview->Object().SetActive(!isSeasonReward);
  SeasonPreview->Object().SetActive(isSeasonReward);
}

void GachaRewardPopup::OnPush(const MenuArgument& param) {
  const auto* given = param.As<GachaPopupContainerParam>();
  if (!given) return;
  data_ = *given;
  data_->displayNewLabel = true;
  // The caller's own callback is kept and runs first. The reference to this popup is tested only
  // after it, as that callback may have ended the popup.
  data_->ActionButtonCallBackClick = [self = Engine::Ref(this), earlier = given->ActionButtonCallBackClick] {
    if (earlier) earlier();
    if (self) self->ShowGachaRewardPopup();
  };
  mainPopupContainer->Setup(*data_);
}

void GachaRewardPopup::InputBlockerOnClick() {
  // Popped before the next one is pushed, or Pop would take away the new popup instead.
  Menus().Pop();
  ShowGachaRewardPopup();
}

void GachaRewardPopup::ShowGachaRewardPopup() {
  // Taking the queue out leaves it empty, so if both the button and the blocker lead here, the
  // second call finds no boxes and pushes nothing.
  std::vector<GachaRewardData> boxes =
      data_ ? std::exchange(data_->gachaRewardDatas, {}) : std::vector<GachaRewardData>();
  if (boxes.empty()) return;
  GachaPopupContainerParam next;
  if (const GachaData* box = boxes.front().Data) {
    next.Title = box->TitleLocalized();
    next.LootMessage = box->MessageLocalized();
  }
  next.LootList = boxes.front().LootList;
  next.UsableItemList = data_->UsableItemList;
  // From boxes A, B and C, the next popup shows A and carries B and C along.
  next.gachaRewardDatas.assign(boxes.begin() + 1, boxes.end());
  Menus().Push(UIManager::GachaRewardPopup, next);
}

}  // namespace Game
