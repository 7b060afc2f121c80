#include "engine/graph/behaviour_graph.h"

#include "engine/graph/graph_reader.h"

namespace Engine {

BehaviourGraph::BehaviourGraph(std::string_view text) : content_(ParseJson(text)) {
  ReadGraph(content_);  // finds every mistake before anybody plays
}

}  // namespace Engine
