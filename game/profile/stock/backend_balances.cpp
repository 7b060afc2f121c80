#include "game/profile/stock/backend_balances.h"

#include <stdexcept>

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/category_definition_data.h"
#include "game/data/records/resource_data.h"

namespace Game {

std::string GetCurrencyTag(EItemType type, const CategoryData* subCategory) {
  if (type == EItemType::HardCurrency) return "HC";
  if (type != EItemType::SoftCurrency) throw std::out_of_range(Engine::Format("type{0} not found", type));
  return IsCategory(CategoryRoles().FactionCurrency(), subCategory) ? "FC" : "SC";
}

void BackendBalances::Accumulate(const ResourceData&, int) {}

void BackendBalances::Spend(const ResourceData&, int) {}

}  // namespace Game
