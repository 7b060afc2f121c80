#include "content/kit/scenery/landscape.h"

#include "content/kit/model.h"
#include "content/kit/scenery/fire.h"
#include "engine/render/lights/light.h"

namespace Game::Kit {

Engine::GameObject& Landscape::Lay(std::string_view model, Vector3 position, Standing standing) {
  return Place(root_, model, {position, {0, standing.Heading.value_or(random_.Fraction(0, 360)), 0}, standing.Scale});
}

Engine::GameObject& Landscape::Put(std::string_view model, Vector2 point, Standing standing) {
  const Vector3 size = MeshOf(model)->Bounds().Size() * standing.Scale;
  if (size.y > 0.4f) ground_.Darken(point, 0.3f + (size.x + size.z) * (size.y > size.x ? 0.27f : 0.38f));
  return Lay(model, ground_.PointAt(point), standing);
}

Engine::GameObject& Landscape::PutCampfire(Vector2 point) {
  ground_.Scorch(point, 1);
  Engine::GameObject& pit = Lay("FirePit", ground_.PointAt(point), {});
  AddFire(pit, {0, 0.15f, 0});
  return pit;
}

void Landscape::PutFence(Vector2 from, Vector2 to) {
  const Vector2 line = to - from;
  const int count = std::max(1, static_cast<int>(std::lround(glm::length(line))));
  for (int i = 0; i < count; ++i) {
    const Vector2 point = from + line * ((static_cast<float>(i) + 0.5f) / static_cast<float>(count));
    const float heading = glm::degrees(std::atan2(-line.y, line.x)) + (random_.Next() % 2 == 0 ? 0.f : 180.f);
    Put("Fence", point, {.Heading = heading})
        .Transform.SetLocalScale({glm::length(line) / static_cast<float>(count), random_.Fraction(0.92f, 1.08f), 1});
  }
}

void Landscape::Strew(std::string_view undergrowth) {
  const auto [least, most] = ground_.Whole();
  const auto tries = static_cast<int>((most.x - least.x) * (most.y - least.y) * 3);
  const bool isLush = ground_.Climate().Growth > 0.5f;
  for (int i = 0; i < tries; ++i) {
    const Vector2 point{random_.Fraction(least.x, most.x), random_.Fraction(least.y, most.y)};
    const float toPath = ground_.DistanceToPath(point), toWater = ground_.DistanceToWater(point);
    const double chance = random_.Fraction();
    const auto lay = [&](std::string_view model, Vector3 position) {
      Lay(model, position, {.Scale = random_.Fraction(0.65f, 1.15f)}).Get<Engine::Renderer>()->CastsShadows = false;
    };
    if (toWater < -0.6f) {
      if (isLush && chance < 0.22) lay("WaterLilies", {point.x, Ground::waterLevel, point.y});
    } else if (toWater < 0.3f) {
      if (isLush && toWater > -0.2f && ground_.Variation(point, 0.55f) > -0.1f) lay("Reeds", ground_.PointAt(point));
    } else if (toPath < 0.1f) {
      if (chance < (toPath > -0.3f ? 0.8 : 0.2)) lay("Pebble", ground_.PointAt(point));
    } else if (toPath > 0.8f && chance < (ground_.DistanceToPlay(point) > 0.8f ? 0.11 : 0.008)) {
      lay(undergrowth, ground_.PointAt(point));
    }
  }
}

Engine::GameObject& AddSun(Engine::GameObject& parent) {
  return AddPart(parent, "Sun", {.Turn = {37, 60, 0}}).Add<Engine::Light>().Object();
}

}  // namespace Game::Kit
