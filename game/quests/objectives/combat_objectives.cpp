// Objectives that count deaths in a level: of enemies, of trees and rocks, of the player.
#include <algorithm>

#include "engine/base/numbers.h"
#include "engine/reflect/description.h"
#include "game/characters/character/character_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/profile/map/encounter_completion.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/tasks/actor_filters.h"
#include "game/quests/tasks/item_objective.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {
namespace {

// Turns reported deaths into progress on quest objectives. The objectives subscribe to the entity
// event dispatcher in Listen, and their OnDead handlers check the victim, the killing weapon and
// sometimes the level before they call Count. Kill objectives share one handler in their base
// class, which leaves the last word on the victim to a virtual method; the other objectives have
// handlers of their own. The filters are graph parameters that are read afresh at every death. An
// empty text filter lets every value through, which is the rule kept by the helper here.
bool IsAnyOr(const Engine::GraphParameter<std::string>& wanted, const std::string& value) {
  return wanted.Get().empty() || wanted.Get() == value;
}

// Who kills whom with what.
class KillObjective : public RequirementDialogue, public Event::IEntityEventHandler {
 public:
  static void Describe(Engine::ClassDescription<KillObjective>& about) {
    about.Base<RequirementDialogue>()
        .Field<&KillObjective::WeaponSubCategoryID>("WeaponSubCategoryID")
        .Field<&KillObjective::WeaponGroup>("WeaponGroup")
        .Field<&KillObjective::WeaponClass>("WeaponClass")
        .Field<&KillObjective::WeaponRarity>("WeaponRarity")
        .Field<&KillObjective::KillByTargetClass>("KillByTargetClass")
        .Field<&KillObjective::OnlyByLocalPlayer>("OnlyByLocalPlayer")
        .Field<&KillObjective::TargetClassToKill>("TargetClassToKill")
        .Field<&KillObjective::QuantityRequired>("QuantityRequired");
  }

 protected:
  // A subclass that overrides this must call it as well, or no death reaches the handler below.
  void Listen() override { ListenTo<Event::EntityEventDispatcher>(*this); }
  // The handler asks this last, when the victim's class, the weapon and the killer have already
  // passed. The base takes everyone, so a subclass overrides it only to be stricter.
  virtual bool IsWantedVictim(const EntityBaseComponent&) const { return true; }

  Engine::GraphParameter<std::string> WeaponSubCategoryID, WeaponGroup, WeaponClass, WeaponRarity;
  Engine::GraphParameter<int> QuantityRequired = 1;

 private:
  // It is final, so subclasses can vary the outcome only through IsWantedVictim. One death adds
  // one Count at the most.
  void EntityEventHandler_OnDead(const DamageReceivedEventArgs& death) final {
    const auto* victim = Victim(death) ? Victim(death)->Get<EntityBaseComponent>() : nullptr;
    const WeaponComponent* weapon = KillingWeapon(death);
    // A death without a killing weapon never counts, even if no weapon filter is set. The null
    // test has to stand before WeaponData() is called.
    if (!IsAmong(victim, TargetClassToKill.Get()) || !weapon || !IsWantedWeapon(weapon->WeaponData())) return;
    // The killer is whoever the weapon belongs to, so OnlyByLocalPlayer narrows the killer here
    // and not the victim.
    if (IsAmong(weapon->Entity(), KillByTargetClass.Get(), OnlyByLocalPlayer.Get()) && IsWantedVictim(*victim)) Count();
  }

  // All four filters must hold together: with WeaponClass set and the rest empty, only the class
  // decides. If no rarity is wanted, value_or puts in the weapon's own, which is then compared
  // with itself and always fits.
  bool IsWantedWeapon(const WeaponData* weapon) const {
    return weapon && IsAnyOr(WeaponSubCategoryID, IDOf(weapon->SubCategory())) &&
           IsAnyOr(WeaponGroup, weapon->Group()) && IsAnyOr(WeaponClass, weapon->Class()) &&
           WantedRarity().value_or(weapon->Rarity()) == weapon->Rarity();
  }
  // By its number or its exact name. Any other text asks for none.
  std::optional<Rarity> WantedRarity() const {
    const std::string text = WeaponRarity.Get();
    // The number is cast without a range check, so "2" fits weapons whose Rarity has the value 2,
    // and a number that no weapon has fits none.
    if (const auto number = Engine::Parse<int>(text)) return static_cast<Rarity>(*number);
    const auto named = Engine::ParseEnumeration<Rarity>(text);
    // The name is turned back into text and compared, so a spelling that the parser accepts but
    // ToText wouldn't write yields nullopt. The rarity filter is then off; it doesn't refuse every
    // weapon.
    return named && ToText(*named) == text ? named : std::nullopt;
  }

