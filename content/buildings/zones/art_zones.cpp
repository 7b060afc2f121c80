// The land around a base: a bright clearing with the grid in it, and woods that grow darker around that.

#include "content/buildings/measures.h"
#include "content/buildings/trade.h"
#include "content/buildings/zones/first_camp.h"
#include "content/buildings/zones/undergrowth.h"
#include "content/kit/noise.h"
#include "content/kit/scenery/fire.h"
#include "content/kit/scenery/landscape.h"
#include "content/kit/scenery/scenery_model.h"
#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"

namespace Game::Buildings {
namespace {

using Engine::GameObject;

// A base is seen from twice as far as a level, so its land is made smaller and then enlarged: fewer, larger facets.
constexpr float landScale = 1.6f;
constexpr float clearingReach = plotReach / landScale;
// As far as the overview shows in a wide window. The two lands meet at the home's northern edge.
constexpr Kit::Plot homeLand{{-38.4, -25.6}, {38.4, 32}}, defenceLand{{-38.4, -25.6}, {38.4, 38.4}};
constexpr float fenceLine = -clearingReach - 1.6f;
constexpr Vector2 pondPlace{-14.2, -3};

struct Wilds {
  const Kit::Climate& Climate;
  std::array<const char*, 5> Trees;      // along the edge
  std::array<const char*, 2> DeepTrees;  // the second in stands among the first
  std::array<const char*, 8> Scrub;
  std::array<const char*, 4> Trifles;  // at the feet of the others; the first also grows along the edge
};

constexpr Wilds forestWilds{Kit::forest,
                            {"Pine", "DarkPine", "LeafyTree", "Pine", "AutumnTree"},
                            {"DeepPine", "DeepAlder"},
                            {"Boulder", "BerryBush", "Bush", "Bush", "Bush", "Rock", "Stump", "Boulder"},
                            {"Fern", "Fern", "Fern", "Mushrooms"}};
constexpr Wilds tundraWilds{Kit::tundra,
                            {"SnowPine", "SnowPine", "DarkPine", "SnowPine", "DeadTree"},
                            {"DeepSnowPine", "DeepPine"},
                            {"SnowBoulder", "FrostShrub", "Juniper", "Stump", "Log", "Juniper", "Rock", "SnowBoulder"},
                            {"Heather", "Heather", "Snowdrift", "Flagstone"}};

// The rest of the scrub is waded through.
bool IsHard(std::string_view model) {
  return model.ends_with("Boulder") || model == "Stump" || model == "Log";
}

void DrawDeepPine(Shape& shape, Shades needles) {
  for (const float tier : {0.f, 1.f, 2.f, 3.f}) {
    shape.Lathe({0, 0.7f + 0.88f * tier, 0},
                {{1.55f - 0.33f * tier, 0, needles.At(0.6f + 0.13f * tier), 0.22},
                 {0, 1.65f - 0.08f * tier, tier == 3 ? needles.Light : needles.Dark}},
                {.Sides = 10, .Jitter = 0.06, .Turn = shape.Scatter({3, 90, 0})});
  }
}

const Kit::Model deepPineModel("DeepPine", [](Shape& shape) { DrawDeepPine(shape, Palette::needles); });
const Kit::Model deepSnowPineModel("DeepSnowPine", [](Shape& shape) { DrawDeepPine(shape, {0x184450, 0xB4D0DC}); });
const Kit::Model deepAlderModel("DeepAlder", [](Shape& shape) {
  constexpr Shades leaves{0x1C4C44, 0x6C9C4C};
  shape.Around(3, [&] {
    const float size = shape.Random(1, 1.2);
    shape.Blob({0, 1.5, 0.75}, size, {leaves.Dark, leaves.At(0.65)}, {.Jitter = 0.1});
  });
  shape.Blob({0, 2.7, 0}, {1.1, 1, 1.1}, {leaves.At(0.3), leaves.Light}, {.Jitter = 0.1});
});

// Lays out a zone. Its points are those of the land before it is enlarged.
class Clearing {
 public:
  Clearing(GameObject& root, const Wilds& wilds, Kit::Plot whole, uint32_t seed)
      : root_(root),
        scenery_(Kit::AddPart(root, "Scenery", {.Scale = landScale})),
        wilds_(wilds),
        ground_(wilds.Climate, whole, {Vector2(1.5f - clearingReach), Vector2(clearingReach - 1.5f)}, seed),
        land_(scenery_, ground_, seed),
        random_(seed) {
    ground_.Mow({Vector2(-clearingReach), Vector2(clearingReach)});
    ground_.Strew(wilds.Trifles.front());
  }

