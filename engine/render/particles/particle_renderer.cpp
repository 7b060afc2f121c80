/*
 * Turns the particles of a system into mesh instances for one draw call. Show places each one
 * through PlacementOf and takes its colour from the system, while Bounds makes a box that holds
 * them all at any turn. Both ask System for the source and give an empty result without one; the
 * two helpers below it take it for granted.
 */
#include "engine/render/particles/particle_renderer.h"

#include <glm/ext/matrix_transform.hpp>

namespace Engine {

ParticleRenderer::ParticleRenderer() {
  SetSharedMaterial(Material::Shared("Puff"));
  CastsShadows = false;
}

const ParticleSystem* ParticleRenderer::System() const {
  // Looked up again for as long as none is found, so the system may be added later than the
  // renderer.
  if (!system_) system_ = Object().Get<ParticleSystem>();
  return system_.Get();
}

Vector3 ParticleRenderer::VelocityInWorld(const Particle& particle) const {
  return System()->IsInWorldSpace ? particle.Velocity : glm::mat3(Object().Transform.Matrix()) * particle.Velocity;
}

Box ParticleRenderer::Bounds() const {
  const Vector3 origin = Object().Transform.Position();
  const ParticleSystem* system = System();
  if (!system || !Mesh) return {origin, origin};

  // The farthest reach from the pivot on each axis: a mesh from -1 to 3 gives 3. The length of
  // this corner then covers every rotation.
  const Vector3 corner = glm::max(-Mesh->Bounds().min, Mesh->Bounds().max) * Object().Transform.Scale();
  std::optional<Box> around;
  for (const Particle& particle : system->Particles()) {
    const float streak = Facing == ParticleFacing::Streak ? glm::length(VelocityInWorld(particle)) * StreakSeconds : 0;
    const float reach = glm::length(corner * system->SizeNow(particle)) + streak;
    const Vector3 middle = system->PositionInWorld(particle);
    const Box own{middle - reach, middle + reach};
    // The first particle starts the box, so the object's origin doesn't widen it when the
    // particles are far away.
    around = BoxAround(around.value_or(own), own);
  }
  return around.value_or(Box{origin, origin});
}

Matrix4 ParticleRenderer::PlacementOf(const Particle& particle, const CameraView& view) const {
  const Vector3 position = System()->PositionInWorld(particle);
  Vector3 size = System()->SizeNow(particle) * glm::abs(Object().Transform.Scale());
  Quaternion rotation = glm::angleAxis(glm::radians(-particle.Rotation), forward);
  switch (Facing) {
    case ParticleFacing::Camera:
      rotation = view.Rotation * rotation;
      break;
    case ParticleFacing::Ground:
      rotation = FromAngles({90, 0, 0}) * rotation;
      break;
    case ParticleFacing::Emitter:
      rotation = Object().Transform.Rotation() * rotation;
      break;
    case ParticleFacing::Tumbling:
      rotation = FromAngles(particle.Rotation * Vector3(1, 0.7f, 1.3f));
      break;
    case ParticleFacing::Streak: {
      // Dropping the depth leaves the motion as the camera sees it: a particle that flies straight
      // at it isn't drawn out.
      const Vector2 seen = glm::conjugate(view.Rotation) * VelocityInWorld(particle);
      rotation = view.Rotation * glm::angleAxis(std::atan2(seen.y, seen.x), forward);
      size.x += glm::length(seen) * StreakSeconds;
    }
  }
  return glm::scale(glm::translate(Matrix4(1), position) * glm::mat4_cast(rotation), size);
}

ShownMesh ParticleRenderer::Show(const CameraView& view) {
  const ParticleSystem* system = System();
  if (!system) return {};
  instances_.clear();
  for (const Particle& particle : system->Particles()) {
    instances_.push_back({RowsOf(PlacementOf(particle, view)), system->ColorNow(particle), particle.Custom});
  }
  return {.Mesh = Mesh.get(), .Instances = instances_};
}

}  // namespace Engine
