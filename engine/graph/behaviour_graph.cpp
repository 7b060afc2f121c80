#include "engine/graph/behaviour_graph.h"

#include "engine/assets/catalogue.h"
#include "engine/base/text.h"
#include "engine/device/assets.h"
#include "engine/graph/graph_reader.h"

namespace Engine {

// Called by the names of their files, in whichever folder those lie.
static const AssetFamily<BehaviourGraph> shippedGraphs(
    "", [](std::string_view name) -> std::shared_ptr<BehaviourGraph> {
      const std::optional<std::string> text = Assets::Named("graphs", name);
      if (!text) return nullptr;
      try {
        return std::make_shared<BehaviourGraph>(*text);
      } catch (const JsonError& error) {
        throw JsonError(Format("Graph {0}: {1}", name, error.what()));
      }
    });

BehaviourGraph::BehaviourGraph(std::string_view text) : content_(std::make_shared<const Json>(ParseJson(text))) {
  ReadGraph(*content_);  // finds every mistake before anybody plays
}

}  // namespace Engine
