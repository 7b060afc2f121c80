#pragma once

#include <memory>

#include "engine/render/materials/material.h"
#include "engine/scene/game_object.h"

namespace Game::Raid {

inline constexpr float gateLine = -18.56f;  // where the art zones have its posts

// What the raiders must break. Pieces of the player's walls stand beside it, and each makes it stronger.
Engine::GameObject& AddGate(Engine::GameObject& field, std::shared_ptr<Engine::Material> healthBar);

}  // namespace Game::Raid
