/*
 * Plays the steps that use the pointer and the keys. Each method reads its words, has Targets find
 * the points and leaves the rest to hand_, or feeds the input itself and then lets it arrive.
 * PlayStep has counted the words before, so those that a step must have are there.
 */
#include <algorithm>

#include "app/script/script.h"
#include "app/script/step_values.h"
#include "app/script/targets.h"
#include "engine/base/text.h"
#include "engine/input/input_feed.h"
#include "engine/scene/frame_loop.h"

namespace App {

using Engine::InputFeed;

void Script::Tap(Words words) {
  hand_.Hold(Targets::PointToPress(words[0]), 0);
}

void Script::Hold(Words words) {
  hand_.Hold(Targets::PointToPress(words[0]), SecondsAt(words, 1));
}

void Script::Drag(Words words) {
  constexpr double dragSeconds = 0.3;
  const double rest = SecondsAt(words, 2);
  const Engine::Vector2 from = Targets::PointToPress(words[0]);
  // Both points are found before the press, so a target that can't be found leaves nothing held
  // down. The second may be an offset from the first.
  const Engine::Vector2 to = Targets::PointToReach(words[1], from);
  hand_.Press(from);
  const double start = Engine::Time::UnscaledNow();
  for (double part = 0; part < 1;) {
    // The way goes by time, not by frames: after 0.15 seconds the pointer is halfway. The limit of
    // 1 makes the last move end exactly on the target, even after a slow frame.
    part = std::min(1.0, (Engine::Time::UnscaledNow() - start) / dragSeconds);
    hand_.MoveTo(glm::mix(from, to, static_cast<float>(part)));
  }
  hand_.Pass(rest);
  hand_.Release();
}

void Script::Wheel(Words words) {
  const std::optional<float> notches = Engine::Parse<float>(words[1]);
  if (!notches) throw std::invalid_argument(Engine::Format("{0} is no number of notches.", words[1]));
  // The move is fed before the turn, so that the wheel turns over the target.
  InputFeed::MoveMouse(Targets::PointToReach(words[0], Engine::Input::MousePosition()));
  InputFeed::TurnWheel({0, *notches});
  hand_.LetInputArrive();
}

// Upper and lower case are the same here: "escape" finds Escape.
static Engine::KeyCode KeyCalled(std::string_view name) {
  for (const auto& key : Engine::NamesOf<Engine::KeyCode>().Members()) {
    if (Engine::ToLower(key.name) == Engine::ToLower(name)) return Engine::KeyCode(key.value);
  }
  throw std::invalid_argument(Engine::Format("There is no key {0}.", name));
}

void Script::HoldKeys(Words words) {
  std::vector<Engine::KeyCode> keys;
  // Every name is looked up before a key goes down, so a wrong one leaves no key held.
  for (const std::string_view name : Engine::Split(words[0], '+')) keys.push_back(KeyCalled(name));
  hand_.HoldKeys(keys, SecondsAt(words, 1));
}

void Script::Type(Words words) {
  // This is a std::runtime_error, not the std::invalid_argument of a step that is badly written,
  // so "try" goes on after it.
  if (!Engine::Input::IsTyping()) throw std::runtime_error("No field is being edited: tap one first.");
  InputFeed::Type({.Text = Engine::Join(words, " ")});
  hand_.LetInputArrive();
}

void Script::Use(Words words) {
  if (words[0] != "mouse" && words[0] != "finger") throw std::invalid_argument("There are the mouse and a finger.");
  hand_.UseFinger(words[0] == "finger");
}

}  // namespace App
