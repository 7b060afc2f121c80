// The pictures of encounters, regions and factions: small stages of the same models that stand on the globe.

#include "content/buildings/parts/parts.h"
#include "content/figures/figure.h"
#include "content/globe/look/sights.h"
#include "content/kit/model.h"
#include "content/kit/noise.h"
#include "content/kit/studio.h"

namespace Game::Globe {
namespace {

using Engine::GameObject;
using Engine::Vector3;
using Kit::PictureOfModel;
using Kit::Shape;

constexpr Kit::Shot isletShot{.From = {-0.25, 0.5, 1}, .Size = {384, 320}};
// Three times as wide as high. The frame is given outright, unlike that of isletShot.
constexpr Kit::Shot bannerShot{.From = {0, 0.2, 1}, .Size = {768, 256}, .Frame = {{{0, 2.3, 0}, 6.4}}};

void DrawIslet(Shape& shape, const Kit::Climate& climate) {
  // The profile runs from the middle of the underside out to the rim and back to the middle of the
  // top. The ring at 3.6 stands twice, so soil and turf meet in a sharp line. The top is at height
  // 0, where ArrangeIslet puts things.
  shape.Lathe({0, 0, 0},
              {{0, -1.2, 0x4A3430},
               {2.7, -0.85, 0x5C4030},
               {3.6, -0.3, 0x8C6040},
               {3.6, -0.3, climate.Turf.Dark},
               {3.65, -0.08, climate.Turf.At(0.4)},
               {3.3, 0, climate.Turf.At(0.8)},
               {0, 0, climate.Turf.At(0.35)}},
              {.Sides = 14, .Jitter = 0.018, .Scale = {1, 1, 0.82}});
}

// A field, two ranges of hills and the sky, like the flats of a theatre.
void DrawBackdrop(Shape& shape, const Country& country) {
  constexpr float step = 1.25f;
  const auto glowing = [](Kit::Paint paint) { return Kit::Glowing(paint); };
  Buildings::DrawPanel(shape, {-10, -1, -8}, {20, 0, 0}, {0, 5.5, 0},
                       {glowing(country.Sky.Dark), glowing(country.Sky.Light)});
  // A step of 1.25 has an exact float value, so this makes 16 columns from -10 to 10 without a
  // leftover.
  for (float left = -10; left < 10; left += step) {
    for (const float range : {0.f, 1.f}) {
      const float depth = -7.5f + range;
      const auto ridge = [&](float along) {
        // The far range is higher than the near one, around 2.1 against 1.1, and so shows above
        // it. The shift by 9 keeps the two ridges from running alike. As the height depends only
        // on along, neighbouring columns meet without a gap.
        const float height = 2.1f - range + (1.2f - 0.6f * range) * Kit::Noise({along, 9 * range}, 0.45f);
        return Shape::Corner{{along, height, depth}, glowing(country.Hills.At(1 - 0.7f * range))};
      };
      // The foot of the far range goes 0.45 of the way to the sky's colour and that of the near
      // one only 0.05, which makes distance visible.
      const Kit::Paint haze = glowing(country.Hills.Dark.Towards(country.Sky.Dark, 0.45f - 0.4f * range));
      shape.Triangle({{left, -0.2, depth}, haze}, {{left + step, -0.2, depth}, haze}, ridge(left + step));
      shape.Triangle({{left, -0.2, depth}, haze}, ridge(left + step), ridge(left));
    }
    // The last row begins at -5.25 and ends at -6.5, right at the foot of the near hills.
    for (float front = 6; front > -6.5f; front -= step) {
      const auto field = [&](float east, float south) {
        const Engine::Vector2 point{left + east, front - south};
        return Shape::Corner{{point.x, 0, point.y}, country.Climate.Turf.At(0.55f + 0.45f * Kit::Noise(point, 0.3f))};
      };
      shape.Triangle(field(0, 0), field(step, 0), field(step, step));
      shape.Triangle(field(0, 0), field(step, step), field(0, step));
    }
  }
}

void StandFigure(GameObject& stage, std::string_view figure, const Kit::Placement& placement) {
  Figures::AddFigure(Kit::AddPart(stage, "Figure", placement), figure);
}

void ArrangeIslet(GameObject& stage, const Country& country, const std::string& centrepiece, float scale = 1.15f) {
  // CountryPictures makes the model of this name, and both have to build it in the same way.
  Kit::Place(stage, "Islet" + std::string(country.Name));
  Kit::Place(stage, centrepiece, {{0, 0, -0.1}, {}, scale});
  Kit::Place(stage, country.Trees[0], {{2.65, 0, -0.9}, {}, 0.62});
  Kit::Place(stage, country.Trees[1], {{-2.6, 0, -1.1}, {}, 0.5});
  // The corner at negative x and positive z stays empty, for Enter puts the country's dweller
  // there.
  Kit::Place(stage, country.Boulder, {{2.4, 0, 1.3}, {}, 0.55});
}

void ArrangeBanner(GameObject& stage, const Country& country) {
  Kit::Place(stage, "Backdrop" + std::string(country.Name));
  // A fixed seed, so a banner looks the same each time and the plants of all countries stand
  // alike.
  Engine::Random random(4);
  for (size_t i = 0; i < 26; ++i) {
    // Nearness is limited by the distance from the middle. At along 0 it is 0, which means z -6
    // and scale 0.38; at the edges it can reach 1, with z 3 and scale 1.13. So the plants frame
    // the view and leave the middle open.
    const float along = random.Fraction(-9.6f, 9.6f), nearness = random.Fraction(0, 1) * std::abs(along) / 9.6f;
    const Kit::Placement placement{{along, 0, -6 + 9 * nearness}, {0, 40 * i, 0}, 0.38f + 0.75f * nearness};
    // Every fifth is a boulder. For the others i % 3 / 2 gives 0, 0, 1, so the first tree is
    // chosen more often than the second.
    Kit::Place(stage, i % 5 == 4 ? country.Boulder : country.Trees[i % 3 / 2], placement);
  }
}

// Works through its constructor alone: the models and pictures in it are locals, and building them
// is what enters them. It keeps nothing itself.
class CountryPictures {
 public:
  CountryPictures(const Country& country, const std::string& region, const std::string& landmark) {
    const std::string name(country.Name);
    const Kit::Model islet("Islet" + name, [&country](Shape& shape) { DrawIslet(shape, country.Climate); });
    const Kit::Model backdrop("Backdrop" + name, [&country](Shape& shape) { DrawBackdrop(shape, country); });
    const PictureOfModel banner(
        "2d/Encounters/" + name + "Banner", [&country](GameObject& stage) { ArrangeBanner(stage, country); },
        bannerShot);
    // The landmark is copied into the lambda because the parameter ends with the constructor. The
    // country is held by reference and must live as long as the pictures can be drawn.
    const PictureOfModel ofRegion(
        "2d/Regions/" + region, [&country, landmark](GameObject& stage) { ArrangeIslet(stage, country, landmark); },
        isletShot);
    for (const Sight& sight : sights) {
      // Countries are compared by address, so a sight must refer to the very object that was
      // passed in; an equal copy would get no pictures here.
      if (&sight.Country == &country) Enter(sight);
    }
  }

