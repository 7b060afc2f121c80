/*
 * Builds small object trees in the active scene and runs the helper functions on them: searching
 * by name, adding, layers, removal, bounding boxes and finding components. What the tests mostly
 * pin down is which objects count, since inactive ones are included by some helpers and skipped by
 * others. Removal takes effect with the next frame.
 */
#include "game/core/scene/game_object_extentions.h"

#include <gtest/gtest.h>

#include "engine/physics/colliders.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/scene/frame_loop.h"

namespace Game::GameObjectExtentions {
namespace {

using Engine::Box;
using Engine::GameObject;
using Engine::Vector3;

GameObject& AddRoot(std::string name) {
  return Engine::Scenes::Active().Add(std::move(name));
}

TEST(GameObjectExtentions, FindsTheNearestNameAndTellsTheWay) {
  GameObject& base = AddRoot("Base");
  GameObject& deepDoor = base.AddChild("Walls").AddChild("Door");
  GameObject& laterDoor = base.AddChild("Roof").AddChild("Door");
  EXPECT_EQ(FindRecursive(base, "Door"), &deepDoor);
  EXPECT_EQ(FindRecursive(base, "Roof/Door"), &laterDoor);
  // Added last but directly under the base, this door wins over the two deeper ones: the search
  // goes level by level.
  GameObject& ownDoor = base.AddChild("Door");
  EXPECT_EQ(FindRecursive(base, "Door"), &ownDoor);
  // The object where the search starts is not a candidate itself.
  EXPECT_EQ(FindRecursive(base, "Base"), nullptr);
  EXPECT_EQ(GetGameObjectPath(laterDoor), "Base/Roof/Door");
}

TEST(GameObjectExtentions, PlacesAnAddedObjectInTheWorld) {
  GameObject& parent = AddRoot("Parent");
  parent.Transform.SetPosition({10, 0, 0});
  parent.Transform.SetScale({2, 2, 2});
  // Without a position the object goes to the world's origin, which the parent at 10 with scale 2
  // sees as (0 - 10) / 2 = -5. In the same way (12, 4, 0) becomes (1, 2, 0).
  EXPECT_EQ(AddGameObject(parent, "").Transform.LocalPosition(), Vector3(-5, 0, 0));
  GameObject& placed = AddGameObject(parent, "Placed", Vector3(12, 4, 0));
  EXPECT_EQ(placed.Transform.LocalPosition(), Vector3(1, 2, 0));
  EXPECT_EQ(placed.Transform.Scale(), Vector3(1));
  EXPECT_EQ(placed.Parent(), &parent);
}

TEST(GameObjectExtentions, ReachesInactiveObjectsWithLayersAndRemoval) {
  GameObject& root = AddRoot("Root");
  GameObject& hidden = root.AddChild("Hidden");
  GameObject& deep = hidden.AddChild("Deep");
  // Hidden before the layer is set, to show that the walk also goes down through inactive objects.
  hidden.SetActive(false);
  SetLayerRecursively(root, 7);
  EXPECT_EQ(deep.Layer(), 7);
  RemoveChildren(root);
  // The removed child stays in the list until a frame has passed, so code running in the same
  // frame still sees it.
  EXPECT_EQ(root.Children().size(), 1u);
  Engine::FrameLoop::Step(0.02);
  EXPECT_EQ(root.Children().size(), 0u);
}

TEST(GameObjectExtentions, MeasuresWhatCanBeSeenOrTheCollider) {
  GameObject& house = AddRoot("House");
  EXPECT_TRUE(IsEmpty(GetObjectBBox(house, true)));

  const auto addRenderer = [&](Vector3 position) -> GameObject& {
    GameObject& part = house.AddChild("Part");
    part.Transform.SetPosition(position);
    part.Add<Engine::MeshRenderer>().SetMesh(
        std::make_shared<Engine::Mesh>(Engine::MeshData{.Positions = {{-1, 0, -1}, {1, 1, 1}}}));
    return part;
  };
  addRenderer({5, 0, 0});
  // The half turn points the mesh downwards, so it covers 2 to 3 in height; unturned it would
  // reach 4. Together with the first part this gives x from -6 to 6, and the inactive part at 90
  // adds nothing.
  addRenderer({-5, 3, 0}).Transform.SetRotation(Engine::FromAngles({0, 0, 180}));
  addRenderer({90, 0, 0}).SetActive(false);
  const Box seen = GetObjectBBox(house, true);
  EXPECT_NEAR(glm::distance(seen.min, Vector3(-6, 0, -1)), 0, 1e-5);
  EXPECT_NEAR(glm::distance(seen.max, Vector3(6, 3, 1)), 0, 1e-5);

  auto& collider = house.Add<Engine::BoxCollider>();
  collider.SetCenter({0, 1, 0});
  // With true, a collider on the object itself replaces the renderers: a unit cube around (0, 1,
  // 0). With false it is passed over.
  EXPECT_EQ(GetObjectBBox(house, true), (Box{{-0.5f, 0.5f, -0.5f}, {0.5f, 1.5f, 0.5f}}));
  EXPECT_EQ(GetObjectBBox(house, false), seen);
  collider.SetEnabled(false);
  // A disabled collider gives an empty box. The renderers do not step in for it.
  EXPECT_TRUE(IsEmpty(GetObjectBBox(house, true)));
}

TEST(GameObjectExtentions, ComparesAPointWithTheSizeOfABoxAlone) {
  // The sizes are 2, 4 and 6, so a point lies inside while its coordinates stay below 1, 2 and 3
  // in absolute value. The border is outside, and so is (101, 101, 101), because the position of
  // the box is not considered.
  const Box farAway{{100, 100, 100}, {102, 104, 106}};
  EXPECT_TRUE(ContainsEx(farAway, {0.9f, -1.9f, 2.9f}));
  EXPECT_FALSE(ContainsEx(farAway, {1, 0, 0}));
  EXPECT_FALSE(ContainsEx(farAway, {101, 101, 101}));
}

// Not a component itself, so finding it requires asking each component whether it also implements
// this.
struct ILocked {
  virtual ~ILocked() = default;
};
struct Door : Engine::Component, ILocked {};
struct Chest : Engine::Component, ILocked {};

TEST(GameObjectExtentions, FindsComponentsOfTheSameSceneOnly) {
  GameObject& first = AddRoot("First");
  Door& door = first.AddChild("Below").Add<Door>();
  Chest& chest = first.Add<Chest>();
  Door& lastDoor = AddRoot("Last").Add<Door>();
  AddRoot("Off").Add<Door>().Object().SetActive(false);
  EXPECT_EQ(FindObjectsOfTypeInScene<Door>(chest), (std::vector<Door*>{&door, &lastDoor}));
  // The order is that of the scene: an object comes before its children, and one root with
  // everything below it before the next root. The door on the inactive root is left out.
  EXPECT_EQ(FindObjectsOfTypeInScene<ILocked>(first), (std::vector<ILocked*>{&chest, &door, &lastDoor}));

  static const Engine::SceneContent elsewhere("Elsewhere",
                                              [](Engine::Scene& scene) { scene.Add("There").Add<Door>(); });
  const Engine::Scene& other = Engine::Scenes::Load("Elsewhere");
  // Both scenes are loaded now. The object passed in decides which of them is searched, so the new
  // door does not change this count.
  EXPECT_EQ(FindObjectsOfTypeInScene<Door>(first).size(), 2u);
  EXPECT_EQ(FindObjectsOfTypeInScene<Door>(*other.Roots().front()).size(), 1u);
}

}  // namespace
}  // namespace Game::GameObjectExtentions