  // The first is tested against the owner of the weapon, the second against the victim.
  Engine::GraphParameter<TargetClass> KillByTargetClass = playerAndAllies, TargetClassToKill = TargetClass::Enemy;
  Engine::GraphParameter<bool> OnlyByLocalPlayer = false;
};

// Narrows the kills to certain enemies or to one encounter, and can also be fulfilled by a level
// that has no enemies left.
class QuestObjectiveEnemyKilled final : public KillObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveEnemyKilled>& about) {
    about.Base<KillObjective>()
        .Field<&QuestObjectiveEnemyKilled::EnemyID>("EnemyID")
        .Field<&QuestObjectiveEnemyKilled::EnemySubCategoryID>("EnemySubCategoryID")
        .Field<&QuestObjectiveEnemyKilled::EnemyCategoryID>("EnemyCategoryID")
        .Field<&QuestObjectiveEnemyKilled::EncounterID>("EncounterID")
        .Field<&QuestObjectiveEnemyKilled::CheckIfNoneIsLeft>("CheckIfNoneIsLeft");
  }

  // Tells whether an object is one of the enemies asked for, without regard to weapon or killer.
  // An objective that names no enemy seeks nobody, although it counts every victim of the right
  // class.
  bool Seeks(const Engine::GameObject& object) const override {
    const auto* enemy = object.Get<CharacterComponent>();
    return enemy && IsListening() && IsChoosy() && IsWantedVictim(*enemy);
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    const auto key = [](const char* prefix, const Engine::GraphParameter<std::string>& name, const char* suffix) {
      // An unset filter gives an empty text instead of a bare prefix or suffix: WeaponClass
      // "Heavy" becomes "Class_Heavy", an empty one becomes "".
      return name.Get().empty() ? "" : prefix + name.Get() + suffix;
    };
    record.ObjectiveType = EObjectiveType::EnemyKilled;
    record.AmountRequired = QuantityRequired.Get();
    // The place of an entry tells what it is, so unset filters keep theirs as empty texts.
    // WeaponGroup, for one, is the fourth entry whether or not the subcategory before it is set.
    record.ObjectiveKeyWordID = {EncounterKeyword(EncounterID.Get(), Quest()),
                                 Engine::ToText(QuantityRequired.Get()),
                                 key("", WeaponSubCategoryID, "_Name"),
                                 key("", WeaponGroup, "_Name"),
                                 key("Class_", WeaponClass, ""),
                                 key("RarityTier_", WeaponRarity, ""),
                                 key("", EnemyCategoryID, "_Name"),
                                 key("", EnemySubCategoryID, "_Name")};
  }
  void Listen() override {
    KillObjective::Listen();
    const auto level = CheckIfNoneIsLeft.Get() ? LevelBeingPlayed() : nullptr;
    // Subscribes only if an encounter is being played when listening begins. The callback looks
    // the level up again and doesn't hold on to this one.
    if (level) ListenTo(level->OnEnemyKillChange, [this] { CountWhatIsThere(); });
  }
  // Who has felled them all before he is asked to has done it.
  void CountWhatIsThere() override {
    const auto level = CheckIfNoneIsLeft.Get() ? LevelBeingPlayed() : nullptr;
    // Asks for the whole amount at once. If 10 kills are required and the level held only 6
    // enemies, the death that empties it passes 10 to CountUpTo, so the objective doesn't wait for
    // enemies that aren't there.
    if (level && level->IsRidOfEnemies()) CountUpTo(QuantityRequired.Get());
  }
  // Null outside an encounter, so callers must test the result. CurrentEncounter() is dereferenced
  // only after HasEncounter() has agreed.
  static std::shared_ptr<EncounterCompletion> LevelBeingPlayed() {
    return Profile().Outing.HasEncounter() ? Profile().Outing.CurrentEncounter()->EncounterCompletion : nullptr;
  }
  bool IsWantedVictim(const EntityBaseComponent& victim) const override {
    // The encounter is checked before the shortcut below, so it also binds an objective that names
    // no enemy.
    if (!IsInEncounterOrNone(EncounterID.Get())) return false;
    if (!IsChoosy()) return true;
    // Once an enemy filter is set, a victim that isn't a character or has no data is refused,
    // since there is nothing to compare.
    const auto* character = dynamic_cast<const CharacterComponent*>(&victim);
    const CharacterData* enemy = character ? character->Data() : nullptr;
    return enemy && IsAnyOr(EnemyCategoryID, IDOf(enemy->Category())) &&
           IsAnyOr(EnemySubCategoryID, IDOf(enemy->SubCategory())) && IsAnyOr(EnemyID, enemy->ID());
  }

  // EncounterID is left out on purpose of the test: an objective with only that set still takes
  // any victim there, and Seeks points at none.
  bool IsChoosy() const {
    return !EnemyCategoryID.Get().empty() || !EnemySubCategoryID.Get().empty() || !EnemyID.Get().empty();
  }

  Engine::GraphParameter<std::string> EnemyID, EnemySubCategoryID, EnemyCategoryID, EncounterID;
  Engine::GraphParameter<bool> CheckIfNoneIsLeft = false;
};

