// Objectives about what the player comes by: in a level, from a building, in the shop.
#include "engine/reflect/description.h"
#include "game/characters/character/character_component.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/core/events/shop_bundle_type.h"
#include "game/core/events/shop_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/tasks/actor_filters.h"
#include "game/quests/tasks/item_objective.h"

namespace Game {
namespace {

// What is picked up in a level.
class QuestObjectiveItemLooted final : public ItemObjective, public Event::IEntityEventHandler {
 public:
  // The strings name the fields for the description, apart from the C++ members they stand beside.
  // Base brings in what ItemObjective describes, so the item IDs and the quantity used below are
  // not repeated here.
  static void Describe(Engine::ClassDescription<QuestObjectiveItemLooted>& about) {
    about.Base<ItemObjective>()
        .Field<&QuestObjectiveItemLooted::EncounterID>("EncounterID")
        .Field<&QuestObjectiveItemLooted::CheckIfAlreadyOwned>("CheckIfAlreadyOwned")
        .Field<&QuestObjectiveItemLooted::LootedByTargetClass>("LootedByTargetClass")
        .Field<&QuestObjectiveItemLooted::OnlyByLocalPlayer>("OnlyByLocalPlayer");
  }

 private:
  // The helper goes first because the keywords are then replaced as a whole. In the other order
  // the list set here could be lost to what the helper writes.
  void WriteObjective(ObjectiveInstanceData& record) override {
    WriteItemObjective(record, EObjectiveType::ItemLooted);
    // The place in this list carries the meaning: encounter, quantity, sub-category, item. An ID
    // that isn't set stays as an empty entry, so the later ones don't move up.
    record.ObjectiveKeyWordID = {EncounterKeyword(EncounterID.Get(), Quest()), Engine::ToText(QuantityRequired.Get()),
                                 ItemSubCategoryID.Get(), ItemID.Get()};
    // Progress starts from the stock instead of zero: with 5 required and 3 owned the record
    // begins at 3. Nothing here caps it at the quantity required.
    if (CheckIfAlreadyOwned.Get()) record.Count = GetQuantityOwned();
  }

  void Listen() override { ListenTo<Event::EntityEventDispatcher>(*this); }
  // Receiver and encounter are checked before the item is looked up, so loot that can't count
  // never causes a lookup or an error line. An unknown ID is logged and the null record still goes
  // to CountIfWanted.
  void EntityEventHandler_OnLootItem(CharacterComponent* receiver, std::string itemID, int quantity) override {
    if (!IsAmong(receiver, LootedByTargetClass.Get(), OnlyByLocalPlayer.Get())) return;
    if (!IsInEncounterOrNone(EncounterID.Get())) return;
    const UsableItemData* item = MetaData().GetItemByID(itemID);
    if (!item) Engine::Log::Error("[{0}] Couldn't find the data for item:[{1}]", ClassName(), itemID);
    CountIfWanted(item, quantity);
  }

  // Hands out what the filter asks for and ends at once. The co_return is what makes this a
  // coroutine, though it awaits nothing.
  Engine::Task<> StandInForPlayer() override { co_return GrantWanted(); }

  Engine::GraphParameter<std::string> EncounterID;
  Engine::GraphParameter<bool> CheckIfAlreadyOwned = false;
  Engine::GraphParameter<TargetClass> LootedByTargetClass = playerAndAllies;
  Engine::GraphParameter<bool> OnlyByLocalPlayer = false;
};

// What is taken out of a building's queue.
class QuestObjectiveCollectItem final : public InventoryObjective, public Event::IEntityEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveCollectItem>& about) {
    about.Base<InventoryObjective>()
        .Field<&QuestObjectiveCollectItem::RedirectionTargetID>("RedirectionTargetID")
        .Field<&QuestObjectiveCollectItem::Any>("Any")
        .Field<&QuestObjectiveCollectItem::CountLootedItems>("CountLootedItems")
        .Field<&QuestObjectiveCollectItem::HighlightCollectButton>("HighlightCollectButton");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    WriteItemObjective(record, EObjectiveType::CollectItem);
  }
  // The base call keeps the inventory subscription, which this override would otherwise drop. Loot
  // is an extra source, and its flag is read just once, when listening starts.
  void Listen() override {
    InventoryObjective::Listen();
    if (CountLootedItems.Get()) ListenTo<Event::EntityEventDispatcher>(*this);
  }
  // The whole stack counts: collecting a stack of 4 adds 4. An event without an item is ignored.
  void PlayerInventoryEventHandler_OnCollectItem(Item item) override {
    if (item) CollectItems(item.get(), item->Quantity());
  }
  // Only the main entity's loot counts, and there is no encounter filter. The event brings an ID
  // and not an item, so the record from the tables stands in for the instance.
  void EntityEventHandler_OnLootItem(CharacterComponent* receiver, std::string itemID, int quantity) override {
    if (receiver && receiver->IsMainEntity) CollectItems(MetaData().GetItemByID(itemID), quantity);
  }
  // Both sources meet here, one with an item instance and the other with a table record, so a
  // change to the filter reaches both.
  void CollectItems(const IBaseItemData* item, int quantity) {
    if (Wanted().Unless(Any.Get()).Matches(item)) Count(quantity);
  }
  void ShowHighlight() override {
    if (HighlightCollectButton.Get()) PointAt(RedirectionTargetID.Get());
  }
  Engine::Task<> StandInForPlayer() override { co_return GrantWanted(); }

