#pragma once

namespace Game {

// What the table of the player's levels says. Its rows are in order, from level 1, and each names the experience that
// leads there from the one before.
class PlayerLevels {
 public:
  static int GetMaxLevel();
  static int GetMaxLevelXP();
  static int GetTotalXPRequiredFromLevel(int level);  // from the very beginning
  static int GetRequiredXPFromLevel(int level);       // from the level before; beyond the last one, that one's
  static int GetLevelFromXP(int xp);
  static int GetLevelHP(int level);  // 0 when there is no such level
};

}  // namespace Game