// Adds no test of the victim, so any death of the target class counts, in whatever encounter, if
// weapon and killer fit.
class QuestObjectiveWeaponKills final : public KillObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveWeaponKills>& about) { about.Base<KillObjective>(); }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::WeaponKills;
    record.AmountRequired = QuantityRequired.Get();
    record.ObjectiveKeyWordID = {Engine::ToText(QuantityRequired.Get()), WeaponSubCategoryID.Get() + "_Name",
                                 WeaponGroup.Get() + "_Name", "Class_" + WeaponClass.Get(),
                                 "RarityTier_" + WeaponRarity.Get()};
  }
};

// Targets that a weapon or a tool has brought down. All its identifiers are compared with the target's one.
// Waiting: for graph authors.
class QuestObjectiveLootActionItem final : public ItemObjective, public Event::IEntityEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveLootActionItem>& about) {
    about.Base<ItemObjective>()
        .Field<&QuestObjectiveLootActionItem::EncounterID>("EncounterID")
        .Field<&QuestObjectiveLootActionItem::LootedByTargetClass>("LootedByTargetClass")
        .Field<&QuestObjectiveLootActionItem::OnlyByLocalPlayer>("OnlyByLocalPlayer")
        .Field<&QuestObjectiveLootActionItem::LootActionNumberRequired>("LootActionNumberRequired");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    WriteItemObjective(record, EObjectiveType::ItemLooted);
    // Set after WriteItemObjective, so this amount is the one that stands.
    record.AmountRequired = LootActionNumberRequired.Get();
    // Going in at the front, the encounter moves the item's keywords back by one place.
    record.ObjectiveKeyWordID.insert(record.ObjectiveKeyWordID.begin(), EncounterKeyword(EncounterID.Get(), Quest()));
  }
  void Listen() override { ListenTo<Event::EntityEventDispatcher>(*this); }
  void EntityEventHandler_OnDead(const DamageReceivedEventArgs& death) override {
    const WeaponComponent* weapon = KillingWeapon(death);
    if (!weapon || !IsAmong(weapon->Entity(), LootedByTargetClass.Get(), OnlyByLocalPlayer.Get())) return;
    const auto* target = Victim(death) ? Victim(death)->Get<TargetableComponent>() : nullptr;
    if (!target || !IsInEncounterOrNone(EncounterID.Get())) return;
    // One ID is held against all three filters, so two filters with different texts can never both
    // fit.
    if (IsAnyOr(ItemCategoryID, target->ID) && IsAnyOr(ItemSubCategoryID, target->ID) && IsAnyOr(ItemID, target->ID)) {
      Count();
    }
  }

  Engine::GraphParameter<std::string> EncounterID;
  Engine::GraphParameter<TargetClass> LootedByTargetClass = playerAndAllies;
  Engine::GraphParameter<bool> OnlyByLocalPlayer = false;
  Engine::GraphParameter<int> LootActionNumberRequired = 1;
};

// Counts the deaths of a target class whatever caused them: neither weapon nor encounter is looked
// at.
class QuestObjectiveDeathAmount final : public RequirementDialogue, public Event::IEntityEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveDeathAmount>& about) {
    about.Base<RequirementDialogue>()
        .Field<&QuestObjectiveDeathAmount::DeathsRequired>("DeathsRequired")
        .Field<&QuestObjectiveDeathAmount::DeathOfTargetClass>("DeathOfTargetClass")
        .Field<&QuestObjectiveDeathAmount::OnlyByLocalPlayer>("OnlyByLocalPlayer");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::DeathAmount;
    record.AmountRequired = DeathsRequired.Get();
  }
  void Listen() override { ListenTo<Event::EntityEventDispatcher>(*this); }
  void EntityEventHandler_OnDead(const DamageReceivedEventArgs& death) override {
    const auto* victim = Victim(death) ? Victim(death)->Get<EntityBaseComponent>() : nullptr;
    // OnlyByLocalPlayer applies to the one who died here, whereas in the other objectives it
    // applies to the killer.
    if (IsAmong(victim, DeathOfTargetClass.Get(), OnlyByLocalPlayer.Get())) Count();
  }

  Engine::GraphParameter<int> DeathsRequired = 0;
  Engine::GraphParameter<TargetClass> DeathOfTargetClass = TargetClass::Player;
  Engine::GraphParameter<bool> OnlyByLocalPlayer = false;
};

// Constants in one file are built from top to bottom, so KillObjective comes before the two
// classes that name it as their base.
const Engine::Described<KillObjective> killObjectiveClass("Game.KillObjective");
const Engine::Described<QuestObjectiveEnemyKilled> enemyKilledClass("Game.QuestObjectiveEnemyKilled");
const Engine::Described<QuestObjectiveWeaponKills> weaponKillsClass("Game.QuestObjectiveWeaponKills");
const Engine::Described<QuestObjectiveLootActionItem> lootActionItemClass("Game.QuestObjectiveLootActionItem");
const Engine::Described<QuestObjectiveDeathAmount> deathAmountClass("Game.QuestObjectiveDeathAmount");

}  // namespace
}  // namespace Game
