#pragma once

namespace Game {

// A value that moves, with its velocity and acceleration also counted by the step.
// Waiting: for programmers.
struct Physics2DProp {
  Physics2DProp(float start, float velocity, float acceleration, float stepsPerTimeUnit)
      : start(start),
        velocity(velocity),
        acceleRation(acceleration > 0 ? acceleration : 0),
        v(velocity / stepsPerTimeUnit),
        a(acceleration > 0 ? acceleration / (stepsPerTimeUnit * stepsPerTimeUnit) : 0),
        value(start) {}

  float start, velocity, acceleRation;
  float v, a;  // by the step
  float value;
};

}  // namespace Game
