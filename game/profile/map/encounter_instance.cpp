/*
 * Holds what an encounter is between its runs: its identity, its place on the map, its timer and
 * how hard it is. Create ties it to a row and a marker, Reset makes it playable again, and
 * Describe lists what goes into a save. Questions about kind are answered from the row, those
 * about difficulty and rarity from tables looked up by Level. A quest's timer takes precedence
 * over the encounter's own, which is why code here asks Timer() before it reads CooldownTimer.
 */
#include "game/profile/map/encounter_instance.h"

#include <algorithm>

#include "engine/reflect/description.h"
#include "engine/scene/game_object.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/world/encounter_difficulty_data.h"
#include "game/data/tables/effect_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/items/timer_manager.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/map/opened_chest.h"
#include "game/profile/quests/quest_instance.h"

namespace Game {

static const Engine::Described<EncounterInstance> encounterInstanceClass("Game.EncounterInstance");

// The texts are the names under which the values stand in a save, so they must stay as they are,
// even where their spelling differs from the member's. What is not listed, such as QuestInstance,
// Allies or CharacterClasses, has to be set again after loading.
void EncounterInstance::Describe(Engine::ClassDescription<EncounterInstance>& about) {
  using Self = EncounterInstance;
  about.Base<RemoteDataInstanceBase>();
  about.Field<&Self::RegionID>("regionID").Saved();
  about.Field<&Self::EncounterPosition>("encounterPosition").Saved();
  about.Field<&Self::CompletedOn>("CompletedOn").Saved();
  about.Field<&Self::ChiefFelledOn>("ChiefFelledOn").Saved();
  about.Field<&Self::LoadedOn>("LoadedOn").Saved();
  about.Field<&Self::StartedOn>("StartedOn").Saved();
  about.Field<&Self::IsPaid>("IsPaid").Saved();
  about.Field<&Self::Success>("Success").Saved();
  about.Field<&Self::State>("State").Saved();
  about.Field<&Self::CooldownTimer>("CooldownTimer").Saved();
  about.Field<&Self::IsRevealed>("IsRevealed").Saved();
  about.Field<&Self::ID>("ID").Saved();
  about.Field<&Self::EventID>("EventID").Saved();
  about.Field<&Self::Level>("Level").Saved();
  about.Field<&Self::productsSpent>("productsSpent").Saved();
  about.Field<&Self::productsReceived>("productsReceived").Saved();
  about.Field<&Self::BrokenItems>("BrokenItems").Saved();
  about.Field<&Self::EnemiesKilled>("EnemiesKilled").Saved();
  about.Field<&Self::ContainersOpenned>("ContainersOpenned").Saved();
  about.Field<&Self::PlayerPosition>("PlayerPosition").Saved();
  about.Field<&Self::hasDied>("hasDied").Saved();
  about.Field<&Self::Falls>("Falls").Saved();
  about.Field<&Self::OutingsSinceFall>("OutingsSinceFall").Saved();
  // Loading goes through SetMinFps, which keeps the smaller value. A new instance starts at the
  // largest uint32_t, so there the saved value is taken as it is.
  about.Property<&Self::MinFps, &Self::SetMinFps>("MinFps").Saved();
  about.Field<&Self::NameID>("NameID").Saved();
  about.Field<&Self::Completion>("Completion").Saved();
  about.Field<&Self::EnnemyGoalCompletion>("EnnemyGoalCompletion").Saved();
  about.Field<&Self::HarvestableGoalCompletion>("HarvestableGoalCompletion").Saved();
  about.Field<&Self::RarityLootGoalCompletion>("RarityLootGoalCompletion").Saved();
  about.Field<&Self::QuestID>("QuestID").Saved();
  // Stands in older saves. It is read because what follows refers to what lies in these chests, and is kept nowhere.
  using OlderChests = std::optional<std::vector<OpenedChest>>;
  about.Property<[](const Self&) { return OlderChests(); }, [](Self&, const OlderChests&) {}>("OpenedChests").Saved();
}

// The encounter of a live event has something appended to its row's identifier.
OverridableData* EncounterInstance::GetData(const MetaDataManagerComponent& metaData) const {
  // The full identifier is tried first, so a row that has a dash in its own name is still found.
  // Otherwise the part before the first dash counts: "camp-7" leads to "camp".
  if (EncounterData* data = metaData.Encounters.GetEncounter(DataID())) return data;
  return metaData.Encounters.GetEncounter(Engine::Split(DataID(), '-').front());
}

void EncounterInstance::InstanceLoaded(MetaDataManagerComponent& metaData) {
  // Empty entries go before anything else reads the list. OnItemBroken lets none in either.
  std::erase(BrokenItems, nullptr);
  RemoteDataInstance::InstanceLoaded(metaData);
}

// The order matters. The row comes first, because the name, the kind and the expiry are read from
// it. The quest comes before the timer, so that a quest's timer is found and no second one is
// made. The marker comes before the ID, which may replace what the marker has set.
void EncounterInstance::Create(Engine::GameObject* placement, EncounterData& data, const std::string& regionID,
                               bool forceDataID, Quest questInstance) {
  AssignData(&data);
  // A name that is already there is kept, so that a new draw doesn't rename the encounter.
  if (NameID.empty()) NameID = data.DrawName();
  RegionID = data.Position() == "." ? regionID : data.RegionID();
  SetQuestInstance(std::move(questInstance));
  SetUIPlacement(placement);
  // Without a marker there is no position to name it by, so the row's identifier and the server's
  // time are joined. With forceDataID this also replaces the ID that SetUIPlacement has just made
  // from the position.
  if (!placement || forceDataID) {
    ID = Engine::Format("{0}-{1}", data.ID(), PlayerFacts().GetServerTime().time_since_epoch().count());
  }
  State = EncounterState::ready;
  // Adds to what is there: an encounter that was revealed before stays so. Reset, in contrast,
  // works the value out anew.
  IsRevealed |= IsGeneratedAs(EncounterGenerationType::eventEncounter) ||
                IsGeneratedAs(EncounterGenerationType::deathEncounter) || IsOfType(EncounterType::outpost);
  // Timer() takes over the quest's timer first. A timer of its own is made only if there is still
  // none and the row gives a time above 0.
  if (!Timer() && CanExpire()) {
    CooldownTimer = TimerManager::CreateTimer(TimerType::ResetEncounter, data.EncounterTimeExpire());
  }
  ResetChangeStatus();
}

// The row, the quest and the ID stay. If there is a quest, the next call of Timer() brings its
// cooldown back.
void EncounterInstance::Reset() {
  IsRevealed = IsGeneratedAs(EncounterGenerationType::eventEncounter) ||
               IsGeneratedAs(EncounterGenerationType::questEncounter) || IsOfType(EncounterType::outpost);
  State = EncounterState::ready;
  CooldownTimer.reset();
}

// Without a quest nothing changes, so an earlier one isn't lost. QuestID is copied because it is
// saved and the instance is not.
void EncounterInstance::SetQuestInstance(Quest questInstance) {
  if (!questInstance) return;
  QuestInstance = std::move(questInstance);
  QuestID = QuestInstance->QuestID;
  CooldownTimer = QuestInstance->CooldownTimer;
}

std::string EncounterInstance::Name() const {
  return LocalizationManager::Localize(NameID);
}

// Without a marker the old position and ID stay. The ID follows from the position, so a marker at
// the same place gives the same ID again.
void EncounterInstance::SetUIPlacement(Engine::GameObject* placement) {
  if (!placement) return;
  UIPlacement = placement;
  EncounterPosition = placement->Transform.Position();
  ID = Engine::ToText(EncounterPosition);
}

bool EncounterInstance::IsGeneratedAs(EncounterGenerationType generation) const {
  return Data() && Data()->EncounterGeneration() == generation;
}

bool EncounterInstance::IsOfType(EncounterType type) const {
  return Data() && Data()->EncounterType() == type;
}

bool EncounterInstance::AwaitsItsTry() const {
  return State == EncounterState::ready && IsGeneratedAs(EncounterGenerationType::questEncounter);
}

// Copies the quest's cooldown at each call, as it may have changed since the last one. That is why
// this and the methods built on it can't be const.
const std::optional<TimerInstance>& EncounterInstance::Timer() {
  if (QuestInstance) CooldownTimer = QuestInstance->CooldownTimer;
  return CooldownTimer;
}

// Timer() has to be asked first: it refreshes CooldownTimer and makes sure that there is one to
// read.
bool EncounterInstance::IsTimerElapsed(Engine::DateTime serverTime) {
  return Timer() && CooldownTimer->IsElapsed(serverTime);
}

// IsActive() includes the cooldown, so that is taken out again. What remains are the states ready
// and inProgress; a completed encounter doesn't expire.
bool EncounterInstance::IsExpired(Engine::DateTime serverTime) {
  return CanExpire() && IsTimerElapsed(serverTime) && IsActive() && !IsOnCooldown();
}

EncounterDifficulty EncounterInstance::GetDifficulty() const {
  return MetaData().Encounters.GetModuleDifficultyByEncounterLevel(Level);
}

// Positive where the encounter is above the player: level 12 against a player of 10 gives 2,
// against one of 15 it gives -3. Subtracting as double keeps the difference from overflowing an
// int.
const EncounterDeltaLevelConfig& EncounterInstance::GetDeltaDifficulty(int playerLevel) const {
  return MetaData().Encounters.GetEncounterDeltaLevelConfig(
      Engine::ToInteger(static_cast<double>(Level) - playerLevel));
}

std::string EncounterInstance::GetDifficultyColor(int playerLevel) const {
  return GetDeltaDifficulty(playerLevel).Color();
}

Rarity EncounterInstance::GetRarity() const {
  return MetaData().Encounters.GetEncounterRarityByEncounterLevel(Level);
}

// Magenta shows on the map that the table has no row for this rarity.
Engine::Color EncounterInstance::GetRarityColor() const {
  constexpr Engine::Color magenta{1, 0, 1, 1};
  const RarityData* rarity = MetaData().Effects.GetRarityData(GetRarity());
  return rarity ? rarity->encounterComponentColor() : magenta;
}

// A cost in the row goes before the one that follows from the level.
ResourceList EncounterInstance::GetExplorationCost() const {
  if (Data() && Data()->OverrideExploreEntry()) return *Data()->OverrideExploreEntry();
  return MetaData().Encounters.GetExploreCost(Level);
}

// Keeps the list free of duplicates, in the order in which the classes were first added.
void EncounterInstance::AddCharacterClass(EClass eClass) {
  if (std::ranges::count(CharacterClasses, eClass) == 0) CharacterClasses.push_back(eClass);
}

void EncounterInstance::AddCharacterClasses(std::span<const EClass> eClasses) {
  for (const EClass eClass : eClasses) AddCharacterClass(eClass);
}

// Who is already in it is not added twice, and then the listeners hear nothing.
void EncounterInstance::AddFakePlayer(const std::string& id) {
  if (std::ranges::count(FakePlayersIDs, id) > 0) return;
  FakePlayersIDs.push_back(id);
  FakePlayerCountUpdated.Raise(*this);
}

// The identifier is taken by value, since a reference into FakePlayersIDs would change while
// std::erase moves the entries.
void EncounterInstance::RemoveFakePlayer(std::string id) {
  std::erase(FakePlayersIDs, id);
  FakePlayerCountUpdated.Raise(*this);
}

std::string EncounterInstance::GetDebugInfo() const {
  std::string text;
  const auto line = [&](std::string_view label, const auto& value) {
    text += Engine::Format("{0}: {1}\n", label, value);
  };
  // A list without entries leaves out its title as well.
  const auto block = [&](std::string_view title, const auto& values) {
    if (!values.empty()) text += Engine::Format("{0}:\n", title);
    for (const auto& value : values) text += Engine::Format("{0}\n", value);
  };
  line("Name", Name());
  line("NameID", NameID);
  line("EncounterID", EncounterID());
  line("EventID", EventID);
  line("Biome", Biome());
  line("Level", Level);
  line("EncounterGeneration", FromData(&EncounterData::EncounterGeneration));
  line("Rarity", GetRarity());
  line("State", State);
  line("Success", Success);
  line("IsCompleteSequenceReady", IsCompleteSequenceReady);
  line("RegionID", RegionID);
  line("POI", POI());
  line("SceneToLoad", SceneToLoad());
  line("SpawnInside", SpawnInside());
  line("IsCustomLiveEncounter", IsCustomLiveEncounter());
  line("ShellToLoad", ShellToLoad());
  line("EncounterPosition", EncounterPosition);
  line("IsActive", IsActive());
  line("IsCompleted", IsCompleted());
  line("IsUnexplored", IsUnexplored());
  line("CompletedOn", CompletedOn);
  line("LoadedOn", LoadedOn);
  line("StartedOn", StartedOn);
  block("Tags", Tags());
  block("CharacterClasses", CharacterClasses);
  // The cost is a list of pairs, which block can't print, so each pair becomes a text first.
  std::vector<std::string> cost;
  for (const auto& [resource, quantity] : GetExplorationCost()) {
    cost.push_back(Engine::Format("{0} quantity:{1}", resource->ID(), quantity));
  }
  block("ExplorationCost", cost);
  return text;
}

std::string ToText(const EncounterInstance& encounter) {
  return "[EncounterID: " + SLog::P(encounter.EncounterID()) + ", EventID=" + SLog::P(encounter.EventID) +
         ", ID=" + SLog::P(encounter.ID) + "]";
}

}  // namespace Game
