#include "content/globe/geography.h"
#include "content/globe/globe.h"
#include "content/kit/model.h"
#include "game/core/game_layers.h"
#include "game/worldmap/camera/world_camera_component.h"

namespace Game::Globe {

WorldCameraComponent& AddWorldCamera(Engine::GameObject& parent) {
  Engine::GameObject& object = parent.AddChild("WorldCamera");
  object.SetActive(false);
  auto& camera = object.Add<WorldCameraComponent>();
  camera.Pivot = object.AddChild("Pivot");
  camera.targetPointHighZoom = object.AddChild("HighZoom");
  camera.targetPointLowZoom = object.AddChild("LowZoom");

  camera.worldCamParent = Kit::AddPart(object, "Rig", {PointAt(forestHome, 44)});
  camera.worldCamParent->Transform.LookAt({0, 0, 0});
  // From below the rig the view slants, so that what stands on the globe is seen from the front.
  camera.vCam = Kit::AddPart(*camera.worldCamParent, "View", {{0, -30, 4}}).Add<Engine::VirtualCamera>();
  camera.mask = Engine::LayerBit(GameLayers::WorldMap);

  camera.panSpeed = 5;  // with the next, the ground keeps up with the finger
  camera.panSpeedIncreasePerUnit = 0.2f;
  camera.panFriction = 0.5f;
  camera.autoPanSpeed = 0.9f;
  camera.clampPan = true;
  camera.ClampAngles = {42, 45};
  camera.ClampMinMaxY = {-100, 100};

  camera.IsZoomEnabled = true;
  camera.ZoomSpeed = 0.04f;
  camera.zoomRange = {86, 220};
  camera.zoomOutThreshold = 135;
  camera.zoomInThreshold = 210;
  return camera;
}

}  // namespace Game::Globe
