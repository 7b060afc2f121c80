#pragma once

#include <string>

#include "engine/async/task.h"
#include "engine/scene/component.h"

namespace Game {

// On a button: leaves the gym's room, and goes home.
class ExitMPGymButton final : public Engine::Component {
 public:
  Engine::Task<> OnClick();

 private:
  void OnCreated() override;
};

// Asks for one object of the room, at the origin, in its first frame.
class NetworkStaticNetTestSpawner final : public Engine::Component {
 public:
  std::string objectToSpawn;  // the address of its template; may be empty

 private:
  void OnFrame() override;

  bool didInitialize_ = false;
};

// Marks the object of a scene in which compression is tried. It does nothing itself.
// Waiting: for testers.
class TestCompression final : public Engine::Component {};

}  // namespace Game
