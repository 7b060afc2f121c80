#pragma once

#include <memory>
#include <string>

#include "engine/base/date.h"
#include "game/data/enumerations/shop_type.h"
#include "game/screens/shop/offer_tags.h"
#include "game/ui/buttons/shop_button.h"
#include "game/ui/look/remote_picture.h"

namespace Game {

class GachaGroup;
class PlayerShop;
class RemainingTimeUI;
class ShopMenu;

// The card of one offer. A list uses it again for another, so each set-up writes every part.
class ShopBundleListItem final : public Engine::Component {
 public:
  static constexpr const char* DefaultShopImage = "Shop_StarterPack.jpg";

  Engine::Ref<RemotePicture> BundleImg;
  // A card that only ever shows a picture has none of these.
  Engine::Ref<Engine::TextLabel> NameTxt, DescriptionTxt;
  Engine::Ref<Game::RemainingTimeUI> RemainingTimeUI;
  Engine::Ref<UISaleTag> SalesTag;
  Engine::Ref<UIPromotionalTagManager> PromotionalTagManager;
  Engine::Ref<ShopButton> buyButton;
  Engine::Ref<Engine::TextLabel> MostValuesTagTxt, PopularTagTxt, FreeAndOfferTagTxt;
  Engine::Ref<Engine::GameObject> FreeAndOfferTag, LimitContainer, HcPackCountContainer;
  Engine::Ref<Engine::TextLabel> LimitTitleTxt, LimitContentTxt, HcPackCountTxt;

  std::shared_ptr<StoreData> ShopItemData;
  Game::ShopType ShopType = Game::ShopType::Default;
  Engine::Event<> OnForceRefresh;  // its countdown has ended

  void SetData(ShopMenu* shopMenu, std::shared_ptr<StoreData> data,
               Game::ShopType shopType);  // without one, its picture
  void SetData(std::shared_ptr<Engine::Sprite> data);
  void SetData(const GachaGroup& data, const std::string& overrideImage);

  void OnInfoClick();
  void OnBuyClick();  // does nothing while it can't be bought
  void BuyCallBack();
  void ForceRefresh();

  // Times are in seconds.
  int GetRemainingCooldown(const PlayerShop& shop, Engine::DateTime curTime) const;
  bool IsLimitedPurchasesAvailable(const PlayerShop& shop) const;
  int GetTimeLimitedPurchaseRemainingSeconds(const PlayerShop& shop) const;

 private:
  void HideDetails() const;
  int DisplayedDuration() const;
  bool IsOver(int duration) const;
  void ShowCountdown(int duration);
  void ShowLimit() const;
  void ShowGrey(bool isGrey) const;
  void ShowTags() const;
  void ShowRibbon() const;
  void Select();

  Engine::Ref<ShopMenu> parentMenu_;
  Engine::DateTime curTime_;
};

}  // namespace Game
