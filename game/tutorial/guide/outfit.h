// What the player wears and carries to fight with.
#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "game/data/enumerations/rarity.h"

namespace Game {

class UsableItemInstance;

namespace Outfit {

using Item = std::shared_ptr<UsableItemInstance>;

// The higher level, then the rarer one. What is broken is worth nothing.
std::pair<int, Rarity> WorthOf(const Item& item);
bool IsBetterThanWorn(const Item& item);  // only weapons and gear are

std::vector<Item> Weapons();  // that he holds or carries, tools not among them
int SoundWeapons();           // in reach of his hands; these and what is broken don't count
inline bool IsArmed() {
  return SoundWeapons() > 0;
}
int LevelOfClothes();  // of all pieces together
int LevelHeCanFace();  // of a place

}  // namespace Outfit
}  // namespace Game
