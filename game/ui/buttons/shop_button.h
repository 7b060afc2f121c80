/*
 * Declares a shop button whose look follows a few flags and two prices. ShowPrice and
 * ShowOldPriceOf set them from an offer, and a screen can also set each one by itself.
 */
#pragma once

#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/buttons/button_behaviour.h"

namespace Game {

// Only named here, as offers are passed by reference; a file that looks into one includes its
// header.
class StoreData;

// The button with the price of an offer of the shop.
class ShopButton final : public ButtonBehaviour {
 public:
  static constexpr Engine::Color grey{0.5f, 0.5f, 0.5f, 1};  // of all that can't be bought now

  Engine::Ref<Engine::TextLabel> CostLabel, OldCostLabel, ButtonLabelTxt;
  Engine::Ref<Engine::GameObject> MainCostContainer, HardCurrencyContainer;
  Engine::Ref<Engine::Image> MainBg, FreeBg;

  // Leaves the old price alone, which needs a call of its own.
  void ShowPrice(const StoreData& offer);
  void ShowOldPriceOf(const StoreData& offer);  // if it was dearer

  bool IsFree() const { return isFree_; }
  void SetIsFree(bool isFree) { Change(isFree_, isFree); }
  bool ShowHardCurrency() const { return isHC_; }
  void SetShowHardCurrency(bool shown) { Change(isHC_, shown); }
  bool IsGrayScale() const { return isGrayScale_; }
  // Only tints the backgrounds; whether the button can be pressed is up to SetIsEnable.
  void SetIsGrayScale(bool isGray) { Change(isGrayScale_, isGray); }
  float Cost() const { return cost_; }
  void SetCost(float cost);
  float OldCost() const { return oldCost_; }
  void SetOldCost(float cost);
  bool ShowOldPrice() const { return showOldPrice_; }
  void SetShowOldPrice(bool shown);

 private:
  // state must be one of this button's flags, because the redraw reads those and not value.
  void Change(bool& state, bool value);

  bool isFree_ = false, isHC_ = false, isGrayScale_ = false, showOldPrice_ = false;
  float cost_ = 0, oldCost_ = 0;
};

}  // namespace Game
