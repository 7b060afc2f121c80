/*
 * Makes the clothes that can be worn, each in two dyes. A Garment takes a drawing function and a
 * Slot and enters, per dye, a model for the picture, a second model with the wearer's bare parts,
 * and a template that shows the second on a skeleton. The drawing functions work in the space of a
 * bone through On, and draw the right side with BothSides adding the left. Dyes and slots stand
 * above the garments because these are built from them in order of declaration.
 */
#include "content/figures/bodies/clothes.h"
#include "content/figures/figure_kind.h"
#include "engine/scene/scene.h"

namespace Game::Figures {
namespace {

using Kit::Paint;
using Kit::Shape;
namespace Palette = Kit::Palette;

// Name becomes part of the names of models, pictures and templates, so it must differ within a
// pair. Main and Trim are what a drawing function may vary; other paints are the same for both
// dyes.
struct Dye {
  const char* Name;
  Paint Main, Trim;
};
constexpr std::array<Dye, 2> hideDyes{{{"Brown", Palette::hide, Palette::fur}, {"Grey", 0x848490, 0xD4D8E0}}};
constexpr std::array<Dye, 2> paddedDyes{{{"Green", 0x58944C, Palette::hemp}, {"Blue", 0x4468B8, 0xC8DCF0}}};
constexpr std::array<Dye, 2> wardenDyes{{{"Alder", 0x2C6C50, Palette::gold}, {"Rime", 0x68A8D0, Palette::edge}}};

// A worn piece takes the place of a third of the survivor, so it brings along what it leaves bare.
struct Slot {
  // Runs after the garment is drawn, into the same worn model; the picture's model goes without
  // it.
  void (*DrawWearer)(Shape& shape);
  Kit::Shot Shot;
  // Adds the "DrovaskWearer" model beside the garment, which head pieces need since they replace
  // the whole head.
  bool ShowsFace = false;
};
const Slot headSlot{[](Shape&) {}, {.From = {-0.45, 0.25, 1}}, /*ShowsFace=*/true};
// A coat replaces the upper body, so hands and backpack come with it.
const Slot chestSlot{[](Shape& shape) {
                       DrawHands(shape);
                       DrawWornBackpack(shape);
                     },
                     {.From = {-0.2, 0.3, 1}, .Frame = {{{0, 0.92, 0}, 1.36}}}};
const Slot legsSlot{[](Shape&) {}, {.From = {-0.4, 0.3, 1}}};

void HangUp(Engine::GameObject& stage, std::string_view model) {
  // The skeleton has to be there first, as ShowOnBones looks for it in the stage.
  Engine::GameObject& skeleton = Kit::Skeleton().AddTo(stage);
  // Opposite turns about z raise both arms sideways by 20 degrees, which holds the sleeves clear
  // of the body in the picture.
  Kit::PartOf(skeleton, "RightArm").Transform.SetLocalRotation(Engine::FromAngles({0, 0, 20}));
  Kit::PartOf(skeleton, "LeftArm").Transform.SetLocalRotation(Engine::FromAngles({0, 0, -20}));
  ShowOnBones(stage, model, stage);
}

// Enters, for each dye, the garment's model and picture and the template "Gear/<name>/<dye>" that is worn.
class Garment {
 public:
  // For "HideCap" and "Brown" this enters the models "HideCapBrown" and "HideCapBrownWorn", the
  // picture "2d/Items/HideCapBrown" and the template "Gear/HideCap/Brown". The builders capture by
  // value, so they do not depend on the loop's dye or on the arguments still being there when they
  // run.
  Garment(const std::string& name, const Slot& slot, const std::array<Dye, 2>& dyes, void (*draw)(Shape&, const Dye&)) {
    for (const Dye& dye : dyes) {
      const std::string model = name + dye.Name;
      const Kit::Model alone(model, [=](Shape& shape) { draw(shape, dye); }, Kit::Physique());
      const Kit::PictureOfModel picture(
          "2d/Items/" + model, [model](Engine::GameObject& stage) { HangUp(stage, model); }, slot.Shot);
      const Kit::Model worn(
          model + "Worn",
          [=](Shape& shape) {
            draw(shape, dye);
            slot.DrawWearer(shape);
          },
          Kit::Physique());
      const Engine::Template part("Gear/" + name + "/" + dye.Name, [model, slot](Engine::GameObject& root) {
        // The piece brings its own skeleton, and both models below are bound to it.
        Kit::Skeleton().AddTo(root);
        ShowOnBones(root, model + "Worn", root);
        // Goes on a child of its own, since root already carries the garment's renderer.
        if (slot.ShowsFace) ShowOnBones(root.AddChild("Wearer"), "DrovaskWearer", root);
      });
    }
  }
};

const Garment hideCap("HideCap", headSlot, hideDyes, [](Shape& shape, const Dye& dye) {
  shape.On("Head", [&] {
    // The turn of -10 about x tips the cap back, which lifts its front edge off the brow.
    shape.At({{0, 0.47, -0.02}, {-10, 0, 0}}, [&] {
      shape.Lathe({0, 0, 0},
                  {{0, 0, Palette::strap},
                   {0.31, 0, dye.Main.Times(0.8)},
                   {0.29, 0.13, dye.Main},
                   {0.18, 0.26, dye.Main.Times(1.12)},
                   {0, 0.3, dye.Main.Times(1.12)}},
                  {.Sides = 9});
      shape.Hoop({0, 0.01, 0}, 0.3, 0.075, dye.Trim, {.Sides = 9});
      shape.BothSides([&] {
        shape.Box({0.31, -0.17, -0.02}, {0.08, 0.32, 0.24}, dye.Main, {.Bevel = 0.04, .Turn = {0, 0, 8}, .Taper = 1.2});
      });
    });
  });
});

const Garment hideJerkin("HideJerkin", chestSlot, hideDyes, [](Shape& shape, const Dye& dye) {
  DrawCoat(shape, {.Cloth = dye.Main, .Sleeves = 0xD8C8A4, .Trim = dye.Trim, .Skirt = 0.1, .HasFurCollar = true});
  shape.On("Torso", [&] {
    for (const float lace : {0.25f, 0.39f}) {
      // Each lace lies on the middle line with a tilt of 32 degrees, so its mirror image crosses
      // it and the two make an X.
      shape.BothSides(
          [&] { shape.Box({0, lace, 0.2}, {0.17, 0.025, 0.025}, Palette::strap, {.Bevel = 0, .Turn = {0, 0, 32}}); });
    }
  });
});

const Garment hideBreeches("HideBreeches", legsSlot, hideDyes, [](Shape& shape, const Dye& dye) {
  DrawTrousers(shape, {.Cloth = dye.Main, .Boots = dye.Main.Times(0.68), .Cuffs = dye.Trim});
  // Mirroring from outside On carries the whole right shin over to the left leg, so the bone is
  // named once.
  shape.BothSides([&] {
    shape.On("RightShin", [&] {
      for (const float thong : {-0.15f, -0.22f}) {
        shape.Box({0, thong, 0}, {0.205, 0.025, 0.215}, Palette::hemp, {.Bevel = 0, .Turn = {0, 0, 10}});
      }
    });
  });
});

const Garment paddedHood("PaddedHood", headSlot, paddedDyes, [](Shape& shape, const Dye& dye) {
  shape.On("Head", [&] {
    shape.Box({0, 0.31, -0.08}, {0.66, 0.66, 0.52}, dye.Main, {.Bevel = 0.17});
    // A dark, flat panel that suggests the hollow of the hood. Its front at 0.19 stands just proud
    // of the hood's own at 0.18; set further back, it would disappear inside.
    shape.Box({0, 0.28, 0.175}, {0.44, 0.42, 0.03}, dye.Main.Times(0.3), {.Bevel = 0});
    shape.Hoop({0, 0.28, 0.17}, 0.31, 0.06, dye.Trim, {.Sides = 8, .Turn = {88, 0, 0}});
    // The tail of the hood, thinning from 0.17 to 0.02 as it falls behind the head.
    shape.Limb({{0, 0.5, -0.15}, {0, 0.62, -0.38}, {0, 0.5, -0.56}}, 0.17, dye.Main, {.Tip = 0.02});
    shape.Lathe({0, 0, -0.03}, {{0, -0.1, dye.Main}, {0.42, -0.12, dye.Main.Times(0.8), 0.15}, {0.25, 0.08, dye.Main}},
                {.Sides = 12, .Scale = {1, 1, 0.8}});
  });
});

const Garment paddedCoat("PaddedCoat", chestSlot, paddedDyes, [](Shape& shape, const Dye& dye) {
  DrawCoat(shape, {.Cloth = dye.Main, .Trim = dye.Trim, .Skirt = 0.26});
  DrawShoulderPieces(shape, dye.Main.Times(1.15), 1.1);
  shape.On("Torso", [&] {
    for (const float quilt : {0.22f, 0.35f, 0.48f}) {
      // Rolls 0.135 high at steps of 0.13 overlap slightly, so no coat shows between them. The
      // width grows with the height, from about 0.557 to 0.6, to follow the chest.
      shape.Box({0, quilt, 0}, {0.52f + quilt / 6, 0.135, 0.44}, dye.Main.Times(1.08), {.Bevel = 0.055});
      shape.Box({0, quilt, 0.225}, {0.1, 0.035, 0.03}, dye.Trim, {.Bevel = 0});
    }
    shape.Hoop({0, 0.59, 0}, 0.18, 0.06, dye.Trim);
  });
});

const Garment paddedLeggings("PaddedLeggings", legsSlot, paddedDyes, [](Shape& shape, const Dye& dye) {
  DrawTrousers(shape, {.Cloth = dye.Main.Times(0.85), .Boots = Palette::strap, .Cuffs = dye.Trim});
  shape.BothSides([&] {
    shape.On("RightThigh", [&] {
      // The same overlap as on the coat: steps of 0.12 under rolls of 0.125.
      for (const float quilt : {-0.1f, -0.22f}) {
        shape.Box({0, quilt, 0}, {0.245, 0.125, 0.265}, dye.Main, {.Bevel = 0.05});
      }
    });
    shape.On("RightShin", [&] { shape.Box({0, -0.15, 0}, {0.225, 0.14, 0.235}, dye.Main, {.Bevel = 0.05}); });
  });
});

const Garment wardenHelm("WardenHelm", headSlot, wardenDyes, [](Shape& shape, const Dye& dye) {
  shape.On("Head", [&] {
    // Two entries at height 0.08, with radii 0.34 and 0.315, make a flat ledge, so the trim stands
    // out as a brim around the iron.
    shape.Lathe({0, 0.41, 0},
                {{0, 0, Palette::ink},
                 {0.34, 0, dye.Trim},
                 {0.34, 0.08, dye.Trim},
                 {0.315, 0.08, Palette::iron},
                 {0.26, 0.26, Palette::steel},
                 {0.12, 0.38, Palette::edge},
                 {0.04, 0.41, dye.Trim},
                 {0, 0.5, dye.Trim}},
                {.Sides = 10});
    // Reaches from 0.51 down to 0.25, well below the helm's edge at 0.41, and so guards the nose.
    shape.Box({0, 0.38, 0.315}, {0.07, 0.26, 0.04}, dye.Trim, {.Bevel = 0.015});
    shape.Box({0, 0.28, -0.26}, {0.5, 0.32, 0.08}, Palette::darkIron);
    shape.BothSides(
        [&] { shape.Box({0.29, 0.27, 0.02}, {0.07, 0.32, 0.34}, Palette::iron, {.Bevel = 0.025, .Taper = 1.15}); });
    // The plume starts at 0.82, where the helm has narrowed to 0.04, so its root is hidden in the
    // tip.
    shape.Limb({{0, 0.82, 0}, {0, 0.97, -0.14}, {0, 0.92, -0.36}, {0, 0.68, -0.48}}, 0.1, dye.Main.Times(1.2),
               {.Tip = 0.03, .Sides = 5});
  });
});

const Garment wardenCoat("WardenCoat", chestSlot, wardenDyes, [](Shape& shape, const Dye& dye) {
  DrawCoat(shape, {.Cloth = dye.Main, .Trim = dye.Trim, .Skirt = 0.3});
  // Iron and edge in place of the dye's paints, so the armour looks alike in both dyes.
  DrawShoulderPieces(shape, {Palette::iron, Palette::edge}, 1.4);
  shape.On("Torso", [&] {
    shape.Box({0, 0.37, 0.03}, {0.46, 0.38, 0.42}, Palette::steel, {.Bevel = 0.09, .Taper = 1.15});
    // A square turned by 45 degrees makes a diamond. Its middle at 0.25 lies just before the
    // breastplate's front at 0.24, so it is half sunk in the steel.
    shape.Box({0, 0.37, 0.25}, {0.14, 0.14, 0.05}, dye.Main, {.Bevel = 0.015, .Turn = {0, 0, 45}});
    shape.Hoop({0, 0.59, 0}, 0.19, 0.05, dye.Trim);
  });
});

const Garment wardenGreaves("WardenGreaves", legsSlot, wardenDyes, [](Shape& shape, const Dye& dye) {
  DrawTrousers(shape, {.Cloth = dye.Main, .Boots = Palette::iron, .Cuffs = dye.Trim});
  shape.BothSides([&] {
    shape.On("RightShin", [&] {
      shape.Box({0, -0.17, 0.09}, {0.15, 0.24, 0.07}, Palette::steel, {.Taper = 1.2});
      // Sits at the top of the shin, over the knee, and bends with the lower leg.
      shape.Blob({0, 0.02, 0.11}, {0.11, 0.11, 0.08}, Palette::edge, {.Jitter = 0});
    });
  });
});

}  // namespace
}  // namespace Game::Figures
