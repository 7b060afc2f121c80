/*
 * Runs the avatar's journeys as a small state machine around phase_. A search is answered through
 * OnPathCalculated, which makes an offer of the path or, on the way home, sets out at once.
 * Confirming an offer pays for it and starts the walk, which HandlePlayerTravel advances each
 * frame until EndPlayerTravel closes it. The marker's position is the destination, with no second
 * copy, so whatever moves the marker also changes where the avatar will arrive.
 */
#include "game/worldmap/travel/map_travel.h"

#include "engine/render/renderers/line_renderer.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/quest_instance.h"
#include "game/quests/quest_manager.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/globe_math.h"
#include "game/worldmap/travel/map_player_component.h"
#include "game/worldmap/view_switch.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

void MapTravel::OnCreated() {
  map_ = Object().Get<WorldMapComponent>();
  const auto marker = Engine::Catalogue::Find<Engine::Template>(map_->TravelMarkerPrefab);
  endPoint_ = marker ? Engine::Instantiate(*marker, &Object()) : Object().AddChild("TravelEndPoint");
  PutMarkerAt(AvatarPosition());
  startPoint_ = Object().AddChild("TravelStartPoint");
  startPoint_->Transform.SetPosition(AvatarPosition());
  Follower().Object().Get<Engine::PathSeeker>()->PathFound.Subscribe<&MapTravel::OnPathCalculated>(*this);
}

Engine::PathFollower& MapTravel::Follower() const {
  return map_->MapPlayer().AIComponent();
}

Engine::Vector3 MapTravel::Home() const {
  return map_->Homebase()->Transform.Position();
}

float MapTravel::TravelDistance() const {
  if (const auto& path = Follower().Object().Get<Engine::PathSeeker>()->CurrentPath()) return path->TotalLength();
  Engine::Log::Error("[PATHFINDING]Path not found ! (path is null) return travelDistance 0");
  return 0;
}

bool MapTravel::CostsWater() const {
  const auto& place = map_->ClickedEncounter;
  const bool isEntered = place && Profile().Outing.EntryTo(place->Instance()) == ResponseStatus::Success;
  return !map_->CaravanMode() && !isEntered;
}

bool MapTravel::CanBePaid() const {
  return !HasOffer() ||
         Profile().Map.ValidateTravelToDestination(TravelDistance(), Destination()) == ResponseStatus::Success;
}

void MapTravel::PlanTravelTo(Engine::Vector3 destination) {
  if (!IsTraveling()) SearchPathTo(destination);
}

void MapTravel::TravelToEncounter(const EncounterComponent& encounter, float offset) {
  const Engine::Vector3 marker = encounter.Object().Transform.Position(), back = AvatarPosition() - marker;
  // The offset is measured back from the encounter towards the avatar and can't overshoot it. With
  // the avatar 3 units away, an offset of 1 ends the path 1 unit before the encounter, while an
  // offset of 5 is cut to 3 and ends it where the avatar stands.
  PlanTravelTo(marker + DirectionOf(back) * std::clamp(offset, 0.f, glm::length(back)));
}

void MapTravel::SearchPathTo(Engine::Vector3 destination) {
  // Lets OnPathCalculated accept the answer. ResetPath clears it, so an answer that arrives after
  // the offer was withdrawn is dropped.
  isPathWanted_ = true;
  Follower().Destination = destination;
  Follower().SearchPath();
}

// The first travel is paid by the tutorial, so its path must not look forbidden.
static bool IsLearningToTravel() {
  const QuestManager* quests = FindQuests();
  const auto quest = quests ? quests->FirstAutoTrackedQuest() : nullptr;
  return quest && quest->QuestID == "Onboarding01_NavigateWorldMap";
}

void MapTravel::OnPathCalculated(const Engine::SurfacePath& path) {
  // This must come before the next check, because SeekingHome already counts as traveling and the
  // way home would be thrown away there.
  if (phase_ == Phase::SeekingHome) {
    DrawPath(path.Points, /*isAffordable=*/true);
    return StartPlayerTravel(Phase::WalkingHome, MetaData().WorldMap.WorldMapTravelData->TravelToBaseSpeed());
  }
  if (IsTraveling() || !isPathWanted_) return;
  if (path.Points.empty()) return ResetPath();  // the follower has dropped the one that was on offer
  // The price is checked against the path's own end, since the marker is moved there only
  // afterwards, in SetupPlayerTravel.
  const ResponseStatus status = Profile().Map.ValidateTravelToDestination(path.TotalLength(), path.Points.back());
  DrawPath(path.Points, !CostsWater() || IsLearningToTravel() || status == ResponseStatus::Success);
  SetupPlayerTravel(path.Points.back());
}

