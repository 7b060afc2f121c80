#pragma once

#include <memory>
#include <string>

#include "engine/base/handle.h"
#include "engine/base/ordered_map.h"
#include "game/core/owned_things.h"
#include "game/core/random/game_random.h"

namespace Game {

// By the MetaID, then the TableID of a row: how many times its meta loot table was opened since the row was forced.
using LootCounters = Engine::OrderedMap<std::string, Engine::OrderedMap<std::string, int>>;

struct GachaKinds;
class LootList;

// For whom a reward is drawn. Outside of encounters the second is -1.
struct RewardLevels {
  int player;
  int encounter;
};

// What drawing rewards asks of the player's profile, and what it leaves there.
class IRewardContext : public virtual Engine::Referable {
 public:
  virtual int EncounterLevel() const = 0;  // of the encounter that is being played; -1 outside of one
  virtual GameRandom& Random() = 0;
  virtual LootCounters& LootTablesGuaranteed() = 0;
  virtual GachaKinds& Gachas() = 0;
  // Answers what found no room.
  virtual Items TryAddItemIntoBackpackAndStash(const LootList& loot) = 0;
};

// That of the profile. Without one, it is an empty player's, which nobody saves.
IRewardContext& RewardContext();
std::unique_ptr<IRewardContext> NewEmptyRewardContext();

// The levels as they are now stand in for a player's below 1 and an encounter's below 0.
RewardLevels LevelsOrDefaults(int playerLevel, int encounterLevel);

}  // namespace Game
