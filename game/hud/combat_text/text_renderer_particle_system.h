#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/particles/particle_system.h"
#include "game/hud/combat_text/symbols_texture_data.h"

namespace Game {

struct DamageReceivedEventArgs;

// Lets a number or a short word float up from a place, in the manner that fits it. A whole message is one particle:
// its custom vectors name the cells of its characters, and the shader draws them.
class TextRendererParticleSystem final : public Engine::Component {
 public:
  static constexpr size_t longestMessage = 23;

  // Its key is a message, "Critical", "Elemental", or the first or last part of a damage's tag. The first one counts.
  struct IdParticle {
    std::string id;
    Engine::Ref<Engine::ParticleSystem> system;
  };

  SymbolsTextureData textureData;
  Engine::Ref<Engine::ParticleSystem> particleSystem;  // for all that has no key; else that of its own object
  std::vector<IdParticle> idparticles;

  void SpawnParticle(Engine::Vector3 position, const std::string& message, Engine::Color color,
                     std::optional<float> startSize = {}, const DamageReceivedEventArgs* args = nullptr);
  // Rounded; nothing for 0.
  void SpawnParticle(Engine::Vector3 position, float amount, Engine::Color color, std::optional<float> startSize = {},
                     const DamageReceivedEventArgs* args = nullptr);

  // For trying it out: ApplyChanges does what each switch says, and clears it.
  bool generate = false, miss = false, resist = false;  // a number by chance, or that word
  bool reinitialize = false;                            // the symbols are read anew
  void ApplyChanges();
  void TestText() { ShowTestText("Hello"); }

  Engine::ParticleSystem* CheckParticleDatabase(std::string_view message, const DamageReceivedEventArgs* args) const;

 private:
  Engine::ParticleSystem* Find(std::string_view id, Engine::ParticleSystem* otherwise) const;
  std::array<Engine::Vector4, 2> Pack(std::u16string_view text);
  void ShowTestText(const std::string& message);
  void Prepare(Engine::ParticleRenderer& renderer) const;
};

}  // namespace Game
