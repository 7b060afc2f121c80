#pragma once

#include <deque>
#include <memory>
#include <string>

#include "game/tutorial/guide/step.h"

namespace Game {

class Errand;
class QuestInstance;

// Leads a player through his quest, and through errands while that waits. It remembers which of them he is on, and
// where he has been.
class Itinerary {
 public:
  Step Next(const QuestInstance& quest);

 private:
  enum class Leg { AtHome, OnTheWay, InLevel, OnTheWayBack };

  Step AtHome(const QuestInstance& quest, const Step& next);
  Step Outside(const QuestInstance& quest, const Step& next);
  bool CanGoOnWith(const Step& next);
  bool TurnsBack(const Step& way) const;
  bool IsDoneHere(const QuestInstance& quest, const Step& way);
  Leg NextLeg(bool isHome) const;
  void NoteWhereHeIs(bool isHome);
  void NoteReturn();
  bool HasBroughtSomething() const;  // of what he is out for
  Step NextOfErrand() const;
  std::string ProgressOfErrand() const;
  double FreshnessOf(const Errand& errand, const Step& next) const;

  std::string questID_;  // that he was led through last
  std::shared_ptr<const Errand> errand_{};
  std::string progress_;                 // of it, when he set out
  ResourceList cost_;                    // that he went out for
  int missing_ = 0;                      // of that, then
  bool hasFoundSomething_ = false;       // for it, when he left a level
  std::deque<std::string> lastErrands_;  // for which he was out
  Leg leg_ = Leg::AtHome;
  std::string sentTo_;    // the place that was marked; nothing for who has entered another one
  double hereSince_ = 0;  // second of the game
  double busyAt_ = 0;     // outside, when there was last something to do
  double ledOnAt_ = 0;    // by his quest
};

}  // namespace Game
