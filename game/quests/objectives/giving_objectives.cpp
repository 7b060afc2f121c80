// Objectives about what the player parts with: by paying, by storing, by handing it over.
#include <map>

#include "engine/reflect/description.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/loot/drawn_loot.h"
#include "game/items/loot/loot_tables.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/objective_offering_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/quests/tasks/item_objective.h"

namespace Game {
namespace {

// Waiting: for graph authors.
class QuestObjectiveItemSpent final : public InventoryObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveItemSpent>& about) { about.Base<InventoryObjective>(); }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override { WriteItemObjective(record, EObjectiveType::ItemSpent); }
  // One payment may take from several stacks, so the fitting ones are added up and reported in a
  // single step. Stacks of 3 and 2 that fit, beside 4 of something else, give one Count of 5. An
  // item is dereferenced only once the filter has accepted it.
  void PlayerInventoryEventHandler_OnItemSpent(Items items) override {
    int spent = 0;
    for (const Item& item : items) {
      if (Wanted().Matches(item.get())) spent += item->Quantity();
    }
    // A payment without any wanted item leaves the objective untouched.
    if (spent > 0) Count(spent);
  }
};

// What was taken out of the stash doesn't count when it is put back.
class QuestObjectiveTransferItemToStash final : public ItemObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveTransferItemToStash>& about) {
    about.Base<ItemObjective>().Field<&QuestObjectiveTransferItemToStash::AnyItem>("AnyItem");
  }

 private:
  using Place = std::shared_ptr<InventoryBase>;

  // The type is shared with the looting objective, so the type alone doesn't tell the two apart in
  // a record.
  void WriteObjective(ObjectiveInstanceData& record) override {
    WriteItemObjective(record, EObjectiveType::ItemLooted);
  }
  // NOLINTNEXTLINE(bugprone-parent-virtual-call): it starts no dialogue and shows no marker
  void Execute() override { MainSubObjectivesTask::Execute(); }
  // Both signals are needed: inserts into the backpack reveal what leaves the stash, and inserts
  // into the stash are what can count. The second argument is the place the item came from, while
  // the item itself already reports the new one.
  void Listen() override {
    for (auto* inserted : {&Profile().Inventories.onInsertItemInStash, &Profile().Inventories.onBackpackInsertItem}) {
      ListenTo(*inserted, [this](Item item, Place from) {
        if (item) OnItemTransfered(*item, from);
      });
    }
  }

  // A null place, or one that isn't an Inventory, gives none. That is neither carried nor stash,
  // so such moves fall through without effect.
  static InventoryType TypeOf(const Place& place) {
    const auto* inventory = dynamic_cast<const Inventory*>(place.get());
    return inventory ? inventory->Type : InventoryType::none;
  }
  static bool IsCarried(InventoryType type) { return type == InventoryType::backpack || type == InventoryType::player; }

  // Keeps a tally per item ID of what left the stash and counts only what goes beyond it. Take out
  // 5 and the tally is 5. Put back 3: nothing counts and 2 remain. Put back 6 more: 2 settle the
  // tally and 4 count.
  void OnItemTransfered(const UsableItemInstance& item, const Place& previousInventory) {
    const InventoryType from = TypeOf(previousInventory), to = TypeOf(item.Inventory());
    // The key is the item's ID, so stacks with the same ID share one tally.
    if (from == InventoryType::stash && IsCarried(to)) itemsAlreadyLooted_[item.ID()] += item.Quantity();
    if (!IsCarried(from) || to != InventoryType::stash) return;
    // A reference, so the subtraction below changes the map itself. An ID seen for the first time
    // gets a tally of zero, and then the whole stack is new.
    int& takenOut = itemsAlreadyLooted_[item.ID()];
    const int putBack = std::min(takenOut, item.Quantity());
    takenOut -= putBack;
    TransferItemToStash(item, item.Quantity() - putBack);
  }
  // The filter comes last, after the tally has been settled, so the tally stays right for items
  // that aren't wanted too.
  void TransferItemToStash(const UsableItemInstance& item, int quantity) {
    if (quantity > 0 && Wanted().Unless(AnyItem.Get()).Matches(&item)) Count(quantity);
  }

  Engine::GraphParameter<bool> AnyItem = false;
  // Filled only while the objective listens. What was taken out of the stash earlier isn't known
  // here and counts when it is stored.
  std::map<std::string, int> itemsAlreadyLooted_;
};

