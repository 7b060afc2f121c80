// Where a computer's player goes when he has nothing to do.
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/navigation/navigation.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/characters/patrol/marker.h"
#include "game/characters/player/player_party_spawner_component.h"

namespace Game {

// Runs at creation and again whenever he becomes an ally. An ally needs neither marker nor
// waypoints, only a longer reach.
void AICharacterInputComponent::Init() {
  currentTarget = nullptr;
  if (isAlly) {
    character_->interactRange = character_->collectRange = 8;
    return;
  }
  // A marker from an earlier call is reused.
  if (!positionTarget_) positionTarget_ = MakeMarker(positionTargetTemplate.get(), Object(), character_->Position());
  if (const auto* spawner = Engine::Scenes::FindFirst<PlayerPartySpawnerComponent>()) {
    wayPoints = spawner->AISpawnPositions;
    exit_ = spawner->exit;
  }
  if (wayPoints.empty()) return;
  // The list may be shorter than last time: index 5 with 4 waypoints becomes 1.
  indexPosition_ %= wayPoints.size();
  // Skips the point he already stands on. The index may now equal the size, which
  // CalculateNewPosition wraps.
  if (DistanceTo(*wayPoints[indexPosition_]) < 1) ++indexPosition_;
  CalculateNewPosition();
}

void AICharacterInputComponent::BecomeAlly(Engine::GameObject* playerToFollow) {
  if (!playerToFollow) return Engine::Log::Warning("BecomeAlly: Ignoring following null leader.");
  if (character_->isGathering) StopGather();
  character_->isGathering = false;

  // Has to come before leader is replaced, since it unsubscribes from the old one. It also
  // prevents a second subscription when the same leader is given again.
  StopBeingAlly();  // of another
  isAlly = true;
  leader = playerToFollow;
  if (auto* leaderCharacter = leader->Get<CharacterComponent>()) {
    leaderCharacter->CharacterTeleportedEvent.Subscribe<&AICharacterInputComponent::OnLeaderTeleported>(*this);
  } else {
    Engine::Log::Warning("Could not become ally with {0}", leader->Name);
  }
  Init();
}

// leader stays set, so WaitsForLeader can still measure the distance to him.
void AICharacterInputComponent::StopBeingAlly() {
  isAlly = isFollowing_ = false;
  if (auto* leaderCharacter = leader ? leader->Get<CharacterComponent>() : nullptr) {
    leaderCharacter->CharacterTeleportedEvent.Unsubscribe<&AICharacterInputComponent::OnLeaderTeleported>(*this);
  }
}

void AICharacterInputComponent::OnLeaderTeleported(CharacterComponent& leaderCharacter) {
  character_->TeleportCharacter(leaderCharacter.Object().Transform);
}

void AICharacterInputComponent::Follow() {
  // Judged anew on each call: with distanceToKeep at 3 he walks at 3.5 and stops at 3.
  isFollowing_ = leader && !isCloseEnoughToFollow();
  isFollowing_ ? UpdateFollowAI() : character_->ClearHasTarget(/*stopSprint=*/false);
}

void AICharacterInputComponent::Wander() {
  if (!positionTarget_ || WaitsForLeader()) return;
  if (!HasReachedPosition(positionTarget_.Get())) return WalkTo(*positionTarget_);
  // While forced, the event is raised again on each call that finds him at the marker, until the
  // marker moves or he is given something else.
  Force ? PositionReached.Raise() : CalculateNewPosition();
}

// A missing leader counts as too far away. The order to stop is given only on the frame when
// waiting begins.
bool AICharacterInputComponent::WaitsForLeader() {
  const bool wasWaiting = isWaiting_;
  isWaiting_ = shouldWaitPlayer && (!leader || DistanceTo(*leader) > maxDistancePlayer);
  if (isWaiting_ && !wasWaiting && leader) WalkTo(Object());  // which stops it where it stands
  return isWaiting_;
}

void AICharacterInputComponent::CalculateNewPosition() {
  if (Force || wayPoints.empty()) return;
  indexPosition_ %= wayPoints.size();
  positionTarget_->Transform.SetPosition(wayPoints[indexPosition_++]->Transform.Position());
  // With maxCountDown at 3, the first point from Init leaves 2, reaching it leaves 1 and reaching
  // the next leaves 0, at which OnFrame turns to Leave unless a target comes up.
  --countDownToGo_;
}

void AICharacterInputComponent::Leave() {
  // Without an exit he vanishes at once. Otherwise the first call only sends him off, and a later
  // one removes him when he has arrived.
  if (!exit_ || (isLeaving_ && HasReachedPosition(exit_.Get()))) return Engine::Destroy(Object());
  isLeaving_ = true;
  WalkTo(*exit_);
}

bool AICharacterInputComponent::HasReachedPosition(const Engine::GameObject* target) const {
  // Being near isn't enough: as long as the character still has a TargetToReach, he is under way.
  return target && !character_->TargetToReach && DistanceTo(*target) < range;
}

Engine::Vector3 AICharacterInputComponent::RandomNavmeshLocation(float radius) const {
  Engine::Random& random = Engine::Random::Shared();
  for (int sample = 0; sample < maxIteration; ++sample) {
    Engine::Vector3 offset;
    do {
      // Draws from a cube and rejects what lies outside the unit sphere, so that no direction is
      // favoured. For instance (0.9, 0.9, 0.9) has length 1.56 and is drawn again.
      offset = {random.Fraction(-1, 1), random.Fraction(-1, 1), random.Fraction(-1, 1)};
    } while (glm::length(offset) > 1);
    if (const auto point = Engine::Navigation::NearestPoint(character_->Position() + offset * radius, radius)) {
      return *point;
    }
  }
  return {0, 0, 0};
}

void AICharacterInputComponent::WalkTo(Engine::GameObject& place) {
  character_->MoveTowardGameObject(place);
}

float AICharacterInputComponent::DistanceTo(const Engine::GameObject& other) const {
  return glm::distance(Object().Transform.Position(), other.Transform.Position());
}

}  // namespace Game
