/*
 * Collects the owners of all health components on and below a parent object and hands them to the
 * graph within a single call, without waiting for a later frame.
 */
#include <vector>

#include "engine/graph/graph_parameter.h"
#include "engine/graph/graph_task.h"
#include "engine/reflect/described.h"
#include "game/characters/health/health_component.h"

namespace Game {

// Lists the active objects that can be hurt, on and below one.
// Waiting: for graph authors.
class FindAllHealthInChildren : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<FindAllHealthInChildren>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&FindAllHealthInChildren::parent>("parent")
        .Field<&FindAllHealthInChildren::children>("children");
  }

 private:
  using Objects = std::vector<Engine::Ref<Engine::GameObject>>;

  void OnExecute() override {
    Objects found;
    // The graph must have set the parent by now. An object that carries two health components
    // would be listed twice.
    for (const HealthComponent* health : parent.Get()->GetAllBelow<HealthComponent>()) {
      found.push_back(health->Object());
    }
    // The list is built from nothing on each run, so with no health found the graph gets an empty
    // one, not the last result.
    children.Set(found);
    EndAction(true);
  }

  Engine::GraphParameter<Engine::Ref<Engine::GameObject>> parent;
  Engine::GraphParameter<Objects> children;
};

static const Engine::Described<FindAllHealthInChildren> findAllHealthClass("Game.FindAllHealthInChildren");

}  // namespace Game
