/*
 * Works out the size of the level and passes the settings of the types on to a ground material.
 */
#include "game/presentation/terrain/terrain_data.h"

#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/render/materials/material.h"
#include "game/data/records/world/encounter_data.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"

namespace Game {

Engine::Vector2 TerrainData::LevelSize() const {
  PlayerProfileComponent* profile = FindProfile();
  const EncounterData* encounter =
      profile && profile->Outing.HasEncounter() ? profile->Outing.CurrentEncounter()->Data() : nullptr;
  if (!encounter || encounter->Size().empty()) return ShellSize;

  const std::vector<std::string_view> sides = Engine::Split(encounter->Size(), 'x');
  // "60x40" gives 60 and 40. A side that is missing or can't be read counts as 0, so "60" gives 60
  // and 0.
  const auto side = [&](size_t number) {
    return number < sides.size() ? Engine::Parse<float>(sides[number]).value_or(0) : 0;
  };
  return {side(0), side(1)};
}

void TerrainData::TellColors(Engine::Material& ground) const {
  // Only types up to IDs are written; the material keeps whatever it had for the higher ones. An
  // index past the array throws.
  for (int id = 0; id <= IDs; ++id) ground.SetColor(Engine::Format("_ID{0}", id), terrainDatas.at(id).Color);
  ground.SetFloat("_range", range);
  ground.SetFloat("_fuzziness", fuzziness);
}

}  // namespace Game
