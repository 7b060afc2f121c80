/*
 * Turns the state of the game into a map of named texts, and lets scripts wait on them. Small
 * functions each add one group of facts; PresentFacts joins all groups, and LastingFacts only
 * belongings and progress, so that two moments can be compared for gain. A fact without a value is
 * left out of the map, and absentFacts says how a condition reads it. A Condition either compares
 * one fact with a value, or asks whether a target shows on the screen.
 */
#include "app/script/facts.h"

#include <algorithm>
#include <cmath>

#include "app/script/targets.h"
#include "engine/base/text.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/characters/bosses/boss_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/usable_item_instance.h"
#include "game/loading/scene_changer.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_resources.h"
#include "game/tutorial/guide/ways.h"
#include "game/ui/hub/ui_manager.h"

namespace App {
namespace {

using Game::Profile;

constexpr std::string_view relations[] = {"=", "!=", "<", "<=", ">", ">="};

// What a fact is while the game has nothing to say of it. A name that ends in a colon stands for many.
const Facts absentFacts = {{"place", "title"}, {"menu", "none"},    {"encounter", "none"}, {"health", "0"},
                           {"enemies", "0"},   {"attackers", "0"},  {"boss", "0"},         {"name", "none"},
                           {"level", "0"},     {"experience", "0"}, {"objective", "none"}, {"item:", "0"},
                           {"equipped:", "0"}, {"inbox:", "0"},     {"building:", "0"},    {"quest:", "Unavailable"},
                           {"played", "0"},    {"clock", "0"}};

// Cuts a name after its colon to find its kind: "item:wood" is looked up as "item:" and gives "0".
// A plain "item" isn't known and throws, which also catches misspelt names.
const std::string& WhenAbsent(const std::string& name) {
  const size_t colon = name.find(':');
  const auto kind = absentFacts.find(colon == std::string::npos ? name : name.substr(0, colon + 1));
  if (kind == absentFacts.end()) throw std::invalid_argument(Engine::Format("There is no fact {0}.", name));
  return kind->second;
}

// Loading is asked first, so that the other questions are put only to a scene that is there. With
// neither a home nor a main character, it is the title.
std::string Place() {
  if (Game::SceneChanger().IsLoading()) return "loading";
  if (Game::SceneChanger().IsHomebaseLoaded()) return Profile().Map.IsInWorldMap ? "map" : "base";
  return Game::FindMainCharacter() ? "level" : "title";
}

// The second runs on when time is skipped.
void AddTimes(Facts& facts) {
  facts["played"] = Engine::Format("{0:0}", Engine::Time::UnscaledNow());
  facts["clock"] = Engine::Format("{0:0}", Game::ServerClock::GetServerTimestamp() / 1000);
}

void AddSurroundings(Facts& facts) {
  facts["place"] = Place();
  if (Game::FindHub() && Game::Menus().Top()) facts["menu"] = Game::Menus().Top()->MenuName;
  if (Game::Ways::IsInLevel()) facts["encounter"] = Profile().Outing.EncounterID();
  const Game::CharacterComponent* player = Game::FindMainCharacter();
  // Rounded up, so that the last 0.3 of his health reads as 1 and not as 0, which would look like
  // death.
  if (player && player->Health()) facts["health"] = Engine::Format("{0:0}", std::ceil(player->Health()->Current()));
}

void AddEnemies(Facts& facts) {
  std::vector<Game::EnemyComponent*> enemies = Engine::Scenes::FindAll<Game::EnemyComponent>();
  // The dead are taken out first, so that none of them counts as an enemy, an attacker or the
  // boss.
  std::erase_if(enemies, [](const Game::EnemyComponent* enemy) { return enemy->IsDead(); });
  facts["enemies"] = Engine::ToText(enemies.size());
  for (const Game::EnemyComponent* enemy : enemies) {
    if (!enemy->Object().Get<Game::BossComponent>()) continue;
    facts["boss"] = Engine::Format("{0:0}", std::ceil(enemy->Health()->Current()));
  }
  facts["attackers"] = Engine::ToText(std::ranges::count(enemies, true, &Game::EnemyComponent::HasAggro));
}

void AddBelongings(Facts& facts) {
  std::map<std::string, int> counts;
  for (const auto& [currency, amount] : Profile().Resources.Currencies) counts["item:" + currency->ID()] += amount;
  for (const auto& item : Profile().Equipment.GetNonEquippedItems()) counts["item:" + item->ID()] += item->Quantity();
  for (const auto& item : Profile().Equipment.GetEquippedItems()) {
    // What he wears counts twice, under two names: with one sword in hand and one in the bag,
    // "item:" gives 2 and "equipped:" 1. Putting it on or off thus leaves the first number as it
    // is.
    for (const char* kind : {"item:", "equipped:"}) counts[kind + item->ID()] += item->Quantity();
  }
  for (const auto& item : Profile().Inbox.InboxInventoryMessages) counts["inbox:" + item->ID()] += item->Quantity();
  for (const auto& building : Profile().Homebase.Buildings) {
    int& level = counts["building:" + Game::IDOf(building->SubCategory())];
    // Levels aren't added up: two buildings of one kind, at levels 2 and 3, give 3.
    level = std::max(level, building->Level());
  }
  for (const auto& [name, count] : counts) {
    // Something used up leaves no trace, just as if he had never had it, so that both read as "0"
    // and compare as equal.
    if (count != 0) facts[name] = Engine::ToText(count);
  }
}

// What nobody can make has its price by its rarity.
double WorthOf(const Game::UsableItemInstance& item) {
  const Game::UsableItemData* record = item.Data();
  if (!record) return 0;
  // Materials are worth their own price for each piece; level and wear play no part.
  if (const auto* material = dynamic_cast<const Game::ResourceData*>(record)) {
    return static_cast<double>(material->HCValue()) * item.Quantity();
  }
  constexpr int gemsForARarity = 10;
  // The highest of three prices counts, and it is at least 1. A thing without an instant cost and
  // with rarity 3 gives 10 * 2 = 20; at level 2, if it can't break, a single one is worth 40.
  const int made = std::max({1, record->InstantCost(), gemsForARarity * (static_cast<int>(record->Rarity()) - 1)});
  const double sound = item.IsBreakable() ? item.RemainingDurabilityInPurcent() : 1;
  return made * std::max(1, item.Level()) * sound * item.Quantity();
}

void AddProgress(Facts& facts) {
  if (!Profile().Identity.PlayerName().empty()) facts["name"] = Profile().Identity.PlayerName();
  facts["level"] = Engine::ToText(Profile().Experience.PlayerLevel());
  facts["experience"] = Engine::ToText(Profile().Experience.TotalXPGained());
  for (const auto& quest : Profile().Quests.Grimoire) {
    if (!quest->IsUnavailable()) facts["quest:" + quest->QuestID] = Engine::ToText(quest->State);
    // If several tracked quests have an objective, the last one in the book is kept.
    if (quest->IsTracked() && quest->Objective()) facts["objective"] = quest->Objective()->ObjectiveID;
  }
}

// Enemies are searched for in all scenes, which is too slow for every frame of a wait for something else.
Facts CollectFacts(bool withEnemies) {
  Facts facts;
  // Without a profile there is nothing to read, and the empty map makes each fact read as absent.
  if (!Profile().IsLoaded) return facts;
  AddTimes(facts);
  AddSurroundings(facts);
  AddBelongings(facts);
  AddProgress(facts);
  if (withEnemies) AddEnemies(facts);
  return facts;
}

}  // namespace

// Counts only what the equipment holds, worn or not. Currencies, the inbox and buildings add
// nothing, so gathering them doesn't show in this number.
double WorthOfBelongings() {
  double worth = 0;
  for (const auto& item : Profile().Equipment.GetNonEquippedItems()) worth += WorthOf(*item);
  for (const auto& item : Profile().Equipment.GetEquippedItems()) worth += WorthOf(*item);
  return worth;
}

Facts PresentFacts() {
  return CollectFacts(/*withEnemies=*/true);
}

// Leaves out times, places, health and enemies, which change even when he gets nowhere and would
// make each comparison look like a gain.
Facts LastingFacts() {
  Facts facts;
  if (!Profile().IsLoaded) return facts;
  AddBelongings(facts);
  AddProgress(facts);
  return facts;
}

Condition::Condition(std::string subject, std::string relation, std::string value)
    : subject_(std::move(subject)), relation_(std::move(relation)), value_(std::move(value)) {
  // Called only for its exception: an unknown fact fails at once instead of after a long wait.
  // Without a relation, the subject is a target on the screen and not a fact, so it isn't checked.
  if (!relation_.empty()) WhenAbsent(subject_);
}

Condition Condition::TakeFrom(std::span<const std::string>& words) {
  // Three words belong to a comparison, otherwise one is a target. "item:wood >= 5 60" takes three
  // and leaves "60"; "ShopButton 60" takes one and leaves the same. At least one word has to be
  // there.
  const bool compares = words.size() >= 3 && std::ranges::count(relations, words[1]) > 0;
  const Condition condition(words[0], compares ? words[1] : "", compares ? words[2] : "");
  words = words.subspan(compares ? 3 : 1);
  return condition;
}

Condition Condition::QuestIsCompleted(const std::string& questID) {
  // Written with the same ToText as in AddProgress, since the two are compared as text.
  return {"quest:" + questID, "=", Engine::ToText(Game::EQuestState::Completed)};
}

std::string Condition::PresentValue() const {
  const Facts facts = CollectFacts(subject_ == "enemies" || subject_ == "attackers");
  return facts.contains(subject_) ? facts.at(subject_) : WhenAbsent(subject_);
}

bool Condition::Holds() const {
  if (relation_.empty()) return Targets::IsShown(subject_);
  const std::string present = PresentValue();
  // Compared as text, so that names work as well as numbers; but "5" and "5.0" are different here.
  if (relation_ == "=" || relation_ == "!=") return (present == value_) == (relation_ == "=");
  const auto left = Engine::Parse<double>(present), right = Engine::Parse<double>(value_);
  if (!left || !right) throw std::invalid_argument("Only numbers are less or more.");
  // Equal numbers satisfy the relations that end in "=", and otherwise the first sign decides: 3
  // against 5 holds for "<" and "<=", 3 against 3 for "<=" and ">=".
  return *left == *right ? relation_.ends_with('=') : relation_.starts_with(*left < *right ? '<' : '>');
}

std::string Condition::HowItIs() const {
  return relation_.empty() ? subject_ + " doesn't show." : Engine::Format("{0} is {1}.", subject_, PresentValue());
}

}  // namespace App
