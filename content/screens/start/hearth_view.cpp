/*
 * Builds the evening camp seen behind the start screens: ground, props, people, forest, light and
 * camera. AddHearthView lays out the ground first, because the forest asks it for the path, then
 * puts everything on the landscape and builds the ground last. Points on the ground are pairs of
 * east and north, and the two shots share one camp but differ in camera and in the survivor's
 * dress. Fixed seeds keep the scene the same from run to run.
 */
#include "content/screens/start/hearth_view.h"

#include "content/figures/figure.h"
#include "content/figures/visuals.h"
#include "content/kit/model.h"
#include "content/kit/scenery/fire.h"
#include "content/kit/scenery/landscape.h"
#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "engine/base/colors.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/lights/light.h"
#include "game/weapons/gear/player_gear_combiner_component.h"

namespace Game {
namespace {

using Engine::Vector2;
using Engine::Vector3;

// The fire burns at the origin, and the camera looks north.
Kit::Ground CampGround() {
  // The outer corners span 38 units from west to east and 19.2 from south to north. The path below
  // runs through the fire at {0, 0} and on to the north.
  Kit::Ground ground(Kit::forest, {{-19, -6.4f}, {19, 12.8f}}, {{-6.5f, -4}, {6.5f, 4.5f}}, /*seed=*/3);
  ground.AddYard({0, 0}, 2.3f);
  ground.AddPath({{-4.2f, 2.4f}, {-2, 0.8f}, {0, 0}, {2.5f, 2}, {3.4f, 6}, {1.5f, 11}}, 1.4f);
  ground.AddPond({5.2f, -2.6f}, {8.5f, -1.2f}, 1.7f);
  return ground;
}

void PutCamp(Kit::Landscape& land) {
  land.PutCampfire({0, 0});
  land.Put("Cabin", {-5.4f, 4.4f}, {.Heading = 150});
  land.Put("Woodpile", {-7.2f, 1.2f}, {.Heading = 130});
  land.Put("Barrel", {-2.5f, 4.6f});
  land.Put("Barrel", {-1.9f, 5.2f}, {.Scale = 0.85f});
  land.Put("Log", {-1.9f, -0.7f}, {.Heading = 70});
  land.Put("Stump", {-4.4f, -2.2f});
  land.Put("Mushrooms", {-3.8f, -2.6f});
  land.Put("LampPost", {4.6f, 3.6f}, {.Heading = 180});
  land.Put("Chest", {0.2f, 4.6f}, {.Heading = 190});
  land.Put("Boulder", {7.4f, 2.2f});
  land.Put("Rock", {6.2f, 1.2f});
  land.Put("BerryBush", {-6.6f, -2.4f});
  land.Put("Bush", {6.4f, 4.8f});
  land.PutFence({-2.6f, 6.2f}, {1.8f, 6});
  land.PutFence({4.8f, 5.8f}, {8.4f, 5});
}

// A point's second number becomes the depth, not the height: {3.2, 7.6} stands at x 3.2, y 0, z
// 7.6. The heading turns the figure about the upright axis, in degrees.
Engine::GameObject& PutFigure(Engine::GameObject& root, std::string_view name, Vector2 point, float heading) {
  Engine::GameObject& figure = Kit::AddPart(root, std::string(name), {{point.x, 0, point.y}, {0, heading, 0}});
  Figures::AddFigure(figure, name);
  return figure;
}

// The stillfolk keep away from a burning fire.
void PutPeople(Engine::GameObject& root, HearthShot shot) {
  Engine::GameObject& survivor = PutFigure(root, "Drovask", {1.8f, 0.4f}, 232);
  Figures::PutInHand(survivor, "Axe");
  // Only the close shot gives the survivor the component that combines gear; in the wide shot the
  // figure keeps its plain look.
  if (shot == HearthShot::Close) Figures::Dress<PlayerGearCombinerComponent>(survivor);
  PutFigure(root, "Tobb", {-1.5f, 1.5f}, 145);
  PutFigure(root, "Stillwalker", {3.2f, 7.6f}, 195);
}

// Rows of trees that grow taller towards the back: the title stands before them.
void PutForest(Kit::Landscape& land, const Kit::Ground& ground) {
  // The trees share this one sequence, so an extra draw anywhere in the loop moves the trees that
  // come after it.
  Engine::Random random(11);
  // Five rows: 8.5, 11.4, 14.3, 17.2 and 20.1.
  for (float north = 8.5f; north < 21; north += 2.9f) {
    // The first row reaches about 16.3 units to each side, the last about 23.5, since the view
    // widens with distance.
    const float reach = 11 + 0.62f * north;  // beyond the edges of the widest displays
    for (float east = -reach; east < reach; east += 2.3f + north / 30) {
      const Vector2 point{east + random.Fraction(-0.8f, 0.8f), north + random.Fraction(-0.9f, 0.9f)};
      // Tested after the shift by chance, so it is the tree's real place that keeps clear of the
      // path.
      if (ground.DistanceToPath(point) < 0.7f) continue;
      // Just the first row lies below 10, so it alone mixes in the lighter pines. Scales run from
      // about 0.96 to 1.21 there and from about 1.25 to 1.5 in the last row.
      land.Put(north < 10 && random.Fraction() < 0.5 ? "Pine" : "DarkPine", point,
               {.Scale = random.Fraction(0.75f, 1) + north / 40});
    }
  }
  // Single trees set by hand frame the camp at its sides, where the rows do not reach.
  land.Put("AutumnTree", {8.8f, 6.6f}, {.Scale = 1.15f});
  land.Put("LeafyTree", {-10, 5.6f}, {.Scale = 1.1f});
  land.Put("DarkPine", {15, 3.4f}, {.Scale = 1.2f});
  land.Put("Pine", {-9.6f, 2});
  land.Put("Pine", {10.2f, 2.6f}, {.Scale = 1.1f});
}

Engine::Atmosphere Dusk() {
  // The wide camera is about 17.5 units from the fire, just short of where the fog starts. The
  // last row of trees lies some 36 units off, where the fog is full.
  return {.SkyLight = {0.13f, 0.2f, 0.42f},
          .GroundLight = {0.1f, 0.1f, 0.16f},
          .Fog = Engine::Rgb(0x1F3A58, 0.88f),
          .FogStart = 18,
          .FogEnd = 36,
          .Vignette = {0.36f, 0.45f, 0.62f, 1}};
}

void AddLowSun(Engine::GameObject& root) {
  auto& sun = *Kit::AddSun(root).Get<Engine::Light>();
  // Replaces the direction that AddSun gave; the strong red and weak blue below make it evening
  // light.
  sun.Object().Transform.SetLocalRotation(Engine::FromAngles({26, 62, 0}));
  sun.Color = {1, 0.58f, 0.3f};
  sun.Intensity = 1.05f;
}

void AddSwayingCamera(Engine::GameObject& root, Vector3 position, Vector3 target) {
  Engine::GameObject& eye = root.AddChild("SplashCamera");
  eye.Tag = "MainCamera";
  // The position comes first, because LookAt works out the direction from where the camera stands.
  eye.Transform.SetPosition(position);
  eye.Transform.LookAt(target);
  auto& camera = eye.Add<Engine::Camera>();
  camera.OwnAtmosphere = Dusk();
  camera.Background = Engine::Rgb(0x1F3A58);

  // One loop takes 28 seconds: at rest, aside at 7, at rest at 14, aside the other way at 21, and
  // back. The empty name means the animated object itself.
  const Engine::Pose aside = Engine::Pose().Move("", {0.45f, 0, 0}).Turn("", {0, -1.3f, 0});
  auto controller = std::make_shared<Engine::AnimatorController>();
  controller->AddLayer("Sway").AddState(
      "Sway", Engine::AnimationClip::Loop("Sway", 28).Key(0, {}).Key(7, aside).Key(14, {}).Key(21, aside.Mirrored()));
  eye.Add<Engine::Animator>().SetController(controller);
}

}  // namespace

void AddHearthView(Engine::GameObject& root, HearthShot shot) {
  Kit::Ground ground = CampGround();
  Kit::Landscape land(root, ground);
  PutCamp(land);
  PutForest(land, ground);
  // Strewing follows the camp and the forest, so the things with a fixed place are put down first.
  land.Strew();
  ground.Build(root);
  PutPeople(root, shot);
  Kit::AddFireflies(root, {0, 1.2f, 2}, {16, 10});
  AddLowSun(root);

  if (shot == HearthShot::Wide) return AddSwayingCamera(root, {0, 7, -16}, {0, 1.5f, 0.5f});
  AddSwayingCamera(root, {-1.6f, 4.4f, -10.5f}, {2.5f, 1.2f, 0.4f});
}

}  // namespace Game
