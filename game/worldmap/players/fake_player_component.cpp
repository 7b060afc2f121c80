/*
 * Simulates a player's figure as a small state machine that counts stateTime_ down each frame.
 * From idle it walks to a marker; on arrival it joins the encounter there or idles again, and when
 * its online time is used up it goes offline for a while. FakePlayer must be set before Initalize
 * is called, and until then OnFrame simulates nothing. The state starts as unknown, which the
 * machine never leaves by itself: ForceOnline does that. For a net player the machine doesn't run,
 * but labels and friend status are still kept up.
 */
#include "game/worldmap/players/fake_player_component.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/base/find.h"
#include "engine/navigation/globe/path_follower.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/text/rich_text.h"
#include "engine/ui/text/text_label.h"
#include "game/core/sequences/sequence_extensions.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/network/net_manager.h"
#include "game/network/players/net_accounts.h"
#include "game/network/players/public_player_data.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/players/player_label.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

const FakePlayerConfigData* FakePlayerSetting(FakePlayerConfigOption option) {
  return FindRow(MetaData().WorldMap.FakePlayerConfigData,
                 [option](const FakePlayerConfigData& row) { return row.Enabled() && row.Option() == option; });
}

// Figures are only sent to the other kind, so none ever joins one. This is the place to change that.
static bool CanBeJoinedByAFigure(const EncounterInstance& encounter) {
  return encounter.Data() && encounter.Data()->OnlineEncounter();
}

void FakePlayerComponent::Initalize(Encounters encounters) {
  encounters_ = std::move(encounters);
  // The travel code uses the mover without testing it, so a path follower has to be on the same
  // object.
  mover_ = Object().Get<Engine::PathFollower>();
  ReadFromConfig();
  CreateObjects();
}

void FakePlayerComponent::ReadFromConfig() {
  using enum FakePlayerConfigOption;
  for (const auto& [option, range] : {std::pair{OfflineTimeInSeconds, &OfflineTime},
                                      {IdleTimeInSeconds, &IdleTime},
                                      {EncounterTimeInSeconds, &EncounterTime},
                                      {OnlineTimeInSeconds, &OnlineTime}}) {
    // An option without an enabled row keeps the range that the header gives it.
    if (const FakePlayerConfigData* row = FakePlayerSetting(option)) *range = {row->Minimum(), row->Maximum()};
  }
}

void FakePlayerComponent::CreateObjects() {
  // The figure begins at a random marker that it could walk to, or stays where it is if there is
  // none.
  if (const std::vector<Encounter> places = Destinations(); !places.empty()) {
    Object().Transform.SetPosition(SequenceExtensions::RandomElement(places)->UIPlacement->Transform.Position());
  }
  const PublicPlayerData& data = *FakePlayer->Data();
  if (playerName) playerName->SetText(Engine::RichText::Literal(data.Name));
  if (playerLevel) playerLevel->SetText(data.ShownLevel());
  if (guildName) {
    guildName->SetText(Engine::RichText::Literal(data.GuildName));
    // A faction without a colour leaves the label its own.
    guildName->Color = PlayerLabel::ColorOfFaction(data.Faction).value_or(guildName->Color);
  }
  PlayerLabel::ShowBody(Object(), data);
  // The image name is cut at its first dot, so "knight.png" asks for "knight"; a name without a
  // dot is used whole.
  PlayerLabel::LoadPortrait(playerPortrait, data.Image.substr(0, data.Image.find('.')));
  if (playerPortrait && arrow) arrow->Object().SetActive(false);
}

std::vector<Encounter> FakePlayerComponent::Destinations() const {
  std::vector<Encounter> places = encounters_();
  // Markers with no object on the map have no position to walk to. A region that the profile
  // doesn't know doesn't rule its markers out; one that is known must be unlocked.
  std::erase_if(places, [](const Encounter& encounter) {
    const auto region = Profile().Map.GetMapRegion(encounter->RegionID);
    return !encounter->UIPlacement || (region && region->State() != RegionState::unlocked);
  });
  return places;
}

void FakePlayerComponent::OnStarted() {
  constexpr int halfADay = 12 * 60 * 60;
  VisibilityRadiusComponent::OnStarted();
  // A timestamp that was never set gets a random moment within the last twelve hours.
  if (FakePlayer && FakePlayer->LastOnlineTimestamp == Engine::DateTime()) {
    FakePlayer->LastOnlineTimestamp = ServerClock::GetServerTime() - std::chrono::seconds(random_.Next(0, halfADay));
  }
}

