#pragma once

#include "engine/sound/score.h"

namespace Engine {

class GameObject;

// Each can be muted.
enum class SoundGroup { Effects, Music };

// A sound that an event plays. Its address in the catalogue is the event's name.
struct SoundCue {
  std::function<Score()> Compose;  // runs on another thread, when the sound is first wanted
  float Loudness = -18;            // decibels below full scale, at its loudest moment
  float Reach = 0;                 // metres from its object; with 0 it is heard alike everywhere, in stereo
  float PitchSpread = 0;           // each play is higher or lower by up to that part
  SoundGroup Group = SoundGroup::Effects;

  // With a level it is a bed, such as music or wind: once posted it goes round for good, as loud as this says in each
  // frame, from 0 to 1. A silent one costs nothing.
  std::function<float()> Level{};
  float FadeSeconds = 2;
};

// An event that does something else: it sets states, mutes, or chooses another event to post. In the catalogue too.
struct SoundAction {
  std::function<void(GameObject& object)> Run;
};

}  // namespace Engine
