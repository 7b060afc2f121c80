/*
 * Takes a base battle through its phases: preparing, running and over. It starts once both the
 * battlefield is set up and the UI has reported, in whichever order they come. One device controls
 * the waves; where there is a view, it sends each change as a call, and the Synch methods apply it
 * to the same fields on the devices that mirror it. OnFrame looks for the outcome and for a change
 * of master, and outcomes end up in GameOver, which accepts only the first.
 */
#include "game/homebase/defense/base_defense_manager.h"

#include <algorithm>
#include <ranges>

#include "engine/async/waits.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "engine/render/materials/material.h"
#include "game/characters/character/character_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/player/player_component.h"
#include "game/core/events/encounter_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/base_defense_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/homebase/defense/wave_component.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/levels/game_manager.h"
#include "game/levels/played_encounter.h"
#include "game/network/net_manager.h"
#include "game/network/rooms/net_encounters.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"

namespace Game {

bool BaseDefenseManager::IsNetwork() const {
  // A view whose id is 0 counts as no room, and the manager then keeps its own battlefield fields.
  return view_ && view_->Id() != 0;
}

void BaseDefenseManager::OnCreated() {
  view_ = Object().Get<Engine::NetworkView>();
  isControlling_ = !view_ || view_->IsMine();
  if (view_) ListenToMaster();
  ReadWaveRows();
  // The report may come before or after the battlefield is set up, so it is only noted here, and
  // StartWhenReady checks both.
  UIReady.Subscribe(*this, [this] {
    isUIReady_ = true;
    StartWhenReady();
  });
}

// The owner of an object of the room is its master.
void BaseDefenseManager::ListenToMaster() {
  constexpr auto master = Engine::CallFrom::Owner;
  view_->Receive<&BaseDefenseManager::SynchStartNextWave>("SynchStartNextWave", *this, master);
  view_->Receive<&BaseDefenseManager::SynchUpdateEnemyCount>("SynchUpdateEnemyCount", *this, master);
  view_->Receive<&BaseDefenseManager::SynchEnemyDied>("SynchEnemyDied", *this, master);
  view_->Receive<&BaseDefenseManager::SynchWaveTimer>("SynchWaveTimer", *this, master);
  view_->Receive<&BaseDefenseManager::SynchGateHealth>("SynchGateHealth", *this, master);
  view_->Receive<&BaseDefenseManager::SynchGameOver>("GameOver", *this, master);
}

void BaseDefenseManager::ReadWaveRows() {
  const auto encounter = PlayedEncounter();
  if (!encounter || !FindMetaData()) return;
  if (const auto* rows = MetaData().Encounters.GetBaseDefenseWaves(encounter->EncounterID())) {
    // These point into the rows of the game data, which must therefore outlive the manager.
    for (const auto& row : *rows) allWavesData_.push_back(&*row);
  }
  totalWavesCount_ = static_cast<int>(allWavesData_.size());
}

// Who joins gets the room's manager before his own scene has its battlefield.
void BaseDefenseManager::SetUpOnceThereIsAField() {
  // In a room this is tried again each frame until the spawner is found. The copy must come before
  // the next two calls, which read the target, the waves' parent and the prefab from it.
  if (IsNetwork()) {
    const auto* spawner = Engine::Scenes::FindFirst<NetworkBaseDefenseSpawner>();
    if (!spawner) return;
    static_cast<Battlefield&>(*this) = spawner->Field;
  }
  LoadTarget();
  CreateWaves();
  isSetUp_ = true;
  StartWhenReady();
}

void BaseDefenseManager::LoadTarget() {
  if (!Target) Target = Engine::Scenes::FindTagged("BaseDefenseTarget");
  HealthComponent* gate = Target ? Target->Get<HealthComponent>() : nullptr;
  if (!gate) return;
  gate->DeathEvent.Subscribe(*this, [this](auto&, auto&) { OnGateDied(); });
  gate->HealthChangedEvent.Subscribe(*this,
                                     [this](HealthComponent& health, auto&) { OnGateHealth(health.HealthRatio()); });
  Engine::Log::Information("Starting base defence! Gate has {0}\\{1} health!", gate->Current(), gate->Max());
  // The master's value may have come before the gate was found. It is applied after the
  // subscriptions, so that the health bar and the gate's death follow from it as usual.
  if (gateOfMaster_) SynchGateHealth(*gateOfMaster_);
}

void BaseDefenseManager::CreateWaves() {
  if (!wavePrefab) return;
  // Mirrors build the waves too, though they don't run them: IsWon needs their sizes, and TakeOver
  // goes on with them.
  for (const BaseDefenseWaveData* row : allWavesData_) {
    const Engine::Ref wave = Engine::Instantiate(*wavePrefab, waves ? waves.Get() : &Object()).Get<WaveComponent>();
    wave->SetData(*row);
    wave->IsNetwork = IsNetwork();
    wave->EnemySpawned.Subscribe(*this, [this](EnemyComponent&) { OnEnemySpawned(); });
    wave->EnemyDied.Subscribe<&BaseDefenseManager::OnEnemyDied>(*this);
    wave->WaveTimerUpdated.Subscribe<&BaseDefenseManager::OnWaveTimer>(*this);
    // This links the waves: as soon as one has been sent, the countdown of the next begins,
    // whether or not the raiders of the first have fallen.
    wave->WaveSpawned.Subscribe(*this, [this](WaveComponent&) {
      Engine::Log::Information("BASE: New wave has spawned!");
      StartNextWave();
    });
    wave->WaveComplete.Subscribe(*this, [this](WaveComponent&) { WaveComplete.Raise(); });
    allWaves_.push_back(wave);
  }
}

void BaseDefenseManager::StartWhenReady() {
  if (!isSetUp_ || !isUIReady_ || phase_ != Phase::Preparing) return;
  // This has to come first, since GameOver does nothing outside the running phase, and it also
  // keeps a second call from starting the battle again.
  phase_ = Phase::Running;
  if (allWaves_.empty()) {
    Engine::Log::Error("BASE: The encounter has no waves.");
    return GameOver(/*won=*/false);
  }
  if (GameManager* level = FindActionLevel()) {
    // The player's character may be there already or come later, so he is watched either now or
    // when the level reports him.
    if (level->mc) WatchPlayer(*level->mc);
    if (!level->mc) level->OnMCReady.Subscribe<&BaseDefenseManager::WatchPlayer>(*this);
  }
  Engine::Log::Information("BASE: Base Defense has started!");
  if (isControlling_) return StartNextWave();
  // A mirror repeats what it was told while preparing, since its UI may not have been listening
  // then. An outcome that came early is applied last.
  if (lastWave_) WaveEvent.Raise(*lastWave_);
  UpdateEnemyCount.Raise(totalEnemies_);
  if (earlyOutcome_) GameOver(*earlyOutcome_);
}

void BaseDefenseManager::WatchPlayer(CharacterComponent& player) {
  player.Health()->DeathEvent.Subscribe(*this, [this](auto&, auto&) { OnPlayerFell(); });
}

// His friends may help him up, and when they win, so does he.
void BaseDefenseManager::OnPlayerFell() {
  if (!HasDefendersLeft()) return GameOver(/*won=*/false);
  // GameOver checks the phase for itself, but this event needs its own check, or a fall after the
  // end would still announce that friends fight on.
  if (!IsGameOver()) BaseDefenseEvent.Raise({.FriendsFightOn = true});
}

void BaseDefenseManager::StartNextWave() {
  // Buffered, so that those who join later go through the same steps and arrive at the same wave
  // index.
  if (view_) view_->Call<&BaseDefenseManager::SynchStartNextWave>(Engine::CallTarget::OthersBuffered);
  SynchStartNextWave();
}

void BaseDefenseManager::SynchStartNextWave() {
  // The index is both the number of waves already sent and the place of the next one. With 3 waves
  // the first call announces 0/3 and starts the timer of wave 0, and the second, once that has
  // spawned, announces 1/3. The fourth announces 3/3, starts nothing and leaves the index at 3.
  lastWave_ = {.CurrentWave = nextWaveIndex_, .TotalWaves = totalWavesCount_};
  Engine::Log::Information("Wave Counter: {0}/{1}", nextWaveIndex_, totalWavesCount_);
  if (isControlling_ && nextWaveIndex_ < std::ssize(allWaves_)) {
    activeWave_ = allWaves_[nextWaveIndex_];
    activeWave_->StartTimer();
  }
  if (nextWaveIndex_ < totalWavesCount_) ++nextWaveIndex_;
  WaveEvent.Raise(WaveEventArgs(*lastWave_));
}

void BaseDefenseManager::SkipCurrentWaveTimer() {
  if (activeWave_) activeWave_->SkipTimer();
}

bool BaseDefenseManager::CanSkipWaveTimer() const {
  // When 2 waves have been sent, waves 0 and 1 must be cleared before the countdown of the third
  // may be skipped. Before the first wave there is nothing to clear, so it can be skipped at once;
  // after the last there is no countdown left.
  const auto sent = static_cast<size_t>(lastWave_ ? lastWave_->CurrentWave : 0);
  return activeWave_ && sent < allWaves_.size() &&
         std::ranges::all_of(allWaves_ | std::views::take(sent), [](const auto& wave) { return wave->IsCleared(); });
}

void BaseDefenseManager::OnWaveTimer(float time) {
  // Not buffered, unlike the other counts: an old time is of no use to someone who joins later.
  if (view_) view_->Call<&BaseDefenseManager::SynchWaveTimer>(Engine::CallTarget::Others, time);
  UpdateWaveTime.Raise(time);
}

void BaseDefenseManager::OnEnemySpawned() {
  // The new total is sent rather than a step of one, so a receiver takes it over as it is. At the
  // largest int it stays there instead of overflowing.
  const int enemyCount = Engine::SaturatingAdd(totalEnemies_, 1);
  if (view_) view_->Call<&BaseDefenseManager::SynchUpdateEnemyCount>(Engine::CallTarget::OthersBuffered, enemyCount);
  SynchUpdateEnemyCount(enemyCount);
}

void BaseDefenseManager::SynchUpdateEnemyCount(int enemyCount) {
  totalEnemies_ = std::max(0, enemyCount);  // a changed game may send any number
  Engine::Log::Information("BASE: Total enemies {0}", totalEnemies_);
  UpdateEnemyCount.Raise(totalEnemies_);
}

void BaseDefenseManager::OnEnemyDied() {
  // The call to all includes this device, so the method is run directly only without a view; doing
  // both would count a death twice.
  view_ ? view_->Call<&BaseDefenseManager::SynchEnemyDied>(Engine::CallTarget::AllBuffered) : SynchEnemyDied();
}

void BaseDefenseManager::SynchEnemyDied() {
  // Kept apart from the total, which rises and falls. This one only grows, and a mirror's IsWon
  // and TakeOver reckon with it.
  ++fallenEnemies_;
  SynchUpdateEnemyCount(totalEnemies_ - 1);
}

void BaseDefenseManager::ShowGateHealth(float share) const {
  if (healthBar) healthBar->SetFloat("_Step", share);
}

void BaseDefenseManager::OnGateHealth(float share) {
  ShowGateHealth(share);
  // The exchange stores the new share and returns the old one: a change from 0.8 to 0.6 reports a
  // blow, while one from 0.6 to 0.7 doesn't.
  if (std::exchange(gateHealth_, share) > share) GateStruck.Raise(Target->Transform.Position(), share);
  if (!view_ || !isControlling_) return;
  view_->Withdraw<&BaseDefenseManager::SynchGateHealth>();  // who joins needs the last one only
  view_->Call<&BaseDefenseManager::SynchGateHealth>(Engine::CallTarget::OthersBuffered, share);
}

// Raiders strike only the master's gate, so a mirror's takes what that has lost.
void BaseDefenseManager::SynchGateHealth(float share) {
  // Kept even when there is no gate yet, for LoadTarget to apply.
  gateOfMaster_ = share;
  HealthComponent* gate = Target ? Target->Get<HealthComponent>() : nullptr;
  // With 800 of 1000 left and a share of 0.6, the gate loses 200. A share above what it has gives
  // a negative number and changes nothing, so a mirror's gate is not healed this way.
  const float lost = gate ? gate->Current() - std::clamp(share, 0.f, 1.f) * gate->Max() : 0;
  if (lost > 0) gate->ApplyDamage({.Amount = lost});
}

void BaseDefenseManager::OnGateDied() {
  Engine::Log::Information("BASE: GameOver! You lost!");
  if (!view_) return GameOver(/*won=*/false);
  // In a room only the master declares the loss; a mirror whose own gate falls waits for his call.
  if (isControlling_) view_->Call<&BaseDefenseManager::SynchGameOver>(Engine::CallTarget::AllBuffered, false);
}

void BaseDefenseManager::OnFrame() {
  if (!isSetUp_) SetUpOnceThereIsAField();
  // IsGameOver is also true while preparing, so this phase has to be told apart before the checks
  // below.
  if (phase_ == Phase::Preparing) return;
  if (!IsGameOver() && IsWon()) {
    Engine::Log::Information("BASE: You WON!");
    GameOver(/*won=*/true);
  } else if (!IsGameOver() && HasPlayerFallen() && !HasDefendersLeft()) {
    // OnPlayerFell looks just once, at the moment of his fall. The last friend may fall after him,
    // so this is asked again each frame.
    GameOver(/*won=*/false);
  } else if (!isControlling_ && view_->IsMine()) {
    // Only a device with a view can be a mirror, so the view is there to ask. This doesn't depend
    // on the outcome: a device whose battle is over takes over too.
    TakeOver();
  }
}

// The master has left. His raiders obey this device now, and it sends those who have yet to come: also that of a player
// who has fallen, for his friends.
void BaseDefenseManager::TakeOver() {
  isControlling_ = true;
  // No wave had been announced yet, so the battle begins here from the first.
  if (!lastWave_) return StartNextWave();
  std::vector<EnemyComponent*> living = Engine::Scenes::FindAll<EnemyComponent>();
  std::erase_if(living, [this](const EnemyComponent* enemy) {
    return !enemy->View() || enemy->View()->Client() != view_->Client() || enemy->IsDead();
  });
  const auto sent = static_cast<size_t>(lastWave_->CurrentWave);
  // Those who have yet to come are all that the sent waves hold, less the fallen and the living.
  // If those waves hold 12, 5 have fallen and 4 live, then 3 are missing.
  int yetToCome = -fallenEnemies_ - static_cast<int>(living.size());
  for (size_t wave = 0; wave < sent; ++wave) yetToCome += allWaves_[wave]->TotalToSpawn();
  // The living can't be assigned to their waves any more. The earlier ones are therefore closed as
  // fully spawned, and the last one sent takes on all the living and all the missing.
  for (size_t wave = 0; wave + 1 < sent; ++wave) allWaves_[wave]->GoOnWith({}, 0);
  if (sent > 0) allWaves_[sent - 1]->GoOnWith(living, std::max(0, yetToCome));
  if (sent == allWaves_.size()) return;
  activeWave_ = allWaves_[sent];
  activeWave_->StartTimer();
}

// A mirror's own waves never run: it goes by the deaths that it was told of.
bool BaseDefenseManager::IsWon() const {
  // This would be true for an empty list as well, but StartWhenReady has already ended such a
  // battle as lost.
  if (isControlling_) return std::ranges::all_of(allWaves_, [](const auto& wave) { return wave->IsCleared(); });
  int enemies = 0;
  for (const auto& wave : allWaves_) enemies += wave->TotalToSpawn();
  return fallenEnemies_ >= enemies;
}

void BaseDefenseManager::SynchGameOver(bool won) {
  // GameOver ignores a call while preparing, so the first outcome is kept for StartWhenReady.
  if (phase_ == Phase::Preparing && !earlyOutcome_) earlyOutcome_ = won;
  GameOver(won);
}

// He couldn't defend himself behind the result, also if a friend helps him up there.
static void SparePlayer(const GameManager* level) {
  if (level && level->mc) level->mc->Health()->SetInvulnerable(true);
}

void BaseDefenseManager::GameOver(bool won) {
  if (IsGameOver()) return;
  // Set before anything is raised, so a listener that calls back into GameOver is turned away.
  phase_ = Phase::Over;
  if (activeWave_ && !IsNetwork()) activeWave_->SetEnabled(false);  // in a room the others may fight on
  if (PlayedEncounter()) Profile().Outing.DecideBattle(won);
  if (won && IsNetwork() && FindNet()) Net().Encounters.TellOfWin();
  SparePlayer(FindActionLevel());
  if (won) (void)StartRoutine(GatherLoot());
  BaseDefenseEvent.Raise({.BattleWon = won});
  Event::EncounterEventDispatcher::RaiseEncounterStatusUpdate(PlayedEncounter(), won);
}

bool BaseDefenseManager::HasPlayerFallen() {
  const GameManager* level = FindActionLevel();
  // A level without a player's character yet counts as one whose player still stands.
  return level && level->mc && level->mc->IsDead();
}

bool BaseDefenseManager::HasDefendersLeft() const {
  const HealthComponent* gate = Target ? Target->Get<HealthComponent>() : nullptr;
  // The player's own character is left out: this asks whether others can go on without him. Once
  // the gate has fallen, or where there is none, nobody counts.
  return gate && gate->Alive() &&
         std::ranges::any_of(Engine::Scenes::FindAll<PlayerComponent>(),
                             [](const auto* player) { return !player->IsMainCharacter() && !player->IsDead(); });
}

// The result soon covers the field, and lists what he has picked up. Nobody could fetch what the last ones drop.
Engine::Routine BaseDefenseManager::GatherLoot() {
  constexpr double secondsToFall = 0.5;
  co_await Engine::Seconds{secondsToFall};
  // Looked up only after the wait, since the level may have gone in the meantime.
  const GameManager* level = FindActionLevel();
  if (!level || !level->mc) co_return;
  for (CollectibleComponent* piece : Engine::Scenes::FindAll<CollectibleComponent>()) {
    if (piece->DropByCharacterID.empty()) piece->OfferTo(*level->mc);
  }
}

void BaseDefenseManager::OnDestroyed() {
  // The bar's material is shared and may outlive this battle, so it is set back to full for its
  // next use.
  ShowGateHealth(1);
}

void NetworkBaseDefenseSpawner::OnStarted() {
  // An empty name makes no manager. Otherwise each copy waits in SetUpOnceThereIsAField until it
  // finds a spawner like this one in its scene.
  if (!BaseDefenseManagerPrefab.empty()) {
    Engine::RoomClient::Main().Objects().InstantiateRoomObject(BaseDefenseManagerPrefab);
  }
}

}  // namespace Game
