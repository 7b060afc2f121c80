/*
 * Answers what draws ask from plain fields that a test sets beforehand, and keeps its counters,
 * kinds and random source from one draw to the next.
 */
#pragma once

#include "engine/scene/component.h"
#include "game/core/owned_things.h"
#include "game/data/player_facts.h"
#include "game/items/gacha/gacha_kinds.h"
#include "game/items/loot/reward_context.h"

namespace Game {

// What draws ask of the player's profile, as a test wants it.
class PlayerStandIn : public Engine::Component, public IPlayerFacts, public IRewardContext {
 public:
  int Headquarters = 1;
  int Encounter = -1;
  LootCounters Counters;
  GachaKinds Kinds;
  LootList Received;

  int HQLevel() const override { return Headquarters; }
  int EncounterLevel() const override { return Encounter; }
  GameRandom& Random() override { return random_; }
  LootCounters& LootTablesGuaranteed() override { return Counters; }
  GachaKinds& Gachas() override { return Kinds; }
  // Calls add up in Received, and the answer is empty whatever comes in.
  Items TryAddItemIntoBackpackAndStash(const LootList& loot) override {
    Received.AddItems(loot);
    return {};
  }

 private:
  GameRandom random_;
};

}  // namespace Game
