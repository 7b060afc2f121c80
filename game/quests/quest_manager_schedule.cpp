/*
 * Decides when quests come back, run out or are drawn anew. OnFrame counts down an interval and
 * then launches the checks for cooldown, expiry, the two pools and the endless quests. The daily
 * and weekly pools share one path, described by a QuestPool: CheckForPool ends a round whose timer
 * has run out, and CreatePool draws candidates, records their nodes in started_ and gives them the
 * pool's timer. That timer lives in the profile, so InitializePool can hand it to the active
 * quests again. Endless quests have no timer, and are refilled whenever places are free.
 */
#include <algorithm>
#include <limits>

#include "engine/scene/frame_loop.h"
#include "game/core/async/more_async.h"
#include "game/core/sequences/more_sequences.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/quest_tables.h"
#include "game/loading/scene_changer.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/quests/requirement_instance.h"
#include "game/quests/quest_manager.h"
#include "game/quests/quest_node.h"
#include "game/quests/requirement_checks.h"

namespace Game {

// Quests that are drawn by lot, and all expire together.
struct QuestPool {
  // Pointers to members, so that one piece of code serves both pools and the profile is looked up
  // anew at each call.
  bool (QuestInstance::*Holds)() const;
  int (QuestTables::*Size)() const;
  std::optional<TimerInstance> SavedQuests::* SavedTimer;
  int Seconds;  // from the first draw on

