/*
 * Places labels over points of the world and checks where they end up on the screen and whether
 * they can be seen. Each label follows a place through its binder, gives way to other labels, to
 * the screen's edge and to HUD panels, and fades through its canvas group when no position is
 * left. Moving and fading take time, so most tests run 90 frames before they look. The last test
 * uses a binder without a label.
 */
#include "game/ui/look/world_label.h"

#include "engine/render/cameras/camera.h"
#include "game/ui/look/ui_binder_component.h"
#include "ui_fixture.h"

namespace Game {
namespace {

class WorldLabels : public UiFixture {
 protected:
  // A label of 100 by 20 that stands on what the camera sees at that point.
  Engine::GameObject& AddLabel(Engine::Vector2 point) {
    Engine::GameObject& place = Engine::Scenes::Active().Add("Place");
    // Ten units along the camera's ray, so the place projects back onto the given point.
    place.Transform.SetPosition(camera.ScreenToRay(point).At(10));
    Engine::GameObject& object = root.AddChild("Label");
    auto& label = object.Add<WorldLabel>();
    label.Binder = object.Add<UiBinderComponent>();
    label.Binder->targetObject = place;
    label.Group = object.Add<Engine::CanvasGroup>();
    // With its pivot at the bottom centre the label stands on its point: at {600, 300} it covers
    // 550 to 650 across and 300 to 320 up.
    label.Group->Rectangle().SetPivot(Engine::Anchor::bottom);
    label.Group->Rectangle().SetSize({100, 20});
    return object;
  }
  // Not compared with exactly 1, as the fade may still be closing in on it.
  static bool IsSeen(Engine::GameObject& label) { return label.Get<Engine::CanvasGroup>()->Alpha > 0.9f; }

  static Engine::Camera& AddCamera() {
    Engine::GameObject& eye = Engine::Scenes::Active().Add("Camera");
    eye.Tag = "MainCamera";
    return eye.Add<Engine::Camera>();
  }

