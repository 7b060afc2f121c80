#pragma once

#include <string>
#include <vector>

#include "game/profile/map/opened_chest.h"

namespace Game {

// What the player has done in the rooms where he fought last. Who comes back to one, because his line was lost or a
// friend calls him again, has paid for it and finds his chests as he has left them. The enemies that have died since he
// was thrown out count as if he had stayed.
class SharedFights {
 public:
  bool Knows(const std::string& room) const;
  void Enter(const std::string& room, const std::string& encounterID, const std::string& shellToLoad,
             std::vector<std::string> team = {});
  std::vector<std::string> TeamIn(const std::string& room) const;  // with which he has entered it

  std::shared_ptr<Inventory> FindOpenedChest(const std::string& room, Engine::Vector3 position) const;
  void KeepOpenedChest(const std::string& room, Engine::Vector3 position, std::shared_ptr<Inventory> content);

  // How far he had come when he was thrown out; nothing once he has had his result.
  struct Progress {
    int EnemiesMet = 0;
    bool IsWon = false;
    static void Describe(Engine::ClassDescription<Progress>& about);
  };
  Progress ProgressIn(const std::string& room) const;
  void NoteProgress(const std::string& room, Progress progress);
  void Forget(const std::string& room);  // he pays there like a newcomer
  void EndIn(const std::string& room);   // he has had his result there, or doesn't want to go back

  static void Describe(Engine::ClassDescription<SharedFights>& about);

  struct Fight {
    std::string Room;
    std::string EncounterID;  // none once it has ended
    std::string ShellToLoad;
    std::vector<std::string> Team;  // who may tell him that it was won without him
    std::vector<OpenedChest> Chests;
    SharedFights::Progress Progress;
    static void Describe(Engine::ClassDescription<Fight>& about);
  };

  const Fight* FindBrokenOff() const;  // the latest, unless it has ended

 private:
  std::vector<Fight> fights_;  // the latest last
};

}  // namespace Game
