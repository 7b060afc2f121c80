#pragma once

#include <memory>

#include "engine/base/handle.h"

namespace Game {

struct LightingData;
struct SoundData;

// Lights a scene, by one profile at a time.
class ILightingManager : public virtual Engine::Referable {
 public:
  // Passes over to the profile within so many seconds; or back to the one before the last change, whatever is given.
  virtual void SetNewLighting(std::shared_ptr<LightingData> newLightingData, float transitionDuration,
                              bool restoreLastLighting) = 0;
  // The player has gone indoors, or out again: the light is applied anew for that.
  virtual void EnterSide(bool /*isInside*/) {}

  virtual void UpdateValues(bool /*skipVisualEffects*/) {}  // applies the profile anew, as a new camera needs it

  // Of the profile that is applied; may be none.
  virtual std::shared_ptr<Game::SoundData> SoundData() const = 0;
  virtual void SetSoundData(std::shared_ptr<Game::SoundData> soundData) = 0;
};

}  // namespace Game
