#pragma once

#include <array>
#include <string>

#include "game/ui/items/slots.h"

namespace Game {

class ResourceData;

// One resource of a recipe or a price: what the player has, against what is needed.
class CurrencyListItem : public DisplaySlot {
 public:
  Engine::Ref<Engine::Image> ResourceIcon, RarityOutline, notEnoughResourceBg, CanAffordIcon;
  Engine::Ref<Engine::Image> CurrentArrow;  // its row gives it that
  Engine::Ref<Engine::GameObject> levelContainer, costContainer;
  Engine::Ref<Engine::TextLabel> levelTxt, quantityText, Divider, costText;
  Engine::Color BorderDefaultColor;  // up to common
  Engine::Color quantityTxt_RegularColor, quantityTxt_NotEnoughColor;

  Game::ResourceData* ResourceData() const { return resourceData_; }
  void SetResourceData(Game::ResourceData* resource);
  void SetupRarity(bool showRarity, Rarity rarity);
  const std::string& ImgPath() const { return imgPath_; }
  void SetImgPath(std::string address);
  int Current() const { return current_; }
  void SetCurrent(int current);
  int Cost() const { return cost_; }
  void SetCost(int cost);
  int Level() const { return level_; }
  void SetLevel(int level);

  bool ShowCost() const { return showCost_; }
  void SetShowCost(bool shown);
  bool ShowCurrentOnly() const { return showCurrentOnly_; }
  void SetShowCurrentOnly(bool only);  // despite its name, it is the owned amount that goes
  void HideCostRelatedIcon();          // until an amount is set

  void SetIsSelected(bool selected) override { isSelected = selected; }  // it never shows
  bool ItemIsDisplayed() const override { return true; }

 protected:
  void OnCreated() override;

 private:
  void ShowAvailability();

  Game::ResourceData* resourceData_ = nullptr;
  std::string imgPath_;
  int current_ = 0, cost_ = 0, level_ = 0;
  bool showCost_ = true;
  bool showCurrentOnly_ = false;
};

// Stands around a cost cell in a row of up to five, and shows the arrow that fits its place.
class CurrencyListItemContainer final : public Engine::Component {
 public:
  std::array<Engine::Ref<Engine::Image>, 4> ArrowList;  // inner, middle, far left, far right
  Engine::Ref<Engine::Image> CurrentArrow;

  void SetArrow(int index, int count);
  static size_t GetArrowImage(int index, int count);
};

}  // namespace Game