 private:
  static void Enter(const Sight& sight) {
    const auto arrange = [&sight](GameObject& stage) {
      ArrangeIslet(stage, sight.Country, "Landmark" + std::string(sight.Landmark));
      StandFigure(stage, sight.Country.Dweller, {{-2.3, 0, 1.6}, {0, 12, 0}, 1.05});
    };
    const PictureOfModel picture("2d/Encounters/" + std::string(sight.Name), arrange, isletShot);
  }
};

const std::array countryPictures{CountryPictures(forestCountry, "Alderfold", "LandmarkGrove"),
                                 CountryPictures(tundraCountry, "Rimeheath", "LandmarkQuarry"),
                                 CountryPictures(swampCountry, "Sunkenmere", "LandmarkHamlet"),
                                 CountryPictures(desertCountry, "Saltreach", "LandmarkTown")};

const PictureOfModel oldKnotPicture("2d/Encounters/OldKnotsHollowMiddle",
                                    [](GameObject& stage) { StandFigure(stage, "OldKnot", {}); },
                                    {.From = {-0.2, 0.15, 1}, .Size = {384, 384}, .Frame = {{{0, 3.1, 0}, 7.2}}});

void DrawCoatOfArms(Shape& shape, Kit::Paint field) {
  shape.Plate({{-1.5, 1.5}, {0, 1.8}, {1.5, 1.5}, {1.4, -0.5}, {0, -1.9}, {-1.4, -0.5}}, Kit::Palette::gold,
              {.Thickness = 0.2});
  // The same outline at 0.84 of its size and a little to the front leaves a golden border: at the
  // upper corners 1.5 against 1.26.
  shape.At({{0, 0, 0.12}, {}, 0.84}, [&] {
    shape.Plate({{-1.5, 1.5}, {0, 1.8}, {1.5, 1.5}, {1.4, -0.5}, {0, -1.9}, {-1.4, -0.5}}, field, {.Thickness = 0.2});
  });
}

// A faction has its arms, a hearth in its country, and somebody who speaks for it.
class FactionPictures {
 public:
  struct Look {
    Kit::Paint Field;
    std::string Charge;
    // Charges are models of very different sizes, so each brings its own factor, from 0.52 for a
    // pine to 1.9 for a flame.
    float ChargeScale;
    std::string Hearth, Speaker;
  };

