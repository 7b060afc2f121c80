#include "game/profile/map/shared_fights.h"

#include <algorithm>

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

void SharedFights::Enter(const std::string& room) {
  constexpr size_t mostKept = 4;
  const auto known = std::ranges::find(fights_, room, &Fight::Room);
  if (known != fights_.end()) {
    std::rotate(known, known + 1, fights_.end());
    return;
  }
  if (fights_.size() == mostKept) fights_.erase(fights_.begin());
  fights_.push_back({.Room = room, .Chests = {}, .Progress = {}});
}

SharedFights::Progress SharedFights::ProgressIn(const std::string& room) const {
  const auto fight = std::ranges::find(fights_, room, &Fight::Room);
  return fight == fights_.end() ? Progress() : fight->Progress;
}

void SharedFights::NoteProgress(const std::string& room, Progress progress) {
  const auto fight = std::ranges::find(fights_, room, &Fight::Room);
  if (fight != fights_.end()) fight->Progress = progress;
}

std::shared_ptr<Inventory> SharedFights::FindOpenedChest(const std::string& room, Engine::Vector3 position) const {
  const auto fight = std::ranges::find(fights_, room, &Fight::Room);
  return fight == fights_.end() ? nullptr : ContentOfChestAt(fight->Chests, position);
}

void SharedFights::KeepOpenedChest(const std::string& room, Engine::Vector3 position,
                                   std::shared_ptr<Inventory> content) {
  const auto fight = std::ranges::find(fights_, room, &Fight::Room);
  if (fight != fights_.end()) fight->Chests.push_back({position, std::move(content)});
}

}  // namespace Game
