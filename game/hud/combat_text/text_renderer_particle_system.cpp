#include "game/hud/combat_text/text_renderer_particle_system.h"

#include <algorithm>
#include <cmath>

#include "engine/base/text.h"
#include "engine/scene/game_object.h"
#include "game/characters/health/damage.h"
#include "game/core/localization/localization_manager.h"

namespace Game {

void TextRendererParticleSystem::SpawnParticle(Engine::Vector3 position, const std::string& message,
                                               Engine::Color color, float startSize,
                                               const DamageReceivedEventArgs* args) const {
  FloatingTexts* layer = FloatingTexts::Instance();
  if (!layer) return;
  const std::string shown =
      Engine::ToUtf8(Engine::ToUtf16(LocalizationManager::Localize(message)).substr(0, longestMessage));
  layer->Emit(position, shown, color, startSize, CheckParticleDatabase(message, args));
}

void TextRendererParticleSystem::SpawnParticle(Engine::Vector3 position, float amount, Engine::Color color,
                                               float startSize, const DamageReceivedEventArgs* args) const {
  const auto whole = static_cast<int64_t>(std::llround(amount));
  if (whole != 0) SpawnParticle(position, Engine::ToText(whole), color, startSize, args);
}

void TextRendererParticleSystem::TestText() const {
  SpawnParticle(Object().Transform.Position(), "Hello", Engine::Color{});
}

const TextFlight* TextRendererParticleSystem::Find(std::string_view id, const TextFlight* otherwise) const {
  const auto found = std::ranges::find(idparticles, id, &IdParticle::id);
  return found != idparticles.end() && found->system ? found->system : otherwise;
}

const TextFlight& TextRendererParticleSystem::CheckParticleDatabase(std::string_view message,
                                                                    const DamageReceivedEventArgs* args) const {
  static const GameplayEffects::GameplayTag anyDamageType("DamageType");
  if (const TextFlight* ofMessage = Find(message, nullptr)) return *ofMessage;
  if (args && args->IsCriticalHit()) return *Find("Critical", particleSystem);
  if (!args || args->DamageType().Length() == 0) return *particleSystem;

  const GameplayEffects::GameplayTag& tag = args->DamageType()[0];
  const std::string_view name = tag.Name();
  const TextFlight* flight = tag.Matches(anyDamageType) ? Find("Elemental", particleSystem) : particleSystem;
  flight = Find(name.substr(0, name.find('.')), flight);
  return *Find(name.substr(name.rfind('.') + 1), flight);
}

}  // namespace Game
