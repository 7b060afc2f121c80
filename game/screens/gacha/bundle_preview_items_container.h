#pragma once

#include <memory>
#include <string_view>

#include "game/screens/gacha/bundle_contents.h"
#include "game/screens/gacha/drop_rates.h"
#include "game/screens/gacha/preview_row.h"

namespace Game {

class ActionButton;
class ShopButton;

// What an offer or a box holds. Each draw has a cell among what is certain; the chosen one shows what it may give, and
// how likely each rarity is.
class BundlePreviewItemsContainer final : public Engine::Component, public PreviewRows {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt, descriptionTxt, SubTitleTxt;
  Engine::Ref<Engine::GameObject> DropRateContainer;
  DropRateList RarityBars;
  Engine::Ref<ActionButton> DropRateButton, OkButton;
  Engine::Ref<Game::ShopButton> ShopButton;

  void Init(std::string_view okButtonLocId);  // before it is given anything
  void SetData(std::shared_ptr<StoreData> data, bool showButton);
  void SetData(const GachaGroup& data);

  void OnGuaranteedItemTap(int index);  // of a draw
  void dropRateButton_OnClick();

 private:
  void Show(BundleContents contents);
  void ShowSelectedRoll();
  void GuaranteedList_ItemData(const ListEventData& cell);
  void PotentialList_ItemData(const ListEventData& cell);

  std::shared_ptr<StoreData> shopItemData_;  // none for a box
  BundleContents contents_;
  size_t selectedRollIndex_ = 0;
  bool isInitialized_ = false;
};

}  // namespace Game
