#pragma once

#include "engine/render/cameras/camera_director.h"
#include "game/core/events/scene_event_dispatcher.h"
#include "game/homebase/scene/base_base_component.h"

namespace Game {

class CharacterComponent;
class HomebaseCameraComponent;
class PlayerPartySpawnerComponent;

// The homebase, which the player either manages from above or walks through: it chooses between the two cameras.
class HomebaseComponent : public BaseBaseComponent, public Event::ISceneEventHandler {
 public:
  Engine::Ref<HomebaseCameraComponent> CameraTycoon;  // the one from above
  bool TycoonCameraActive = true;
  float xOffset = -8, zOffset = -4;  // of that one from the character's, when it takes over

  void InitializeListBuildings(const PlayerHomebase& homebase) override;
  void HomebaseLoaded();
  void ActivateCharacterCamera();
  void ActivateTycoonCamera();
  void ToggleCamera(bool toggle);  // true glides to the one from above, false cuts to the character's
  static void BlendCamerasBy(Engine::BlendStyle style);

  void PlayerPartySpawner_OnMCInstantiated(CharacterComponent* player);
  void SceneEventHandler_OnSceneLoaded(std::string sceneName) override;

 private:
  void OnCreated() override;
  Engine::VirtualCamera* TopDownCamera() const;  // none before it is spawned

  Engine::Ref<CharacterComponent> player_;
  Engine::Ref<PlayerPartySpawnerComponent> partySpawnerComponent_;
};

}  // namespace Game
