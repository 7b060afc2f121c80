/*
 * Makes the row type known to reflection under its full name; it describes no fields beyond its
 * base's.
 */
#include "game/effects/tags/gameplay_tag_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<GameplayTagData> gameplayTagDataClass("Game.GameplayTagData");

void GameplayTagData::Describe(Engine::ClassDescription<GameplayTagData>& about) {
  about.Base<OverridableData>();
}

}  // namespace Game
