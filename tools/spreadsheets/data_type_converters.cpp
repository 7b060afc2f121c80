/*
 * Turns a loosely typed cell into a type that is known only at run time. TryConvert settles empty
 * texts, enumerations, lists and missing values itself and leaves the rest to the value's own
 * conversion. ConvertList cuts a text at its commas and parses the pieces.
 */
#include "tools/spreadsheets/data_type_converters.h"

#include "engine/base/log.h"

namespace Game::Tools::DataTypeConverters {

template <class T>
static bool ConvertList(std::string_view typeName, const Engine::Value& value, void* converted) {
  const std::string text = ToText(value);
  // Gathered apart and moved to the target at the end, so that a text like "1,x" fails without
  // changing it.
  std::vector<T> numbers;
  for (const std::string_view piece : Engine::Split(text, ',')) {
    const std::optional<T> number = Engine::Parse<T>(piece);
    if (!number) {
      Engine::Log::Error("Failed to convert values to List<{0}> while reading database: \"{1}\" is no such number",
                         typeName, piece);
      return false;
    }
    numbers.push_back(*number);
  }
  *static_cast<std::vector<T>*>(converted) = std::move(numbers);
  return true;
}

bool TryConvert(const Engine::Type& type, const Engine::Value& value, void* converted) {
  const std::string* text = value.As<std::string>();
  if (text && text->empty() && type.Kind() != Engine::TypeKind::Text) return false;
  // An enumeration is taken from a text only; a number or a missing value is refused.
  if (type.Kind() == Engine::TypeKind::Enumeration) return text && value.ConvertTo(type, converted);
  // Types are compared by address, so TypeOf must give the same object for a type each time. The
  // cast in ConvertList relies on this match.
  if (&type == &Engine::TypeOf<std::vector<int32_t>>()) return ConvertList<int32_t>("int", value, converted);
  if (&type == &Engine::TypeOf<std::vector<float>>()) return ConvertList<float>("float", value, converted);
  if (!value.IsNone()) return value.ConvertTo(type, converted);
  type.Assign(converted, type.Make().get());  // no value is the empty one
  return true;
}

}  // namespace Game::Tools::DataTypeConverters
