/*
 * Drives two reward tiles: a box picture whose info button opens a preview popup, and an item tile
 * that shows either a score or a claim button. The Setup overloads replace the group and the image
 * path together, so a click can't pair a new group with the picture path of an old one.
 */
#include "game/screens/gacha/reward_tiles.h"

#include "game/data/records/shops/gacha_data.h"
#include "game/items/gacha/gacha_group.h"
#include "game/screens/shop/shop_params.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

void RewardGachaContainer::OnCreated() {
  InfoButton->ButtonComponent()->Clicked.Subscribe<&RewardGachaContainer::InfoButton_OnClick>(*this);
}

void RewardGachaContainer::Setup(std::shared_ptr<GachaGroup> gachaGroup) {
  gachaGroup_ = std::move(gachaGroup);
  // An empty path lets GachaInfoPopup fall back on the group's own picture.
  imagePath_.clear();
  ShowPicture(gachaGroup_ ? gachaGroup_->GachaData().Image().stringValue : "");
}

void RewardGachaContainer::Setup(const GachaData& gachaData) {
  // With no group, a click on the info button does nothing.
  gachaGroup_ = nullptr;
  imagePath_.clear();
  ShowPicture(gachaData.Image().stringValue);
}

void RewardGachaContainer::Setup(std::string imagePath, std::shared_ptr<GachaGroup> gachaGroup) {
  // Without a path of its own the tile shows the group's picture, so the other overload takes
  // over.
  if (imagePath.empty()) return Setup(std::move(gachaGroup));
  gachaGroup_ = std::move(gachaGroup);
  imagePath_ = std::move(imagePath);
  ShowPicture(imagePath_);
}

void RewardGachaContainer::ShowPicture(const std::string& picture) const {
  GachaFrontImg->Clear();
  GachaFrontImg->Show(picture);
}

void RewardGachaContainer::InfoButton_OnClick() {
  if (gachaGroup_) Menus().Push(UIManager::GachaInfoPopup, GachaInfoPopupPushParam{gachaGroup_, imagePath_});
}

void RewardItem::SetItemState(RewardItemState state) {
  itemState_ = state;
  button->SetActive(state != RewardItemState::Locked);
  // The score and the button exclude each other: just the locked state shows the score.
  scoreContainer->SetActive(state == RewardItemState::Locked);
  if (state == RewardItemState::Locked) return;

  const bool needsPass = state == RewardItemState::BattlePass, isClaimed = state == RewardItemState::Claimed;
  buttonLabel->Color = needsPass ? battlePassColor : claimColor;
  buttonLabel->SetText(needsPass ? LocalizationManager::Localize("UI_Store_BattlePass") : ToText(state));
  arrow->SetActive(!isClaimed);
  canvasGroup->Alpha = isClaimed ? 0.7f : 1;
  // Only a claimed tile is dimmed and stops taking input; one that needs the pass can still be
  // pressed.
  canvasGroup->IsInteractable = !isClaimed;
}

}  // namespace Game
