/*
 * Plays small scenes with weapons and clothes and checks that what their perks say shows up in
 * numbers. A scene is a function that takes a thing and returns a float, where more is better for
 * whoever bears the thing. Find looks for a thing with a perk and one without, Try plays a scene
 * and clears the field after it, and ExpectMore compares the two results. Scenes with weapons get
 * their fighter from Arm, those with clothes their player from Dress. Which perks are tried is
 * read from the item tables by ShownPerks, and the first test needs a case for every one of them.
 */
#include <map>
#include <set>

#include "engine/input/input_feed.h"
#include "game/characters/character/character_stats_component.h"
#include "game/core/owned_things.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/perk_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/rows.h"
#include "game/data/tables/effect_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/gameplay_effect_data.h"
#include "game/effects/tags/drovask_tags.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/profile/stock/player_inventories.h"
#include "shooting_range.h"

namespace Game {
namespace {

using GameplayEffects::GameplayTag;

// What the cards of weapons and clothes promise, tried by somebody who has the thing and by somebody who hasn't.
class Promises : public ShootingRange {
 protected:
  using Thing = Item;
  using Measure = float (*)(const Thing&);

  // Joins the three groups of effects, whoever they work on. An effect that stands in two groups
  // counts once.
  static std::set<std::string> EffectsOf(const UsableItemInstance& thing) {
    std::set<std::string> ids;
    for (const auto* group :
         {&thing.EquipEffectsToMySelf(), &thing.EquipEffectsToOwner(), &thing.EquipEffectsToTarget()}) {
      for (const auto& effect : *group) ids.insert(effect->ID);
    }
    return ids;
  }
  // The row is used without a check, so the effect has to be in the table. A perk without a
  // description is as hidden as one with the tag.
  static bool IsShown(const std::string& effect) {
    const GameplayEffectData* row = Data().Effects.GetGameplayEffectData(effect);
    return !row->Description().empty() && std::ranges::count(row->EffectTags(), DrovaskTags::UI::Hide) == 0;
  }
  // All that players can read on a card.
  static std::set<std::string> ShownPerks() {
    // One made thing shows only the perks it happened to get, so all choices of its lists are
    // added from the table as well. Hidden ones are dropped at the end, when duplicates are
    // already gone.
    std::set<std::string> perks;
    for (const UsableItemData* record : *Data().Items.EquipementData) {
      const CategoryDefinitionData& roles = *Data().CategoryDefinitions;
      if (record->Category() != roles.Weapon() && record->Category() != roles.Gear()) continue;
      perks.merge(EffectsOf(*MakeItem(record->ID())));
      for (const std::string& list : record->PerksList()) {
        // Each list that a record names needs a row of its own in the perk table, as the result is
        // dereferenced at once.
        const PerkData& choice =
            *FindRow(Data().Items.PerksData, [&](const PerkData& row) { return row.ID() == list; });
        perks.insert(choice.Perks().begin(), choice.Perks().end());
      }
    }
    std::erase_if(perks, [](const std::string& perk) { return !IsShown(perk); });
    return perks;
  }

  // As players find it: each has perks of its own.
  static Thing Find(const std::string& id, const std::string& perk, bool hasIt) {
    // Makes new things until one fits. After 500 misses it throws rather than return nothing, so a
    // perk that cannot turn up on this thing, or is on all of them, ends the test with both names.
    for (int found = 0; found < 500; ++found) {
      Thing thing = MakeItem(id);
      if (EffectsOf(*thing).contains(perk) == hasIt) return thing;
    }
    throw std::runtime_error(Engine::Format("No {0} is found {1} {2}", id, hasIt ? "with" : "without", perk));
  }
  // On a field of its own.
  static float Try(Measure measure, const Thing& thing) {
    const float result = measure(thing);
    // The next scene starts on an empty field, or its fighters would stand among the last ones.
    // The result is a plain number and outlives them; the thing itself is no entity and stays with
    // the caller.
    for (const auto* entity : Engine::Scenes::FindAll<EntityBaseComponent>()) Engine::DestroyNow(entity->Object());
    return result;
  }
  static void ExpectMore(const std::string& perk, const char* id, Measure measure, float times = 1) {
    // The two tries run one after the other, and the field is cleared in between.
    const float with = Try(measure, Find(id, perk, true)), without = Try(measure, Find(id, perk, false));
    // One percent is left for rounding: with times 1.1, a stroke of 100 has to become more than
    // 108.9. The second check matters where times is 1, since 99.5 would pass the first one. Where
    // the thing without the perk gives 0, as with fire, anything above 0 will do.
    EXPECT_GT(with, without * times * 0.99f);
    EXPECT_GT(with, without);
  }

