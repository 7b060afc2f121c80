/*
 * Sets up the real camera of a base and the virtual one that looks down on it, and registers the
 * template of the camera for walking. The overview camera consists of a parent with the controls
 * and a tilted rig that carries the virtual camera.
 */
#include "content/scenes/homebase/base_cameras.h"

#include "content/lighting/lighting.h"
#include "content/scenes/homebase/building_plot.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/cameras/camera_director.h"
#include "game/core/game_layers.h"

namespace Game::Homebase {

static const Engine::Quaternion lookingDown = Engine::FromAngles({48, 0, 0});
static constexpr float overviewDistance = 46;

// Steps back along the line of sight, so that the camera looks at the origin. For 46 at 48 degrees
// that is about (0, 34.2, -30.8).
static Engine::Vector3 BackFromGround(float distance) {
  return lookingDown * Engine::forward * -distance;
}

static const Engine::Template walkingCamera(walkingCameraTemplate, &Lighting::AddFollowCamera);

void AddMainCamera(Engine::Scene& scene) {
  Engine::GameObject& eye = scene.Add("Camera");
  eye.Tag = "MainCamera";
  auto& camera = eye.Add<Engine::Camera>();
  camera.NearDistance = 2;
  // Everything is drawn but the layer of the customizable character.
  camera.CullingMask = ~Engine::LayerBit(GameLayers::CustomizableCharacter);
  eye.Add<Engine::CameraDirector>().DefaultBlend = {Engine::BlendStyle::Cut};
}

HomebaseCameraComponent& AddOverviewCamera(Engine::Scene& scene) {
  auto& camera = scene.Add("OverviewCamera").Add<HomebaseCameraComponent>();
  Engine::GameObject& rig = camera.Object().AddChild("Rig");
  rig.Transform.SetRotation(lookingDown);
  rig.Transform.SetPosition(BackFromGround(overviewDistance));
  camera.vCam = rig.Add<Engine::VirtualCamera>();
  camera.CameraOffsetHomebase = BackFromGround(overviewDistance);
  // The far end follows the defences: 92.16 - 10 = 82.16.
  camera.ViewHomebaseBufferForPan = {{-14, 18, -46}, {14, 44, defencePlace.z - 10}};
  camera.MoveDurationToObject = 0.6f;
  camera.PanSpeed = 20;
  camera.ZoomSpeed = 60;
  // Here it sleeps with the camera, and stays on when a base takes no taps.
  AddSlab(camera.Object().AddChild("GroundCollider"), 600);
  return camera;
}

}  // namespace Game::Homebase
