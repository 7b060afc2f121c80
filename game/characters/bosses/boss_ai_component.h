#pragma once

#include <optional>
#include <vector>

#include "engine/scene/component.h"

namespace Game {

class BossComponent;
class BossControlsComponent;
class HealthComponent;
class WeaponComponent;
struct HealthChangedEventArgs;

// Drives a boss on the peer that owns it: it waits, presses an attack that it draws by weight, and waits again when
// that has ended.
class BossAIComponent : public Engine::Component {
 public:
  struct AttackData {
    int Id = 0;  // 1 to 4; any other presses nothing
    float Weight = 1;
    float WaitTimeAfter = 6;
  };

  void StartAttacking();  // in place of the wait that it has started before
  std::optional<AttackData> DoRandomAttack();
  std::optional<AttackData> GetRandomAttack() const;
  const std::optional<AttackData>& currentAttack() const { return currentAttack_; }

 protected:
  void OnCreated() override;
  void OnStarted() override;
  void OnFrame() override;
  void WaitBesides(float seconds);  // StartAttacking doesn't drop this one

  Engine::Ref<BossComponent> boss_;
  float introWaitTime_ = 1;

 private:
  void WeaponManager_OnWeaponsLoaded();
  void LoadAttackData();
  void Wpn_OnAttackEnd(WeaponComponent&) { StartAttacking(); }
  void Health_HealthChangedEvent(HealthComponent&, const HealthChangedEventArgs& change);
  Engine::Routine AttackWaitCoroutine(float time, std::optional<int> number);
  void PressAttack(int id);
  void ReadDebugKeys();

  Engine::Ref<BossControlsComponent> controls_;
  std::vector<AttackData> attacks_;
  std::optional<AttackData> currentAttack_;
  float reviveWaitTime_ = 1;
  int waits_ = 0;  // of those that are numbered, only the latest counts
};

}  // namespace Game
