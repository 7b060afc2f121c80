// A tier of the season's ladder, and its parts.
#pragma once

#include <memory>
#include <string>

#include "game/screens/seasons/season_rules.h"
#include "game/ui/items/slots.h"

namespace Game {

class CurrencyButton;
class RemotePicture;
class SeasonProgressMenu;

// The card of a tier's reward. It has either a picture, for a bundle, or an item cell.
class SeasonTierListItem final : public Engine::Component {
 public:
  std::string DefaultShopImage = "Shop_StarterPack.jpg";
  Engine::Ref<RemotePicture> BundleImgThumbnail;
  Engine::Ref<Game::InventoryItem> InventoryItem;
  Engine::Ref<Engine::GameObject> selectedBorder, ClaimedContainer, BattlePassTag, costContainer;
  Engine::Ref<Engine::TextLabel> CostTxt;

  void Setup(const UI::SeasonMilestoneData& data, bool isReached, bool isBattlePassBought);
  std::shared_ptr<Engine::Sprite> ImageContent() const;  // of a bundle, once it has come
  bool IsSelected() const { return selectedBorder->IsActiveSelf(); }
  void SetIsSelected(bool selected) { selectedBorder->SetActive(selected); }
};

// The number of a tier.
class SeasonTierCountItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> TierLevelTxt;
  Engine::Ref<Engine::GameObject> TierClaimed, TierLocked, TierReady;
  Engine::Color TierTxtColor, TierTxtReadyColor;

  void Setup(int index, bool isReach, bool isClaimed);
};

// A tier with its number and its button. It is a slot, so that a single item can open its context menu.
class SeasonProgressListItem final : public BaseSlot, public Engine::IClickHandler, public Engine::IPressHandler {
 public:
  Engine::Ref<SeasonTierListItem> RegularItem, BundleItem;
  Engine::Ref<SeasonTierCountItem> TierCountItem;
  Engine::Ref<CurrencyButton> BuyTierButton;
  Engine::Ref<ProgressBar> progressBar;  // from the tier before

  void Setup(SeasonProgressMenu& parent, int itemIndex, int milestoneReachIndex, Seasons::Tier data, bool hasPass);
  const Seasons::Tier& MileStoneData() const { return tier_; }
  int ItemIndex() const { return itemIndex_; }
  bool IsReadyToClaim() const { return isReadyToClaim_; }
  bool NeedBattlePass() const { return tier_->needBattlePass; }
  std::shared_ptr<Engine::Sprite> ImageContent() const { return BundleItem->ImageContent(); }
  void SetIsSelected(bool selected) override;

  void BuyTier_OnClick();
  void OnPointerClick(const Engine::PointerEvent& event) override;
  void OnPointerDown(const Engine::PointerEvent& event) override;

 private:
  void OnCreated() override;
  SeasonTierListItem& Card() const { return tier_->isBundle ? *BundleItem : *RegularItem; }

  Engine::Ref<SeasonProgressMenu> seasonProgressMenu_;
  Seasons::Tier tier_;
  int itemIndex_ = 0;
  bool isReadyToClaim_ = false;
  bool hasPass_ = false;
};

}  // namespace Game
