/*
 * Shows the players of a map room to each other on the globe. The manager makes one networked
 * object when a map room is joined and hangs it below the avatar. On the owner's side the
 * component sends the backend ID by a call and the position by the state stream, and stays hidden.
 * On a copy the ID leads to a fetch of public data that fills the labels, while each frame moves
 * the object towards the last position received. FollowOwner has to come first in that frame,
 * because StandBesideOthers and Fade read the position it sets.
 */
#include "game/worldmap/players/network_player_component.h"

#include <cmath>

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/online/rooms/room_client.h"
#include "engine/render/renderers/sprite_renderer.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/ui/text/rich_text.h"
#include "engine/ui/text/text_label.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/players/player_manager.h"
#include "game/worldmap/globe_math.h"
#include "game/worldmap/players/player_label.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

// The room is joined while the map still sleeps.
void NetworkPlayerManager::OnCreated() {
  Engine::RoomClient::Main().AddListener(*this);
}

void NetworkPlayerManager::OnJoinedRoom() {
  Engine::RoomClient& room = Engine::RoomClient::Main();
  if (room.RoomName().find("Maproom") == std::string::npos) return;
  NetManager::SynchLog("Joined maproom so we're spawning network player for us");
  localPlayer_ = room.Objects().Instantiate(_mapPlayerPrefab, Object().Transform.Position());
  if (!localPlayer_) return;
  // Once it is a child of the avatar, the object moves along with it, so the world position that
  // the component streams is the avatar's, raised by half a unit. The local values replace the
  // place given to Instantiate.
  localPlayer_->SetParent(&Object());
  localPlayer_->Transform.SetLocalRotation(Engine::noRotation);
  localPlayer_->Transform.SetLocalPosition({0, 0.5f, 0});
}

// Who plays a level alone stays in the room, and would go on standing there for the others.
void NetworkPlayerManager::OnDestroyed() {
  // There is nothing to destroy if no map room was joined or if the object has gone already, hence
  // the checks on each link.
  auto* view = localPlayer_ ? localPlayer_->Get<Engine::NetworkView>() : nullptr;
  if (view && view->Client()) view->Client()->Objects().Destroy(*view);
}

void NetworkPlayerComponent::OnCreated() {
  view_ = Object().Get<Engine::NetworkView>();
  view_->IsStreaming = true;
  view_->Receive<&NetworkPlayerComponent::SynchBackendID>("SynchBackendID", *this, Engine::CallFrom::Owner);
  // Only OnFrame shows it again, and that returns early for the own player, who therefore stays
  // unseen on his own side.
  Visual->SetActive(false);
}

void NetworkPlayerComponent::OnNetworkInstantiate(Engine::NetworkView& view) {
  if (!view.IsMine() || !FindNet()) return;
  backendID_ = Net().Connection.BackendID();
  // The call goes to the others only, so this side has set its own backendID_ beforehand.
  view.Call<&NetworkPlayerComponent::SynchBackendID>(Engine::CallTarget::OthersBuffered, backendID_);
}

void NetworkPlayerComponent::SynchBackendID(std::string backendID, Engine::CallSender sender) {
  // The claimed ID has to match the sender's user ID before it is stored or fetched, so a refused
  // call leaves the earlier ID and labels as they were.
  if (backendID != sender.UserId) return Engine::Log::Warning("{0} has tried to pass as somebody else.", sender.UserId);
  backendID_ = std::move(backendID);
  PlayerManager* players = FindPlayerDirectory();
  if (!players || !_nameTag) return;
  // Ending the old subscription first keeps it single when an ID arrives more than once.
  // Subscribing comes before the fetch, so that even an answer given at once is heard.
  players->OnPlayerFetched.Unsubscribe<&NetworkPlayerComponent::OnPlayerFetched>(*this);
  players->OnPlayerFetched.Subscribe<&NetworkPlayerComponent::OnPlayerFetched>(*this);
  players->FetchPublicUserdata(backendID_);
}

void NetworkPlayerComponent::OnPlayerFetched(std::shared_ptr<PublicPlayerData> data) {
  // Every waiting copy hears each fetched player, so the subscription lasts until the answer for
  // this ID comes.
  if (data->BackendID != backendID_) return;
  PlayerDirectory().OnPlayerFetched.Unsubscribe<&NetworkPlayerComponent::OnPlayerFetched>(*this);
  NetManager::SynchLog("Filling playername for " + backendID_ + " with " + data->Name);
  _nameTag->SetText(Engine::RichText::Literal(data->Name));
  if (const auto color = PlayerLabel::ColorOfFaction(data->Faction)) {
    if (_guildName) _guildName->Color = *color;
    if (arrow) arrow->Color = Engine::WithAlpha(*color, 0.5f);
  }
  PlayerLabel::ShowBody(*Visual, *data);
  // Only simulated players have such a record. For the others the portrait comes from their public
  // data, and the level is hidden.
  const FakePlayerData* record = MetaData().WorldMap.GetFakePlayer(backendID_);
  PlayerLabel::LoadPortrait(_playerPortrait,
                            record ? std::string(record->PlayerImageOnMap()) : PlayerLabel::PortraitOf(*data));
  if (!_playerLevel) return;
  _playerLevel->Object().SetActive(record != nullptr);
  auto* level = _playerLevel->Object().GetBelow<Engine::TextLabel>(Engine::GameObject::Which::All);
  if (record && level) level->SetText(Engine::ToText(record->Level()));
}

