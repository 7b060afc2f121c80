#include "game/homebase/placement/visited_base.h"

#include "engine/base/log.h"
#include "engine/json/serializer.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/save/save_serializer.h"

namespace Game {

std::vector<std::shared_ptr<HomebaseItemInstance>> ReadVisitedBase(std::string_view text) {
  using Buildings = std::vector<std::shared_ptr<HomebaseItemInstance>>;
  if (text.empty()) return {};
  try {
    const HomebaseItemInstance::ReadingForDisplay onlyToShow;
    auto buildings = MakeSaveSerializer()->Read<Buildings>(Engine::ParseJson(text));
    std::erase_if(buildings, [](const auto& building) { return !building || !building->Data(); });
    return buildings;
  } catch (const std::exception& error) {
    Engine::Log::Error("The visited base can't be read: {0}", error.what());
    return {};
  }
}

}  // namespace Game
