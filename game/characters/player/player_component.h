#pragma once

#include <memory>
#include <vector>

#include "game/characters/character/character_component.h"
#include "game/characters/player/interaction_icons.h"
#include "game/core/owned_things.h"
#include "game/network/rooms/player_character.h"

namespace Game {

class GearInstance;
class PlayerProfileComponent;
class WeaponInstance;

// The character of a player: his own, or the copy of another's. It chooses its targets by itself.
class PlayerComponent : public CharacterComponent, public IPlayerCharacter {
 public:
  float distanceSneak = 10;  // from an enemy, within which it walks
  InteractionIcons Icons{*this};
  Engine::Ref<PlayerProfileComponent> PlayerProfile;

  Engine::Event<> onPlayerCreated;
  Engine::Event<Game::TargetClass, bool> UpdateIcon;
  Engine::Event<bool> SprintUpdate;  // it starts to run to a tapped object, or stops

  Engine::Task<> PrepareEntity(bool isMainEntity) override;
  Engine::Task<> InitHealth() override;
  Engine::Task<> InitializePlayerGear();
  void SetEncounterLoot(const Items& items);  // adds to what he has lost

  void UpdateTargets() override;
  void SetWeaponTarget(ITargetable* target);
  void SetInteractTarget(ITargetable* target);
  void SetConsumableTarget(ITargetable* target);
  void ActivateTarget(ITargetable* previous, ITargetable* next) const;
  bool HasTargetAggro();
  void UpdateIconVisual(Game::TargetClass targetClass, bool canBeUsed) { UpdateIcon.Raise(targetClass, canBeUsed); }

  void TargetableManager_InteractionTriggered(Engine::GameObject& tapped);
  void TargetReached() override;
  void ClearHasTarget(bool stopSprint) override;
  void UpdateSpeed(bool updatedByCode, bool forceSprint);  // sneaks near enemies, else runs

  void OnUseWeapon() override { AggroNearbyEnemies(); }
  void AggroNearbyEnemies();
  std::vector<std::shared_ptr<GearInstance>> GetPlayerEquippedGear() const;
  std::vector<std::shared_ptr<WeaponInstance>> GetPlayerEquippedWeapons() const;
  bool HasAllEquippedWeaponsUseless() const;
  bool HasAllBackpackWeaponsUseless() const;
  bool AutoplayPlayerMustExitLevel() const { return HasAllEquippedWeaponsUseless() && HasAllBackpackWeaponsUseless(); }
  bool EnemyIsInWeaponRange() const;
  double SecondsOfSilence() const;  // since its owner's device was heard; 0 for one's own

 protected:
  void OnCreated() override;
  void OnStarted() override;
  void OnFrame() override;
  void OnDestroyed() override;

  void CharacterStatsChanged() override;
  void OnDamageReceived(DamageReceivedEventArgs& hit) override;
  void OnSerializeState(Engine::StateStream& stream) override;
  void OnOwnershipTransferred(Engine::NetworkView& view, const Engine::RoomPlayer&) override;
  bool IsWithinReach(ITargetable& target) const;

 private:
  void ReloadStatsOfProfile();
  Engine::Task<> PrepareMainCharacter();
  void OnWeaponChange(Item item);

  void ForgetTargetsInDeath();
  void ChooseWeaponTarget();
  void ChooseInteractTarget();
  void SetRunningToTarget(bool isRunning);

  void RefreshLocalPlayerInventory();
  void BroadcastWhatIsNew();
  void BroadcastInventoryIn(double seconds);  // unless one is due already
  Engine::Routine DelayedInventoryBroadcast(double seconds);
  void DisableControls();

  double nextInventoryBroadcast_ = 0;
  std::shared_ptr<WeaponInstance> currentEquippedWeapon_;  // the last that wasn't broken
  std::optional<double> heardAt_;
};

}  // namespace Game
