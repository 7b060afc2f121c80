/*
 * Places what is played with: spots built from templates, and spawners whose places are child
 * objects. Both claim their room, so that later growth and searches keep away from them. Harvest
 * and enemies have no fixed places; they look for them with FindRoom, which tries points by chance
 * and claims the one it returns. They should follow whatever is put by hand.
 */
#include "content/kit/scenery/pieces.h"
#include "content/places/site/site.h"
#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "game/levels/spawning/encounter_spawner.h"

namespace Game::Places {

// What an outing must yield counts on these.
static constexpr int placesForTrees = 3, placesForRocks = 2;
static constexpr float roomOfASpawn = 0.75f;

Engine::GameObject& Site::Spot(std::string_view address, Vector2 point) {
  const auto from = Engine::Catalogue::Find<Engine::Template>(address);
  // A wrong address stops the building here, before an empty object is added.
  if (!from) throw std::invalid_argument("There is no template " + std::string(address));
  Engine::GameObject& spot = Kit::AddPart(root_, std::string(address), {OnGround(point)});
  from->Build(spot);
  if (address.ends_with("Fire")) Scorch(point, 0.9f);
  Claim(point, point, 1.2f);
  return spot;
}

void Site::RopeClimb(Vector2 foot) {
  constexpr Vector2 toMiddle{0, 2.5f};
  Spot("Spots/RopeClimb", foot).FindChild("Ledge")->Get<Engine::MeshRenderer>()->SetMesh(Kit::MeshOf(region_.Ledge));
  // The prize lies 3.25 metres behind the foot, and is then lifted from the ground, where Spot
  // puts it, to the ledge's height.
  const Vector2 prize = foot + toMiddle * 1.3f;
  Spot("Spots/BuriedLoot", prize).Transform.SetLocalPosition({prize.x, Kit::ledgeHeight, prize.y});
  Claim(foot + toMiddle, foot + toMiddle, 3.4f);
  // Keeps a metre before the foot free, so that the rope can be reached.
  Claim(foot, foot - Vector2(0, 1), 1);
  ground_.Darken(foot + toMiddle, 4.2f);
}

EncounterSpawner& Site::Spawner(const std::string& id, EncounterSpawnType category, const Points& points) {
  Engine::GameObject& holder = root_.AddChild(id);
  auto& spawner = holder.Add<EncounterSpawner>();
  spawner.ID = id;
  spawner.EncounterCategory = category;
  for (const Vector2 point : points) {
    // Each place faces the camera, give or take 25 degrees, and draws one random number, so the
    // number of points affects later chance.
    Kit::AddPart(holder, "Place", {OnGround(point), {0, facingCamera + Random(-25, 25), 0}});
    Claim(point, point - Vector2(0, 1.2f), roomOfASpawn);  // what grows in front of it would hide it
    if (category == EncounterSpawnType::harvestable) ground_.Darken(point, 1.2f, 0.35f);
  }
  return spawner;
}

// He stays where he is until he is asked along.
void Site::Companion(const std::string& name, std::string_view number, Vector2 point) {
  EncounterSpawner& spawner = Spawner(name, EncounterSpawnType::AI, {point});
  spawner.EncounterId = name;
  spawner.fakePlayerID = number;
  spawner.shouldForceAI = true;
}

// The first point with the room that is wanted, or else the roomiest that was tried.
Vector2 Site::FindRoom(Ways ways, float wanted, float margin, const std::function<bool(Vector2)>& suits) {
  // Stays the middle of the site if no try suits, so a caller gets a point that may break its own
  // condition.
  Vector2 best{0, 0};
  float bestRoom = -1000;
  for (int tries = 0; tries < 150 && bestRoom < wanted; ++tries) {
    const Vector2 point{Random(plot_.Least.x + margin, plot_.Most.x - margin),
                        Random(plot_.Least.y + margin, plot_.Most.y - margin)};
    if (suits && !suits(point)) continue;
    if (const float room = RoomAt(point, ways); room > bestRoom) std::tie(best, bestRoom) = std::pair(point, room);
  }
  // Claimed at once, before any spawner exists, so that the next search does not choose the same
  // spot.
  Claim(best, best, roomOfASpawn);
  return best;
}

void Site::AddHarvest() {
  const auto find = [&](int count, const std::function<bool(Vector2)>& suits) {
    Points points;
    while (std::ssize(points) < count) points.push_back(FindRoom(Ways::Count, 1.5f, plot_.Most.x * 0.22f, suits));
    return points;
  };
  const float reach = plot_.Most.x;
  const auto isInSight = [&](Vector2 point) {  // not in a corner, nor behind something large
    // With a reach of 10 the point must lie within 9 metres of the middle. The place 2.8 metres
    // nearer the camera may be at most 0.7 deep in something solid.
    return length(point) < std::max(reach * 0.9f, 4.f) && RoomAt(point - Vector2(0, 2.8f), Ways::AreFree) > -0.7f;
  };
  // Trees keep to the sides and the back, where their crowns hide least.
  const auto isAside = [&](Vector2 point) {
    // With a reach of 10 this means more than 5.5 to either side or to the back; y has no absolute
    // value, so the front does not count.
    return std::max(std::abs(point.x), point.y) > reach * 0.55f && isInSight(point);
  };
  Spawner("Trees", EncounterSpawnType::harvestable, find(placesForTrees, isAside));
  Spawner("Rocks", EncounterSpawnType::harvestable, find(placesForRocks, isInSight));
}

void Site::AddEnemies(int guards, int pack) {
  const auto find = [&](const std::function<bool(Vector2)>& suits = {}) {
    return FindRoom(Ways::AreFree, 1.1f, plot_.Most.x * 0.3f, suits);
  };
  Points posts, lairs;
  while (std::ssize(posts) < guards) posts.push_back(find());
  while (std::ssize(lairs) < pack) {
    // The first lair may be anywhere, and the others are sought within 4 metres of it, which keeps
    // the pack together.
    lairs.push_back(find([&](Vector2 point) { return lairs.empty() || distance(point, lairs.front()) < 4; }));
  }
  Spawner("Pack", EncounterSpawnType::enemy, lairs);
  EncounterSpawner& watch = Spawner("Guards", EncounterSpawnType::enemy, posts);

  Engine::GameObject& rounds = root_.AddChild("Rounds");
  for (const Vector2 post : posts) {
    // Far enough from the post to be a walk, near enough to guard it. Each turn claims its room
    // too, so rounds do not share one.
    const Vector2 turn = find([&](Vector2 point) { return distance(point, post) > 2.5f && distance(point, post) < 6; });
    watch.Paths.push_back(
        {{Kit::AddPart(rounds, "Post", {OnGround(post)}), Kit::AddPart(rounds, "Turn", {OnGround(turn)})}});
  }
}

}  // namespace Game::Places
