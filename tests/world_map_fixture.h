/*
 * Puts the world map on stage for tests and plays it as a player would, by touches and planned
 * journeys. The constructor prepares input and profile; OpenMap must follow before the helpers
 * that use the map or its cameras, since they reach it through the views made there. The helpers
 * step the frame loop themselves, so game time moves only when a test lets it.
 */
#pragma once

#include "content/globe/geography.h"
#include "content/globe/globe.h"
#include "engine/input/input_feed.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/cameras/camera_director.h"
#include "engine/ui/events/event_system.h"
#include "game/core/game_layers.h"
#include "game/input/input_manager_component.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/player_map.h"
#include "game/profile/stock/player_resources.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/travel/map_player_component.h"
#include "game/worldmap/view_switch.h"
#include "game/worldmap/world_map_component.h"
#include "profile_fixture.h"

namespace Game {

// The shipped globe in view, for a player with a well and a touch screen. The base is only noted, never shown.
class WorldMapFixture : public ProfileFixture {
 protected:
  struct NotedViews : Engine::Component, IViewSwitch {
    bool IsHomebase() const override { return Arrivals > 0; }
    Engine::Task<> SwitchToHomebase(bool switchCamera) override {
      // After an arrival further calls neither count nor raise the event again.
      if (IsHomebase()) co_return;
      if (switchCamera) ++Arrivals;
      // Without the camera's switch only the journey begins. Arrivals stays as it is, so a later
      // call with the switch still counts.
      if (!switchCamera) Map->BeginTravelToBase();
      // Puts the event into a later frame than the call, so callers meet a switch that takes time.
      co_await Engine::Seconds{0.05};
      CameraViewChanged.Raise(CameraViewMode::homebase);
    }
    int Arrivals = 0;
    Engine::Ref<WorldMapComponent> Map;
  };

  WorldMapFixture() {
    GameLayers::SetUp();
    Engine::InputFeed::SetPlatform(Engine::PlatformKind::TouchScreen);
    global_->Add<Engine::EventSystem>();
    global_->Add<InputManagerComponent>().IsInputManagerActive = true;
    Profile().Homebase.Buildings.push_back(HomebaseItemInstance::Create(*FindByID(Data().buildingData, "Well_1")));
    // Follows the well, so that the limits are worked out with it in place.
    Profile().Homebase.UpdateStorageLimits();
    Profile().Map.CurrentViewMode = CameraViewMode::worldMap;
  }

  // As when the scene is loaded; again after a reload of the profile.
  void OpenMap() {
    // The old scene goes at once, or its camera and map would still be there beside the new ones.
    if (scene_) Engine::DestroyNow(*scene_);
    scene_ = Engine::Scenes::Active().Add("Scene");
    Engine::GameObject& eye = scene_->AddChild("Camera");
    eye.Tag = "MainCamera";
    eye.Add<Engine::Camera>();
    eye.Add<Engine::CameraDirector>();
    views_ = scene_->Add<NotedViews>();
    WorldCameraComponent& camera = Globe::AddWorldCamera(*scene_);
    const auto globe = Engine::Catalogue::Find<Engine::Template>("Worldmap_Progression");
    // The views exist before the globe is made, but learn of their map only here; until then Map()
    // has nothing to answer.
    views_->Map = Engine::Instantiate(*globe, scene_.Get()).Get<WorldMapComponent>();
    Map().Initialize();
    camera.Object().SetActive(true);
    views_->CameraViewChanged.Raise(CameraViewMode::worldMap);
    Pass(0.5);
  }

  WorldMapComponent& Map() const { return *views_->Map; }
  WorldCameraComponent& WorldCamera() const { return *Map().WorldCamera(); }
  Engine::Vector3 Avatar() const { return Map().PlayerObject().Transform.Position(); }
  Engine::Vector3 Home() const { return Map().Homebase()->Transform.Position(); }

  static int Water() { return Profile().Resources.GetCurrencyAmount(Data().WaterCurrency); }
  static void SetWater(int amount) { Profile().Resources.Currencies.SetQuantity(Data().WaterCurrency, amount); }

  static void Pass(double seconds) {
    // Time passes in whole steps of 0.05: 0.5 makes ten, and 0.02 still makes one. The bound of
    // 0.001 keeps a remainder from rounding from adding a step.
    for (; seconds > 0.001; seconds -= 0.05) Engine::FrameLoop::Step(0.05);
  }
  void AwaitArrival() const {
    // Gives up after 1000 steps, 50 seconds of game time, without failing. A journey that never
    // ends shows only in what the test checks next.
    for (int frame = 0; frame < 1000 && Map().Travel().IsTraveling(); ++frame) Pass(0.05);
  }
  static Engine::Vector2 OnScreen(Engine::Vector3 point) { return Engine::Camera::Main()->WorldToScreen(point); }
  // Turns the globe there first, as a player would.
  void Tap(Engine::Vector3 point) const {
    if (!WorldCamera().IsBirdView()) WorldCamera().SetPositionToFace(point);
    // Lets the camera's turn take effect before the point is translated to the screen.
    Pass(0.05);
    Engine::InputFeed::BeginTouch(1, OnScreen(point));
    // The finger is lifted with no frame in between, so touch and release reach the game in the
    // same step.
    Engine::InputFeed::EndTouch(1);
    Pass(0.2);
  }
  void Tap(Globe::Place place) const { Tap(Globe::PointAt(place)); }
  void WalkTo(Globe::Place place) const {
    Map().PlanTravelTo(Globe::PointAt(place));
    // Two frames pass between plan and confirmation, as the travel is confirmed separately from
    // its planning.
    Pass(0.1);
    Map().ConfirmPlayerTravel();
    AwaitArrival();
  }

  Engine::Ref<NotedViews> views_;

 private:
  Engine::Ref<Engine::GameObject> scene_;
};

}  // namespace Game
