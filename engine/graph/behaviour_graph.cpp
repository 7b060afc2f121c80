#include "engine/graph/behaviour_graph.h"

#include "engine/graph/graph_reader.h"

namespace Engine {

BehaviourGraph::BehaviourGraph(std::string_view file) : content_(ParseJson(file)) {
  ReadGraph(content_);  // finds every mistake before anybody plays
}

}  // namespace Engine
