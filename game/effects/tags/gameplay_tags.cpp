#include "game/effects/tags/gameplay_tags.h"

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "game/data/item_contracts.h"
#include "game/data/records/items/category_data.h"

namespace Game::GameplayEffects {

static Engine::GameStatic<GameplayTags> instance;

GameplayTags& GameplayTags::Instance() {
  return *instance;
}

GameplayTags::GameplayTags() {
  for (const char* name : {"Cue.Audio", "Cue.Visual", "Cue.Speech", "Event"}) RegisterTag(name);
}

GameplayTag GameplayTags::RegisterTag(std::string_view name) {
  for (size_t end = name.find('.'); end != std::string_view::npos; end = name.find('.', end + 1)) {
    const GameplayTag above(name.substr(0, end));
    tags_.emplace(above.UniqueHash(), above);
  }
  const GameplayTag tag(name);
  return tags_.emplace(tag.UniqueHash(), tag).first->second;
}

GameplayTag GameplayTags::FindTag(int32_t uniqueHash) const {
  const auto found = tags_.find(uniqueHash);
  return found == tags_.end() ? GameplayTag() : found->second;
}

GameplayTag GameplayTags::RequestTag(std::string_view name) {
  GameplayTags& registry = Instance();
  const GameplayTag tag(name);
  if (const GameplayTag registered = registry.FindTag(tag.UniqueHash())) return registered;
  if (registry.allowCreation_) return registry.RegisterTag(name);
  Engine::Log::Error("{0} wasn't found.", name);
  return tag;
}

GameplayTag GameplayTags::RequestDynamicTag(const GameplayTag& parentTag, std::string_view dynamicTagName) {
  GameplayTags& registry = Instance();
  if (!registry.IsRegistered(parentTag) || Engine::Trim(dynamicTagName).empty()) return parentTag;
  return registry.RegisterTag(parentTag.Name() + "." + std::string(dynamicTagName));
}

GameplayTag GameplayTags::RequestDynamicTag(std::string_view parentTagName, std::string_view dynamicTagName) {
  return RequestDynamicTag(GameplayTag(parentTagName), dynamicTagName);
}

GameplayTag GameplayTags::RequestDynamicTag(std::string_view parentTagName, const IBaseItemData& item) {
  return RequestDynamicTag(RequestDynamicTag(parentTagName, IDOf(item.Category())), IDOf(item.SubCategory()));
}

}  // namespace Game::GameplayEffects
