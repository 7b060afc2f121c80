#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/characters/character/flight.h"
#include "game/characters/character/sprinter.h"
#include "game/characters/character/way_out.h"
#include "game/characters/entity/entity_base_component.h"
#include "game/characters/hud_contracts.h"
#include "game/data/encounter_spawnable_entity_info.h"

namespace Engine {
class NavigationAgent;
}

namespace Game {

class AICharacterInputComponent;
class CharacterAnimatorComponent;
class CharacterAutoplayComponent;
class CharacterBackpackComponent;
class CharacterConsumableManagerComponent;
class CharacterControlsComponent;
class CharacterData;
class CharacterGearCombinerComponent;
class CharacterGearManagerComponent;
class CharacterMoverComponent;
class CharacterPatrollingComponent;
class CharacterStateMachine;
class CharacterStatsComponent;
class DeferredActionComponent;
class EncounterSpawnableEntityData;
class FakePlayerData;
class IconCueHandlerComponent;
class VisualCharacterLoaderComponent;
struct PublicPlayerData;

namespace GameplayEffects {
class EffectContext;
}

// Whoever walks, fights and dies. Others set its flags and targets; its state machine makes behaviour of them.
// Each concern has a file of its own: movement, targets, sight, actions, identity, network.
class CharacterComponent : public EntityBaseComponent, public IEncounterSpawnableEntityInfo {
 public:
  // Where it walks to: an object for as long as that exists, or a position.
  struct Target {
    Engine::Ref<Engine::GameObject> object{};
    Engine::Vector3 position{0, 0, 0};
    float sqrtDistanceFrom = 0;  // adds to the squared distance at which it has arrived

    Engine::Vector3 Position() const { return object ? object->Transform.Position() : position; }
  };

  CharacterComponent();
  ~CharacterComponent() override;

  // Set by its template
  bool staticCharacter = false;  // it never walks
  bool CanFlinch = false;
  std::vector<Engine::Ref<Engine::GameObject>> TrapPositions;  // where it lays traps
  float ObjectiveMarkerLowHealthThreshold = 0.25f;
  float DropBackpackAfterDead = 2000;  // milliseconds
  float DropBackpackDistanceMin = 2.2f, DropBackpackDistanceMax = 2.7f;
  float DropBackpackAngleInc = 25, DropBackpackAngleRnd = 10;
  float EyeHeight = 1;

  // Its other components, known once it is created. Each can be missing.
  Engine::Ref<Engine::NavigationAgent> NavMeshAgent;
  Engine::Ref<CharacterStatsComponent> CharacterStats;
  Engine::Ref<CharacterControlsComponent> Controls;
  Engine::Ref<CharacterAutoplayComponent> autoplayCmp;
  Engine::Ref<CharacterBackpackComponent> Backpack;
  Engine::Ref<IconCueHandlerComponent> gameplayCueHandlerCmp;
  Engine::Ref<CharacterConsumableManagerComponent> ConsumableManager;
  Engine::Ref<Game::CharacterGearManagerComponent> CharacterGearManagerComponent;
  Engine::Ref<Game::CharacterGearCombinerComponent> CharacterGearCombinerComponent;  // of its loaded visual
  Engine::Ref<CharacterPatrollingComponent> PatrollingComponent;                     // enters itself
  Engine::Ref<CharacterMoverComponent> Mover;                                        // enters itself
  Engine::Ref<Engine::GameObject> uiPlacement;                                       // over its head
  Engine::Ref<INamePlate> playerInfo;
  VisualCharacterLoaderComponent* VisualCharacter() const;
  CharacterAnimatorComponent* CharacterAnimator() const;
  DeferredActionComponent& DeferredActions();
  CharacterStateMachine* StateMachine() const { return stateMachine_.get(); }  // none until it is prepared
  CharacterData* Data() const;                                                 // can be missing

  // What its states read
  bool IsSpawning = false, IsReviving = false, IsIdle = false, IsMoving = false, IsPatroling = false, IsFleeing = false;
  bool HasAggro = false, IsAggroing = false, jumpScared = false;
  bool IsReceivingDamage = false, shouldReceiveDamage = false;
  bool IsEmoji = false;
  EmojiType currentEmoji = EmojiType::None;
  int ReactionID = -1;
  bool isTrapped = false;
  Engine::Vector3 trap{0, 0, 0};  // where it is held
  bool IsMainCharacter() const { return IsMainEntity && IsMine(); }
  bool HasBackpack() const { return static_cast<bool>(Backpack); }
  bool IsUsingConsumable() const;
  bool IsReacting() const { return ReactionID >= 0; }
  bool IsAutoplay() const;
  bool CanMove() const;
  bool CanRotate() const;

