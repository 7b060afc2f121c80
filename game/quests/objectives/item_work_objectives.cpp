// Objectives about work on items: crafting, repairs, upgrades, transformations, recycling and recovery.
#include <algorithm>

#include "engine/reflect/description.h"
#include "game/core/owned_things.h"
#include "game/items/queues/inventory_queue_timer.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "game/quests/tasks/item_objective.h"

namespace Game {
namespace {

using Stacks = Items;

// Gathers the fitting stacks of several inventories into one list, in the order of the
// inventories. The last parameter is a member function that picks which contents to look at:
// everything by default, or for instance only the damaged items. The result shares ownership of
// the items, so they stay alive while the caller goes through them.
Stacks StacksIn(const std::vector<std::shared_ptr<CategoryInventory>>& inventories, const ItemFilter& wanted,
                Stacks (InventoryContents::*select)() const = &InventoryContents::GetAllItems) {
  Stacks found;
  for (const auto& inventory : inventories) {
    // Calls the chosen member function on this inventory. The list that it returns lives until the
    // loop ends.
    for (const auto& item : std::invoke(select, *inventory)) {
      if (wanted.Matches(item.get())) found.push_back(item);
    }
  }
  return found;
}

// What waits to be collected. The player may have begun it before he was asked to.
Stacks FinishedWork(InventoryType buildings, ItemOperation operation) {
  // Goes through all buildings of one inventory type and keeps what their queues have completed.
  // It only reads, so nothing is collected or removed by asking.
  Stacks found;
  for (const auto& building : Profile().Homebase.GetBuildingsByInventory(buildings)) {
    const auto queue = building->GetQueue();
    // A building without a queue adds nothing; the empty list stands in for it.
    for (const auto& item : queue ? queue->GetAllCompletedItems() : Stacks()) {
      // One type of building can serve several operations: repairs and upgrades are both asked for
      // from repairUpgradeItem. The last operation on the item is what tells them apart.
      if (item->LastItemOperationExecuted == operation) found.push_back(item);
    }
  }
  return found;
}

// The first keyword that isn't empty decides where the button leads, and later ones are ignored. A
// filter with nothing set gives an empty redirection.
std::string RedirectionToWorkOn(const ItemFilter& wanted, const std::string& prefix, InventoryType type) {
  for (const std::string& id : wanted.Keywords()) {
    if (!id.empty()) return RedirectionActionTaskObjective::CreateRedirection(id, prefix, type);
  }
  return {};
}

// A crafted stack counts once.
class QuestObjectiveCraftItem final : public InventoryObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveCraftItem>& about) {
    about.Base<InventoryObjective>()
        .Field<&QuestObjectiveCraftItem::RedirectionButtonTextID>("RedirectionButtonTextID")
        .Field<&QuestObjectiveCraftItem::CheckIfAlreadyCraft>("CheckIfAlreadyCraft")
        .Field<&QuestObjectiveCraftItem::HighlightCraftButton>("HighlightCraftButton");
  }

 private:
  // The redirection is set only with a sub-category, for example "CraftingMenu_" followed by that
  // ID. Without one the record keeps whatever redirection it had.
  void WriteObjective(ObjectiveInstanceData& record) override {
    WriteItemObjective(record, EObjectiveType::CraftItem);
    if (!ItemSubCategoryID.Get().empty()) record.Redirection = "CraftingMenu_" + ItemSubCategoryID.Get();
    record.RedirectionButtonTextID = RedirectionButtonTextID.Get();
  }
  // Having a single item of the sub-category is enough for the whole objective: with 3 required
  // and one in the backpack, it counts up to 3 and not by 1. Item ID and category aren't looked
  // at, and neither is the stash.
  void CountWhatIsThere() override {
    if (CheckIfAlreadyCraft.Get() && Profile().Inventories.HasItemInBackpackBySubCategory(ItemSubCategoryID.Get())) {
      CountUpTo(Objective().AmountRequired);
    }
  }
  // The quantity isn't passed on, which is why the size of the stack plays no part.
  void PlayerInventoryEventHandler_OnCraftItem(Item item) override { CountIfWanted(item.get()); }
  // The prefix and the sub-category go to the presenter as two arguments here, while the
  // redirection above joins them into one string.
  void ShowHighlight() override {
    if (HighlightCraftButton.Get()) PointAt("CraftingMenu_", ItemSubCategoryID.Get());
  }

