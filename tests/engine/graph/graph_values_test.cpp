/*
 * Checks that a graph's parameters can hold vectors, lists and references to child objects, and
 * that a running task stops when its owner's object is switched off. The task lights lamps while
 * it runs and puts them out in OnStop, so the lamps show from outside whether it is running.
 */
#include <gtest/gtest.h>

#include "engine/graph/graph_owner.h"
#include "engine/graph/graph_parameter.h"
#include "engine/reflect/description.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

namespace Engine {
namespace {

struct Lamp : Component {
  bool isLit = false;
};
struct Lamplighter : Component {
  std::vector<Vector3> way;
};

class LightLamps : public ActionTask {
 public:
  static void Describe(ClassDescription<LightLamps>& about) {
    about.Base<ActionTask>().Field<&LightLamps::lamps_>("Lamps").Field<&LightLamps::last_>("Last");
    about.Field<&LightLamps::way_>("Way");
  }

 private:
  void OnExecute() override {
    // The agent is found among the components of the object that holds the GraphOwner, so the
    // street needs a Lamplighter.
    Agent<Lamplighter>().way = way_.Get();
    Light(true);
  }
  void OnStop() override { Light(false); }
  // Also runs on stopping and uses the references unchecked, so the lamps must still exist then.
  void Light(bool isLit) {
    for (const Ref<Lamp>& lamp : lamps_.Get()) lamp->isLit = isLit;
    last_.Get()->isLit = isLit;
  }

  GraphParameter<std::vector<Ref<Lamp>>> lamps_;
  GraphParameter<Ref<Lamp>> last_;
  GraphParameter<std::vector<Vector3>> way_;
};
const Described<LightLamps> lightLampsClass("Test.LightLamps");

TEST(GraphValues, AreVectorsListsAndChildrenAndTheirTasksStopWithTheOwner) {
  GameObject& street = Scenes::Active().Add("Street");
  const Lamp& gate = street.AddChild("Gate").Add<Lamp>();
  const Lamp& well = street.AddChild("Yard").AddChild("Well").Add<Lamp>();
  const Lamplighter& lighter = street.Add<Lamplighter>();
  street.Add<GraphOwner>().Start(BehaviourGraph(R"({
      "variables": {"Lamps": [{"child": "Gate"}], "Way": [{"x": 1, "y": 2, "z": 3}]},
      "tree": {"action": "LightLamps", "UID": "light", "Lamps": {"variable": "Lamps"}, "Way": {"variable": "Way"},
               "Last": {"child": "Yard/Well"}}})"));
  FrameLoop::Step(0.01);
  EXPECT_TRUE(gate.isLit && well.isLit);
  EXPECT_EQ(lighter.way, (std::vector<Vector3>{{1, 2, 3}}));

  // No step follows, so OnStop must run inside this call. After switching on again, a step is
  // needed before the graph lights the lamps anew.
  street.SetActive(false);
  EXPECT_FALSE(gate.isLit || well.isLit);
  street.SetActive(true);
  FrameLoop::Step(0.01);
  EXPECT_TRUE(gate.isLit);
}

}  // namespace
}  // namespace Engine
