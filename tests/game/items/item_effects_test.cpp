/*
 * Checks how weapons get their effects from perk tables and how these effects reach the item, its
 * owner and its target. The constructor ships small tables of perks and swords, and Forge makes
 * items from their rows. The first tests compare the chosen effects as text, also after cloning,
 * saving and upgrading. The later ones apply and remove effects on the containers of fighters and
 * look at the tags or at the number of effects applied.
 */
#include "engine/json/serializer.h"
#include "game/core/owned_things.h"
#include "game/data/tables/item_tables.h"
#include "game/effects/active_effects_component.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/items/kinds/weapon_instance.h"
#include "item_fixture.h"
#include "log_lines.h"

namespace Game {
namespace {

using GameplayEffects::ActiveEffectsComponent;
using GameplayEffects::ActiveEffectsContainer;
using GameplayEffects::GameplayTag;

class ItemEffects : public ItemFixture {
 protected:
  ItemEffects() {
    // The rows cover perks with grades before or after the name, a name with a stray space, a
    // choice of four, a required tag, and effects that can't be used.
    Ship("PerkData", R"([
        {"ID": "Steel", "Perks": "Hardened"}, {"ID": "More steel", "Perks": "Hardened1,2Hardened"},
        {"ID": "Courage", "Perks": "Bra ve"}, {"ID": "Any", "Perks": "Hardened,Brave,Stain,Bruise"},
        {"ID": "Heavy", "Perks": "Stain", "TagRequirements": "require:Item.Heavy"},
        {"ID": "Broken", "Perks": "Pointless"}, {"ID": "Lost", "Perks": "Forgotten"},
        {"ID": "Living", "Perks": "Alive"}])");
    // Names that end in 49 and 50 are levels of the same item. Heirloom_50 has no perks of its
    // own, so whatever it shows after an upgrade was carried over.
    Ship("Swords", R"([
        {"ID": "Sabre", "Level": 50, "ItemType": "Weapon", "IsBreakable": true, "DamageEffects": "Bruise",
         "PerksList": " Steel ,More steel,Unheard of,Heavy,Courage"},
        {"ID": "Claymore", "Level": 50, "PerksList": "Heavy", "GameplayTags": "Item.Heavy",
         "RandomGameplayTags": "Item.Old"},
        {"ID": "Replica", "Level": 50, "PerksList": "Broken,Lost,Living,Courage"},
        {"ID": "Heirloom_49", "Category": "Weapon", "SubCategory": "Blade", "Level": 49, "PerksList": "Any",
         "RandomGameplayTags": "Item.Old,Item.New"},
        {"ID": "Heirloom_50", "Level": 50},
        {"ID": "Anvil_49", "Category": "Weapon", "SubCategory": "Anvil", "Level": 49, "PerksList": "Steel",
         "MaximumDurability": 100},
        {"ID": "Anvil_50", "Level": 50, "MaximumDurability": 200}])");
    metaData_->Items.PerksData = Initialized().GetTable<PerkData>("PerkData");
    metaData_->Database.GetTable<WeaponData>("Swords");
  }

  Item Forge(const char* id) const { return UsableItemInstance::Make<WeaponInstance>(*Record(id), 1); }
  // Groups the effects by whom they work on, with a space after each, so an item without effects
  // gives an empty text.
  static std::string EffectsOf(const UsableItemInstance& item) {
    std::string ids;
    for (const auto& effect : item.EquipEffectsToMySelf()) ids += "self:" + effect->ID + " ";
    for (const auto& effect : item.EquipEffectsToOwner()) ids += "owner:" + effect->ID + " ";
    for (const auto& effect : item.EquipEffectsToTarget()) ids += "target:" + effect->ID + " ";
    return ids;
  }

