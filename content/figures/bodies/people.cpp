/*
 * Dresses the people of the game by laying shared pieces over one another: a head, a coat, hands
 * and trousers, with whatever marks the person added on top. Each drawing function fills the shape
 * it is handed and keeps no state. The constants at the end turn these functions into named
 * figures when the program starts, with a repertoire, a scale and a portrait window where the
 * defaults don't do. Wanderer makes such a function from a few colours, for people who differ in
 * little else.
 */
#include "content/figures/bodies/clothes.h"
#include "content/figures/bodies/heads.h"
#include "content/figures/figure_kind.h"

namespace Game::Figures {

using Kit::Paint;
using Kit::Shape;
namespace Palette = Kit::Palette;

// The portrait window for figures of ordinary scale: centred 1.8 above the ground and 1.2 in size,
// a little higher than Tobb's, which is centred at 1.7.
static constexpr Kit::Shot::Cutout faceUnderHat{{0, 1.8f, 0}, 1.2f};

static void DrawTobb(Shape& shape) {
  DrawHead(shape, {.Skin = 0xE8A888, .Hair = 0xE0DCD4, .Hairdo = Hairdo::Covered, .Beard = Beard::Long, .Frown = -8});
  shape.On("Head", [&] {
    constexpr Paint wool = 0x4C8458;
    shape.Lathe({0, 0.45, -0.02}, {{0.31, 0, wool}, {0.27, 0.17, wool}, {0, 0.3, wool.Times(1.2)}},
                {.Sides = 9, .Turn = {-10, 0, 0}});
    // The brim has the same tilt and number of sides as the cap above; changing one alone would
    // make them part.
    shape.Hoop({0, 0.48, -0.02}, 0.28, 0.055, wool.Times(0.8), {.Sides = 9, .Turn = {-10, 0, 0}});
  });
  DrawCoat(shape, {.Cloth = Palette::hide, .Sleeves = Palette::redCloth, .HasFurCollar = true});
  // DrawHands paints leather gloves unless told otherwise, so bare hands need the colour of the
  // face repeated here.
  DrawHands(shape, 0xE8A888);
  DrawTrousers(shape, {.Cloth = 0x54483C});
}

static void DrawMaren(Shape& shape) {
  DrawHead(shape, {.Hair = 0x584048, .Hairdo = Hairdo::Bun, .Frown = 4});
  DrawCoat(shape, {.Cloth = 0xA83C4C, .Trim = Palette::amberCloth, .Skirt = 0.46});
  shape.On("Hips", [&] {
    // The apron hangs from the hips and not the torso, and leans by 16 degrees to go along with
    // the long skirt of 0.46 under it.
    shape.Box({0, -0.17, 0.29}, {0.38, 0.46, 0.03}, Palette::fur, {.Bevel = 0, .Turn = {-16, 0, 0}, .Taper = 0.75});
  });
  DrawScarf(shape, Palette::fur);
  DrawHands(shape, Palette::skin);
  DrawTrousers(shape, {});
}

static void DrawIvo(Shape& shape) {
  constexpr Paint skin = 0xC88C64;
  DrawHead(shape, {.Skin = skin, .Hair = 0x302838, .Hairdo = Hairdo::Covered, .Beard = Beard::Moustache, .Frown = -10});
  DrawBrimmedHat(shape, 0x3C7C84, Palette::fur, 0.38);
  shape.On("Head", [&] {
    // The rims are centred on the eyes that DrawFace puts at about x 0.11 and y 0.31, and lie just
    // in front of them. Move the eyes there and these have to follow.
    shape.BothSides(
        [&] { shape.Hoop({0.11, 0.31, 0.255}, 0.085, 0.014, Palette::gold, {.Sides = 8, .Turn = {90, 0, 0}}); });
    shape.Limb({{0.27, 0.56, 0}, {0.36, 0.8, -0.1}, {0.38, 0.95, -0.28}}, 0.055, Palette::amberCloth,
               {.Tip = 0.01, .Sides = 4});
  });
  DrawCoat(shape, {.Cloth = 0xC8A458, .Trim = 0x3C7C84, .Skirt = 0.28});
  DrawSash(shape);
  DrawScarf(shape, 0x3C7C84);
  shape.On("Torso", [&] {
    // Two rolls strapped to the back, where z is negative. They lean to opposite sides, and their
    // different depths, -0.27 and -0.3, keep them from lying in one plane.
    shape.Rod({0.15, 0, -0.27}, {-0.4, 0.85, -0.27}, 0.09, Palette::fur, {.Cut = Palette::hemp});
    shape.Rod({0.2, 0.05, -0.3}, {0.45, 0.78, -0.3}, 0.07, Palette::hemp, {.Cut = Palette::fur});
  });
  DrawHands(shape, skin);
  DrawTrousers(shape, {.Cuffs = Palette::hide});
}

// He has kept the kilns of the salt works burning, whoever for.
static void DrawStoker(Shape& shape) {
  constexpr Paint skin = 0xA87458, soot = 0x3C3438, ember = Kit::Glowing(0xFF8A28);
  DrawHead(shape, {.Skin = skin, .Hair = 0x2C2428, .Hairdo = Hairdo::Cropped, .Beard = Beard::Full, .Frown = 20});
  shape.On("Head", [&] {
    // Goggles: the tubes begin at the eyes of DrawFace and reach past them to z 0.33, where the
    // glowing ends hide them. The strap below runs at the same height of 0.31.
    shape.BothSides(
        [&] { shape.Rod({0.13, 0.31, 0.22}, {0.13, 0.31, 0.33}, 0.11, Palette::copper, {.Sides = 8, .Cut = ember}); });
    shape.Hoop({0, 0.31, 0}, 0.29, 0.035, Palette::strap, {.Sides = 9});
  });
  // Sleeves in the colour of the skin make the arms look bare.
  DrawCoat(shape, {.Cloth = 0x6C3C34, .Sleeves = skin, .Trim = soot, .Skirt = 0.2});
  shape.On("Torso", [&] {
    shape.Box({0, 0.3, 0.27}, {0.46, 0.5, 0.05}, soot, {.Bevel = 0, .Taper = 0.8});
    // The lower half of the apron lies further forward and reaches up to about 0.16, above the
    // lower edge of the bib at 0.05, so no gap shows between them.
    shape.Box({0, -0.12, 0.31}, {0.6, 0.56, 0.05}, soot.Times(0.85), {.Bevel = 0, .Turn = {-10, 0, 0}, .Taper = 0.85});
    // A drum on his back, with radius 0.27 around z -0.42, so its far side comes to about -0.69.
    // The glowing door below sits at -0.68 for that reason and has to move if the drum grows.
    shape.Rod({0, -0.05, -0.42}, {0, 0.62, -0.42}, 0.27, Palette::darkIron, {.Sides = 9, .Cut = Palette::copper});
    shape.Box({0, 0.25, -0.68}, {0.26, 0.26, 0.05}, ember, {.Bevel = 0});
    // The chimney starts at 0.6, just inside the drum that ends at 0.62, and widens upwards.
    shape.Rod({0.16, 0.6, -0.42}, {0.2, 1.35, -0.46}, 0.07, Palette::copper, {.Tip = 0.1, .Cut = ember});
  });
  DrawShoulderPieces(shape, {Palette::darkIron, Palette::copper}, 1.3);
  DrawHands(shape, soot);
  DrawTrousers(shape, {.Cloth = soot, .Boots = Palette::strap, .Cuffs = Palette::copper});
}

static void DrawTollman(Shape& shape) {
  constexpr Paint scarlet = 0xB8303C, felt = 0x3C3848;
  DrawHead(shape, {.Skin = 0xE0B098, .Hair = 0x302830, .Hairdo = Hairdo::Covered, .Frown = 22});
  DrawBrimmedHat(shape, felt, scarlet, 0.47);
  shape.On("Head", [&] {
    // The scarf over the face reaches from about 0.04 to 0.26, which covers the mouth at 0.145 and
    // stops right below the eyes. It is also deeper than the head, so that its front stands clear
    // of the skin.
    shape.Box({0, 0.15, 0.04}, {0.54, 0.22, 0.53}, scarlet, {.Bevel = 0.09});
    shape.Lathe({0, 0.08, 0.24}, {{0, -0.24, scarlet.Times(0.8)}, {0.2, 0, scarlet}},
                {.Sides = 4, .Turn = {0, 45, 0}, .Scale = {0.8, 1, 0.8}});
    shape.Rod({0, 0.64, 0.24}, {0, 0.65, 0.28}, 0.075, Palette::gold, {.Sides = 8});
  });
  DrawCoat(shape, {.Cloth = 0x585468, .Trim = scarlet, .Skirt = 0.34});
  DrawSash(shape);
  DrawShoulderPieces(shape, {scarlet.Times(0.75), scarlet}, 1.25);
  shape.On("Hips", [&] { shape.Blob({-0.3, -0.04, 0.2}, {0.11, 0.13, 0.1}, Palette::gold); });
  DrawHands(shape, felt);
  DrawTrousers(shape, {.Cloth = felt, .Boots = Palette::strap, .Cuffs = felt});
}

static void DrawTollCaptain(Shape& shape) {
  // The captain is a whole tollman with more on top, so a change to DrawTollman shows on both.
  DrawTollman(shape);
  shape.On("Head", [&] {
    shape.Hoop({0, 0.6, 0}, 0.3, 0.05, Palette::gold, {.Sides = 9});
    shape.Limb({{0.24, 0.62, 0.05}, {0.42, 1, -0.05}, {0.36, 1.25, -0.35}}, 0.1, Palette::fur,
               {.Tip = 0.02, .Sides = 4});
  });
  // The tollman's shoulder pieces are still there at size 1.25; these cover them by being larger.
  DrawShoulderPieces(shape, {Palette::gold.Times(0.75), Palette::gold}, 1.5);
  shape.On("Torso", [&] {
    // The cloak is centred a little behind the body and spreads from 0.32 at the shoulders to 0.46
    // at the hem.
    shape.Lathe({0, 0, -0.08}, {{0.46, -0.5, 0x8C2430}, {0.32, 0.5, 0xB8303C}}, {.Sides = 8, .Scale = {1, 1, 0.62}});
  });
}

// One of the other drovask whom the player meets on the map.
static Kit::Model::Builder Wanderer(const Looks& looks, Paint cloth, Paint scarf) {
  // Captures copies, which it must: looks refers to a temporary in the figure definitions below,
  // gone by the time a stored builder is called.
  return [=](Shape& shape) {
    DrawHead(shape, looks);
    DrawCoat(shape, {.Cloth = cloth, .HasFurCollar = true});
    DrawScarf(shape, scarf);
    DrawWornBackpack(shape);
    DrawHands(shape);
    DrawTrousers(shape, {});
  };
}

static const Figure tobbFigure({.Name = "Tobb", .Face = {{0, 1.7, 0}, 1.2}, .Body = DrawTobb});
static const Figure marenFigure({.Name = "Maren", .Face = faceUnderHat, .Body = DrawMaren});
static const Figure ivoFigure({.Name = "Ivo", .Face = faceUnderHat, .Body = DrawIvo});
// Face isn't worked out from Scale here. The taller figures have their windows raised and widened
// by hand, so both numbers change together.
static const Figure stokerFigure(
    {.Name = "Stoker", .Plays = TollmanRepertoire, .Scale = 1.34, .Face = {{0, 2.2f, 0}, 1.4f}, .Body = DrawStoker});
static const Figure tollmanFigure(
    {.Name = "Tollman", .Plays = TollmanRepertoire, .Face = faceUnderHat, .Body = DrawTollman});
static const Figure tollCaptainFigure({.Name = "TollCaptain",
                                       .Plays = TollmanRepertoire,
                                       .Scale = 1.36,
                                       .Face = {{0, 2.27f, 0}, 1.55f},
                                       .Body = DrawTollCaptain});
// Without a Face the default window of the figure kind applies, as it does for the other
// wanderers.
static const Figure runaFigure({.Name = "Runa",
                                .Plays = SurvivorRepertoire,
                                .Body = Wanderer({.Hair = 0xE0B050, .Hairdo = Hairdo::Braids, .Frown = 3}, 0x4C9458,
                                                 Palette::redCloth)});
static const Figure oskFigure({.Name = "Osk",
                               .Plays = SurvivorRepertoire,
                               .Body = Wanderer({.Hair = 0x38303C, .Hairdo = Hairdo::Cropped, .Beard = Beard::Full},
                                                0x88A4BC, Palette::blueCloth)});
static const Figure lioFigure({.Name = "Lio",
                               .Plays = SurvivorRepertoire,
                               .Body = Wanderer({.Skin = 0xA86C48, .Hair = 0x2C2024, .Frown = -4}, 0xD88834,
                                                0x3C9C94)});
static const Figure scoutFigure(
    {.Name = "Scout",
     .Body = Wanderer({.Hair = 0x94502C, .Hairdo = Hairdo::Cropped, .Beard = Beard::Moustache}, 0x4C8C4C,
                      Palette::amberCloth)});

}  // namespace Game::Figures
