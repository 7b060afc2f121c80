/*
 * Describes two records to the reflection: a simulated player, and one range that such players
 * draw from. It also turns a player into a short text for messages.
 */
#include "game/data/records/characters/fake_player_data.h"

#include "engine/reflect/description.h"
#include "game/core/log/slog.h"
#include "game/data/records/items/category_data.h"

namespace Game {

static const Engine::Described<FakePlayerData> fakePlayerData("Game.FakePlayerData");
static const Engine::Described<FakePlayerConfigData> fakePlayerConfigData("Game.FakePlayerConfigData");

void FakePlayerData::Describe(Engine::ClassDescription<FakePlayerData>& about) {
  // The interface is named apart from the base because it is a second parent of the class. Its
  // prefab is kept in spawnPrefab_, the last field here.
  about.Base<MenuItemData>()
      .Interface<ISpawnableItem>()
      .Field<&FakePlayerData::level_>("Level")
      .Field<&FakePlayerData::faction_>("Faction")
      .Field<&FakePlayerData::weapon_>("Weapon")
      .Field<&FakePlayerData::weaponImage_>("WeaponImage")
      .Field<&FakePlayerData::weaponLevel_>("WeaponLevel")
      .Field<&FakePlayerData::gender_>("Gender")
      .Field<&FakePlayerData::aiProfile_>("AIProfile")
      .Field<&FakePlayerData::guildName_>("GuildName")
      .Field<&FakePlayerData::playerImageOnMap_>("PlayerImageOnMap")
      .Field<&FakePlayerData::template_>("Template")
      .Field<&FakePlayerData::backendID_>("BackendID")
      .Field<&FakePlayerData::spawnPrefab_>("SpawnPrefab");
}

// Gives just three of the fields, in the form [Template=..., Weapon=..., Level=12]. The weapon is
// passed on as a pointer, which is null for a player without one.
std::string ToText(const FakePlayerData& player) {
  return "[Template=" + SLog::P(player.Template()) + ", Weapon=" + SLog::P(player.Weapon()) +
         ", Level=" + SLog::P(player.Level()) + "]";
}

// The option doubles as the identifier through GeneratedID, so two rows with the same option get
// the same generated identifier.
void FakePlayerConfigData::Describe(Engine::ClassDescription<FakePlayerConfigData>& about) {
  about.Base<OverridableData>()
      .Field<&FakePlayerConfigData::option_>("Option")
      .Field<&FakePlayerConfigData::minimum_>("Minimum")
      .Field<&FakePlayerConfigData::maximum_>("Maximum");
}

}  // namespace Game
