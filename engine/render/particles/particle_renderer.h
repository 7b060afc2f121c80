#pragma once

#include "engine/render/particles/particle_system.h"
#include "engine/render/renderers/renderer.h"

namespace Engine {

enum class ParticleFacing {
  Camera,
  Streak,   // towards the camera, and drawn out along its way
  Ground,   // lying flat
  Emitter,  // turned like the object
  Tumbling  // about all axes, for chips and leaves
};

// Shows the particles of its object's system in one draw call. At first they are soft dots.
// Each is an instance of the mesh, so its shader always gets its colour and both custom vectors.
class ParticleRenderer final : public Renderer {
 public:
  ParticleRenderer();

  std::shared_ptr<Engine::Mesh> Mesh = Engine::Mesh::Quad();
  ParticleFacing Facing = ParticleFacing::Camera;
  float StreakSeconds = 0.05f;  // a streak is as much longer as the way of this time

  Box Bounds() const override;
  ShownMesh Show(const CameraView& view) override;

 private:
  bool IsRestless() const override { return true; }
  const ParticleSystem* System() const;
  Matrix4 PlacementOf(const Particle& particle, const CameraView& view) const;
  Vector3 VelocityInWorld(const Particle& particle) const;

  mutable Ref<ParticleSystem> system_;
  std::vector<MeshInstance> instances_;
};

}  // namespace Engine
