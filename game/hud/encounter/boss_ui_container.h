#pragma once

#include "engine/ui/text/text_label.h"
#include "game/ui/bars/filling_bars.h"

namespace Engine {
class Animator;
}  // namespace Engine

namespace Game {

class BossComponent;
class HealthComponent;
struct HealthChangedEventArgs;

// The name, level and health of the level's boss. It stays hidden until there is one.
class BossUiContainer final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> UiContainer;
  Engine::Ref<Engine::TextLabel> BossNameTxt, BossLevelTxt;
  Engine::Ref<FillBar> BossHealthBar;
  Engine::Ref<Engine::Animator> myAnimator;  // "Reveal", "Revive", "Die"

 private:
  void OnStarted() override;
  void Init(BossComponent& boss);
  void OnStatsChanged();
  void OnHealthChanged(HealthComponent& health, const HealthChangedEventArgs& change);

  Engine::Ref<BossComponent> bossComponent_;
};

}  // namespace Game
