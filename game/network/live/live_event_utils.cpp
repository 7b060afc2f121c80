/*
 * Decides whether a live event is open to a player, and gives chests the loot of an encounter.
 * IsEventActive looks at the switch, the dates and the completed quests; CheckRequirements looks
 * at the headquarters level and the items. Neither calls the other, so a caller that needs both
 * answers must ask both. An item rule is first resolved to a kind of equipment by EquipmentOf and
 * then held against the player's items by IsRuleKept.
 */
#include "game/network/live/live_event_utils.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/item_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/item_factory_manager.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

bool LiveEventUtils::IsEventActive(const LiveEvent& liveEvent, const PlayerProfileComponent& playerProfile,
                                   Engine::DateTime curTime) {
  // Comes before the dates, so a disabled event with unreadable dates isn't logged.
  if (!liveEvent.Enabled) return false;
  const std::optional<Engine::DateTime> from = Engine::ParseDate(liveEvent.From), to = Engine::ParseDate(liveEvent.To);
  if (!from || !to) {
    Engine::Log::Error("The dates of the live event {0} can't be read.", liveEvent.ID);
    return false;
  }
  // Both ends belong to the event: one that runs from 10:00 to 12:00 is still active at 12:00
  // sharp.
  if (curTime < *from || curTime > *to) return false;

  const auto isCompleted = [&](const std::string& questID) {
    const auto quest = std::ranges::find(playerProfile.Quests.Grimoire, questID, &QuestInstance::QuestID);
    // A quest that isn't in the Grimoire counts as not completed.
    return quest != playerProfile.Quests.Grimoire.end() && (*quest)->IsCompleted();
  };
  // An empty list of quests is met too, since all_of is true for an empty range.
  return !liveEvent.Requirements || std::ranges::all_of(liveEvent.Requirements->QuestsIDs, isCompleted);
}

static const char* MessageOf(EventRequirementRules rule) {
  if (rule == EventRequirementRules::CanOnlyHaveOne) return "UI_Txt_RequirementCanOnlyHaveOne";
  // Any other rule reads as "must have", in line with the default case of IsRuleKept.
  return rule == EventRequirementRules::CannotBe ? "UI_Txt_RequirementCannotBe" : "UI_Txt_Requirement_MustHave";
}

// It is about what the player has equipped, and what his backpack holds of the rule's category.
static bool IsRuleKept(const EventItemRequirements& rule, const UsableItemData& kind,
                       const PlayerProfileComponent& profile) {
  Items candidates = profile.Equipment.GetEquippedItems();
  if (const auto backpack = profile.Inventories.GetBackpackByCategory(kind.Category())) {
    std::ranges::copy(backpack->GetAllItems(), std::back_inserter(candidates));
  }

  const auto hasCategory = [&](const auto& item) { return item->Category() == kind.Category(); };
  // The rule's level is a minimum: for level 5, an item of level 4 doesn't count and one of level
  // 6 does.
  const auto counts = [&](const auto& item) { return hasCategory(item) && item->Data()->Level() >= rule.Level; };
  const auto isOfKind = [&](const auto& item) { return counts(item) && item->SubCategory() == kind.SubCategory(); };
  switch (rule.Rule) {
    case EventRequirementRules::CanOnlyHaveOne:
      // The category is counted regardless of level and subcategory. With a fitting item and a
      // second one of the same category the count is 2, and the rule is broken.
      return std::ranges::count_if(candidates, hasCategory) == 1 && std::ranges::any_of(candidates, isOfKind);
    case EventRequirementRules::CannotBe:
      return std::ranges::all_of(candidates, counts) && std::ranges::none_of(candidates, isOfKind);
    default:
      // One fitting item is enough, whatever else the player carries.
      return std::ranges::any_of(candidates, isOfKind);
  }
}

// Gives null, with a warning, for a rule that names no subcategory or finds no item.
// CheckRequirements skips such a rule, so faulty data doesn't shut the player out.
static UsableItemData* EquipmentOf(const EventItemRequirements& rule) {
  if (rule.SubCategory.empty()) {
    Engine::Log::Warning("[REQUIREMENTS] No subactegory {0} found", rule.SubCategory);
    return nullptr;
  }
  MetaDataManagerComponent& data = *FindMetaData();
  UsableItemData* kind =
      data.Items.GetEquipement(rule.Level, data.GetCategory(rule.Category), data.GetCategory(rule.SubCategory));
  if (!kind) {
    Engine::Log::Warning("[REQUIREMENTS] No item found for category {0} and subcategory {1}", rule.Category,
                         rule.SubCategory);
  }
  return kind;
}

EventRequirementsResult LiveEventUtils::CheckRequirements(const LiveEvent* evt, const PlayerProfileComponent& profile,
                                                          const ItemFactoryManager& itemFactoryManager) {
  EventRequirementsResult result;
  if (!evt || !evt->Requirements) return result;
  // The level sets the first verdict. The rules below can only turn it to false, so kept rules
  // don't make up for a level that is out of range.
  result.Success = evt->Requirements->AllowsLevel(profile.Homebase.HQLevel());
  for (const EventItemRequirements& rule : evt->Requirements->Items) {
    UsableItemData* kind = EquipmentOf(rule);
    if (!kind) continue;
    result.RequirementMessage = MessageOf(rule.Rule);
    if (IsRuleKept(rule, *kind, profile)) continue;
    // The loop goes on after a broken rule, so the result gathers the required items of all of
    // them, not just the first.
    result.Success = false;
    // If the factory makes no item, the check still fails, only without an item to show for it.
    if (auto item = itemFactoryManager.CreateItemInstance(kind)) result.RequiredItemsChecks.Set(item, false);
  }
  return result;
}

void LiveEventUtils::SetLootOverridesInGame(Engine::GameObject& lootParent,
                                            std::span<const CustomLiveEncounterData::ChestLootOverride> lootOverrides,
                                            bool includeParent) {
  for (const auto& [name, lootTable] : lootOverrides) {
    // With includeParent the parent is tried first and wins over a child of the same name.
    const bool isParent = includeParent && lootParent.Name == name;
    const Engine::GameObject* target = isParent ? &lootParent : GameObjectExtentions::FindRecursive(lootParent, name);
    if (!target) {
      // A name that isn't found costs only its own override; the others are still applied.
      Engine::Log::Warning("There is no {0} below {1} that could get other loot.", name, lootParent.Name);
    } else if (ILootChest* chest = target->Get<ILootChest>()) {
      // An object of that name without a chest is passed over without a warning.
      chest->SetLootTableName(lootTable);
    }
  }
}

}  // namespace Game
