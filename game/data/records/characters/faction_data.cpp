/*
 * Describes the faction record to the engine's reflection by pairing each private member with the
 * name it goes by outside the C++ code. The pairs come on top of those of MenuItemData, so a
 * faction also carries whatever a menu item has.
 */
#include "game/data/records/characters/faction_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<FactionData> factionDataClass("Game.FactionData");

// The quoted names are plain strings with no tie to the members' C++ names, so renaming a member
// leaves them as they are.
void FactionData::Describe(Engine::ClassDescription<FactionData>& about) {
  about.Base<MenuItemData>()
      .Field<&FactionData::factionType_>("FactionType")
      .Field<&FactionData::seasonSelectImage_>("SeasonSelectImage")
      .Field<&FactionData::seasonTabWitchImage_>("SeasonTabWitchImage")
      .Field<&FactionData::seasonMainWitchImage_>("SeasonMainWitchImage")
      .Field<&FactionData::seasonEndWinningImage_>("SeasonEndWinningImage")
      .Field<&FactionData::selectedBg_>("SelectedBg")
      .Field<&FactionData::isLocked_>("IsLocked")
      .Field<&FactionData::homebasePosition_>("HomebasePosition")
      .Field<&FactionData::startupEncounter_>("StartupEncounter")
      .Field<&FactionData::lightSettings_>("LightSettings")
      .Field<&FactionData::homebaseArtzone_>("HomebaseArtzone")
      .Field<&FactionData::baseDefenceArtzone_>("BaseDefenceArtzone")
      .Field<&FactionData::color_>("Color");
}

}  // namespace Game
