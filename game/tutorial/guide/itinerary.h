#pragma once

#include <deque>
#include <map>
#include <string>

#include "game/tutorial/guide/step.h"

namespace Game {

class QuestInstance;

// Leads a player through his quest, and through errands while that waits. It remembers which of them he is on, where he
// has been, and what has led nowhere.
class Itinerary {
 public:
  Step Next(const QuestInstance& quest);
  const std::string& WantedRow() const { return wantedRow_; }  // that may lie out of sight in its menu; or empty

 private:
  Step AtHome(const QuestInstance& quest, const Step& next);
  Step Outside(const QuestInstance& quest, const Step& next) const;
  void NoteWhereHeIs(bool isHome);
  void NoteIfHeIsStuck(const Step& step);
  void GiveUp(const std::string& errand);
  double FreshnessOf(const std::string& errand) const;

  std::string errand_;  // by its name; or empty
  bool isInLevel_ = false;
  bool isOut_ = false, hasBeenInLevel_ = false;  // since he has left his base
  std::string wantedRow_{};
  std::deque<std::string> lastErrands_{};    // for which he was out
  std::map<std::string, double> givenUp_{};  // at which second of the game
  std::string lastDeed_{};                   // at home
  double lastDeedSince_ = 0;
};

}  // namespace Game