// The player outlives the map, and must be brought online again on the next one.
void FakePlayerComponent::OnDestroyed() {
  if (!FakePlayer) return;
  // Must come before the map is gone for good, or the encounter would go on counting him among its
  // players.
  RemoveFromEncounter();
  FakePlayer->SetState(NetPlayerState::unknown);
}

void FakePlayerComponent::OnFrame() {
  VisibilityRadiusComponent::OnFrame();
  SetVisibility();
  GiveWayToHimself();
  const bool isLabelled = state_ != NetPlayerState::unknown && !isHereHimself_;
  for (const auto& label : {playerName, guildName, playerLevel}) {
    // Text and outline fade together, or the outline would remain when the text is gone.
    if (label) label->Color.a = label->OutlineColor.a = isLabelled ? CurrentAlpha() : 0;
  }
  if (playerPortrait) playerPortrait->Object().SetActive(isLabelled);
  if (!encounters_) return;
  if (!IsNetPlayer) Handle_State();
  PollFriendStatus();
}

void FakePlayerComponent::GiveWayToHimself() {
  const std::vector<Engine::RoomPlayer>& inRoom = Engine::RoomClient::Main().Players();
  const bool isHere =
      FakePlayer && std::ranges::count(inRoom, FakePlayer->Data()->BackendID, &Engine::RoomPlayer::UserId) > 0;
  // Visibility is set only when he arrives or leaves, not in each frame.
  if (std::exchange(isHereHimself_, isHere) != isHere) SetVisible(CanBeDisplayed());
}

// Only what the screens say of him follows; his figure walks on.
void FakePlayerComponent::PollFriendStatus() {
  const NetManager* net = FindNet();
  if (!net || net->Accounts.FriendList().empty()) return;
  updateElapsed_ += Engine::Time::Delta();
  if (updateElapsed_ < UpdateInterval) return;
  // Subtracting keeps the surplus: after 5.02 seconds, 0.02 count towards the next look.
  updateElapsed_ -= UpdateInterval;
  const Engine::FriendInfo* known =
      Engine::FirstOrNone(net->Accounts.FriendList(), FakePlayer->Data()->BackendID, &Engine::FriendInfo::UserId);
  if (!known) return;
  if (known->IsOnline) FakePlayer->LastOnlineTimestamp = ServerClock::GetServerTime();
  // This changes the shared player but not state_, so the simulation doesn't notice; its next
  // change of state writes over it.
  if (known->IsOnline != FakePlayer->Online()) {
    FakePlayer->SetState(known->IsOnline ? NetPlayerState::idle : NetPlayerState::offline);
  }
}

void FakePlayerComponent::SetState(NetPlayerState state) {
  // Must be set first, because CanBeDisplayed reads it.
  state_ = state;
  SetVisible(CanBeDisplayed());
  if (auto* animator = Object().GetBelow<Engine::Animator>(Engine::GameObject::Which::All)) {
    animator->SetBool("Walking", state == NetPlayerState::traveling);
  }
  FakePlayer->SetState(state);
}

void FakePlayerComponent::Handle_State() {
  stateTime_ -= Engine::Time::Delta();
  // The order matters. Going offline draws a new stateTime_, so no other state is picked in the
  // same frame, and a trip whose time is up is brought to its goal before the encounter there
  // starts.
  HandleOnline(Engine::Time::Delta());
  if (state_ == NetPlayerState::traveling) HandleTravel();
  if (stateTime_ <= 0) PickNewState();
}

void FakePlayerComponent::HandleOnline(float seconds) {
  if (state_ != NetPlayerState::offline) onlineStateTime_ -= seconds;
  // The online time also runs down on trips and in encounters, but takes effect only in idle, so
  // whatever he has begun is finished first.
  if (state_ == NetPlayerState::idle && onlineStateTime_ <= 0) StartOffline();
}

void FakePlayerComponent::PickNewState() {
  if (state_ == NetPlayerState::idle) return StartTraveling();
  if (state_ == NetPlayerState::traveling) return StartEncounter();
  // What is left here is encounter or offline, and both lead back to idle.
  if (state_ != NetPlayerState::unknown) StartIdle();
}

