/*
 * Chooses modules and the slots they go into. LoadProps turns the ranges of a population into a
 * list, DrawModules draws a number for each difficulty, and CanSlotBeFilled finds one module at a
 * time until the number is reached or nothing fits. Each success marks a slot as occupied and adds
 * to modulesSpawned, which leaves less for the calls after it. The slots, the modules and the tag
 * quotas have to be in their members before the first draw.
 */
#include <algorithm>
#include <numeric>
#include <stdexcept>

#include "engine/base/random.h"
#include "engine/online/services/reports.h"
#include "engine/scene/game_object.h"
#include "game/core/random/game_random.h"
#include "game/core/sequences/sequence_extensions.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/encounter_difficulty_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/levels/modules/module_spawner_component.h"

// Which module goes where.
namespace Game {

std::vector<ModuleSpawnerComponent::Slot> ModuleSpawnerComponent::GetSlots() const {
  std::vector<Slot> slots;
  if (!Object().Parent()) return slots;
  for (const auto& sibling : Object().Parent()->Children()) {
    if (auto* slot = sibling->Get<ModuleSlotComponent>()) slots.emplace_back(slot);
  }
  return slots;
}

static bool IsFreeFor(const ModuleSpawnerComponent::Slot& slot, const std::string& size) {
  // Sizes are compared as text, and a slot whose object is switched off counts as taken.
  return slot && !slot->IsOccupied && slot->Object().IsActiveSelf() && slot->Size == size;
}

ModuleSlotComponent* ModuleSpawnerComponent::GetEmptySlot(const std::string& size) const {
  std::vector<ModuleSlotComponent*> free;
  for (const Slot& slot : moduleSlots_) {
    // An empty size asks for any free slot: the slot is then compared with its own size, which
    // always matches.
    if (slot && IsFreeFor(slot, size.empty() ? slot->Size : size)) free.push_back(slot.Get());
  }
  return SequenceExtensions::RandomElement(free);
}

bool ModuleSpawnerComponent::HasAvailableSlotSize(const std::string& size) const {
  return std::ranges::any_of(moduleSlots_, [&](const Slot& slot) { return IsFreeFor(slot, size); });
}

std::vector<EncounterTypeData*> ModuleSpawnerComponent::GetModuleData() const {
  using enum EncounterSpawnType;
  std::vector<EncounterTypeData*> modules;
  for (EncounterTypeData* module : MetaData().Encounters.GetModulesTypeData()) {
    const bool isModule = module->Type() == Landmark || module->Type() == Encounter || module->Type() == Filler;
    if (isModule && module->Biome() == biome_) modules.push_back(module);
  }
  return modules;
}

MapDifficultyData* ModuleSpawnerComponent::GetMapDifficultyData(const std::string& name,
                                                                EncounterDifficulty difficulty) {
  for (MapDifficultyData* row : MetaData().Encounters.GetEncounterDifficultyData()) {
    // An empty name fits every row, so the first one of the difficulty is returned.
    if (row->MapDifficulty() == difficulty && (name.empty() || row->Name() == name)) return row;
  }
  return nullptr;
}

NbGeneralDifficulty* ModuleSpawnerComponent::GetNbDifficultyData() {
  // Returns in its first round, so it gives the first row, or null below when the table is empty.
  for (NbGeneralDifficulty* row : MetaData().Encounters.GetEncounterNbDifficultyData()) return row;
  return nullptr;
}

std::vector<EncounterDifficultyProps> ModuleSpawnerComponent::LoadProps(const MinMaxIntList& data) {
  std::vector<EncounterDifficultyProps> props;
  for (const auto& [name, range] : data) {
    const auto difficulty = Engine::ParseEnumeration<EncounterDifficulty>(Engine::ToLower(name));
    if (!difficulty) throw std::invalid_argument(name + " is no difficulty of modules.");
    // A range such as 0 to 0 could never give a module and is left out.
    if (range.Min <= 0 && range.Max <= 0) continue;
    // Difficulties with a minimum go to the front, so they are served before the optional ones
    // take the slots. Inserting there also reverses their order: A 1-2, B 0-3 and C 1-1, read in
    // this order, become C, A, B.
    props.insert(range.Min > 0 ? props.begin() : props.end(), {*difficulty, range.Min, range.Max});
  }
  return props;
}

// Those that prescribed slots have got count against the maximum.
std::vector<ChosenModule> ModuleSpawnerComponent::DrawModules(EncounterSpawnType type, const MinMaxIntList& population,
                                                              int placedAlready) {
  std::vector<ChosenModule> modules;
  int most = 0;
  for (const EncounterDifficultyProps& props : LoadProps(population)) {
    int count = GameRandom::NonDeterministic().Next(props.MinEncounters, props.MaxEncounters + 1);
    most += props.MaxEncounters;
    // most grows with each difficulty. With 1 placed already and a range of 1-2, a count of 2
    // would make 3 against 2 and falls to 1. A next range of 0-3 lifts most to 5, so a count of 3
    // stays. If the subtraction goes below zero, the loop draws nothing.
    if (count + placedAlready > most) count -= placedAlready;
    for (int drawn = 0; drawn < count; ++drawn) {
      const auto chosen = CanSlotBeFilled(type, nullptr, props.Difficulty);
      // Ends this difficulty only; the next may still have modules that fit a free slot.
      if (!chosen) break;
      modules.push_back(*chosen);
    }
    if (type == EncounterSpawnType::Landmark) ReportLandmarks(count);
  }
  return modules;
}

void ModuleSpawnerComponent::ReportLandmarks(int count) const {
  const NbGeneralDifficulty* difficulties = GetNbDifficultyData();
  Engine::EngineAnalytics::CustomEvent("ModuleSpawnerComponent.Init_Modules",
                                       {{"moduleSlots", moduleSlots_.size()},
                                        {"mapDifficultyDataID", mapDifficultyData_->ID()},
                                        {"EncounterDifficulty", ToText(difficulty_)},
                                        {"mapDifficulty.name", mapDifficultyData_->Name()},
                                        {"mapDifficultyData.NbLandmarks", count},
                                        {"mapDifficultyData.NbModule", mapDifficultyData_->NbModule()},
                                        {"mapNBDifficultyData", difficulties ? difficulties->NbDifficulty() : 0}});
}

// More than a question: success occupies the slot and records the module. With a slot given, the
// module must have its size. Without one, any module counts whose size has a free slot, and the
// slot is picked after the draw.
std::optional<ChosenModule> ModuleSpawnerComponent::CanSlotBeFilled(
    EncounterSpawnType type, ModuleSlotComponent* slot, std::optional<EncounterDifficulty> encounterDifficulty) {
  if (slot && !IsFreeFor(slot, slot->Size)) return {};
  std::vector<EncounterTypeData*> candidates = moduleData_;
  std::erase_if(candidates, [&](const EncounterTypeData* module) {
    if (module->Type() != type || (encounterDifficulty && module->Difficulty() != *encounterDifficulty)) return true;
    return slot ? module->Size() != slot->Size : !HasAvailableSlotSize(module->Size());
  });
  // Follows the filter because it spends no quota on an empty list: if no module of this type,
  // difficulty and size is there, the tags stay as they are.
  NarrowByTagQuota(candidates);
  std::erase_if(candidates, [this](const EncounterTypeData* module) { return IsChosen(*module); });
  if (candidates.empty()) return {};

  std::vector<int> weights;
  // The weights keep the order of the candidates, so the index drawn from them fits both lists.
  for (const EncounterTypeData* module : candidates) weights.push_back(module->Weight());
  EncounterTypeData* module = candidates[GetRandomWeightedIndex(weights)];
  // The filter above kept only sizes with a free slot, so one is found here.
  if (!slot) slot = GetEmptySlot(module->Size());
  slot->IsOccupied = true;
  return modulesSpawned.emplace_back(ChosenModule{module, slot});
}

// The quota is spent even when no candidate has the tag; then all stay.
void ModuleSpawnerComponent::NarrowByTagQuota(std::vector<EncounterTypeData*>& candidates) {
  std::vector<std::string> open;
  for (const auto& [tag, quota] : modulesCountTag_) {
    if (quota > 0) open.push_back(tag);
  }
  if (open.empty() || candidates.empty()) return;
  // The tag is drawn by lot among those with quota left, so no tag is served first by its place in
  // the list.
  const std::string tag = SequenceExtensions::RandomElement(open);
  modulesCountTag_.SubstractTag(tag, 1, /*removeIfNone=*/true);
  const auto lacksTag = [&](const EncounterTypeData* module) { return !module->Tags().HasKey(tag); };
  if (!std::ranges::all_of(candidates, lacksTag)) std::erase_if(candidates, lacksTag);
}

bool ModuleSpawnerComponent::IsChosen(const EncounterTypeData& data) const {
  // Compares the address of the row, not its content, so each row is used once while two equal
  // rows count as two.
  return std::ranges::find(modulesSpawned, &data, &ChosenModule::Data) != modulesSpawned.end();
}

size_t ModuleSpawnerComponent::GetRandomWeightedIndex(std::span<const int> weights) {
  int remaining = std::accumulate(weights.begin(), weights.end(), 0);
  size_t index = 0;
  for (; index + 1 < weights.size(); ++index) {
    // Draws anew at each entry out of the weight that is left. With weights 1, 3 and 6 the first
    // draw is out of 10 and the second out of 9; the last entry is taken without a draw, as the
    // loop stops before it. An empty list would give 0 too, which is why the caller returns early
    // without candidates.
    if (Engine::Random::Shared().Range(0, std::max(remaining, 0)) < weights[index]) break;
    remaining -= weights[index];
  }
  return index;
}

}  // namespace Game
