/*
 * Makes two looping particle effects tinted by rarity, a slow glow and a ring of sparks, each as
 * an unlisted template that carries its rarity with it.
 */
#include "content/screens/popups/rarity_effects.h"

#include "content/theme/theme.h"
#include "engine/render/particles/particle_system.h"
#include "engine/ui/graphics/ui_particles.h"

namespace Game::Theme {

static Engine::ParticleSystem& AddRarityParticles(Engine::GameObject& root, Rarity rarity) {
  Piece(root).Size(0).CentreOn(Engine::Anchor::centre).Untouchable();
  Engine::ParticleSystem& system = root.Add<Engine::UiParticles>().System();
  system.Loops = true;
  system.StartColor = ColorOf(rarity);
  // Particles fade in over the first quarter of their life and out over the rest. White keeps the
  // start colour's hue.
  system.ColorOverLife = {{0, {1, 1, 1, 0}}, {0.25f, {1, 1, 1, 1}}, {1, {1, 1, 1, 0}}};
  return system;
}

std::shared_ptr<Engine::Template> RarityGlow(Rarity rarity) {
  return Engine::Template::Unlisted("UI/RarityGlow", [rarity](Engine::GameObject& root) {
    Engine::ParticleSystem& glow = AddRarityParticles(root, rarity);
    glow.SetStartLifetime(1.6f);
    glow.Bursts = {{.Count = 1}};
    glow.Rate = 1.5f;
    glow.StartSpeed = 0;
    glow.StartSize = {1.5f, 1.8f};
    // Must follow the shared setup, which assigns the whole start colour, alpha included.
    glow.StartColor.a = 0.4f;
  });
}

std::shared_ptr<Engine::Template> RaritySparks(Rarity rarity) {
  return Engine::Template::Unlisted("UI/RaritySparks", [rarity](Engine::GameObject& root) {
    Engine::ParticleSystem& sparks = AddRarityParticles(root, rarity);
    sparks.SetStartLifetime({0.6f, 1.1f});
    sparks.Bursts = {{.Count = 14}};
    // The rate rises with the number behind the rarity: a value of 2 gives 5, a value of 4 gives
    // 10.
    sparks.Rate = 2.5f * static_cast<float>(rarity);
    sparks.Emitter = {.Form = Engine::EmitterShape::Kind::Ring, .Radius = 0.36f};
    sparks.StartSpeed = {0.15f, 0.45f};
    sparks.StartSize = {0.08f, 0.18f};
    sparks.OtherStartColor = Palette::white;
  });
}

}  // namespace Game::Theme
