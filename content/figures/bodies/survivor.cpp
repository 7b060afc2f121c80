#include "content/figures/bodies/clothes.h"
#include "content/figures/bodies/heads.h"
#include "content/figures/figure.h"
#include "content/figures/figure_kind.h"
#include "content/kit/scenery/pieces.h"

// The player's figure, in three parts that gear takes the place of.
namespace Game::Figures {

using Kit::Shape;
namespace Palette = Kit::Palette;

static const Kit::Model survivorHead(
    "DrovaskHead", [](Shape& shape) { DrawHead(shape, survivorLooks); }, Kit::Physique());
static const Kit::Model survivorLegs("DrovaskLeg", [](Shape& shape) { DrawTrousers(shape, {}); }, Kit::Physique());
static const Kit::Model survivorTorso(
    "DrovaskTorso",
    [](Shape& shape) {
      DrawCoat(shape, {.Cloth = Palette::blueCloth, .HasFurCollar = true});
      DrawSash(shape);
      DrawScarf(shape, Palette::amberCloth);
      DrawShoulderPieces(shape, {Palette::leather, Palette::hide});
      DrawHands(shape);
      DrawWornBackpack(shape);
    },
    Kit::Physique());

static void AddGearSlots(Engine::GameObject& root) {
  for (const std::string slot : {"Head", "Torso", "Leg"}) {
    ShowOnBones(root.AddChild(slot + "SMR"), "Drovask" + slot, root);
    Engine::GameObject& bare = root.AddChild("Default" + slot);
    bare.SetActive(false);
    ShowOnBones(bare, "Drovask" + slot, root);
  }
}

static const Figure drovaskFigure({.Name = "Drovask", .Plays = SurvivorRepertoire, .Complete = AddGearSlots});

// What a figure stands on in a menu.
static const Kit::Model turfModel("Turf", [](Shape& shape) {
  shape.Lathe({0, 0, 0},
              {{0, -0.3, Palette::bark},
               {0.66, -0.26, 0x4A3830},
               {0.79, -0.09, 0x7C5838},
               {0.83, -0.08, 0x4F8C42},
               {0.79, 0, 0x78A848},
               {0, 0, 0x8FB84C}},
              {.Sides = 13, .Jitter = 0.03});
  Kit::DrawRock(shape, {-0.55, 0, -0.25}, 0.17);
  Kit::DrawRock(shape, {-0.62, 0, 0.05}, 0.09);
  Kit::DrawRock(shape, {0.5, 0, 0.42}, 0.08);
  shape.Around(14, [&] {
    const Vector3 root{shape.Random(-0.1, 0.1), 0, shape.Random(0.5, 0.72)};
    for (int blade = 0; blade < 3; ++blade) {
      shape.Rod(root, root + Vector3(0, 0.12, 0) + shape.Scatter(0.055), 0.02, Palette::leaves.Light,
                {.Tip = 0, .Sides = 3});
    }
    if (shape.Random() < 0.3) shape.Blob(root + Vector3(0, 0.13, 0), {0.035, 0.02, 0.035}, {Palette::fur, 0xFFFFFF});
  });
});

static const Kit::PictureOfModel survivorPicture(
    "2d/Figures/Survivor",
    [](Engine::GameObject& stage) {
      Kit::Place(stage, "Turf");
      Engine::Animator& animator = AddFigure(Kit::AddPart(stage, "Survivor", {{-0.08, 0, 0}, {0, -12, 0}}), "Drovask");
      animator.SetController(PosingController());
      animator.SetFloat("WeaponEquippedType", 1);
      PutInHand(animator.Object(), "Axe").Transform.SetLocalScale(Vector3(0.72f));
    },
    {.From = {0, 0.24, 1}, .Size = {360, 480}, .Frame = {{{0, 0.92, 0}, 3.1}}});

}  // namespace Game::Figures
