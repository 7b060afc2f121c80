#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/graph/graph_node.h"
#include "engine/json/json.h"
#include "engine/reflect/value.h"

namespace Engine {

class ActionTask;
class GraphTask;

// One copy of a graph, ready to run.
struct GraphContent {
  OrderedMap<std::string, Value> variables;  // with their first values
  GraphNodePointer root;
  std::vector<std::shared_ptr<GraphTask>> tasks;
  std::vector<ActionTask*> actions;  // those of the tasks that are actions
};

GraphContent ReadGraph(const Json& file);  // a JsonError names the place that is wrong

}  // namespace Engine
