#pragma once

#include <optional>

#include "engine/reflect/type.h"
#include "engine/reflect/value.h"

// Cells are loosely typed: a number may stand there as a text. These turn them into the type that is wanted, if they
// can be that.
namespace Game::Tools::DataTypeConverters {

// A list of numbers is a text with commas. False, and nothing converted, when the value can't be of that type.
bool TryConvert(const Engine::Type& type, const Engine::Value& value, void* converted);

template <class T>
bool TryConvert(const Engine::Value& value, T& converted) {
  return TryConvert(Engine::TypeOf<T>(), value, &converted);
}
template <class T>
T ForceConvert(const Engine::Value& value) {
  T converted{};
  return TryConvert(value, converted) ? converted : T{};
}
template <class T>
bool EqualsAfterConvert(const Engine::Value& a, const T& b) {
  T converted{};
  return TryConvert(a, converted) && converted == b;
}

}  // namespace Game::Tools::DataTypeConverters