// Its progress is what the player holds. A button of the journal hands that over.
class QuestObjectiveResourceOffering final : public RequirementDialogue {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveResourceOffering>& about) {
    about.Base<RequirementDialogue>()
        .Field<&QuestObjectiveResourceOffering::OfferingTableID>("OfferingTableID")
        .Field<&QuestObjectiveResourceOffering::ResourceID>("ResourceID")
        .Field<&QuestObjectiveResourceOffering::AmountRequired>("AmountRequired");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    // Drawn once and reused for amount, item and reward, so that the three belong to the same
    // draw.
    const std::optional<OfferingObjective> drawn = Draw();
    record.ObjectiveType = EObjectiveType::OfferingResources;
    // Progress is worked out from the stock, so there is nothing of its own to save.
    record.SaveProgression = false;
    record.AmountRequired = drawn ? drawn->Quantity : AmountRequired.Get();
    record.ObjectiveKeyWordID = {drawn ? drawn->Item->ID() : ResourceID.Get()};
    // Set in either case: without a draw the quest's override is emptied and not left as it was.
    Quest().RewardOverride = drawn ? drawn->RewardOverride : "";
  }
  // Without a table the graph's own item and amount apply, and nothing is logged. A table that
  // yields no entry, or an entry without an item, is logged, and then the same fallback applies.
  std::optional<OfferingObjective> Draw() const {
    if (OfferingTableID.Get().empty()) return {};
    const std::optional<OfferingObjective> drawn = MetaData().Loot.DrawOfferingObjective(OfferingTableID.Get());
    if (drawn && drawn->Item) return drawn;
    Engine::Log::Error("QuestID:[{0}] [{1}] - DrawOfferingObjective failed to find an objective !", Quest().QuestID,
                       ClassName());
    return {};
  }
  std::shared_ptr<ObjectiveInstance> MakeObjective(const ObjectiveInstanceData& record) override {
    return std::make_shared<ObjectiveOfferingInstance>(record);
  }

  // Brings the progress up to date at the start, before any inventory has changed.
  void CountWhatIsThere() override { Refresh(); }
  // Every way the held amount can change leads to the same refresh. The lambda takes any
  // arguments, so one serves signals of different shapes. Only inventories present at this moment
  // are followed.
  void Listen() override {
    const auto refresh = [this](const auto&...) { Refresh(); };
    for (const auto* inventories : {&Profile().Inventories.Backpack, &Profile().Inventories.Stash}) {
      for (const auto& inventory : *inventories) {
        ListenTo(inventory->onItemInsert, refresh);
        ListenTo(inventory->onItemDestroyed, refresh);
        ListenTo(inventory->onItemDropped, refresh);
        ListenTo(inventory->onItemAddQuantity, refresh);
        ListenTo(inventory->onItemRemoveQuantity, refresh);
      }
    }
  }
  // Called for its effect on the objective, so the result is dropped. An objective of another type
  // is left alone.
  void Refresh() const {
    if (auto* offering = dynamic_cast<ObjectiveManualCompleteInstance*>(&Objective())) offering->IsReadyToComplete();
  }

  Engine::GraphParameter<std::string> OfferingTableID, ResourceID;
  // Used only when no draw decides the amount.
  Engine::GraphParameter<int> AmountRequired = 0;
};

// As with the other objectives, the string is the name given to a class that other source files
// can't reach by its C++ name.
const Engine::Described<QuestObjectiveItemSpent> itemSpentClass("Game.QuestObjectiveItemSpent");
const Engine::Described<QuestObjectiveTransferItemToStash> transferItemToStashClass(
    "Game.QuestObjectiveTransferItemToStash");
const Engine::Described<QuestObjectiveResourceOffering> resourceOfferingClass("Game.QuestObjectiveResourceOffering");

}  // namespace
}  // namespace Game
