#include "content/buildings/zones/undergrowth.h"

#include "content/buildings/measures.h"
#include "content/buildings/parts/parts.h"
#include "content/kit/model.h"
#include "content/kit/noise.h"
#include "content/kit/scenery/decoration.h"
#include "engine/assets/catalogue.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/render/listed.h"

namespace Game::Buildings {
namespace {

using Engine::GameObject;

class Footing final : public Engine::Listed<Footing> {
 public:
  float Width = 0;

  bool Covers(Vector3 point, float margin) const {
    const Vector3 away = glm::abs(point - Object().Transform.Position());
    return std::max(away.x, away.z) < Width / 2 + margin;
  }
};

// Hides those of its children that a footing covers, whenever one has come, gone or moved.
class Undergrowth final : public Engine::Component {
 public:
  float Margin = 0;

 private:
  void OnLateFrame() override {
    const auto footings = Footing::AllActive();
    const auto placeOf = [](const Footing* footing) { return footing->Object().Transform.Position(); };
    if (std::ranges::equal(footings, seen_, {}, placeOf)) return;

    seen_.resize(footings.size());
    std::ranges::transform(footings, seen_.begin(), placeOf);
    for (const auto& plant : Object().Children()) {
      const auto covers = [&](const Footing* footing) { return footing->Covers(plant->Transform.Position(), Margin); };
      plant->SetActive(std::ranges::none_of(footings, covers));
    }
  }

  std::vector<Vector3> seen_;
};

// Stands at the first of the places that no footing covers.
class StepsAside final : public Engine::Component {
 public:
  std::vector<Vector3> Places;

 private:
  void OnLateFrame() override {
    const auto isFree = [this](Vector3 place) {
      constexpr float elbowRoom = 0.7f;
      const Vector3 point = Object().Parent()->Transform.ToWorld(place);
      return std::ranges::none_of(Footing::AllActive(),
                                  [=](auto* footing) { return footing->Covers(point, elbowRoom); });
    };
    const auto free = std::ranges::find_if(Places, isFree);
    const Vector3 place = free == Places.end() ? Places.back() : *free;
    if (Object().Transform.LocalPosition() != place) Object().Transform.SetLocalPosition(place);
  }
};

// Blades have the ground's normal, so that a meadow is lit as one surface.
std::shared_ptr<Engine::Mesh> Swaying(Shape& shape) {
  Engine::MeshData data = shape.Finish();
  data.Normals.assign(data.Positions.size(), Engine::up);
  for (const Vector3 position : data.Positions) data.Coordinates.emplace_back(0, 3 * position.y);
  return std::make_shared<Engine::Mesh>(std::move(data));
}

// Grey, for the ground to tint.
const Engine::Asset<Engine::Mesh> grassClump("Meshes/GrassClump", [] {
  constexpr Paint root = 0xA0A8B0, tip = 0xFFFFF0;
  Shape shape;
  for (int tuft = 0; tuft < 10; ++tuft) {
    shape.At({shape.Scatter({0.85, 0, 0.85}), shape.Scatter({0, 180, 0}), shape.Random(0.8, 1.5)}, [&] {
      shape.Around(3, [&] {
        const float lean = shape.Random(0.1, 0.22);
        shape.Triangle({{-0.06, 0, 0.04}, root}, {{0.06, 0, 0.04}, root}, {{0, shape.Random(0.16, 0.32), lean}, tip});
      });
    });
  }
  return Swaying(shape);
});

const Engine::Asset<Engine::Mesh> flowerClump("Meshes/FlowerClump", [] {
  constexpr Paint heart = 0xFFD890, petal = 0xFFFFFF;
  Shape shape;
  for (int flower = 0; flower < 6; ++flower) {
    shape.At({Vector3(0, 0.3, 0) + shape.Scatter({0.75, 0.06, 0.75}), {}, shape.Random(0.8, 1.3)}, [&] {
      shape.Around(5,
                   [&] { shape.Triangle({{0, 0, 0}, heart}, {{-0.065, 0, 0.09}, petal}, {{0.065, 0, 0.09}, petal}); });
    });
  }
  return Swaying(shape);
});

void Plant(GameObject& meadow, std::string_view model, const Kit::Placement& placement, Paint paint) {
  auto& renderer = *Kit::Place(meadow, model, placement, "Grass").Get<Engine::MeshRenderer>();
  renderer.Tint = paint.Color;
  renderer.CastsShadows = false;
}

}  // namespace

void AddUndergrowth(GameObject& zone, const std::function<std::optional<Paint>(Vector2)>& colorAt, float growth) {
  constexpr std::array<Paint, 3> blossoms{0xFFF8EC, 0xA8B4FF, 0xFFD858};
  GameObject& meadow = AddThicket(zone, "Meadow", 0.2f);
  Engine::Random random(5);
  for (int seed = 0; seed < static_cast<int>(2000 * growth); ++seed) {
    const Vector2 point{random.Fraction(-plotReach, plotReach), random.Fraction(-plotReach, plotReach)};
    const std::optional<Paint> turf = colorAt(point);
    if (!turf || random.Fraction() > 0.06f + 0.8f * Kit::Ramp(-0.1f, 0.6f, Kit::Noise(point, 0.3f))) continue;

    const Kit::Placement placement{{point.x, 0, point.y}, {0, random.Fraction(0, 360), 0}};
    Plant(meadow, "GrassClump", placement, turf->Times(1.34f));
    if (Kit::Noise(point + 20.f, 0.25f) > 0.3f && seed % 2 == 0) {
      Plant(meadow, "FlowerClump", placement, blossoms[random.Next() % blossoms.size()]);
    }
  }
  Kit::MakeDispensable(meadow);
}

GameObject& MakeSolid(GameObject& thing) {
  using enum Engine::NavigationObstacle::Form;
  constexpr float treeHeight = 2, trunkWidth = 0.6f;
  const Engine::Box bounds = thing.Get<Engine::MeshRenderer>()->Mesh()->Bounds();
  const bool isTree = bounds.max.y > treeHeight;  // whose branches one may brush
  const Vector3 size = isTree ? Vector3(trunkWidth) : 0.75f * bounds.Size();
  const bool isOblong = std::max(size.x, size.z) > 1.3f * std::min(size.x, size.z);
  thing.Add<Engine::NavigationObstacle>().SetShape(isOblong ? Box : Cylinder, {size.x, 1, size.z}, {0, 0.5f, 0});
  return thing;
}

GameObject& AddThicket(GameObject& zone, std::string name, float margin) {
  GameObject& thicket = zone.AddChild(std::move(name));
  thicket.Add<Undergrowth>().Margin = margin;
  return thicket;
}

void LetStepAside(GameObject& person, std::vector<Vector3> places) {
  places.insert(places.begin(), person.Transform.LocalPosition());
  person.Add<StepsAside>().Places = std::move(places);
}

void ClearUndergrowth(GameObject& plot, float width) {
  plot.Add<Footing>().Width = width;
}

}  // namespace Game::Buildings
