#pragma once

#include <optional>
#include <string>

#include "app/script/facts.h"
#include "game/tutorial/guide/step.h"

namespace App {

Game::Waypoint Marked();     // what the marker sits on; may be nothing
Game::Step PresentAdvice();  // for which it is there; nothing while the guide is silent

// What a player sees at a glance, and what he knows of himself.
struct View {
  double Now = 0;        // second of the game
  std::string Level{};   // that he is in; empty at home and on the map
  std::string Screen{};  // which one, and where it is open
  std::string Marked{};  // and where that is; empty without a marker
  Facts Lasting{};
  bool IsWaiting = false;  // for something that will be ready
  bool IsFighting = false;
};
std::optional<View> PresentView();  // none while the game loads

std::string Whereabouts();  // where he is, what is marked, what he has and what he could touch, for a tester

}  // namespace App
