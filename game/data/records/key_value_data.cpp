/*
 * Describes the small rows that pair a key or a resource with a value, and the colour rows. The
 * template is described once for each value type that has an alias in the header.
 */
#include "game/data/records/key_value_data.h"

#include "engine/reflect/description.h"
#include "game/data/records/items/resource_data.h"

namespace Game {

static const Engine::Described<KeyValueFloatPairData> floatPair("Game.KeyValueFloatPairData");
static const Engine::Described<KeyValueIntPairData> intPair("Game.KeyValueIntPairData");
static const Engine::Described<KeyValueStringPairData> stringPair("Game.KeyValueStringPairData");
static const Engine::Described<ResourceListData> resourceList("Game.ResourceListData");
static const Engine::Described<ColorDataList> colorList("Game.ColorDataList");

// The body is visible only in this file, so a pair with a new value type needs its own Described
// object above.
template <class T>
void KeyValuePairData<T>::Describe(Engine::ClassDescription<KeyValuePairData>& about) {
  // The type of about depends on T, so the compiler needs the word template to read what follows
  // as template arguments.
  about.template Base<OverridableData>()
      .template Field<&KeyValuePairData::key_>("Key")
      .template Field<&KeyValuePairData::value_>("Value");
}

void ResourceListData::Describe(Engine::ClassDescription<ResourceListData>& about) {
  about.Base<OverridableData>()
      .Field<&ResourceListData::resource_>("Resource")
      .Field<&ResourceListData::quantity_>("Quantity");
}

void ColorDataList::Describe(Engine::ClassDescription<ColorDataList>& about) {
  about.Base<OverridableData>().Field<&ColorDataList::color_>("Color");
}

}  // namespace Game
