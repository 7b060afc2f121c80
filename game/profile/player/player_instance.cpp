/*
 * Keeps the character's experience and name on top of its level row, and works out progress from
 * the required experience of the present and the next row.
 */
#include "game/profile/player/player_instance.h"

#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/character_tables.h"

namespace Game {

static const Engine::Described<PlayerInstance> playerInstanceClass("Game.PlayerInstance");

void PlayerInstance::Describe(Engine::ClassDescription<PlayerInstance>& about) {
  about.Base<UpgradableInstanceBase>();
  about.Field<&PlayerInstance::XP>("XP").Saved();
  about.Field<&PlayerInstance::PlayerName>("PlayerName").Saved();
  about.Field<&PlayerInstance::LastDisplayedNews>("LastDisplayedNews").Saved();
}

int PlayerInstance::CurrentXP() const {
  // 250 points on a row that requires 100 give 150; without a row all points count.
  return Data() ? Engine::SaturatingAdd(XP, -Data()->RequiredXP()) : XP;
}

int PlayerInstance::NextXP() const {
  return Data() && NextData() ? NextData()->RequiredXP() - Data()->RequiredXP() : 0;
}

void PlayerInstance::Reset() {
  XP = 0;
  SetLevel(1);
  PlayerName.clear();
  if (MetaDataManagerComponent* metaData = FindMetaData()) InitializeData(*metaData);
}

void PlayerInstance::InitializeData(MetaDataManagerComponent& metaData) {
  const PlayerData* first = metaData.Characters.GetPlayerLevelData(1);
  // Only an instance without an ID takes that of level 1, and it does so before the base class
  // initializes; an ID that is already there is kept.
  if (ID().empty() && first) SetID(first->ID());
  UpgradableInstance<PlayerData>::InitializeData(metaData);
}

}  // namespace Game