void MapTravel::SetupPlayerTravel(Engine::Vector3 destination) {
  constexpr float reach = 0.75f;
  phase_ = Phase::Offered;
  startPoint_->Transform.SetPosition(AvatarPosition());
  PutMarkerAt(destination);
  const Engine::Vector3 way = glm::abs(destination - AvatarPosition());
  SetMarkerState(way.x < reach && way.y < reach ? TravelingState::PlayerPos : TravelingState::ConfirmDestination);
  // Raised after the phase and the marker are set, so a listener that asks for the offer or its
  // end point finds the new one.
  map_->TravelDestinationSelected.Raise(map_->LastRegionSelected(), TravelDistance());
  if (map_->ClickedEncounter) map_->SelectEncounter(*map_->ClickedEncounter, /*playSFX=*/false);
}

void MapTravel::DrawPath(const std::vector<Engine::Vector3>& points, bool isAffordable) {
  constexpr float lift = 0.35f;  // clear of the ground's folds
  auto* line = Object().Get<Engine::LineRenderer>();
  if (!line) return;
  // An empty list wipes the line, which is how a path is taken off the map.
  line->Points = points;
  for (Engine::Vector3& point : line->Points) point += DirectionOf(point - Object().Transform.Position()) * lift;
  for (const auto& material : line->OwnMaterials()) {
    material->SetMainColor(isAffordable ? map_->validPath : map_->invalidPath);
  }
}

void MapTravel::ResetPath() {
  // A journey under way can't be withdrawn like this. Whoever wants to break one off sets the
  // phase to Idle first.
  if (IsTraveling()) return;
  phase_ = Phase::Idle;
  isPathWanted_ = false;
  DrawPath({}, /*isAffordable=*/true);
  // From here on Destination() means nothing until the marker is placed again.
  endPoint_->Transform.SetPosition({0, 0, 0});
  Follower().Destination = AvatarPosition();
  SetMarkerState(TravelingState::EncoutnerSelected);
  map_->PathReset.Raise();
}

void MapTravel::ConfirmPlayerTravel() {
  // While a payment is running the phase is Paying and there is no offer, so a second tap doesn't
  // pay twice.
  if (HasOffer()) MoreAsync::FireAndForgetTask(PayAndSetOut());
}

Engine::Task<> MapTravel::PayAndSetOut() {
  // Read once before the wait: a search for the way home may replace the path meanwhile, and a
  // refund has to name the distance that was paid.
  const float distance = TravelDistance();
  ResponseStatus status = Profile().Map.ValidateTravelToDestination(distance, Destination());
  if (status == ResponseStatus::Success) {
    phase_ = Phase::Paying;
    status =
        (co_await Profile().Map.TravelToDestinationTask(Profile().CancellationToken(), distance, Destination())).Status;
    // BeginTravelToBase and ResetPositionToHomeBase change the phase without waiting for the
    // payment. One that went through is then given back, and the confirmation is not raised.
    if (phase_ != Phase::Paying) {  // the player was sent home meanwhile
      if (status == ResponseStatus::Success) co_await CancelPlayerTravelTask(distance);
      co_return;
    }
    // A refused payment leaves the offer standing, so it can be confirmed again. After a
    // successful one StartPlayerTravel moves straight on to Walking.
    phase_ = Phase::Offered;
  }
  if (status == ResponseStatus::Success) {
    StartPlayerTravel(Phase::Walking, 1);
    if (map_->SelectedEncounter) map_->ClickedEncounter = map_->SelectedEncounter;
  }
  // Raised for a refusal as well, so listeners must look at the status before they use the time.
  map_->TravelDestinationConfirmed.Raise(status, travelTimeInSeconds_);
}

void MapTravel::StartPlayerTravel(Phase walk, float speed) {
  const float days = MetaData().WorldMap.GetTravelTimeInDays(TravelDistance());
  // For example, half a day at 20 seconds per day takes 10 seconds at speed 1 and 2.5 seconds at
  // speed 4. A speed of 0 is replaced by a tiny one to avoid dividing by zero.
  travelTimeInSeconds_ =
      days * MetaData().WorldMap.WorldMapTravelData->SecondsPerDay() / (speed == 0 ? 0.00001f : speed);
  secondsLeft_ = travelTimeInSeconds_;
  phase_ = walk;
  SetMarkerState(TravelingState::Traveling);
  map_->MapPlayer().SetWalking(true);
}

void MapTravel::HandlePlayerTravel() {
  if (phase_ != Phase::Walking && phase_ != Phase::WalkingHome) return;
  const float seconds = Engine::Time::Delta();
  // The last frame ends the walk instead of stepping past its end. It also keeps secondsLeft_
  // above zero for the division below, and the negated form ends the walk if the time is not a
  // number.
  if (!(secondsLeft_ > seconds)) return EndPlayerTravel(/*cancel=*/false);

  Engine::PathFollower& follower = Follower();
  // The speed is worked out anew each frame from what is left, so the avatar arrives on time even
  // after uneven frames. With 12 units and 4 seconds left it is 3; a frame of half a second covers
  // 1.5 units and leaves 10.5 for 3.5 seconds, which is 3 again.
  follower.Speed = follower.RemainingDistance() / secondsLeft_;
  secondsLeft_ -= seconds;
  follower.Place(follower.Advance(seconds));
  map_->RotateMapObject(follower.Object());
  map_->Generator().CheckForNewEncounter(AvatarPosition());
  const bool isFollowed = phase_ == Phase::Walking || MetaData().WorldMap.WorldMapTravelData->FollowPlayerOnReturn();
  if (isFollowed && map_->WorldCamera()) map_->WorldCamera()->SetPositionToFace(AvatarPosition());
}

