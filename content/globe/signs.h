#pragma once

#include "engine/render/renderers/sprite_renderer.h"
#include "engine/scene/game_object.h"
#include "engine/ui/text/text_label.h"

// The rings and sparks around the things on the map.
namespace Game::Globe {

inline constexpr float modelScale = 2.4f;               // of what is made a unit wide
inline constexpr Engine::Vector3 setBack{0, 0, -1.6f};  // a model stands so that the avatar stops before it
inline constexpr Engine::Color amber{1, 0.76f, 0.29f, 1}, parchment{0.98f, 0.95f, 0.86f, 1};

struct RingForm {
  float Radius = 1;
  float Thickness = 0.2f;  // as much as the radius makes a disc
  int Dashes = 0;
  Engine::Color Color{};

  bool operator==(const RingForm&) const = default;
};

std::shared_ptr<Engine::Sprite> RingSprite(const RingForm& form);
Engine::SpriteRenderer& AddRing(Engine::GameObject& parent, std::string name, RingForm form);  // lying flat
// Inactive at first. They rise steadily, or in one burst.
Engine::GameObject& AddSparks(Engine::GameObject& parent, std::string name, float rate, int burst);
Engine::TextLabel& AddLabel(Engine::GameObject& parent, float size);
void AddTapTarget(Engine::GameObject& object, float size, Engine::Vector3 foot = {0, 0, 0});
void KeepTurning(Engine::GameObject& ring);
void KeepInSight(Engine::GameObject& model, float height);  // no name of another place covers it

}  // namespace Game::Globe
