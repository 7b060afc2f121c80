#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/ui/hub/hub_widgets.h"

namespace Engine {
class CanvasGroup;
class Image;
class TextLabel;
}  // namespace Engine

namespace Game {

class ResourceData;

// The player's water against what he can store, and the part of it that the travel on offer would cost.
// Its four images are as wide as the bar, and have their pivots at its left end.
class WaterBar final : public Engine::Component, public IWaterBar, public Event::IPlayerInventoryEventHandler {
 public:
  Engine::Ref<Engine::Image> waterFillBar;
  Engine::Ref<Engine::Image> waterCostBar;                          // fills backwards
  Engine::Ref<Engine::Image> waterFillGradient, waterCostGradient;  // light on what is gained, and on what drains
  Engine::Ref<Engine::CanvasGroup> whiteborder;
  Engine::Ref<Engine::TextLabel> AmountTxt;
  float TravelDuration = 1;  // for which the bars move
  Engine::Event<> CurWater_OnChange;

  void Setup(int cost, float travelDuration, bool instantFill) override;  // reads the profile
  void RefreshBar(bool showAnimation) override;

  int CurWater() const { return curWater_; }
  void SetCurWater(int water);
  int WaterCapacity() const { return waterCapacity_; }
  float GetWaterFillAmount() const;

  int ShownCost() const override { return waterCost_; }  // at most all the water
  int RealWaterCost() const { return realWaterCost_; }
  void SetWaterCost(int cost);
  void ShowCostFromDistance(float travelDistance);

 private:
  void OnCreated() override;
  void OnStarted() override;
  void OnResourceCollected(const ResourceData& resource, int quantity);
  void OnResourcesAdded(ResourceData* resource, int quantity, int total);
  void PlayerInventoryEventHandler_OnItemSpent(Items items) override;

  void ShowGain();
  void ShowDrain();
  void WriteAmount() const;
  void StopAnimations() const;
  float ShareOf(int water) const;
  float CostBarX(float filled) const;  // where it ends with the water

  int curWater_ = 100, waterCapacity_ = 100;
  int waterCost_ = 0, realWaterCost_ = 0;
};

}  // namespace Game
