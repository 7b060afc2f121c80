#pragma once

#include <memory>

namespace Engine {

class GraphRun;

enum class GraphStatus { Running, Succeeded, Failed };

// A part of a running graph, which is a tree of them.
class GraphNode {
 public:
  virtual ~GraphNode() = default;
  // Goes on with its work, or begins anew after the end. Called through GraphRun::Step.
  virtual GraphStatus Step(GraphRun& run) = 0;
  virtual void Stop() {}  // gives up its work, if it is at work
};
using GraphNodePointer = std::unique_ptr<GraphNode>;

}  // namespace Engine
