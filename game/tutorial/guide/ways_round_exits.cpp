/*
 * Finds the point to walk towards next, so that the way to a goal doesn't run through a teleport
 * box. NextStepTo flattens each box to a rectangle on the ground and samples the straight line
 * across it; for the first box in between, Beside picks a corner to pass. Nothing is kept between
 * calls, so each answer starts from where the player stands now.
 */
#include <limits>

#include "engine/navigation/navigation.h"
#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "engine/ui/rectangles/rect.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/levels/exits/teleport_box.h"
#include "game/tutorial/guide/ways.h"

namespace Game::Ways {

using Engine::Rect;
using Engine::Vector2;
using Engine::Vector3;

static Vector2 OnGround(Vector3 place) {
  return {place.x, place.z};
}

static Rect GroundOf(const TeleportBox& exit) {
  return Rect::Around(OnGround(exit.Object().Transform.Position()), OnGround(exit.Box->Size()));
}

static bool LeadsThrough(const Rect& area, Vector2 from, Vector2 to) {
  constexpr float stride = 0.5f;  // metres
  const float length = glm::distance(from, to);
  // For a length of 1.2 the samples lie at 0, 0.5 and 1; the end is tested after the loop. At
  // length zero the body never runs, so nothing is divided by zero.
  for (float walked = 0; walked < length; walked += stride) {
    if (area.Contains(glm::mix(from, to, walked / length))) return true;
  }
  return area.Contains(to);
}

// The corner of the exit that the shortest way round it passes, on the side of the level.
static Vector3 Beside(const Rect& exit, Vector3 here, Vector3 goal) {
  constexpr float berth = 1.5f;
  const Rect corners = exit.Grown(berth);
  // Stays the answer if no corner passes both tests below.
  Vector3 best = goal;
  float least = std::numeric_limits<float>::max();
  for (const Vector2 share :
       {Engine::Anchor::bottomLeft, Engine::Anchor::bottomRight, Engine::Anchor::topLeft, Engine::Anchor::topRight}) {
    const Vector2 corner = corners.At(share);
    const Vector3 place(corner.x, here.y, corner.y);
    const float length = glm::distance(here, place) + glm::distance(place, goal);
    if (length >= least || LeadsThrough(exit, OnGround(here), corner)) continue;
    if (!Engine::Navigation::NearestPoint(place, berth)) continue;
    best = place;
    least = length;
  }
  return best;
}

Vector3 NextStepTo(const Engine::GameObject& goal) {
  const Vector3 there = goal.Transform.Position();
  const CharacterComponent* player = FindMainCharacter();
  if (!player) return there;
  const Vector3 here = player->Position();
  for (const TeleportBox* exit : Engine::Scenes::FindAll<TeleportBox>()) {
    const Rect area = GroundOf(*exit);
    // With either end inside the box there is no way round it, so the goal stands.
    const bool isOnlyBetween = !area.Contains(OnGround(here)) && !area.Contains(OnGround(there));
    if (isOnlyBetween && LeadsThrough(area, OnGround(here), OnGround(there))) return Beside(area, here, there);
  }
  return there;
}

}  // namespace Game::Ways
