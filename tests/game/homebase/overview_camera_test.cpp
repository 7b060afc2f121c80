/*
 * Feeds touches, mouse, wheel and keys to the homebase camera, or queues moves for it, then steps
 * frames and checks where its eye has come to. Two kinds of check recur: the eye's world position
 * against the limits from GetDimension(), and a ground point's place on the screen against the
 * pointer. SendTo() queues moves and counts their ends in arrivals_, which shows the tests when
 * one move has made way for the next.
 */
#include "base_fixture.h"

namespace Game {
namespace {

using Engine::InputFeed;

class OverviewCamera : public BaseFixture {
 protected:
  Vector3 Eye() const { return camera_->VCam().Object().Transform.Position(); }
  // The fingers start at x 600 and 700, and each goes outwards by half of pixels. Spread(100) puts
  // them at 550 and 750, a gap of 200, while Spread(0) restores the first gap of 100.
  static void Spread(float pixels) {
    InputFeed::MoveTouch(0, {600 - pixels / 2, 360});
    InputFeed::MoveTouch(1, {700 + pixels / 2, 360});
    Frames(2);
  }
  void SendTo(Engine::GameObject* target, bool follow = false) {
    camera_->StartMoveToObjectTask(
        "Move", target, {0, 30, -30}, Engine::noRotation, 1, [this] { ++arrivals_; }, CameraRotationMethod::applyOnEnd,
        follow);
  }
  static Engine::GameObject& Post(Vector3 position) {
    Engine::GameObject& post = Engine::Scenes::Active().Add("Post");
    post.Transform.SetPosition(position);
    return post;
  }

  int arrivals_ = 0;
};

TEST_F(OverviewCamera, KeepsTheGroundUnderTheFingerAlsoInSlowFramesUpToItsLimit) {
  const Vector3 ground{3, 0, 2};
  InputFeed::BeginTouch(0, OnScreen(ground));
  Frames(1);
  InputFeed::MoveTouch(0, {500, 300});
  for (int frame = 0; frame < 6; ++frame) Engine::FrameLoop::Step(0.2);
  EXPECT_LT(glm::distance(OnScreen(ground), {500, 300}), 2);

  // Dragging left sends the eye right, so a finger at the screen's edge drives it to max.x, where
  // it has to stop exactly.
  InputFeed::MoveTouch(0, {0, 300});
  Frames(30);
  EXPECT_EQ(Eye().x, camera_->GetDimension().max.x);
}

TEST_F(OverviewCamera, APinchZoomsSpringsBackAndGoesOnAsADrag) {
  const Vector3 start = Eye();
  const float lowest = camera_->GetDimension().min.y;
  InputFeed::BeginTouch(0, {600, 360});
  InputFeed::BeginTouch(1, {700, 360});
  Frames(2);
  Spread(100);
  EXPECT_LT(Eye().y, start.y - 3);
  Spread(0);
  EXPECT_LT(glm::distance(Eye(), start), 1e-3f);

  for (float pixels = 300; pixels < 500; pixels += 5) Spread(pixels);
  // The gap has grown to 595 pixels. While the fingers are down the eye may hang below its limit,
  // by ZoomElasticity at most, and it springs back once they are lifted.
  EXPECT_LT(Eye().y, lowest - 0.5f);
  EXPECT_GE(Eye().y, lowest - camera_->ZoomElasticity);
  InputFeed::EndTouch(0);
  InputFeed::EndTouch(1);
  Frames(30);
  EXPECT_NEAR(Eye().y, lowest, 0.11f);

  for (const int staying : {0, 1}) {
    InputFeed::BeginTouch(0, {600, 360});
    InputFeed::BeginTouch(1, {700, 360});
    Frames(2);
    // Either finger may be the one that stays, so the other, 1 - staying, is lifted and the rest
    // of the pinch has to work as a drag.
    InputFeed::EndTouch(1 - staying);
    Frames(2);
    const float before = Eye().x;
    InputFeed::MoveTouch(staying, {400, 360});
    Frames(20);
    EXPECT_GT(Eye().x, before + 2) << staying;
    InputFeed::EndTouch(staying);
    Frames(2);
  }
}

TEST_F(OverviewCamera, TheWheelZoomsTowardsThePointerUpToItsLimit) {
  InputFeed::SetPlatform(Engine::PlatformKind::Desktop);
  const Vector3 ground{6, 0, 3};
  const Vector2 pointer = OnScreen(ground);
  InputFeed::MoveMouse(pointer);
  InputFeed::TurnWheel({0, 20});
  Frames(60);
  EXPECT_NEAR(Eye().y, camera_->GetDimension().min.y, 1e-3f);
  EXPECT_LT(glm::distance(OnScreen(ground), pointer), 2);
}

TEST_F(OverviewCamera, NoKeyOfAPlayersFreezesIt) {
  InputFeed::SetKey(Engine::KeyCode::G, true);
  Frames(1);
  InputFeed::SetKey(Engine::KeyCode::G, false);
  const Vector3 start = Eye();
  InputFeed::BeginTouch(0, {640, 360});
  Frames(1);
  InputFeed::MoveTouch(0, {500, 360});
  Frames(5);
  EXPECT_NE(Eye(), start);
}

TEST_F(OverviewCamera, MovesRunOneAfterTheOther) {
  Engine::GameObject& walker = Post({5, 0, 5});
  SendTo(&walker, /*follow=*/true);
  SendTo(&Post({-5, 0, 0}));
  Frames(100);
  walker.Transform.SetPosition({6, 0, 5});
  Frames(1);
  // The walker's new place plus the offset in SendTo(): (6, 0, 5) + (0, 30, -30). The second move
  // is still waiting, because the first follows its target until StopFollowingTarget().
  EXPECT_EQ(Eye(), Vector3(6, 30, -25));

  camera_->StopFollowingTarget();
  Frames(30);
  EXPECT_EQ(arrivals_, 1);
  Frames(50);
  EXPECT_EQ(arrivals_, 2);
  EXPECT_EQ(Eye(), Vector3(-5, 30, -30));
}

TEST_F(OverviewCamera, NoMoveHoldsUpTheScheduler) {
  // Destroying the camera has to come last, since each round begins by calling camera_.
  const std::function<void(Engine::GameObject&)> mishaps[] = {
      [](Engine::GameObject& target) { Engine::Destroy(target); },
      [this](Engine::GameObject&) { camera_->ToggleActivation(false); },
      [this](Engine::GameObject&) { camera_->Object().SetActive(false); },
      [this](Engine::GameObject&) { Engine::Destroy(camera_->Object()); }};
  for (const auto& mishap : mishaps) {
    camera_->Object().SetActive(true);
    camera_->ToggleActivation(true);
    Engine::GameObject& target = Post({5, 0, 5});
    SendTo(&target, /*follow=*/true);
    SendTo(nullptr);
    Frames(30);
    mishap(target);
    Frames(30);
    EXPECT_EQ(global_->Get<TaskManagerComponent>()->Mode, TaskMode::idle) << &mishap - mishaps;
  }
}

}  // namespace
}  // namespace Game
