#pragma once

#include <vector>

#include "engine/ui/graphics/dissolve.h"
#include "engine/ui/text/text_label.h"
#include "game/data/records/shops/custom_store_data.h"

// What sticks to the card of an offer.
namespace Game {

class StoreData;

// How much cheaper it is, or how much more is in it. The later of the two wins.
class UISaleTag final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> PriceOffObject, ExtraQuantityObject;
  Engine::Ref<Engine::TextLabel> PriceOffText, ExtraQuantityText;

  void SetPriceOff(int percent);
  void SetExtraQuantity(int qty);

 private:
  void OnCreated() override;
};

class UIPromotionalTag final : public Engine::Component {
 public:
  StorePromotionalTag Type = StorePromotionalTag::MostValued;
};

class UIPromotionalTagManager final : public Engine::Component {
 public:
  std::vector<Engine::Ref<UIPromotionalTag>> TagsList;

  void Activate(const StoreData& storeData);  // those that the offer names
};

// Burns the graphic of its object away.
class UI_ShopCard_Dissolve final : public Engine::Component {
 public:
  float dissolveSpeed = 1;

 private:
  void OnStarted() override { effect_ = Object().Get<Engine::Dissolve>(); }
  void OnFrame() override;

  Engine::Ref<Engine::Dissolve> effect_;
};

}  // namespace Game
