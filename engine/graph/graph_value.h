#pragma once

#include "engine/reflect/type.h"
#include "engine/scene/game_object.h"

// What variables hold beyond plain values: lists, as std::vector<Value>, and objects or components, as Ref<Referable>.
namespace Engine {

// Stands in a graph's file for an object below the graph's owner.
struct ChildPath {
  std::string path;
};
// With the objects in place of their paths, also in lists. A child that isn't there reads as none.
Value WithChildrenOf(const GameObject& owner, const Value& value);

inline Value ToGraphValue(Value value) {
  return value;
}
template <class T>
Value ToGraphValue(const Ref<T>& reference) {
  return Ref<Referable>(reference);
}
template <class T>
Value ToGraphValue(const std::vector<T>& list) {
  std::vector<Value> values;
  for (const T& element : list) values.push_back(ToGraphValue(element));
  return values;
}

template <class T>
struct FromGraphValue {
  static std::optional<T> Convert(const Value& value) { return value.To<T>(); }
};

// A reference to an object or component reads as any class or interface that is found there.
template <class T>
struct FromGraphValue<Ref<T>> {
  static std::optional<Ref<T>> Convert(const Value& value) {
    const auto* reference = value.As<Ref<Referable>>();
    if (!reference) return std::nullopt;
    Referable* target = reference->Get();
    if (T* found = dynamic_cast<T*>(target)) return Ref<T>(found);
    if (const auto* component = dynamic_cast<Component*>(target)) target = &component->Object();
    auto* object = dynamic_cast<GameObject*>(target);
    if constexpr (std::is_same_v<T, GameObject>) {
      return Ref<T>(object);
    } else {
      return Ref<T>(object ? object->Get<T>() : nullptr);
    }
  }
};

template <class T>
struct FromGraphValue<std::vector<T>> {
  static std::optional<std::vector<T>> Convert(const Value& value) {
    const auto* values = value.As<std::vector<Value>>();
    if (!values) return value.To<std::vector<T>>();
    std::vector<T> list;
    for (const Value& element : *values) {
      std::optional<T> converted = FromGraphValue<T>::Convert(element);
      if (!converted) return std::nullopt;
      list.push_back(*std::move(converted));
    }
    return list;
  }
};

}  // namespace Engine
