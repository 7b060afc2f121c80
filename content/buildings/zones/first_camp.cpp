#include "content/buildings/zones/first_camp.h"

#include "content/buildings/neighbours.h"
#include "content/buildings/parts/parts.h"
#include "content/buildings/zones/undergrowth.h"
#include "content/kit/model.h"
#include "content/kit/scenery/fire.h"

namespace Game::Buildings {

using Engine::GameObject;

// Two posts with a line between them, and what was worn yesterday.
static const Kit::Model washingLineModel("WashingLine", [](Shape& shape) {
  constexpr float reach = 1.5f;
  shape.BothSides([&] {
    shape.Rod({reach, -0.1, 0}, {reach + 0.06f, 2, 0}, 0.07, Palette::bark, {.Sides = 5, .Cut = Palette::cutWood});
  });
  shape.Limb({{-reach, 1.85, 0}, {-0.5, 1.74, 0}, {0.5, 1.74, 0}, {reach, 1.85, 0}}, 0.02, Palette::hemp, {.Sides = 3});
  const auto hang = [&](float along, Engine::Vector2 size, Paint cloth) {
    shape.Box({along, 1.76f - size.y / 2, 0.02}, {size.x, size.y, 0.05}, cloth, {.Turn = {shape.Random(4, 12), 0, 0}});
  };
  hang(-0.95f, {0.74, 1.2}, Palette::fur);
  hang(-0.1f, {0.68, 0.9}, Palette::blueCloth);
  hang(0.38f, {0.18, 0.7}, Palette::redCloth);
  hang(0.62f, {0.18, 0.7}, Palette::redCloth);
  hang(1.08f, {0.46, 1.05}, Palette::amberCloth);
});

static const Kit::Model choppingBlockModel("ChoppingBlock", [](Shape& shape) {
  shape.Rod({0, -0.05, 0}, {0, 0.5, 0}, 0.42, Palette::bark, {.Tip = 0.38, .Sides = 9, .Cut = Palette::cutWood});
  shape.At({{0.05, 0.5, 0}, {0, 35, -28}}, [&] {
    shape.Rod({0, 0, 0}, {0, 0.95, 0}, 0.045, Palette::paleWood, {.Sides = 5});
    shape.Box({0.1, 0.05, 0}, {0.34, 0.24, 0.07}, Palette::steel, {.Bevel = 0.02});
  });
  for (const Vector3 foot : {Vector3{0.75, 0.1, 0.3}, {-0.6, 0.1, 0.55}, {0.5, 0.1, -0.6}, {-0.75, 0.1, -0.2}}) {
    const Vector3 along{shape.Random(-0.2, 0.2), 0, 0.24};
    shape.Rod(foot - along, foot + along, 0.11, Palette::cutWood, {.Sides = 4, .Cut = Palette::cutWood});
  }
});

// It leans back, towards whoever looks down on it.
static void DrawDryingHide(Shape& shape, Paint hide) {
  shape.At({.Turn = {-32, 0, 0}}, [&] {
    shape.BothSides([&] { shape.Rod({0.78, 0, 0}, {0.78, 1.9, 0}, 0.06, Palette::bark, {.Sides = 5}); });
    for (const float height : {0.2f, 1.75f}) {
      shape.Rod({-0.95, height, 0}, {0.95, height, 0}, 0.05, Palette::wood, {.Sides = 5});
    }

    const std::vector<Engine::Vector2> outline{{-0.66, 0.7}, {0.66, 0.7},    {0.56, 0}, {0.64, -0.68},
                                               {0, -0.6},    {-0.64, -0.68}, {-0.56, 0}};
    shape.At({{0, 0.97, 0.03}}, [&] { shape.Plate(outline, hide, {.Thickness = 0.05, .Edge = hide.Times(0.7)}); });
  });
  shape.Rod({0, 1.5, -0.95}, {0, 0, -1.5}, 0.05, Palette::wood, {.Sides = 4});
}

static const Kit::Model hideFramesModel("HideFrames", [](Shape& shape) {
  shape.At({{-1.05, 0, 0.1}, {0, 10, 0}}, [&] { DrawDryingHide(shape, Palette::hide); });
  shape.At({{1.05, 0, -0.1}, {0, -14, 0}}, [&] { DrawDryingHide(shape, Palette::fur); });
});

void AddFirstCamp(GameObject& zone) {
  GameObject& camp = AddThicket(zone, "FirstHearth", 0.9f);
  GameObject& pit = MakeSolid(Kit::Place(camp, "FirePit", {.Scale = 1.2}));
  Kit::AddFire(pit, {0, 0.15f, 0});
  Kit::AddSoot(pit, {0, 0, 0}, 1.3f);
  MakeSolid(Kit::Place(camp, "Log", {{-2.3, 0, 0.5}, {0, 105, 0}, 1.15}));
  MakeSolid(Kit::Place(camp, "Log", {{0.2, 0, 2.3}, {0, 188, 0}, 1.15}));
  MakeSolid(Kit::Place(camp, "Stump", {{2.8, 0, -1}}));
  MakeSolid(Kit::Place(camp, "Woodpile", {{-2.9, 0, 3}, {0, 150, 0}, 1.15}));
  MakeSolid(Kit::Place(camp, "Barrel", {{2.5, 0, 3.5}, {}, 1.15}));
  MakeSolid(Kit::Place(camp, "SpiltSacks", {{3.4, 0, -2.6}, {0, 200, 0}}));

  GameObject& outskirts = AddThicket(zone, "FirstCamp", 2.2f);
  MakeSolid(Kit::Place(outskirts, "CanvasTent", {{-4.9, 0, -1.6}, {0, 140, 0}}));
  MakeSolid(Kit::Place(outskirts, "HideFrames", {{7.8, 0, -3.2}, {0, 190, 0}}));
  MakeSolid(Kit::Place(outskirts, "WashingLine", {{-5.6, 0, -7.9}, {0, 192, 0}}));

  GameObject& wayside = AddThicket(zone, "Wayside", 0.7f);
  MakeSolid(Kit::Place(wayside, "ChoppingBlock", {{-3.2, 0, -5.2}, {0, 20, 0}}));
  GameObject& lamp = MakeSolid(Kit::Place(wayside, "LampPost", {{3.3, 0, -7.4}, {0, 250, 0}}));
  Kit::AddHalo(lamp, {0, 1.5f, 0.58f}, 0.7f, Engine::Rgb(0xFFA030, 0.5f));
  MakeSolid(Kit::Place(wayside, "Waypost", {{-1.6, 0, -10.4}, {0, 170, 0}}));

  // By the road to the gate; the last place is beside the grid, where nothing is ever built.
  LetStepAside(SettleNeighbour(zone, "Tobb", {{-2.4, 0, -6.2}, {0, 150, 0}}), {{-1.9, 0, -13.6}, {-2.6, 0, -17.2}});
  LetStepAside(SettleNeighbour(zone, "Maren", {{2.7, 0, -8.2}, {0, 190, 0}}), {{3.2, 0, -14}, {3, 0, -17.2}});
}

}  // namespace Game::Buildings
