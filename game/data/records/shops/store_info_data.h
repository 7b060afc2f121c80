/*
 * Holds what the shop needs to show one tab: its place, icon, label and kind. There are no
 * setters; the values come in through Describe.
 */
#pragma once

#include "game/data/enumerations/shop_type.h"
#include "game/data/enumerations/tabs_type.h"
#include "game/data/records/overridable_data.h"

namespace Game {

// A tab of the shop.
class StoreInfoData : public OverridableData {
 public:
  int OrderID() const { return orderID_; }
  const std::string& Icon() const { return icon_; }
  const std::string& TabLabelStringID() const { return tabLabelStringID_; }  // a localisation key
  TabsType TabType() const { return tabType_; }
  Game::ShopType ShopType() const { return shopType_; }

  static void Describe(Engine::ClassDescription<StoreInfoData>& about);

 private:
  int orderID_ = 0;
  std::string icon_;
  std::string tabLabelStringID_;
  // A row that names no tab type stays Unavailable instead of passing for a real tab.
  TabsType tabType_ = TabsType::Unavailable;
  Game::ShopType shopType_ = Game::ShopType::Default;
};

}  // namespace Game
