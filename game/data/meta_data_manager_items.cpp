/*
 * Finds a resource in the dictionary that LoadResources fills with the enabled rows, null when
 * unknown.
 */
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/resource_data.h"

namespace Game {

ResourceData* MetaDataManagerComponent::GetResource(std::string_view id) const {
  ResourceData* const* found = resourceDataDictionary.Find(std::string(id));
  return found ? *found : nullptr;
}

}  // namespace Game
