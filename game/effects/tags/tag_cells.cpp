/*
 * Converts tags, collections, lists and requirements between JSON strings and objects. Reading
 * splits the text at its separators, trims the parts and gets the tags through
 * GameplayTags::RequestTag, so the registry's rules for new names apply while data is read.
 * Writing joins the plain names. The converters differ in what they make of blank or unsuitable
 * input, so one can't simply stand in for another.
 */
#include "game/effects/tags/tag_cells.h"

#include "engine/base/log.h"
#include "game/effects/tags/gameplay_tags.h"

namespace Game {

using namespace GameplayEffects;
using Reading = Engine::Converter::Reading;

static const Engine::BoundConverter<GameplayTag, StringToGameplayTagConverter> tag;
static const Engine::BoundConverter<GameplayTagCollection, StringToGameplayTagCollectionConverter> tagCollection;
static const Engine::BoundConverter<GameplayTagRequirements, StringToGameplayTagRequirementsConverter> tagRequirements;

// Writes no space after the comma; reading trims each part, so texts with and without one give the
// same tags.
template <class Tags>
static std::string TagsToString(const Tags& tags) {
  std::vector<std::string> names;
  for (const GameplayTag& tag : tags) names.push_back(tag.Name());
  return Engine::Join(names, ",");
}

GameplayTag StringToGameplayTagConverter::TagFromString(std::string_view text) {
  const std::string_view name = Engine::Trim(text);
  // A blank text never reaches RequestTag, which would report or register the empty name.
  return name.empty() ? GameplayTag() : GameplayTags::RequestTag(name);
}

Reading StringToGameplayTagConverter::Read(const Engine::Json& token, GameplayTag& target, Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  const GameplayTag tag = TagFromString(token.get_ref<const std::string&>());
  // The target keeps the value it had when the cell is blank.
  if (!tag) return Reading::NoValue;
  target = tag;
  return Reading::Converted;
}

Engine::Json StringToGameplayTagConverter::Write(const GameplayTag& tag, Engine::Serializer&) {
  // No tag is written as an empty string, which Read takes for no value.
  return tag.Name();
}

// Repeated names collapse in AddTag: "Status.Wet, ,Status.Wet" gives one tag.
GameplayTagCollection StringToGameplayTagCollectionConverter::TagsFromString(std::string_view text) {
  GameplayTagCollection tags;
  for (const std::string_view part : Engine::Split(text, ',')) {
    if (const GameplayTag tag = StringToGameplayTagConverter::TagFromString(part)) tags.AddTag(tag);
  }
  return tags;
}

Reading StringToGameplayTagCollectionConverter::Read(const Engine::Json& token, GameplayTagCollection& target,
                                                     Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  // Replaces the whole collection. A blank text thus empties it and counts as converted, while the
  // converter for a single tag would report no value.
  target = TagsFromString(token.get_ref<const std::string&>());
  return Reading::Converted;
}

Engine::Json StringToGameplayTagCollectionConverter::Write(const GameplayTagCollection& tags, Engine::Serializer&) {
  return TagsToString(tags);
}

std::vector<GameplayTag> StringToGameplayTagListConverter::TagsFromString(std::string_view text) {
  std::vector<GameplayTag> tags;
  for (const std::string_view part : Engine::Split(text, ',')) {
    // Nothing is skipped or merged, so a tag's index is its position in the text: "A,,B" gives
    // three entries, with B at index 2.
    tags.push_back(GameplayTags::RequestTag(Engine::Trim(part)));
  }
  return tags;
}

Reading StringToGameplayTagListConverter::Read(const Engine::Json& token, std::vector<GameplayTag>& target,
                                               Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  target = TagsFromString(token.get_ref<const std::string&>());
  return Reading::Converted;
}

Engine::Json StringToGameplayTagListConverter::Write(const std::vector<GameplayTag>& tags, Engine::Serializer&) {
  return TagsToString(tags);
}

// The tag of an item such as "require:Status.Burning", when it states that condition.
static GameplayTag TagUnder(std::string_view condition, std::string_view item) {
  const std::vector<std::string_view> tokens = Engine::Split(item, ':');
  // Exactly one colon is expected; neither a bare name nor "require:A:B" gives a tag.
  if (tokens.size() != 2) {
    Engine::Log::Warning("Found an unexpected number of tokens in '{0}'", item);
    return {};
  }
  // Only the item's side is lowered, so callers must pass the condition in lower case. Comparing
  // before RequestTag keeps a tag from being requested for the wrong condition.
  if (Engine::ToLower(Engine::Trim(tokens[0])) != condition) return {};
  return GameplayTags::RequestTag(Engine::Trim(tokens[1]));
}

Reading StringToGameplayTagRequirementsConverter::Read(const Engine::Json& token, GameplayTagRequirements& target,
                                                       Engine::Serializer&) {
  // Resets first, so that conditions from an earlier value can't mix with the new ones. A token
  // that isn't a string, or is empty, then means no requirements and is never declined.
  target = GameplayTagRequirements::Empty;
  if (!token.is_string() || token.get_ref<const std::string&>().empty()) return Reading::Converted;
  for (const std::string_view part : Engine::Split(token.get_ref<const std::string&>(), ',')) {
    const std::string_view item = Engine::Trim(part);
    // Each item is tried under both words: "ignore: Status.Dead" gives no tag here and lands in
    // IgnoreTags on the next line. An item with another word before the colon adds nothing.
    if (const GameplayTag tag = TagUnder("require", item)) target.RequireTags.AddTag(tag);
    if (const GameplayTag tag = TagUnder("ignore", item)) target.IgnoreTags.AddTag(tag);
  }
  return Reading::Converted;
}

}  // namespace Game