  static Engine::GameObject& AddFighter() {
    Engine::GameObject& fighter = Engine::Scenes::Active().Add("Fighter");
    fighter.Add<ActiveEffectsComponent>();
    return fighter;
  }
  static ActiveEffectsContainer& HostOf(Engine::GameObject& fighter) {
    return *fighter.Get<ActiveEffectsComponent>()->ActiveEffects();
  }
};

TEST_F(ItemEffects, AreThoseOfTheKindAndOnePerkOfEachFittingList) {
  // "Steel" gives Hardened, and "More steel" has only other grades of it and adds nothing. The
  // unknown list is passed over, "Heavy" needs a tag that the Sabre lacks, and "Courage" gives
  // Brave. Bruise comes from the DamageEffects of the row itself.
  EXPECT_EQ(EffectsOf(*Forge("Sabre")), "self:Hardened owner:Brave target:Bruise ")
      << "another grade of a perk that it has is none";
  // The same list "Heavy" fits here, because the Claymore has the tag Item.Heavy.
  const auto claymore = Forge("Claymore");
  EXPECT_EQ(EffectsOf(*claymore), "target:Stain ");
  EXPECT_TRUE(claymore->GetGameplayTags().HasAll({GameplayTag("Item.Heavy"), GameplayTag("Item.Old")}));
}

TEST_F(ItemEffects, AreChosenOnce) {
  std::set<std::string> forged;
  Engine::Serializer serializer{{.writesReferences = true}};
  serializer.SetContext(metaData_);
  // The list offers four perks, so 40 forgings give more than two looks unless the choice is
  // hardly random.
  for (int i = 0; i < 40; ++i) {
    const auto heirloom = Forge("Heirloom_49");
    const auto lookOf = [](const UsableItemInstance& item) { return EffectsOf(item) + ToText(item.GetGameplayTags()); };
    const std::string look = lookOf(*heirloom);
    forged.insert(look);
    // The copy, the saved item and the upgraded one must all keep the choice of this one; choosing
    // anew would show as another look in some of the 40 rounds.
    EXPECT_EQ(lookOf(*heirloom->Clone(-1)), look);
    EXPECT_EQ(lookOf(*serializer.Read<Item>(serializer.Write(heirloom))), look);
    heirloom->Upgrade(*metaData_, std::nullopt);
    EXPECT_EQ(heirloom->ID(), "Heirloom_50");
    EXPECT_EQ(lookOf(*heirloom), look);
  }
  EXPECT_GT(forged.size(), 2u) << "but not the same for everybody";
}

// One bad row of a downloaded table must not cost the player the item.
TEST_F(ItemEffects, LeaveOutRowsThatMakeNoSense) {
  // Has to exist before the item is forged, since the messages come while its effects are chosen
  // and applied.
  LogLines log;
  // Each bad row costs only its own effect and a line in the log. Brave comes from the last list
  // and still arrives.
  EXPECT_EQ(EffectsOf(*Forge("Replica")), "self:Alive owner:Brave ");
  EXPECT_EQ(log.lines,
            (std::vector<std::string>{"Pointless has an invalid EGameplayEffectApplyTo:[None]",
                                      "Cannot found the GameplayEffectData with effectID:[Forgotten]",
                                      "Replica can't have the effect Alive: Failed to find the stat Health!"}));
}

TEST_F(ItemEffects, WorkOnTheStatsOfTheLevelThatTheItemHas) {
  const auto anvil = Forge("Anvil_49");
  // Hardened adds 50 to the 100 of the row. After the upgrade the same 50 come on top of 200.
  EXPECT_EQ(anvil->MaximumDurability(), 150);
  const auto heldStats = anvil->GetGameplayStats();
  anvil->Upgrade(*metaData_, std::nullopt);
  EXPECT_EQ(anvil->GetGameplayStats(), heldStats) << "whoever holds the stats has the new ones";
  EXPECT_EQ(anvil->MaximumDurability(), 250);
  EXPECT_EQ(anvil->Durability(), 250) << "and it is not damaged";
  // A copy that took over the raised value and applied the perk again would have 300.
  EXPECT_EQ(anvil->Clone(-1)->MaximumDurability(), 250);
}

