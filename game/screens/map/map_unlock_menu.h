/*
 * Keeps the region on display in region_, the state that the panel's parts share: Setup replaces
 * it, and the price, the highlight and the purchase read it.
 */
#pragma once

#include <array>
#include <memory>

#include "engine/async/task.h"
#include "game/screens/map/map_panel_menu.h"

namespace Engine {
class Image;
class TextLabel;
}  // namespace Engine

namespace Game {

class CurrencyListItem;
class MapRegionInstance;
class PotentialLoots;

// Shows a region, and sells it. It is opened with a shared pointer to its MapRegionInstance.
class MapUnlockMenu final : public MapPanelMenu {
 public:
  Engine::Ref<Engine::Image> RegionImage;
  Engine::Ref<Engine::TextLabel> TxtTitle, TxtDescription, TxtLevel, UnlockConditionTxt;
  Engine::Ref<Engine::GameObject> UnlockConditionContainer, UnlockButton;
  std::array<Engine::Ref<CurrencyListItem>, 4> CostItems;
  Engine::Ref<PotentialLoots> Loots;

  void OnPush(const MenuArgument& param) override;
  void OnFocusIn() override;
  void OnPop() override;
  void Setup(std::shared_ptr<MapRegionInstance> mapRegionInstance);
  void UnlockButton_OnClick();

 private:
  void ShowCondition() const;
  void RefreshPrice() const;
  void MarkOnGlobe(bool selected) const;
  Engine::Task<> unlockRegion();

  // Null until Setup has been given a region with a record, which is why RefreshPrice, MarkOnGlobe
  // and the button's handler test it.
  std::shared_ptr<MapRegionInstance> region_;
};

}  // namespace Game
