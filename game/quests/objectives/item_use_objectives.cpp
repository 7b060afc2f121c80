// Objectives about what the player does with an item: choose it, put it on, use it.
#include "engine/reflect/description.h"
#include "game/characters/entity/entity_base_component.h"
#include "game/core/events/menu_event_dispatcher.h"
#include "game/core/events/player_consumable_event_dispatcher.h"
#include "game/core/events/player_gear_event_dispatcher.h"
#include "game/core/events/player_weapon_event_dispatcher.h"
#include "game/core/events/weapon_manager_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/tasks/actor_filters.h"
#include "game/quests/tasks/item_objective.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/consumables/consumable_component.h"

namespace Game {
namespace {

// The presenter reports the choice of the item that it points at.
// Waiting: for graph authors.
class QuestObjectiveSelectItem final : public ItemObjective, public Event::IMenuEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveSelectItem>& about) {
    about.Base<ItemObjective>()
        .Field<&QuestObjectiveSelectItem::RedirectionButtonTextID>("RedirectionButtonTextID")
        .Field<&QuestObjectiveSelectItem::HighlightItem>("HighlightItem")
        .Field<&QuestObjectiveSelectItem::ItemOperation>("ItemOperation")
        .Field<&QuestObjectiveSelectItem::RedirectionID>("RedirectionID");
  }

 private:
  // The keyword is the operation in bold and not an item ID. The amount isn't set here.
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::RepairItem;  // selections have no type of their own
    record.ObjectiveKeyWordID = {"<b>" + ToText(ItemOperation.Get()) + "</b>"};
    record.Redirection = RedirectionID.Get();
    record.RedirectionButtonTextID = RedirectionButtonTextID.Get();
  }
  void Listen() override { ListenTo<Event::MenuEventDispatcher>(*this); }
  // The ID is compared first when one is asked for. After that a null item is accepted on the
  // strength of the ID alone, while a real item must also fit the category and sub-category. The
  // filter's ID is left empty because that comparison is already done.
  void MenuEventHandler_OnItemSelected(Item item, std::string id) override {
    if (!ItemID.Get().empty() && ItemID.Get() != id) return;
    if (!item || ItemFilter{ItemCategoryID.Get(), ItemSubCategoryID.Get(), {}}.Matches(item.get())) Count();
  }
  // All four criteria are handed on, so what is pointed at follows the same parameters that the
  // selection is tested against.
  void ShowHighlight() override {
    if (HighlightItem.Get()) {
      PointAtItem(ItemOperation.Get(), ItemID.Get(), ItemCategoryID.Get(), ItemSubCategoryID.Get());
    }
  }

  Engine::GraphParameter<std::string> RedirectionButtonTextID = "Select item", RedirectionID;
  Engine::GraphParameter<bool> HighlightItem = false;
  // The member has the same name as its type and hides it inside the class, hence the qualified
  // type.
  Engine::GraphParameter<Game::ItemOperation> ItemOperation = Game::ItemOperation::None;
};

// Whoever salvages his only one is let off: he may have no way to another.
class QuestObjectiveEquipItem final : public InventoryObjective,
                                      public Event::IPlayerGearEventHandler,
                                      public Event::IPlayerConsumableEventHandler,
                                      public Event::IPlayerWeaponEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveEquipItem>& about) {
    about.Base<InventoryObjective>()
        .Field<&QuestObjectiveEquipItem::RedirectionbuttonTextID>("RedirectionbuttonTextID")
        .Field<&QuestObjectiveEquipItem::HighlightUpgradeButton>("HighlightUpgradeButton")
        .Field<&QuestObjectiveEquipItem::CheckIfAlreadyEquipped>("CheckIfAlreadyEquipped");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::EquipItem;
    record.ObjectiveKeyWordID = Wanted().Keywords();
    // The menu is chosen by sub-category: "Boots" would give "BackpackMenu_Boots". Without one the
    // redirection isn't set, since the prefix alone names no page.
    if (!ItemSubCategoryID.Get().empty()) record.Redirection = "BackpackMenu_" + ItemSubCategoryID.Get();
    record.RedirectionButtonTextID = RedirectionbuttonTextID.Get();
  }
  // Counts each fitting item that is worn, so two of them add two. This happens only if the graph
  // asks for it; otherwise the player has to equip something anew.
  void CountWhatIsThere() override {
    if (!CheckIfAlreadyEquipped.Get()) return;
    for (const auto& item : Profile().Equipment.GetEquippedItems()) CountIfWanted(item.get());
  }
  // The base call brings recycling and destruction, which the let-off depends on. Equipping is
  // reported by three dispatchers, one for each kind of item, and leaving one out would make that
  // kind never count.
  void Listen() override {
    InventoryObjective::Listen();
    ListenTo<Event::PlayerGearEventDispatcher>(*this);
    ListenTo<Event::PlayerConsumableEventDispatcher>(*this);
    ListenTo<Event::PlayerWeaponEventDispatcher>(*this);
  }
  void PlayerInventoryEventHandler_OnRecycleItem(Item item) override { LetOffWithout(*item); }
  void PlayerInventoryEventHandler_OnDestoryItem(Item item) override { LetOffWithout(*item); }
  // Acts only once no wanted item is left. Of two fitting items, recycling the first leaves one
  // and does nothing; recycling the second leaves none and counts. This relies on the lost item
  // being out of the stock by the time the event arrives. CountIfWanted then checks that the lost
  // item was a wanted one, so losing something unrelated has no effect.
  void LetOffWithout(const UsableItemInstance& lost) {
    if (GetQuantityOwned() == 0) CountIfWanted(&lost);
  }
  // Gear, consumables and weapons each have their own event and instance type, but all three end
  // in the same filter and add to the same objective.
  void PlayerGearEventHandler_OnEquipGear(std::shared_ptr<GearInstance> gear) override { CountIfWanted(gear.get()); }
  void PlayerConsumableEventHandler_OnEquipConsumable(std::shared_ptr<ConsumableInstance> consumable) override {
    CountIfWanted(consumable.get());
  }
  void PlayerWeaponEventHandler_OnEquipWeapon(std::shared_ptr<WeaponInstance> weapon) override {
    CountIfWanted(weapon.get());
  }
  // The button is found through the sub-category, so without one there is nothing to point at.
  void ShowHighlight() override {
    if (HighlightUpgradeButton.Get() && !ItemSubCategoryID.Get().empty()) {
      PointAt("EquipButton", ItemSubCategoryID.Get());
    }
  }

  Engine::GraphParameter<std::string> RedirectionbuttonTextID = "Go to backpack menu";
  Engine::GraphParameter<bool> HighlightUpgradeButton = false, CheckIfAlreadyEquipped = false;
};