void NetworkPlayerComponent::OnSerializeState(Engine::StateStream& stream) {
  if (stream.IsWriting()) return stream.Write(Object().Transform.Position());
  const auto position = stream.Read<Engine::Vector3>();
  // One test covers all three coordinates, since a single NaN or infinity makes the length not
  // finite. Such a value would otherwise enter the transform through the glide and stay there, so
  // the last good position is kept.
  if (std::isfinite(glm::length(position))) ownersPosition_ = position;
}

// A copy comes about in whichever scene is active, and is seen only on a map.
void NetworkPlayerComponent::OnFrame() {
  if (view_->IsMine()) return;
  if (!worldMap_) worldMap_ = Engine::Scenes::FindFirst<WorldMapComponent>();
  Visual->SetActive(worldMap_ && worldMap_->IsActive() && !worldMap_->HidesMarkers());
  if (!Visual->IsActiveSelf()) return;
  FollowOwner();
  StandBesideOthers();
  Fade();
}

void NetworkPlayerComponent::FollowOwner() {
  constexpr float longestGlide = 6, catchUpRate = 8, leastStep = 0.08f;
  Engine::Transform& transform = Object().Transform;
  const Engine::Vector3 way = ownersPosition_.value_or(transform.Position()) - transform.Position();
  // At 60 frames a second a copy covers 8/60, about 13%, of the remaining way per frame. The cap
  // of 1 prevents overshooting when a frame takes longer than an eighth of a second, and beyond 6
  // units the copy jumps. Until a position has arrived the way is zero.
  const float share = glm::length(way) > longestGlide ? 1 : std::min(1.f, catchUpRate * Engine::Time::Delta());
  transform.SetPosition(transform.Position() + way * share);

  const Engine::Vector3 up = DirectionOf(transform.Position() - worldMap_->Object().Transform.Position());
  // Taking out the part along the globe's radius leaves the movement over the ground, so a mere
  // change of height neither turns the figure nor makes it walk.
  const Engine::Vector3 heading = way - up * glm::dot(way, up);
  const bool isWalking = glm::length(heading) > leastStep;
  if (isWalking) transform.SetRotation(Engine::LookAlong(heading, up));
  worldMap_->RotateMapObject(Object());
  if (auto* animator = Visual->GetBelow<Engine::Animator>()) animator->SetBool("Walking", isWalking);
}

// Those who have travelled to one place stand around it like the seeds of a sunflower: else their names would lie on
// top of each other.
void NetworkPlayerComponent::StandBesideOthers() {
  constexpr float reach = 4, spacing = 2.6f, innermost = 0.38f, goldenAngle = 2.4f, sink = 0.5f;
  const Engine::Vector3 place = Object().Transform.Position();
  int before = 0;
  for (const Engine::NetworkView* other : view_->Client()->Objects().Views()) {
    const bool isCopy = !other->IsMine() && other->Object().Get<NetworkPlayerComponent>();
    // Counting only lower IDs gives copies at one place different seeds. The objects' own
    // positions are compared, not those of the shifted visuals, so the shift can't change the
    // count.
    if (isCopy && other->Id() < view_->Id() && glm::distance(other->Object().Transform.Position(), place) < reach) {
      ++before;
    }
  }
  const auto seed = static_cast<float>(before);
  // The first copy has seed 0 and stands 2.6 * sqrt(0.38), about 1.6 units, aside; the second is
  // turned by 2.4 radians and stands 2.6 * sqrt(1.38), about 3.05 units, away.
  const float angle = seed * goldenAngle, distance = spacing * std::sqrt(seed + innermost);
  const Engine::Vector3 aside(std::cos(angle) * distance, -sink, std::sin(angle) * distance);
  // The offset is laid out around the world's up axis and then turned to the globe's local one, so
  // the ring lies flat on the ground. Only the visual moves; the object stays at its owner's
  // place.
  Visual->Transform.SetPosition(place +
                                ShortestTurn(Engine::up, place - worldMap_->Object().Transform.Position()) * aside);
}

void NetworkPlayerComponent::Fade() {
  currentAlpha_ = AlphaOnGlobe(Object().Transform.Position(), worldMap_->Object().Transform.Position(), FadeRange);
  if (_nameTag) _nameTag->Color.a = currentAlpha_;
  if (_playerPortrait) _playerPortrait->Color.a = currentAlpha_;
}

}  // namespace Game
