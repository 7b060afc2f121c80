/*
 * Tests what the action camera, the minimap camera and two scene components do as frames run. The
 * fixture puts the action view into the active scene. Most tests then fetch a component from the
 * main camera's object, set its target or fields, let frames pass and read the camera back. The
 * last two work on components they add to scene objects of their own.
 */
#include "content/lighting/lighting.h"
#include "engine/device/screen.h"
#include "engine/render/cameras/camera.h"
#include "fight_fixture.h"
#include "game/characters/controls/character_controls_component.h"
#include "game/characters/controls/character_input_component.h"
#include "game/hud/minimap/minimap_camera.h"
#include "game/presentation/cameras/camera_helpers.h"
#include "game/presentation/cameras/follow_character_component.h"
#include "game/presentation/cameras/indoor_room.h"
#include "game/presentation/cameras/top_down_camera_component.h"
#include "game/weapons/effects/camera_shake.h"

namespace Game {

class ActionCamera : public FightFixture {
 protected:
  ActionCamera() {
    Lighting::AddActionView(Engine::Scenes::Active());
    RunFrames(1);
  }

  // Get's result is dereferenced unchecked, so T must sit on the main camera's own object, which
  // the constructor has put in place.
  template <class T>
  static T& OfCamera() {
    return *Engine::Camera::Main()->Object().Get<T>();
  }
};

TEST_F(ActionCamera, FollowsThePlayerAndClosesInWhileHeRuns) {
  PlayerComponent& player = SpawnPlayer({6, 0, 3});
  OfCamera<TopDownCameraComponent>().ChangeTarget(&player.Object());
  RunFrames(1);
  EXPECT_NEAR(Engine::Camera::Main()->WorldToViewport(player.Position()).x, 0.5f, 0.01f);
  Engine::GameObject& exit = Engine::Scenes::Active().Add("Exit");
  exit.Transform.SetPosition({-12, 0, 3});
  player.TeleportCharacter(exit.Transform);
  // The teleport covers 18 units, from x 6 to x -12, and one frame must be enough to centre the
  // player again. A camera that glided after him would fail here.
  RunFrames(1);
  EXPECT_NEAR(Engine::Camera::Main()->WorldToViewport(player.Position()).x, 0.5f, 0.01f);

  player.Object().Get<CharacterInputComponent>()->SetEnabled(false);
  // The times add up, as each row starts from the view the last one left. 18 is midway between 20
  // and 16, so the first row catches the change while it is still going on.
  for (const auto& [runs, seconds, view] : {std::tuple(true, 0.4, 18), {true, 1, 16}, {false, 2, 20}}) {
    player.Controls->ToggleRun(runs);
    RunFor(seconds);
    EXPECT_NEAR(Engine::Camera::Main()->FieldOfView, view, 0.11f);
  }
}

TEST_F(ActionCamera, ShowsWhomABowReachesAlsoInATallWindow) {
  Engine::Screen::Set({.Width = 700, .Height = 1000});
  PlayerComponent& player = SpawnPlayer({6, 0, 3});
  OfCamera<TopDownCameraComponent>().ChangeTarget(&player.Object());
  RunFor(1);
  // Viewport x runs from 0 at the left edge to 1 at the right, so a point 8.5 to the player's
  // right must still be in the picture at 700 by 1000.
  EXPECT_LT(Engine::Camera::Main()->WorldToViewport(player.Position() + Engine::right * 8.5f).x, 1);
}

TEST_F(ActionCamera, ARoomIsSeenWholeWhereverThePlayerStandsInIt) {
  constexpr Engine::Vector3 middle{6, 0, 40};
  Engine::GameObject& house = Engine::Scenes::Active().Add("House");
  house.Transform.SetPosition(middle);
  house.Add<IndoorRoom>();
  PlayerComponent& player = SpawnPlayer({6, 0, 3});
  auto& map = *Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>("Cameras/Minimap")).Get<MinimapCamera>();
  // Read before the map is moved into the house, as the value to compare with inside and after
  // leaving.
  const float reachOutside = map.Reach;
  OfCamera<TopDownCameraComponent>().ChangeTarget(&player.Object());
  // The player stands at x 2, then x 10, yet the house's middle at x 6 has to stay in the centre
  // of the view. The map also reports that middle, not its own position, with world z as its
  // second coordinate.
  for (const float aside : {-4.f, 4.f}) {
    player.Object().Transform.SetPosition(middle + Engine::Vector3(aside, 0, 1));
    map.Object().Transform.SetPosition(player.Position());
    RunFor(3);
    EXPECT_NEAR(Engine::Camera::Main()->WorldToViewport(middle).x, 0.5f, 0.01f);
    EXPECT_EQ(map.Centre(), Engine::Vector2(middle.x, middle.z));
    EXPECT_LT(map.Reach, reachOutside);
  }
  map.Object().Transform.SetPosition({6, 0, 3});
  RunFrames(1);
  EXPECT_EQ(map.Centre(), Engine::Vector2(6, 3));
  EXPECT_EQ(map.Reach, reachOutside);
}

