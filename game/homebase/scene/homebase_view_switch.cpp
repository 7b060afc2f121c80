// From the base to the world map, and back.
#include "engine/base/log.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/core/async/more_async.h"
#include "game/core/events/home_world_event_dispatcher.h"
#include "game/core/log/slog.h"
#include "game/homebase/camera/homebase_camera_component.h"
#include "game/homebase/scene/homebase_component.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/input/input_manager_component.h"
#include "game/loading/performance_scopes.h"
#include "game/network/rooms/room_network_async.h"
#include "game/presentation/fade_out_screen_component.h"
#include "game/presentation/lighting_manager.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {
namespace {

// No gestures while it lives, and they come back however the switch ends.
class PausedGestures {
 public:
  // The field input_ is filled before this body runs, so the manager is already looked up here.
  // Where none is found, both calls do nothing.
  PausedGestures() { Allow(false); }
  // A copy would allow gestures again at its own end, while the first one still lives.
  PausedGestures(const PausedGestures&) = delete;
  ~PausedGestures() { Allow(true); }

 private:
  void Allow(bool allowed) {
    if (input_) input_->IsInputManagerActive = allowed;
  }
  Engine::Ref<InputManagerComponent> input_ = FindWorldInput();
};

void MakeCameraLive(Engine::Component& steering, Engine::VirtualCamera& camera, bool isLive) {
  camera.Priority = isLive ? liveCameraPriority : asideCameraPriority;
  steering.Object().SetActive(isLive);
}

// The other one goes first: each lights the same world.
void SwapRoots(Engine::GameObject& shown, Engine::GameObject& hidden) {
  hidden.SetActive(false);
  shown.SetActive(true);
  // The lighting is refreshed only once its root is active. A root without a LightingManager is
  // just shown.
  if (auto* lighting = shown.GetBelow<LightingManager>()) lighting->UpdateValues(/*skipVisualEffects=*/false);
}

}  // namespace

// Turns the flag, fades to black, changes the view in DoSwitchToWorld and then sets the
// performance scope. A newer switch may begin during each wait and raise latestSwitch_, and the
// older one stops when its own number no longer matches. If this is switch 4 and a return to the
// base becomes 5, the test 4 != 5 ends this one after its fade.
Engine::Task<> HomebaseWorldManagerComponent::SwitchToWorld(Engine::Vector3 pos) {
  if (!isHomebase_) co_return Engine::Log::Warning("Already in World Map");
  if (!fadeOutScreen_) {  // the base is still being built, and opens with the view of the profile
    Profile().Map.CurrentViewMode = CameraViewMode::worldMap;
    co_return;
  }
  const PausedGestures pause;
  const int number = ++latestSwitch_;
  // Turned before the first wait, so that a second call during the fade is refused above, while a
  // call for the way back gets through.
  isHomebase_ = false;
  SwitchToWorldStart.Raise();
  co_await fadeOutScreen_->FadeOut(FadeDuration);
  if (number != latestSwitch_) co_return;
  co_await DoSwitchToWorld(pos);
  if (number == latestSwitch_) SetPerformanceScope("WorldMap");
}

Engine::Task<> HomebaseWorldManagerComponent::DoSwitchToWorld(Engine::Vector3 pos) {
  // The number is read and not raised, since this is only a part of what the caller began.
  const int number = latestSwitch_;
  if (auto* rooms = FindRoomNetwork()) MoreAsync::FireAndForgetTask(rooms->JoinMapRoom());  // others come later
  // It goes by isHomebase_, so a caller must have set that to false before coming here.
  OnSwitchCameraOver();
  co_await TrySwitchViewAsync(CameraViewMode::worldMap);
  if (number != latestSwitch_) co_return;
  if (pos != Engine::Vector3(0)) SendAvatarTo(pos);
  co_await fadeOutScreen_->FadeIn(FadeDuration);
  if (number == latestSwitch_) SwitchToWorldEnd.Raise();
}

Engine::Task<> HomebaseWorldManagerComponent::SwitchToHomebase(bool switchCamera) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {switchCamera});
  if (isHomebase_) co_return;
  if (switchCamera) co_return co_await EnterHomebase();
  // Without the camera the avatar only sets out for the base and the view is recorded. This branch
  // leaves isHomebase_ and latestSwitch_ alone, so a later call with switchCamera can still enter
  // the base.
  worldMap_->BeginTravelToBase();
  co_await TrySwitchViewAsync(CameraViewMode::homebase);
  SetPerformanceScope("Homebase");
}

