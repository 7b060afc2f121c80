/*
 * Keeps a short list of the fights the player has entered, each under the name of its room, so
 * that he can be called back to one and find his team, progress and opened chests again. Enter
 * puts a fight at the end of the list, and FindBrokenOff relies on that order. The other methods
 * look a room up: for an unknown one, reading gives an empty result and writing does nothing. The
 * list is described as saved, so it goes with the profile.
 */
#include "game/profile/map/shared_fights.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/reflect/description.h"
#include "game/items/inventories/inventory.h"

namespace Game {

static const Engine::Described<SharedFights> sharedFightsClass("Game.SharedFights");
static const Engine::Described<SharedFights::Fight> sharedFightClass("Game.SharedFight");
static const Engine::Described<SharedFights::Progress> fightProgressClass("Game.FightProgress");

void SharedFights::Describe(Engine::ClassDescription<SharedFights>& about) {
  about.Field<&SharedFights::fights_>("Fights").Saved();
}
void SharedFights::Fight::Describe(Engine::ClassDescription<Fight>& about) {
  about.Field<&Fight::Room>("Room");
  about.Field<&Fight::EncounterID>("EncounterID");
  about.Field<&Fight::ShellToLoad>("ShellToLoad");
  about.Field<&Fight::Team>("Team");
  about.Field<&Fight::Chests>("Chests");
  about.Field<&Fight::Progress>("Progress");
}
void SharedFights::Progress::Describe(Engine::ClassDescription<Progress>& about) {
  about.Field<&Progress::EnemiesMet>("EnemiesMet");
  about.Field<&Progress::IsWon>("IsWon");
}

bool SharedFights::Knows(const std::string& room) const {
  return std::ranges::count(fights_, room, &Fight::Room) > 0;
}

void SharedFights::Enter(const std::string& room, const std::string& encounterID, const std::string& shellToLoad,
                         std::vector<std::string> team) {
  constexpr size_t mostKept = 4;
  const auto known = std::ranges::find(fights_, room, &Fight::Room);
  if (known != fights_.end()) {
    // Moves the known fight to the end and keeps the order of the rest: with A, B, C, D and B
    // entered again, the list becomes A, C, D, B. Its team, chests and progress stay.
    std::rotate(known, known + 1, fights_.end());
  } else {
    // The oldest fight makes room for a fifth: A, B, C, D and a new E become B, C, D, E.
    if (fights_.size() == mostKept) fights_.erase(fights_.begin());
    fights_.emplace_back().Room = room;
  }
  fights_.back().EncounterID = encounterID;
  fights_.back().ShellToLoad = shellToLoad;
  if (!team.empty()) fights_.back().Team = std::move(team);  // else the server hasn't told it yet
}

std::vector<std::string> SharedFights::TeamIn(const std::string& room) const {
  const Fight* fight = Engine::FirstOrNone(fights_, room, &Fight::Room);
  return fight ? fight->Team : std::vector<std::string>();
}

SharedFights::Progress SharedFights::ProgressIn(const std::string& room) const {
  const Fight* fight = Engine::FirstOrNone(fights_, room, &Fight::Room);
  return fight ? fight->Progress : Progress();
}

void SharedFights::NoteProgress(const std::string& room, Progress progress) {
  if (Fight* fight = Engine::FirstOrNone(fights_, room, &Fight::Room)) fight->Progress = progress;
}

void SharedFights::Forget(const std::string& room) {
  std::erase_if(fights_, [&](const Fight& fight) { return fight.Room == room; });
}

// Clears only the encounter's ID. FindBrokenOff then no longer offers the fight, but Knows still
// finds its room, and so do team and chests.
void SharedFights::EndIn(const std::string& room) {
  if (Fight* fight = Engine::FirstOrNone(fights_, room, &Fight::Room)) fight->EncounterID.clear();
}

// Looks only at the fight entered last; if that one has ended, an older one isn't offered. The
// pointer leads into the list and is valid only until the list changes.
const SharedFights::Fight* SharedFights::FindBrokenOff() const {
  return fights_.empty() || fights_.back().EncounterID.empty() ? nullptr : &fights_.back();
}

std::shared_ptr<Inventory> SharedFights::FindOpenedChest(const std::string& room, Engine::Vector3 position) const {
  const Fight* fight = Engine::FirstOrNone(fights_, room, &Fight::Room);
  return fight ? ContentOfChestAt(fight->Chests, position) : nullptr;
}

void SharedFights::KeepOpenedChest(const std::string& room, Engine::Vector3 position,
                                   std::shared_ptr<Inventory> content) {
  if (Fight* fight = Engine::FirstOrNone(fights_, room, &Fight::Room))
    fight->Chests.push_back({position, std::move(content)});
}

}  // namespace Game
