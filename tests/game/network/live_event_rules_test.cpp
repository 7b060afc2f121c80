/*
 * Checks the rules that decide whether a live event is open to the player, and the loot it puts
 * into chests. CheckRequirements holds an event's level range and item rules against the profile,
 * and IsEventActive combines the dates with the quests that must be completed. The tests change
 * the profile step by step and ask again after each change. The last one needs no event: it lets
 * SetLootOverridesInGame loose on a small tree of game objects.
 */
#include "game/core/global_components_accessor.h"
#include "game/data/enumerations/inventory_type.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/quests/quest_data.h"
#include "game/data/tables/quest_tables.h"
#include "game/network/live/live_event_utils.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "profile_fixture.h"

namespace Game {

class LiveEventRules : public ProfileFixture {
 protected:
  static EventRequirementsResult Check(const EventRequirements& requirements) {
    LiveEvent event;
    event.Requirements = requirements;
    return LiveEventUtils::CheckRequirements(&event, Profile(), ItemFactory());
  }
  // The item only lends its category and subcategory to the rule, which keeps no trace of its ID.
  // That is why a Longbow_02 can satisfy a rule made from Longbow_01.
  static EventItemRequirements Rule(EventRequirementRules rule, const std::string& itemID, int level = 1) {
    const UsableItemData& item = *Data().GetItemByID(itemID);
    return {rule, level, item.Category()->ID(), item.SubCategory()->ID()};
  }
};

TEST_F(LiveEventRules, AnEventIsActiveWithinItsDatesOnceItsQuestsAreCompleted) {
  LiveEvent event;
  event.Enabled = true;
  event.From = "2030-01-02T00:00:00Z";
  event.To = "2030-01-04T00:00:00Z";
  const auto isActiveOn = [&](int day) {
    return LiveEventUtils::IsEventActive(event, Profile(), Engine::DateOf(2030, 1, day));
  };
  // Both ends count: of the days 1 to 5, the event is active on 2, 3 and 4.
  for (int day = 1; day <= 5; ++day) EXPECT_EQ(isActiveOn(day), day >= 2 && day <= 4) << day;

  const auto quest = QuestInstance::Create(**Data().Quests.GetGrimoire().begin());
  event.Requirements.emplace().QuestsIDs = {quest->QuestID};
  EXPECT_FALSE(isActiveOn(3));
  // Having the quest in the grimoire isn't enough; its state has to be Completed. A date that
  // can't be read then closes the event, even though the quest is done.
  Profile().Quests.Grimoire.push_back(quest);
  EXPECT_FALSE(isActiveOn(3));
  quest->State = EQuestState::Completed;
  EXPECT_TRUE(isActiveOn(3));
  event.To = "soon";
  EXPECT_FALSE(isActiveOn(3));
}

TEST_F(LiveEventRules, ThePlayersEquipmentIsHeldAgainstEachRule) {
  using enum EventRequirementRules;
  Profile().Inventories.ResetAllInventory();
  Profile().Inventories.InitializeBackpack();
  Profile().Stock.TryAddItem(InventoryType::backpack, MakeItem("Longbow_02"));
  // Only a Longbow_02 is in the backpack. It satisfies level 2 but not level 3, breaks CannotBe
  // for its own kind, and is the single kind that CanOnlyHaveOne allows. A rule with an unknown
  // subcategory counts as kept.
  const std::pair<EventItemRequirements, bool> rules[] = {
      {Rule(MustHave, "Longbow_01", 2), true},      {Rule(MustHave, "Longbow_01", 3), false},
      {Rule(MustHave, "Revolver_01"), false},       {Rule(CannotBe, "Longbow_01"), false},
      {Rule(CannotBe, "Revolver_01"), true},        {Rule(CanOnlyHaveOne, "Longbow_01"), true},
      {Rule(CanOnlyHaveOne, "Revolver_01"), false}, {{MustHave, 1, "Weapon", "Unheard of"}, true}};
  for (const auto& [rule, isKept] : rules) {
    EXPECT_EQ(Check({{}, {}, {rule}}).Success, isKept) << ToText(rule.Rule) << rule.SubCategory << rule.Level;
  }
  // The item rule is one that was kept above, so it is the range from 50 to 60 that fails the
  // player here.
  EXPECT_FALSE(Check({{50, 60}, {}, {rules[0].first}}).Success);

  // Now both rules are broken: there is no revolver, and the shotgun is one kind too many beside
  // the longbow. Each rule gets its own check, while the message is that of the second.
  Profile().Stock.TryAddItem(InventoryType::backpack, MakeItem("Shotgun_01"));
  const EventRequirementsResult result =
      Check({{}, {}, {Rule(MustHave, "Revolver_01"), Rule(CanOnlyHaveOne, "Longbow_01")}});
  EXPECT_EQ(result.RequiredItemsChecks.size(), 2u);
  EXPECT_EQ(result.RequirementMessage, "UI_Txt_RequirementCanOnlyHaveOne");
}

TEST_F(LiveEventRules, ChestsAreFoundByNameAndGivenOtherLoot) {
  struct Chest : Engine::Component, ILootChest {
    std::string table = "Own";
    void SetLootTableName(const std::string& name) override { table = name; }
  };
  Engine::GameObject& camp = global_->AddChild("Camp");
  const Chest& outer = camp.Add<Chest>();
  const Chest& inner = camp.AddChild("Tent").AddChild("Box").Add<Chest>();
  // "Missing" matches no object and mustn't keep "Box" from being found two levels down. The chest
  // on the object passed in gets its loot only when the last argument is true, so outer is "Own"
  // first and "A" later.
  const CustomLiveEncounterData::ChestLootOverride overrides[] = {{"Camp", "A"}, {"Missing", "B"}, {"Box", "C"}};
  LiveEventUtils::SetLootOverridesInGame(camp, overrides, false);
  EXPECT_EQ(outer.table + inner.table, "OwnC");
  LiveEventUtils::SetLootOverridesInGame(camp, overrides, true);
  EXPECT_EQ(outer.table, "A");
}

}  // namespace Game
