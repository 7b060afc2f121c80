#include "content/places/site/site.h"

namespace Game::Places {

std::string_view Site::AnyOf(const Places::Region::Models& models) {
  return models[random_.Next() % models.size()];
}

void Site::ForEachSeed(Kit::Plot plot, float apart, const std::function<void(Vector2)>& sow) {
  const Vector2 counts = glm::max(glm::round((plot.Most - plot.Least) / apart), 1.f);
  for (float row = 0.5f; row < counts.y; ++row) {
    for (float column = 0.5f; column < counts.x; ++column) {
      const Vector2 place{column + Random(-0.32f, 0.32f), row + Random(-0.32f, 0.32f)};
      sow(glm::mix(plot.Least, plot.Most, place / counts));
    }
  }
}

// A crown covers the ground for some metres behind its tree.
bool Site::WouldHideAWay(Vector2 point) const {
  const Vector2 behind = point + Vector2(0, 2.6f);
  return RoomAt(behind) < 0.3f && RoomAt(behind) < RoomAt(behind, Ways::AreFree);
}

void Site::GrowWild(float thickets) {
  // Plants of one thicket may touch each other: they keep their distance from what was there before.
  std::vector<std::pair<Vector2, float>> seeds;
  ForEachSeed(plot_, 2.05f, [&](Vector2 point) { seeds.emplace_back(point, WouldHideAWay(point) ? std::min(RoomAt(point), 1.6f) : RoomAt(point)); });

  for (const auto& [point, room] : seeds) {
    const float density = ground_.Variation(point, 0.1f) * 0.5f + thickets - 0.5f + std::min(room, 3.f) * 0.12f;
    const float chance = Random();
    if (thickets > 0 && density > 0.3f && room > 1.9f && chance < 0.7f) {
      Put(AnyOf(region_.Canopy), point, {Random(0.7f, room > 2.8f ? 1.1f : 0.85f)});
      ground_.Darken(point, 3.6f, 0.25f);
    } else if (room > 1.3f && chance < (density > 0.1f ? 0.75f : 0.14f)) {
      Put(AnyOf(region_.Brush), point, {Random(0.6f, 1.05f)});
    } else if (room > 0.4f && chance > 0.78f) {
      Lay(AnyOf(region_.Trifles), point, {Random(0.7f, 1.15f)});
    }
  }
}

// Nobody walks there, so nothing is solid. On the camera's side the trees stand back behind low brush.
void Site::GrowRim(Kit::Plot whole) {
  ForEachSeed(whole, 2.6f, [&](Vector2 point) {
    const float outside = ground_.DistanceToPlay(point);
    if (outside == 0 || ground_.DistanceToPath(point) < 1.1f || ground_.DistanceToWater(point) < 0.3f) return;
    const bool isInFront = point.y < plot_.Least.y && point.x > plot_.Least.x - 1 && point.x < plot_.Most.x + 1;
    if (outside < (isInFront ? 3.4f : 1.2f)) return;
    Lay(AnyOf(region_.Canopy), point, {Random(0.85f, 1.1f) + std::min(outside, 8.f) * 0.03f});
  });
  ForEachSeed({plot_.Least - 3.f, plot_.Most + 1.5f}, 1.45f, [&](Vector2 point) {
    const float outside = ground_.DistanceToPlay(point);
    if (outside < 0.2f || outside > (point.y < plot_.Least.y ? 3 : 1.7f)) return;
    if (ground_.DistanceToPath(point) < 0.9f || ground_.DistanceToWater(point) < 0.3f) return;
    Lay(AnyOf(region_.Brush), point, {Random(0.8f, 1.25f)});
  });
}

}  // namespace Game::Places