  Engine::GraphParameter<std::string> RedirectionButtonTextID = "Go to crtafting menu";
  Engine::GraphParameter<bool> CheckIfAlreadyCraft = false, HighlightCraftButton = false;
};

// With nothing left to repair it gains one each time that the graph comes here.
class QuestObjectiveRepairItem final : public InventoryObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveRepairItem>& about) {
    about.Base<InventoryObjective>()
        .Field<&QuestObjectiveRepairItem::Any>("Any")
        .Field<&QuestObjectiveRepairItem::CheckIfAlreadyCompleted>("CheckIfAlreadyCompleted")
        .Field<&QuestObjectiveRepairItem::RedirectionButtonTextID>("RedirectionButtonTextID")
        .Field<&QuestObjectiveRepairItem::BuildingSubCategoryID>("BuildingSubCategoryID")
        .Field<&QuestObjectiveRepairItem::HighlightRepairButton>("HighlightRepairButton");
  }

 private:
  // The redirection comes from the first ID that is set, so an objective for one item or for a
  // whole category can lead to the menu too.
  void WriteObjective(ObjectiveInstanceData& record) override {
    WriteItemObjective(record, EObjectiveType::RepairItem);
    record.Redirection = RedirectionToWorkOn(Wanted(), "RepairMenu_", InventoryType::repair);
    record.RedirectionButtonTextID = RedirectionButtonTextID.Get();
  }
  // Finished repairs go through the same handler as live events, so that both are filtered and
  // counted alike.
  void CheckForRepairInProgress() {
    for (const Item& item : FinishedWork(InventoryType::repairUpgradeItem, ItemOperation::Repair)) {
      PlayerInventoryEventHandler_OnRepairItem(item);
    }
  }

  // Repairs that are waiting count first, one for each fitting item. The check for damage then
  // adds one more if neither backpack nor stash holds anything to repair. The two add up: one
  // waiting repair with nothing damaged gives 2.
  void CountWhatIsThere() override {
    CheckForRepairInProgress();
    if (CheckIfAlreadyCompleted.Get() && IsAllWhole(Profile().Inventories.Backpack) &&
        IsAllWhole(Profile().Inventories.Stash)) {
      Count();
    }
  }
  // True when no fitting item is damaged, and so also when the player has no fitting item at all.
  bool IsAllWhole(const std::vector<std::shared_ptr<CategoryInventory>>& inventories) const {
    return StacksIn(inventories, Wanted().Narrowest(), &InventoryContents::GetAllDammagedItems).empty();
  }
  // Adds one for each repaired item whatever its quantity. The filter sees the item first, and
  // nothing here dereferences it.
  void PlayerInventoryEventHandler_OnRepairItem(Item item) override {
    if (Wanted().Unless(Any.Get()).Matches(item.get())) Count();
  }
  // The target's name is put together from the building: "Forge" would give
  // "UpgradeItemMenu_Forge_RepairButton". The sub-category goes along as a separate argument.
  void ShowHighlight() override {
    if (!HighlightRepairButton.Get()) return;
    PointAt("UpgradeItemMenu_" + BuildingSubCategoryID.Get() + "_RepairButton", ItemSubCategoryID.Get());
  }

  Engine::GraphParameter<std::string> RedirectionButtonTextID = "Go to forge", BuildingSubCategoryID;
  // The check for nothing left to repair is on unless the graph turns it off, so by default a
  // player without damaged items isn't held up.
  Engine::GraphParameter<bool> Any = false, CheckIfAlreadyCompleted = true, HighlightRepairButton = false;
};

