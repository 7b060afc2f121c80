#pragma once

#include <optional>
#include <string>

#include "app/script/facts.h"
#include "game/tutorial/guide/step.h"

namespace App {

Game::Waypoint Marked();     // what the marker sits on; may be nothing
Game::Step PresentAdvice();  // for which it is there; nothing while the guide is silent

bool IsOnTop(std::string_view menuName);
// Dialogues and popups have one way on, and need no marker.
std::optional<Engine::Vector2> WayOn();
// The marker, a way on without it, or why he has to wait.
bool SeesWhatToDo();

// What a player sees at a glance, and what he knows of himself.
struct View {
  double Now = 0;        // second of the game
  std::string Level{};   // that he is in; empty at home and on the map
  std::string Screen{};  // which one, and where it is open
  std::string Marked{};  // and where that is; empty without a marker
  Facts Lasting{};
  bool IsWaiting = false;  // for something that will be ready
  bool IsFighting = false;
  bool IsByAuto = false;  // "Auto" plays for him
};
std::optional<View> PresentView();  // none while the game loads

std::string Whereabouts();  // where he is, what is marked, what he has and what he could touch, for a tester

}  // namespace App
