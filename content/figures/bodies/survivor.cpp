/*
 * Makes the player's figure from separate head, torso and leg models, so that each can be
 * exchanged while the bones stay. The figure has no Body of its own: AddGearSlots hangs the three
 * models on its skeleton once that exists. Each PlayerLook then registers a head, a torso and a
 * head for under a hat in its own colours, together with a portrait that puts them on the common
 * figure. Names built from strings hold all of this together. The end of the file sets up the menu
 * picture with its piece of turf.
 */
#include "content/figures/bodies/clothes.h"
#include "content/figures/bodies/heads.h"
#include "content/figures/figure.h"
#include "content/figures/figure_kind.h"
#include "content/kit/scenery/pieces.h"
#include "engine/assets/catalogue.h"
#include "engine/render/renderers/skinned_renderer.h"

// The player's figure, in three parts that gear takes the place of.
namespace Game::Figures {

using Kit::Shape;
namespace Palette = Kit::Palette;

// The names of these models are Drovask followed by a slot, and AddGearSlots puts them together
// the same way, so neither can be renamed alone.
static const Kit::Model survivorHead(
    "DrovaskHead", [](Shape& shape) { DrawHead(shape, survivorLooks); }, Kit::Physique());
// Takes the looks by value to change the hairdo without touching the caller's, and the builder
// keeps that copy.
static Kit::Model::Builder HeadBelowHat(Looks looks) {
  looks.Hairdo = Hairdo::Covered;
  return [looks](Shape& shape) { DrawHead(shape, looks); };
}
static const Kit::Model survivorWearer("DrovaskWearer", HeadBelowHat(survivorLooks), Kit::Physique());
static const Kit::Model survivorLegs("DrovaskLeg", [](Shape& shape) { DrawTrousers(shape, {}); }, Kit::Physique());
// Shared by the standard torso and those of the players, so that they differ in the colours of
// coat and scarf and nothing else.
static Kit::Model::Builder TravelWear(Kit::Paint coat, Kit::Paint scarf) {
  return [=](Shape& shape) {
    DrawCoat(shape, {.Cloth = coat, .HasFurCollar = true});
    DrawSash(shape);
    DrawScarf(shape, scarf);
    DrawShoulderPieces(shape, {Palette::leather, Palette::hide});
    DrawHands(shape);
    DrawWornBackpack(shape);
  };
}
static const Kit::Model survivorTorso("DrovaskTorso", TravelWear(Palette::blueCloth, Palette::amberCloth),
                                      Kit::Physique());

static void AddGearSlots(Engine::GameObject& root) {
  for (const std::string slot : {"Head", "Torso", "Leg"}) {
    // Every slot gets two children with the same model: a visible one ending in SMR, whose mesh
    // can be replaced, and a hidden one beginning with Default, which still has the bare look
    // afterwards.
    ShowOnBones(root.AddChild(slot + "SMR"), "Drovask" + slot, root);
    Engine::GameObject& bare = root.AddChild("Default" + slot);
    bare.SetActive(false);
    ShowOnBones(bare, "Drovask" + slot, root);
  }
}

static const Figure drovaskFigure({.Name = "Drovask", .Plays = SurvivorRepertoire, .Complete = AddGearSlots});

// What players are told apart by: a portrait, and a body that the figure takes on.
struct PlayerLook {
  PlayerLook(const std::string& name, const Looks& head, Kit::Paint coat, Kit::Paint scarf) {
    // These objects end with the constructor. What counts is what they register under their names,
    // which MeshOf looks up later. The lambdas copy name and head because both arguments may be
    // temporaries.
    const Kit::Model headModel(name + "Head", [head](Shape& shape) { DrawHead(shape, head); }, Kit::Physique());
    const Kit::Model torsoModel(name + "Torso", TravelWear(coat, scarf), Kit::Physique());
    const Kit::Model wearerModel(name + "Wearer", HeadBelowHat(head), Kit::Physique());
    const Engine::Template body("Bodies/" + name, [name](Engine::GameObject& root) {
      // Legs are missing on purpose from this list: no model of them is made for a player, so the
      // figure keeps its common ones.
      for (const std::string part : {"Head", "Torso", "Wearer"}) {
        root.AddChild(part).Add<Engine::SkinnedRenderer>().SetMesh(Kit::MeshOf(name + part));
      }
    });
    const auto pose = [name](Engine::GameObject& stage) {
      AddFigure(stage, "Drovask");
      for (const std::string part : {"Head", "Torso"}) {
        // Finds the slots by the names that AddGearSlots gave them. Head and torso are exchanged
        // and the legs stay.
        stage.FindChild(part + "SMR")->Get<Engine::SkinnedRenderer>()->SetMesh(Kit::MeshOf(name + part));
      }
    };
    // Uses the window of a default figure kind, which is also what the figure above has, as it
    // sets none.
    const Kit::PictureOfModel portrait("2d/Portraits/" + name, pose,
                                       {.From = {0.22f, 0.2f, 1}, .Frame = FigureKind().Face});
  }
};

// Each name is the root of several model names and so has to be unique. Fields left out of the
// looks take their defaults: Survivor7, for one, has tousled hair and no beard.
static const PlayerLook playerLooks[] = {
    {"Survivor1", survivorLooks, Palette::blueCloth, Palette::amberCloth},
    {"Survivor2", {.Skin = 0xA86C48, .Hair = 0x2C2024, .Hairdo = Hairdo::Braids, .Frown = 3}, 0xC8842C, 0x3C9C94},
    {"Survivor3", {.Hair = 0xE0B050, .Hairdo = Hairdo::Cropped, .Beard = Beard::Moustache}, 0x4C8C58, 0xE8DCC0},
    {"Survivor4",
     {.Skin = 0x7C4C34, .Hair = 0x241C20, .Hairdo = Hairdo::Cropped, .Beard = Beard::Full},
     0xA83C4C,
     0xF0C050},
    {"Survivor5", {.Hair = 0xB8482A, .Hairdo = Hairdo::Bun, .Frown = 2}, 0x5C6CA8, 0xD86850},
    {"Survivor6", {.Skin = 0xE8A888, .Hair = 0x4C3440, .Beard = Beard::Long, .Frown = -4}, 0x6C5478, 0x88B4C8},
    {"Survivor7", {.Skin = 0xC88C64, .Hair = 0x40282C, .Frown = 4}, 0x3C8C94, 0xE88C3C},
    {"Survivor8", {.Hair = 0x6C4430, .Hairdo = Hairdo::Braids, .Frown = -3}, 0x9C5C34, 0x74B04C},
    {"Survivor9", {.Skin = 0x8C5C3C, .Hair = 0x302028, .Hairdo = Hairdo::Bun, .Frown = 5}, 0xD8C8A0, 0xA83C4C},
    {"Survivor10", {.Hair = 0x383440, .Beard = Beard::Moustache, .Frown = 12}, 0x4C5468, 0xC84838},
    {"Survivor11", {.Skin = 0xF0C0A0, .Hair = 0xF0D48C, .Frown = 2}, 0xC8586C, 0xFBF1DC},
    {"Survivor12",
     {.Skin = 0xC88C64, .Hair = 0x88888C, .Hairdo = Hairdo::Cropped, .Beard = Beard::Full},
     0x7C8C3C,
     0x3C5C8C},
};

// What a figure stands on in a menu.
static const Kit::Model turfModel("Turf", [](Shape& shape) {
  // Starts and ends at radius 0, which closes the clod below and above. The grass juts out over
  // the soil, 0.83 against 0.79, and the top is flat at y 0, where the figure's feet are.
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
    // A tuft is at most about 0.73 from the middle, so it stays within the top's radius of 0.79.
    const Vector3 root{shape.Random(-0.1, 0.1), 0, shape.Random(0.5, 0.72)};
    for (int blade = 0; blade < 3; ++blade) {
      shape.Rod(root, root + Vector3(0, 0.12, 0) + shape.Scatter(0.055), 0.02, Palette::leaves.Light,
                {.Tip = 0, .Sides = 3});
    }
    // A blossom for some of the tufts, set at 0.13, just above the height of 0.12 around which the
    // blades end.
    if (shape.Random() < 0.3) shape.Blob(root + Vector3(0, 0.13, 0), {0.035, 0.02, 0.035}, {Palette::fur, 0xFFFFFF});
  });
});

static const Kit::PictureOfModel survivorPicture(
    "2d/Figures/Survivor",
    [](Engine::GameObject& stage) {
      Kit::Place(stage, "Turf");
      Engine::Animator& animator = AddFigure(Kit::AddPart(stage, "Survivor", {{-0.08, 0, 0}, {0, -12, 0}}), "Drovask");
      // Comes before the float below, since parameters are declared by a controller.
      animator.SetController(PosingController());
      animator.SetFloat("WeaponEquippedType", 1);
      // The tool is shrunk to 0.72 for the picture alone; its model stays as it is.
      PutInHand(animator.Object(), "Axe").Transform.SetLocalScale(Vector3(0.72f));
    },
    {.From = {0, 0.24, 1}, .Size = {360, 480}, .Frame = {{{0, 0.92, 0}, 3.1}}});

}  // namespace Game::Figures
