#pragma once

#include <memory>
#include <set>
#include <string>

#include "game/tutorial/guide/waypoint.h"

namespace Game {

class HomebaseItemData;
class QuestInstance;
class ResourceData;

// Keeps a player busy whose quest waits: he is led through another one, or gathers for the next building, until he is
// home again.
class Errand {
 public:
  Waypoint Beside(const QuestInstance& quest);  // the next step, of the quest itself as long as that can go on
  const std::string& WantedRow() const { return wantedRow_; }  // that may lie out of sight in its menu; or empty

 private:
  void NoteWhereHeIs(bool isHome);
  void ChooseAnew(const QuestInstance& waiting);
  Waypoint Next() const;
  std::string Name() const;  // of the quest, building or material

  std::weak_ptr<QuestInstance> quest_;
  const HomebaseItemData* building_ = nullptr;   // that he gathers for when there is no quest
  ResourceData* material_ = nullptr;             // that he gathers when the workshops have all that he needs
  bool isOut_ = false, hasBeenInLevel_ = false;  // since he has left his base
  std::string wantedRow_{};
  std::set<std::string> inVain_{};  // by name: those that have led nowhere, while the quest waits
  std::string lastName_{};
  int looksAtHome_ = 0;  // at the same one
};

}  // namespace Game