void MapTravel::EndPlayerTravel(bool cancel) {
  // Only a walk can be cancelled. An ordinary end is accepted in any phase, which
  // BeginTravelToBase uses to bring the avatar home without walking.
  if (cancel && phase_ != Phase::Walking && phase_ != Phase::WalkingHome) return;
  // The phase has to be Idle before the new search below, or its answer would be ignored. The old
  // phase tells whether there is a price to return, as the walk home has none.
  const bool wasPaid = std::exchange(phase_, Phase::Idle) == Phase::Walking;
  map_->MapPlayer().SetWalking(false);
  if (cancel) {
    map_->ClickedEncounter = nullptr;
    // The distance is taken before the search that follows, which replaces the path it belongs to.
    if (wasPaid) MoreAsync::FireAndForgetTask(CancelPlayerTravelTask(TravelDistance()));
    SearchPathTo(Destination());
  } else {
    // The walk stops a little short in its last frame, so the avatar is set exactly on the marker.
    PutAvatarAt(Destination());
    DrawPath({}, /*isAffordable=*/true);
  }
  Profile().Map.WorldMapPosition = AvatarPosition();
  Profile().MarkProfileAsChanged();
  SetMarkerState(cancel ? TravelingState::ConfirmDestination : TravelingState::Idle);
  map_->Generator().ForgetHintsOfThisTrip();
  if (WorldCameraComponent* camera = map_->WorldCamera()) {
    camera->ResetPanMomentum();
    camera->SetInputState(WorldCameraComponent::State::NONE);
  }
  // Reaching home is what asks for the switch to the base, and by then the new position is already
  // in the profile.
  if (IsSamePlace(AvatarPosition(), Home()) && map_->worldManager_) {
    MoreAsync::FireAndForgetTask(map_->worldManager_->SwitchToHomebase(true));
  }
  map_->TravelDestinationReached.Raise(!cancel);
}

Engine::Task<> MapTravel::CancelPlayerTravelTask(float distance) {
  co_await Profile().Map.CancelTravelTask(Profile().CancellationToken(), distance, AvatarPosition());
}

void MapTravel::BeginTravelToBase() {
  if (ReturningToBase()) return;
  WorldCameraComponent* camera = map_->WorldCamera();
  if (camera && camera->IsBirdView()) camera->BirdViewActive(false);
  if (map_->CaravanMode()) map_->SetCaravanMode(false);
  map_->HideAllEncounterVFX();
  map_->ClickedEncounter = nullptr;
  map_->SelectedEncounter = nullptr;
  // ResetPath does nothing during a journey, so the phase is cleared first. A payment still
  // running sees the change too and returns its price.
  phase_ = Phase::Idle;
  ResetPath();

  // Placed after ResetPath, which has just sent the marker to the origin.
  PutMarkerAt(Home());
  const WorldMapTravelData* settings = MetaData().WorldMap.WorldMapTravelData;
  // Without settings, with the walk home turned off or with the avatar already there, an ordinary
  // end puts it on the marker, now at home, and asks for the base at once.
  if (!settings || !settings->TravelToBase() || IsSamePlace(AvatarPosition(), Home())) {
    return EndPlayerTravel(/*cancel=*/false);
  }
  // Set before the search, so that its answer is taken for the way home and not for an offer.
  phase_ = Phase::SeekingHome;
  startPoint_->Transform.SetPosition(AvatarPosition());
  SearchPathTo(Home());
}

void MapTravel::ResetPositionToHomeBase() {
  phase_ = Phase::Idle;
  map_->MapPlayer().SetWalking(false);
  PutAvatarAt(Home());
  startPoint_->Transform.SetPosition(Home());
  Profile().Map.WorldMapPosition = Home();
  // Comes last because it makes the avatar's position the follower's destination, which must
  // already be home. No arrival is raised on this path.
  ResetPath();
}

void MapTravel::PutAvatarAt(Engine::Vector3 position) {
  Follower().Teleport(position);
  map_->RotateMapObject(Follower().Object());
}

void MapTravel::PutMarkerAt(Engine::Vector3 position) {
  endPoint_->Transform.SetPosition(position);
  endPoint_->Transform.SetRotation(Engine::noRotation);  // or it would twist a little with each move
  map_->RotateMapObject(*endPoint_);
}

void MapTravel::SetMarkerState(TravelingState state) {
  // The plain child that stands in for an absent prefab is given no marker component here, so
  // states have no effect on it.
  if (auto* marker = endPoint_->Get<TravelMarkerComponent>()) marker->SetState(state);
}

}  // namespace Game
