#include "app/script/walker.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/text.h"
#include "engine/input/input_feed.h"
#include "engine/navigation/navigation.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/scene.h"
#include "engine/ui/events/event_system.h"
#include "game/characters/character/main_character.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/levels/exits/teleport_box.h"

namespace App {
namespace {

using Engine::Vector2;
using Engine::Vector3;

constexpr double stepSeconds = 0.1;
constexpr float closeEnough = 0.3f;     // distances are in metres
constexpr float roundTheCorner = 0.1f;  // who turns earlier runs into the post that the way goes round
constexpr float widestGoal = 3;         // from its middle to the ground beside it
constexpr float worthARun = 3;
constexpr float earshot = 12;
constexpr float strideOfAGoal = 1;  // in a step; who jumps farther is another one

// Who walks straight into a trunk doesn't slide off it: he steps aside, each time to another side. The next times round
// he goes farther, for the trunk may close the only gap there.
constexpr int stepsUntilVeering = 10, stepsOfAVeer = 7;
constexpr float noProgress = 0.3f;               // metres in those steps; he trembles at a post
constexpr int stepsUntilRestless = 40;           // who sways to and fro there gets no farther in so many
constexpr float swaying = 1;                     // metres
constexpr float veers[] = {-80, 80, -140, 140};  // degrees

// Who is as near as he gets and still wanted nearer stands on the wrong side of a fence: he tries the other sides.
constexpr int stepsUntilNextSide = 30;        // longer than an exit takes to let him go
constexpr float besideGoal = 1.5f;            // metres
constexpr float sides[] = {180, 90, -90, 0};  // degrees, from where he stands

float DistanceOnGround(Vector3 from, Vector3 to) {
  return glm::length(Vector2(to.x - from.x, to.z - from.z));
}

// None at the end of the way. Who leans against a post has left the ground that ways are sought on: he steps back
// first.
std::optional<Vector3> NextCorner(Vector3 here, Vector3 goal) {
  const Vector3 start = Engine::Navigation::NearestPoint(here, widestGoal).value_or(here);
  if (DistanceOnGround(here, start) > roundTheCorner) return start;
  const Vector3 end = Engine::Navigation::NearestPoint(goal, widestGoal).value_or(goal);
  const std::vector<Vector3> corners = Engine::Navigation::FindPath(here, end).Corners;
  for (const Vector3& corner : corners) {
    if (DistanceOnGround(here, corner) > (&corner == &corners.back() ? closeEnough : roundTheCorner)) return corner;
  }
  return std::nullopt;
}

bool IsWithinEarshotOfAnEnemy(Vector3 place) {
  return std::ranges::any_of(Engine::Scenes::FindAll<Game::EnemyComponent>(), [place](Game::EnemyComponent* enemy) {
    return !enemy->IsDead() && DistanceOnGround(place, enemy->Position()) < earshot;
  });
}

// Who lingers there leaves.
bool IsAtAnExit(Vector3 place) {
  return std::ranges::any_of(Engine::Scenes::FindAll<Game::TeleportBox>(), [place](const Game::TeleportBox* box) {
    return DistanceOnGround(place, box->Object().Transform.Position()) < widestGoal;
  });
}

// Where it is on the screen; none while it is hidden or covered.
std::optional<Engine::Rect> RingOf(const Game::Joystick* stick) {
  const std::optional<Engine::Rect> ring = stick ? stick->background->ScreenArea() : std::nullopt;
  const Engine::GameObject* hit = ring ? Engine::EventSystem::HitAt(ring->At({0.5f, 0.5f})) : nullptr;
  return hit && hit->GetAbove<Game::Joystick>() == stick ? ring : std::nullopt;
}

Game::Joystick* FreeStick() {
  const std::vector<Game::Joystick*> sticks = Engine::Scenes::FindAll<Game::Joystick>();
  return Engine::FirstOrNone(sticks, [](const Game::Joystick* stick) { return RingOf(stick).has_value(); });
}

}  // namespace

void Walker::WalkTo(Engine::Ref<Engine::GameObject> goal, Patience patience) {
  for (const Engine::Ref player = Game::FindMainCharacter(); player && !player->IsDead() && goal;) {
    const Vector3 here = player->Position(), there = goal->Transform.Position();
    const float distance = DistanceOnGround(here, there);
    const bool movesItself = goal->Get<Game::CharacterComponent>() != nullptr;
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
  if (player) goal = BesideGoal(player->Position(), goal);
  SetRunning(player && DistanceOnGround(player->Position(), goal) > worthARun &&
             (IsAtAnExit(player->Position()) || !IsWithinEarshotOfAnEnemy(player->Position())));
  const Engine::Quaternion veer = Engine::FromAngles({0, stepsAside_ > 0 ? veers[veer_ % std::size(veers)] : 0, 0});
  if (!RingOf(stick_.Get())) stick_ = FreeStick();
  for (const Patience step(stepSeconds); !step.IsOver();) {
    const std::optional<Vector3> corner = player ? NextCorner(player->Position(), goal) : std::nullopt;
    if (const std::optional<Engine::Rect> ring = corner ? RingOf(stick_.Get()) : std::nullopt) {
      Steer(veer * (*corner - player->Position()), *ring);
    } else {
      Stop();
      hand_.RunFrame();
    }
  }
  stepsAside_ = std::max(0, stepsAside_ - 1);
  if (!holdsStick_ || !player || DistanceOnGround(lastProgress_, player->Position()) > noProgress) {
    lastProgress_ = player ? player->Position() : goal;
    blockedSteps_ = 0;
  }
  if (++blockedSteps_ < stepsUntilVeering && !SwaysAt(lastProgress_)) return;
  blockedSteps_ = 0;
  stepsAside_ = stepsOfAVeer * static_cast<int>(1 + veer_ / std::size(veers));
  ++veer_;
}

bool Walker::SwaysAt(Vector3 here) {
  if (++stepsSinceLookBack_ < stepsUntilRestless) return false;
  stepsSinceLookBack_ = 0;
  return DistanceOnGround(std::exchange(lookedBackAt_, here), here) < swaying;
}

Vector3 Walker::BesideGoal(Vector3 here, Vector3 goal) {
  if (DistanceOnGround(std::exchange(goal_, goal), goal) > strideOfAGoal) {
    aside_ = {0, 0, 0};
    standingSteps_ = 0;
    veer_ = 0;
  }
  standingSteps_ = NextCorner(here, goal + aside_) ? 0 : standingSteps_ + 1;
  if (standingSteps_ >= stepsUntilNextSide && DistanceOnGround(here, goal) > closeEnough) {
    const Vector3 back = glm::normalize(Vector3(here.x - goal.x, 0, here.z - goal.z)) * besideGoal;
    aside_ = Engine::FromAngles({0, sides[side_++ % std::size(sides)], 0}) * back;
    standingSteps_ = 0;
  }
  return goal + aside_;
}

void Walker::Steer(Vector3 way, const Engine::Rect& ring) {
  const Vector3 right = Engine::Camera::Main()->Object().Transform.Rotation() * Vector3(1, 0, 0);
  const Vector2 push = glm::normalize(Vector2(way.x * right.x + way.z * right.z, way.z * right.x - way.x * right.z));
  if (!std::exchange(holdsStick_, true)) return hand_.Press(ring.At({0.5f, 0.5f}));
  hand_.MoveTo(ring.At(0.5f + 0.4f * push));
}

void Walker::SetRunning(bool runs) {
  if (std::exchange(runs_, runs) != runs) Engine::InputFeed::SetKey(Engine::KeyCode::LeftShift, runs);
}

void Walker::Stop() {
  SetRunning(false);
  std::exchange(holdsStick_, false) ? hand_.Release() : hand_.LetInputArrive();
}

}  // namespace App
