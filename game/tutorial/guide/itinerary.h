#pragma once

#include <deque>
#include <memory>
#include <string>

#include "game/tutorial/guide/dead_ends.h"

namespace Game {

class Errand;
class QuestInstance;

// Leads a player through his quest, and through errands while that waits. It remembers which of them he is on, where he
// has been, and what has led nowhere.
class Itinerary {
 public:
  Step Next(const QuestInstance& quest);

 private:
  Step AtHome(const QuestInstance& quest, const Step& next);
  Step Outside(const QuestInstance& quest, const Step& next);
  bool CanGoOnWith(const QuestInstance& quest, const Step& next);
  void NoteWhereHeIs(bool isHome);
  void NoteReturn();
  void NoteIfHeIsStuck(const Step& step);
  void NoteIfItIsInVain(const Step& step, bool isHome);
  void GiveUpErrand();
  Step NextOfErrand() const;
  std::string ProgressOfErrand() const;
  double FreshnessOf(const Errand& errand, const Step& next) const;

  std::string questID_;  // that he was led through last
  std::shared_ptr<const Errand> errand_{};
  std::string progress_;  // of it, when he set out
  int missing_ = 0;       // then, for what it asked for first
  std::string purpose_;   // of what he is shown: that errand or quest
  bool isInLevel_ = false;
  double inLevelSince_ = 0;                      // second of the game
  double busyAt_ = 0;                            // outside, when there was last something to do
  bool isOut_ = false, hasBeenInLevel_ = false;  // since he has left his base
  std::deque<std::string> lastErrands_{};        // for which he was out
  DeadEnds deadEnds_{};
  bool turnsBack_ = false;  // from where nothing came of what he was led to
  std::string lastDeed_{};  // at home
  double lastDeedSince_ = 0;
  double ledOnAt_ = 0;  // by his quest
};

}  // namespace Game
