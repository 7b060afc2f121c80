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
bool CouldCoverHim(const Item& item);     // a part of his body that is bare, once it is mended

std::vector<Item> Weapons();  // that he holds or carries, tools not among them
int SoundWeapons();           // in reach of his hands; these and what is broken don't count
inline bool IsArmed() {
  return SoundWeapons() > 0;
}
Item StrongestInHand();  // of those that he can take in hand at once; may be none
int LevelOfArms();       // of the best that he can take in hand at once
int LevelOfClothes();    // of all pieces together
int BareParts();         // of his body
int LevelHeCanFace();    // of a place

}  // namespace Outfit
}  // namespace Game
