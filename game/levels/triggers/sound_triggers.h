#pragma once

#include <string>

#include "engine/scene/component.h"

// Sounds that begin when a player walks into the trigger collider of their object.
namespace Game {

class TriggerSoundPlayer : public Engine::Component {
 public:
  std::string soundEvent;
  bool canBePlayedOnlyOnce = true;
  bool PlayOnListener = false;  // else it sounds from here

 private:
  void OnContactBegan(const Engine::Contact& contact) override;

  bool soundAlreadyPlayer_ = false;
};

// Switches the music of a lesser boss on or off, once.
class TriggerMinibossSoundComponent : public Engine::Component {
 public:
  float minibossID = 0.5f;
  bool play = true;

 private:
  void OnContactBegan(const Engine::Contact& contact) override;

  bool isAlreadyTriggered_ = false;
};

}  // namespace Game
