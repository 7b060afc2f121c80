/*
 * Chooses which rows of a population's spawner to place. Rows are first narrowed to the enabled
 * ones that fit the biome and levels. Then either one is picked by weight, or a wanted number is
 * made up of guaranteed rows and a shuffled rest. Nothing is remembered from one draw to the next.
 */
#include "game/items/loot/loot_table_spawner.h"

#include <algorithm>

#include "game/core/sequences/more_sequences.h"
#include "game/items/loot/pick_by_weight.h"

namespace Game {

static std::string TextOrUnknown(const std::string& text) {
  return text.empty() ? "unknow" : text;
}

std::string LootTableSpawner::ID() const {
  // Needs no check for emptiness, since the constructor puts in the first row.
  return TextOrUnknown(rows_.front()->ID());
}
std::string LootTableSpawner::SpawnerID() const {
  return TextOrUnknown(rows_.front()->SpawnerID());
}

std::string LootTableSpawner::GetDebugInfo() const {
  std::string text = "LootTableSpawnerData:";
  for (const LootTableSpawnerData* row : rows_) text += "\n" + row->GetDebugInfo() + "\n";
  return text;
}

std::vector<LootTableSpawnerData*> LootTableSpawner::FittingRows(BiomeType biome, int playerLevel,
                                                                 int encounterLevel) const {
  std::vector<LootTableSpawnerData*> fitting;
  std::ranges::copy_if(rows_, std::back_inserter(fitting), [=](const LootTableSpawnerData* row) {
    return row->Enabled() && (row->Biome() == BiomeType::Any || row->Biome() == biome) &&
           row->MinPlayerLevel() <= playerLevel && playerLevel <= row->MaxPlayerLevel() &&
           row->MinEncounterDifficulty() <= encounterLevel && encounterLevel <= row->MaxEncounterDifficulty();
  });
  return fitting;
}

std::vector<LootTableSpawnerData*> LootTableSpawner::Draw(BiomeType biome, int playerLevel, int encounterLevel,
                                                          int numberOfDraws) const {
  const auto wanted = static_cast<size_t>(std::max(numberOfDraws, 0));
  std::vector<LootTableSpawnerData*> rows = FittingRows(biome, playerLevel, encounterLevel);
  std::vector<LootTableSpawnerData*> drawn;
  for (LootTableSpawnerData* row : rows) {
    // The lower limit wins: a minimum of 3 with a maximum of 2 gives 2 copies. Earlier rows go
    // first, so later ones may find no room.
    const int guaranteed = std::min(row->MinGuaranteed(), row->MaxGuaranteed());
    for (int i = 0; i < guaranteed && drawn.size() < wanted; ++i) drawn.push_back(row);
  }
  FillUp(drawn, wanted, std::move(rows));
  return drawn;
}

// Goes through the rows in an order of chance, round after round. The weights decide where the first round begins.
void LootTableSpawner::FillUp(std::vector<LootTableSpawnerData*>& drawn, size_t wanted,
                              std::vector<LootTableSpawnerData*> rows) {
  MoreSequences::Shuffle(rows);
  int total = 0;
  for (const LootTableSpawnerData* row : rows) total += row->Weight();
  // With shuffled weights 5, 3 and 2 and a start at 6, the first row lowers it to 1, the second is
  // taken as 1 < 3, and then it is negative, so rows are taken in turn.
  int64_t left = GameRandom::NonDeterministic().Next(0, total);  // below 0 from there on
  // The rounds are bounded, so the loop ends even when the rows have reached their maximums; drawn
  // may then stay shorter than wanted.
  for (size_t rounds = wanted - drawn.size(); rounds > 0; --rounds) {
    for (LootTableSpawnerData* row : rows) {
      if (drawn.size() == wanted) return;
      // A maximum of 0 or less sets no limit. Guaranteed copies already in drawn count too.
      const bool mayComeAgain = row->MaxGuaranteed() <= 0 || std::ranges::count(drawn, row) < row->MaxGuaranteed();
      if (left < row->Weight() && mayComeAgain) drawn.push_back(row);
      left -= row->Weight();
    }
  }
}

LootTableSpawnerData* LootTableSpawner::Draw(BiomeType biome, int playerLevel, int encounterLevel) const {
  return PickByWeight(FittingRows(biome, playerLevel, encounterLevel), GameRandom::NonDeterministic());
}

}  // namespace Game
