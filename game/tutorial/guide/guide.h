#pragma once

#include <string>

#include "engine/scene/component.h"
#include "game/core/owned_things.h"
#include "game/tutorial/guide/itinerary.h"

namespace Game {

class Menu;

// Leads the player to each objective of the quest that he tracks, touch by touch.
class Guide final : public Engine::Component {
 public:
  const Step& Shown() const { return shown_; }

 private:
  void OnEnabled() override { (void)StartRoutine(Lead()); }
  void OnDestroyed() override { Withdraw(); }
  void OnFrame() override;
  Engine::Routine Lead();
  void Look();

  static Quest TrackedQuest();  // none while there is no way to lead him
  Step NextStep(const QuestInstance& quest, const Menu& top);

  // How a step is shown
  void Show(const Step& next);
  void Withdraw();
  bool HasLookedRound(double now) const;
  static void FoldMenuOver(const Waypoint& marked);
  void TurnViewTo(const Step& next, double now);
  void TellReason(const Step& next);
  void LayArrow();

  Engine::Ref<Menu> seenMenu_;
  Step shown_;
  bool wasInView_ = false;
  double calledSince_ = 0, nextTurn_ = 0, nextWord_ = 0;  // by the game's seconds
  double lastTouch_ = 0;                                  // of anything
  double lastUse_ = 0;                                    // that he had of the screen which is open
  Engine::Ref<Engine::GameObject> thought_;               // over his head, with the last reason
  Engine::Ref<Engine::GameObject> arrow_, signpost_;      // at the player's feet, and where it points
};

}  // namespace Game
