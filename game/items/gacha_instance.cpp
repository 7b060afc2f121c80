/*
 * Registers the unopened box with reflection, describing it by its base alone and adding no
 * fields.
 */
#include "game/items/gacha_instance.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<GachaInstance> described("Game.GachaInstance");

void GachaInstance::Describe(Engine::ClassDescription<GachaInstance>& about) {
  about.Base<UsableItemInstance>();
}

}  // namespace Game
