#pragma once

#include <string>
#include <vector>

#include "engine/scene/game_object.h"
#include "engine/sound/sound.h"

// Keeps what the game asks of the sound while it lives: "Play_footstep on Survivor", "Room=Exterior".
struct SoundCalls : Engine::Referable {
  std::vector<std::string> lines;

  SoundCalls() { Engine::Sound::Called().Subscribe<&SoundCalls::Hear>(*this); }
  void Hear(const Engine::SoundCall& call) {
    lines.push_back(call.Name + (call.Value.empty() ? "" : "=" + call.Value) +
                    (call.Object ? " on " + call.Object->Name : ""));
  }
};
