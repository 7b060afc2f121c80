#pragma once

#include <string>
#include <string_view>

#include "engine/base/date.h"
#include "game/data/values/resource_list.h"
#include "game/tutorial/guide/waypoint.h"

namespace Game {

// What the player should do next: the one kind of answer to all that the guide asks itself.
struct Step {
  // Each is better than the one before.
  enum class Case {
    Nothing,     // is to be done: he has it, or lacks nothing
    Impossible,  // as things are
    Wait,        // until something is ready
    Go           // there, though a screen may have to open before there is anything to touch
  };

  Case Is = Case::Nothing;
  std::string Deed{};          // "mend PatrolRifle_04": what a tester reads, and the guide remembers
  std::string Purpose{};       // the quest or the errand that it serves, if any
  Waypoint At{};               // where he touches, or the place that he waits for
  Engine::DateTime Until{};    // of a wait
  bool IsCountedDown = false;  // over the place itself
  bool SavesUp = false;        // for what costs materials, which nothing else may take meanwhile
  ResourceList Cost{};         // all of them, with those for what it takes on the way; only told at home
  std::string Reason{};        // in the player's words, where his quest doesn't explain it
  std::string Row{};           // that may lie out of sight in its menu, as a redirection
  std::string Place{};         // that he sets out for, by its EncounterID
  bool IsASearch = false;      // for a new place, where he may find nothing

  static Step Go(std::string_view verb, std::string_view what, const Waypoint& at);
  static Step Wait(std::string_view what, const Waypoint& at, Engine::DateTime until, bool isCountedDown);
  static Step Impossible() { return {Case::Impossible}; }

  bool IsToDo() const { return Is == Case::Go; }
  bool IsAWait() const { return Is == Case::Wait; }
  bool HoldsHim() const { return Is >= Case::Wait; }  // he can't go on to what comes next
  bool LeadsOut() const { return IsASearch || !Place.empty(); }

  Step Or(const Step& other) const { return other.Is > Is ? other : *this; }  // two ways to one thing
  Step Then(const Step& next) const { return HoldsHim() ? *this : next; }     // two things, in their order
  Step InRow(const std::string& row) const;
  Step Because(const std::string& reason) const;  // unless it has a reason already
  bool operator==(const Step&) const = default;
};

}  // namespace Game