  // Life
  Engine::Event<> CharacterLoaded;
  Engine::Event<CharacterComponent&> CharacterAnimatorLoaded, Destroyed;
  Engine::Event<CharacterComponent&, DamageReceivedEventArgs&> DamageReceivedEvent;
  Engine::Event<> DeadEvent;
  bool DamageReceived = false;
  Engine::Ref<Engine::GameObject> LastDamageInflictor;
  std::shared_ptr<GameplayEffects::EffectContext> LastDamageContext;
  bool IsReady() const { return isReady_; }
  Engine::Task<> PrepareEntity(bool isMainEntity) override;
  Engine::Task<> InitHealth() override;
  virtual void DeadFunction() { DeadEvent.Raise(); }
  virtual void Revive(float reviveHealth);          // to full health, unless the amount is above 0
  void LevelUp(int deltaLevel = 1);                 // always by one
  bool HasCorrectLevelOfLife(float percent) const;  // at least that
  void RaiseGameplayEvent(std::string_view gameplayEvent);
  void DestroyGameObject(Engine::GameObject& objectToDestroy);  // and no longer reacts to hits and to its death
  void CleanUp() { Destroyed.Raise(*this); }
  void ShakeCamera();
  int GetCharacterLevel() const override;
  const GameplayEffects::GameplayTagCollection& GetCharacterTags() const override { return GetGameplayTags(); }

  // Movement
  float RealSpeed = 2;
  float ForcedSpeed = 0;  // counts instead while it is above 0
  std::optional<Target> TargetToReach;
  bool forceMovement = false;           // straight to the target, for as long as the controls ask for any move
  bool wantInteractWithObject = false;  // when it arrives
  Engine::Event<> TargetReachedEvent;
  Engine::Event<CharacterComponent&> CharacterTeleportedEvent;
  void FaceCharacterToward(Engine::Vector3 direction);
  void FaceCharacterInADirection(Engine::Vector3 direction);    // only when it may turn
  void FaceCharacterTowardAPosition(Engine::Vector3 position);  // only when it may turn
  void TeleportCharacter(Engine::Vector3 newPosition);          // nothing happens far from the navigation mesh
  void TeleportCharacter(const Engine::Transform& newTransform);
  static constexpr float ownSpeed = -1;       // it forces none
  static constexpr float rightThere = -0.9f;  // for what a metre's distance is too far, such as a strongbox or an exit
  void MoveTowardGameObject(Engine::GameObject& target, float speed = ownSpeed, float sqrtDistanceFrom = 0);
  void MoveTowardGameObject(Engine::Vector3 target, float speed = ownSpeed, float sqrtDistanceFrom = 0);
  void MoveTowardTarget(ITargetable* target, float speed = ownSpeed, float sqrtDistanceFrom = 0);
  void GoToPositionWithMoveTarget(ITargetable* target, float speed = ownSpeed, float sqrtDistanceFrom = 0);
  virtual void ClearHasTarget(bool stopSprint);
  virtual void TargetReached();
  void SetWalkingRealSpeed(bool run);

  // Sprint
  bool UnlimitedStamina = false;
  bool Sprint = false;  // it runs to an object that the player tapped
  Engine::Event<bool> OnSprintEvent;
  void UpdateRun(bool toggle, bool activatedByCode);  // in every frame, with the run input
  bool IsSprinting() const { return sprinter_.IsSprinting(); }
  bool isTryingToSprint() const { return sprinter_.WantsToRun(); }
  bool CanSprint() const { return sprinter_.CanSprint(); }
  float Stamina() const { return sprinter_.Stamina(); }
  bool IsRecharging() const { return sprinter_.IsRecharging(); }

  // Targets
  bool IsAiming = false, ChangedWeapon = false;
  Engine::Event<CharacterComponent&, ITargetable*> CurrentInteractTargetChangedEvent;
  Engine::Event<CharacterComponent&, ITargetable*> CurrentConsumableTargetChangedEvent;
  Engine::Event<CharacterComponent&, ITargetable*> CurrentMoveTargetChangedEvent;  // the character never raises it
  ITargetable* CurrentInteractTarget() const { return currentInteractTarget_.Get(); }
  void SetCurrentInteractTarget(ITargetable* target);
  ITargetable* CurrentConsumableTarget() const { return currentConsumableTarget_.Get(); }
  void SetCurrentConsumableTarget(ITargetable* target);
  ITargetable* CurrentMoveTarget() const { return currentMovableTarget_.Get(); }  // what the autoplay would walk to
  void SetCurrentMoveTarget(ITargetable* target) { currentMovableTarget_ = target; }
  bool HasInteractionTarget() const;
  bool HasMovableTarget() const { return CurrentMoveTarget() != nullptr; }
  void ResetCurrentMoveTarget();
  virtual void UpdateTargets();
  void RotateToTarget();
  void ResetAiming();

  // Sight and escape
  Game::Flight Flight{*this};
  Game::WayOut WayOut{*this};
  bool CanSee(ITargetable* target, bool any, float distance) override;  // with `any`, through other entities

