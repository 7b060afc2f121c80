/*
 * Draws the player's water as a filled bar and marks the cost of a journey at the end of the fill.
 * Setup reads amount and capacity from the profile, SetWaterCost places the cost, and SetCurWater
 * moves the fill to a new amount. Events about water that is collected, added or spent lead to
 * RefreshBar, which runs Setup and then SetCurWater. Both setters stop the running animations
 * first, since they work on the same images.
 */
#include "game/screens/map/water_bar.h"

#include "engine/base/text.h"
#include "engine/scene/game_object.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "engine/ui/ui_tweens.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

static constexpr float afterglowSeconds = 0.25f;

void WaterBar::OnCreated() {
  GlobalEventManager::Events().ResourceCollected.Subscribe<&WaterBar::OnResourceCollected>(*this);
  Event::PlayerInventoryEventDispatcher::Register(*this);
}

void WaterBar::OnStarted() {
  if (FindProfile()) Profile().Resources.Currencies.onResourcesAdded.Subscribe<&WaterBar::OnResourcesAdded>(*this);
}

// Goes by subcategory, so an item that shares it with the water currency counts as water too. A
// null item or a missing currency doesn't.
static bool IsWater(const UsableItemData* item) {
  const ResourceData* water = MetaData().Resources.WaterCurrency;
  return item && water && item->SubCategory() == water->SubCategory();
}

void WaterBar::OnResourceCollected(const ResourceData& resource, int) {
  if (IsWater(&resource)) RefreshBar(/*showAnimation=*/false);
}

// Rewards and purchases too may come while the map is in view.
void WaterBar::OnResourcesAdded(ResourceData* resource, int, int) {
  if (IsWater(resource)) RefreshBar(/*showAnimation=*/true);
}

void WaterBar::PlayerInventoryEventHandler_OnItemSpent(Items items) {
  if (std::ranges::any_of(items, [](const auto& item) { return item && IsWater(item->Data()); })) {
    RefreshBar(/*showAnimation=*/true);
  }
}

// A limit of 0 counts as 1000, and water beyond the limit raises the capacity: 80 with a limit of
// 50 is written as 80 / 80.
void WaterBar::Setup(int cost, float travelDuration, bool instantFill) {
  constexpr int unlimited = 1000;
  ResourceData* water = MetaData().Resources.WaterCurrency;
  const int limit = water ? Profile().Homebase.StorageLimits.GetLimitsBySubCategory(water->SubCategory()) : -1;
  curWater_ = Profile().Resources.GetCurrencyAmount(water);
  waterCapacity_ = std::max(limit == 0 ? unlimited : limit, curWater_);
  TravelDuration = travelDuration;
  // Has to come before SetWaterCost, which lines the cost up with the fill as drawn. Without
  // instantFill the old fill stays until SetCurWater moves it.
  if (instantFill) waterFillBar->SetFillAmount(ShareOf(curWater_));
  WriteAmount();
  SetWaterCost(cost);
}

// Clears the shown cost and sets the duration back to one second. Without animation Setup has
// already put the fill in its final place, so the tween in SetCurWater has no way to go.
void WaterBar::RefreshBar(bool showAnimation) {
  Setup(0, 1, !showAnimation);
  SetCurWater(curWater_);
}

void WaterBar::ShowCostFromDistance(float travelDistance) {
  const ResourceList cost = MetaData().WorldMap.GetTravelCost(travelDistance);
  SetWaterCost(cost.empty() ? 0 : cost.begin()->second);
}

