#pragma once

#include "engine/graph/graph_parameter.h"
#include "engine/reflect/description.h"
#include "game/core/global_components_accessor.h"

namespace Game {

// Hands one of the long-lived services to a behaviour graph; fails when there is none. It is described for each service
// that graphs ask for:
//
//   static const Engine::Described<GetGlobalComponent<Clock>> describedTask("Game.GetGlobalComponent<Clock>");
template <class T>
class GetGlobalComponent : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<GetGlobalComponent>& about) {
    about.template Base<Engine::ActionTask>().template Field<&GetGlobalComponent::saveAs>("saveAs");
  }

 private:
  void OnExecute() override {
    T* component = GlobalComponentsAccessor::GetGlobalComponent<T>();
    saveAs.Set(component);
    EndAction(component != nullptr);
  }

  Engine::GraphParameter<Engine::Ref<T>> saveAs;
};

}  // namespace Game
