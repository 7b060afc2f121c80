/*
 * Makes up the encounter for a visit to another player's base from his public data. The faction's
 * name is matched to a biome, the biome picks one of two sets of scenery names, and both go into
 * the fields from which the data is built. ID and texts are set on the finished data afterwards.
 */
#include "game/profile/map/visited_base.h"

#include "engine/base/text.h"
#include "engine/ui/text/rich_text.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/records/world/encounter_data.h"
#include "game/network/players/public_player_data.h"

namespace Game {

std::optional<BiomeType> BiomeOfFaction(const std::string& faction) {
  for (const auto& [name, value] : Engine::NamesOf<BiomeType>().Members()) {
    if (Engine::ToLower(name) == Engine::ToLower(faction)) return static_cast<BiomeType>(value);
  }
  return std::nullopt;
}

// Bases have two looks, which the four biomes share.
static void DressVisitedBase(EncounterFields& base) {
  // Any has no look, so the scenery fields keep their defaults.
  if (base.Biome == BiomeType::Any) return;
  const bool isTundra = base.Biome == BiomeType::Tundra || base.Biome == BiomeType::Swamp;
  // A swamp base thus gets Tundra_Day and Homebase_Visit_Tundra.
  const std::string look = isTundra ? "Tundra" : "Forest";
  base.PanelBannerImage = isTundra ? "TUN_WorldMap_Background" : "FOR_WorldMap_Background";
  base.PanelEncounterImage = isTundra ? "TUN_WorldMap_Front" : "FOR_WorldMap_Front";
  base.SceneWeathers = {look + "_Day"};
  base.FootStepWeathers = "VFX_Footsteps_" + look;
  base.SprintWeathers = "VFX_Sprint_" + look;
  base.SpawnPrefab = "Homebase_Visit_" + look;
}

std::shared_ptr<EncounterData> MakeVisitedBaseData(const PublicPlayerData& player) {
  EncounterFields base;
  base.SceneToLoad = "LoadHomeBaseVisit";
  base.EncounterType = EncounterType::playerBase;
  base.EncounterGeneration = EncounterGenerationType::fixedEncounter;
  base.OnlineEncounter = true;
  // A faction without a biome of its name gets the forest. This must come before the dressing,
  // which reads the biome.
  base.Biome = BiomeOfFaction(player.Faction).value_or(BiomeType::Forest);
  DressVisitedBase(base);

  const auto data = std::make_shared<EncounterData>(std::move(base));
  const std::string name = Engine::RichText::Literal(player.Name);
  data->SetID(player.BackendID);
  data->SetName(LocalizationManager::LocalizeWithVar("UI_Txt_VisitedBase", name));
  data->SetDescription(LocalizationManager::LocalizeWithVar("UI_Txt_VisitedBaseDescription", name));
  return data;
}

}  // namespace Game
