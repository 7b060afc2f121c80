#pragma once

#include "engine/render/renderers/sprite_renderer.h"
#include "engine/scene/game_object.h"

// What lies on the ground below the things on the map.
namespace Game::Globe {

inline constexpr float modelScale = 2.4f;  // of what is made a unit wide
inline constexpr Engine::Color amber{1, 0.76f, 0.29f, 1}, parchment{0.98f, 0.95f, 0.86f, 1};

struct RingForm {
  float Radius = 1;
  float Thickness = 0.2f;  // as much as the radius makes a disc
  int Dashes = 0;
  Engine::Color Color{};
};

std::shared_ptr<Engine::Sprite> RingSprite(RingForm form);
Engine::SpriteRenderer& AddRing(Engine::GameObject& parent, std::string name, RingForm form);  // lying flat
void AddTapTarget(Engine::GameObject& object, float size);
void KeepTurning(Engine::GameObject& ring);

}  // namespace Game::Globe
