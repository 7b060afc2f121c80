#pragma once

#include <memory>

#include "engine/render/meshes/mesh.h"

// Shapes of light for particles. They lie in x and y, have a radius of 1 and fade by their vertices.
namespace Game::Armoury {

std::shared_ptr<Engine::Mesh> DangerDisc();   // red ground with a bright rim
std::shared_ptr<Engine::Mesh> DangerFill();   // what grows inside it
std::shared_ptr<Engine::Mesh> DangerWedge();  // the ground before a claw, around y
std::shared_ptr<Engine::Mesh> Wave();         // a white ring, sharp outside
std::shared_ptr<Engine::Mesh> Crescent();     // the way of a blade, around y, with its head on the left
std::shared_ptr<Engine::Mesh> Star();

}  // namespace Game::Armoury
