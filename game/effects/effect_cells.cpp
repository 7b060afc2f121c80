/*
 * Turns the text of table cells into effect objects: a modifier from key and value pairs, a
 * calculation from its class name, and a list of effects from row identifiers. Each converter
 * declines tokens that aren't strings. Modifiers and effects are made anew for each cell, whereas
 * calculations come from one shared map that is filled on first use. Bad pieces of a modifier or a
 * list are left out, and the rest of the cell still counts.
 */
#include "game/effects/effect_cells.h"

#include <map>

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/reflect/class.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/effect_tables.h"
#include "game/effects/tags/gameplay_tags.h"

namespace Game {

using namespace GameplayEffects;
using Reading = Engine::Converter::Reading;

// Binds the two converters to their types. The list converter isn't bound here.
static const Engine::BoundConverter<GameStatModifier, StringToGameStatModifierConverter> modifier;
static const Engine::BoundConverter<GameStatModifierCalculation*, StringToGameStatModifierCalculationConverter>
    calculation;

// Leaves the target as it was when the text isn't a number, so a bad value keeps the default.
static bool ReadValue(std::string_view text, float& target) {
  const std::optional<float> number = Engine::Parse<float>(text);
  if (number) target = *number;
  return number.has_value();
}

// A member's name, or any number.
template <Engine::Enumeration E>
static bool ReadValue(std::string_view text, E& target) {
  // The number is tried second and isn't checked against the members, so a cell can hold a value
  // that the enumeration has no name for.
  std::optional<E> value = Engine::ParseEnumeration<E>(text);
  if (const auto number = Engine::Parse<int32_t>(text)) value = static_cast<E>(*number);
  if (value) target = *value;
  return value.has_value();
}

// Adds to the collection instead of replacing it, so several "require" or "ignore" pairs in one
// cell all count, unlike the other keys.
static bool ReadValue(std::string_view text, GameplayTagCollection& tags) {
  tags.AddTag(GameplayTags::RequestTag(text));
  return true;
}

// Keys are matched exactly, including case. False means an unknown key or an unreadable value, and
// the caller logs both alike.
static bool ReadPair(std::string_view key, std::string_view value, GameStatModifier& target) {
  if (key == "Stat") return ReadValue(value, target.Stat);
  if (key == "Operation") return ReadValue(value, target.Operation);
  if (key == "Coefficient") return ReadValue(value, target.Coefficient);
  if (key == "PreCoefficientAdd") return ReadValue(value, target.PreCoefficientAdd);
  if (key == "PostCoefficientAdd") return ReadValue(value, target.PostCoefficientAdd);
  if (key == "BackingStat") return ReadValue(value, target.BackingStat);
  if (key == "BackingStatSource") return ReadValue(value, target.BackingStatSource);
  if (key == "BackingStatValue") return ReadValue(value, target.BackingStatValue);
  if (key == "require") return ReadValue(value, target.ApplicationTagRequirements.RequireTags);
  if (key == "ignore") return ReadValue(value, target.ApplicationTagRequirements.IgnoreTags);
  return false;
}

Reading StringToGameStatModifierConverter::Read(const Engine::Json& token, GameStatModifier& target,
                                                Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  // Starts from the defaults, so nothing from an earlier value of the target survives in fields
  // that the cell doesn't name.
  target = GameStatModifier();
  for (const std::string_view piece : Engine::Split(token.get_ref<const std::string&>(), ',')) {
    const std::vector<std::string_view> parts = Engine::Split(piece, ':');
    // A piece without exactly one colon is skipped without a log entry, which lets a trailing
    // comma pass.
    if (parts.size() != 2) continue;
    const std::string_view key = Engine::Trim(parts[0]), value = Engine::Trim(parts[1]);
    // ReadPair does its work inside this condition: a pair that was read, or that has an empty
    // side, goes on to the next piece, and what is left gets logged.
    if (key.empty() || value.empty() || ReadPair(key, value, target)) continue;
    Engine::Log::Error("Failed to parse ({0}:{1}) while parsing a GameStatModifier", key, value);
  }
  return Reading::Converted;
}

using Calculations = std::map<std::string_view, std::shared_ptr<GameStatModifierCalculation>>;
// Owns the calculations. Cells get raw pointers to them, so entries must not be removed or
// replaced while such a pointer is in use.
static Engine::GameStatic<Calculations> defaultCalculations;

// One of each class, by the name that cells call it by.
static Calculations MakeCalculations() {
  Calculations made;
  for (const Engine::Class* type : Engine::ClassesDerivedFrom(typeid(GameStatModifierCalculation))) {
    auto calculation = type->MakeAs<GameStatModifierCalculation>();
    // The map's keys are views, so the class names must outlive it. A class that yields no
    // instance is passed over, but two classes with one short name stop the loading, as a cell
    // couldn't tell them apart.
    if (calculation && !made.emplace(type->ShortName(), std::move(calculation)).second) {
      throw std::logic_error(Engine::Format("The calculation type {0} ({1}) has already been registered!",
                                            type->ShortName(), type->Name()));
    }
  }
  return made;
}

Reading StringToGameStatModifierCalculationConverter::Read(const Engine::Json& token,
                                                           GameStatModifierCalculation*& target, Engine::Serializer&) {
  // Filled on the first read and not at startup. If making the map throws, it stays empty and the
  // next read tries again.
  if (defaultCalculations->empty()) *defaultCalculations = MakeCalculations();
  if (!token.is_string()) return Reading::Declined;
  const auto named = defaultCalculations->find(token.get_ref<const std::string&>());
  // An unknown name leaves the target untouched and is reported as NoValue, not as an error here.
  if (named == defaultCalculations->end()) return Reading::NoValue;
  target = named->second.get();
  return Reading::Converted;
}

Reading StringToGameplayEffectListConverter::Read(const Engine::Json& token, GameplayEffectList& target,
                                                  Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  target.clear();
  for (const std::string_view piece : Engine::Split(token.get_ref<const std::string&>(), ',')) {
    const std::string id(Engine::Trim(piece));
    // An identifier without a row costs only that entry; the order of the others is kept.
    if (const GameplayEffectData* data = MetaData().Effects.GetGameplayEffectData(id)) {
      target.push_back(GameplayEffect::FromData(*data));
    } else {
      Engine::Log::Warning("{0} doesn't exist", id);
    }
  }
  return Reading::Converted;
}

// Writes nothing but the IDs, so values set in code are lost, and an effect whose ID has no row is
// left out when the text is read back.
Engine::Json StringToGameplayEffectListConverter::Write(const GameplayEffectList& effects, Engine::Serializer&) {
  std::vector<std::string> ids;
  for (const auto& effect : effects) ids.push_back(effect->ID);
  return Engine::Join(ids, ",");
}

}  // namespace Game