  Engine::GraphParameter<std::string> RedirectionTargetID;
  // With all three off, only fitting items from a building's queue count and no button is pointed
  // at.
  Engine::GraphParameter<bool> Any = false, CountLootedItems = false, HighlightCollectButton = false;
};

// What a building has produced. Of each collection only the first resource that fits counts.
class QuestObjectiveResourceCollected final : public RequirementDialogue, public Event::IPlayerInventoryEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveResourceCollected>& about) {
    about.Base<RequirementDialogue>()
        .Field<&QuestObjectiveResourceCollected::ResourceCategoryID>("ResourceCategoryID")
        .Field<&QuestObjectiveResourceCollected::ResourceSubCategoryID>("ResourceSubCategoryID")
        .Field<&QuestObjectiveResourceCollected::ResourceID>("ResourceID")
        .Field<&QuestObjectiveResourceCollected::QuantityRequired>("QuantityRequired");
  }

 private:
  // There is no WriteItemObjective on this branch of the hierarchy's use, so type, amount and
  // keywords are each set by hand.
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::ResourceCollected;
    record.AmountRequired = QuantityRequired.Get();
    record.ObjectiveKeyWordID = Wanted().Keywords();
  }
  // Built anew from the graph parameters at each call. Callers then choose how it is read: events
  // use the widest form, and the grant uses the narrowest.
  ItemFilter Wanted() const { return {ResourceCategoryID.Get(), ResourceSubCategoryID.Get(), ResourceID.Get()}; }

  void Listen() override { ListenTo<Event::PlayerInventoryEventDispatcher>(*this); }
  // The first fit ends the search even when its quantity is zero. If two fitting resources arrive
  // as 5 and 3, the objective gains 5; if they arrive as 0 and 3, it gains nothing.
  void PlayerInventoryEventHandler_OnCollectResources(const ResourceList& resources) override {
    const ItemFilter wanted = Wanted().Widest();
    // An objective with no ID set ignores every collection.
    if (wanted.IsEmpty()) return;
    for (const auto& [resource, quantity] : resources) {
      if (!wanted.Matches(resource)) continue;
      if (quantity > 0) Count(quantity);
      return;
    }
  }

  // Grants the first resource in table order that fits the narrowest filter, in the full quantity
  // required, and stops there. With an empty filter, or when no resource fits, it ends without
  // granting anything.
  Engine::Task<> StandInForPlayer() override {
    const ItemFilter wanted = Wanted().Narrowest();
    for (ResourceData* resource : MetaData().Resources.GetResources()) {
      if (!wanted.IsEmpty() && wanted.Matches(resource)) co_return GrantItems(resource, QuantityRequired.Get());
    }
  }

  Engine::GraphParameter<std::string> ResourceCategoryID, ResourceSubCategoryID, ResourceID;
  Engine::GraphParameter<int> QuantityRequired = 1;
};

// A regular purchase counts whatever kind is asked for, and asking for adverts takes every kind.
// Waiting: for graph authors.
class QuestObjectiveBuyShopBundle final : public RequirementDialogue, public Event::IShopEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveBuyShopBundle>& about) {
    about.Base<RequirementDialogue>()
        .Field<&QuestObjectiveBuyShopBundle::ShopBundleType>("ShopBundleType")
        .Field<&QuestObjectiveBuyShopBundle::AmountRequired>("AmountRequired");
  }

 private:
  // No keywords are written here: the record gets only its type and amount.
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::BuyShopBundle;
    record.AmountRequired = AmountRequired.Get();
  }
  void Listen() override { ListenTo<Event::ShopEventDispatcher>(*this); }
  // The test is on bits and not on equality, so one parameter can ask for several kinds at once.
  // Each fitting purchase adds one, whatever the store data says, and that argument is left
  // unnamed because it isn't used.
  void ShopEventHandler_OnPackBought(EShopBundleType bought, StoreData*) override {
    if (AreBitsWithin(bought, ShopBundleType.Get())) Count();
  }

  Engine::GraphParameter<EShopBundleType> ShopBundleType = EShopBundleType::Regular;
  Engine::GraphParameter<int> AmountRequired = 1;
};

// The classes sit in an unnamed namespace, so no other source file can name them. These constants
// tie each one to a string instead, and they are built during static initialization. A new
// objective needs its own line here.
const Engine::Described<QuestObjectiveItemLooted> itemLootedClass("Game.QuestObjectiveItemLooted");
const Engine::Described<QuestObjectiveCollectItem> collectItemClass("Game.QuestObjectiveCollectItem");
const Engine::Described<QuestObjectiveResourceCollected> resourceCollectedClass("Game.QuestObjectiveResourceCollected");
const Engine::Described<QuestObjectiveBuyShopBundle> buyShopBundleClass("Game.QuestObjectiveBuyShopBundle");

}  // namespace
}  // namespace Game