  // The thing has to be a weapon, for the cast does not check it. The wait comes before the stats,
  // because they are set on the weapon that he holds afterwards.
  static EntityBaseComponent& Arm(const Thing& weapon) {
    auto& fighter = PutPost(TargetClass::Ally, {0, 0, 0});
    Await(fighter.WeaponManager->AddWeapon(std::static_pointer_cast<WeaponInstance>(weapon), WeaponSlot::Primary));
    SetStats(*fighter.HeldWeapon(), {{Stat::OptimalHitChance, 1}});
    return fighter;
  }
  static EntityBaseComponent& PutEnemy(Engine::Vector3 place = {0, 0, 1}) { return PutPost(TargetClass::Enemy, place); }

  // What a single stroke or shot costs its target in the end, by damage of that kind.
  static float Harm(const Thing& weapon, const char* kind) {
    // Listens before the attack, so that the first hit is counted too. Nine seconds then pass for
    // what goes on after the stroke. The listener writes into a local variable, so no time may
    // pass for this enemy once the function has returned; Try removes him right away.
    auto& enemy = PutEnemy();
    float harm = 0;
    enemy.Health()->DamageReceivedEvent.Subscribe(enemy, [&](DamageReceivedEventArgs& hit) {
      if (hit.DamageType().HasTag(GameplayTag(kind))) harm += hit.Amount;
    });
    EXPECT_TRUE(Attack(Arm(weapon), enemy));
    Pass(9);
    return harm;
  }
  static float HarmBesideTheTarget(const Thing& weapon) {
    auto& enemy = PutEnemy({0, 0, 4});
    // Stands as far ahead as the target but 1.5 to its side, and only his loss is returned. A
    // weapon that hits nobody but its target gives 0.
    auto& neighbour = PutEnemy({1.5f, 0, 4});
    EXPECT_TRUE(Attack(Arm(weapon), enemy));
    Pass(1);
    return Lost(neighbour);
  }
  // How many hits of a thousand find the weak spot of somebody who has one.
  static float WeakSpotsFound(const Thing& weapon) {
    // A character and not a post, since a post has no weak spot to find. The effect is applied
    // directly, so 3000 hits need neither attacks nor time.
    auto& tollman = PutCharacter(TargetClass::Enemy, {0, 0, 1});
    int found = 0;
    tollman.Health()->DamageReceivedEvent.Subscribe(
        tollman, [&](DamageReceivedEventArgs& hit) { found += hit.IsCriticalHit() ? 1 : 0; });
    auto& fighter = Arm(weapon);
    for (int hit = 0; hit < 3000; ++hit) {
      // Health is filled up before every hit, or he would not last through all of them.
      tollman.Health()->InitializeStat(Stat::Health, plentyOfHealth);
      weapon->ApplyGameplayEffectToTarget(*tollman.ActiveEffects(), &fighter.Object());
    }
    // Of 3000 hits, 300 critical ones make 100 in a thousand.
    return static_cast<float>(found) / 3;
  }
  static float Reach(const Thing& weapon) {
    // Moves the enemy away by half a unit at a time and returns the first distance that is too
    // far, not the last one that works: with hits up to 10 the result is 10.5. Posts see
    // everything, so sight doesn't shorten it.
    auto& fighter = Arm(weapon);
    auto& enemy = PutEnemy();
    fighter.SetCurrentTarget(AsTarget(enemy));
    float reach = 1;
    while (fighter.HeldWeapon()->CanAttackCurrentTarget()) enemy.Object().Transform.SetPosition({0, 0, reach += 0.5f});
    return reach;
  }
  static float ShotsUntilAReload(const Thing& gun) {
    auto& fighter = Arm(gun);
    auto& enemy = PutEnemy();
    int shots = 0;
    // Tries again every 0.7 seconds and counts only the attempts that the weapon accepts, so one
    // that comes too early does no harm to the count.
    for (; !fighter.HeldWeapon()->IsReloading(); Pass(0.7)) shots += Attack(fighter, enemy) ? 1 : 0;
    return static_cast<float>(shots);
  }
  // Needs no fighter: the item gets its target directly and is used until it breaks. The count
  // means something only from an unworn start, which the first line checks.
  static float HitsUntilItBreaks(const Thing& weapon) {
    EXPECT_FALSE(weapon->CanBeRepair()) << "a new one is worn";
    weapon->target = AsTarget(PutEnemy());
    int hits = 0;
    for (; !weapon->IsBroken(); ++hits) weapon->Use();
    return static_cast<float>(hits);
  }
  static float SecondsThatHeTakesToFlee(const Thing& weapon) {
    auto& runner = PutCharacter(TargetClass::Enemy, {0, 0, 1});
    EXPECT_TRUE(Attack(Arm(weapon), runner));
    // The effect gets a second to set in, and the start is taken after it, so that a push from the
    // stroke isn't counted as flight.
    Pass(1);
    const Engine::Vector3 start = runner.Position();
    runner.MoveTowardGameObject(start + Engine::Vector3(0, 0, 15));
    float seconds = 0;
    // Times the first 3 of 15 units, so he is still under way when the clock stops. Somebody who
    // hardly moves ends the loop at about nine seconds.
    for (; distance(runner.Position(), start) < 3 && seconds < 9; seconds += frame) {
      runner.UpdateRun(/*toggle=*/true, /*activatedByCode=*/true);
      Pass(frame);
    }
    return seconds;
  }

