/*
 * Turns what happens during a run into counters, and the counters into goals, stars and a share.
 * The register handlers raise the totals, the handlers for deaths and collected things raise what
 * is done and then tell the listeners. Goals, stars and share are worked out from the counters at
 * the moment of asking, so there is no second state to keep in step.
 */
#include "game/profile/map/encounter_completion.h"

#include "engine/base/text.h"
#include "game/profile/map/level_actors.h"

namespace Game {

static float ShareOf(int done, int total) {
  return total == 0 ? 0 : static_cast<float>(done) / static_cast<float>(total);
}

// The bound itself is not enough: 3 of 4 make exactly 0.75 and miss the goal, 4 of 5 make 0.8 and
// meet it. An empty total must be asked for first, as its share is 0.
static bool IsGoalMet(int done, int total) {
  return total == 0 || ShareOf(done, total) > 0.75f;
}

bool EncounterCompletion::IsEnnemiesGoalCompleted() const {
  return IsGoalMet(EnemyDead, TotalEnemies);
}

bool EncounterCompletion::IsHarvestableGoalCompleted() const {
  return IsGoalMet(HarvestableLooted + ContainerLooted, TotalHarvestables + TotalContainers);
}

bool EncounterCompletion::IsRarityLootGoalCompleted() const {
  return IsGoalMet(RarityContainerLooted, TotalRarityContainers);
}

// With 4 of 5 enemies dead, no harvestables and 1 of 2 rare containers looted, this is 1 + 0 + 0 =
// 1.
int EncounterCompletion::StarsEarned() const {
  return (HasEnemies() && IsEnnemiesGoalCompleted()) + (HasHarvestables() && IsHarvestableGoalCompleted()) +
         (HasRarityLoot() && IsRarityLootGoalCompleted());
}

float EncounterCompletion::ComputeCompletion() const {
  return ShareOf(EnemyDead + HarvestableLooted + ContainerLooted + RarityContainerLooted,
                 TotalEnemies + TotalHarvestables + TotalContainers + TotalRarityContainers);
}

std::string EncounterCompletion::GetDebugInfo() const {
  return Engine::Format("Completion (in %): {0:F0}\n", ComputeCompletion() * 100) +
         Engine::Format("Enemy dead: {0}/{1}\n", EnemyDead, TotalEnemies) +
         Engine::Format("Harvestable Looted: {0}/{1}\n", HarvestableLooted, TotalHarvestables) +
         Engine::Format("Container Looted: {0}/{1}\n", ContainerLooted, TotalContainers) +
         Engine::Format("Rarity Container Looted: {0}/{1}", RarityContainerLooted, TotalRarityContainers);
}

// Must come before the enemies register, since it overwrites the totals. After GoOnAfter(5) there
// are 5 of 5 dead. If 2 register again, 3 of 5 remain dead, and a sixth to register would raise
// the total to 6.
void EncounterCompletion::GoOnAfter(int enemiesMet) {
  TotalEnemies = EnemyDead = yetToTurnUp_ = enemiesMet;
  hasGoneOn_ = enemiesMet > 0;
}

void EncounterCompletion::EncounterCompletionEventHandler_OnEncounterEnemyRegister(EnemyComponent*) {
  if (yetToTurnUp_ == 0) return (void)++TotalEnemies;
  --yetToTurnUp_;
  --EnemyDead;
}

// OnContainerCollected puts the same question to LevelActors, so that a container is counted as
// looted in the kind in which it was registered.
void EncounterCompletion::EncounterCompletionEventHandler_OnEncounterContainerRegister(ChestComponent* container) {
  ++(LevelActors().IsRarityContainer(container) ? TotalRarityContainers : TotalContainers);
}

void EncounterCompletion::EncounterCompletionEventHandler_OnEnemyDead(EnemyComponent*) {
  ++EnemyDead;
  Tell(OnCompletionChange, OnEnemyKillChange);
}

void EncounterCompletion::EncounterCompletionEventHandler_OnHarvestableCollected(LootComponent*) {
  ++HarvestableLooted;
  Tell(OnCompletionChange, OnHarvestableColletedChange);
}

void EncounterCompletion::EncounterCompletionEventHandler_OnContainerCollected(ChestComponent* container) {
  const bool isRare = LevelActors().IsRarityContainer(container);
  ++(isRare ? RarityContainerLooted : ContainerLooted);
  Tell(isRare ? OnRarityContainerColletedChange : OnHarvestableColletedChange, OnCompletionChange);
}

// A listener of the first may end the run, and these counters with it.
void EncounterCompletion::Tell(const Engine::Event<>& first, const Engine::Event<>& second) {
  // The second event is a member of this object too, so it may be touched only while the object
  // still lives.
  const Engine::LifeWatch life(this);
  first.Raise();
  if (life.IsAlive()) second.Raise();
}

}  // namespace Game
