/*
 * Draws small emblems and enters pictures of them, and of other models, under addresses that begin
 * with "2d/". A picture knows its model only by name, so several can share one: "SignHammer"
 * serves both Quests/Onboarding and Icons/Workbench, and "SignScroll" both Quests/Main and
 * Icons/WarRoom. The tables at the end tie each address to its model, and a renamed model must be
 * renamed there too.
 */
#include "content/kit/model.h"
#include "content/kit/studio.h"

// The pictures of the kinds of quests, and of what can be done at a building.
namespace Game::Globe {
namespace {

using Kit::PictureOfModel;
using Kit::Shape;
namespace Palette = Kit::Palette;

// All signs share this view from slightly above and to one side, so they match when they stand in
// a row.
constexpr Kit::Shot signShot{.From = {-0.2, 0.25, 1}, .Size = {128, 128}};

void DrawScroll(Shape& shape, Kit::Paint seal) {
  shape.Box({0, 0, 0}, {0.8, 1, 0.04}, Palette::fur, {.Bevel = 0});
  // The rods reach 0.48 to each side and the sheet only 0.4, so their ends stick out as on a real
  // scroll.
  for (const float end : {-0.5f, 0.5f}) shape.Rod({-0.48, end, 0.03}, {0.48, end, 0.03}, 0.09, Palette::hemp);
  for (const float line : {0.27f, 0.12f, -0.03f}) {
    // The front of the sheet is at 0.02 and the lines begin at 0.025, so the two never share a
    // plane and flicker.
    shape.Box({0, line, 0.03}, {0.55, 0.05, 0.01}, Palette::hide, {.Bevel = 0});
  }
  shape.Rod({-0.16, -0.25, 0}, {-0.16, -0.25, 0.14}, 0.18, seal, {.Sides = 9, .Cut = seal.Times(1.25)});
}

const Kit::Model scrollSign("SignScroll", [](Shape& shape) { DrawScroll(shape, 0xC83838); });

const Kit::Model letterSign("SignLetter", [](Shape& shape) {
  shape.Box({0, 0, 0}, {1.1, 0.75, 0.08}, Palette::fur);
  // The flap lies just before the front of the envelope, which is at 0.04. The seal comes out
  // further, to 0.12, and covers its tip.
  shape.At({{0, 0, 0.05}},
           [&] { shape.Plate({{-0.53, 0.35}, {0.53, 0.35}, {0, -0.1}}, Palette::hemp, {.Middle = {0, 0.2}}); });
  shape.Rod({0, -0.04, 0}, {0, -0.04, 0.12}, 0.14, 0xC83838, {.Sides = 9});
});

const Kit::Model sunSign("SignSun", [](Shape& shape) {
  shape.Lathe({0, 0, 0}, {{1, -0.3, 0xF08A24, 0.4}, {0.5, 0.1, Palette::gold}}, {.Sides = 20, .Turn = {90, 0, 0}});
  shape.Blob({0, 0, 0.1}, {0.56, 0.56, 0.3}, {0xFFB830, 0xFFF0A0}, {.Jitter = 0, .IsFine = true});
});

const Kit::Model calendarSign("SignCalendar", [](Shape& shape) {
  shape.Box({0, 0, 0}, {1.05, 0.95, 0.1}, Palette::fur);
  shape.Box({0, 0.4, 0}, {1.09, 0.26, 0.14}, Palette::redCloth);
  for (int day = 0; day < 7; ++day) {
    // Four days fill the upper row and three the lower. Day 5 gives x = 0.345 - 0.23 = 0.115 and y
    // = 0.08 - 0.28 = -0.2. The last one is golden.
    shape.Box({0.345 - 0.23 * (day % 4), 0.08 - 0.28 * (day > 3), 0.05}, {0.16, 0.19, 0.04},
              day == 6 ? Palette::gold : Palette::blueCloth, {.Bevel = 0});
  }
});

const Kit::Model hourglassSign("SignHourglass", [](Shape& shape) {
  constexpr Kit::Paint glass = 0xB8E0F0;
  // Where the colour changes, a ring stands twice at the same spot, once in each paint. That gives
  // the sand a sharp edge; a single ring would let gold fade into glass.
  shape.Lathe({0, 0, 0},
              {{0.33, -0.5, Palette::gold},
               {0.3, -0.25, Palette::gold},
               {0.3, -0.25, glass},
               {0.05, 0, glass},
               {0.05, 0, Palette::gold},
               {0.24, 0.18, Palette::gold},
               {0.24, 0.18, glass},
               {0.33, 0.5, glass}},
              {.Sides = 9});
  for (const float end : {-0.55f, 0.55f}) shape.Box({0, end, 0}, {0.9, 0.12, 0.7}, Palette::wood);
  shape.BothSides([&] { shape.Rod({0.38, -0.5, 0.1}, {0.38, 0.5, 0.1}, 0.04, Palette::paleWood); });
});

const Kit::Model hammerSign("SignHammer", [](Shape& shape) {
  // The hammer is drawn upright and tilted as a whole, so handle and head keep simple coordinates.
  shape.At({.Turn = {0, 0, 35}}, [&] {
    shape.Rod({0, -0.7, 0}, {0, 0.5, 0}, 0.085, Palette::paleWood);
    shape.Box({0, 0.35, 0}, {0.8, 0.38, 0.36}, Palette::steel, {.Bevel = 0.06});
  });
});

PictureOfModel Sign(const std::string& address, const std::string& model) {
  return {"2d/" + address, model, signShot};
}

const std::array questSigns{Sign("Quests/Main", "SignScroll"),       Sign("Quests/Daily", "SignSun"),
                            Sign("Quests/Weekly", "SignCalendar"),   Sign("Quests/Repeatable", "SignHourglass"),
                            Sign("Quests/Faction", "CircleToken"),   Sign("Quests/FTUE", "LandmarkClearing"),
                            Sign("Quests/Onboarding", "SignHammer"), Sign("Quests/BaseDefense", "LandmarkRaid")};

const std::array buildingSigns{Sign("Icons/Headquarters", "Flame"),   Sign("Icons/Stash", "Chest"),
                               Sign("Icons/Workbench", "SignHammer"), Sign("Icons/Sawpit", "SawBlade"),
                               Sign("Icons/Furnace", "IronBar"),      Sign("Icons/Gunsmith", "SmithsAnvil"),
                               Sign("Icons/Armory", "CrossedSwords"), Sign("Icons/RecoveryStation", "Backpack"),
                               Sign("Icons/WarRoom", "SignScroll"),   Sign("Icons/Caravan", "Wagon"),
                               Sign("Icons/Mailbox", "SignLetter"),   Sign("Icons/TradeStation", "TradersScales")};

}  // namespace
}  // namespace Game::Globe