  // Actions. What succeeds on the owner is mirrored by his copies.
  Engine::Event<CharacterComponent&, const EmojiEventArgs&> TriggerEmoji;
  Engine::Event<CharacterComponent&> RemoveEmoji;
  bool CanShoot() const;
  void UseWeapon();
  void StopWeapon();
  void Reload();
  virtual void OnUseWeapon() {}
  bool CanUseTool() const;
  void UseInteract(bool forceInteract);
  void UseConsumable();
  void StartReaction(int reactionID);
  void ResetReaction(int reactionID);  // -1 ends any
  void ShowEmoji(EmojiType type) { ShowEmojiWithDuration(type, 3); }
  void ShowEmojiWithDuration(EmojiType type, float duration);
  void RemoveEmojiInstance() { RemoveEmoji.Raise(*this); }

  // Who it is
  std::string PlayerName, BackendPlayerID;
  Game::FakePlayerData* FakePlayerData = nullptr;
  std::map<std::string, Engine::Ref<AICharacterInputComponent>> Allies;  // by name
  Engine::Event<const PublicPlayerData&> AllyJoined;
  Engine::Event<CharacterComponent&, const PlayerInfoEventArgs&> UpdatePlayerInfo;
  void JointWith(AICharacterInputComponent* otherAI);
  virtual void SetupPlayerInfo();
  Engine::Task<> BroadcastInventory();
  bool ValidateCanBroadcastInventory() const;
  Engine::Task<> OnInventorySynchronize(std::string data);

  // What an encounter has spawned it as
  struct {
    std::string ID;
    BiomeType Biome = BiomeType::Any;
    Game::Rarity Rarity = Game::Rarity::None;
    EncounterSpawnableEntityData* Data = nullptr;
  } SpawnedAs;
  std::string EncounterSpawnableEntityID() const override { return SpawnedAs.ID; }
  BiomeType EncounterSpawnableEntityBiome() const override { return SpawnedAs.Biome; }
  Rarity EncounterSpawnableEntityRarity() const override { return SpawnedAs.Rarity; }
  int EncounterSpawnableEntityLevel() const;

 protected:
  void OnCreated() override;
  void OnFrame() override;
  void OnDisabled() override;

  bool HasBegunPreparing() const { return hasBegunPreparing_ || IsLoaded; }
  virtual void CharacterStatsChanged();
  virtual void OnDamageReceived(DamageReceivedEventArgs& hit);
  virtual void OnDeath(HealthComponent&, const DamageReceivedEventArgs&) {}
  void ApplyMaxHealthOfData();
  void SynchTarget(int id);

  void OnSerializeState(Engine::StateStream& stream) override;
  Engine::Task<> OnNetworkInstantiateAsync() override;
  virtual Engine::Task<> OnPreNetworkInstantiateAsync();
  virtual Engine::Task<> OnPostNetworkInstantiateAsync() { return Engine::Task<>::Completed(); }
  void TryInitBackendPlayerSync();

 private:
  Engine::Task<> LoadVisual();
  void CreateStateMachine();
  void Rise();
  void OnRevived();

  bool TryUseWeapon();
  void DeferUseWeapon();
  void DeferUseTool(bool forceInteract);
  bool UseTool_Implementation(bool forceInteract);

  void ReceiveRemoteCalls(Engine::NetworkView& view);
  void ReceiveEmoji(EmojiType type, float duration);
  Engine::Task<> SynchronizeInventory();
  void ReceiveBackendID(std::string id, Engine::CallSender sender);
  void SynchCharacterBackendID(const std::string& id);
  void TakeLevelOf(std::shared_ptr<PublicPlayerData> player);
  void PlayerManager_OnPlayerFetched(std::shared_ptr<PublicPlayerData> player);
  void BroadcastInventoryRPC(std::string snapshot);
  void ReadHealth(Engine::StateStream& stream);
  bool MayBeRaised() const;

  std::unique_ptr<CharacterStateMachine> stateMachine_;
  mutable Engine::Ref<VisualCharacterLoaderComponent> visualCharacterLoader_;
  mutable Engine::Ref<CharacterAnimatorComponent> characterAnimator_;
  Engine::Ref<Engine::GameObject> virtualCamera_;
  bool hasBegunPreparing_ = false;
  bool isReady_ = false;

  Sprinter sprinter_{*this};

  Engine::Ref<ITargetable> currentInteractTarget_, currentConsumableTarget_, currentMovableTarget_;

  // The newest, while it has no figure that gear and weapons need, or still puts on those of the one before.
  std::optional<std::string> waitingSnapshot_;
  bool isSynchronizing_ = false;
  bool isListeningForPlayer_ = false;
  double lastHitAt_ = 0;
  bool isWaitingForSnapshot_ = false;  // a copy holds back gear and weapon changes until it has their items
};

}  // namespace Game
