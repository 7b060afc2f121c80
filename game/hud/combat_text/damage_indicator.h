#pragma once

#include <string>
#include <string_view>

#include "game/hud/combat_text/text_renderer_particle_system.h"

namespace Game {

class CharacterComponent;
class GameplayDamageData;
namespace GameplayEffects {
class GameplayTag;
}

// Lets each hit on a character float up from its own object: the amount, or why there was none.
class DamageIndicator final : public Engine::Component {
 public:
  Engine::Ref<TextRendererParticleSystem> textRendererParticleSystem;
  Engine::Ref<CharacterComponent> characterComponent;

  bool UpdateIndicator(const DamageReceivedEventArgs& args);  // whether a text was spawned
  void SetNextLabelTag(const DamageReceivedEventArgs& args);  // whose row gives that label its colour and size

  static std::string GetIndicatorLabel(const DamageReceivedEventArgs& args);  // empty for a hit that counts
  static GameplayDamageData* GetDamageData(const GameplayEffects::GameplayTag& tag);
  static Engine::Color GetDamageColorFromHex(const std::string& hex);  // white for what is none
  static bool HasSpecialDamage(const DamageReceivedEventArgs& args);

 private:
  void OnCreated() override;
  bool SpawnLabel(const std::string& label);
  void SpawnAmountByDamageSeverity(const GameplayDamageData& data, const DamageReceivedEventArgs& args) const;

  const GameplayEffects::GameplayTag* nextLabelTag_ = nullptr;
};

}  // namespace Game
