#pragma once

#include <string>

#include "game/data/enumerations/item_type.h"

namespace Game {

class CategoryData;
class ResourceData;

// "HC", "FC" or "SC": what the backend and the analytics call a currency. Throws for what is none.
std::string GetCurrencyTag(EItemType type, const CategoryData* subCategory);

// The backend keeps the player's balances too, and its amounts replace the profile's at the next login. So it hears of
// every change. Nothing waits for its answer.
class BackendBalances {
 public:
  static void Accumulate(const ResourceData& currency, int amount);
  static void Spend(const ResourceData& currency, int amount);
};

}  // namespace Game