  void LayHome() {
    ground_.AddPath({{0.3, -1}, {0.8, -5}, {0, -9}, {0, -12}, {1.5, -17}, {-1, -26}}, 1.5);
    ground_.AddPath({{0, 0}, {3, 2}, {7, 2.4}, {11, 4.5}, {17, 5}, {39, 10}}, 1.1);
    ground_.AddPath({{-0.8, 1}, {-2.4, 3.4}, {-2, 6.4}, {1, 10}}, 0.9);
    ground_.AddPath({{1, 10}, {1.8, 16}, {-0.8, 24}, {0, 32}}, 1.9);  // to the defences
    ground_.AddPath({{-0.2, 30}, {0, 32}}, 2.4);                      // as wide as it goes on there
    ground_.AddYard({0, 0}, 1.9);
    ground_.AddPond(pondPlace, pondPlace + Vector2(-1.5, 3), 2.2);
    Put("Gateway", {0, fenceLine}, 1, 180);
    Put("LampPost", {clearingReach + 1.2f, 5.9}, 1.1, 180);
    MakeSolid(Put("Woodpile", {5.5, clearingReach + 0.9f}, 1.2, 170));
    MakeSolid(Put("Log", {-3, clearingReach + 0.8f}, 1.3, 10));
    land_.PutFence({-7, fenceLine}, {-2.8, fenceLine});
    land_.PutFence({2.8, fenceLine}, {6, fenceLine});
    AddFirstCamp(root_);
    GameObject& hedges = AddThicket(root_, "Hedges", 0.7f);
    for (const Vector2 point : {Vector2{-8.2, -8.6}, {5.4, -5.9}}) Grow(hedges, wilds_.Scrub[1], point, 1.1f);
    for (const Vector2 point : {Vector2{-7.4, -9.8}, {9.4, -6.6}}) Grow(hedges, wilds_.Scrub[2], point, 1.2f);
    OvergrowGrid([this](Vector2 point) {
      return Kit::Ramp(7, 17, glm::length(point * Vector2(0.92f, 1)) + 4.5f * ground_.Variation(point, 0.22f));
    });
  }

  // Raiders come down the three roads from the north, and the way home leaves to the south.
  void LayApproach() {
    ground_.AddPath({{0, -26}, {0, -10}, {0.6, -2}, {-0.5, 6}, {0, 14}, {2, 39}}, 2.4);
    for (const float side : {-1.f, 1.f}) {
      ground_.AddPath({{0.3, 0}, {5 * side, 5}, {10 * side, 12}, {22 * side, 26}, {30 * side, 39}}, 1.6);
    }
    Put("GatePosts", {0, fenceLine}, 1, 180);
    for (const float side : {-1.f, 1.f}) land_.PutFence({2.8f * side, fenceLine}, {14 * side, fenceLine});
    if (&wilds_ == &forestWilds) Trample();  // elsewhere, snow has covered it
    MarkOldFights();
    OvergrowGrid([this](Vector2 point) {
      return 0.08f + Kit::Ramp(9, 20, std::abs(point.x) + 4 * ground_.Variation(point, 0.22f));
    });
  }

  void Finish() {
    PlantWoods();
    StrewEdge();
    ground_.Build(scenery_);
    AddUndergrowth(
        root_,
        [this](Vector2 point) -> std::optional<Paint> {
          if (ground_.DistanceToPath(point / landScale) < 0.3f) return std::nullopt;
          return ground_.Climate().Blades.value_or(ground_.TurfAt(point / landScale));
        },
        ground_.Climate().Growth);
    Kit::AddFireflies(root_, {0, 1.6, 0}, Vector2(2.2f * plotReach));
  }

 private:
  GameObject& Put(std::string_view model, Vector2 point, float scale, std::optional<float> heading = {}) {
    GameObject& thing = land_.Put(model, point, {scale / landScale, heading});
    thing.Get<Engine::MeshRenderer>()->SetMesh(Kit::SceneryModel::Of(model).FromAbove);
    return thing;
  }

  bool IsFree(Vector2 point, float room) const {
    return ground_.DistanceToPath(point) > room && ground_.DistanceToWater(point) > room;
  }

