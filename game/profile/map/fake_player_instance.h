#pragma once

#include <memory>
#include <optional>

#include "engine/base/event.h"
#include "game/core/owned_things.h"
#include "game/items/timer_instance.h"

namespace Engine {
class GameObject;
}

namespace Game {

struct PublicPlayerData;

GAME_ENUM(NetPlayerState, unknown, idle, encounter, traveling, offline)

// Another player whom the player has met, as the world map lets him wander about. The profile doesn't save these.
class FakePlayerInstance : public virtual Engine::Referable {
 public:
  FakePlayerInstance() = default;
  explicit FakePlayerInstance(std::shared_ptr<PublicPlayerData> data) { AssignData(std::move(data)); }

  const std::shared_ptr<PublicPlayerData>& Data() const { return data_; }
  void AssignData(std::shared_ptr<PublicPlayerData> data);
  bool IsRealPlayer() const { return true; }  // only his ways are made up
  float Level = 0;
  Engine::DateTime LastOnlineTimestamp;

  Engine::Ref<Engine::GameObject> FakePlayerObject;  // his figure
  void Create(Engine::GameObject& figure);
  Encounter CurrentEncounter;  // that he is in, or on his way to

  NetPlayerState State() const { return state_; }
  void SetState(NetPlayerState state);
  Engine::Event<FakePlayerInstance&> StateChanged;
  bool Online() const { return IsOnline() && state_ != NetPlayerState::unknown; }
  bool IsOnline() const { return state_ != NetPlayerState::offline; }  // as far as is known

  std::optional<TimerInstance> Timer;  // until he can be invited again
  bool IsOnCooldown(Engine::DateTime serverTime) const { return Timer && !Timer->IsElapsed(serverTime); }
  void InvitePlayerToParty() const;  // starts no cooldown; it only warns of one who is offline

  static void Describe(Engine::ClassDescription<FakePlayerInstance>& about);

 private:
  std::shared_ptr<PublicPlayerData> data_;
  NetPlayerState state_ = NetPlayerState::unknown;
};

}  // namespace Game
