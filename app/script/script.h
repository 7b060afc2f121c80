#pragma once

#include <functional>
#include <iosfwd>
#include <span>
#include <string>

#include "app/script/hand.h"
#include "engine/base/handle.h"

namespace App {

// Plays the game through the same input as a player, a line at a time. docs/scripts.md tells how they are written.
class Script {
 public:
  Script(std::function<void()> runFrame, std::ostream& output) : hand_(std::move(runFrame)), output_(output) {}

  // Runs the frames that the line takes. Throws std::runtime_error with its number when it fails.
  void Play(std::string_view line);
  static std::string Help();

 private:
  using Words = std::span<const std::string>;
  struct Step;
  static std::span<const Step> Steps();

  void PlayStep(Words words);
  void Wait(Words words);
  void WaitFor(Words words);
  void WaitWhile(Words words);
  void WaitUntil(Words words);
  void Expect(Words words);
  void Tap(Words words);
  void Hold(Words words);
  void Drag(Words words);
  void Wheel(Words words);
  void HoldKeys(Words words);
  void Type(Words words);
  void Use(Words words);
  void WalkTo(Words words);
  void Fight(Words words);
  void Gather(Words words);
  void Leave(Words words);
  void Follow(Words words);
  void FollowUntil(Words words);
  void Sit(Words words);
  void Dawdle(Words words);
  void Fall(Words words);
  void Run(Words words);
  void Try(Words words);
  void Fumble(Words words);
  void List(Words words);
  void ListFacts(Words words);
  void TellSaves(Words words);
  void TellMemory(Words words);
  void Proofread(Words words);
  void Say(Words words);
  void Picture(Words words);

  void WaitUntilShown(Words words, bool isShown);
  void TellHoldings() const;

  Hand hand_;
  std::ostream& output_;
  int lineNumber_ = 0;
  std::shared_ptr<Engine::Referable> saveListener_;
};

}  // namespace App
