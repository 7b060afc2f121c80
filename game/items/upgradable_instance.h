#pragma once

#include <optional>

#include "game/data/records/items/item_data.h"
#include "game/items/base_profile_instance.h"
#include "game/items/timer_instance.h"

namespace Engine {
class Value;
}

namespace Game {

class MetaDataManagerComponent;

// What the player has at some level: an item, a building, a blueprint, the player's own level. It saves the identifier
// of the record that it stands for, and finds the records of this level and of those around it when it is loaded, or
// when somebody first asks.
//
// Derive from UpgradableInstance<TData> or CraftableItemInstance<TData>, which know the class of the record.
class UpgradableInstanceBase : public BaseProfileInstance {
 public:
  const std::string& ID() const { return id_; }  // of the record
  int Level() const { return level_; }           // that the record has
  // A finished upgrade waits until the player has seen it.
  bool UpgradeNeedClientConfirmation() const { return upgradeNeedClientConfirmation_; }
  void SetUpgradeNeedClientConfirmation(bool needed) { upgradeNeedClientConfirmation_ = needed; }

  static void Describe(Engine::ClassDescription<UpgradableInstanceBase>& about);

 protected:
  // Finds the records. What else follows from the record is made here too, so this runs again with every new one.
  virtual void InitializeData(MetaDataManagerComponent& metaData);
  // The instance has been filled from a saved document.
  virtual void InstanceLoaded(MetaDataManagerComponent& metaData) { InitializeData(metaData); }

  void Apply(UpgradableItemData* record, const std::optional<TimerInstance>& /*timer*/);
  void SetID(const std::string& id) { id_ = id; }
  void SetLevel(int level) { level_ = level; }
  void FindDataOnce() const;
  UpgradableItemData* BoundData() const { return data_; }  // once it was found
  UpgradableItemData* ShownData() const;
  UpgradableItemData* ShownNextData() const;

 private:
  virtual bool IsOwnRecord(const UpgradableItemData& record) const = 0;  // it is of the class that we stand for
  UpgradableItemData* FindData(const MetaDataManagerComponent& metaData) const;
  UpgradableItemData* FindDataAtLevel(const MetaDataManagerComponent& metaData, int level) const;
  // As long as it is being upgraded it still counts as what it was.
  virtual bool IsBeingUpgraded() const { return false; }

  void InstanceDeserialized(const Engine::Value& context);

  std::string id_;
  int level_ = 0;
  bool upgradeNeedClientConfirmation_ = false;
  UpgradableItemData* previousData_ = nullptr;
  UpgradableItemData* data_ = nullptr;
  UpgradableItemData* nextData_ = nullptr;
};

// Something that takes time to build and to upgrade.
class CraftableItemInstanceBase : public UpgradableInstanceBase {
 public:
  const std::optional<TimerInstance>& Timer() const { return timer_; }
  void SetTimer(const std::optional<TimerInstance>& timer) { timer_ = timer; }
  bool IsBuilding(Engine::DateTime now) const;  // builders are at work on it

  static void Describe(Engine::ClassDescription<CraftableItemInstanceBase>& about);

 protected:
  void Apply(UpgradableItemData* record, const std::optional<TimerInstance>& timer);
  bool IsBeingUpgraded() const override;

 private:
  std::optional<TimerInstance> timer_;
};

namespace Detail {
template <class Base, class TData>
class InstanceOf : public Base {
 public:
  // None when the data no longer has the record. While an upgrade is being built, the record of the level before.
  TData* Data() const { return static_cast<TData*>(this->ShownData()); }
  TData* NextData() const { return static_cast<TData*>(this->ShownNextData()); }  // none at the last level

  // Makes it stand for another record. Without one only the timer changes.
  virtual void ApplyUpgrade(TData* record, const std::optional<TimerInstance>& timer) { this->Apply(record, timer); }

 protected:
  TData* BoundData() const { return static_cast<TData*>(Base::BoundData()); }

 private:
  bool IsOwnRecord(const UpgradableItemData& record) const final { return dynamic_cast<const TData*>(&record); }
};
}  // namespace Detail

template <class TData>
using UpgradableInstance = Detail::InstanceOf<UpgradableInstanceBase, TData>;
template <class TData>
using CraftableItemInstance = Detail::InstanceOf<CraftableItemInstanceBase, TData>;

}  // namespace Game
