// What the rows of rewards share.
#pragma once

#include <memory>
#include <string>

namespace Engine {
class GameObject;
class Template;
}  // namespace Engine

namespace Game {

class DisplaySlot;
class IInventoryItem;

DisplaySlot& AddRewardSlot(const Engine::Template& cell, Engine::GameObject& row);
// The record of an item that the player can own shows as a new stack of it, with its rarity and level.
void ShowReward(DisplaySlot& slot, IInventoryItem& item, int quantity);

void ShowRecord(DisplaySlot& slot, IInventoryItem& item, int quantity);  // as it is, without a stack

std::string TargetInventoryMessage(bool wasStored);  // else the items went to the inbox

}  // namespace Game
