#pragma once

#include <cstdint>
#include <exception>

namespace Engine {

// The time of the game. Scaled time follows the time scale and stands still at 0.
class Time {
 public:
  // After a stall the game's time moves on by no more than this, times the scale. Unscaled time has no such bound.
  static constexpr double longestDelta = 0.25;

  static float Delta();  // scaled seconds since the last frame; in a physics step, those of the step
  static float UnscaledDelta();
  static double Now();  // scaled seconds since the start
  static double UnscaledNow();
  static float Scale();
  static void SetScale(float scale);
  static int64_t Frame();           // the first one is 1
  static float PhysicsStepDelta();  // scaled seconds of one physics step
};

// Drives everything that lives in scenes; docs/architecture.md tells the order inside a frame.
class FrameLoop {
 public:
  // One frame that took so long. Tests step by hand.
  static void Step(double realSeconds);
  // As few frames as let all of that time pass in the game.
  static void StepThrough(double realSeconds);
  // For an error without which the game can't go on, such as broken data: this frame's Step throws it at its end.
  static void Fail(std::exception_ptr error);
  // The player leaves the game, or comes back to it. Who drives the frames runs none meanwhile.
  static void SetPaused(bool paused);

 private:
  static void StepPhysics();
};

// Everything that lives in scenes ends properly, then all static state is dropped: what follows is a fresh game.
void EndGame();

}  // namespace Engine
