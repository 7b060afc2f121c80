#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/render/particles/particle_system.h"
#include "engine/scene/game_object.h"

// How props look, move and sound. What they do is for their templates to say.
namespace Game::Props {

struct Look {
  Engine::GameObject& Object;
  float Radius;  // of what stands in the way
  float Height;
};

// A child "Look" with the prop's model and an outline that has no width yet. It faces along z.
//
// Where the root has health, the look shakes and splinters at each hit; at its death it hides, and leaves an effect of
// its fall that outlives the root. What is opened or picked has a SimpleAnimation, whose first clip shows that.
// Throws std::invalid_argument for an unknown name.
Look AddLook(Engine::GameObject& root, std::string_view name);
std::vector<std::string> NamesOfLooks();

struct CampfireLook {
  Engine::GameObject &Unlit, &Lit;  // the second is inactive, like the object of the flames
  Engine::ParticleSystem& Flames;
};
CampfireLook AddCampfireLook(Engine::GameObject& root);

// Arrows on a glowing floor, which point away from the middle of the level. The size is that of the exit's box.
struct ExitLook {
  Engine::GameObject &Stay, &Fill;  // the second is inactive, and fills the floor in two seconds
};
ExitLook AddExitLook(Engine::GameObject& root, Engine::Vector3 size);

// From common to legendary. All objects are inactive.
struct RarityLooks {
  std::vector<Engine::Ref<Engine::GameObject>> Idle, Opened;
  std::vector<std::string> Sounds;
};
RarityLooks AddRarityLooks(Engine::GameObject& root);

}  // namespace Game::Props