Engine::Task<> HomebaseWorldManagerComponent::EnterHomebase() {
  const int number = ++latestSwitch_;
  isHomebase_ = true;
  SwitchToBaseStart.Raise();
  co_await fadeOutScreen_->FadeOut(FadeDuration);
  co_await GiveWayToEncounter();
  if (number != latestSwitch_) co_return;

  auto* rooms = FindRoomNetwork();
  // With no room network there is nothing to join, and that counts as success.
  const bool hasFailed = rooms && (co_await rooms->JoinOrCreateHomebaseRoom()).Failure();
  // Joining takes time in which an encounter may start, so the wait is repeated before the number
  // is tested.
  co_await GiveWayToEncounter();
  if (number != latestSwitch_) co_return;
  // An overtaken switch has already left above, so its failed join loads nothing.
  if (hasFailed) co_return MoreAsync::FireAndForgetTask(SceneChanger().LoadSplash(/*force=*/true));

  Profile().Routes.BackToHome(/*success=*/true, /*loadLevel=*/false);
  co_await TrySwitchViewAsync(CameraViewMode::homebase);
  if (number != latestSwitch_) co_return;
  OnSwitchCameraOver();
  co_await SpawnPlayerAgain();
  if (number != latestSwitch_) co_return;
  // Raised while the screen is still black, unlike SwitchToWorldEnd, which follows the fade in.
  SwitchToBaseEnd.Raise();
  co_await fadeOutScreen_->FadeIn(FadeDuration);
  SetPerformanceScope("Homebase");
}

// Who enters an encounter at the last moment leaves this scene for it. If that fails, he comes home after all.
Engine::Task<> HomebaseWorldManagerComponent::GiveWayToEncounter() {
  while (Profile().Routes.IsStartingEncounter()) co_await Engine::NextFrame{};
}

// His character has stayed in the room that he left.
Engine::Task<> HomebaseWorldManagerComponent::SpawnPlayerAgain() {
  const auto found = Engine::Scenes::FindAll<PlayerPartySpawnerComponent>();
  // Each spawn is awaited, so the list is held as Refs of its own and each is tested again when
  // its turn comes.
  for (const auto& spawner : std::vector<Engine::Ref<PlayerPartySpawnerComponent>>(found.begin(), found.end())) {
    if (spawner && spawner->IsNetworkSpawn && !spawner->LocalPlayer()) co_await spawner->SpawnNetworkMC();
  }
}

// Records the view in the profile and tells listeners only if that succeeds. A refusal or a
// standard exception ends here, so the callers go on with the switch either way.
Engine::Task<> HomebaseWorldManagerComponent::TrySwitchViewAsync(CameraViewMode viewMode) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {viewMode});
  try {
    if (Profile().Map.ValidateSwitchToCameraView(viewMode) != ResponseStatus::Success) co_return;
    const auto answer = co_await Profile().Map.SwitchToCameraViewTask(Profile().CancellationToken(), viewMode);
    if (answer.Status == ResponseStatus::Success) CameraViewChanged.Raise(viewMode);
  } catch (const std::exception& error) {
    SLog::Exception(LogCat::Loading, error);  // the switch goes on without its record
  }
}

void HomebaseWorldManagerComponent::OnSwitchCameraOver() {
  // Set before the cameras change places, so that the view jumps behind the fade and does not
  // glide from one to the other.
  Game::HomebaseComponent::BlendCamerasBy(Engine::BlendStyle::Cut);
  MakeCameraLive(*m_WorldCameraComponent, *m_WorldCameraComponent->vCam, !isHomebase_);
  MakeCameraLive(*homebaseCamera, homebaseCamera->VCam(), isHomebase_);
  if (HomebaseLight) HomebaseLight->SetActive(isHomebase_);
  if (WorldLight) WorldLight->SetActive(!isHomebase_);
  isHomebase_ ? ShowHomebase() : ShowWorldMap();
  Profile().MarkProfileAsChanged(-1);
}

void HomebaseWorldManagerComponent::ShowHomebase() {
  Profile().Outing.PlayerHealthPercent = 1;
  // The root is made active first, so that listeners and the camera find the base already shown.
  SwapRoots(*HomeRoot, *worldRoot_);
  Event::HomeWorldEventDispatcher::RaiseEnterHomebase();
  HomebaseComponent->ActivateTycoonCamera();
}

void HomebaseWorldManagerComponent::ShowWorldMap() {
  SwapRoots(*worldRoot_, *HomeRoot);
  Event::HomeWorldEventDispatcher::RaiseEnterWorldMap();
}

}  // namespace Game
