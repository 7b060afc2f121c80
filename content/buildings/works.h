#pragma once

#include "content/kit/model.h"

namespace Game::Buildings {

// Where the moving things of a building go. Both objects are placed like its model.
struct Works {
  Engine::GameObject& Always;
  Engine::GameObject& AtWork;  // active while its queue runs
};

// The part is always there; it moves while the driver is active.
void Turn(Engine::GameObject& driver, Engine::GameObject& part, float degreesASecond);  // about its z
void Beat(Engine::GameObject& driver, Engine::GameObject& part, float degrees);         // up about its x, and falls

void AddSmoke(Engine::GameObject& parent, Engine::Vector3 point, float size = 1);
void AddSparks(Engine::GameObject& parent, Engine::Vector3 point);
void AddSawdust(Engine::GameObject& parent, Engine::Vector3 point);

}  // namespace Game::Buildings
