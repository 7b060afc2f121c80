/*
 * Draws the walking tree and fits it with separate hands. The figure at the end ties things
 * together: its Body draws trunk, head and limbs onto the bones, and its Complete step then works
 * on the finished object tree, renaming the hand parts and hanging the hand models on them. The
 * hand is a model under its own name, so the body's drawing ends at the forearm. Bark, leaves and
 * sap share the constants at the top.
 */
#include "content/figures/figure_kind.h"

// The tree that walks. Its hands are objects of their own, since they can be destroyed.
namespace Game::Figures {
namespace {

using Kit::Glowing;
using Kit::Shape;

constexpr Kit::Shades knotBark{0x4A3630, 0x8A6448};
constexpr Kit::Shades knotLeaves{0x9C3428, 0xF8A83C};
constexpr Kit::Paint knotSap = Glowing(0xB8FF70);

void DrawKnotTrunk(Shape& shape) {
  // The profile runs from the bottom centre to the top centre; radius 0 at both ends closes the
  // trunk. The z scale of 0.78 makes it shallower than it is wide.
  shape.Lathe({0, 0, 0},
              {{0, -0.16, knotBark.Dark},
               {0.44, -0.24, knotBark.Dark, 0.3},
               {0.33, 0.15, knotBark.At(0.4), 0.14},
               {0.54, 0.55, knotBark.Light, 0.16},
               {0.34, 0.76, Kit::Palette::moss, 0.1},
               {0, 0.8, Kit::Palette::moss}},
              {.Sides = 14, .Jitter = 0.05, .Scale = {1, 1, 0.78}});
  // The rim goes around the glowing blob drawn next at the same height, so the two have to be
  // moved together.
  shape.Hoop({0, 0.36, 0.32}, 0.12, 0.05, knotBark.Dark, {.Turn = {100, 0, 0}, .Scale = {0.85, 1, 1.15}});
  shape.Blob({0, 0.36, 0.31}, {0.09, 0.12, 0.07}, {Glowing(0x58C038), knotSap});
  // Three shelves of fungus climb one side: x goes from -0.27 to -0.35 while y goes from 0.08 to
  // 0.3.
  for (const float shelf : {0.f, 1.f, 2.f}) {
    shape.Blob({-0.27f - shelf * 0.04f, 0.08f + shelf * 0.11f, 0.17}, {0.11, 0.03, 0.1}, {0xC85A2C, 0xFFB060});
  }
}

void DrawKnotHead(Shape& shape) {
  shape.Lathe({0, -0.06, 0},
              {{0.22, 0, knotBark.At(0.3)},
               {0.29, 0.25, knotBark.Light},
               {0.31, 0.58, knotBark.Light, 0.3},
               {0, 0.46, knotBark.Dark}},
              {.Sides = 10, .Jitter = 0.03});
  shape.Rod({0, 0.26, 0.24}, {0.02, 0.16, 0.42}, 0.055, knotBark.Light, {.Tip = 0.025, .Sides = 5});
  shape.Box({0, 0.06, 0.235}, {0.24, 0.08, 0.07}, Kit::Palette::ink, {.Bevel = 0.025, .Taper = 0.7});
  // The beard is longest in the middle: strand 0 hangs to -0.26, strands -2 and 2 to -0.26 + 2 *
  // 0.05 = -0.16.
  for (const float strand : {-2.f, -1.f, 0.f, 1.f, 2.f}) {
    shape.Rod({strand * 0.075f, 0, 0.23}, {strand * 0.09f, -0.26f + std::abs(strand) * 0.05f, 0.31}, 0.06,
              Kit::Palette::moss, {.Tip = 0, .Sides = 4});
  }
  shape.BothSides([&] {
    shape.Box({0.12, 0.27, 0.24}, {0.16, 0.12, 0.08}, Kit::Palette::ink, {.Turn = {0, 22, 16}});
    // The glow has the same turn as the dark socket and lies 0.035 in front of it; turn one
    // without the other and the eye comes apart.
    shape.Box({0.125, 0.27, 0.275}, {0.1, 0.055, 0.03}, knotSap, {.Bevel = 0, .Turn = {0, 22, 16}});
    shape.Rod({0.02, 0.32, 0.29}, {0.27, 0.42, 0.2}, 0.04, knotBark.Dark, {.Sides = 4});
    shape.Limb({{0.16, 0.42, -0.05}, {0.38, 0.64, -0.1}, {0.44, 0.9, -0.12}, {0.36, 1.12, -0.1}}, 0.09,
               knotBark.At(0.6), {.Tip = 0.01, .Sides = 5});
    // Starts at the second point of the antler above, so that the fork grows out of it without a
    // gap.
    shape.Limb({{0.38, 0.64, -0.1}, {0.62, 0.7, -0.08}, {0.76, 0.9, -0.05}}, 0.055, knotBark.At(0.6),
               {.Tip = 0.01, .Sides = 4});
    // Each twig ends in a clump of leaves. The ends lie at negative z, behind the face, which
    // keeps the leaves out of its way. The vectors are spelled out because a loop can't deduce a
    // type from nested braces.
    for (const Vector3 twig : {Vector3(0.2, 0.72, -0.34), Vector3(0.52, 0.52, -0.34), Vector3(0.76, 0.78, -0.16),
                               Vector3(0.5, 0.94, -0.28), Vector3(0.16, 1.02, -0.3)}) {
      shape.Rod({0.1, 0.4, -0.12}, twig, 0.05, knotBark.Dark, {.Tip = 0.02, .Sides = 3});
      // Place, size and turn are drawn at random around the twig's end, with the height kept to
      // 0.72 of the width.
      shape.Blob(twig + shape.Scatter(0.05), Vector3(1, 0.72, 1) * shape.Random(0.18, 0.26), knotLeaves,
                 {.Jitter = 0.22, .Turn = shape.Scatter(25)});
    }
  });
}

void DrawKnotLimbs(Shape& shape) {
  // Limbs are described for the right side alone; the figure's Body calls this within BothSides to
  // get the left ones.
  shape.On("RightArm", [&] {
    shape.Blob({0, 0.03, 0}, {0.24, 0.2, 0.23}, knotBark, {.IsFine = true, .Cover = Kit::Palette::moss});
    shape.Rod({0.06, 0.12, -0.04}, {0.24, 0.44, -0.12}, 0.07, knotBark.Light, {.Tip = 0, .Sides = 4});
    shape.Limb({{0, 0, 0}, {0.03, -0.22, -0.02}, {0, -0.44, 0}}, 0.14, knotBark.At(0.5), {.Tip = 0.11});
  });
  shape.On("RightForearm", [&] {
    // Grows thicker towards the wrist, from 0.11 to 0.16, and ends in a face of cut wood, which is
    // what remains to be seen once the hand is gone.
    shape.Rod({0, 0.04, 0}, {0, -0.34, 0}, 0.11, knotBark.At(0.7),
              {.Tip = 0.16, .Sides = 7, .Cut = Kit::Palette::cutWood});
  });
  shape.On("RightThigh", [&] { shape.Rod({0, 0.05, 0}, {0, -0.34, 0}, 0.18, knotBark.At(0.3), {.Tip = 0.14}); });
  shape.On("RightShin", [&] { shape.Rod({0, 0.04, 0}, {0, -0.3, 0}, 0.14, knotBark.At(0.4), {.Tip = 0.17}); });
  shape.On("RightFoot", [&] {
    // Five roots spread around the ankle in place of toes.
    shape.Around(5, [&] {
      shape.Limb({{0, 0.2, 0.06}, {0, 0.08, 0.2}, {0.03, 0, 0.38}}, 0.1, knotBark.At(0.3), {.Tip = 0.02, .Sides = 4});
    });
  });
}

// Registered by name, and AddKnotHands asks for that very name. The thumb is on the negative x
// side only, so the model fits one hand and has to be mirrored for the other.
const Kit::Model knotHand("OldKnotHand", [](Shape& shape) {
  shape.Blob({0, -0.06, 0}, {0.25, 0.23, 0.2}, {knotBark.At(0.5), Kit::Palette::paleWood},
             {.Jitter = 0.08, .IsFine = true});
  shape.Hoop({0, 0.09, 0}, 0.16, 0.028, knotSap);
  for (const float finger : {-1.f, 0.f, 1.f}) {
    shape.Limb({{finger * 0.14f, -0.16, 0.05}, {finger * 0.19f, -0.36, 0.04}, {finger * 0.17f, -0.46, -0.12}}, 0.095,
               Kit::Palette::wood, {.Tip = 0.04, .Sides = 5});
  }
  shape.Limb({{-0.17, -0.04, -0.04}, {-0.33, -0.14, -0.1}, {-0.32, -0.28, -0.18}}, 0.085, Kit::Palette::wood,
             {.Tip = 0.03, .Sides = 5});
});

// The boss looks these parts up by name, and its main hand is the left one.
void AddKnotHands(Engine::GameObject& root) {
  // Only the names trade places; the objects stay where they are. Both parts are looked up before
  // either is renamed, as otherwise two parts would bear one name during the second lookup.
  std::swap(Kit::PartOf(root, "WeaponHand").Name, Kit::PartOf(root, "OffHand").Name);
  for (const std::string side : {"Left", "Right"}) {
    const std::string letter = side.substr(0, 1);
    // Gives names ending in L and R. The scale of -1 in x mirrors the left hand, which puts its
    // thumb on the proper side.
    Engine::GameObject& hand = Kit::AddPart(Kit::PartOf(root, side + "Hand"), "CHR_Prime_A_01_Hand_" + letter,
                                            {.Scale = {side == "Left" ? -1.f : 1.f, 1, 1}});
    Kit::Show(hand, "OldKnotHand", "Figure");
    // An empty child that exists for its name; nothing is drawn on it here.
    Kit::PartOf(root, side + "Arm").AddChild("Prime_A_hub1_spine1_Arm_" + letter + "_clavicle");
  }
}

const Figure oldKnotFigure({.Name = "OldKnot",
                            .Plays = OldKnotRepertoire,
                            .Physique = {.Neck = {0, 0.72, 0.1},
                                         .Shoulder = {0.56, 0.56, 0},
                                         .Groin = {0.24, -0.02, 0},
                                         .UpperArm = 0.42,
                                         .Forearm = 0.42},
                            .Scale = 2.1,
                            .Face = {{0, 3.75, 0.2}, 2.9},
                            .Body =
                                [](Shape& shape) {
                                  // The bones named here take their places from the physique
                                  // above, so a longer arm or a higher neck there needs longer
                                  // pieces in the drawing functions.
                                  shape.On("Torso", [&] { DrawKnotTrunk(shape); });
                                  shape.On("Head", [&] { DrawKnotHead(shape); });
                                  shape.BothSides([&] { DrawKnotLimbs(shape); });
                                },
                            .Complete = AddKnotHands});

}  // namespace
}  // namespace Game::Figures
