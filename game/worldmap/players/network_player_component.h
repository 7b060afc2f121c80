#pragma once

#include <memory>
#include <optional>

#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_listener.h"
#include "engine/scene/game_object.h"
#include "game/network/rooms/player_character.h"

namespace Engine {
class SpriteRenderer;
class TextLabel;
}  // namespace Engine

namespace Game {

struct PublicPlayerData;
class WorldMapComponent;

// On the avatar: in each map room it makes the object as which the others see him.
class NetworkPlayerManager final : public Engine::Component, public Engine::IRoomListener {
 public:
  std::string _mapPlayerPrefab;
  Engine::GameObject* LocalPlayerInstance() const { return localPlayer_.Get(); }

 private:
  void OnCreated() override;
  void OnDestroyed() override;
  void OnJoinedRoom() override;

  Engine::Ref<Engine::GameObject> localPlayer_;
};

// A player of the map room. The own one tells who and where he is, and isn't seen; a copy shows that.
class NetworkPlayerComponent final : public Engine::Component,
                                     public Engine::INetworkObserver,
                                     public IPlayerCharacter {
 public:
  Engine::Ref<Engine::GameObject> Visual;  // all that is seen of him; its animator hears "Walking"
  Engine::Ref<Engine::TextLabel> _nameTag, _guildName;
  Engine::Ref<Engine::SpriteRenderer> arrow, _playerPortrait, _playerLevel;  // the last has a label below it
  float FadeRange = 0.86f;

  const std::string& BackendID() const { return backendID_; }
  float CurrentAlpha() const { return currentAlpha_; }

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnNetworkInstantiate(Engine::NetworkView& view) override;
  void OnSerializeState(Engine::StateStream& stream) override;
  void OnOwnershipTransferred(Engine::NetworkView& view, const Engine::RoomPlayer&) override { RefuseHandOver(view); }

  void SynchBackendID(std::string backendID, Engine::CallSender sender);
  void OnPlayerFetched(std::shared_ptr<PublicPlayerData> data);
  void FollowOwner();
  void StandBesideOthers();
  void Fade();

  Engine::Ref<Engine::NetworkView> view_;
  Engine::Ref<WorldMapComponent> worldMap_;
  std::string backendID_;
  std::optional<Engine::Vector3> ownersPosition_;
  float currentAlpha_ = 0;
};

}  // namespace Game
