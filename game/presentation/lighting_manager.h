#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/subscriptions.h"
#include "engine/scene/component.h"
#include "game/core/events/home_world_event_dispatcher.h"

namespace Engine {
class PostVolume;
}

namespace Game {

struct LightingData;
struct SoundData;
enum class QualityLevel : int32_t;

// Applies a profile to the light of its object, the fog, the weather around the main camera, all lamps and the sound.
// When it is enabled it takes that of the place where the player is: the faction's at home, else the encounter's.
class LightingManager final : public Engine::Component, public Event::IHomeWorldEventHandler {
 public:
  std::shared_ptr<LightingData> lightingData;  // the applied one; what the scene sets counts where no place names one
  bool KeepsItsProfile = false;                // it lights no place, but the map of them
  bool isInside = false;                       // there is no weather then
  std::vector<std::shared_ptr<LightingData>> LightingSequenceList;  // a controller's button 1 steps through them

  // Passes over to the profile within so many seconds; or back to the one before the last change, whatever is given.
  void SetNewLighting(std::shared_ptr<LightingData> newLightingData, float transitionDuration,
                      bool restoreLastLighting);
  void EnterSide(bool inside);  // the player has gone indoors, or out again
  // The first call with visual effects brings no weather yet: the camera that it would go with is still to come.
  void UpdateValues(bool skipVisualEffects);
  // What the host of a room has told. It counts where the player's own encounter names no profile.
  void ShareEncounterLighting(std::string address, std::optional<bool> inside);

  std::shared_ptr<Game::SoundData> SoundData() const;  // of the applied profile; may be none
  void SetSoundData(std::shared_ptr<Game::SoundData> soundData);

 private:
  struct Place {
    std::string Profile;
    bool IsInside = false;
  };
  using Carried = std::optional<std::vector<Engine::Ref<Engine::GameObject>>>;

  void OnCreated() override { sceneLighting_ = lightingData; }
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;
  void HomeWorldEventHandler_OnEnterHomebase() override;
  void OnQualityChanged(QualityLevel) { UpdateValues(/*skipVisualEffects=*/false); }

  std::optional<Place> FindPlace() const;
  Engine::Task<> ApplyProfileOfPlace();
  Engine::Task<> CompleteSoundData();
  Engine::Routine PassOverTo(std::shared_ptr<LightingData> target, float duration);

  void UpdateDistanceFog();
  void UpdateHeightFog();
  void UpdateSun() const;
  void UpdateLamps() const;
  void UpdateSound();
  static void Exchange(Carried& carried, const std::vector<std::string>& templates);

  std::shared_ptr<LightingData> sceneLighting_, lastLighting_;
  std::optional<Place> sharedPlace_;
  Carried environmentEffects_, environmentObjects_;
  Engine::Ref<Engine::GameObject> heightFog_;
  Engine::Ref<Engine::PostVolume> volume_;
  size_t sequenceIndex_ = 0;
  Engine::Subscriptions listeners_;
};

}  // namespace Game
