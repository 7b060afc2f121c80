/*
 * Draws a whole text as one particle, by packing the texture cells of its characters into the
 * particle's custom data for the shader. Amounts are first made into a message; then
 * CheckParticleDatabase picks the particle system, Prepare readies its material, and Pack encodes
 * the text before the particle is emitted. Pack and Prepare depend on the symbols in textureData,
 * so without an asset nothing is spawned.
 */
#include "game/hud/combat_text/text_renderer_particle_system.h"

#include <algorithm>
#include <cmath>

#include "engine/base/find.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/render/particles/particle_renderer.h"
#include "engine/scene/game_object.h"
#include "game/characters/health/damage.h"
#include "game/core/localization/localization_manager.h"

namespace Game {

static constexpr const char* textParticlesShader = "Custom/TextParticles";

void TextRendererParticleSystem::SpawnParticle(Engine::Vector3 position, const std::string& message,
                                               Engine::Color color, std::optional<float> startSize,
                                               const DamageReceivedEventArgs* args) {
  constexpr float characterWidth = 0.7f;  // of its height
  Engine::ParticleSystem* system = CheckParticleDatabase(message, args);
  if (!system || !textureData.particleTextAsset) return;
  system->Object().SetActive(true);  // one without texts may rest
  Prepare(system->Renderer());

  // Cut after the translation, which may be longer than the key. Pack has room for 24 cells and
  // needs the last for the length, so longestMessage can be 23 at most.
  const std::u16string text = Engine::ToUtf16(LocalizationManager::Localize(message)).substr(0, longestMessage);
  const float height = system->StartSize.Most;
  // Four characters at a height of 2 are 4 * 0.7 * 2 = 5.6 wide.
  const Engine::Vector3 size(static_cast<float>(text.size()) * characterWidth * height, height, height);
  // A system that isn't in world space emits at its own origin, and the given position is ignored.
  system->Emit({.Position = system->IsInWorldSpace ? position : Engine::Vector3(0),
                .Size = startSize ? size * *startSize * height : size,
                .Color = color,
                .Custom = Pack(text)});
}

void TextRendererParticleSystem::SpawnParticle(Engine::Vector3 position, float amount, Engine::Color color,
                                               std::optional<float> startSize, const DamageReceivedEventArgs* args) {
  // Rounded before the test for zero, so 0.4 shows nothing, while a critical 12.6 becomes "13!".
  const auto whole = static_cast<int64_t>(std::llround(amount));
  const char* emphasis = args && args->IsCriticalHit() ? "!" : "";
  if (whole != 0) SpawnParticle(position, Engine::ToText(whole) + emphasis, color, startSize, args);
}

// The flags work like push buttons: each is lowered as it is read, so it acts once. The symbols
// are read again last, after the test texts of the same call.
void TextRendererParticleSystem::ApplyChanges() {
  if (std::exchange(generate, false)) ShowTestText(Engine::Format("{0:00}", Engine::Random::Shared().Range(0, 1000)));
  if (std::exchange(miss, false)) ShowTestText("Miss");
  if (std::exchange(resist, false)) ShowTestText("Resist");
  if (std::exchange(reinitialize, false)) textureData.Initialize();
}

void TextRendererParticleSystem::ShowTestText(const std::string& message) {
  SpawnParticle(Object().Transform.Position(), message, Engine::Color{});
}

// Each of the eight numbers has six decimal digits: column and row of three cells. The last two are the length.
std::array<Engine::Vector4, 2> TextRendererParticleSystem::Pack(std::u16string_view text) {
  // Cells beyond the text stay (0, 0). The text must not be longer than longestMessage, which
  // SpawnParticle sees to.
  std::array<Engine::Vector2, longestMessage + 1> cells{};
  std::ranges::transform(text, cells.begin(), [&](char16_t each) { return textureData.GetTextureCoordinates(each); });
  // With a column of 0, the length alone fills the two digits: 12 characters give 0 * 10 + 12.
  cells.back() = {0, static_cast<float>(text.size())};

  std::array<Engine::Vector4, 2> packed{};
  for (int index = 0; index < std::ssize(cells); ++index) {
    // Three cells go into a number and twelve into a vector: cell 13 belongs to the first number
    // of the second vector.
    float& number = packed[index / 12][index / 3 % 4];
    // Cells (3, 7), (0, 9) and (5, 2) become 370952. A float holds whole numbers exactly up to
    // 16777216, so six digits survive and eight might not.
    number = number * 100 + cells[index].x * 10 + cells[index].y;
  }
  return packed;
}

void TextRendererParticleSystem::Prepare(Engine::ParticleRenderer& renderer) const {
  // A material that already has the right shader is kept and changed in place, so whatever else
  // shares it changes too.
  if (!renderer.SharedMaterial() || renderer.SharedMaterial()->Shader().Name() != textParticlesShader) {
    renderer.SetSharedMaterial(std::make_shared<Engine::Material>(textParticlesShader));
  }
  const ParticleTextAsset& symbols = *textureData.particleTextAsset;
  Engine::Material& material = *renderer.SharedMaterial();
  material.SetMainTexture(symbols.texture);
  material.SetInteger("_Rows", static_cast<int>(symbols.textureTotalRowCol.x));
  material.SetInteger("_Cols", static_cast<int>(symbols.textureTotalRowCol.y));
}

Engine::ParticleSystem* TextRendererParticleSystem::Find(std::string_view id, Engine::ParticleSystem* otherwise) const {
  const IdParticle* found = Engine::FirstOrNone(idparticles, id, &IdParticle::id);
  // An entry whose system isn't set counts as not found.
  return found && found->system ? found->system.Get() : otherwise;
}

Engine::ParticleSystem* TextRendererParticleSystem::CheckParticleDatabase(std::string_view message,
                                                                          const DamageReceivedEventArgs* args) const {
  static const GameplayEffects::GameplayTag anyDamageType("DamageType");
  // Searched by the message as it was passed in, before translation, so the IDs don't depend on
  // the language. A match here outweighs everything about the hit.
  if (Engine::ParticleSystem* ofMessage = Find(message, nullptr)) return ofMessage;
  // May be null when neither is there; SpawnParticle then gives up.
  Engine::ParticleSystem* system = particleSystem ? particleSystem.Get() : Object().Get<Engine::ParticleSystem>();
  // A critical hit doesn't look at its damage type, even if no "Critical" entry exists.
  if (args && args->IsCriticalHit()) return Find("Critical", system);
  if (!args || args->DamageType().Length() == 0) return system;

  const GameplayEffects::GameplayTag& tag = args->DamageType()[0];
  const std::string_view name = tag.Name();
  // From here each match replaces the one before, so the most specific wins. For a tag
  // "DamageType.Fire" the order is "Elemental", "DamageType", "Fire", and a missing entry keeps
  // what was found so far.
  if (tag.Matches(anyDamageType)) system = Find("Elemental", system);
  system = Find(name.substr(0, name.find('.')), system);
  // In a name without a dot, rfind gives npos, and adding 1 wraps to 0, so the whole name is
  // looked up.
  return Find(name.substr(name.rfind('.') + 1), system);
}

}  // namespace Game