  // They keep further off in the south, where they would hide cells, and in the west, where they would shade them.
  float DepthInWoods(Vector2 point) const {
    const Vector2 beyond = glm::abs(point + Vector2(1.2f, 1.3f)) - Vector2(clearingReach + 0.6f, clearingReach + 0.3f);
    return glm::length(glm::max(beyond, Vector2(0))) - 2.6f + 0.8f * ground_.Variation(point, 0.2f);
  }

  void PlantWoods() {
    constexpr float spacing = 2.1f;
    const Kit::Plot whole = ground_.Whole();
    for (float north = whole.Least.y; north < whole.Most.y; north += spacing) {
      for (float east = whole.Least.x; east < whole.Most.x; east += spacing) {
        const Vector2 point{east + random_.Fraction(-0.75f, 0.75f), north + random_.Fraction(-0.75f, 0.75f)};
        const float depth = DepthInWoods(point);
        if (depth < 0 || !IsFree(point, 1)) continue;
        const bool isAtEdge = depth < 1.8f || (depth < 8 && random_.Fraction() < 0.06);
        if (isAtEdge) {
          Put(Pick(wilds_.Trees), point, random_.Fraction(1, 1.45f));
        } else {
          const bool isInStand = ground_.Variation(point, 0.13f) + 0.5f * ground_.Variation(point, 1.7f) > 0.15f;
          auto& tree =
              *Put(wilds_.DeepTrees[isInStand], point, random_.Fraction(1.15f, 1.75f)).Get<Engine::MeshRenderer>();
          tree.CastsShadows = false;
          tree.Tint =
              Shades(0xC0D4E8, 0xFFFFD8).At(0.3f + ground_.Variation(point, 0.2f) + random_.Fraction(0, 0.5f)).Color;
        }
      }
    }
  }

  // The wilds begin on the grid, and the settlement pushes them back as it spreads. Wildness runs from 0 to 1, and
  // takes points of the enlarged land.
  void OvergrowGrid(const std::function<float(Vector2)>& wildnessAt) {
    GameObject &scrub = AddThicket(root_, "Scrub", 1.3f), &saplings = AddThicket(root_, "Saplings", 3.5f);
    for (float north = -plotReach; north <= plotReach; north += cellSize) {
      for (float east = -plotReach; east <= plotReach; east += cellSize) {
        const Vector2 point{east + random_.Fraction(-0.7f, 0.7f), north + random_.Fraction(-0.7f, 0.7f)};
        const float wildness = wildnessAt(point);
        if (!IsFree(point / landScale, 0.9f) || random_.Fraction() > 1.3f * wildness) continue;
        const bool wouldHideTheMiddle = point.y < -2 - 0.5f * std::abs(point.x);
        const bool wouldHideAWay = ground_.DistanceToPath((point + Vector2(0, 3)) / landScale) < 0;
        const bool isTree = wildness > 0.45f && random_.Fraction() < 0.5 && !wouldHideTheMiddle && !wouldHideAWay;
        if (!isTree && wildness > 0.3f && random_.Fraction() < 0.55) {
          continue;  // or it would look like no place to build
        }
        const char* model = isTree ? Pick(wilds_.Trees) : wildness > 0.2f ? Pick(wilds_.Scrub) : Pick(wilds_.Trifles);
        GameObject& growth = Grow(isTree ? saplings : scrub, model, point, random_.Fraction(0.7f, 1.15f));
        if (isTree || IsHard(model)) MakeSolid(growth);
        ground_.Darken(point / landScale, isTree ? 2 : 1.1f, 0.15f + 0.25f * std::min(wildness, 1.f));

        const Vector2 foot = point + Vector2{random_.Fraction(-1, 1), random_.Fraction(-1.1f, -0.6f)};
        if (IsFree(foot / landScale, 0.3f)) Grow(scrub, Pick(wilds_.Trifles), foot, random_.Fraction(0.7f, 1.1f));
      }
    }
  }

  GameObject& Grow(GameObject& thicket, std::string_view model, Vector2 point, float scale) {
    GameObject& growth = Kit::Place(thicket, model, {{point.x, 0, point.y}, {0, random_.Fraction(0, 360), 0}, scale});
    auto& renderer = *growth.Get<Engine::MeshRenderer>();
    renderer.SetMesh(Kit::SceneryModel::Of(model).FromAbove);
    renderer.CastsShadows = renderer.Mesh()->Bounds().max.y * scale > Kit::SceneryModel::shadowedHeight;
    return growth;
  }

