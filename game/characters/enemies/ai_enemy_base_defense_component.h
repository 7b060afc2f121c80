#pragma once

#include "game/characters/enemies/ai_base_enemy_component.h"
#include "game/data/enumerations/target_class.h"

namespace Game {

// Drives a raider of a base. It is alarmed from the start, always runs, and goes for the towers first.
class AIEnemyBaseDefenseComponent : public AIBaseEnemyComponent {
 public:
  bool InHorde = false;  // where no tower stands, it goes for the defenders instead of the gate

 private:
  void OnCreated() override;
  void UpdateEnemyActionAndTarget() override;
  void UpdateTarget() override;
  bool NoticeTarget() override;
  TargetClass ClassesToRaid(TargetClass targeted) const;
};

}  // namespace Game
