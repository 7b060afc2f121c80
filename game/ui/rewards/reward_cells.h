// What the rows of rewards share.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "game/core/owned_things.h"

namespace Engine {
class GameObject;
class Template;
}  // namespace Engine

namespace Game {

class DisplaySlot;
class IInventoryItem;
class ILootableItem;
class LootList;

// What each cell of such a row shows: of what doesn't stack, every piece has its own.
std::vector<std::pair<ILootableItem*, int>> InCells(const LootList& loot);
std::vector<std::pair<Item, int>> InCells(const Items& items);

DisplaySlot& AddRewardSlot(const Engine::Template& cell, Engine::GameObject& row);
// The record of an item that the player can own shows as a new stack of it, with its rarity and level.
void ShowReward(DisplaySlot& slot, IInventoryItem& item, int quantity);

void ShowRecord(DisplaySlot& slot, IInventoryItem& item, int quantity);  // as it is, without a stack

// Items that weren't stored went to the inbox; currencies go into the purse.
std::string TargetInventoryMessage(bool wasStored, bool isForPurse = false);

}  // namespace Game
