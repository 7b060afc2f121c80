/*
 * Places named models under a root object at points of a ground, which it also darkens or lays
 * bare there. Headings and fence heights come from one seeded random sequence shared by all calls,
 * so adding or moving a call changes what later ones draw.
 */
#include "content/kit/scenery/landscape.h"

#include "content/kit/model.h"
#include "content/kit/scenery/fire.h"
#include "engine/render/lights/light.h"

namespace Game::Kit {

Engine::GameObject& Landscape::Lay(std::string_view model, Vector3 position, Standing standing) {
  // value_or has its argument worked out even when a heading is given, so every placement moves
  // the random sequence on.
  return Place(root_, model, {position, {0, standing.Heading.value_or(random_.Fraction(0, 360)), 0}, standing.Scale});
}

Engine::GameObject& Landscape::Put(std::string_view model, Vector2 point, Standing standing) {
  const Vector3 size = MeshOf(model)->Bounds().Size() * standing.Scale;
  if (size.y > 0.4f) ground_.Darken(point, 0.3f + (size.x + size.z) * (size.y > size.x ? 0.27f : 0.38f));
  return Lay(model, ground_.PointAt(point), standing);
}

Engine::GameObject& Landscape::PutCampfire(Vector2 point) {
  Scorch(point, 1);
  Engine::GameObject& pit = Lay("FirePit", ground_.PointAt(point), {});
  AddFire(pit, {0, 0.15f, 0});
  return pit;
}

void Landscape::Scorch(Vector2 point, float radius) {
  ground_.AddYard(point, radius);
  AddSoot(root_, ground_.PointAt(point), 1.6f * radius);
}

void Landscape::PutFence(Vector2 from, Vector2 to) {
  const Vector2 line = to - from;
  const int count = std::max(1, static_cast<int>(std::lround(glm::length(line))));
  for (int i = 0; i < count; ++i) {
    const Vector2 point = from + line * ((static_cast<float>(i) + 0.5f) / static_cast<float>(count));
    // The minus is there because a positive turn about y swings the x axis towards -z.
    const float heading = glm::degrees(std::atan2(-line.y, line.x)) + (random_.Next() % 2 == 0 ? 0.f : 180.f);
    Put("Fence", point, {.Heading = heading})
        .Transform.SetLocalScale({glm::length(line) / static_cast<float>(count), random_.Fraction(0.92f, 1.08f), 1});
  }
}

Engine::GameObject& AddSun(Engine::GameObject& parent) {
  return AddPart(parent, "Sun", {.Turn = {37, 60, 0}}).Add<Engine::Light>().Object();
}

}  // namespace Game::Kit
