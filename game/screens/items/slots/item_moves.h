// How screens move a whole stack. It is a copy that arrives: afterwards the item that was given lies nowhere.
#pragma once

#include <memory>

#include "game/core/owned_things.h"

namespace Game {

class IInventoryItem;
class InventoryBase;

// Currencies that are meant for the backpack go into the purse.
bool MoveInto(std::shared_ptr<InventoryBase> inventory, const UsableItemInstance& item, int index = -1);  // or anywhere

bool IsWeaponOrGear(const IInventoryItem& item);  // tools are neither
bool IsOnCharacter(const UsableItemInstance& item);
// Gear changes places with what is worn there; a weapon with the first one, when no place is free.
bool PutOn(const UsableItemInstance& item);
bool TakeOff(const Item& item);  // into the backpack; nothing changes if that is full
// A consumable, from wherever it lies: out there he has only what he carries. Nothing changes if there is no room.
bool MakeReady(const Item& item);

}  // namespace Game
