#pragma once

#include "engine/base/ordered_map.h"
#include "engine/reflect/type.h"
#include "engine/reflect/value.h"
#include "engine/scene/game_object.h"

namespace Engine {

// The variables of a behaviour graph, by name. A value reads as any type that it converts to; a reference to an object
// or component reads as any class or interface that is found there.
class Blackboard {
 public:
  bool Has(const std::string& name) const { return variables_.Contains(name); }

  // The default answers for a variable that isn't there or has no value. One of another kind is an error.
  template <class T>
  T Get(const std::string& name, T byDefault = {}) const {
    const Value* value = variables_.Find(name);
    if (!value || value->IsNone()) return byDefault;
    std::optional<T> converted = Convert(*value, std::type_identity<T>());
    if (!converted) Refuse(name, *value, TypeOf<T>());
    return *std::move(converted);
  }

  // A variable that isn't there is added.
  void Set(const std::string& name, Value value) { variables_.Set(name, std::move(value)); }
  template <class T>
  void Set(const std::string& name, const Ref<T>& reference) {
    Set(name, Value(Ref<Referable>(reference)));
  }

 private:
  template <class T>
  static std::optional<T> Convert(const Value& value, std::type_identity<T>) {
    return value.To<T>();
  }
  template <class T>
  static std::optional<Ref<T>> Convert(const Value& value, std::type_identity<Ref<T>>) {
    const auto* reference = value.As<Ref<Referable>>();
    if (!reference) return std::nullopt;
    return Ref<T>(FindAt<T>(reference->Get()));
  }
  template <class T>
  static T* FindAt(Referable* target) {
    if (T* found = dynamic_cast<T*>(target)) return found;
    if (const auto* component = dynamic_cast<Component*>(target)) target = &component->Object();
    auto* object = dynamic_cast<GameObject*>(target);
    if constexpr (std::is_same_v<T, GameObject>) {
      return object;
    } else {
      return object ? object->Get<T>() : nullptr;
    }
  }
  [[noreturn]] static void Refuse(const std::string& name, const Value& value, const Type& type);

  OrderedMap<std::string, Value> variables_;
};

}  // namespace Engine
