#pragma once

#include "engine/base/ordered_map.h"
#include "engine/graph/graph_value.h"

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
    std::optional<T> converted = FromGraphValue<T>::Convert(*value);
    if (!converted) Refuse(name, *value, TypeOf<T>());
    return *std::move(converted);
  }

  // A variable that isn't there is added.
  template <class T = Value>
  void Set(const std::string& name, const T& value) {
    variables_.Set(name, ToGraphValue(value));
  }

 private:
  [[noreturn]] static void Refuse(const std::string& name, const Value& value, const Type& type);

  OrderedMap<std::string, Value> variables_;
};

}  // namespace Engine
