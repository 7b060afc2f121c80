/*
 * Ties an owned item to its static records for the present, previous and next level. Only the
 * identifier, the level, the confirmation flag and, for craftable items, the timer are saved; the
 * records are found again after loading or on first use. Apply switches to another record at once,
 * even if a timer still has to run. ShownData and ShownNextData therefore step one level back
 * while an upgrade is under way.
 */
#include "game/items/upgradable_instance.h"

#include "engine/base/log.h"
#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"

namespace Game {

static const Engine::Described<UpgradableInstanceBase> upgradable("Game.UpgradableInstance");
static const Engine::Described<CraftableItemInstanceBase> craftable("Game.CraftableItemInstance");

void UpgradableInstanceBase::Describe(Engine::ClassDescription<UpgradableInstanceBase>& about) {
  using Instance = UpgradableInstanceBase;
  about.Base<BaseProfileInstance>().AfterLoad<&Instance::InstanceDeserialized>();
  about.Property<&Instance::ID, &Instance::SetID>("ID").Saved();
  about.Property<&Instance::Level, &Instance::SetLevel>("Level").Saved();
  about
      .Property<&Instance::UpgradeNeedClientConfirmation, &Instance::SetUpgradeNeedClientConfirmation>(
          "UpgradeNeedClientConfirmation")
      .Saved();
}

void CraftableItemInstanceBase::Describe(Engine::ClassDescription<CraftableItemInstanceBase>& about) {
  about.Base<UpgradableInstanceBase>().Field<&CraftableItemInstanceBase::timer_>("timer").Saved();
}

// Without the static data, or without an identifier, the records are looked for when somebody asks.
void UpgradableInstanceBase::InstanceDeserialized(const Engine::Value& context) {
  MetaDataManagerComponent* metaData = MetaDataIn(context);
  if (metaData && !id_.empty()) InstanceLoaded(*metaData);
}

void UpgradableInstanceBase::InitializeData(MetaDataManagerComponent& metaData) {
  // Cleared first, so that no record of an earlier level lingers when there is none below.
  previousData_ = nullptr;
  // A record that Apply has just set is kept. The lookups below read data_, so nothing can go on
  // without it.
  if (!data_) data_ = FindData(metaData);
  if (!data_) {
    Engine::Log::Warning("Skipping initialization of data for {0}", id_);
    return;
  }
  // Level 1 has nothing before it. At level 3 this finds the records of levels 2 and 4.
  if (level_ > 1) previousData_ = FindDataAtLevel(metaData, level_ - 1);
  nextData_ = FindDataAtLevel(metaData, data_->Level() + 1);
}

UpgradableItemData* UpgradableInstanceBase::FindData(const MetaDataManagerComponent& metaData) const {
  auto* record = metaData.Database.GetObjectAs<UpgradableItemData>(id_);
  // An identifier that leads to a record of another kind counts as not found.
  return record && IsOwnRecord(*record) ? record : nullptr;
}

// Blueprints and what they are for may have the same categories.
UpgradableItemData* UpgradableInstanceBase::FindDataAtLevel(const MetaDataManagerComponent& metaData, int level) const {
  return metaData.GetObjectAtLevel<UpgradableItemData>(
      data_->Category(), data_->SubCategory(), level, data_->Rarity(),
      [this](const UpgradableItemData& record) { return IsOwnRecord(record); });
}

void UpgradableInstanceBase::Apply(UpgradableItemData* record, const std::optional<TimerInstance>&) {
  if (!record) return;
  data_ = record;
  // The identifier and the level have to be set before InitializeData, which looks for the
  // previous record by level_.
  id_ = record->ID();
  level_ = record->Level();
  if (auto* metaData = FindMetaData()) {
    InitializeData(*metaData);
  }
}

// Who only looks at the instance may be the first to need its records.
void UpgradableInstanceBase::FindDataOnce() const {
  // As long as no record is found, each call tries again.
  if (data_) return;
  if (auto* metaData = FindMetaData()) {
    const_cast<UpgradableInstanceBase*>(this)->InitializeData(*metaData);
  }
}

UpgradableItemData* UpgradableInstanceBase::ShownData() const {
  FindDataOnce();
  // When an upgrade from level 2 to 3 begins, data_ is already level 3. Until the timer runs out,
  // level 2 is shown with 3 as the next; after that, 3 with 4. If no previous record was found,
  // data_ has to do.
  return IsBeingUpgraded() && previousData_ ? previousData_ : data_;
}

UpgradableItemData* UpgradableInstanceBase::ShownNextData() const {
  FindDataOnce();
  return IsBeingUpgraded() ? data_ : nextData_;
}

void CraftableItemInstanceBase::Apply(UpgradableItemData* record, const std::optional<TimerInstance>& timer) {
  UpgradableInstanceBase::Apply(record, timer);
  // The timer is replaced even when the record is null, and an empty one ends the wait.
  timer_ = timer;
}

bool CraftableItemInstanceBase::IsBuilding(Engine::DateTime now) const {
  // Counts construction as well as upgrades, by the caller's time. IsBeingUpgraded takes upgrades
  // only and asks for the server's time itself.
  return timer_ && timer_->IsUsingBuilders() && !timer_->IsElapsed(now);
}

bool CraftableItemInstanceBase::IsBeingUpgraded() const {
  // A timer that has run out but is still kept no longer counts, so the new level shows without
  // anyone removing it.
  return timer_ && timer_->Type == TimerType::Upgrading && !timer_->IsElapsed(PlayerFacts().GetServerTime());
}

}  // namespace Game
