#pragma once

#include <string>

#include "game/core/events/encounter_completion_event_dispatcher.h"

namespace Game {

// Counts what the level of one run holds, and how much of it the players have dealt with. It listens as long as it
// lives.
class EncounterCompletion : public Event::IEncounterCompletionEventHandler {
 public:
  EncounterCompletion() { Event::EncounterCompletionEventDispatcher::Register(*this); }

  // For who comes back to a level where he had met so many enemies. Those who don't turn up again are dead.
  void GoOnAfter(int enemiesMet);
  bool HasGoneOn() const { return hasGoneOn_; }

  int TotalEnemies = 0;
  int TotalHarvestables = 0;
  int TotalContainers = 0;  // without the rare ones
  int TotalRarityContainers = 0;
  int EnemyDead = 0;
  int HarvestableLooted = 0;
  int ContainerLooted = 0;
  int RarityContainerLooted = 0;

  Engine::Event<> OnCompletionChange;  // with each of the three others
  Engine::Event<> OnEnemyKillChange;
  Engine::Event<> OnHarvestableColletedChange;  // plain containers too
  Engine::Event<> OnRarityContainerColletedChange;

  // A goal asks for more than three quarters. Where there is nothing to do, it is met, but earns no star.
  bool IsEnnemiesGoalCompleted() const;
  bool IsHarvestableGoalCompleted() const;
  bool IsRarityLootGoalCompleted() const;
  bool HasEnemies() const { return TotalEnemies > 0; }
  bool IsRidOfEnemies() const { return HasEnemies() && EnemyDead >= TotalEnemies; }
  bool HasHarvestables() const { return TotalHarvestables + TotalContainers > 0; }
  bool HasRarityLoot() const { return TotalRarityContainers > 0; }
  int StarsToEarn() const { return HasEnemies() + HasHarvestables() + HasRarityLoot(); }
  int StarsEarned() const;
  float ComputeCompletion() const;  // the share of all that is done; 0 of nothing

  std::string GetDebugInfo() const;

 private:
  void EncounterCompletionEventHandler_OnEncounterEnemyRegister(EnemyComponent*) override;
  void EncounterCompletionEventHandler_OnEncounterHarvestableRegister(LootComponent*) override { ++TotalHarvestables; }
  void EncounterCompletionEventHandler_OnEncounterContainerRegister(ChestComponent* container) override;
  void EncounterCompletionEventHandler_OnEnemyDead(EnemyComponent*) override;
  void EncounterCompletionEventHandler_OnHarvestableCollected(LootComponent*) override;
  void EncounterCompletionEventHandler_OnContainerCollected(ChestComponent* container) override;
  void Tell(const Engine::Event<>& first, const Engine::Event<>& second);

  bool hasGoneOn_ = false;
  int yetToTurnUp_ = 0;  // of the enemies met before
};

}  // namespace Game
