#include "content/characters/combat_text.h"

#include "game/hud/combat_text/damage_indicator.h"

namespace Game::Characters {

static const TextFlight tossedText{.Velocity = {110, 200},
                                   .Gravity = 420,
                                   .ScaleOverLife = Engine::Curve::Through({{0, 0.6f}, {0.1f, 1.25f}, {0.25f, 1}})};
static const TextFlight criticalText{.Size = 27,
                                     .Seconds = 1.1f,
                                     .Velocity = {90, 150},
                                     .Gravity = 220,
                                     .ScaleOverLife = Engine::Curve::Through({{0, 0.5f}, {0.08f, 1.5f}, {0.22f, 1}}),
                                     .Suffix = "!",
                                     .IsShaded = true};
static const TextFlight driftingText{.Size = 21, .Velocity = {40, 70}, .Gravity = 0, .IsShaded = true};

void AddCombatText(CharacterComponent& character, float height) {
  Engine::GameObject& source = character.Object().AddChild("DamageIndicator");
  source.Transform.SetLocalPosition({0, height * 0.7f, 0});
  auto& texts = source.Add<TextRendererParticleSystem>();
  texts.particleSystem = &tossedText;
  texts.idparticles = {{"Critical", &criticalText},
                       {"Physical", &tossedText},
                       {"Elemental", &driftingText},
                       {"Miss", &driftingText},
                       {"Resist", &driftingText}};
  auto& indicator = source.Add<DamageIndicator>();
  indicator.textRendererParticleSystem = texts;
  indicator.characterComponent = character;
}

}  // namespace Game::Characters
