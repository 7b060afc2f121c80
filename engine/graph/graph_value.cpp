/*
 * Puts references to the owner's children in place of their paths, in nested lists too, and
 * returns other values as they are.
 */
#include "engine/graph/graph_value.h"

namespace Engine {

Value WithChildrenOf(const GameObject& owner, const Value& value) {
  if (const auto* child = value.As<ChildPath>()) return Ref<Referable>(owner.FindChild(child->path));
  const auto* list = value.As<std::vector<Value>>();
  if (!list) return value;
  std::vector<Value> found;
  for (const Value& element : *list) found.push_back(WithChildrenOf(owner, element));
  return found;
}

}  // namespace Engine
