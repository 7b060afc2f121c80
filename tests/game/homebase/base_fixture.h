/*
 * Lays out the home and defence grounds with input and cameras, and gives tests the gestures and
 * look-ups to play on them. The constructor only builds the scene; a test fills the profile and
 * then calls Load, which puts the profile's buildings up. A gesture turns a cell into a world
 * point, that into a screen point through the main camera, and that into a touch, with frames
 * stepped in between so that the game takes notice.
 */
#pragma once

#include "content/scenes/homebase/base_cameras.h"
#include "content/scenes/homebase/building_plot.h"
#include "engine/input/input_feed.h"
#include "engine/render/cameras/camera.h"
#include "game/homebase/camera/homebase_camera_component.h"
#include "game/homebase/grid/grid_component.h"
#include "game/homebase/placement/base_building_placement.h"
#include "game/homebase/scene/base_base_component.h"
#include "game/input/input_manager_component.h"
#include "game/loading/scene_changer.h"
#include "stock_fixture.h"

namespace Game {

// The homebase and the defences' ground without their scenery, under the camera from above, played with a finger. The
// grid is 16 cells of 2 metres across, around the origin.
class BaseFixture : public StockFixture {
 protected:
  using Vector2 = Engine::Vector2;
  using Vector3 = Engine::Vector3;

  BaseFixture() {
    Engine::InputFeed::SetPlatform(Engine::PlatformKind::TouchScreen);
    global_->Add<InputManagerComponent>().IsInputManagerActive = true;
    // The cameras come before the grounds, because the facade is handed camera_ while the template
    // below is being built.
    AddCameras();
    Engine::Instantiate(*Engine::Template::Unlisted("Bases", [this](Engine::GameObject& root) {
      home_ = Homebase::AddHomePlot(root.AddChild("Home"));
      home_->loadHomebaseArt = false;
      facade_ = home_->Object().Add<BaseBuildingPlacement>();
      facade_->homebaseCamera = camera_;
      Engine::GameObject& defences = root.AddChild("Defences");
      defences.Transform.SetPosition(Homebase::defencePlace);
      defences_ = Homebase::AddDefencePlot(defences);
      defences_->BaseComponent->SetEnabled(false);  // it would load its scenery
    }));
    Frames(1);
  }

  // As the loaders do. What the profile has by then is put up.
  void Load() {
    // The home ground is finished before the defences, and each has completed Initialize before
    // its init. The scene event is raised only once both stand.
    for (const auto& placement : {home_, defences_}) {
      Await(placement->Initialize());
      placement->init();
    }
    SceneChanger().OnSceneLoadedEvent.Raise();
    Frames(30);
  }
  static Building Stand(const std::string& id, Vector2 cell, int rotation = 0) {
    const Building building = Place(id);
    building->GridPosition = cell;
    building->Rotation = rotation;
    return building;
  }

  // A frame is 0.02 seconds, so 50 frames make one second of the game.
  static void Frames(int count) {
    for (int frame = 0; frame < count; ++frame) Engine::FrameLoop::Step(0.02);
  }
  // The grid runs from -16 to 16, so the middle of cell 0 lies at -15. Cell (9, 5) gives 2 * 9 -
  // 15 = 3 and 2 * 5 - 15 = -5.
  static Vector3 MiddleOf(Vector2 cell) { return {2 * cell.x - 15, 0, 2 * cell.y - 15}; }
  static Vector2 OnScreen(Vector3 point) { return Engine::Camera::Main()->WorldToScreen(point); }
  // The screen point is worked out once, so the finger stays where it is even if the camera moves
  // during the press. The frames after the release let the game handle it before the test looks.
  static void Press(Vector3 point, int frames) {
    Engine::InputFeed::BeginTouch(0, OnScreen(point));
    Frames(frames);
    Engine::InputFeed::EndTouch(0);
    Frames(4);
  }
  static void Tap(Vector3 point) { Press(point + Vector3(0, 0.06f, 0), 1); }  // the cells lie that high
  static void TapCell(Vector2 cell) { Tap(MiddleOf(cell)); }
  // 45 frames are 0.9 seconds, against the single frame of a tap.
  static void Hold(Vector3 point) { Press(point + Vector3(0, 0.5f, 0), 45); }

  static BuildingComponent& ObjectOf(const Building& building) {
    return *Engine::Ref(BuildingComponent::Of(building.get()));
  }
  static Vector3 PositionOf(const Building& building) { return ObjectOf(building).Object().Transform.Position(); }
  // Counts below the home ground only; what stands on the defences' ground is left out.
  size_t ObjectCount() const { return home_->Structures->GetAllBelow<BuildingComponent>().size(); }
  // Looks at the direct children of the home ground, and a mark that is switched off does not
  // count.
  int Marks(std::string_view name) const {
    return static_cast<int>(std::ranges::count_if(
        home_->Object().Children(), [name](const auto& child) { return child->Name == name && child->IsActive(); }));
  }

  Engine::Ref<BuildingPlacementComponent> home_, defences_;
  Engine::Ref<BaseBuildingPlacement> facade_;
  Engine::Ref<HomebaseCameraComponent> camera_;

 private:
  void AddCameras() {
    Homebase::AddMainCamera(Engine::Scenes::Active());
    camera_ = Homebase::AddOverviewCamera(Engine::Scenes::Active());
    camera_->VCam().Priority = liveCameraPriority;
    camera_->MoveDurationToObject = 0.1f;
  }
};

}  // namespace Game
