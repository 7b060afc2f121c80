#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/scene/scene.h"
#include "game/homebase/base_defense.h"

namespace Engine {
class Material;
class NetworkView;
}  // namespace Engine

namespace Game {

class BaseDefenseWaveData;
class CharacterComponent;
class HealthComponent;
class WaveComponent;

// What a scene has for its battle.
struct Battlefield {
  Engine::Ref<Engine::GameObject> Target;              // the gate; else the object tagged "BaseDefenseTarget"
  Engine::Ref<Engine::GameObject> waves;               // the parent of the waves
  std::shared_ptr<const Engine::Template> wavePrefab;  // with a WaveComponent
  std::shared_ptr<Engine::Material> healthBar;         // the gate's: "_Step" is the share that is left
};

// Runs the battle of the profile's encounter: won when every wave has come and fallen, lost with the gate or the last
// of its defenders. In a room the master controls it, and the others mirror what he tells. The next one goes on where
// he stopped.
class BaseDefenseManager final : public Engine::Component, public IBaseDefense, public Battlefield {
 public:
  bool IsGameOver() const { return phase_ != Phase::Running; }  // also before it begins
  bool IsNetwork() const;
  void SkipCurrentWaveTimer() override;
  bool CanSkipWaveTimer() const override;
  void GameOver(bool won);  // the first outcome holds

 private:
  enum class Phase { Preparing, Running, Over };

  void OnCreated() override;
  void OnFrame() override;
  void OnDestroyed() override;

  void ReadWaveRows();
  void ListenToMaster();
  void SetUpOnceThereIsAField();
  void LoadTarget();
  void CreateWaves();
  void StartWhenReady();
  void WatchPlayer(CharacterComponent& player);
  void OnPlayerFell();
  bool IsWon() const;
  static bool HasPlayerFallen();
  bool HasDefendersLeft() const;
  void TakeOver();

  void StartNextWave();
  void OnEnemySpawned();
  void OnEnemyDied();
  void OnWaveTimer(float time);
  void OnGateDied();
  void OnGateHealth(float share);
  void ShowGateHealth(float share) const;
  Engine::Routine GatherLoot();

  void SynchStartNextWave();
  void SynchUpdateEnemyCount(int enemyCount);
  void SynchEnemyDied();
  void SynchWaveTimer(float time) { UpdateWaveTime.Raise(time); }
  void SynchGateHealth(float share);
  void SynchGameOver(bool won);

  Engine::Ref<Engine::NetworkView> view_;
  Phase phase_ = Phase::Preparing;
  bool isControlling_ = true;
  bool isSetUp_ = false, isUIReady_ = false;
  std::vector<const BaseDefenseWaveData*> allWavesData_;
  std::vector<Engine::Ref<WaveComponent>> allWaves_;
  Engine::Ref<WaveComponent> activeWave_;
  int nextWaveIndex_ = 0, totalWavesCount_ = 0;
  int totalEnemies_ = 0, fallenEnemies_ = 0;
  float gateHealth_ = 1;  // its share
  // What the master has told before this player was ready for it
  std::optional<WaveEventArgs> lastWave_;
  std::optional<bool> earlyOutcome_;
  std::optional<float> gateOfMaster_;  // the share of its health
};

// Makes the manager of a shared battle, as an object of the room. Each copy of that takes its battlefield from here.
class NetworkBaseDefenseSpawner final : public Engine::Component {
 public:
  Battlefield Field;
  std::string BaseDefenseManagerPrefab;

 private:
  void OnStarted() override;
};

}  // namespace Game
