/*
 * Lets an unopened gacha preview its rewards: the item stores none itself and asks Gacha, by its
 * own ID, at each call.
 */
#include "game/items/kinds/gacha_instance.h"

#include "engine/reflect/description.h"
#include "game/items/gacha/gacha.h"

namespace Game {

static const Engine::Described<GachaInstance> gachaInstanceClass("Game.GachaInstance");

void GachaInstance::Describe(Engine::ClassDescription<GachaInstance>& about) {
  about.Base<UsableItemInstance>();
}

GachaPreview GachaInstance::GetRewards() const {
  return Gacha::GetRewards(ID());
}

}  // namespace Game
