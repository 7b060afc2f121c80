#pragma once

#include <memory>
#include <vector>

#include "game/core/events/item_operation.h"
#include "game/core/owned_things.h"
#include "game/effects/stats/gameplay_stat_collection.h"
#include "game/items/granted_effects.h"
#include "game/items/hit_target.h"
#include "game/items/item_facts.h"

namespace Game {

class PerkData;

namespace GameplayEffects {
class UsableItemGameplayStats;
}

// A stack of one item that the player, a character or a chest has. The kinds of items derive from it.
//
// Inventories store copies (see Clone). A stack grants effects to itself, to whoever holds it and to what it hits: it
// chooses them once, when it is made, and keeps them for life.
class UsableItemInstance : public ItemFacts,
                           public virtual GameplayEffects::IGameplayTagProvider,
                           public virtual GameplayEffects::IGameplayStatProvider {
 public:
  // A new stack. The record must be one of the kind's own class.
  template <class Kind>
  static std::shared_ptr<Kind> Make(UsableItemData& data, int quantity, const std::optional<TimerInstance>& timer = {},
                                    const std::string& itemInstanceID = {}) {
    auto item = std::make_shared<Kind>();
    static_cast<UsableItemInstance&>(*item).Construct(data, quantity, timer, itemInstanceID);
    return item;
  }
  UsableItemInstance();  // for one that is read from a document
  ~UsableItemInstance() override;

  // Another stack of the same kind, in the same condition, which nobody has equipped. A quantity below 0 is this one's.
  Item Clone(int quantity) const;

  // How many there are. The amount's sign doesn't count. False, and nothing changes, when it doesn't fit or isn't
  // there.
  int Quantity() const override { return quantity_; }
  bool IsStackFull() const { return quantity_ >= MaximumStack(); }
  int RemainingStack() const { return MaximumStack() - quantity_; }
  bool AddQuantity(int amount);
  int TryAddQuantity(int amount);  // fills the stack up and answers the rest
  bool RemoveQuantity(int amount);

  // How worn they are
  int Durability() const override { return durability_; }
  int MaximumDurability() const override;
  int DurabilityLostByHit() const override;
  int DurabilityThreshold() const override;
  float RemainingDurabilityInPurcent() const override;  // from 0 to 1
  bool IsBroken() const { return IsBreakable() && durability_ < 1; }
  bool CanBeRepair() const;

  // What can be done with it. False, and nothing changes, when the record or the state of the stack forbids it. A stack
  // that is used up stays as an empty one; the inventory that holds it takes it out.
  virtual bool Use();
  bool Repair();
  bool Break();
  void Weather();  // as what lies in the snow for a night: two thirds of its durability are gone, but it doesn't break
  bool Equip();
  bool Unequip();
  bool Drop();
  bool Destroy();
  bool IsUpgradable() const override;  // there is a next level, and a recipe that leads to it
  void Upgrade(MetaDataManagerComponent& metaData, const std::optional<TimerInstance>& timer);  // by a level
  virtual void Upgrade(MetaDataManagerComponent& metaData, int level, const std::optional<TimerInstance>& timer);

  bool IsEquipped() const override { return isEquipped_; }
  bool IsMovable() const override { return isMovable_; }
  void SetIsMovable(bool movable) override { isMovable_ = movable; }
  int Priority() const override { return priority_; }  // those with a higher one are offered for repair first
  void SetPriority(int priority) override { priority_ = priority; }
  bool IsNew() const override { return isNew_; }
  void SetIsNew(bool isNew) override { isNew_ = isNew; }
  ItemOperation LastItemOperationExecuted = ItemOperation::None;  // that was finished; screens show its result
  std::string ItemInstanceID;        // of the same item in the backend's inventory; empty when it has none there
  TimerDuration ProductionDuration;  // how long a building needs to make it

  // Where it lies. Only inventories change that.
  int Index() const override { return index_; }  // -1 in no slot
  void SetIndex(int index) { index_ = index; }
  std::shared_ptr<InventoryBase> Inventory() const override { return inventory_.lock(); }
  void SetInventory(const std::shared_ptr<InventoryBase>& inventory) { inventory_ = inventory; }
  bool IsQueued() const;  // in a building that works on it

  // Its own numbers and tags, and the effects that it grants
  std::shared_ptr<GameplayEffects::GameplayStatCollection> GetGameplayStats() const override;
  const GameplayEffects::GameplayTagCollection& GetGameplayTags() const override;
  GameplayEffects::ActiveEffectsContainer* ActiveEffects() const { return activeEffects_.get(); }  // on the stack
  void ApplyStats(const UsableItemData& data);  // reads them from the record anew
  const GameplayEffects::GameplayEffectList& EquipEffectsToMySelf() const { return equipEffectsToMySelf_; }
  const GameplayEffects::GameplayEffectList& EquipEffectsToOwner() const { return granted_.ToOwner; }
  const GameplayEffects::GameplayEffectList& EquipEffectsToTarget() const { return granted_.ToTarget; }

  // Whoever equips the stack applies its effects to the holder, and takes them back. A worn-out one grants nothing.
  void ApplyGameplayEffectToOwner(GameplayEffects::ActiveEffectsContainer& activeEffects, Engine::GameObject* owner);
  void RemoveGameplayEffectFromOwner() { granted_.RemoveFromOwner(); }
  GrantedEffects::Applications ApplyGameplayEffectToTarget(GameplayEffects::ActiveEffectsContainer& activeEffects,
                                                           Engine::GameObject* instigator) {
    return granted_.ApplyToTarget(activeEffects, instigator);
  }
  void RemoveGameplayEffectFromTarget(GameplayEffects::ActiveEffectsContainer& activeEffects) {
    granted_.RemoveFromTarget(activeEffects);
  }
  Engine::Ref<IHitTarget> target;  // of the hit that is being made

  static void Describe(Engine::ClassDescription<UsableItemInstance>& about);

 protected:
  // These fill an object that was only just made: as a new stack, or as a copy. Kinds that add members call their
  // base's, too. What CopyFrom leaves out is lost when an inventory takes the stack.
  virtual void Construct(UsableItemData& data, int quantity, const std::optional<TimerInstance>& timer,
                         const std::string& itemInstanceID);
  virtual void CopyFrom(const UsableItemInstance& source);
  void InitializeData(MetaDataManagerComponent& metaData) override;
  using ItemStats = std::shared_ptr<GameplayEffects::UsableItemGameplayStats>;
  virtual ItemStats MakeStats(const UsableItemData& data) const;
  template <class Stats>
  Stats* StatsAs() const {
    return dynamic_cast<Stats*>(stats_.get());
  }
  // A document may name a record of another kind for the item: it has the stats that all items have.
  template <class Stats, class Record>
  ItemStats MakeStatsOf(const UsableItemData& data) const {
    const auto* record = dynamic_cast<const Record*>(&data);
    return record ? std::make_shared<Stats>(*record) : UsableItemInstance::MakeStats(data);
  }
  virtual std::vector<std::string> GetDefaultPerksIds() const { return {}; }  // the effects that every such item has

  static std::vector<std::string> IDsOf(const GameplayEffects::GameplayEffectList& effects);

  bool HasDurabilityLeft() const;  // says so in the log when it hasn't
  void LoseDurability();
  void LoseUnit();
  bool ApplyDurabilityHit();  // wears weapons, tools and gear by what they hit

 private:
  bool IsBeingUpgraded() const override;
  virtual Item MakeForClone() const;  // a plain item, unless the kind overrides it
  void MendNumbers(const Engine::Value& context);
  void WearByHit();

  void GenerateEffects(const MetaDataManagerComponent& metaData);
  void ChoosePerk(const PerkData& perks);
  void ApplyGameplayEffects(const MetaDataManagerComponent& metaData);
  void AddEquipEffect(const GameplayEffectData& data);
  void ApplyGameplayEffectsToMySelf();

  int priority_ = 0;
  bool isEquipped_ = false;
  int quantity_ = 0;
  int durability_ = 0;
  bool isMovable_ = true;
  bool isNew_ = false;
  int index_ = -1;
  std::weak_ptr<InventoryBase> inventory_;
  std::vector<std::string> effectIds_;
  GameplayEffects::GameplayTagCollection instanceTags_;

  ItemStats stats_;
  std::unique_ptr<GameplayEffects::ActiveEffectsContainer> activeEffects_;
  GameplayEffects::GameplayEffectList equipEffectsToMySelf_;
  GrantedEffects granted_{*this};
};

}  // namespace Game