TEST_F(ActionCamera, AShakeFadesAndLeavesTheNoiseAsItWas) {
  const Engine::CameraNoise& noise = OfCamera<Engine::VirtualCamera>().Noise;
  const auto own = noise.Profile, other = std::make_shared<Engine::NoiseProfile>();
  auto& shaker = OfCamera<CameraShakerComponent>();
  // A fade of amplitude zero must not swap the profile.
  shaker.FadeShakeCamera(other, 2, /*amplitude=*/0, 5);
  EXPECT_EQ(noise.Profile, own);

  ShakeMainCamera(1, 15, 5);
  RunFor(0.48);
  // Amplitude and frequency fall evenly over the one second, so about halfway 7.5 of 15 and 2.5 of
  // 5 are left.
  EXPECT_NEAR(noise.AmplitudeGain, 7.5f, 0.01f);
  EXPECT_NEAR(noise.FrequencyGain, 2.5f, 0.01f);

  shaker.ShakeCamera(other, 0.1f, 3, 3);
  EXPECT_EQ(noise.Profile, other);
  RunFor(0.2);
  // At about 0.7 s the first shake is down to 15 * 0.3 = 4.5. The second lasted 0.1 s and has
  // neither stopped nor restarted it.
  EXPECT_NEAR(noise.AmplitudeGain, 4.5f, 0.01f);  // the first goes on
  RunFor(0.4);
  EXPECT_EQ(noise.AmplitudeGain, 0);
  EXPECT_EQ(noise.Profile, own);
}

TEST_F(ActionCamera, StepsBackAsTwoThingsPart) {
  Engine::GameObject& scene = Engine::Scenes::Active().Add("Duel");
  auto& framing = scene.Add<CameraDistanceInterpolationComponent>();
  framing.camera = OfCamera<Engine::VirtualCamera>();
  framing.SetOrigin(&scene);
  framing.SetTarget(&scene.AddChild("Other"));
  framing.MinProximityData = {2, 20};
  // Each pair is a separation and the camera distance for it, with linear steps between and
  // clamping outside. At 3 apart, (3 - 2) / (6 - 2) = 0.25 of the way from 20 to 40 gives 25. In
  // the last row both separations are 2, and the empty span must yield the nearer distance, 20,
  // instead of dividing by zero.
  for (const auto& [most, apart, distance] : {std::tuple(6.f, 1, 20), {6, 3, 25}, {6, 9, 40}, {2, 9, 20}}) {
    framing.MaxProximityData = {most, 40};
    framing.target->Transform.SetPosition({apart, 0, 0});
    RunFrames(1);
    EXPECT_FLOAT_EQ(framing.camera->CameraDistance, distance);
  }
}

TEST_F(ActionCamera, AMarkSlidesAlongItsExitWhileThePlayerIsNear) {
  Engine::GameObject& exit = AddWall({0, 0, 10}, {30, 1, 2});
  auto& slider = exit.Add<FollowCharacterComponent>();
  slider.reference = exit.Get<Engine::BoxCollider>();
  slider.followerObject = exit.AddChild("Mark");
  slider.Player = SpawnDummy({4, 0, 5});
  // The player at (4, 0, 5) is 5 from the mark at (4, 0, 10), so a reach of 4 hides it and 6 shows
  // it. Its position is kept up to date even while it is hidden.
  for (const float reach : {4.f, 6.f}) {
    slider.distanceToshow = reach;
    RunFrames(1);
    EXPECT_EQ(slider.followerObject->Transform.Position(), Engine::Vector3(slider.Player->Position().x, 0, 10));
    EXPECT_EQ(slider.followerObject->IsActive(), reach > 5);
  }
}

}  // namespace Game
