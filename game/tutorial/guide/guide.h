#pragma once

#include <memory>
#include <string>

#include "engine/scene/component.h"
#include "game/tutorial/guide/errand.h"

namespace Game {

class Menu;

// Leads the player to each objective of the quest that he tracks, touch by touch.
class Guide final : public Engine::Component {
 private:
  void OnStarted() override;
  void OnDestroyed() override { Withdraw(); }
  Engine::Task<> Lead();
  void Look();

  static std::shared_ptr<QuestInstance> TrackedQuest();  // none while there is no way to lead him
  void TurnToWantedRow(const QuestInstance& quest, const Menu& menu) const;
  Waypoint NextWaypoint(const QuestInstance& quest, const Menu& top);

  // How a waypoint is shown
  void Show(const Waypoint& next);
  void Withdraw();
  void TurnViewTo(const Waypoint& next);
  void TellReason(const Waypoint& next);
  void LayArrow();

  std::string led_;  // the quest that he was led through last
  Errand errand_;
  Engine::Ref<Menu> seenMenu_;
  Waypoint shown_;
  int looksAtShown_ = 0, looksAtNothing_ = 0;
  bool wasInView_ = false;
  Engine::Ref<Engine::GameObject> thought_;           // over his head, with the last reason
  Engine::Ref<Engine::GameObject> arrow_, signpost_;  // at the player's feet, and where it points
};

}  // namespace Game