// An item that the player has already counts only at exactly that level.
// Waiting: for graph authors.
class QuestObjectiveUpgradeItemLevel final : public InventoryObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveUpgradeItemLevel>& about) {
    about.Base<InventoryObjective>()
        .Field<&QuestObjectiveUpgradeItemLevel::rarity>("rarity")
        .Field<&QuestObjectiveUpgradeItemLevel::LevelRequired>("LevelRequired")
        .Field<&QuestObjectiveUpgradeItemLevel::CheckIfAlreadyCompleted>("CheckIfAlreadyCompleted")
        .Field<&QuestObjectiveUpgradeItemLevel::RedirectionbuttonTextID>("RedirectionbuttonTextID")
        .Field<&QuestObjectiveUpgradeItemLevel::BuildingSubCategoryID>("BuildingSubCategoryID")
        .Field<&QuestObjectiveUpgradeItemLevel::HighlightUpgradeButton>("HighlightUpgradeButton");
  }

 private:
  // Writes the fields itself, without the helper that the other item objectives here use. The
  // amount isn't among them.
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::ItemAtLevel;
    record.ObjectiveKeyWordID = Wanted().Keywords();
    record.Redirection = RedirectionToWorkOn(Wanted(), "UpgradeItemMenu_", InventoryType::upgradeItem);
    record.RedirectionButtonTextID = RedirectionbuttonTextID.Get();
  }
  // Looks at the backpack only, so an item in the stash isn't seen by the check at the start.
  Stacks Carried() const { return StacksIn(Profile().Inventories.Backpack, Wanted().Narrowest()); }
  // Uses the event's handler, so that waiting upgrades have to meet the same level and rarity as
  // fresh ones.
  void CheckForUpgradeInProgress() {
    for (const Item& item : FinishedWork(InventoryType::repairUpgradeItem, ItemOperation::Upgrade)) {
      PlayerInventoryEventHandler_OnUpgradeItem(item);
    }
  }

  // Waiting upgrades are counted one by one, but the items carried add at most one however many of
  // them fit. Rarity isn't tested for the carried ones.
  void CountWhatIsThere() override {
    CheckForUpgradeInProgress();
    // Equality here and "at least" in the handler below: with level 3 required, a carried item at
    // level 4 doesn't count, while an upgrade that reaches 4 does.
    const auto hasTheLevel = [&](const Item& item) { return item->Level() == LevelRequired.Get(); };
    if (CheckIfAlreadyCompleted.Get() && std::ranges::any_of(Carried(), hasTheLevel)) Count();
  }
  // The filter runs first, so level and rarity are read only from an item that it accepted. A
  // rarity of None asks for no particular one; any other must match exactly.
  void PlayerInventoryEventHandler_OnUpgradeItem(Item item) override {
    if (!Wanted().Matches(item.get()) || item->Level() < LevelRequired.Get()) return;
    if (rarity.Get() == Rarity::None || rarity.Get() == item->Rarity()) Count();
  }
  void ShowHighlight() override {
    if (!HighlightUpgradeButton.Get()) return;
    PointAt("UpgradeItemMenu_" + BuildingSubCategoryID.Get() + "_UpgradeButton", ItemSubCategoryID.Get());
  }
  Engine::Task<> StandInForPlayer() override {
    if (const Stacks items = Carried(); !items.empty()) items.front()->Repair();
    co_return;
  }

  Engine::GraphParameter<Rarity> rarity = Rarity::None;
  Engine::GraphParameter<int> LevelRequired = 1;
  Engine::GraphParameter<std::string> RedirectionbuttonTextID = "Go to upgrade menu", BuildingSubCategoryID;
  Engine::GraphParameter<bool> CheckIfAlreadyCompleted = true, HighlightUpgradeButton = false;
};

