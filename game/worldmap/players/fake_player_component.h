#pragma once

#include <functional>

#include "game/core/owned_things.h"
#include "game/core/random/game_random.h"
#include "game/data/enumerations/world_map_enumerations.h"
#include "game/profile/map/fake_player_instance.h"
#include "game/worldmap/visibility_radius_component.h"

namespace Engine {
class PathFollower;
class TextLabel;
}  // namespace Engine

namespace Game {

class FakePlayerConfigData;

const FakePlayerConfigData* FakePlayerSetting(FakePlayerConfigOption option);  // may be none

// What a simulated player remembers of something that he did.
struct NetPlayerAction {
  Engine::DateTime Timestamp{};
  NetPlayerState State = NetPlayerState::idle;
  Engine::Vector3 StartPosition{0, 0, 0};
  float StateTime = 0;
  Engine::Vector3 TargetPosition{0, 0, 0};
  Game::Encounter Encounter{};
};

// The figure of a player who was met once. It idles, walks from marker to marker, and goes offline for a while. While
// he himself is on the same map, only his own figure shows.
class FakePlayerComponent final : public VisibilityRadiusComponent {
 public:
  using Encounters = std::function<std::vector<Encounter>()>;  // asked anew each time
  struct Seconds {
    float Least, Most;
  };
  static constexpr float UpdateInterval = 5;  // at which it looks whether a friend is really online

  std::shared_ptr<FakePlayerInstance> FakePlayer;
  bool IsNetPlayer = false;  // it isn't simulated
  float SecondsPerUnit = 3;  // of the straight way
  Seconds IdleTime{1, 2}, EncounterTime{30, 90}, OnlineTime{60, 180}, OfflineTime{10, 60};
  Engine::Ref<Engine::TextLabel> playerName, guildName, playerLevel;
  Engine::Ref<Engine::SpriteRenderer> arrow, playerPortrait;

  void Initalize(Encounters encounters);  // those that it may walk to
  void ForceOnline(bool intoEncounter) { intoEncounter ? StartEncounter() : StartIdle(); }
  NetPlayerState State() const { return state_; }
  Engine::Vector3 TravelTarget() const { return travelTarget_; }

  bool VisibilityCheck() const override { return !IsOnTheMap(); }
  bool CanBeDisplayed() const override { return CheckForDisplay(); }
  bool CheckForDisplay() const { return FakePlayer && IsOnTheMap() && !isHereHimself_; }

 private:
  void OnStarted() override;
  void OnFrame() override;
  void OnDestroyed() override;

  void ReadFromConfig();
  void CreateObjects();
  void PollFriendStatus();
  void GiveWayToHimself();
  bool IsOnTheMap() const { return state_ == NetPlayerState::idle || state_ == NetPlayerState::traveling; }
  void SetState(NetPlayerState state);
  float Draw(Seconds range) { return random_.NextFloatInRange(range.Least, range.Most); }
  std::vector<Encounter> Destinations() const;
  void Remember(NetPlayerAction action);

  void Handle_State();
  void HandleOnline(float seconds);
  void HandleTravel();
  void PickNewState();
  void StartIdle();
  void StartTraveling();
  void StartEncounter();
  void StartOffline();
  void AddToEncounter(EncounterInstance& encounter);
  void RemoveFromEncounter();

  Encounters encounters_;
  NetPlayerState state_ = NetPlayerState::unknown;
  bool isHereHimself_ = false;
  float stateTime_ = 5, onlineStateTime_ = 5;  // that is left
  float updateElapsed_ = 0;
  Engine::Vector3 travelTarget_{0, 0, 0};
  std::vector<NetPlayerAction> recentActions_;
  Engine::Ref<Engine::PathFollower> mover_;
  GameRandom random_;
};

}  // namespace Game
