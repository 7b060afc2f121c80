/*
 * Links a game object to a member of the Detour crowd. Member is the way in for most calls: it
 * compares the object with the crowd, steps on or off the mesh as needed, and returns null while
 * there is no place. Plan finds a path at once and writes it into the member. BeforeStep readies
 * the member's settings, and AfterStep copies its new position to the object, watches for jams and
 * ends the path on arrival. The destination outlives a step off the mesh, so that StepOntoMesh can
 * plan to it again.
 */
#include "engine/navigation/navigation_agent.h"

#include "engine/navigation/recast/navigation_world.h"

namespace Engine {

static constexpr float arrivalTolerance = 0.05f;  // the crowd slows down for ever
static constexpr int longestCorridor = 255;       // polygons that an agent of the crowd can hold

static dtCrowdAgentParams CrowdSettingsOf(const NavigationAgent& agent) {
  // Ranges below grow with this radius, so it is kept above zero and within what the navigation
  // world allows.
  const float radius = std::clamp(agent.Radius, 0.01f, NavigationWorld::largestAgentRadius);
  // Steering around others jams in clutter and costs twice as much; keeping apart does as well.
  return {.radius = radius,
          .height = 2,
          .maxAcceleration = agent.Acceleration,
          .maxSpeed = agent.Speed > 0 ? agent.Speed : 0,
          .collisionQueryRange = radius * 4,
          .pathOptimizationRange = radius * 30,
          .separationWeight = 1,
          .updateFlags = DT_CROWD_ANTICIPATE_TURNS | DT_CROWD_SEPARATION | DT_CROWD_OPTIMIZE_VIS,
          .obstacleAvoidanceType = 0,
          .queryFilterType = 0,
          .userData = nullptr};
}

static float FlatDistance(Vector3 from, Vector3 to) {
  return std::hypot(to.x - from.x, to.z - from.z);
}

// True if a neighbour is close to touching, lies ahead and moves against this agent. Two radii of
// 0.4 count as touching below 0.96 between the centres.
static bool PressesAgainstOncoming(const dtCrowdAgent& member) {
  return std::any_of(member.neis, member.neis + member.nneis, [&](const dtCrowdNeighbour& neighbour) {
    const dtCrowdAgent& other = *NavigationWorld::Get().Crowd().getAgent(neighbour.idx);
    const Vector3 heading = glm::make_vec3(member.vel);
    const Vector3 towards = glm::make_vec3(other.npos) - glm::make_vec3(member.npos);
    const bool touches = glm::length(towards) < (member.params.radius + other.params.radius) * 1.2f;
    return touches && glm::dot(heading, towards) > 0 && glm::dot(heading, glm::make_vec3(other.vel)) < 0;
  });
}

bool NavigationAgent::IsOnMesh() {
  return Member() != nullptr;
}

Vector3 NavigationAgent::Velocity() const {
  return place_ < 0 ? keptVelocity_ : glm::make_vec3(NavigationWorld::Get().Crowd().getAgent(place_)->vel);
}

bool NavigationAgent::SetDestination(Vector3 point) {
  dtCrowdAgent* member = Member();
  return member && Plan(*member, point);
}

void NavigationAgent::ResetPath() {
  destination_.reset();
  keptVelocity_ = Vector3(0);
  jammedSeconds_ = metresToSlip_ = 0;
  if (place_ >= 0) NavigationWorld::Get().Crowd().resetMoveTarget(place_);
}

void NavigationAgent::Stop() {
  if (dtCrowdAgent* member = Member()) std::ranges::fill(member->vel, 0);
}

void NavigationAgent::Move(Vector3 offset) {
  dtCrowdAgent* member = Member();
  if (!member || !std::isfinite(glm::length(offset))) return;
  const NavigationMesh& mesh = *NavigationWorld::Get().Settled();
  const Vector3 wanted = glm::make_vec3(member->npos) + offset;
  member->corridor.movePosition(&wanted.x, &mesh.Query(), &mesh.Filter());
  // The corridor may have stopped short of the wanted place, so its own position is what counts
  // for the member.
  std::copy_n(member->corridor.getPos(), 3, member->npos);
  PlaceObject(*member);
}

bool NavigationAgent::Warp(Vector3 point) {
  if (!std::isfinite(glm::length(point))) return false;
  // The destination has to go first, or stepping onto the mesh at the new point would plan to it
  // again. IsOnMesh then makes that step by way of Member.
  ResetPath();
  Object().Transform.SetPosition(point);
  return IsOnMesh();
}

NavigationPath NavigationAgent::FindPath(Vector3 to) const {
  return Navigation::FindPath(Object().Transform.Position(), to);
}

void NavigationAgent::OnEnabled() {
  NavigationWorld::Get().agents.push_back(this);
}

void NavigationAgent::OnDisabled() {
  ResetPath();
  StepOffMesh();
  std::erase(NavigationWorld::Get().agents, this);
}

dtCrowdAgent* NavigationAgent::Member() {
  NavigationWorld& world = NavigationWorld::Get();
  if (!world.Settled()) return nullptr;
  const Transform& transform = Object().Transform;
  // A changed version alone may be just a turn, so the position decides. An object that was moved
  // leaves its old place in the crowd and is added again below, where it stands now. The negated
  // comparison also catches a position that is not a number.
  if (place_ >= 0 && transform.Version() != placedVersion_) {
    const Vector3 inCrowd = glm::make_vec3(world.Crowd().getAgent(place_)->npos);
    if (!(glm::distance(transform.Position(), inCrowd) < 0.001f)) StepOffMesh();
    placedVersion_ = transform.Version();
  }
  // Only enabled agents are in the list, so a call on a disabled one can't put it into the crowd.
  if (place_ < 0 && std::ranges::find(world.agents, this) != world.agents.end()) StepOntoMesh();
  return place_ < 0 ? nullptr : world.Crowd().getEditableAgent(place_);
}

void NavigationAgent::StepOntoMesh() {
  NavigationWorld& world = NavigationWorld::Get();
  const std::optional<MeshPlace> near = world.Settled()->Nearest(Object().Transform.Position(), NavigationMesh::reach);
  const dtCrowdAgentParams settings = CrowdSettingsOf(*this);
  const Vector3 velocity = std::exchange(keptVelocity_, Vector3(0));
  if (near) place_ = world.Crowd().addAgent(&near->point.x, &settings);
  if (place_ < 0) return;
  dtCrowdAgent& member = *world.Crowd().getEditableAgent(place_);
  // A new member starts at rest. Giving back the kept velocity lets the agent walk on without a
  // halt when the mesh has changed under it.
  std::copy_n(&velocity.x, 3, member.vel);
  PlaceObject(member);
  if (destination_ && !Plan(member, *destination_)) ResetPath();
}

void NavigationAgent::StepOffMesh() {
  if (place_ >= 0) NavigationWorld::Get().Crowd().removeAgent(std::exchange(place_, -1));
}

// The crowd's own queue of searches takes seconds to answer many.
bool NavigationAgent::Plan(dtCrowdAgent& member, Vector3 destination) {
  const MeshPlace start{member.corridor.getFirstPoly(), glm::make_vec3(member.npos)};
  const NavigationMesh& mesh = *NavigationWorld::Get().Settled();
  std::optional<Corridor> corridor = mesh.FindCorridor(start, destination);
  // Nothing has been touched up to here, so a refused destination leaves the present path as it
  // was.
  if (!corridor) return false;
  holdsPartOfPath_ = corridor->polygons.size() > longestCorridor;
  if (holdsPartOfPath_) mesh.CutShort(*corridor, longestCorridor);
  member.corridor.setCorridor(&corridor->end.x, corridor->polygons.data(), static_cast<int>(corridor->polygons.size()));
  member.partial = !corridor->isComplete;
  // Marking the target as valid tells the crowd that the path is there, so it doesn't request one
  // itself.
  member.targetState = DT_CROWDAGENT_TARGET_VALID;
  member.targetRef = member.corridor.getLastPoly();
  std::copy_n(&corridor->end.x, 3, member.targetPos);
  // The full goal is kept, not the end of the corridor, so that a later plan can get further.
  destination_ = destination;
  return true;
}

void NavigationAgent::ReplanIfOutdated() {
  if (place_ < 0) return;
  NavigationWorld& world = NavigationWorld::Get();
  const NavigationMesh& mesh = *world.Settled();
  dtCrowdAgent& member = *world.Crowd().getEditableAgent(place_);
  const bool mayGetFurther = destination_ && member.partial;
  // A whole path that is still valid can stay. A partial one is always sought again, since a
  // changed mesh may have opened the way.
  if (!mayGetFurther && member.corridor.isValid(longestCorridor, &mesh.Query(), &mesh.Filter())) return;
  // This has to be read before the step off the mesh, after which Velocity has no member to ask.
  // The next call of Member steps on again and plans anew.
  keptVelocity_ = Velocity();
  StepOffMesh();
}

void NavigationAgent::BeforeStep() {
  dtCrowdAgent* member = Member();
  if (!member) return;
  // The settings are made afresh, so changes by the game take effect and the exceptions below last
  // for one step only.
  member->params = CrowdSettingsOf(*this);
  // Keeping apart would hold it off a goal that lies beside somebody.
  const float left = FlatDistance(glm::make_vec3(member->npos), glm::make_vec3(member->targetPos));
  // With a radius of 0.4 this begins 1.6 before the goal.
  if (left < member->params.collisionQueryRange) member->params.separationWeight = 0;
  if (metresToSlip_ > 0) member->params.collisionQueryRange = 0;
  // The next part is sought when fewer than 127 polygons are left, well before the agent reaches
  // the end of what it holds.
  const bool needsMore = destination_ && holdsPartOfPath_ && member->corridor.getPathCount() < longestCorridor / 2;
  if (needsMore && !Plan(*member, *destination_)) ResetPath();
}

void NavigationAgent::AfterStep(float seconds) {
  if (place_ < 0) return;
  dtCrowdAgent& member = *NavigationWorld::Get().Crowd().getEditableAgent(place_);
  Transform& transform = Object().Transform;
  // Has to be measured before PlaceObject, which makes both positions the same.
  const float walked = FlatDistance(transform.Position(), glm::make_vec3(member.npos));
  PlaceObject(member);
  if (!destination_) return;

  WatchForJam(member, walked, seconds);
  const Vector3 heading(member.vel[0], 0, member.vel[2]);
  // At a crawl the direction of the velocity says little, and the object would twitch.
  if (TurnSpeed > 0 && glm::length(heading) > 0.1f) {
    transform.SetRotation(RotateTowards(transform.Rotation(), LookAlong(heading), TurnSpeed * seconds));
  }
  // A goal may be near in a straight line yet behind a wall or on another floor. The agent has
  // arrived only if no corner lies in between.
  const bool isOnLastLeg = member.ncorners == 0 || (member.cornerFlags[0] & DT_STRAIGHTPATH_END) != 0;
  const float left = FlatDistance(transform.Position(), glm::make_vec3(member.targetPos));
  if (isOnLastLeg && left <= std::max(StoppingDistance, arrivalTolerance)) {
    ResetPath();
    Stop();
  }
}

// Two who meet in a narrow gap would push for ever: they slip through each other.
void NavigationAgent::WatchForJam(const dtCrowdAgent& member, float walked, float seconds) {
  constexpr float patienceSeconds = 0.5f;
  // Jammed means less than a quarter of the way that full speed would give: at speed 3.5 and a
  // step of 0.02 seconds, less than 0.0175 instead of 0.07.
  const bool isJammed = walked < Speed * seconds / 4 && PressesAgainstOncoming(member);
  jammedSeconds_ = isJammed ? jammedSeconds_ + seconds : 0;
  // After more than half a second the agent may slip for three radii, 1.2 at a radius of 0.4. Each
  // step then takes off what was walked.
  metresToSlip_ = jammedSeconds_ > patienceSeconds ? 3 * Radius : metresToSlip_ - walked;
}

void NavigationAgent::PlaceObject(const dtCrowdAgent& member) {
  Object().Transform.SetPosition(glm::make_vec3(member.npos));
  // Noting the version here keeps Member from taking the agent's own step for a move by the game.
  placedVersion_ = Object().Transform.Version();
}

}  // namespace Engine
