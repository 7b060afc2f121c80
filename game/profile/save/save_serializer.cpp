#include "game/profile/save/save_serializer.h"

#include "game/data/cells/plain_cells.h"
#include "game/data/cells/saved_forms.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world_map_data.h"
#include "game/effects/effect_cells.h"
#include "game/effects/tag_cells.h"

namespace Game {

namespace {

// The whole record is written, but what is read is the table's own.
class SavedWorldmapConverter : public Engine::ConverterFor<WorldmapData*> {
  Reading Read(const Engine::Json& token, WorldmapData*& target, Engine::Serializer&) override {
    const auto id = token.find("ID");
    if (id == token.end() || !id->is_string()) return Reading::NoValue;
    target = MetaData().GetWorldmap(id->get_ref<const std::string&>());
    return Reading::Converted;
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
  serializer->SetContext(FindMetaData());
  return serializer;
}

}  // namespace Game
