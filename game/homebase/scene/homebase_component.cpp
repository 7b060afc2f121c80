/*
 * Decides which of two cameras is live by exchanging their priorities. Creation subscribes to the
 * party spawner and to scene loads; the load of its own scene makes the first choice, and
 * ToggleCamera changes it later. The player comes with the spawner's event, and until then the
 * character's camera isn't raised. It also collects the profile's buildings that belong to the
 * homebase.
 */
#include "game/homebase/scene/homebase_component.h"

#include "engine/render/cameras/camera.h"
#include "engine/render/cameras/camera_director.h"
#include "game/characters/character/character_component.h"
#include "game/characters/controls/character_controls_component.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/homebase/camera/homebase_camera_component.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/presentation/cameras/top_down_camera_component.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"

namespace Game {

void HomebaseComponent::BlendCamerasBy(Engine::BlendStyle style) {
  const Engine::Camera* main = Engine::Camera::Main();
  // Without a main camera, or a director on it, the blend stays as it was.
  if (auto* director = main ? main->Object().Get<Engine::CameraDirector>() : nullptr) {
    director->DefaultBlend = {style, 0.5f};
  }
}

void HomebaseComponent::OnCreated() {
  partySpawnerComponent_ = Engine::Scenes::FindFirst<PlayerPartySpawnerComponent>();
  if (partySpawnerComponent_) {
    partySpawnerComponent_->OnMCInstantiated.Subscribe<&HomebaseComponent::PlayerPartySpawner_OnMCInstantiated>(*this);
  }
  Event::SceneEventDispatcher::Register(*this);
}

void HomebaseComponent::InitializeListBuildings(const PlayerHomebase& homebase) {
  BaseBaseComponent::InitializeListBuildings(homebase);
  for (const auto& building : homebase.Buildings) {
    if (BelongsToHomebase(KindOf(building->Data()))) Buildings.push_back(building);
  }
}

void HomebaseComponent::SceneEventHandler_OnSceneLoaded(std::string sceneName) {
  if (sceneName != Object().Scene().Name()) return;
  // Loads of other scenes arrive here too; after its own the component stops listening, so the
  // first choice of camera is made once.
  Event::SceneEventDispatcher::Unregister(*this);
  HomebaseLoaded();
}

void HomebaseComponent::HomebaseLoaded() {
  // On the world map only a visit changes the cameras. Elsewhere an encounter leaves them alone,
  // and otherwise the headquarters decide: with them the view is from above, without them the
  // player walks.
  if (Profile().Map.CurrentViewMode == CameraViewMode::worldMap) {
    const auto* placement = Object().Get<BuildingPlacementComponent>();
    if (placement && placement->IsVisiting) ActivateCharacterCamera();
  } else if (!Profile().Outing.HasEncounter()) {
    Profile().Homebase.HQ ? ActivateTycoonCamera() : ActivateCharacterCamera();
  }
}

void HomebaseComponent::ToggleCamera(bool toggle) {
  // Set before the priorities change, so that the blend is in place for the switch that they
  // cause.
  BlendCamerasBy(toggle ? Engine::BlendStyle::Linear : Engine::BlendStyle::Cut);
  toggle ? ActivateTycoonCamera() : ActivateCharacterCamera();
}

void HomebaseComponent::ActivateCharacterCamera() {
  CameraTycoon->VCam().Priority = asideCameraPriority;
  TycoonCameraActive = false;
  // player_ is set by the spawner's event, so past this line there was a spawner to subscribe to,
  // and it is used without a test. Without a player, only the camera from above has been put
  // aside.
  if (!player_) return;
  if (!partySpawnerComponent_->TopDownCamera) {
    partySpawnerComponent_->SpawnPlayerCamera();
    // A camera that was only just spawned is cut to, whatever blend was chosen before.
    BlendCamerasBy(Engine::BlendStyle::Cut);
  }
  if (Engine::VirtualCamera* topDown = TopDownCamera()) topDown->Priority = liveCameraPriority;
}

void HomebaseComponent::ActivateTycoonCamera() {
  TycoonCameraActive = true;
  CameraTycoon->VCam().Priority = liveCameraPriority;
  Engine::VirtualCamera* topDown = TopDownCamera();
  // With no character's camera there is nothing to lower and no position to start from; the one
  // from above is live already.
  if (!topDown) return;
  topDown->Priority = asideCameraPriority;
  if (!player_) return;
  const Engine::Vector3 from = topDown->Object().Transform.Position();
  Engine::Transform& rig = CameraTycoon->VCam().Object().Transform;
  // Only x and z follow the character's camera; the height stays. With the offsets -8 and -4, a
  // camera at x 10 and z 20 puts this rig at x 2 and z 16.
  rig.SetLocalPosition({from.x + xOffset, rig.LocalPosition().y, from.z + zOffset});
}

void HomebaseComponent::PlayerPartySpawner_OnMCInstantiated(CharacterComponent* player) {
  player_ = player;
  player->SetEnabled(true);
  if (auto* controls = player->Object().Get<CharacterControlsComponent>()) controls->ToggleRun(/*forceRun=*/true);
  if (Engine::VirtualCamera* topDown = TopDownCamera()) topDown->Priority = asideCameraPriority;
}

// Looked up afresh on each call, because the spawner may create the camera later; callers must
// expect null.
Engine::VirtualCamera* HomebaseComponent::TopDownCamera() const {
  if (!partySpawnerComponent_) return nullptr;
  const TopDownCameraComponent* follower = partySpawnerComponent_->TopDownCamera.Get();
  return follower ? follower->Object().GetBelow<Engine::VirtualCamera>(Engine::GameObject::Which::All) : nullptr;
}

}  // namespace Game