// Each batch counts once.
class QuestObjectiveTransformItem final : public RedirectionActionTaskObjective,
                                          public Event::IPlayerInventoryEventHandler {
 public:
  // The base here describes no item fields that this class uses, so the three output IDs and the
  // quantity are listed too.
  static void Describe(Engine::ClassDescription<QuestObjectiveTransformItem>& about) {
    about.Base<RedirectionActionTaskObjective>()
        .Field<&QuestObjectiveTransformItem::OutputItemCategoryID>("OutputItemCategoryID")
        .Field<&QuestObjectiveTransformItem::OutputItemSubCategoryID>("OutputItemSubCategoryID")
        .Field<&QuestObjectiveTransformItem::OutputItemID>("OutputItemID")
        .Field<&QuestObjectiveTransformItem::BuildingSubCategoryID>("BuildingSubCategoryID")
        .Field<&QuestObjectiveTransformItem::Any>("Any")
        .Field<&QuestObjectiveTransformItem::QuantityRequired>("QuantityRequired")
        .Field<&QuestObjectiveTransformItem::RedirectionButtonTextID>("RedirectionButtonTextID")
        .Field<&QuestObjectiveTransformItem::HighlightTransformButton>("HighlightTransformButton");
  }

 private:
  // What the objective is after is the product, not what goes into the building. Keywords,
  // redirection, counting and the grant all start from this one filter.
  ItemFilter Output() const { return {OutputItemCategoryID.Get(), OutputItemSubCategoryID.Get(), OutputItemID.Get()}; }
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::TransformItem;
    record.AmountRequired = QuantityRequired.Get();
    record.ObjectiveKeyWordID = Output().Keywords();
    record.Redirection = RedirectionToWorkOn(Output(), "TransformMenu_", InventoryType::transform);
    record.RedirectionButtonTextID = RedirectionButtonTextID.Get();
  }
  // Batches already finished count as if they had just been transformed, filtered by the same
  // handler.
  void CountWhatIsThere() override {
    for (const auto& item : FinishedWork(InventoryType::transform, ItemOperation::Transform)) {
      PlayerInventoryEventHandler_OnTransformItem(item);
    }
  }
  // Here the class is itself the handler of inventory events, so it subscribes directly and not
  // through a base as the others do.
  void Listen() override { ListenTo<Event::PlayerInventoryEventDispatcher>(*this); }
  // Adds one for each event, however many pieces the batch holds.
  void PlayerInventoryEventHandler_OnTransformItem(Item output) override {
    if (Output().Unless(Any.Get()).Matches(output.get())) Count();
  }
  void ShowHighlight() override {
    if (!HighlightTransformButton.Get()) return;
    PointAt("TransformMenu_" + BuildingSubCategoryID.Get() + "_TransformButton", OutputItemSubCategoryID.Get());
  }
  // Puts the full required quantity into the backpack. If no record fits the filter, nothing is
  // added.
  Engine::Task<> StandInForPlayer() override {
    UsableItemData* output = AnyRecordOf(Output());
    if (output) Profile().Stock.TryAddItem(InventoryType::backpack, output, QuantityRequired.Get());
    co_return;
  }

  Engine::GraphParameter<std::string> OutputItemCategoryID, OutputItemSubCategoryID, OutputItemID;
  Engine::GraphParameter<std::string> BuildingSubCategoryID, RedirectionButtonTextID = "Go to forge";
  Engine::GraphParameter<int> QuantityRequired = 1;
  Engine::GraphParameter<bool> Any = false, HighlightTransformButton = false;
};

// With nothing left to recycle it gains one each time that the graph comes here.
class QuestObjectiveRecycle final : public InventoryObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveRecycle>& about) {
    about.Base<InventoryObjective>()
        .Field<&QuestObjectiveRecycle::UITarget>("UITarget")
        .Field<&QuestObjectiveRecycle::Any>("Any")
        .Field<&QuestObjectiveRecycle::HighlightItem>("HighlightItem")
        .Field<&QuestObjectiveRecycle::CheckIfAlreadyCompleted>("CheckIfAlreadyCompleted");
  }

 private:
  // The target is appended to the keywords that the helper wrote, so it must come after that call
  // and is the last entry.
  void WriteObjective(ObjectiveInstanceData& record) override {
    WriteItemObjective(record, EObjectiveType::RecycleItem);
    record.ObjectiveKeyWordID.push_back(UITarget.Get());
  }
  // Only the backpack is searched; fitting items in the stash don't prevent the count. Nothing
  // found adds one, not the whole amount required.
  void CountWhatIsThere() override {
    if (CheckIfAlreadyCompleted.Get() && StacksIn(Profile().Inventories.Backpack, Wanted().Narrowest()).empty()) {
      Count();
    }
  }
  // Counts pieces and not events: recycling a stack of 5 adds 5, where a repair or a crafted stack
  // adds 1.
  void PlayerInventoryEventHandler_OnRecycleItem(Item item) override {
    if (Wanted().Unless(Any.Get()).Matches(item.get())) Count(item->Quantity());
  }
  // The target comes from the graph as it is, and the same value is in the record's keywords.
  void ShowHighlight() override {
    if (HighlightItem.Get()) PointAt(UITarget.Get(), ItemSubCategoryID.Get());
  }

  Engine::GraphParameter<std::string> UITarget;
  // As with repairs, the check for an empty backpack is on by default.
  Engine::GraphParameter<bool> Any = false, HighlightItem = false, CheckIfAlreadyCompleted = true;
};

