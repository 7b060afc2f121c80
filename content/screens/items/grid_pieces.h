// The pieces of the screens that show inventories.
#pragma once

#include "content/screens/items/item_widgets.h"

namespace Game {
class BackpackInventory;
class UIInventoryInstance;
}  // namespace Game

namespace Game::ItemLook {

std::shared_ptr<Engine::Template> Prefab(std::string_view address);

// The scrolling slots of that grid. So many places show as locked ones while the inventory lacks them.
Piece AddSlots(const Piece& parent, UIInventoryInstance& grid, int columns, float cellSize, int leastPlaces = 0);
void AddRoomGauge(const Piece& parent, UIInventoryInstance& grid);  // its title, and how full it is
void AddCategoryTabs(const Piece& parent, UIInventoryInstance& grid);
BackpackInventory& AddBackpack(const Piece& panel, float cellSize, int leastPlaces);
Piece Hint(const Piece& parent, std::string_view key);  // how the screen is used
Piece VitalsDock(const Piece& parent);                  // the hub's vitals stand here for as long as it is shown

}  // namespace Game::ItemLook
