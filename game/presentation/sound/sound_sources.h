// The small ways in which clips, graphs and scenes take part in the sound.
#pragma once

#include <string>

#include "engine/graph/graph_parameter.h"
#include "engine/scene/component.h"

namespace Game {

// Lets the clips of its object sound.
class AnimatorSoundEvent : public Engine::Component {
 public:
  void OnAnimSoundEvent(std::string name);
};

// Posts one event, on the listener or on an object.
class PlayOrStopSound : public Engine::ActionTask {
 public:
  std::string soundName;
  Engine::GraphParameter<Engine::Ref<Engine::GameObject>> objectToPlaySound;
  bool playInListener = true;

  static void Describe(Engine::ClassDescription<PlayOrStopSound>& about);

 private:
  void OnExecute() override;
};

// Turns the listener, so that what is on the left of the screen is heard on the left.
class ListenerOrientation : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> RotationSource;  // without one, the main camera

 private:
  void OnFrame() override;
};

}  // namespace Game
