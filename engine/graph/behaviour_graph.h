#pragma once

#include <string_view>

#include "engine/json/json.h"

namespace Engine {

// A state machine or a behaviour tree as content has it; docs/graphs.md tells how to write one. GraphOwners run copies:
//
//   owner.Start(*Catalogue::Find<BehaviourGraph>("Patrol"));  // content/graphs/Patrol.json
class BehaviourGraph {
 public:
  explicit BehaviourGraph(std::string_view text);  // a JsonError names the place that is wrong
  const Json& Content() const { return *content_; }

 private:
  std::shared_ptr<const Json> content_;
};

}  // namespace Engine
