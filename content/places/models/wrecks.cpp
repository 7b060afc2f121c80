// What rolled or floated before the Stillness.
#include "content/places/models/masonry.h"

namespace Game::Places {

static constexpr Paint soot = 0x303848, rust = 0xA04830;

static const Model brokenCartModel("BrokenCart", [](Shape& shape) {
  // Load, boards and one wheel share this tilt, so they stay fitted together when the angles
  // change.
  shape.At({{0, 0.6, 0}, {-5, 0, 15}}, [&] {
    for (const float x : {-0.5f, -0.17f, 0.17f, 0.5f}) DrawPlank(shape, {x, 0, 0}, {0.32, 0.08, 2.4});
    shape.BothSides([&] {
      for (const float height : {0.2f, 0.48f}) {
        DrawPlank(shape, {0.7, height, 0}, {0.07, 0.22, 2.4}, {0x2C6C78, 0x48949C});
      }
      for (const float z : {-1.1f, 0.f, 1.1f}) DrawPlank(shape, {0.76, 0.3, z}, {0.1, 0.8, 0.12});
      shape.Rod({0.45, -0.05, 1}, {0.35, -0.35, 2.7}, 0.06, Palette::paleWood, {.Sides = 4});
    });
    // Kept out of BothSides so that the cart has one wheel, on the side the tilt lifts. The other
    // is drawn after this group, in the model's own space, and lies almost flat at 84 degrees.
    DrawWheel(shape, {0.92, -0.15, -0.2}, 0.62, Palette::bark);
    for (const float z : {-0.7f, 0.1f}) shape.Blob({-0.15, 0.3, z}, {0.45, 0.3, 0.4}, Palette::hemp, {.IsFine = true});
  });
  shape.At({{-1.6, 0.1, 0.7}, {0, 0, 84}}, [&] { DrawWheel(shape, {0, 0, 0}, 0.62, Palette::bark); });
});

// Two metres, along x.
static const Model railsModel("Rails", [](Shape& shape) {
  // Sleepers 0.667 apart leave the same gap across a joint: the last stands at 0.667 and the next
  // piece's first at 2 - 0.667 = 1.333. The rails run the full two metres, so pieces laid end to
  // end look unbroken.
  for (const float x : {-0.667f, 0.f, 0.667f}) DrawPlank(shape, {x, 0.02, 0}, {0.26, 0.1, 1.9}, {0x483830, 0x6C5440});
  shape.Around(2, [&] { shape.Box({0, 0.11, 0.62}, {2, 0.1, 0.1}, Palette::darkIron, {.Bevel = 0}); });
});

static void DrawUndercarriage(Shape& shape, float length, std::initializer_list<float> axles, float radius) {
  shape.Box({0, 0.75, 0}, {1.4, 0.3, length}, soot);
  // Adding the radius to the height puts the lowest point of a wheel at 0.15 whatever its size,
  // level with the top of the Rails model at 0.16.
  for (const float z : axles) shape.BothSides([&] { DrawWheel(shape, {0.76, radius + 0.15f, z}, radius, rust); });
}

static void DrawSnowyRoof(Shape& shape, Vector3 middle, Vector2 size) {
  shape.Box(middle, {size.x, 0.16, size.y}, soot, {.Bevel = 0.05});
  // The snow starts 0.04 above the roof's middle while the roof reaches 0.08, so the two overlap
  // and no gap shows. Note that size.y is the length along z.
  shape.Box(middle + Vector3(0, 0.18, -0.1), {size.x - 0.15f, 0.28, size.y - 0.35f}, Palette::snow,
            {.Bevel = 0.12, .Taper = 0.85});
  shape.BothSides([&] {
    // Icicles begin 0.2 in from one end and move on by a random step. The step must stay above
    // zero or the loop would not end. Each profile starts at its point below the eave and widens
    // up to it.
    for (float z = 0.2f - size.y / 2; z < size.y / 2; z += shape.Random(0.25, 0.6)) {
      shape.Lathe(middle + Vector3(size.x / 2, 0, z), {{0, -shape.Random(0.25, 0.6), 0xFFFFFF}, {0.07, 0, 0xA8D8F0}},
                  {.Sides = 3});
    }
  });
}

static const Model locomotiveModel("Locomotive", [](Shape& shape) {
  constexpr Paint green = 0x2C6458;
  DrawUndercarriage(shape, 5.6, {-1.7, -0.35, 1}, 0.6);
  shape.Rod({0, 1.7, -1}, {0, 1.7, 2}, 0.8, green, {.Sides = 10});
  shape.Rod({0, 1.7, 2}, {0, 1.7, 2.6}, 0.84, soot, {.Sides = 10, .Cut = Palette::darkIron});
  // The bands are 0.04 wider in radius than the boiler, so they stand out instead of sharing its
  // surface.
  for (const float z : {-0.4f, 0.6f, 1.6f}) {
    shape.Rod({0, 1.7, z}, {0, 1.7, z + 0.12f}, 0.84, Palette::gold, {.Sides = 10});
  }
  shape.Blob({0, 2.4, 0.9}, {0.48, 0.2, 1.2}, Palette::snow, {.IsFine = true});
  // The foot is set at 2.4 because the round top beneath it has dropped to about 2.50 at the
  // chimney's edge; any higher than that and daylight would show. The last point falls back from
  // 1.2 to 1.05, which sinks the mouth.
  shape.Lathe(
      {0, 2.4, 2.1},
      {{0.26, 0, soot}, {0.24, 0.5, soot}, {0.52, 1, Palette::darkIron}, {0.42, 1.2, soot}, {0, 1.05, Palette::ink}},
      {.Sides = 8});
  shape.Lathe({0, 2.4, 0.1}, {{0.34, 0, Palette::copper}, {0.3, 0.4, Palette::gold}, {0, 0.58, Palette::gold}},
              {.Sides = 8});
  shape.Rod({0, 2.2, 2.5}, {0, 2.2, 2.85}, 0.22, Palette::gold, {.Cut = Palette::lamplight});
  shape.Lathe({0, 0.2, 2.7}, {{1, 0, rust.Times(0.8)}, {0.3, 0.7, rust}, {0, 0.7, rust}}, {.Sides = 6});
  shape.Box({0, 1.9, -1.85}, {1.8, 2, 1.7}, rust, {.Bevel = 0.06});
  shape.BothSides([&] {
    // DrawWindow faces along z, as its use on the barge shows, so a side wall needs the quarter
    // turn.
    shape.At({{0.88, 2.25, -1.85}, {0, 90, 0}}, [&] { DrawWindow(shape, {0, 0, 0}, 0xA8D8F0); });
    shape.Box({0.92, 0.6, -0.35}, {0.06, 0.12, 2.9}, Palette::steel, {.Bevel = 0});
  });
  DrawSnowyRoof(shape, {0, 2.95, -1.85}, {2.1, 2.1});
});

static const Model carriageModel("Carriage", [](Shape& shape) {
  DrawUndercarriage(shape, 5, {-1.6, 1.6}, 0.42);
  shape.Box({0, 1.75, 0}, {1.8, 1.8, 4.5}, 0x8C3834, {.Bevel = 0.06});
  // A band 0.04 larger than the body stands out by 0.02 on each face. With equal sizes the
  // surfaces would coincide and flicker.
  shape.Box({0, 1.35, 0}, {1.84, 0.1, 4.54}, Palette::gold, {.Bevel = 0});
  shape.BothSides([&] {
    shape.At({{0.88, 2, 0}, {0, 90, 0}}, [&] {
      for (const float x : {-1.55f, -0.52f, 0.52f, 1.55f}) DrawWindow(shape, {x, 0, 0}, 0xA8D8F0);
    });
  });
  DrawSnowyRoof(shape, {0, 2.7, 0}, {2.05, 4.9});
});

static const Model oreCartModel("OreCart", [](Shape& shape) {
  shape.Box({0, 0.8, 0}, {1, 0.75, 1.3}, Palette::darkIron, {.Bevel = 0.05, .Taper = 1.3});
  // One wheel becomes four: BothSides mirrors it across x and the half turn carries that pair to
  // the other end. Their lowest point is again 0.15, at rail height.
  shape.Around(2, [&] { shape.BothSides([&] { DrawWheel(shape, {0.6, 0.4, 0.42}, 0.25, rust); }); });
  for (int i = 0; i < 7; ++i) {
    // The box ends at about 1.18, so lumps centred near 1.22 heap over the rim and hide that the
    // cart is not filled below.
    shape.Blob(Vector3(0, 1.22, 0) + shape.Scatter({0.36, 0.06, 0.55}), 0.26, {0x583C40, 0xC87850});
  }
});

static const Model rowboatModel("Rowboat", [](Shape& shape) {
  shape.At({{0, 0.2, 0}, {6, 0, 0}}, [&] {
    DrawHull(shape, {3, 0.55, 1.3}, {0x38605C, 0x70A090}, 3);
    shape.Rod({-0.9, 0.4, -0.2}, {0.6, 0.7, 0.95}, 0.04, Palette::cutWood, {.Tip = 0.09, .Sides = 4});
  });
});

static const Model bargeModel("Barge", [](Shape& shape) {
  // Cabin, mast and barrels are all drawn inside this one tilt, so the whole wreck lists as a
  // piece.
  shape.At({{0, -0.15, 0}, {9, 0, 8}}, [&] {
    DrawHull(shape, {8.4, 1.4, 3.2}, {0x44342C, 0x8C6848});
    shape.At({{-1.9, 0.4, 0}}, [&] {
      DrawWalls(shape, {2.2, 1.7, 1.7}, {0x305850, 0x60907C});
      DrawWindow(shape, {0, 1.15, 0.88}, Kit::Glowing(0x88F0C0, 0.8));
      shape.Box({0, 1.78, 0}, {2.6, 0.16, 2.1}, rust, {.Bevel = 0.05});
      shape.Blob({0.4, 1.85, 0.2}, {0.8, 0.14, 0.7}, {0x406C40, Palette::moss}, {.IsFine = true});
    });
    shape.Rod({1.3, 0.3, 0}, {1.6, 4.4, 0}, 0.15, Palette::bark, {.Tip = 0.1});
    shape.Rod({0.2, 3.4, 0.15}, {2.9, 3.9, 0.15}, 0.07, Palette::wood, {.Sides = 4});
    shape.At({{1.5, 3.1, 0.2}}, [&] {
      // The points run round the outline in order. The upper edge, from (-1.2, 0.3) to (1.3,
      // 0.78), follows the slanting yard above: its right end comes to x = 2.8 and height 3.88,
      // where the yard is too. The lower points zigzag to make the rags.
      shape.Plate({{-1.2, 0.3}, {1.3, 0.78}, {1.2, -0.5}, {0.6, -0.25}, {0.2, -1.1}, {-0.3, -0.4}, {-1, -0.9}},
                  0xC8C0A0);
    });
    for (const Vector3 place : {Vector3(0.3, 0.45, 0.5), Vector3(2.2, 0.45, -0.2), Vector3(0.2, 0.45, -0.4)}) {
      shape.At({place}, [&] { Kit::DrawBarrel(shape); });
    }
  });
});

static const Model dockedShipModel("DockedShip", [](Shape& shape) {
  // The lift of 0.6 equals the top of the blocks below, which are centred at 0.3 and 0.6 high.
  // Change both together, or the hull floats or sinks into them.
  shape.At({{0, 0.6, 0}}, [&] { DrawHull(shape, {8.6, 1.9, 3.2}, {0x7C4C34, 0xC89460}, 5); });
  for (const float x : {-3.f, -1.5f, 0.f, 1.5f}) {
    DrawPlank(shape, {x, 0.3, 0}, {0.45, 0.6, 2.6}, greyBoards);
    for (const float side : {-1.f, 1.f}) {
      shape.Rod({x, 0, side * 2.3f}, {x, 1.9, side * 1.35f}, 0.09, greyBoards.Light, {.Sides = 4});
      shape.Limb({{x + 0.6f, 1.3, side}, {x + 0.6f, 2.5, side * 1.35f}, {x + 0.6f, 3.3, side * 1.25f}}, 0.1,
                 Palette::cutWood, {.Sides = 4});
    }
  }
  shape.Limb({{3.6, 0.6, 0}, {4.3, 2.6, 0}, {4.7, 3.7, 0}}, 0.16, 0x2C88A0, {.Sides = 4});
  shape.Rod({0.2, 1, 0}, {0.2, 4.8, 0}, 0.16, Palette::wood, {.Tip = 0.11, .Cut = Palette::cutWood});
  shape.At({{0.3, 4.4, 0}},
           [&] { shape.Plate({{0, 0.3}, {1.3, 0.05}, {0, -0.3}}, Palette::redCloth, {.Middle = {0.4, 0}}); });
});

}  // namespace Game::Places
