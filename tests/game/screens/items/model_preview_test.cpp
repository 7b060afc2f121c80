/*
 * Checks the rig that shows an item's model in front of its own camera. Boxes of known size stand
 * in for models, so the camera distance and the chosen weapon type follow from plain numbers. Show
 * starts a request and returns its task; a test awaits it at once, or first lets a second request
 * or a clearing overtake it.
 */
#include "engine/render/cameras/camera.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "game/screens/items/preview/ui_3d_display_objects.h"
#include "game/screens/items/preview/ui_3d_object_angle.h"
#include "game/weapons/gear/gear_stats_component.h"
#include "item_screens_fixture.h"
#include "log_lines.h"

namespace Game {
namespace {

Engine::Template::Builder BoxOfSize(Engine::Vector3 size) {
  return [size](Engine::GameObject& root) {
    Engine::GameObject& box = root.AddChild("Box");
    box.Transform.SetLocalScale(size);
    // The box sits one unit up, which is the height that the camera test expects.
    box.Transform.SetLocalPosition({0, 1, 0});
    box.Add<Engine::MeshRenderer>().SetMesh(Engine::Mesh::Cube());
  };
}

const Engine::Template flatBox("Tests/FlatBox", BoxOfSize({2, 0.5f, 1}));
const Engine::Template hugeBox("Tests/HugeBox", BoxOfSize({900, 900, 1}));

class ModelPreview : public ItemScreens {
 protected:
  // The rig is already bound when this runs. Without the default rotation the box stays square to
  // the camera.
  ModelPreview() { rig.gearDefaultRotation = {0, 0, 0}; }
  Engine::Task<> Show(const Engine::Template& model) {
    return rig.SpawnPrefab(model.Address(), Data().GetCategory("Gear"));
  }

  UI_3dDisplayObjects& rig = *UI_3dDisplayObjects::Find();
};

TEST_F(ModelPreview, OnlyTheNewestRequestShowsAndModelsAreKept) {
  // The first request is left open while the second runs, then awaited to prove that its late end
  // doesn't replace the newer model.
  const auto first = Show(hugeBox);
  Await(Show(flatBox));
  Await(first);
  const Engine::GameObject* shown = rig.ActiveObject();
  EXPECT_EQ(rig.Object().GetAllBelow<Engine::MeshRenderer>().size(), 1);
  EXPECT_EQ(shown->Children().front()->Transform.LocalScale().x, 2);
  // The same pointer afterwards means that the model was used again and not built anew.
  Await(Show(flatBox));
  EXPECT_EQ(rig.ActiveObject(), shown);
}

TEST_F(ModelPreview, ClearingCancelsWhatIsOnItsWay) {
  const auto request = Show(flatBox);
  // The request must still finish after the clearing, or the wait below would never end, but it
  // may not leave a model behind.
  rig.ClearRT();
  Await(request);
  EXPECT_TRUE(rig.Object().GetAllBelow<Engine::MeshRenderer>().empty());
}

TEST_F(ModelPreview, TheCameraStepsBackUntilTheModelFitsButNotForEver) {
  rig.cameraRT->FieldOfView = 30;
  Await(Show(flatBox));
  // The camera stays level with the box at height 1 and has moved back to 4 units in front of it.
  EXPECT_EQ(rig.cameraRT->Object().Transform.Position(), Engine::Vector3(0, 1, -4));
  const LogLines log;
  // No distance that the rig allows fits a box 900 wide, so it gives up and writes a log line.
  Await(Show(hugeBox));
  EXPECT_TRUE(std::ranges::any_of(log.lines, [](auto& line) { return line.find("doesn't fit") != line.npos; }));

  // An orthographic camera doesn't gain room by moving back, so its size is adapted instead.
  rig.cameraRT->IsOrthographic = true;
  Await(Show(flatBox));
  EXPECT_NEAR(rig.cameraRT->OrthographicSize, 4, 0.001);
}

TEST_F(ModelPreview, WhoPreparesTemplatesGetsWeaponsSortedByTheirSize) {
  // Each row is a size, the type before and the type expected. An empty type and Melee are
  // replaced according to the size, while Edited, which is none of the rig's own types, is kept
  // even for a box 2 wide.
  const std::tuple<Engine::Vector3, const char*, const char*> weapons[] = {{{0.9f, 1, 1}, "", "LongWeapon"},
                                                                           {{0.4f, 1, 0.9f}, "", "Melee"},
                                                                           {{0.6f, 1, 0.9f}, "Melee", "ShortWeapon"},
                                                                           {{2, 1, 1}, "Edited", "Edited"}};
  rig.testing = true;
  for (const auto& [size, before, after] : weapons) {
    Engine::GameObject& model = Engine::Scenes::Active().Add("Weapon");
    BoxOfSize(size)(model);
    model.Add<UI_3dObjectAngle>().SetWeaponType(before);
    rig.GetMeshesBounds_editor(model, "Weapon");
    EXPECT_EQ(model.Get<UI_3dObjectAngle>()->GetWeaponType(), after);
  }
}

TEST_F(ModelPreview, GearThatIsTriedOutGoesToItsOwnFamily) {
  rig.parentObjectsToTest = Engine::Scenes::Active().Add("Candidates");
  Engine::GameObject& helmet = rig.parentObjectsToTest->AddChild("Helmet");
  BoxOfSize({1, 1, 1})(helmet);
  helmet.Add<GearStatsComponent>();
  rig.TestGroup();
  // The helmet ends up two levels below the rig's third child, inside the group for its kind.
  EXPECT_EQ(helmet.Parent()->Parent(), rig.Object().Children()[2].get());
}

}  // namespace
}  // namespace Game
