#pragma once

#include <deque>
#include <optional>

#include "engine/online/rooms/network_view.h"
#include "game/core/owned_things.h"
#include "game/items/inventories/category_inventory.h"
#include "game/weapons/consumables/consumable_component.h"

namespace Game {

class CategoryData;
class TargetableComponent;
class TargetableManagerComponent;

// Holds one consumable of the backpack ready, finds its target and runs its uses. The owner of the character mirrors
// equips and uses to the other players of a room; nobody else sends or receives "UseConsumable".
class CharacterConsumableManagerComponent : public Engine::Component {
 public:
  using Consumable = std::shared_ptr<ConsumableInstance>;

  bool AutoUse = true;    // the character climbs the rope, or opens what was dug up, at once
  float timerMax = 2;     // seconds of a use, from the equipped item
  float timerRevive = 2;  // before a fallen friend gets up, from the equipped item
  Engine::Ref<CharacterConsumableManagerComponent> Helper;  // of a friend who is helping this character up

  Engine::Event<Consumable, bool> onConsumableEquipped;  // with whether it can be used
  Engine::Event<Consumable, bool> onConsumableUnequipped;
  Engine::Event<Consumable, bool> onConsumableUpdate;               // with each test of a health pack
  Engine::Event<const std::string&> onCharacterAnimationCompleted;  // the time of a use has run out
  Engine::Event<> onTargetReady;
  Engine::Event<> onEndConsume;

  virtual void Initialize();  // while the character is prepared
  bool IsInitialized() const { return isInitialized_; }
  Game::CharacterComponent* CharacterComponent() const;

  // All are refused during a use.
  bool EquipConsumable(Item item);
  bool EquipForOneUse(Item item);  // and then what was ready before
  bool EquipFirstAvailableConsumable();
  bool UnequipConsumable(Item item);
  bool UnequipConsumable();
  ConsumableComponent* CurrentConsumable() const { return currentConsumable_.get(); }
  Consumable ConsumableItem() const { return currentConsumable_ ? currentConsumable_->ConsumableInstance : nullptr; }

  // Within the range of the equipped consumable: the nearest, or the friend who needs it most. None is the user.
  ITargetable* GetConsumableTarget() const;
  bool IsCloseEnough(const ITargetable& target) const;
  ITargetable* CurrentTarget() const;  // that the character has last announced

  bool CanUseConsumable();
  bool UseConsumable();
  void UseBandage();  // whatever else is ready, and stays so
  bool IsUsing() const { return isUsing_; }
  bool IsBeingHelpedUp() const { return Helper && Helper->IsUsing(); }
  void ReportHeal();          // of this character, to its copies: its stream of states raises their health late
  void ReportRisenPatient();  // whom a copy of this character has helped up, to its owner
  void ConsumeOver() { onEndConsume.Raise(); }
  static void ChangeTargetClassesAfterConsume(TargetableComponent& target, TargetClass classes);  // flips them

 protected:
  CharacterConsumableManagerComponent() = default;

  const CategoryData* usedUp_ = nullptr;  // the kind whose last one was used, until another is chosen

 private:
  struct OwnersCall {
    std::optional<std::string> EquippedItem{};  // none for a use
    std::optional<int> Patient{};               // the view of the friend whom the use helps, or that of no one
  };

  void OnCreated() override;
  void OnFrame() override;
  void Character_CurrentConsumableTargetChangedEvent(Game::CharacterComponent& sender, ITargetable* target);

  void UpdateConsumableStats();
  bool HasLostItem() const;
  bool HelpsFriends() const;
  ITargetable* FriendInNeed(const TargetableManagerComponent& registry) const;

  void BeginAnimation();
  void RunUseTimer();
  void EndOfConsume();
  void EquipAfterUse(const Consumable& used);

  // character_consumable_manager_room.cpp. A copy does what its owner did, in that order, as soon as it is free to.
  void ReceiveRemoteCalls(Engine::NetworkView& view);
  void TellUse();
  void OnEquipCall(const std::string& id);
  void OnPatientCall(int viewID);
  void OnUseCall();
  void OnHealCall(float health);
  void OnRisenPatientCall(Engine::CallSender sender);
  void CatchUpWithOwner();
  Item FindOrMakeItem(const std::string& id) const;

  Engine::Ref<Game::CharacterComponent> character_;
  std::shared_ptr<CategoryInventory> consumableInventory_;
  std::shared_ptr<ConsumableComponent> currentConsumable_;
  Consumable laidAside_;  // for one use of another
  Engine::Ref<ITargetable> currentTarget_;
  std::optional<float> useTime_;  // while the timer runs
  std::deque<OwnersCall> ownersCalls_;
  std::optional<int> patientOfNextUse_;
  float rangeSq_ = 0;
  bool isItemFromBackpack_ = false;
  bool isInitialized_ = false;
  bool isUsing_ = false;
  bool wantsBandage_ = false;
};

// On the main character it follows what the player equips, finds and throws away.
class PlayerConsumableManager : public CharacterConsumableManagerComponent {
 public:
  void Initialize() override;

 private:
  void OnItemFound(Item item, std::shared_ptr<InventoryBase> source);
};

class AIConsumableManager : public CharacterConsumableManagerComponent {};

}  // namespace Game