TEST_F(ItemEffects, ReachWhoeverHoldsTheItemUntilItWearsOut) {
  const GameplayTag brave("Status.Brave");
  Engine::GameObject& fighter = AddFighter();
  const auto sabre = Forge("Sabre");
  // Equipped twice but removed once: a second application must not leave a tag behind that nobody
  // takes back.
  for (int times = 0; times < 2; ++times) sabre->ApplyGameplayEffectToOwner(HostOf(fighter), &fighter);
  EXPECT_TRUE(HostOf(fighter).HasTag(brave));
  sabre->RemoveGameplayEffectFromOwner();
  EXPECT_FALSE(HostOf(fighter).HasTag(brave)) << "nothing stays, however often it was equipped";

  // Granted anew, so that there is something to withdraw when the Sabre breaks. Its row sets
  // IsBreakable, which the loop below counts on to end.
  sabre->ApplyGameplayEffectToOwner(HostOf(fighter), &fighter);
  HitTarget enemy(TargetClass::Enemy);
  sabre->target = enemy;
  while (!sabre->IsBroken()) sabre->Use();
  EXPECT_FALSE(HostOf(fighter).HasTag(brave)) << "it withdraws what it granted";
  // Once broken, the item grants nothing, even when it is equipped again.
  sabre->ApplyGameplayEffectToOwner(HostOf(fighter), &fighter);
  EXPECT_FALSE(HostOf(fighter).HasTag(brave));
}

TEST_F(ItemEffects, WithoutAnEndComeToATargetOnce) {
  const GameplayTag stained("Status.Stained");
  Engine::GameObject& fighter = AddFighter();
  Engine::GameObject& enemy = AddFighter();
  const auto claymore = Forge("Claymore");
  // The result holds what was newly applied: one effect at the first hit, none at the second,
  // because Stain is still at work on this enemy.
  EXPECT_EQ(claymore->ApplyGameplayEffectToTarget(HostOf(enemy), &fighter).size(), 1u);
  EXPECT_EQ(claymore->ApplyGameplayEffectToTarget(HostOf(enemy), &fighter).size(), 0u);
  EXPECT_TRUE(HostOf(enemy).HasTag(stained));

  claymore->RemoveGameplayEffectFromTarget(HostOf(fighter));  // whom it never hit
  claymore->RemoveGameplayEffectFromTarget(HostOf(enemy));
  EXPECT_FALSE(HostOf(enemy).HasTag(stained));
  // After the removal the enemy counts as never hit, so the effect comes again.
  EXPECT_EQ(claymore->ApplyGameplayEffectToTarget(HostOf(enemy), &fighter).size(), 1u);

  const auto bat = Make("Bat_01");
  for (int hits = 0; hits < 2; ++hits) {
    EXPECT_EQ(bat->ApplyGameplayEffectToTarget(HostOf(enemy), &fighter).size(), 1u) << "a blow hurts every time";
  }
}

// Enemies come and go, and a new one may take the place in memory that a dead one had.
TEST_F(ItemEffects, ComeToEveryNewTarget) {
  const auto claymore = Forge("Claymore");
  // Raw storage lets both enemies live at the same address, one after the other. A claymore that
  // knew its targets by address alone would take the second for the first and apply nothing.
  alignas(ActiveEffectsContainer) std::byte place[sizeof(ActiveEffectsContainer)];
  for (int enemies = 0; enemies < 2; ++enemies) {
    auto* enemy = new (place) ActiveEffectsContainer("enemy");
    EXPECT_EQ(claymore->ApplyGameplayEffectToTarget(*enemy, nullptr).size(), 1u);
    // An object made by placement new isn't destroyed by itself, and the first enemy must be gone
    // before the next takes its place.
    std::destroy_at(enemy);
  }
}

}  // namespace
}  // namespace Game
