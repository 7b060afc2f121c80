/*
 * Keeps the one table of known tags and turns names or received hashes into them. Registering a
 * name also registers each level above it, so a known tag never lacks its parents. RequestTag
 * looks a name up first and registers it only while creation is allowed; the dynamic requests
 * register at any time, but only below a known parent.
 */
#include "game/effects/tags/gameplay_tags.h"

#include <unordered_map>

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "game/data/item_contracts.h"
#include "game/data/records/items/category_data.h"

namespace Game::GameplayEffects {

namespace {

struct TagRegistry {
  std::unordered_map<int32_t, GameplayTag> Tags;  // by the hash of the whole name
  bool AllowsCreation = false;

  TagRegistry() {
    for (const char* name : {"Cue.Audio", "Cue.Visual", "Cue.Speech", "Event"}) Register(name);
  }

  GameplayTag Register(std::string_view name) {
    // Each dot ends one level: "A.B.C" registers "A", then "A.B", and the whole name follows after
    // the loop.
    for (size_t end = name.find('.'); end != std::string_view::npos; end = name.find('.', end + 1)) {
      const GameplayTag above(name.substr(0, end));
      Tags.emplace(above.UniqueHash(), above);
    }
    const GameplayTag tag(name);
    // emplace keeps an entry that is already there, so registering a name again returns the first
    // tag.
    return Tags.emplace(tag.UniqueHash(), tag).first->second;
  }
};

Engine::GameStatic<TagRegistry> registry;

}  // namespace

GameplayTag GameplayTags::RegisterTag(std::string_view name) {
  return registry->Register(name);
}

bool GameplayTags::IsRegistered(const GameplayTag& tag) {
  return registry->Tags.contains(tag.UniqueHash());
}

GameplayTag GameplayTags::FindTag(int32_t uniqueHash) {
  const auto found = registry->Tags.find(uniqueHash);
  return found == registry->Tags.end() ? GameplayTag() : found->second;
}

void GameplayTags::AllowTagCreation() {
  // A switch and not a counter: one DisallowTagCreation ends it, however often it was allowed.
  registry->AllowsCreation = true;
}

void GameplayTags::DisallowTagCreation() {
  registry->AllowsCreation = false;
}

GameplayTag GameplayTags::RequestTag(std::string_view name) {
  const GameplayTag tag(name);
  if (const GameplayTag registered = FindTag(tag.UniqueHash())) return registered;
  if (registry->AllowsCreation) return RegisterTag(name);
  Engine::Log::Error("{0} wasn't found.", name);
  return tag;
}

GameplayTag GameplayTags::RequestDynamicTag(const GameplayTag& parentTag, std::string_view dynamicTagName) {
  // Without the check, Register would quietly add an unknown parent as a level above the new tag.
  if (!IsRegistered(parentTag) || Engine::Trim(dynamicTagName).empty()) return parentTag;
  return RegisterTag(parentTag.Name() + "." + std::string(dynamicTagName));
}

GameplayTag GameplayTags::RequestDynamicTag(std::string_view parentTagName, std::string_view dynamicTagName) {
  // Builds the parent directly instead of requesting it, so an unknown one is neither logged nor
  // registered.
  return RequestDynamicTag(GameplayTag(parentTagName), dynamicTagName);
}

GameplayTag GameplayTags::RequestDynamicTag(std::string_view parentTagName, const IBaseItemData& item) {
  // The inner call gives the parent for the outer one: below "WeaponGroup", the IDs "Ranged" and
  // "Bow" give "WeaponGroup.Ranged.Bow". With a blank category the subcategory lies directly below
  // the first parent.
  return RequestDynamicTag(RequestDynamicTag(parentTagName, IDOf(item.Category())), IDOf(item.SubCategory()));
}

}  // namespace Game::GameplayEffects
