// What the player wears and carries to fight with.
#pragma once

#include <utility>

#include "game/core/owned_things.h"
#include "game/data/enumerations/rarity.h"

namespace Game {

class CategoryData;
class WeaponData;

namespace Outfit {

// The higher level, then the rarer one. What is broken is worth nothing.
std::pair<int, Rarity> WorthOf(const Item& item);
std::pair<int, Rarity> WorthOnceMended(const Item& item);
bool IsBetterThanWorn(const Item& item);  // only weapons and gear are
bool WouldBeBetterOnceMended(const Item& item);
float HurtPerSecond(const WeaponData& weapon, int enemyLevel);  // if that lasts: much glances off who is far above it
float HurtPerSecond(const Item& item, int enemyLevel);          // once it is mended; clothes do none

Items WeaponsAtHand();                                            // that he can take in hand at once
Items Weapons();                                                  // also in his backpack, tools not among them
int SoundWeapons();                                               // at hand
Item SoundOneOf(const Items& weapons, const CategoryData& kind);  // the first; may be none
inline bool IsArmed() {
  return SoundWeapons() > 0;
}
bool LastsAFight(const Item& weapon);
Item StrongestOf(const Items& weapons, int enemyLevel);  // none when all are broken
int LevelOfArms();                                       // of the best that he can take in hand at once
int LevelOfClothes();                                    // of all pieces together
int BareParts();                                         // of his body
int LevelHeCanFace();                                    // of a place

}  // namespace Outfit
}  // namespace Game
