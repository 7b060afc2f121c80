/*
 * Answers with the global component, or with one shared default when there is none.
 */
#include "game/profile/map/level_actors.h"

#include "game/core/global_components_accessor.h"

namespace Game {

const ILevelActors& LevelActors() {
  static const ILevelActors withoutLevels;
  return GlobalComponentsAccessor::GetGlobalComponentOr(withoutLevels);
}

}  // namespace Game
