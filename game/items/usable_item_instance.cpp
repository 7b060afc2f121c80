/*
 * Makes a stack in three ways, as a new one from a record, as a copy of another stack or from a
 * saved document, and raises it to other levels. Construct, CopyFrom and Upgrade hand a record to
 * ApplyUpgrade, while InitializeData builds the stats, effects and tags that follow from the bound
 * record. The choices made by chance are saved and copied, so they have to be in place before
 * InitializeData runs, or new ones are drawn.
 */
#include "game/items/usable_item_instance.h"

#include <algorithm>

#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/items/inventories/inventory_base.h"

namespace Game {

static const Engine::Described<UsableItemInstance> usableItemInstanceClass("Game.UsableItemInstance");

void UsableItemInstance::Describe(Engine::ClassDescription<UsableItemInstance>& about) {
  using Self = UsableItemInstance;
  about.Base<CraftableItemInstanceBase>().Interface<IInventoryItem>().AfterLoad<&Self::MendNumbers>();
  about.Field<&Self::priority_>("Priority").Saved();
  about.Field<&Self::isEquipped_>("IsEquipped").Saved();
  about.Field<&Self::quantity_>("Quantity").Saved();
  about.Field<&Self::durability_>("Durability").Saved();
  about.Field<&Self::isMovable_>("IsMovable").Saved();
  about.Field<&Self::isNew_>("IsNew").Saved();
  about.Field<&Self::index_>("Index").Saved();
  about.Field<&Self::inventory_>("Inventory").Saved();
  about.Field<&Self::LastItemOperationExecuted>("LastItemOperationExecuted").Saved();
  about.Field<&Self::ItemInstanceID>("ItemInstanceID").Saved();
  // GenerateEffects draws nothing when this list is filled, so a loaded stack keeps the perks that
  // it was saved with.
  about.Field<&Self::effectIds_>("m_EffectIds").Saved();
  about.Field<&Self::instanceTags_>("instanceTags").Saved();
}

UsableItemInstance::UsableItemInstance() = default;
UsableItemInstance::~UsableItemInstance() = default;

// Documents also come from other players.
void UsableItemInstance::MendNumbers(const Engine::Value&) {
  // More than a stack is fine, since tables change.
  const int64_t hundredStacks = BoundData() ? int64_t{100} * std::max(1, MaximumStack()) : INT32_MAX;
  // With stacks of 20, a saved 5000 becomes 2000. Without a record, or with stacks above 10,000,
  // the limit is a million. The product is made in 64 bits, where a large stack size can't
  // overflow it.
  quantity_ = std::clamp(quantity_, 0, static_cast<int>(std::min<int64_t>(hundredStacks, 1'000'000)));
  durability_ = std::max(0, durability_);
  index_ = std::max(-1, index_);
}

void UsableItemInstance::Construct(UsableItemData& data, int quantity, const std::optional<TimerInstance>& timer,
                                   const std::string& itemInstanceID) {
  ApplyUpgrade(&data, timer);
  const UsableItemData& shown = *Data();
  // MaximumDurability() reads the stats, which exist only after ApplyUpgrade. A record with 80 of
  // 100 and a perk that raises the maximum to 120 give 80 + 120 - 100 = 100.
  durability_ = shown.Durability() + MaximumDurability() - shown.MaximumDurability();  // a perk's share is unworn, too
  // What doesn't stack is a single unit, whatever quantity was asked for.
  quantity_ = shown.MaximumStack() > 1 ? quantity : 1;
  ItemInstanceID = itemInstanceID;
  isEquipped_ = shown.IsEquipped();
  isMovable_ = shown.IsMovable();
  priority_ = shown.Priority();
}

Item UsableItemInstance::Clone(int quantity) const {
  FindDataOnce();  // what a stack chooses with its record is chosen before it is copied
  Item clone = MakeForClone();
  clone->CopyFrom(*this);
  // Has to follow CopyFrom, which brings the source's quantity. 0 gives an empty stack, and the
  // stack's maximum isn't checked here.
  if (quantity >= 0) clone->quantity_ = quantity;
  return clone;
}

Item UsableItemInstance::MakeForClone() const {
  return std::make_shared<UsableItemInstance>();
}

void UsableItemInstance::CopyFrom(const UsableItemInstance& source) {
  // These come first: a stack that has its effects and tags already chooses none.
  effectIds_ = source.effectIds_;
  instanceTags_ = source.instanceTags_;
  // The copy gets no timer. Being equipped or new isn't carried over either.
  ApplyUpgrade(source.BoundData(), std::nullopt);
  // Also of an item that the data lacks at the moment: the record may come back.
  SetID(source.ID());
  SetLevel(source.Level());

  quantity_ = source.quantity_;
  index_ = source.index_;
  inventory_ = source.inventory_;
  durability_ = source.durability_;
  LastItemOperationExecuted = source.LastItemOperationExecuted;
  isMovable_ = source.isMovable_;
  priority_ = source.priority_;
  ProductionDuration = source.ProductionDuration;
  ItemInstanceID = source.ItemInstanceID;
}

void UsableItemInstance::InitializeData(MetaDataManagerComponent& metaData) {
  UpgradableInstanceBase::InitializeData(metaData);
  // A loaded stack whose record is gone has no stats, and its durability getters answer 0.
  if (!BoundData()) return;
  // The order matters: effects work on the stats, and they are built from the IDs that
  // GenerateEffects has chosen.
  ApplyStats(*BoundData());
  GenerateEffects(metaData);
  ApplyGameplayEffects(metaData);
}

void UsableItemInstance::Upgrade(MetaDataManagerComponent& metaData, const std::optional<TimerInstance>& timer) {
  Upgrade(metaData, Level() + 1, timer);
}

void UsableItemInstance::Upgrade(MetaDataManagerComponent& metaData, int level,
                                 const std::optional<TimerInstance>& timer) {
  // The new record is looked up by the category, subcategory and rarity of the present one, so
  // that one must be bound first.
  FindDataOnce();
  const UsableItemData* data = BoundData();
  ApplyUpgrade(
      data ? metaData.GetObjectAtLevel<UsableItemData>(data->Category(), data->SubCategory(), level, data->Rarity())
           : nullptr,
      timer);
  // Only now do the stats belong to the new level, so this fills up to the new maximum.
  durability_ = MaximumDurability();
  LastItemOperationExecuted = ItemOperation::Upgrade;
}

bool UsableItemInstance::IsUpgradable() const {
  const UsableItemData* next = NextData();
  // The next level's record decides, not the present one. At the last level there is none, and the
  // answer is false.
  return next && next->IsUpgradable();
}

// A queue upgrades its items when their time is over. Until then they are what they were anyway.
bool UsableItemInstance::IsBeingUpgraded() const {
  return CraftableItemInstanceBase::IsBeingUpgraded() && !IsQueued();
}

bool UsableItemInstance::IsQueued() const {
  // The inventory is held weakly. Once it is gone, the stack counts as not queued.
  const std::shared_ptr<InventoryBase> inventory = Inventory();
  return inventory && inventory->IsQueue();
}

}  // namespace Game
