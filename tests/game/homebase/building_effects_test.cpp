/*
 * Checks which effect a building shows while it works, when it is ready and when its product is
 * revealed, and that the effects are reused from one round to the next. The fixture gives one
 * building four empty templates, and the tests tell them apart by the names of the active objects
 * below its effects object.
 */
#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/scene/frame_loop.h"
#include "game/homebase/buildings/building_component.h"

namespace Game {
namespace {

class BuildingEffects : public testing::Test {
 protected:
  BuildingEffects() {
    const auto effect = [](const char* name) { return Engine::Template::Unlisted(name, [](Engine::GameObject&) {}); };
    building_.InUseGameObject = building_.Object().AddChild("Effects");
    building_.VFX_InUseStart = effect("Start");
    building_.VFX_BuildingInUse = effect("Loop");
    building_.VFX_InUseReady = effect("Ready");
    building_.VFX_InUseReveal = effect("Reveal");
  }
  // Six frames of 0.2 make 1.2 seconds. An object's own switch is read, not that of its parents,
  // so the answer also holds while the building itself is inactive.
  std::string ShownAfterASecond() const {
    for (int frame = 0; frame < 6; ++frame) Engine::FrameLoop::Step(0.2);
    std::vector<std::string> names;
    for (const auto& effect : building_.InUseGameObject->Children()) {
      if (effect->IsActiveSelf()) names.push_back(effect->Name);
    }
    return Engine::Join(names, " ");
  }

  BuildingComponent& building_ = Engine::Scenes::Active().Add("Furnace").Add<BuildingComponent>();
};

TEST_F(BuildingEffects, FollowTheWorkAndAreMadeOnce) {
  for (int round = 0; round < 2; ++round) {
    building_.StartBuildingInActionVFX();
    EXPECT_EQ(ShownAfterASecond(), "Loop");
    building_.PlayReadyVFX();
    EXPECT_EQ(ShownAfterASecond(), "Ready");
    building_.PlayRevealInUseVFX();
    EXPECT_EQ(ShownAfterASecond(), "Reveal");
  }
  // One object for each of the four templates after two rounds; making them anew each time would
  // leave more.
  EXPECT_EQ(building_.InUseGameObject->Children().size(), 4);
}

TEST_F(BuildingEffects, WorkThatEndsAtOnceLeavesNoLoopAndWorkBegunUnseenGetsOne) {
  building_.StartBuildingInActionVFX();
  building_.PlayReadyVFX();
  EXPECT_EQ(ShownAfterASecond(), "Ready");
  building_.Object().SetActive(false);
  building_.StartBuildingInActionVFX();
  EXPECT_EQ(ShownAfterASecond(), "Loop");
}

}  // namespace
}  // namespace Game
