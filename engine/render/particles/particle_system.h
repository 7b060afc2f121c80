#pragma once

#include <array>

#include "engine/base/random.h"
#include "engine/render/listed.h"
#include "engine/render/particles/particle_settings.h"

namespace Engine {

class ParticleRenderer;

struct Particle {
  Vector3 Position{0, 0, 0};  // in the system's space
  Vector3 Velocity{0, 0, 0};
  Vector3 Size{1, 1, 1};
  Engine::Color Color{};
  float Rotation = 0, Spin = 0;
  float Age = 0, Lifetime = 0;
  std::array<Vector4, 2> Custom{};  // for its shader: instanceCustom1 and instanceCustom2
};

// What one particle gets in place of the system's start values.
struct ParticleStart {
  std::optional<Vector3> Position{};  // of the emitter, in the system's space
  std::optional<Vector3> Velocity{};
  std::optional<Vector3> Size{};
  std::optional<Engine::Color> Color{};
  std::optional<float> Lifetime{};
  std::array<Vector4, 2> Custom{};
};

struct ParticleCollision {
  Ref<GameObject> Other;
  Vector3 Point, Normal;
};

// Makes and moves particles, also where nothing is drawn. Deactivating it ends them without a notice.
class ParticleSystem final : public Listed<ParticleSystem>, public ParticleSettings {
 public:
  enum class Reach { WithChildren, Alone };

  // Setting the duration or the start lifetime is refused, with a warning, once a playing system has had its first
  // frame.
  float Duration() const { return duration_; }
  void SetDuration(float seconds);
  RandomRange StartLifetime() const { return lifetime_; }
  void SetStartLifetime(RandomRange seconds);

  void Play(Reach reach = Reach::WithChildren);  // one that is emitting goes on as it is
  void StopEmitting(Reach reach = Reach::WithChildren);
  void StopAndClear(Reach reach = Reach::WithChildren);
  void Clear(Reach reach = Reach::WithChildren);
  bool IsEmitting() const { return isEmitting_; }
  bool IsPlaying() const { return isEmitting_ || !particles_.empty(); }
  bool IsAlive() const;  // it, or one below it, is playing

  // They work whether it plays or not, but make none beyond MostParticles, nor while it is inactive.
  int Emit(int count);  // answers how many were made
  bool Emit(const ParticleStart& start);

  std::span<Particle> Particles() { return particles_; }  // the oldest first
  std::span<const Particle> Particles() const { return particles_; }
  Vector3 PositionInWorld(const Particle& particle) const;
  Vector3 SizeNow(const Particle& particle) const;
  Color ColorNow(const Particle& particle) const;
  ParticleRenderer& Renderer();  // of its object; added where there is none

  Event<ParticleSystem&> Stopped;  // it is no longer alive; raised before the stop action
  Event<const ParticleCollision&> Collided;

  void Advance(float seconds);
  static void StepAll();

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  void Tell(Reach reach, void (ParticleSystem::*action)(Reach));
  bool RefusesChange() const;
  void RunEmitter(float seconds);
  void EmitAlongWay();
  Particle NewParticle(const ParticleStart& start);
  float Draw(RandomRange range) { return glm::mix(range.Least, range.Most, random_.Fraction(0, 1)); }
  void Move(Particle& particle, float seconds);
  bool Bounce(Particle& particle, Vector3 step);
  void End();

  float duration_ = 1;
  RandomRange lifetime_ = 1;
  std::vector<Particle> particles_;
  std::vector<ParticleCollision> collisions_;
  Random random_;
  bool isEmitting_ = false;
  bool isEndDue_ = false;  // it has been alive since it last told of an end
  bool hasRun_ = false;
  float time_ = 0;
  float owed_ = 0, owedByWay_ = 0;  // the part of a particle that the rates have earned
  Vector3 lastPosition_{0, 0, 0};
};

}  // namespace Engine
