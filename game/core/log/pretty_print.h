#pragma once

#include <functional>
#include <memory>
#include <ranges>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/text.h"
#include "engine/base/type_name.h"
#include "engine/base/vectors.h"

namespace Game {

// Gives the values of a class, and of the classes described as derived from it, a colour in pretty texts.
// One stands in the .cpp of each class that has a colour:
//
//   static const Game::PrettyColor<GameplayTag> color("#daed64");
template <class T>
class PrettyColor {
 public:
  explicit PrettyColor(std::string_view color);
};

// A value as rich text: coloured by its class, a list with its elements in brackets, nothing as a red "(null)".
// Classes join in with a ToText of their own beside them; without one they show as the name of their class.
template <class V>
std::string PrettyPrint(const V& value);

namespace Detail {

void RegisterPrettyColor(const std::type_info& type, std::string_view color);
std::string PrettyNull();
std::string InColorOf(const std::type_info& type, std::string text);  // or of the nearest base with a colour
std::string InColorOfExactly(const std::type_info& type, std::string text);
std::string PrettyType(const std::type_info& type);
std::string PrettyCallback(const std::function<void()>& callback);  // names the function that it was written in

template <class V>
concept IsNull = std::same_as<V, std::nullptr_t>;
template <class V>
concept IsText = !IsNull<V> && (std::convertible_to<const V&, const char*> || std::same_as<V, std::string> ||
                                std::same_as<V, std::string_view>);
template <class V>
concept IsPointer = !IsText<V> && !std::ranges::range<const V> && requires(const V& value) {
  static_cast<bool>(value);
  *value;
};
template <class V>
concept IsBytes = std::ranges::sized_range<const V> && std::same_as<std::ranges::range_value_t<const V>, uint8_t>;
template <class V>
concept IsPair = requires(const V& value) {
  value.first;
  value.second;
};
template <class V>
concept IsWeakPointer = requires(const V& value) { value.lock(); };

template <class V>
std::string PrettyList(const V& values) {
  std::vector<std::string> elements;
  for (const auto& value : values) elements.push_back(PrettyPrint(value));
  return "[" + Engine::Join(elements, ",") + "]";
}

template <class V>
std::string ExpandToString(const V& value) {
  using Engine::ToText;
  if constexpr (std::derived_from<V, std::exception>) {
    return PrettyType(typeid(value)) + ": " + value.what();
  } else if constexpr (std::same_as<V, std::function<void()>>) {
    return PrettyCallback(value);
  } else if constexpr (IsBytes<V>) {
    return "[" + PrettyPrint(static_cast<int>(std::ranges::size(value))) + " bytes]";
  } else if constexpr (!IsText<V> && std::ranges::range<const V>) {
    return PrettyList(value);
  } else if constexpr (IsPair<V>) {
    return "[" + PrettyPrint(value.first) + ", " + PrettyPrint(value.second) + "]";
  } else if constexpr (requires { ToText(value); }) {
    return ToText(value);
  } else {
    return Engine::ShortTypeName(typeid(value));
  }
}

}  // namespace Detail

template <class T>
PrettyColor<T>::PrettyColor(std::string_view color) {
  Detail::RegisterPrettyColor(typeid(T), color);
}

template <class V>
std::string PrettyPrint(const V& value) {
  if constexpr (Detail::IsNull<V>) {
    return Detail::PrettyNull();
  } else if constexpr (Detail::IsWeakPointer<V>) {
    return PrettyPrint(value.lock());
  } else if constexpr (Detail::IsPointer<V>) {
    return value ? PrettyPrint(*value) : Detail::PrettyNull();
  } else if constexpr (std::same_as<V, std::type_info>) {
    return Detail::PrettyType(value);
  } else {
    return Detail::InColorOf(Detail::IsText<V> ? typeid(std::string) : typeid(value), Detail::ExpandToString(value));
  }
}

}  // namespace Game
