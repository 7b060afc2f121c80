/*
 * Gives a character a source of floating combat texts, with three particle systems that differ in
 * how they fly. AddCombatText maps the kind of a hit to one of the flights, hands the symbols to
 * the text renderer, and ties that to the indicator and the character.
 */
#include "content/characters/combat_text.h"

#include "content/characters/combat_symbols.h"
#include "game/hud/combat_text/damage_indicator.h"

namespace Game::Characters {

static constexpr float sidewind = 7;  // to the right of the screen

// It rests while it has no text, and costs nothing then.
static Engine::ParticleSystem& AddFlight(Engine::GameObject& source, std::string name, float seconds, float speed,
                                         float gravity) {
  Engine::GameObject& flight = source.AddChild(std::move(name));
  // Tips the cone from forward to upward.
  flight.Transform.SetLocalRotation(Engine::FromAngles({-90, 0, 0}));
  auto& system = flight.Add<Engine::ParticleSystem>();
  system.PlaysOnStart = false;
  // Together with the SetActive below this closes the circle: the flight starts inactive and turns
  // itself off again when it has finished.
  system.StopAction = Engine::ParticleStopAction::Deactivate;
  system.SetStartLifetime(seconds);
  system.Emitter = {.Radius = 0.25f, .ConeAngle = 32};
  system.StartSpeed = speed;
  system.Acceleration = {sidewind, -gravity, 0};
  system.StartSize = 0.8f;
  // Opaque for three quarters of its life, then it fades: a flight of 0.8 seconds starts to fade
  // at 0.6.
  system.ColorOverLife = {{0.75f, {}}, {1, {1, 1, 1, 0}}};
  flight.SetActive(false);
  return system;
}

// No flight goes as high as the plate, which would cover it, nor stays below what its victim says.
void AddCombatText(CharacterComponent& character, float height) {
  Engine::GameObject& source = character.Object().AddChild("DamageIndicator");
  source.Transform.SetLocalPosition({0, height * 0.6f, 0});
  // Thrown straight up, 4.2 against a pull of 8 rises about 1.1. The critical one gets to 1.2, and
  // the drifting one covers 1.1 at an even pace, so a change of speed needs a matching change of
  // gravity or time.
  auto& tossed = AddFlight(source, "Tossed", 0.8f, 4.2f, 8);
  tossed.SizeOverLife = Engine::Curve::Through({{0, 0.6f}, {0.1f, 1.25f}, {0.25f, 1}});
  auto& critical = AddFlight(source, "Critical", 1.1f, 3.3f, 4.5f);
  critical.SizeOverLife = Engine::Curve::Through({{0, 0.5f}, {0.08f, 1.5f}, {0.22f, 1}});
  auto& drifting = AddFlight(source, "Drifting", 0.9f, 1.2f, 0);
  drifting.StartSize = 0.72f;

  auto& texts = source.Add<TextRendererParticleSystem>();
  texts.textureData.particleTextAsset = CombatSymbols();
  texts.particleSystem = tossed;
  texts.idparticles = {
      {"Critical", critical}, {"Physical", tossed}, {"Elemental", drifting}, {"Miss", drifting}, {"Resist", drifting}};
  auto& indicator = source.Add<DamageIndicator>();
  indicator.textRendererParticleSystem = texts;
  indicator.characterComponent = character;
}

}  // namespace Game::Characters
