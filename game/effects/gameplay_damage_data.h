#pragma once

#include "game/data/records/overridable_data.h"
#include "game/effects/tags/gameplay_tag.h"

namespace Game {

// How the numbers of one kind of damage look. Colours are six hexadecimal digits: red, green, blue.
class GameplayDamageData : public OverridableData {
 public:
  const GameplayEffects::GameplayTag& GameplayTag() const { return gameplayTag_; }
  const std::string& GlancingColor() const { return glancingColor_; }
  float GlancingScale() const { return glancingScale_; }
  const std::string& NormalColor() const { return normalColor_; }
  float NormalScale() const { return normalScale_; }
  const std::string& CriticalColor() const { return criticalColor_; }
  float CriticalScale() const { return criticalScale_; }

  static void Describe(Engine::ClassDescription<GameplayDamageData>& about);

 private:
  GameplayEffects::GameplayTag gameplayTag_;
  std::string glancingColor_;
  float glancingScale_ = 0;
  std::string normalColor_;
  float normalScale_ = 0;
  std::string criticalColor_;
  float criticalScale_ = 0;
};

}  // namespace Game
