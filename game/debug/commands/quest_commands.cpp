// The commands for quests and their graphs.
#include "engine/reflect/commands.h"
#include "game/core/async/more_async.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/quest_tables.h"
#include "game/debug/commands/suggestions.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/quests/quest_manager.h"
#include "game/quests/quest_node.h"

namespace Game {
namespace {

// For commands that can't work before the quests are loaded. It throws instead of returning null,
// so callers use the result without a test and the user gets a reason instead of silence.
QuestManager& LoadedQuests() {
  QuestManager* quests = FindQuests();
  if (!quests || !quests->IsInitialized()) throw std::runtime_error("The quests aren't loaded yet.");
  return *quests;
}

void Debug_SkipTrackedQuest() {
  Profile().Quests.SkipCurrentTrackedQuest();
}

void Debug_SkipFTUEOnboarding() {
  // Called only for its exception; the result isn't needed. It keeps the skip from starting before
  // the quests are there.
  LoadedQuests();
  MoreAsync::FireAndForgetTask(Profile().SkipFTUEOnboarding());
}

void Debug_SkipFirstQuests() {
  // Asks the quest manager directly, while Debug_SkipFTUEOnboarding starts the profile's task of
  // the same name.
  LoadedQuests().SkipFTUEOnboarding();
}

void Debug_ForceQuestToStart(std::string questID) {
  LoadedQuests().ForceStartQuest(questID);
}

void Debug_ResetDailyQuest() {
  LoadedQuests().Debug_ResetDailyQuests();
}

void Debug_ResetWeeklyQuest() {
  LoadedQuests().Debug_ResetWeeklyQuests();
}

void Debug_ActiveFSM() {
  const QuestManager* quests = FindQuests();
  if (!quests) return;
  // Lists the objects that hang below the quest manager, one log entry each, by name and without
  // asking whether they are running.
  for (const auto& owner : quests->Object().Children()) Engine::Log::Write(Engine::LogLevel::Information, owner->Name);
}

// The template argument is the getter that picks the set of quests. Each set thus gets a function
// without parameters of its own, which a command can point to, and all share this one report.
template <const QuestManager::NodeMap& (QuestManager::*Set)() const>
void Debug_ReportQuests() {
  const QuestManager* quests = FindQuests();
  if (!quests) return;
  std::string report;
  for (const auto& [id, node] : (quests->*Set)()) {
    // Everything is gathered into one text and logged as a single entry, so other messages can't
    // come between the quests.
    report += Engine::Format("{0}\nQuestInstance State: {1}\n", id, node->QuestInstance->State);
    // A quest may have no FSM owner, so that is tested before the node is asked whether it is
    // running.
    report += node->FSMOwner ? Engine::Format("FSM owner isRunning: {0}\n", node->IsRunning()) : "Has no FSMOwner\n";
  }
  Engine::Log::Write(Engine::LogLevel::Information, report);
}

void Debug_StopAllFSM() {
  // Asks for the owners not to be destroyed, so that Debug_SartAllFSM has something to start
  // again.
  if (auto* quests = FindQuests()) quests->StopAllFSM(/*destroy=*/false);
}

// By force: without it, nothing that was stopped would start.
void Debug_SartAllFSM() {
  if (auto* quests = FindQuests()) MoreAsync::FireAndForgetTask(quests->StartAllFSM(/*force=*/true));
}

std::span<const Engine::Command> QuestCommands() {
  using Engine::CommandFor;
  // The three reports differ only in the getter given to Debug_ReportQuests. The quest IDs come
  // from a lambda, which leaves the tables untouched until hints are asked for.
  static const Engine::Command commands[] = {
      CommandFor<&Debug_SkipTrackedQuest>("SkipTrackedQuest", "Skip Tracked Quest"),
      CommandFor<&Debug_SkipFTUEOnboarding>("SkipFTUEOnboarding", "Skip FTUE and Onboarding"),
      CommandFor<&Debug_SkipFirstQuests>("SkipFirstQuests", "Complete the first quests, and stay here"),
      CommandFor<&Debug_ForceQuestToStart>("ForceQuestToStart", "",
                                           {{"questID", [] { return SuggestIDs(MetaData().Quests.GetGrimoire()); }}}),
      CommandFor<&Debug_ResetDailyQuest>("ResetDailyQuest"),
      CommandFor<&Debug_ResetWeeklyQuest>("ResetWeeklyQuest"),
      CommandFor<&Debug_ActiveFSM>("ShowQuestActiveFSM"),
      CommandFor<&Debug_ReportQuests<&QuestManager::Debug_GetStartedQuest>>("ShowQuestStarted"),
      CommandFor<&Debug_ReportQuests<&QuestManager::Debug_GetPendingQuest>>("ShowQuestPending"),
      CommandFor<&Debug_ReportQuests<&QuestManager::Debug_GetCompletedQuest>>("ShowQuestCompleted"),
      CommandFor<&Debug_StopAllFSM>("StopAllFSM"),
      CommandFor<&Debug_SartAllFSM>("StartAllFSM"),
  };
  return commands;
}

const Engine::CommandList questCommandList(&QuestCommands);

}  // namespace
}  // namespace Game
