#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Game {
class InventoryBase;
}

namespace App {

// All that the player owns at one moment: carried, stored, in a building's queue, lost, or waiting in the inbox.
struct Holdings {
  using Units = std::map<std::string, int64_t>;  // by item, whatever its level; without zeros
  using Inventories = std::vector<std::shared_ptr<Game::InventoryBase>>;

  Units Items;  // without currencies that wait in the inbox
  Units Currencies;

  // Throws std::runtime_error for what must never be: a stack that is empty, too large, or lies in two places.
  static Holdings Count(const Inventories& chests = {});
  static std::string WithoutLevel(const std::string& itemID) { return itemID.substr(0, itemID.find('_')); }
  std::string ToText() const;
};

}  // namespace App
