/*
 * Walks the player as a person would, by dragging the joystick on the screen. WalkTo repeats
 * StepTowards until he has arrived; each step steers for about a tenth of a second to the next
 * corner of a path that is searched anew as he moves. Whether the stick and the running key are
 * held is remembered between steps, so a walk has to end with Stop. The steps also count how long
 * he has been stuck, and then turn him aside for a while.
 */
#include "app/play/walker.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/input/input_feed.h"
#include "engine/navigation/navigation.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/scene.h"
#include "engine/ui/events/event_system.h"
#include "game/characters/character/main_character.h"
#include "game/characters/enemies/enemy_component.h"

namespace App {
namespace {

using Engine::Vector2;
using Engine::Vector3;

constexpr double stepSeconds = 0.1;
constexpr float closeEnough = 0.3f;     // metres, as the next four
constexpr float roundTheCorner = 0.1f;  // who turns earlier runs into the post that the way goes round
constexpr float widestGoal = 3;         // from its middle to the ground beside it
constexpr float worthARun = 3;
constexpr float earshot = 12;

// Who walks straight into a trunk doesn't slide off it: he steps aside, each time to another side.
constexpr float noProgress = 0.03f;  // metres in a step
// With steps of 0.1 s he is stuck for about a second before he veers, and veers for about 0.7 s.
// The veer is the shorter, so it is over before the next can begin.
constexpr int stepsUntilVeering = 10, stepsOfAVeer = 7;
constexpr float veers[] = {-80, 80, -140, 140};  // degrees

// Height is left out: from (0, 5, 0) to (3, 0, 4) it is 5.
float DistanceOnGround(Vector3 from, Vector3 to) {
  return glm::length(Vector2(to.x - from.x, to.z - from.z));
}

// None at the end of the way.
std::optional<Vector3> NextCorner(Vector3 here, Vector3 goal) {
  // The middle of a large object may be no ground to walk on, so the way leads to the nearest
  // ground within 3 m of it.
  const Vector3 end = Engine::Navigation::NearestPoint(goal, widestGoal).value_or(goal);
  const std::vector<Vector3> corners = Engine::Navigation::FindPath(here, end).Corners;
  for (const Vector3& corner : corners) {
    // The last corner is known by its address, so the loop must go by reference. Corners already
    // reached are passed over, and what is returned is never right under his feet, which Steer
    // needs to normalize the way.
    if (DistanceOnGround(here, corner) > (&corner == &corners.back() ? closeEnough : roundTheCorner)) return corner;
  }
  return std::nullopt;
}

bool IsWithinEarshotOfAnEnemy(Vector3 place) {
  return std::ranges::any_of(Engine::Scenes::FindAll<Game::EnemyComponent>(), [place](Game::EnemyComponent* enemy) {
    return !enemy->IsDead() && DistanceOnGround(place, enemy->Position()) < earshot;
  });
}

// Where it is on the screen; none while it is hidden or covered.
std::optional<Engine::Rect> RingOf(const Game::Joystick* stick) {
  const std::optional<Engine::Rect> ring = stick ? stick->background->ScreenArea() : std::nullopt;
  // Asks what a press in the ring's middle would hit. If that belongs to something else, such as a
  // dialogue on top, the stick counts as covered. Without a stick there is no ring, and the result
  // is none.
  const Engine::GameObject* hit = ring ? Engine::EventSystem::HitAt(ring->At({0.5f, 0.5f})) : nullptr;
  return hit && hit->GetAbove<Game::Joystick>() == stick ? ring : std::nullopt;
}

Game::Joystick* FreeStick() {
  const std::vector<Game::Joystick*> sticks = Engine::Scenes::FindAll<Game::Joystick>();
  const auto free = std::ranges::find_if(sticks, [](const Game::Joystick* stick) { return RingOf(stick).has_value(); });
  return free == sticks.end() ? nullptr : *free;
}

}  // namespace

// The goal may vanish on the way, which is a success; a player who is dead or gone while it still
// exists is a failure.
void Walker::WalkTo(Engine::Ref<Engine::GameObject> goal, Patience patience) {
  for (const Engine::Ref player = Game::FindMainCharacter(); player && !player->IsDead() && goal;) {
    const Vector3 here = player->Position(), there = goal->Transform.Position();
    const float distance = DistanceOnGround(here, there);
    const bool movesItself = goal->Get<Game::CharacterComponent>() != nullptr;
    // Something that moves by itself is reached within 3 m, as its place won't keep still. For
    // anything else the way must be at its end too. This stands before the patience, so arriving
    // in the last step counts.
    if (distance <= widestGoal && (movesItself || !NextCorner(here, there))) return Stop();
    if (patience.IsOver()) {
      throw std::runtime_error(Engine::Format("After {0} s it is {1:0.0} m away.", patience.Seconds(), distance));
    }
    StepTowards(there);
  }
  if (goal) throw std::runtime_error("The player isn't on his feet.");
  Stop();  // he has picked it up
}

void Walker::StepTowards(Vector3 goal) {
  const Engine::Ref player = Game::FindMainCharacter();
  SetRunning(player && DistanceOnGround(player->Position(), goal) > worthARun &&
             !IsWithinEarshotOfAnEnemy(player->Position()));
  const Vector3 before = player ? player->Position() : goal;
  // Remembered from before the step: one in which the stick is only just pressed has hardly moved
  // him, and mustn't count as blocked.
  const bool wasWalking = holdsStick_;
  const Engine::Quaternion veer = Engine::FromAngles({0, stepsAside_ > 0 ? veers[veer_] : 0, 0});
  // The stick is kept while it can be pressed, and looked for again when it is hidden or covered.
  if (!RingOf(stick_.Get())) stick_ = FreeStick();
  for (const Patience step(stepSeconds); !step.IsOver();) {
    const std::optional<Vector3> corner = player ? NextCorner(player->Position(), goal) : std::nullopt;
    if (const std::optional<Engine::Rect> ring = corner ? RingOf(stick_.Get()) : std::nullopt) {
      Steer(veer * (*corner - player->Position()), *ring);
    } else {
      // Nowhere to go or no stick to push: he lets go, and the game runs on until that changes or
      // the caller's patience is over.
      Stop();
      hand_.RunFrame();
    }
  }
  const bool isBlocked =
      wasWalking && holdsStick_ && player && DistanceOnGround(before, player->Position()) < noProgress;
  // A single step with progress starts the count again.
  blockedSteps_ = isBlocked ? blockedSteps_ + 1 : 0;
  stepsAside_ = std::max(0, stepsAside_ - 1);
  if (blockedSteps_ < stepsUntilVeering) return;
  blockedSteps_ = 0;
  stepsAside_ = stepsOfAVeer;
  veer_ = (veer_ + 1) % std::size(veers);
}

// Splits the way into the parts along the camera's right and ahead of it. The right is used
// because it stays level however steeply the camera looks down. If the camera looks along +x, its
// right is (0, 0, -1), and a way of (5, 0, 0) gives (0, 1): straight up.
void Walker::Steer(Vector3 way, const Engine::Rect& ring) {
  const Vector3 right = Engine::Camera::Main()->Object().Transform.Rotation() * Vector3(1, 0, 0);
  const Vector2 push = glm::normalize(Vector2(way.x * right.x + way.z * right.z, way.z * right.x - way.x * right.z));
  // The first call only presses the middle; the push begins with the next, since a stick is
  // dragged from where it was pressed.
  if (!std::exchange(holdsStick_, true)) return hand_.Press(ring.At({0.5f, 0.5f}));
  // 0.4 from the middle stays inside the ring: straight up is (0.5, 0.9).
  hand_.MoveTo(ring.At(0.5f + 0.4f * push));
}

// Sends the key only on a change, so it can be called at each step.
void Walker::SetRunning(bool runs) {
  if (std::exchange(runs_, runs) != runs) Engine::InputFeed::SetKey(Engine::KeyCode::LeftShift, runs);
}

// The key goes up first, so that its release arrives together with that of the stick, or alone if
// the stick wasn't held.
void Walker::Stop() {
  SetRunning(false);
  std::exchange(holdsStick_, false) ? hand_.Release() : hand_.LetInputArrive();
}

}  // namespace App