void FakePlayerComponent::StartIdle() {
  // A new online time is drawn only when he comes online. After a trip or an encounter the old one
  // runs on, or he might never go offline.
  if (state_ == NetPlayerState::unknown || state_ == NetPlayerState::offline) onlineStateTime_ = Draw(OnlineTime);
  RemoveFromEncounter();
  stateTime_ = Draw(IdleTime);
  SetState(NetPlayerState::idle);
}

void FakePlayerComponent::StartTraveling() {
  const std::vector<Encounter> all = Destinations();
  // He stays idle with his time used up, so the next frame tries again.
  if (all.empty()) return;
  std::vector<Encounter> fresh = all;
  const auto isTrip = [](const NetPlayerAction& action) { return action.State == NetPlayerState::traveling; };
  for (const auto& trip : recentActions_ | std::views::reverse | std::views::filter(isTrip) | std::views::take(2)) {
    std::erase(fresh, trip.Encounter);
  }

  // If leaving out recent goals leaves nothing, as with a single marker, he may go to the same one
  // again.
  const Encounter goal = SequenceExtensions::RandomElementUsing(fresh.empty() ? all : fresh, random_);
  // Set at departure already, since StartEncounter reads from it where he has arrived.
  FakePlayer->CurrentEncounter = goal;
  travelTarget_ = goal->UIPlacement->Transform.Position();
  // A straight way of 4 units takes 12 seconds at the default of 3 per unit. Remember stores this
  // time, so it has to be set before that call.
  stateTime_ = glm::distance(Object().Transform.Position(), travelTarget_) * SecondsPerUnit;
  mover_->Destination = travelTarget_;
  mover_->SearchPath();
  Remember({.State = NetPlayerState::traveling, .TargetPosition = travelTarget_, .Encounter = goal});
  SetState(NetPlayerState::traveling);
}

void FakePlayerComponent::HandleTravel() {
  if (stateTime_ <= 0) {
    // When the time is up he is put on the goal, even if no path was found or some of it is left.
    mover_->Teleport(travelTarget_);
  } else if (mover_->HasPath()) {
    // The path may be longer than the straight way, so the speed is set anew from what remains: 6
    // units in 12 seconds make 0.5 per second. The branch above keeps the divisor above 0.
    mover_->Speed = mover_->RemainingDistance() / stateTime_;
    mover_->Place(mover_->Advance(Engine::Time::Delta()));
  }
  if (WorldMap()) WorldMap()->RotateMapObject(Object());
}

void FakePlayerComponent::StartEncounter() {
  const Encounter encounter = FakePlayer->CurrentEncounter;
  // There may be no encounter if he is forced into one before his first trip. StartIdle also
  // clears a goal that can't be joined.
  if (!encounter || !CanBeJoinedByAFigure(*encounter)) return StartIdle();
  AddToEncounter(*encounter);
  stateTime_ = Draw(EncounterTime);
  Remember({.State = state_, .Encounter = encounter});
  SetState(NetPlayerState::encounter);
}

void FakePlayerComponent::StartOffline() {
  RemoveFromEncounter();
  FakePlayer->LastOnlineTimestamp = ServerClock::GetServerTime();
  stateTime_ = Draw(OfflineTime);
  SetState(NetPlayerState::offline);
}

void FakePlayerComponent::AddToEncounter(EncounterInstance& encounter) {
  encounter.AddFakePlayer(FakePlayer->Data()->BackendID);
}

void FakePlayerComponent::RemoveFromEncounter() {
  // The encounter is cleared as it is read, so a second call does nothing.
  if (const Encounter left = std::exchange(FakePlayer->CurrentEncounter, nullptr)) {
    left->RemoveFakePlayer(FakePlayer->Data()->BackendID);
  }
}

void FakePlayerComponent::Remember(NetPlayerAction action) {
  constexpr size_t mostRemembered = 8;
  action.Timestamp = ServerClock::GetServerTime();
  action.StartPosition = Object().Transform.Position();
  // The caller must have set stateTime_ already and must not have moved the figure yet.
  action.StateTime = stateTime_;
  // With eight remembered, the oldest goes before the ninth is added.
  if (recentActions_.size() == mostRemembered) recentActions_.erase(recentActions_.begin());
  recentActions_.push_back(std::move(action));
}

}  // namespace Game
