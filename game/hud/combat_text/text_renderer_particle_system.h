#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/hud/combat_text/floating_texts.h"

namespace Game {

struct DamageReceivedEventArgs;

// Lets a number or a short word float up from a place, in the manner that fits it.
class TextRendererParticleSystem final : public Engine::Component {
 public:
  static constexpr size_t longestMessage = 23;

  // Its key is a message, "Critical", "Elemental", or the first or last part of a damage's tag. The first one counts.
  struct IdParticle {
    std::string id;
    const TextFlight* system = nullptr;
  };

  const TextFlight* particleSystem = nullptr;  // for all that has no key
  std::vector<IdParticle> idparticles;

  void SpawnParticle(Engine::Vector3 position, const std::string& message, Engine::Color color, float startSize = 1,
                     const DamageReceivedEventArgs* args = nullptr) const;
  // Rounded; nothing for 0.
  void SpawnParticle(Engine::Vector3 position, float amount, Engine::Color color, float startSize = 1,
                     const DamageReceivedEventArgs* args = nullptr) const;
  void TestText() const;

  const TextFlight& CheckParticleDatabase(std::string_view message, const DamageReceivedEventArgs* args) const;

 private:
  const TextFlight* Find(std::string_view id, const TextFlight* otherwise) const;
};

}  // namespace Game
