#pragma once

#include "engine/base/handle.h"

namespace Game {

// How an advert silences the game. The sound's front answers, as a global component.
class ISoundMuting : public virtual Engine::Referable {
 public:
  virtual void MuteSound(bool /*effects*/, bool /*mute*/) {}  // the effects, or else the music
};

}  // namespace Game
