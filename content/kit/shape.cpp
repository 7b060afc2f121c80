/*
 * Collects the triangles of a model in one mesh, each put through the current placement. Nested
 * drawings change that placement, the mirroring and the bone for as long as they run, and restore
 * them afterwards. Finish hands the mesh over and leaves an empty one.
 */
#include "content/kit/shape.h"

#include <utility>

#include "engine/base/text.h"

namespace Game::Kit {

using Engine::Matrix4;
using Engine::Vector4;

void Shape::Triangle(const Corner& a, const Corner& b, const Corner& c) {
  AddFace(a, b, c, 1 + Random(-Grain, Grain));
}

void Shape::AddFace(const Corner& a, const Corner& b, const Corner& c, float brightness) {
  // A mirrored placement reverses the winding, so two corners change places to keep the face
  // pointing outwards.
  const std::array corners{&a, isMirrored_ ? &c : &b, isMirrored_ ? &b : &c};
  std::array<Vector3, 3> placed;
  for (size_t i = 0; i < 3; ++i) placed[i] = placement_ * Vector4(corners[i]->Position, 1);
  const Vector3 outwards = glm::cross(placed[1] - placed[0], placed[2] - placed[0]);
  const float area = glm::length(outwards);
  if (area < 1e-8f) return;

  for (size_t i = 0; i < 3; ++i) {
    mesh_.Submeshes[0].push_back(static_cast<uint32_t>(mesh_.Positions.size()));
    mesh_.Positions.push_back(placed[i]);
    mesh_.Normals.push_back(outwards / area);
    mesh_.Colors.push_back(corners[i]->Paint.Times(brightness).Color);
    mesh_.Glows.push_back(corners[i]->Paint.Glow);
    if (skeleton_) mesh_.BoneWeights.push_back({{bone_}});
  }
}

void Shape::Within(const Matrix4& placement, const Drawing& draw) {
  const Matrix4 outer = std::exchange(placement_, placement_ * placement);
  // The placement is already the combined one here, so a mirror within a mirror counts as none.
  const bool wasMirrored = std::exchange(isMirrored_, glm::determinant(placement_) < 0);
  draw();
  placement_ = outer;
  isMirrored_ = wasMirrored;
}

void Shape::At(const Placement& placement, const Drawing& draw) {
  const Matrix4 turned =
      glm::translate(Matrix4(1), placement.Position) * glm::mat4_cast(Engine::FromAngles(placement.Turn));
  // Scale applies first, then the turn, then the move.
  Within(glm::scale(turned, Vector3(placement.Scale)), draw);
}

void Shape::Around(int count, const Drawing& draw) {
  for (int i = 0; i < count; ++i) At({.Turn = {0, 360.f * static_cast<float>(i) / static_cast<float>(count), 0}}, draw);
}

void Shape::BothSides(const Drawing& draw) {
  draw();
  At({.Scale = {-1, 1, 1}}, draw);
}

void Shape::On(std::string bone, const Drawing& draw) {
  // The place is looked up before the name changes: the mirrored placement itself carries a right
  // bone's position to the left. A shape without a skeleton throws here.
  const Vector3 position = skeleton_.value().PositionOf(bone);
  if (isMirrored_) bone = Engine::Replace(bone, "Right", "Left");
  const uint8_t outer = std::exchange(bone_, NumberOfBone(bone));
  At({position}, draw);
  bone_ = outer;
}

uint8_t Shape::NumberOfBone(const std::string& name) {
  const auto number = static_cast<size_t>(std::ranges::find(mesh_.BoneNames, name) - mesh_.BoneNames.begin());
  if (number == mesh_.BoneNames.size()) {
    mesh_.BoneNames.push_back(name);
    mesh_.BindPoses.push_back(glm::translate(Matrix4(1), -skeleton_.value().PositionOf(name)));
  }
  return static_cast<uint8_t>(number);
}

Vector3 Shape::Scatter(Extent most) {
  // Braces guarantee the draws run x, y, z.
  return {Random(-most.x, most.x), Random(-most.y, most.y), Random(-most.z, most.z)};
}

Engine::MeshData Shape::Finish() {
  mesh_.JoinEqualVertices();
  // The new mesh needs its one empty submesh, because AddFace writes to the first without
  // checking.
  return std::exchange(mesh_, {.Submeshes = {{}}});
}

}  // namespace Game::Kit
