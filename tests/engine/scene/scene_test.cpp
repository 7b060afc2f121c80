/*
 * Checks how scenes are loaded, unloaded and searched, and what can still be done to objects that
 * are already destroyed. Content is registered under a name by static SceneContent and Template
 * objects, and each Load or Instantiate runs the builder anew. Destroyed objects keep their memory
 * until the frame ends, so several tests finish with a Step to go through that release as well.
 */
#include "engine/scene/scene.h"

#include <gtest/gtest.h>

#include "engine/scene/frame_loop.h"

namespace Engine {
namespace {

TEST(Scenes, LiveAndDieAlone) {
  static const SceneContent hut("Test/Hut", [](Scene& scene) { scene.Add("Table").Tag = "Furniture"; });
  Scene& first = Scenes::Load("Test/Hut");
  // The same name loaded twice gives two separate scenes with a Table each.
  Scene& second = Scenes::Load("Test/Hut");
  EXPECT_EQ(Scenes::FindAllTagged("Furniture").size(), 2u);
  GameObject& kept = *second.Roots().front();
  Scenes::KeepAcrossUnloads(kept);
  Scenes::Unload(second);
  Scenes::Unload(first);
  FrameLoop::Step(0.1);
  // Both scenes are gone, and only the Table taken out of the second one is left.
  EXPECT_EQ(Scenes::FindTagged("Furniture"), &kept);
  EXPECT_THROW(Scenes::Load("Test/Castle"), std::invalid_argument);
}

TEST(Scenes, CanBeUnloadedFromWithin) {
  struct Exit : Component {
    void OnFrame() override {
      Scenes::Unload(Object().Scene());
      // Object() is used again after the first request, so unloading must leave the object usable
      // until the hook is over. The second request changes nothing.
      Scenes::Unload(Object().Scene());  // asked twice
    }
  };
  static const SceneContent cave("Test/Cave", [](Scene& scene) { scene.Add("Exit").Add<Exit>(); });
  const Ref<Scene> scene = Scenes::Load("Test/Cave");
  FrameLoop::Step(0.1);
  EXPECT_TRUE(scene.IsDestroyed());
  EXPECT_EQ(Scenes::Find("Test/Cave"), nullptr);
}

TEST(Scenes, NewObjectsNeverJoinThoseThatAreKept) {
  Scenes::KeepAcrossUnloads(Scenes::Active().Add("Kept"));
  Scenes::Unload(Scenes::Active());
  Scene& next = Scenes::Active();
  // Were New placed beside Kept, it would survive the unloading of its scene. Whatever scene is
  // active now must be an ordinary one.
  next.Add("New");
  Scenes::Unload(next);
  EXPECT_EQ(Scenes::FindObject("New"), nullptr);
  EXPECT_NE(Scenes::FindObject("Kept"), nullptr);
}

TEST(Scenes, LeaveNothingBehindWhenTheyCannotBeBuilt) {
  struct Witness : Component {
    void OnCreated() override { ADD_FAILURE() << "half a scene came alive"; }
  };
  static const Template broken("Test/Broken", [](GameObject& root) {
    // The component is added before the builder throws. OnCreated has to wait until the builder is
    // through, otherwise it would run on half a tree.
    root.Add<Witness>();
    throw std::runtime_error("no such wall");
  });
  static const SceneContent ruin("Test/Ruin", [](Scene& scene) {
    scene.Add("Wall").Add<Witness>();
    throw std::runtime_error("no such wall");
  });
  EXPECT_THROW(Instantiate(broken), std::runtime_error);
  EXPECT_THROW(Scenes::Load("Test/Ruin"), std::runtime_error);
  EXPECT_EQ(Scenes::FindFirst<Witness>(), nullptr);
  EXPECT_EQ(Scenes::Find("Test/Ruin"), nullptr);
  // A frame after the failures must not come across any remains.
  FrameLoop::Step(0.1);
}

TEST(LookUp, KnowsOrderInterfaceAndActivity) {
  struct ILight {
    virtual ~ILight() = default;
  };
  // ILight is no Component, so the look-up has to cast across from one base to the other.
  struct Lamp : Component, ILight {};
  GameObject& house = Scenes::Active().Add("House");
  GameObject& kitchen = house.AddChild("Kitchen");
  Lamp& deep = kitchen.AddChild("Shelf").Add<Lamp>();
  GameObject& cellar = house.AddChild("Cellar");
  Lamp& dark = cellar.Add<Lamp>();
  Lamp& porch = house.AddChild("Porch").Add<Lamp>();
  cellar.SetActive(false);

  using Lights = std::vector<ILight*>;
  // Goes depth first, children in their order: the Lamp two levels down in the Kitchen comes
  // before the Porch. The one in the inactive Cellar is found only with Which::All.
  EXPECT_EQ(house.GetAllBelow<ILight>(), (Lights{&deep, &porch}));
  EXPECT_EQ(house.GetAllBelow<ILight>(GameObject::Which::All), (Lights{&deep, &dark, &porch}));
  EXPECT_EQ(house.GetBelow<ILight>(), &deep);
  // The search upwards begins with the object itself.
  EXPECT_EQ(deep.Object().GetAbove<Lamp>(), &deep);
  EXPECT_EQ(kitchen.GetAbove<Lamp>(), nullptr);
  EXPECT_EQ(house.FindChild("Kitchen/Shelf"), &deep.Object());
  // FindChild follows a path from the direct children and doesn't search further down by itself.
  EXPECT_EQ(house.FindChild("Shelf"), nullptr);

  house.SetActive(false);
  EXPECT_EQ(kitchen.GetBelow<Lamp>(), nullptr) << "active itself, but not with its parents";
  EXPECT_EQ(kitchen.GetAllBelow<Lamp>(), std::vector<Lamp*>{});
  EXPECT_EQ(Scenes::FindFirst<Lamp>(), nullptr);
  EXPECT_EQ(Scenes::FindFirst<Lamp>(GameObject::Which::All), &deep);
}

TEST(Parent, CannotBeChangedOnceDestroyed) {
  GameObject& parent = Scenes::Active().Add("Parent");
  GameObject& gone = Scenes::Active().Add("Gone");
  DestroyNow(gone);
  // The memory is still there, so these calls are allowed, but they have no effect.
  gone.SetParent(&parent);
  gone.SetPlaceAmongChildren(0);
  Scenes::KeepAcrossUnloads(gone);
  EXPECT_TRUE(parent.Children().empty());
  FrameLoop::Step(0.1);
}

TEST(Parent, KeepsItsChildrenWhenDestroyed) {
  struct Saviour : Component {
    // The child is still attached when the hook runs, and taking it out doesn't rescue it: it is
    // destroyed with the tree, and the later attempts to move or keep it don't revive it.
    void OnDestroyed() override { Object().Children().front()->SetParent(nullptr); }
  };
  GameObject& tree = Scenes::Active().Add("Tree");
  tree.Add<Saviour>();
  GameObject& nest = tree.AddChild("Nest");
  DestroyNow(tree);
  nest.SetParent(nullptr);
  Scenes::KeepAcrossUnloads(nest);
  EXPECT_EQ(Scenes::FindObject("Nest"), nullptr) << "half dead";
  FrameLoop::Step(0.1);
}

}  // namespace
}  // namespace Engine