  FactionPictures(const std::string& faction, const Country& country, const Look& look) {
    const std::string arms = "Arms_" + faction, address = "2d/Factions/" + faction;
    const Kit::Model model(arms, [field = look.Field](Shape& shape) { DrawCoatOfArms(shape, field); });
    // Copies the name and the whole look, since both end with the constructor. showSpeaker takes a
    // copy of this lambda in turn and hangs the arms behind the figure.
    const auto showArms = [=](GameObject& stage) {
      Kit::Place(stage, arms);
      // Depth shrinks to 0.3 of the other directions, so a full model becomes a relief on the
      // shield.
      Kit::Place(stage, look.Charge, {{0, -1.05, 0.5}, {}, Vector3(1, 1, 0.3) * look.ChargeScale});
    };
    for (const char* use : {"", "Tab"}) const PictureOfModel picture(address + use, showArms, {.From = {0, 0.05, 1}});
    const auto showHearth = [=, &country](GameObject& stage) {
      // A building is far larger than a landmark, hence 0.55 instead of the usual 1.15.
      ArrangeIslet(stage, country, look.Hearth, 0.55f);
      Kit::Place(stage, "Flame", {{0, 0.15, 1.3}, {}, 0.8});
    };
    const PictureOfModel select(address + "Select", showHearth, isletShot);
    const auto showSpeaker = [=, &country](GameObject& stage) {
      Kit::Place(stage, "Islet" + std::string(country.Name), {.Scale = 0.38});
      showArms(Kit::AddPart(stage, "Arms", {{0.75, 1.75, -0.7}, {0, -10, -6}, 0.48}));
      StandFigure(stage, look.Speaker, {{-0.2, 0, 0.1}, {0, 10, 0}});
    };
    const PictureOfModel main(address + "Main", showSpeaker, {.From = {0, 0.25, 1}, .Size = {384, 448}});
  }
};

// Two factions share forestCountry and therefore its islet and trees; arms, hearth and speaker
// tell them apart.
const std::array factionPictures{
    FactionPictures("forest", forestCountry, {0x2C6C44, "AutumnTree", 0.56f, "BuildingHeadquarters_3", "Maren"}),
    FactionPictures("tundra", tundraCountry, {0x2C64A4, "SnowPine", 0.52f, "BuildingHeadquarters_2", "Ivo"}),
    FactionPictures("ftue", forestCountry, {0x505A74, "Flame", 1.9f, "BuildingHeadquarters_1", "Tobb"})};

}  // namespace
}  // namespace Game::Globe
