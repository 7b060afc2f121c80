#pragma once

#include "content/kit/model.h"
#include "engine/render/particles/particle_renderer.h"

// The pieces that effects are made of. Each adds a child whose particles come all at once, whenever it is played.
namespace Game::Armoury {

using Engine::ParticleSystem;
using Engine::Vector3;

inline const Kit::Placement flatOnGround{{0, 0.08f, 0}, {90, 0, 0}};
inline constexpr Engine::Color fireColor = Engine::Rgb(0xFF8A28);
inline constexpr Engine::Color dustColor = Engine::Rgb(0xD8C098, 0.8f);

Engine::GameObject& PlayOnce(Engine::GameObject& root);  // it goes when all below it has played

// Soft dots that stand still and fade; the others begin as this.
ParticleSystem& AddBurst(Engine::GameObject& parent, std::string name, int count, Engine::RandomRange seconds,
                         const Kit::Placement& placement = {});
void Draw(ParticleSystem& system, std::shared_ptr<Engine::Mesh> mesh, Engine::ParticleFacing facing,
          std::string_view material = "Transparent");
void Glow(ParticleSystem& system);
void KeepComing(ParticleSystem& system, float rate);  // in place of all at once

ParticleSystem& AddFlash(Engine::GameObject& parent, float radius, Engine::Color glow = fireColor);
ParticleSystem& AddSparks(Engine::GameObject& parent, int count, float speed);
ParticleSystem& AddChips(Engine::GameObject& parent, int count, float size, Kit::Shades shades);
ParticleSystem& AddClouds(Engine::GameObject& parent, float radius, Engine::Color color);  // along the ground
ParticleSystem& AddShockWave(Engine::GameObject& parent, float radius, Engine::Color color);
ParticleSystem& AddEmbers(Engine::GameObject& parent, float radius, float rate);  // they keep rising
ParticleSystem& AddFireball(Engine::GameObject& parent, float radius);

}  // namespace Game::Armoury
