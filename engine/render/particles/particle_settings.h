#pragma once

#include <optional>
#include <vector>

#include "engine/base/curve.h"
#include "engine/scene/layer_mask.h"

namespace Engine {

// Each particle draws its own value from between two. One number stands for both.
struct RandomRange {
  RandomRange(float both = 0) : Least(both), Most(both) {}
  RandomRange(float least, float most) : Least(least), Most(most) {}
  float Least, Most;
};

// Where particles begin and where they head, around the object's forward axis.
struct EmitterShape {
  enum class Kind {
    Cone,    // from a disc, forwards and up to the angle aside
    Sphere,  // outwards
    Ring,    // from the rim of that disc, outwards
    Box,     // forwards
  };
  Kind Form = Kind::Cone;
  float Radius = 0;
  float ConeAngle = 25;
  Vector3 BoxSize{1, 1, 1};
};

struct ParticleBurst {
  float Time = 0;
  int Count = 1;
};

// The colour at a share of a particle's life; between two stops it runs evenly.
struct ColorStop {
  float Share = 0;
  Engine::Color Color{};
};

struct ParticleBouncing {
  LayerMask Layers = allLayers;
  float SpeedKept = 0.4f;
  float LifeLost = 0;  // a share of the whole lifetime: 1 ends the particle
};

enum class ParticleStopAction { None, Deactivate, Destroy };

// What can be changed at any time. A particle keeps the start values that it was made with.
struct ParticleSettings {
  bool PlaysOnStart = true;  // whenever its object becomes active
  bool Loops = false;
  bool IsInWorldSpace = true;  // else the particles move with the object
  bool UsesUnscaledTime = false;
  int MostParticles = 1000;
  ParticleStopAction StopAction = ParticleStopAction::None;

  float Rate = 0;       // particles a second
  float RateByWay = 0;  // particles a metre that the object moves
  std::vector<ParticleBurst> Bursts;
  EmitterShape Emitter;

  RandomRange StartSpeed = 1;
  RandomRange StartSize = 0.2f;
  RandomRange StartRotation = 0;
  RandomRange Spin = 0;  // degrees a second
  Color StartColor{};
  std::optional<Color> OtherStartColor;  // each one's lies between the two

  Vector3 Acceleration{0, 0, 0};  // in the world: gravity, or an updraught
  float Drag = 0;                 // how fast speed dies away, a second
  std::optional<Curve> SizeOverLife;
  std::vector<ColorStop> ColorOverLife;
  std::optional<ParticleBouncing> Bouncing;  // off solid colliders
};

}  // namespace Engine