  // Made before a test's body runs, since AddLabel needs its rays.
  Engine::Camera& camera = AddCamera();
};

TEST_F(WorldLabels, MoveApartAndIntoTheScreen) {
  Engine::GameObject &upper = AddLabel({620, 310}), &lower = AddLabel({600, 300}), &last = AddLabel({1270, 300});
  Frames(90);
  EXPECT_EQ(OnScreen(lower), (Engine::Rect{{550, 300}, {650, 320}}));
  // At its own point it would begin at 310 and overlap the lower label, which ends at 320; it is
  // lifted to 4 above that.
  EXPECT_EQ(OnScreen(upper), (Engine::Rect{{570, 324}, {670, 344}}));
  // Its point would put it at 1220 to 1320, so it is moved 52 to the left to show whole.
  EXPECT_EQ(OnScreen(last), (Engine::Rect{{1168, 300}, {1268, 320}}));
  EXPECT_TRUE(IsSeen(lower) && IsSeen(upper) && IsSeen(last));
}

TEST_F(WorldLabels, OfThoseAboveTheScreenOnlyTheLowestIsMovedIntoAPlace) {
  // The first two overlap across and compete for one place under the top edge; the third has room
  // beside them.
  Engine::GameObject &lower = AddLabel({600, 705}), &upper = AddLabel({640, 712}), &beside = AddLabel({900, 712});
  Frames(90);
  EXPECT_TRUE(IsSeen(lower) && IsSeen(beside));
  EXPECT_FALSE(IsSeen(upper));
}

TEST_F(WorldLabels, HangBelowTheirThingWhereTheyWouldCoverAnother) {
  const auto addThing = [this](Engine::GameObject& label) {
    Engine::GameObject& place = *label.Get<WorldLabel>()->Binder->targetObject;
    camera.Object().Transform.SetPosition({0, 0.1f, 0});  // it sees a little of the ground
    place.Add<StaysInSight>().Size = {0.5f, 0.5f};
  };
  // Both labels are placed before addThing moves the camera, as their points are worked out from
  // where it stands.
  Engine::GameObject &behind = AddLabel({620, 340}), &before = AddLabel({600, 280});
  for (Engine::GameObject* label : {&behind, &before}) addThing(*label);
  Frames(90);
  const auto areaOf = [](Engine::GameObject& label) {
    return *label.Get<WorldLabel>()->Binder->targetObject->Get<StaysInSight>()->ScreenArea();
  };
  EXPECT_GT(OnScreen(behind).Minimum.y, areaOf(behind).Maximum.y);
  // Above its own thing this label would cover the thing behind, so it hangs underneath.
  EXPECT_LT(OnScreen(before).Maximum.y, areaOf(before).Minimum.y);
}

TEST_F(WorldLabels, FadeBehindTheHudAndBeyondTheScreen) {
  Engine::GameObject& panel = AddBox(root, "Panel", {{0, 600}, {300, 720}});
  panel.Add<CoversWorldLabels>();
  // The first label would cover 270 to 370 and so reach 30 into the panel. The second has its
  // point itself off the screen, unlike one at 1270, which is moved in.
  Engine::GameObject &behind = AddLabel({320, 650}), &beyond = AddLabel({1290, 300});
  Frames(90);
  EXPECT_FALSE(IsSeen(behind));
  EXPECT_FALSE(IsSeen(beyond));

  // A panel that is fully transparent no longer counts as covering.
  panel.Add<Engine::CanvasGroup>().Alpha = 0;
  Frames(90);
  EXPECT_TRUE(IsSeen(behind));
}

TEST_F(WorldLabels, ThatNeverFadeLeaveTheScreenWithTheirPlace) {
  Engine::GameObject& timer = AddLabel({600, 900});
  // Without a group it cannot fade, so it must not be held at the edge but go out with its place.
  timer.Get<WorldLabel>()->Group = nullptr;
  Frames(90);
  EXPECT_GT(OnScreen(timer).Minimum.y, 720);
}

TEST_F(WorldLabels, WhatKeepsItsPlaceGoesWhileTheHudLiesOnIt) {
  Engine::GameObject &panel = AddBox(root, "Panel", {{0, 600}, {300, 720}}),
                     &timer = AddBox(root, "Timer", {{280, 640}, {400, 660}});
  auto& group = timer.Add<Engine::CanvasGroup>();
  // This part is neither moved nor faded: within one frame alpha and raycasts are switched
  // together, so a hidden timer takes no touches.
  timer.Add<HidesBehindHud>().Group = group;
  panel.Add<CoversWorldLabels>();
  Frames(1);
  EXPECT_FALSE(group.Alpha > 0 || group.TakesRaycasts);
  panel.SetActive(false);
  Frames(1);
  EXPECT_TRUE(group.Alpha == 1 && group.TakesRaycasts);
}

TEST_F(WorldLabels, ThatHaveEmptiedOutOfSightDoNotHideWhatComesNext) {
  Engine::GameObject& label = AddLabel({1290, 300});
  Frames(90);
  EXPECT_FALSE(IsSeen(label));
  // An empty label has nothing to hide, so it turns visible at once, and what fills it next does
  // not have to fade in first.
  Engine::RectTransform::Of(label).SetSize({0, 0});
  Frames(2);
  EXPECT_TRUE(IsSeen(label));
}

TEST_F(WorldLabels, WhatABinderKeepsInViewFollowsItsPlaceToTheEdgeOfTheScreen) {
  Engine::GameObject& place = Engine::Scenes::Active().Add("Place");
  place.Transform.SetPosition(camera.ScreenToRay({1270, -40}).At(10));
  Engine::GameObject& panel = root.AddChild("Panel");
  auto& binder = panel.Add<UiBinderComponent>();
  binder.targetObject = place;
  Engine::GameObject& buttons = panel.AddChild("Buttons");
  binder.KeptInView = {Engine::RectTransform::Of(buttons)};
  Engine::RectTransform::Of(buttons).SetSize({200, 60});
  Frames(2);
  // Unmoved the buttons would cover 1170 to 1370 and -70 to -10; they are pushed in until they are
  // whole and keep a margin of 28 below.
  EXPECT_EQ(OnScreen(buttons), (Engine::Rect{{1052, 28}, {1252, 88}}));

  buttons.SetActive(false);
  Frames(2);
  // Switched off, they are not kept in view and return to their place's own point.
  EXPECT_EQ(OnScreen(buttons), (Engine::Rect{{1170, -70}, {1370, -10}}));
}

}  // namespace
}  // namespace Game