// Draws no more cost than there is water: with 30 left, a cost of 50 is shown as 30, while
// realWaterCost_ keeps the 50.
void WaterBar::SetWaterCost(int cost) {
  realWaterCost_ = cost;
  waterCost_ = std::min(cost, curWater_);
  StopAnimations();
  whiteborder->Alpha = waterFillGradient->Color.a = waterCostGradient->Color.a = 0;

  // Take a bar 200 wide and 60 of 100 water: x is -80, so the right end of the cost bar lies at
  // 120, where the water ends. A cost of 20 then covers 80 to 120. The gradient starts at 120, and
  // its negative scale makes it reach leftwards over the same stretch.
  const float share = ShareOf(waterCost_), x = CostBarX(GetWaterFillAmount());
  waterCostBar->SetFillAmount(share);
  waterCostBar->Rectangle().SetAnchoredPosition({x, 0});
  waterCostGradient->Rectangle().SetAnchoredPosition({x + waterCostGradient->Rectangle().Width(), 0});
  waterCostGradient->Object().Transform.SetLocalScale({-share, 1, 1});
}

// Negative amounts become 0. The old amount is kept just long enough to choose between the light
// for a gain and the one for a drain.
void WaterBar::SetCurWater(int water) {
  const int before = std::exchange(curWater_, std::max(water, 0));
  StopAnimations();
  Engine::UiTweens::Fill(*waterFillBar, ShareOf(curWater_), {.Seconds = TravelDuration, .Ease = Engine::Ease::Linear});
  if (curWater_ > before) ShowGain();
  if (curWater_ < before) ShowDrain();
  whiteborder->Alpha = 1;
  Engine::UiTweens::Fade(*whiteborder, 0, {.Seconds = afterglowSeconds, .Delay = TravelDuration});
  WriteAmount();
  CurWater_OnChange.Raise();
}

void WaterBar::ShowGain() {
  waterFillGradient->Object().Transform.SetLocalScale({GetWaterFillAmount(), 1, 1});
  Engine::Tweens::ScaleX(waterFillGradient->Object(), ShareOf(curWater_),
                         {.Seconds = TravelDuration, .Ease = Engine::Ease::Linear});
  waterFillGradient->Color.a = 1;
  Engine::UiTweens::Fade(*waterFillGradient, 0, {.Seconds = afterglowSeconds, .Delay = TravelDuration});
}

// Fill and position change linearly over the same time as the water, so the cost bar's right end
// stays on the water's edge. If the water falls by just the cost shown, its left end stands still.
void WaterBar::ShowDrain() {
  const Engine::TweenOptions onTheWay{.Seconds = TravelDuration, .Ease = Engine::Ease::Linear};
  const float x = CostBarX(ShareOf(curWater_));
  Engine::UiTweens::Fill(*waterCostBar, 0, onTheWay);
  Engine::UiTweens::MoveX(waterCostBar->Rectangle(), x, onTheWay);
  Engine::UiTweens::MoveX(waterCostGradient->Rectangle(), x + waterCostGradient->Rectangle().Width(), onTheWay);
  Engine::Tweens::ScaleX(waterCostGradient->Object(), 0, onTheWay);
  waterCostGradient->Color.a = 1;
}

void WaterBar::WriteAmount() const {
  const bool hasRoom = waterCapacity_ > 0;  // or there is no well yet
  AmountTxt->SetText(hasRoom ? Engine::Format("{0} / {1}", curWater_, waterCapacity_) : "0");
}

// Tweens hang on the image, its rectangle or its object, depending on what they change, so each of
// the three has to be stopped.
void WaterBar::StopAnimations() const {
  for (const auto& image : {waterFillBar, waterCostBar, waterFillGradient, waterCostGradient}) {
    Engine::Tweens::Kill(*image);
    Engine::Tweens::Kill(image->Rectangle());
    Engine::Tweens::Kill(image->Object());
  }
  Engine::Tweens::Kill(*whiteborder);
}

// The fill as drawn, which lags behind curWater_ while a tween runs.
float WaterBar::GetWaterFillAmount() const {
  return waterFillBar->FillAmount();
}

float WaterBar::ShareOf(int water) const {
  return waterCapacity_ > 0 ? static_cast<float>(water) / static_cast<float>(waterCapacity_) : 0;
}

float WaterBar::CostBarX(float filled) const {
  return -waterFillBar->Rectangle().Width() * (1 - filled);
}

}  // namespace Game
