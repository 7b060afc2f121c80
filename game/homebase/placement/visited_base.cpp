/*
 * Turns published text into a list of buildings: it is parsed, read, rid of unknown entries and
 * then cut down to the limit of each kind. An error on the way gives an empty list.
 */
#include "game/homebase/placement/visited_base.h"

#include <map>

#include "engine/base/log.h"
#include "engine/json/serializer.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/building_item_data.h"
#include "game/data/tables/building_tables.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/save/save_serializer.h"

namespace Game {

using Buildings = std::vector<Building>;

static void DropWhatNoBaseCanHave(Buildings& buildings) {
  constexpr int mostWithoutLimit = 10;
  std::map<CategoryData*, int> left;
  std::erase_if(buildings, [&](const auto& building) {
    CategoryData* kind = building->SubCategory();
    if (!left.contains(kind)) {
      const int limit = MetaData().Buildings.GetBuildingLimits(kind).MaximumLimit;
      // A limit of zero or less counts as none set, and 10 is used.
      left[kind] = limit > 0 ? limit : mostWithoutLimit;
    }
    // Counts down per kind: with a limit of 2 the tests see 2, 1 and 0, so the third building is
    // the first to go.
    return left[kind]-- <= 0;
  });
}

Buildings ReadVisitedBase(std::string_view text) {
  if (text.empty()) return {};
  try {
    // A named object, so that it lasts until the reading below is done.
    const HomebaseItemInstance::ReadingForDisplay onlyToShow;
    auto buildings = MakeSaveSerializer()->Read<Buildings>(Engine::ParseJson(text));
    // Has to come before the limits, which use each building without a null test.
    std::erase_if(buildings, [](const auto& building) { return !building || !building->Data(); });
    DropWhatNoBaseCanHave(buildings);
    return buildings;
  } catch (const std::exception& error) {
    Engine::Log::Error("The visited base can't be read: {0}", error.what());
    return {};
  }
}

}  // namespace Game
