// What the published pictures show: ./play --headless --size 800x450 --scene PosterWatch, with a script that takes one.
#include "content/figures/figure.h"
#include "content/kit/model.h"
#include "content/kit/scenery/fire.h"
#include "content/kit/scenery/landscape.h"
#include "content/screens/start/hearth_view.h"
#include "engine/animation/animator.h"
#include "engine/base/colors.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/lights/light.h"
#include "engine/scene/scene.h"

namespace Game::TestScenes {
namespace {

using Engine::GameObject;
using Engine::Vector2;
using Engine::Vector3;

// Makes the main camera of a poster, with an atmosphere that belongs to this camera alone.
void AddPosterCamera(GameObject& root, Vector3 position, Vector3 target, const Engine::Atmosphere& air) {
  GameObject& eye = root.AddChild("Camera");
  eye.Tag = "MainCamera";
  // The position comes first, because LookAt works out the direction from where the camera stands.
  eye.Transform.SetPosition(position);
  eye.Transform.LookAt(target);
  auto& camera = eye.Add<Engine::Camera>();
  camera.OwnAtmosphere = air;
  // The background takes the fog's colour, so distant trees fade into it without an edge. The
  // fog's own alpha is below 1 in these posters, so it is raised to full here.
  camera.Background = Engine::WithAlpha(air.Fog, 1);
}

// Starts from the usual sun and replaces its direction, colour and strength. The same light thus
// serves as a cold blue night for PosterWatch and as a low evening sun, 14 degrees up, for
// PosterSeasonEnd.
void ShineOn(GameObject& root, Vector3 angles, Engine::Color color, float intensity) {
  auto& light = *Kit::AddSun(root).Get<Engine::Light>();
  light.Object().Transform.SetLocalRotation(Engine::FromAngles(angles));
  light.Color = color;
  light.Intensity = intensity;
}

// Rows that grow taller towards the back, so that no horizon shows.
void PlantBackdrop(Kit::Landscape& land, const Kit::Ground& ground, const std::function<const char*(Vector2)>& treeAt) {
  // The fixed seed makes the same wood each time, so a poster can be taken again after a change
  // elsewhere in it.
  Engine::Random random(7);
  for (float north = 7; north < 20; north += 2.6f) {
    for (float east = -22; east < 22; east += 2.3f) {
      // The shifts of up to 0.8 and 0.9 stay under half the spacing of 2.3 and 2.6, so neighbours
      // never change places and the grid is hidden without leaving large holes.
      const Vector2 point{east + random.Fraction(-0.8f, 0.8f), north + random.Fraction(-0.9f, 0.9f)};
      // Keeps the path open. A skipped tree also skips its draw for the scale below, so moving a
      // path changes the trees planted after it as well.
      if (ground.DistanceToPath(point) > 0.8f) {
        // The row's distance adds to the size: at 7 north the scale lies between about 0.96 and
        // 1.21, at 17.4 between about 1.19 and 1.44.
        land.Put(treeAt(point), point, {.Scale = random.Fraction(0.8f, 1.05f) + north / 45});
      }
    }
  }
}

// The point is on the ground plan: its y becomes the z of the world, and the height is 0.
Engine::Animator& Stand(GameObject& root, std::string_view name, Vector2 point, float heading) {
  return Figures::AddFigure(Kit::AddPart(root, std::string(name), {{point.x, 0, point.y}, {0, heading, 0}}), name);
}

const Engine::SceneContent hearthPoster("PosterHearth", [](Engine::Scene& scene) {
  AddHearthView(scene.Add("View"), HearthShot::Wide);
});

// Three come out of the wood, and one waits for them by his fire.
const Engine::SceneContent watchPoster("PosterWatch", [](Engine::Scene& scene) {
  GameObject& root = scene.Add("View");
  Kit::Ground ground(Kit::forest, {{-19, -6.4f}, {19, 19.2f}}, {{-9, -5}, {9, 5}}, /*seed=*/5);
  // Laid before the backdrop is planted, since PlantBackdrop asks the ground how far each tree is
  // from the path. It runs from the front to the back edge, and the walkers come along it.
  ground.AddPath({{-3, -6}, {-1.6f, 0}, {2, 3}, {3.4f, 7}, {2.6f, 19}}, 2);
  Kit::Landscape land(root, ground);
  land.PutCampfire({-3.4f, -0.6f});
  land.Put("Log", {-5.2f, -1.2f}, {.Heading = 70});
  // Without names the values are the scale and then the heading.
  land.Put("Gravestone", {6.2f, 1.6f}, {1.2f, 190});
  land.Put("Gravestone", {7.6f, 2.6f}, {1.1f, 170});
  land.Put("SpikedBarrier", {-4.6f, 3.6f}, {.Heading = 190});
  land.Put("SpikedBarrier", {-7.4f, 3}, {.Heading = 170});
  land.Put("DeadTree", {8.8f, 4.6f});
  land.Put("Boulder", {6.4f, -2.4f});
  // The choice goes by the shifted point, not by the row. The first row is all Pine, but in the
  // row at 9.6 a tree may land at 8.7 or at 10.5, so the two kinds mix there.
  PlantBackdrop(land, ground, [](Vector2 point) { return point.y < 9 ? "Pine" : "DarkPine"; });
  land.Strew();
  ground.Build(root);

  // His heading of 40 and their 215 are nearly opposite, so he and the walkers face each other.
  Figures::PutInHand(Stand(root, "Drovask", {-1.5f, -1.5f}, 40).Object(), "Axe");
  // The first element names its type so that the list's type can be deduced; with bare braces
  // throughout, the loop wouldn't compile.
  for (const Vector2 point : {Vector2{1.6f, 1.6f}, {4, 2.6f}, {2.9f, 5.4f}}) {
    Engine::Animator& walker = Stand(root, "Stillwalker", point, 215);
    // Both parameters are set so that the picture catches them in mid-stride instead of standing.
    walker.SetBool("Walking", true);
    walker.SetFloat("RelativeForwardSpeed", 1);
  }
  Kit::AddFireflies(root, {0, 1.2f, 2}, {18, 10});
  ShineOn(root, {40, -50, 0}, {0.14f, 0.42f, 1}, 1.3f);
  // The fog starts at 13, just beyond Drovask, who is about 11.5 from the camera. The walkers at
  // the back and the whole wood lie in it, and the last rows nearly vanish before 32.
  AddPosterCamera(root, {0.4f, 5.4f, -11.5f}, {0.5f, 1.2f, 1},
                  {.AmbientLight = {0.3f, 0.5f, 1},
                   .FillLight = {0.8f, 0.7f, 0.6f},
                   .Fog = Engine::Rgb(0x183058, 0.85f),
                   .FogStart = 13,
                   .FogEnd = 32,
                   .Vignette = {0.4f, 0.5f, 0.68f, 1}});
});

// The green circle and the white one, each in its own land.
void RaiseArms(GameObject& root, const std::string& faction, const std::string& charge, Vector2 point, float lean) {
  // 180 turns the arms towards the camera, and the lean then turns them a little to one side. The
  // callers pass 14 and -14, so the two mirror each other.
  GameObject& arms = Kit::AddPart(root, "Arms", {{point.x, 1.9f, point.y}, {8, 180 + lean, 0}, 0.8f});
  Kit::Place(arms, "Arms_" + faction, {}, "Figure");
  // Squeezed to 0.162 in depth against 0.54 in width and height, a whole tree becomes a relief on
  // the shield. The 0.8 of the arms applies on top of that.
  Kit::Place(arms, charge, {{0, -1.05f, 0.5f}, {}, Vector3(1, 1, 0.3f) * 0.54f});
}

// Builds the land that three posters share and returns its root. Figures, light and camera are
// left to the caller, so a change here shows in all three pictures.
GameObject& AddCircles(Engine::Scene& scene) {
  constexpr Kit::Paint snow = 0xECF2FC;
  GameObject& root = scene.Add("View");
  Kit::Ground ground(Kit::forest, {{-19, -6.4f}, {19, 19.2f}}, {{-10, -5}, {10, 5}}, /*seed=*/9);
  // Snow covers the side of positive x. The tree choice below splits at x 0, and the two have to
  // agree.
  ground.Crust({11, -8}, {11, 20}, 11, snow);
  Kit::Landscape land(root, ground);
  land.PutCampfire({0, -1});
  land.Put("BuildingHeadquarters_3", {-7.2f, 3.4f}, {0.8f, 160});
  land.Put("BuildingHeadquarters_2", {7.2f, 3.4f}, {0.8f, 200});
  land.Put("AutumnTree", {-9.8f, -0.6f});
  land.Put("BerryBush", {-6.4f, -2.6f});
  land.Put("SnowPine", {9.6f, -0.4f});
  land.Put("SnowBoulder", {6.6f, -2.6f});
  // The side is decided before the distance, so the snowy half has one kind of tree and the green
  // half changes kind at 9.
  PlantBackdrop(land, ground, [](Vector2 point) {
    if (point.x > 0) return "SnowPine";
    return point.y < 9 ? "LeafyTree" : "Pine";
  });
  land.Strew();
  ground.Build(root);
  RaiseArms(root, "forest", "AutumnTree", {-3.1f, 0.6f}, 14);
  RaiseArms(root, "tundra", "SnowPine", {3.1f, 0.6f}, -14);
  return root;
}

const Engine::SceneContent circlesPoster("PosterCircles", [](Engine::Scene& scene) {
  GameObject& root = AddCircles(scene);
  Stand(root, "Maren", {-1.5f, 0.4f}, 165);
  Stand(root, "Ivo", {1.5f, 0.4f}, 195);
  Kit::AddSun(root);
  AddPosterCamera(root, {0, 4.8f, -11.5f}, {0, 1.5f, 0.5f}, {.Fog = Engine::Rgb(0x9CC4DC, 0.6f), .FogEnd = 40});
});

// The last evening of a season: they sit together, whoever has won.
const Engine::SceneContent seasonEndPoster("PosterSeasonEnd", [](Engine::Scene& scene) {
  GameObject& root = AddCircles(scene);
  // Headings of 105 and 255 turn these two towards each other across the campfire at (0, -1),
  // while Tobb behind it looks out at the viewer.
  Stand(root, "Maren", {-1.9f, -0.5f}, 105);
  Stand(root, "Ivo", {1.9f, -0.5f}, 255);
  Stand(root, "Tobb", {0.2f, 1.2f}, 185);
  Kit::AddFireflies(root, {0, 1.4f, 1}, {18, 8});
  ShineOn(root, {14, 62, 0}, {1, 0.42f, 0.2f}, 1.5f);
  AddPosterCamera(root, {-3.4f, 3, -9.4f}, {0.2f, 1.3f, 0.4f},
                  {.AmbientLight = {0.62f, 0.44f, 0.8f},
                   .FillLight = {0.9f, 0.6f, 0.5f},
                   .Fog = Engine::Rgb(0x6A3C5E, 0.8f),
                   .FogStart = 12,
                   .FogEnd = 34,
                   .Vignette = {0.4f, 0.3f, 0.5f, 1}});
});

// What the news shows of a new one.
const Engine::SceneContent seasonNewsPoster("PosterSeasonNews", [](Engine::Scene& scene) {
  GameObject& root = AddCircles(scene);
  Stand(root, "Drovask", {3, -2}, 195);
  Stand(root, "Runa", {4.7f, -2.5f}, 205);
  Kit::AddSun(root);
  // The camera stands to the right and aims at x 3.2, so the snowy land and the two figures on it
  // fill the picture.
  AddPosterCamera(root, {5.4f, 2.8f, -10}, {3.2f, 1.7f, 0.6f}, {.Fog = Engine::Rgb(0x9CC4DC, 0.6f), .FogEnd = 40});
});

}  // namespace
}  // namespace Game::TestScenes
