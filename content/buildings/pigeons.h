#pragma once

#include "content/kit/model.h"

namespace Game::Buildings {

// Four pigeons at a perch and on the ground below it. Now and then they fly off, fade, and come back.
void AddPigeons(Engine::GameObject& parent, Engine::Vector3 perch);

}  // namespace Game::Buildings
