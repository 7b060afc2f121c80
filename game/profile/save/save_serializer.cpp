/*
 * Builds the serializer that turns saved objects into JSON and back. Two converters here treat
 * special cases: a world map is read back as a reference to the table's record, and a profile
 * loses its empty optional texts when written. The other converters come from the game's data and
 * effects code.
 */
#include "game/profile/save/save_serializer.h"

#include "game/data/cells/plain_cells.h"
#include "game/data/cells/saved_forms.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/effects/effect_cells.h"
#include "game/effects/tags/tag_cells.h"
#include "game/profile/save/saved_profile.h"

namespace Game {

namespace {

// The whole record is written, but what is read is the table's own.
class SavedWorldmapConverter : public Engine::ConverterFor<WorldmapData*> {
  Reading Read(const Engine::Json& token, WorldmapData*& target, Engine::Serializer&) override {
    const auto id = token.find("ID");
    // Without a usable ID there is nothing to look up in the tables.
    if (id == token.end() || !id->is_string()) return Reading::NoValue;
    target = MetaData().WorldMap.GetWorldmap(id->get_ref<const std::string&>());
    return Reading::Converted;
  }
};

// These texts are empty for "none", and what is none is left out of the file.
class SavedProfileConverter : public Engine::ConverterFor<SavedProfile> {
  // Declining leaves reading to the serializer's usual way; only writing is special here.
  Reading Read(const Engine::Json&, SavedProfile&, Engine::Serializer&) override { return Reading::Declined; }
  bool CanWrite() const override { return true; }
  Engine::Json Write(const SavedProfile& profile, Engine::Serializer& serializer) override {
    Engine::Json saved = ConverterFor::Write(profile, serializer);
    // These are keys from SavedProfile::Describe, so renaming one there means renaming it here. A
    // FactionSeasonID of "" is erased, while any other text stays.
    for (const char* key : {"m_CurrentSpecificEncounter", "FactionSeasonID", "HomeBaseRegionID"}) {
      if (saved[key] == "") saved.erase(key);
    }
    return saved;
  }
};

}  // namespace

std::unique_ptr<Engine::Serializer> MakeSaveSerializer() {
  auto serializer = std::make_unique<Engine::Serializer>(Engine::Serializer::Settings{.writesReferences = true});
  serializer->Register(std::make_unique<NullableStringEnumConverter>());
  serializer->Register(std::make_unique<ResourceDictionaryConverter>());
  serializer->Register(std::make_unique<Vec3Conv>());
  serializer->Register(std::make_unique<Vec2Conv>());
  serializer->Register(std::make_unique<StringToGameplayEffectListConverter>());
  serializer->Register(std::make_unique<StringToGameplayTagListConverter>());
  serializer->Register(std::make_unique<SavedWorldmapConverter>());
  serializer->Register(std::make_unique<SavedProfileConverter>());
  // The context is whatever is found at this moment. A serializer made before the data component
  // is there has to be made again, which SaveLoadManager::Initialize does.
  serializer->SetContext(FindMetaData());
  return serializer;
}

}  // namespace Game
