/*
 * Tells reflection how an encounter's record is laid out and holds those methods of EncounterData
 * that do more than hand out or set a field. The bulk of the values sits in EncounterFields, which
 * can be filled on its own and then moved into a record, as live events do. DrawName and
 * SetWeather change the record in place, while ToText only reads it.
 */
#include "game/data/records/world/encounter_data.h"

#include "engine/reflect/description.h"
#include "game/core/log/slog.h"
#include "game/core/sequences/more_sequences.h"

namespace Game {

static const Engine::Described<EncounterFields> encounterFields("Game.EncounterFields");
static const Engine::Described<EncounterData> encounterData("Game.EncounterData");

void EncounterFields::Describe(Engine::ClassDescription<EncounterFields>& about) {
  // FootStepWeathers, SprintWeathers and OverrideExploreEntry are optional, because a missing
  // value means something else than an empty one.
  about.Field<&EncounterFields::SpawnPrefab>("SpawnPrefab")
      .Field<&EncounterFields::PanelBannerImage>("PanelBannerImage")
      .Field<&EncounterFields::PanelMiddleImage>("PanelMiddleImage")
      .Field<&EncounterFields::PanelEncounterImage>("PanelEncounterImage")
      .Field<&EncounterFields::EncounterIcon>("EncounterIcon")
      .Field<&EncounterFields::LiveEndScore>("LiveEndScore")
      .Field<&EncounterFields::LeaderboardName>("LeaderboardName")
      .Field<&EncounterFields::FlashLight>("FlashLight")
      .Field<&EncounterFields::CameraWeathers>("CameraWeathers")
      .Field<&EncounterFields::SceneWeathers>("SceneWeathers")
      .Field<&EncounterFields::FootStepWeathers>("FootStepWeathers")
      .Field<&EncounterFields::SprintWeathers>("SprintWeathers")
      .Field<&EncounterFields::EncounterGeneration>("EncounterGeneration")
      .Field<&EncounterFields::Unique>("Unique")
      .Field<&EncounterFields::Weight>("Weight")
      .Field<&EncounterFields::MinimumPlayerLevel>("MinimumPlayerLevel")
      .Field<&EncounterFields::MaximumPlayerLevel>("MaximumPlayerLevel")
      .Field<&EncounterFields::EncounterTimeExpire>("EncounterTimeExpire")
      .Field<&EncounterFields::EncounterType>("EncounterType")
      .Field<&EncounterFields::PotentialLoots>("PotentialLoots")
      .Field<&EncounterFields::Biome>("Biome")
      .Field<&EncounterFields::Tags>("Tags")
      .Field<&EncounterFields::GameplayTags>("GameplayTags")
      .Field<&EncounterFields::ShellToLoad>("ShellToLoad")
      .Field<&EncounterFields::Size>("Size")
      .Field<&EncounterFields::SceneToLoad>("SceneToLoad")
      .Field<&EncounterFields::SpawnInside>("SpawnInside")
      .Field<&EncounterFields::RegionID>("RegionID")
      .Field<&EncounterFields::POI>("POI")
      .Field<&EncounterFields::OnlineEncounter>("OnlineEncounter")
      .Field<&EncounterFields::FromServer>("FromServer")
      .Field<&EncounterFields::Names>("Names")
      .Field<&EncounterFields::OverrideExploreEntry>("OverrideExploreEntry");
}

void EncounterData::Describe(Engine::ClassDescription<EncounterData>& about) {
  // Unlike a Field, encounter_ gets no name of its own here: its values go by the names that
  // EncounterFields describes.
  about.Base<MenuItemData>().Interface<ISpawnableItem>().Fields<&EncounterData::encounter_>();
}

std::string EncounterData::DrawName() {
  // The record's own name stands in when there is no list. This also keeps front() from being
  // called on an empty vector.
  if (encounter_.Names.empty()) return menu_.Name;
  // Shuffles the record's own list, not a copy, so the order that Names() shows changes with each
  // draw and the method can't be const. Nothing remembers earlier draws: the same name may come
  // twice in a row.
  MoreSequences::Shuffle(encounter_.Names);
  return encounter_.Names.front();
}

void EncounterData::SetWeather(const EncounterFields& from) {
  // Empty values are copied too, so they clear what the record had. If from has no
  // FootStepWeathers, for example, each character keeps his own again.
  encounter_.CameraWeathers = from.CameraWeathers;
  encounter_.SceneWeathers = from.SceneWeathers;
  encounter_.FootStepWeathers = from.FootStepWeathers;
  encounter_.FlashLight = from.FlashLight;
}

std::string ToText(const EncounterData& encounter) {
  return "(ID=" + SLog::P(encounter.ID()) + ", SpawnPrefab=" + SLog::P(encounter.SpawnPrefab()) + ")";
}

}  // namespace Game