  // This is the saved timer itself, so a reset or emplace through it changes the profile.
  std::optional<TimerInstance>& Timer() const { return Profile().Quests.*SavedTimer; }
  // Without a timer a pool is not over. CheckForPool deals with that case first.
  bool IsOver() const { return Timer() && Timer()->IsElapsed(ServerClock::GetServerTime()); }
};

namespace {

constexpr int secondsOfADay = 24 * 60 * 60;
constexpr QuestPool dailyPool{&QuestInstance::IsDaily, &QuestTables::GetNbrOfDailyPool, &SavedQuests::DailyPoolTimer,
                              secondsOfADay};
constexpr QuestPool weeklyPool{&QuestInstance::IsWeekly, &QuestTables::GetNbrOfWeeklPool, &SavedQuests::WeeklyPoolTimer,
                               7 * secondsOfADay};

using QuestTest = bool (QuestInstance::*)() const;

// Filters a copy of the grimoire, so callers can change or await quests while they walk the
// result. Invalid quests drop out before either test is called on them.
QuestManager::QuestList QuestsThat(QuestTest areOfKind, QuestTest areInState) {
  QuestManager::QuestList quests = Profile().Quests.Grimoire;
  std::erase_if(quests, [&](const auto& quest) {
    return quest->IsInvalid() || !std::invoke(areOfKind, quest) || !std::invoke(areInState, quest);
  });
  return quests;
}

// Can be negative: with a size of 3 and 4 active quests it gives -1, which both callers treat as
// no place.
int FreePlaces(QuestTest ofKind, int size) {
  return size - static_cast<int>(QuestsThat(ofKind, &QuestInstance::IsActive).size());
}

QuestManager::QuestList ShuffledCandidates(QuestTest ofKind) {
  QuestManager::QuestList candidates = QuestsThat(ofKind, &QuestInstance::IsReadyToStart);
  MoreSequences::Shuffle(candidates);
  return candidates;
}

// Needs a timer that has run out and a requirement that waits for it. A quest without a
// QuestTimerElapsed requirement is left alone by the cooldown check, whatever its timer says.
bool HasCooledDown(const QuestInstance& quest) {
  return quest.CooldownTimer && !quest.IsInCooldown() &&
         std::ranges::any_of(quest.Requirements(), [](const auto& requirement) {
           return requirement->Data() && requirement->Data()->RequirementType() == EObjectiveType::QuestTimerElapsed;
         });
}

}  // namespace

// Nothing expires while he is in a place, or before its quest has heard on his return how he has fared.
void QuestManager::OnFrame() {
  if (!isInitialized_ || !isReady_) return;
  // Refills the countdown on every such frame, so a whole interval passes after the return before
  // anything is checked.
  if (Profile().Outing.HasEncounter() || SceneChanger().IsLoading()) checkQuestTime_ = checkQuestsInterval;
  checkQuestTime_ -= Engine::Time::Delta();
  if (checkQuestTime_ > 0) return;
  checkQuestTime_ = checkQuestsInterval;
  // The tasks are not awaited, so a check must not rely on an earlier one having finished.
  MoreAsync::FireAndForgetTask(CheckForQuestCooldown());
  MoreAsync::FireAndForgetTask(CheckForQuestExpire());
  MoreAsync::FireAndForgetTask(CheckForDailyPool(/*force=*/false));
  CheckForDailyRepeatable();
  MoreAsync::FireAndForgetTask(CheckForWeeklyPool(/*force=*/false));
}

// Each quest is asked when its turn has come: while a claim is awaited, a later one may have begun anew.
Engine::Task<> QuestManager::CheckForQuestCooldown() {
  // Walks a copy, because ResetQuest is awaited and the grimoire may change in the meantime.
  for (const Quest& quest : QuestList(Profile().Quests.Grimoire)) {
    if (!HasCooledDown(*quest)) continue;
    if (!quest->IsCompleted() && !quest->IsFailed()) {
      // A wait of less than one second is reported as the largest int instead of as 0 or less; a
      // wait of 30 is passed on as 30.
      const int waited = quest->CooldownTimer->ElapsingSec(ServerClock::GetServerTime());
      quest->UpdateRequirementQuest(EObjectiveType::QuestTimerElapsed, {}, {},
                                    waited < 1 ? std::numeric_limits<int>::max() : waited, /*canComplete=*/true);
    } else if (quest->IsBeingRepeatable()) {
      // Only a finished quest that can be repeated gets here. Other finished quests keep their
      // state.
      co_await ResetQuest(quest, /*force=*/false);
    }
  }
}

Engine::Task<> QuestManager::CheckForQuestExpire() {
  for (const Quest& quest : QuestList(Profile().Quests.Grimoire)) {
    // A quest without an ExpireTimer doesn't expire here. Pool quests carry their pool's timer, so
    // this check and CheckForPool can both come upon the same quest.
    const bool hasExpired = quest->ExpireTimer && quest->ExpireTimer->IsElapsed(ServerClock::GetServerTime());
    if (!hasExpired) continue;
    co_await ResetQuest(quest, /*force=*/false);
    // Raised after the await, so listeners hear of the quest once its reset has ended.
    Event::QuestEventDispatcher::RaiseQuestVisibilityChanged(quest);
  }
}

Engine::Task<> QuestManager::CheckForDailyPool(bool force) {
  return CheckForPool(&dailyPool, force);
}

Engine::Task<> QuestManager::CheckForWeeklyPool(bool force) {
  return CheckForPool(&weeklyPool, force);
}

void QuestManager::Debug_ResetDailyQuests() {
  // Force passes over the question whether the round is over. Without a timer there is no round to
  // end, and CheckForPool just draws.
  MoreAsync::FireAndForgetTask(CheckForDailyPool(/*force=*/true));
}

void QuestManager::Debug_ResetWeeklyQuests() {
  MoreAsync::FireAndForgetTask(CheckForWeeklyPool(/*force=*/true));
}

// The pool is used again after each await, so it must outlive the task. Both callers' pools are
// constants of this file, which do.
Engine::Task<> QuestManager::CheckForPool(const QuestPool* pool, bool force) {
  if (!pool->Timer()) {
    CreatePool(*pool);
  } else if (force || pool->IsOver()) {
    for (const Quest& quest : QuestsThat(pool->Holds, &QuestInstance::IsActive)) {
      // Asked again because the resets before it were awaited, and the expiry check may have ended
      // this quest by then.
      if (quest->IsActive()) co_await ResetQuest(quest, /*force=*/false);
    }
    // The draw is complete before the first graph is started, so by then all drawn quests have
    // their node in started_ and their timer.
    for (const Quest& quest : CreatePool(*pool)) StartQuest(quest->QuestID, /*startFSM=*/true);
    // The weekly pool is recognised by its address; a copy of it would be announced as daily.
    Event::QuestEventDispatcher::RaiseNewPool(pool == &weeklyPool);
  }
}

// Fills the free places of a pool and returns just the quests drawn now, not those that were
// active before.
QuestManager::QuestList QuestManager::CreatePool(const QuestPool& pool) {
  const int places = FreePlaces(pool.Holds, (MetaData().Quests.*pool.Size)());
  // Leaves before the timer is touched, so a full pool keeps the one it has.
  if (places <= 0 || std::ranges::none_of(Profile().Quests.Grimoire, pool.Holds)) return {};

  // Those that have just expired have forgotten the player's level, and would miss this draw.
  for (const Quest& quest : QuestsThat(pool.Holds, &QuestInstance::IsUnavailable)) CheckQuestRequirement(*quest, *this);
  pool.Timer().reset();  // without a candidate, the next check draws again
  QuestList drawn;
  for (const Quest& quest : ShuffledCandidates(pool.Holds)) {
    // A candidate without a pending node is passed over and takes no place.
    const Node node = pending_.ValueOr(quest->QuestID, nullptr);
    if (!node) continue;
    quest->StartQuestProgress(/*force=*/false);
    // Starting may not succeed, so the state is asked afterwards. Only a quest in progress takes a
    // place and can start the timer.
    if (!quest->IsInProgress()) continue;
    // Set by the first quest that starts, and shared by the rest of the draw. A daily pool whose
    // first quest starts at second 1000 ends for all of them at 1000 + 86400.
    if (!pool.Timer()) pool.Timer().emplace(TimerType::QuestExpireTimer, ServerClock::GetServerTime(), pool.Seconds);
    quest->ExpireTimer = pool.Timer();
    started_.Set(quest->QuestID, node);
    drawn.push_back(quest);
    // With 3 places the walk ends at the third quest that has started. Fewer candidates leave
    // places open.
    if (std::ssize(drawn) == places) break;
  }
  return drawn;
}

void QuestManager::InitializeDailyPool() {
  InitializePool(dailyPool);
}

void QuestManager::InitializeWeeklyPool() {
  InitializePool(weeklyPool);
}

// One that is over is left to the first check, which finds all graphs running.
void QuestManager::InitializePool(const QuestPool& pool) {
  if (!pool.Timer()) return MoreAsync::FireAndForgetTask(CheckForPool(&pool, /*force=*/false));
  // Active quests get the saved deadline of their pool, not a new one, so loading a profile
  // doesn't prolong a round.
  for (const Quest& quest : QuestsThat(pool.Holds, &QuestInstance::IsActive)) quest->ExpireTimer = pool.Timer();
}

// Here a candidate that doesn't start uses up its place.
QuestManager::QuestList QuestManager::InitializeBasicRepeatable() {
  constexpr QuestTest isEndless = &QuestInstance::IsInfiniteRepeatable;
  int places = FreePlaces(isEndless, MetaData().Quests.GetNbrOfDailyRepeatable());
  QuestList drawn;
  for (const Quest& quest : ShuffledCandidates(isEndless)) {
    // Counted before the candidate is looked at: with 2 places and a first candidate that has no
    // node, just one more is tried.
    if (--places < 0) break;
    const Node node = pending_.ValueOr(quest->QuestID, nullptr);
    if (!node) continue;
    pending_.Remove(quest->QuestID);
    quest->StartQuestProgress(/*force=*/false);
    if (!quest->IsInProgress()) continue;
    started_.Set(quest->QuestID, node);
    drawn.push_back(quest);
  }
  return drawn;
}

// Runs with each check and needs no deadline: as soon as an endless quest is no longer active, its
// place counts as free and is drawn again.
void QuestManager::CheckForDailyRepeatable() {
  for (const Quest& quest : InitializeBasicRepeatable()) StartQuest(quest->QuestID, /*startFSM=*/true);
}

}  // namespace Game
