/*
 * Fills a module's slot with growth, and hides it again where a module stands. `AddFallow` builds
 * the growth and notes its half width in a `Fallow`; a module marked by `ClearFallowsBelow`
 * carries a `Tenant`, which looks through all fallows when it is created and switches off those it
 * overlaps.
 */
#include "content/places/site/fallow.h"

#include "content/kit/model.h"
#include "engine/scene/scene.h"

namespace Game::Places {
namespace {

class Fallow final : public Engine::Component {
 public:
  float Reach = 0;
};

class Tenant final : public Engine::Component {
 public:
  float Reach = 0;

 private:
  // Not later: the navigation mesh may be built in this very frame.
  void OnCreated() override {
    for (Fallow* fallow : Engine::Scenes::FindAll<Fallow>()) {
      const Vector3 apart = abs(fallow->Object().Transform.Position() - Object().Transform.Position());
      // Both are squares, so the larger of the two distances decides. The 1 spares neighbours that
      // merely touch: with reaches of 7.5 each, 15 apart isn't below 14.
      if (std::max(apart.x, apart.z) < fallow->Reach + Reach - 1) fallow->Object().SetActive(false);
    }
  }
};

}  // namespace

void AddFallow(Engine::GameObject& parent, const Region& region, Vector2 middle, float reach, uint32_t seed) {
  Engine::GameObject& root = Kit::AddPart(parent, "Fallow", {OnGround(middle)});
  root.Add<Fallow>().Reach = reach;
  Site site(root, region, Around({0, 0}, Vector2(reach)), seed);
  // The paths begin at the southern edge, where the shell's own path arrives.
  if (reach > 7 && seed % 3 == 0) {
    site.Path({{0, -reach}, {-1, -5}, {0.5, -1.5}}, 1.3f);
    site.Yard({0.5, 0.5}, 2.6f);
    site.Row("RuinedWall", {{-3.4, -0.6}, {-3, 3.6}, {1, 4.2}});
    site.Row("RuinedWall", {{4, 3.4}, {4.4, -0.6}});
    site.Spot("Spots/ColdFire", {0.5, 0.5});
    site.Spot("Spots/BuriedLoot", {2.5, 6});
  } else if (reach > 7) {
    site.Path({{0, -reach}, {1, -5}, {-1, -1}, {-1.5, 1}}, 1.3f);
    site.RopeClimb({-1.5, 2});
    site.Pond({4, -3.5}, {5.5, -1}, 2);
  } else if (reach > 4) {
    site.Path({{0, -reach}, {-0.8, -3}, {0, -1}}, 1.2f);
    site.Yard({0, -0.5}, 2.2f);
    site.Spot("Spots/BuriedLoot", {0, -0.5});
  }
  site.GrowThickets(0.45f);
}

void ClearFallowsBelow(Engine::GameObject& module, float reach) {
  module.Add<Tenant>().Reach = reach;
}

}  // namespace Game::Places