  void Trample() {
    for (const auto& [from, to, radius] : {std::tuple(Vector2(-1.6f, -9.4f), Vector2(1.6f, -9.4f), 1.4f),
                                           {{-0.4f, -1}, {0.8f, 0.6f}, 2.4f},
                                           {{-4.4f, 4}, {4.6f, 4}, 1.2f}}) {
      ground_.Cover(from, to, radius, wilds_.Climate.Path.At(0.2f));
    }
  }

  // What earlier nights have left beside the roads.
  void MarkOldFights() {
    GameObject& remains = AddThicket(root_, "Remains", 1.5f);
    for (const Vector2 point : {Vector2{-7, -7.5}, {6.5, -3}, {-7.5, 1}, {4.2, 11.5}}) {
      ground_.AddPath({point / landScale, (point + Vector2(1.3f, 0.5f)) / landScale}, 1.5f);
      Grow(remains, "OldBones", point, 1.1f);
    }
    for (const Vector2 point :
         {Vector2{-5.4, -8.2}, {4.9, -6.6}, {10.6, -14.2}, {-5.2, -2.2}, {5, 1.2}, {-12.6, -2}, {12.4, -2.6}}) {
      const float heading = 180 + random_.Fraction(-25, 25);
      MakeSolid(Kit::Place(remains, "BrokenBarrier", {{point.x, 0, point.y}, {0, heading, 0}}));
    }
    MakeSolid(Grow(remains, "BrokenCart", {8.5, -9.5}, 1));
    MakeSolid(Grow(remains, "DeadTree", {-9.5, -3.5}, 1.1f));
    for (const Vector2 point : {Vector2{-8.6, -11.4}, {-7, -12.2}, {-9.9, -12.6}}) {
      ground_.Darken(point / landScale, 0.8f);
      MakeSolid(Kit::Place(remains, "Gravestone", {{point.x, 0, point.y}, {0, random_.Fraction(160, 200), 0}}));
    }
  }

  const char* Pick(std::span<const char* const> models) { return models[random_.Next() % models.size()]; }

  void StrewEdge() {
    for (int i = 0; i < 450; ++i) {
      const Vector2 point = Vector2{random_.Fraction(-1, 1), random_.Fraction(-1, 1)} * (clearingReach + 7);
      const bool isOffGrid = std::max(std::abs(point.x), std::abs(point.y)) > clearingReach + 0.8f;
      const bool isAtFence = std::abs(point.y - fenceLine) < 1;
      if (isOffGrid && !isAtFence && DepthInWoods(point) < 0.3f && IsFree(point, 1.2f)) {
        Put(Pick(wilds_.Scrub), point, random_.Fraction(0.9f, 1.5f)).Get<Engine::Renderer>()->CastsShadows = false;
      }
    }
  }

  GameObject &root_, &scenery_;
  const Wilds& wilds_;
  Kit::Ground ground_;
  Kit::Landscape land_;
  Engine::Random random_;
};

// A frame just outside the grid, which keeps buildings off the cells that lie beyond it.
void AddBuildingLimits(GameObject& root) {
  GameObject& limits = root.AddChild("BuildingLimits");
  for (const float heading : {0.f, 90.f, 180.f, 270.f}) {
    const Vector3 turn{0, heading, 0};
    GameObject& side = Kit::AddPart(limits, "Side", {Engine::FromAngles(turn) * Vector3(0, 0, plotReach + 1), turn});
    auto& collider = side.Add<Engine::BoxCollider>();
    collider.SetSize({2 * plotReach + 3, 1, 1});
    collider.SetTrigger(true);
  }
}

class ArtZones {
 public:
  ArtZones(const std::string& faction, const Wilds& wilds) {
    Enter("Artzones/Homebase_" + faction, wilds, homeLand, 3, &Clearing::LayHome);
    Enter("Artzones/Defence_" + faction, wilds, defenceLand, 11, &Clearing::LayApproach);
  }

 private:
  static void Enter(std::string address, const Wilds& wilds, Kit::Plot whole, uint32_t seed, void (Clearing::*lay)()) {
    const Engine::Template zone(std::move(address), [&wilds, whole, seed, lay](GameObject& root) {
      Clearing clearing(root, wilds, whole, seed);
      (clearing.*lay)();
      clearing.Finish();
      AddBuildingLimits(root);
    });
  }
};

const std::array artZones{ArtZones("forest", forestWilds), ArtZones("ftue", forestWilds),
                          ArtZones("tundra", tundraWilds)};

}  // namespace
}  // namespace Game::Buildings