// While it is open, recoveries take the time that it names.
// Waiting: for graph authors.
class QuestObjectiveRecoverItem final : public InventoryObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveRecoverItem>& about) {
    about.Base<InventoryObjective>()
        .Field<&QuestObjectiveRecoverItem::OverrideRecoveryTimerByItems>("OverrideRecoveryTimerByItems")
        .Field<&QuestObjectiveRecoverItem::OverrideGlobalRecoveryTimer>("OverrideGlobalRecoveryTimer")
        .Field<&QuestObjectiveRecoverItem::RedirectionButtonTextID>("RedirectionButtonTextID");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    WriteItemObjective(record, EObjectiveType::RecoverItem);
    // Replaces the keywords written by the helper with one fixed entry, so the text doesn't depend
    // on the item IDs.
    record.ObjectiveKeyWordID = {"RodivItemRecovery"};
    record.Redirection = "RodivMenu";
    record.RedirectionButtonTextID = RedirectionButtonTextID.Get();
    record.Timer = TimerDuration(OverrideRecoveryTimerByItems.Get());
  }

  // Buildings are found by inventory type, but the timers and the recovery inventory belong to
  // RodivBuildingInstance. Buildings of another class are left out, and so no caller has to test
  // for null.
  static std::vector<std::shared_ptr<RodivBuildingInstance>> RecoveryBuildings() {
    std::vector<std::shared_ptr<RodivBuildingInstance>> found;
    for (const auto& building : Profile().Homebase.GetBuildingsByInventory(InventoryType::recoverItem)) {
      if (auto rodiv = std::dynamic_pointer_cast<RodivBuildingInstance>(building)) found.push_back(std::move(rodiv));
    }
    return found;
  }
  // Negative means no override, which is why the parameters start at -1. Zero is a real value: -1
  // gives nothing, 0 gives a duration of zero, and 30 gives 30 seconds.
  static std::optional<TimerDuration> Override(int seconds) {
    return seconds >= 0 ? std::optional(TimerDuration(seconds)) : std::nullopt;
  }

  // Recovered items that still lie in the building count by quantity. A building without that
  // inventory adds nothing. The item filter isn't applied, here or in the event's handler, so any
  // recovered item counts.
  void CountWhatIsThere() override {
    for (const auto& building : RecoveryBuildings()) {
      for (const Item& item : building->rodivInventory ? building->rodivInventory->GetAllItems() : Stacks()) {
        if (item->LastItemOperationExecuted == ItemOperation::Recover) Count(item->Quantity());
      }
    }
  }
  // The global time goes first and the time by item is set only without it. With 60 and 10, the
  // global one becomes 60 and the other isn't touched. With -1 and 10, the global one is empty and
  // the other becomes 10.
  void Listen() override {
    InventoryObjective::Listen();
    for (const auto& building : RecoveryBuildings()) {
      building->OverrideGlobalTimer = Override(OverrideGlobalRecoveryTimer.Get());
      if (!building->OverrideGlobalTimer) building->OverrideTimerByItem = Override(OverrideRecoveryTimerByItems.Get());
    }
  }
  // The whole stack counts, as it does for what was found waiting at the start.
  void PlayerInventoryEventHandler_OnRecoverItem(Item item) override {
    if (item) Count(item->Quantity());
  }

  // The overrides are stored in the player's buildings and not in this objective, so they would
  // outlast it if they weren't removed here. Whoever adds another one in Listen has to undo it
  // here as well.
  void Clear() override {
    InventoryObjective::Clear();
    SetDefaultRecoveryTimer();
  }
  // Empties both timers, whichever of them was set. Earlier values aren't restored, so an override
  // placed by something else goes too.
  static void SetDefaultRecoveryTimer() {
    for (const auto& building : RecoveryBuildings()) building->OverrideGlobalTimer = building->OverrideTimerByItem = {};
  }

  Engine::GraphParameter<int> OverrideRecoveryTimerByItems = -1, OverrideGlobalRecoveryTimer = -1;  // seconds
  Engine::GraphParameter<std::string> RedirectionButtonTextID = "Go to rodiv";
};

// Each class needs its line here: the unnamed namespace keeps it out of reach of other source
// files, and the string is the name it goes by instead.
const Engine::Described<QuestObjectiveCraftItem> craftItemClass("Game.QuestObjectiveCraftItem");
const Engine::Described<QuestObjectiveRepairItem> repairItemClass("Game.QuestObjectiveRepairItem");
const Engine::Described<QuestObjectiveUpgradeItemLevel> upgradeItemLevelClass("Game.QuestObjectiveUpgradeItemLevel");
const Engine::Described<QuestObjectiveTransformItem> transformItemClass("Game.QuestObjectiveTransformItem");
const Engine::Described<QuestObjectiveRecycle> recycleClass("Game.QuestObjectiveRecycle");
const Engine::Described<QuestObjectiveRecoverItem> recoverItemClass("Game.QuestObjectiveRecoverItem");

}  // namespace
}  // namespace Game