  // The inventory belongs to the profile and outlasts the field that Try clears, so the clothes of
  // the last try are taken out first. The new ones are put on before the player is spawned.
  static PlayerComponent& Dress(const Thing& clothes) {
    auto& worn = *Profile().Inventories.EquippedGears;
    worn.Empty();
    worn.TryAdd(clothes);
    worn.GetAllItems().at(0)->Equip();
    auto& player = SpawnPlayer({0, 0, -18});
    player.Health()->RestoreToFullHealth();  // he comes as the last one went
    return player;
  }
  static float HealthIn(const Thing& clothes) { return Dress(clothes).Health()->Max(); }
  // Returns the health that is left and not what was lost, since ExpectMore wants the better thing
  // to have the greater number.
  static float HealthAfterAFireball(const Thing& clothes) {
    auto& player = Dress(clothes);
    auto& cinderling = PutPost(TargetClass::Enemy, {0, 0, -15}, {"CinderSpit"});
    SetStats(*cinderling.HeldWeapon(), {{Stat::OptimalRange, 0}});
    EXPECT_TRUE(Attack(cinderling, player));
    Pass(7);
    return player.Health()->Current();
  }
  static float WayInTwoSeconds(const Thing& clothes) {
    auto& player = Dress(clothes);
    const Engine::Vector3 start = player.Position();
    for (const auto key : {Engine::KeyCode::W, Engine::KeyCode::LeftShift}) Engine::InputFeed::SetKey(key, true);
    Pass(2);
    // Try clears entities but not keys. Held ones would still move the player of the next try.
    Engine::InputFeed::ReleaseAll();
    return distance(player.Position(), start);
  }

