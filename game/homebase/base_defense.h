#pragma once

#include "engine/base/event.h"
#include "engine/base/vectors.h"
#include "game/core/owned_things.h"

namespace Game {

struct WaveEventArgs {
  int CurrentWave = 0;  // 0 is the time to prepare
  int TotalWaves = 0;
};

struct BaseDefenseEventArgs {
  bool BattleWon = false;
  bool FriendsFightOn = false;  // he has fallen, but it isn't over
  Game::Items Items = {};       // for the result, where the player has lost none
};

// What the HUD follows of a battle for the base. It looks for one in the loaded scenes.
class IBaseDefense : public virtual Engine::Referable {
 public:
  Engine::Event<> UIReady;  // the HUD listens to the others: the battle may begin
  Engine::Event<const WaveEventArgs&> WaveEvent;
  Engine::Event<> WaveComplete;
  Engine::Event<int> UpdateEnemyCount;                          // of those that are left
  Engine::Event<float> UpdateWaveTime;                          // seconds until the next wave
  Engine::Event<Engine::Vector3, float> GateStruck;             // where it stands, and the share of its health left
  Engine::Event<const BaseDefenseEventArgs&> BaseDefenseEvent;  // it is over, or he has fallen

  virtual void SkipCurrentWaveTimer() = 0;
  // Once all who were sent have fallen, unless they were the last. In a room only its master sends them.
  virtual bool CanSkipWaveTimer() const = 0;
};

}  // namespace Game
