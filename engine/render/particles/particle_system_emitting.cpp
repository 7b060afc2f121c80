/*
 * Makes new particles, by hand through Emit or each frame through RunEmitter, which adds up
 * bursts, the rate and the way moved. All of them pass through the single Emit, which keeps the
 * limit, and NewParticle, which draws the start values. Fractions of a particle are carried over
 * to later frames.
 */
#include <algorithm>

#include "engine/base/colors.h"
#include "engine/base/numbers.h"
#include "engine/base/ray.h"
#include "engine/render/particles/particle_system.h"

namespace Engine {

int ParticleSystem::Emit(int count) {
  // Stops at the first refusal: with 995 of 1000 particles there, a count of 20 makes 5.
  int made = 0;
  while (made < count && Emit(ParticleStart{})) ++made;
  return made;
}

bool ParticleSystem::Emit(const ParticleStart& start) {
  if (!IsActive() || std::ssize(particles_) >= MostParticles) return false;
  particles_.push_back(NewParticle(start));
  isEndDue_ = true;
  return true;
}

static int TakeWholeParticles(float& owed) {
  // The small addition lets a sum such as 0.99999 count as 1. What is owed then falls just below
  // zero, so the error is evened out later.
  const int whole = ToInteger(owed + 1e-4f);
  owed -= static_cast<float>(whole);
  return whole;
}

void ParticleSystem::RunEmitter(float seconds) {
  // Each full round uses up some time, so the loop ends even with a duration of 0.
  constexpr float shortestRound = 0.01f;
  const float duration = std::max(duration_, shortestRound);
  EmitAlongWay();
  while (seconds > 0 && isEmitting_) {
    // A frame may cross rounds: at 0.9 of a looping 1 s round, 0.3 s are split into 0.9 to 1 and 0
    // to 0.2. A burst at the end of a span waits for the next, so none fires twice.
    const bool endsRound = seconds >= duration - time_;
    const float until = endsRound ? duration : time_ + seconds;
    for (const ParticleBurst& burst : Bursts) {
      if (burst.Time >= time_ && burst.Time < until) Emit(burst.Count);
    }
    owed_ += Rate * (until - time_);
    Emit(TakeWholeParticles(owed_));
    seconds = endsRound ? seconds - (until - time_) : 0;
    time_ = endsRound ? 0 : until;
    if (endsRound && !Loops) isEmitting_ = false;
  }
}

// They are spread over the way, so that something fast leaves an even trail.
void ParticleSystem::EmitAlongWay() {
  // The position is stored before any return, so the first frame gives the next one its start.
  const Vector3 here = Object().Transform.Position(), before = std::exchange(lastPosition_, here);
  if (!hasRun_ || RateByWay <= 0) return;
  owedByWay_ += RateByWay * glm::distance(before, here);
  const int count = std::min(TakeWholeParticles(owedByWay_), MostParticles);
  for (int number = 1; number <= count; ++number) {
    const Vector3 onWay = glm::mix(before, here, static_cast<float>(number) / static_cast<float>(count));
    Emit({.Position = IsInWorldSpace ? onWay : Vector3(0)});
  }
}

static Ray DrawStart(const EmitterShape& shape, Random& random) {
  const float turn = random.Fraction(0, glm::two_pi<float>());
  const Vector3 aside(std::cos(turn), std::sin(turn), 0);
  const auto tilted = [&](float tilt) { return forward * std::cos(tilt) + aside * std::sin(tilt); };
  switch (shape.Form) {
    case EmitterShape::Kind::Cone: {
      // The root spreads the points evenly over the disc: half lie beyond 0.71 of the radius. The
      // same number tilts them, from straight ahead in the middle to the full angle at the rim.
      const float fromMiddle = std::sqrt(random.Fraction(0, 1));
      return {aside * (fromMiddle * shape.Radius), tilted(glm::radians(shape.ConeAngle) * fromMiddle)};
    }
    case EmitterShape::Kind::Sphere: {
      // An even cosine gives even directions; the cube root below fills the ball evenly.
      const Vector3 outwards = tilted(std::acos(random.Fraction(-1, 1)));
      return {outwards * (shape.Radius * std::cbrt(random.Fraction(0, 1))), outwards};
    }
    case EmitterShape::Kind::Ring:
      return {aside * shape.Radius, aside};
    case EmitterShape::Kind::Box:
      break;
  }
  const auto across = [&] { return random.Fraction(-0.5f, 0.5f); };
  return {shape.BoxSize * Vector3{across(), across(), across()}, forward};
}

Particle ParticleSystem::NewParticle(const ParticleStart& start) {
  // Particles in the object's space are placed later by PositionInWorld, so here the matrix must
  // be neutral.
  const Matrix4 emitter = IsInWorldSpace ? Object().Transform.Matrix() : Matrix4(1);
  const Ray way = DrawStart(Emitter, random_);
  return {.Position = start.Position.value_or(emitter[3]) + glm::mat3(emitter) * way.Origin,
          .Velocity = start.Velocity.value_or(glm::mat3(emitter) * way.Direction * Draw(StartSpeed)),
          .Size = start.Size.value_or(Vector3(Draw(StartSize))),
          .Color = start.Color.value_or(Mix(StartColor, OtherStartColor.value_or(StartColor), Draw({0, 1}))),
          .Rotation = Draw(StartRotation),
          .Spin = Draw(Spin),
          .Lifetime = start.Lifetime.value_or(Draw(lifetime_)),
          .Custom = start.Custom};
}

}  // namespace Engine