  // All foes share one first name and differ only in kind. Lost counts from plentyOfHealth, so
  // their health has to start there.
  static CharacterComponent& PutFoe(const char* kind) {
    const auto foe = Engine::Template::Unlisted("Foe", [=](Engine::GameObject& root) {
      Characters::AddCharacter<CharacterComponent>(root, {"Stillwalker", kind});
    });
    auto& character = Spawn(*foe, {0, 0, 1});
    for (const Stat stat : {Stat::HealthMax, Stat::Health}) character.Health()->InitializeStat(stat, plentyOfHealth);
    return character;
  }
  // Where a weapon finds a weak spot, it costs them more than anybody else.
  static void ExpectBestAgainst(const char* weaponID, const std::set<std::string>& victims) {
    const Thing weapon = MakeItem(weaponID);
    auto& fighter = Arm(weapon);
    // Every hit is critical, so a single one for each kind is enough to compare.
    SetStats(*fighter.HeldWeapon(), {{Stat::CriticalChance, 1}});
    // The victim who lost least has to lose more than the hardest hit of the others. Victims must
    // be among the five kinds below, for nobody else is tried.
    float leastOfThem = plentyOfHealth, mostOfOthers = 0;
    for (const char* kind : {"Stillwalker", "Thornback", "Tollman", "Cinderling", "OldKnot"}) {
      auto& foe = PutFoe(kind);
      weapon->ApplyGameplayEffectToTarget(*foe.ActiveEffects(), &fighter.Object());
      (victims.contains(kind) ? leastOfThem = std::min(leastOfThem, Lost(foe))
                              : mostOfOthers = std::max(mostOfOthers, Lost(foe)));
    }
    EXPECT_GT(leastOfThem, mostOfOthers);
  }
};

TEST_F(Promises, OfEachPerkAreKept) {
  const auto burning = [](const Thing& weapon) { return Harm(weapon, "DamageType.Fire"); };
  const auto bleeding = [](const Thing& weapon) { return Harm(weapon, "DamageType.Bleed"); };
  const auto stroke = [](const Thing& weapon) { return Harm(weapon, "DamageType.Physical"); };
  // Keys are the IDs of effects. The cases for damage name their own weapon and victims and ignore
  // the perk; the others hand it to ExpectMore, with a thing on which it can be found.
  const std::map<std::string, std::function<void(const std::string&)>> cases = {
      {"MeleeDamageEffect", [](auto&) { ExpectBestAgainst("Billhook_01", {"Stillwalker", "Tollman"}); }},
      {"PistolDamageEffect", [](auto&) { ExpectBestAgainst("Revolver_01", {"Cinderling"}); }},
      {"SMGDamageEffect", [](auto&) { ExpectBestAgainst("Stuttergun_01", {"Cinderling"}); }},
      {"AssaultRifleDamageEffect", [](auto&) { ExpectBestAgainst("PatrolRifle_01", {"Tollman"}); }},
      {"ShotgunDamageEffect", [](auto&) { ExpectBestAgainst("Shotgun_01", {"Stillwalker"}); }},
      {"SniperRifleDamageEffect", [](auto&) { ExpectBestAgainst("LongRifle_01", {"Thornback"}); }},
      {"HeavyDamageEffect", [](auto&) { ExpectBestAgainst("PotLauncher_01", {"OldKnot"}); }},
      {"BowDamageEffect", [](auto&) { ExpectBestAgainst("Longbow_01", {"Thornback"}); }},
      {"BlastDamageEffect",
       [](auto&) {
         // Compares two different weapons, as this one isn't tried with and without the perk.
         EXPECT_GT(Try(&HarmBesideTheTarget, MakeItem("PotLauncher_01")),
                   Try(&HarmBesideTheTarget, MakeItem("LongRifle_01")));
       }},
      {"SharpenedEffect", [&](auto& perk) { ExpectMore(perk, "BillhookRare_01", stroke, 1.1f); }},
      {"KeenEyeEffect", [](auto& perk) { ExpectMore(perk, "BillhookRare_01", &WeakSpotsFound); }},
      {"SturdyEffect", [](auto& perk) { ExpectMore(perk, "BillhookRare_01", &HitsUntilItBreaks); }},
      {"LongBarrelEffect", [](auto& perk) { ExpectMore(perk, "RevolverRare_01", &Reach); }},
      {"BigMagazineEffect", [](auto& perk) { ExpectMore(perk, "RevolverRare_01", &ShotsUntilAReload); }},
      {"BurnEffect", [&](auto& perk) { ExpectMore(perk, "BillhookRare_01", burning); }},
      {"BleedEffect", [&](auto& perk) { ExpectMore(perk, "BillhookRare_01", bleeding); }},
      {"ChillEffect", [](auto& perk) { ExpectMore(perk, "BillhookRare_01", &SecondsThatHeTakesToFlee); }},
      {"ThickHideEffect", [](auto& perk) { ExpectMore(perk, "PaddedHood_01", &HealthIn); }},
      {"FireproofEffect", [](auto& perk) { ExpectMore(perk, "WardenHelm_01", &HealthAfterAFireball); }},
      {"LightStepEffect", [](auto& perk) { ExpectMore(perk, "WardenHelm_01", &WayInTwoSeconds); }},
  };
  // The shown perks lead, not the cases: a new perk in the data fails here until it has a case,
  // while a case whose perk no card shows is not run.
  for (const std::string& perk : ShownPerks()) {
    SCOPED_TRACE(perk);
    const auto kept = cases.find(perk);
    ASSERT_NE(kept, cases.end()) << "nobody has tried what its card says";
    kept->second(perk);
  }
}

// Both foes take the same stroke. The first sum is read before any time passes, so whatever comes
// on top of it is fire. The stillwalker proves that this weapon does burn somebody.
TEST_F(Promises, NobodyBurnsWhoIsMadeOfFire) {
  const Thing ember = Find("BillhookRare_01", "BurnEffect", true);
  auto &cinderling = PutFoe("Cinderling"), &stillwalker = PutFoe("Stillwalker");
  auto& fighter = Arm(ember);
  for (auto* foe : {&cinderling, &stillwalker}) {
    ember->ApplyGameplayEffectToTarget(*foe->ActiveEffects(), &fighter.Object());
  }
  const float strokeAlone = Lost(cinderling), strokeOfAnother = Lost(stillwalker);
  Pass(5);
  EXPECT_EQ(Lost(cinderling), strokeAlone);
  EXPECT_GT(Lost(stillwalker), strokeOfAnother);
}

// Whoever sees one that isn't his reads "????" once for each rarity above the common one.
TEST_F(Promises, OfUnknownPerksAreKept) {
  for (const UsableItemData* record : *Data().Items.EquipementData) {
    // Things without lists have nothing unknown to show, and of the rest only those up to level 1
    // are looked at.
    if (record->PerksList().empty() || record->Level() > 1) continue;
    const auto found = EffectsOf(*MakeItem(record->ID()));
    // What ends in DamageEffect is left out, so that it can't stand in for a perk that is missing.
    // A rarity of 3 then needs at least two others.
    const auto isUnknown = [](const std::string& perk) { return IsShown(perk) && !perk.ends_with("DamageEffect"); };
    EXPECT_GE(std::ranges::count_if(found, isUnknown), static_cast<int>(record->Rarity()) - 1) << record->ID();
  }
}

// The sum of all damage within nine seconds has to equal the stat exactly, so these weapons may
// carry nothing that adds to it. The item outlives the cleared field, and its stats can still be
// read.
TEST_F(Promises, OfDamageAreKept) {
  for (const char* id : {"Billhook_01", "Revolver_01", "Shotgun_01", "LongRifle_01", "PotLauncher_01"}) {
    const Thing weapon = MakeItem(id);
    const auto harm = [](const Thing& thing) { return Harm(thing, "DamageType"); };
    EXPECT_EQ(Try(harm, weapon), (*weapon->GetGameplayStats())[Stat::Damage]) << id;
  }
}

}  // namespace
}  // namespace Game
