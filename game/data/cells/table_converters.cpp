/*
 * Fills a serialiser with the converters for table cells, in the order in which they are to be
 * asked. Types that a BoundConverter ties to their converter, such as CategoryList, TimerDuration
 * and GridOccupancy, aren't registered here.
 */
#include "game/data/cells/table_converters.h"

#include "engine/json/serializer.h"
#include "game/data/cells/plain_cells.h"
#include "game/data/cells/record_cells.h"
#include "game/data/cells/value_cells.h"
#include "game/effects/effect_cells.h"
#include "game/effects/tags/tag_cells.h"

namespace Game {

void RegisterTableConverters(Engine::Serializer& serializer) {
  serializer.Register(std::make_unique<NullableStringEnumConverter>());
  serializer.Register(std::make_unique<StringToListConverter>());
  serializer.Register(std::make_unique<StringToDictionnaryConverter>());
  serializer.Register(std::make_unique<StringToVectorConverter>());
  // Can be registered before the resources are loaded, since its Accepts asks about that anew on
  // each call.
  serializer.Register(std::make_unique<StringToResourceConverter>());
  serializer.Register(std::make_unique<StringToResourceListConverter>());
  serializer.Register(std::make_unique<StringToLootableItemConverter>());
  serializer.Register(std::make_unique<StringToGenericValuedDicoConverter<NamedQuantityList>>());
  serializer.Register(std::make_unique<StringToGenericValuedDicoConverter<MinMaxIntList>>());
  serializer.Register(std::make_unique<StringToGenericValuedDicoConverter<EncounterPopulatingList>>());
  serializer.Register(std::make_unique<StringToGameplayEffectListConverter>());
  serializer.Register(std::make_unique<StringToGameplayTagListConverter>());
}

}  // namespace Game
