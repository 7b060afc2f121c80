#pragma once

#include <string_view>

#include "game/effects/tags/gameplay_tag.h"

namespace Game {
class IBaseItemData;
}

namespace Game::GameplayEffects {

// Knows every tag of the game. The rows of the table "GameplayTags" are registered before any other table is read.
class GameplayTags {
 public:
  // A name that nobody registered is reported, and its tag still compares and matches, but peers will not know it.
  static GameplayTag RequestTag(std::string_view name);

  // A tag below a registered one, registered on demand. An unregistered parent is the answer itself; so is the parent
  // when the name is blank.
  static GameplayTag RequestDynamicTag(const GameplayTag& parentTag, std::string_view dynamicTagName);
  static GameplayTag RequestDynamicTag(std::string_view parentTagName, std::string_view dynamicTagName);
  // Two levels below: the item's category and subcategory.
  static GameplayTag RequestDynamicTag(std::string_view parentTagName, const IBaseItemData& item);

  // With all tags above it.
  static GameplayTag RegisterTag(std::string_view name);
  static bool IsRegistered(const GameplayTag& tag);
  static GameplayTag FindTag(int32_t uniqueHash);  // no tag when it isn't registered

  // In between, a requested name that is new gets registered.
  static void AllowTagCreation();
  static void DisallowTagCreation();
};

}  // namespace Game::GameplayEffects
