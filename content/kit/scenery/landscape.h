#pragma once

#include "content/kit/scenery/ground.h"
#include "engine/base/random.h"

namespace Game::Kit {

struct Standing {
  float Scale = 1;
  std::optional<float> Heading{};  // degrees; 180 faces the action camera. By chance without.
};

// Puts models on a ground, which darkens below them. They are only seen: colliders are the caller's to add.
class Landscape {
 public:
  Landscape(Engine::GameObject& root, Kit::Ground& ground, uint64_t seed = 7)
      : root_(root), ground_(ground), random_(seed) {}

  Engine::GameObject& Put(std::string_view model, Vector2 point, Standing standing = {});
  Engine::GameObject& PutCampfire(Vector2 point);
  void PutFence(Vector2 from, Vector2 to);
  void Scorch(Vector2 point, float radius);  // bare earth, and soot in its middle

  void Strew(std::string_view undergrowth = "Fern") { ground_.Strew(undergrowth); }

 private:
  Engine::GameObject& Lay(std::string_view model, Vector3 position, Standing standing);

  Engine::GameObject& root_;
  Kit::Ground& ground_;
  Engine::Random random_;
};

// The warm afternoon sun, from the left and behind the action camera.
Engine::GameObject& AddSun(Engine::GameObject& parent);

}  // namespace Game::Kit