// Waiting: for graph authors.
class QuestObjectiveItemUsed final : public ItemObjective, public IWeaponManagerEventHandler {
 public:
  // An inherited member can't be set in the initializer list, so it is assigned in the body. The
  // type is qualified because the member of the same name hides it.
  QuestObjectiveItemUsed() { HighlightType = Game::HighlightType::Glow; }

  static void Describe(Engine::ClassDescription<QuestObjectiveItemUsed>& about) {
    about.Base<ItemObjective>()
        .Field<&QuestObjectiveItemUsed::AmountRequired>("AmountRequired")
        .Field<&QuestObjectiveItemUsed::UseByTargetClass>("UseByTargetClass")
        .Field<&QuestObjectiveItemUsed::OnlyByLocalPlayer>("OnlyByLocalPlayer")
        .Field<&QuestObjectiveItemUsed::HighlightButton>("HighlightButton");
  }

 private:
  // The amount is written after the helper, so that this class's own AmountRequired is the one
  // that stands.
  void WriteObjective(ObjectiveInstanceData& record) override {
    WriteItemObjective(record, EObjectiveType::ItemUsed);
    record.AmountRequired = AmountRequired.Get();
  }
  void Listen() override { ListenTo<WeaponManagerEventDispatcher>(*this); }
  // The filter needs the item behind the component, so a use without a component is dropped before
  // it is dereferenced.
  void WeaponManagerEventHandler_OnUseWeapon(EntityBaseComponent* sender, WeaponComponent* weapon) override {
    if (weapon) CountUse(sender, weapon->WeaponInstance().get());
  }
  // Tools arrive as weapon components too, so they take the weapon's path and follow the same
  // rules.
  void WeaponManagerEventHandler_OnUseTool(EntityBaseComponent* sender, WeaponComponent* tool) override {
    WeaponManagerEventHandler_OnUseWeapon(sender, tool);
  }
  void WeaponManagerEventHandler_OnUseConsumable(EntityBaseComponent* sender,
                                                 ConsumableComponent* consumable) override {
    if (consumable) CountUse(sender, consumable->ConsumableInstance.get());
  }
  // Who used it is tested before what was used. Each use passes one item on, and no quantity goes
  // with it.
  void CountUse(const EntityBaseComponent* user, const UsableItemInstance* item) {
    if (IsAmong(user, UseByTargetClass.Get(), OnlyByLocalPlayer.Get())) CountIfWanted(item);
  }
  void ShowHighlight() override {
    if (HighlightButton.Get()) PointAt("Hud_ConsumableButton");
  }

  Engine::GraphParameter<int> AmountRequired = 1;
  // By default a use by an ally counts as well as one by the player. OnlyByLocalPlayer goes into
  // the same test.
  Engine::GraphParameter<TargetClass> UseByTargetClass = playerAndAllies;
  Engine::GraphParameter<bool> OnlyByLocalPlayer = false, HighlightButton = false;
};

// Each string is what its class is known by outside this source file, since the unnamed namespace
// hides the C++ name.
const Engine::Described<QuestObjectiveSelectItem> selectItemClass("Game.QuestObjectiveSelectItem");
const Engine::Described<QuestObjectiveEquipItem> equipItemClass("Game.QuestObjectiveEquipItem");
const Engine::Described<QuestObjectiveItemUsed> itemUsedClass("Game.QuestObjectiveItemUsed");

}  // namespace
}  // namespace Game
