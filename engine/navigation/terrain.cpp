/*
 * Describes boxes and upright prisms in the two forms that a navigation mesh needs: triangles for
 * the surface and solids for the space inside. Shapes are made as rings of corners that AddHull
 * joins into a closed hull. The order of the corners decides which way the triangles face, and
 * with it whether a top can count as floor.
 */
#include "engine/navigation/terrain.h"

namespace Engine {

static std::vector<Vector3> RingOf(const Transform& transform, const Box& box, float height) {
  return {transform.ToWorld({box.min.x, height, box.min.z}), transform.ToWorld({box.min.x, height, box.max.z}),
          transform.ToWorld({box.max.x, height, box.max.z}), transform.ToWorld({box.max.x, height, box.min.z})};
}

Prism Prism::Square(const Transform& transform, const Box& localBox) {
  const Box bounds = transform.ToWorld(localBox);
  Prism prism{RingOf(transform, localBox, localBox.Center().y), bounds.max.y};
  // The ring is taken at half height and then laid flat, so a slight tilt neither shifts the
  // outline to one side nor leaves its foot uneven.
  for (Vector3& corner : prism.outline) corner.y = bounds.min.y;
  return prism;
}

Prism Prism::Round(const Box& worldBox) {
  constexpr int sides = 10;
  const Vector3 foot(worldBox.Center().x, worldBox.min.y, worldBox.Center().z);
  Prism prism{{}, worldBox.max.y};
  for (int side = 0; side < sides; ++side) {
    const float angle = glm::radians(360.0f / sides * static_cast<float>(side));
    // Scaled by half the width and half the depth separately, so an oblong box gives an oval.
    prism.outline.push_back(foot + Vector3(std::sin(angle), 0, std::cos(angle)) * worldBox.Size() * 0.5f);
  }
  return prism;
}

Box Prism::Bounds() const {
  // The outline must have at least one corner.
  Box around{outline.front(), outline.front()};
  for (const Vector3 corner : outline) around = BoxAround(around, {corner, {corner.x, top, corner.z}});
  return around;
}

// The walls between two rings, and a lid on each.
static void AddHull(std::vector<Terrain::Triangle>& triangles, const std::vector<Vector3>& low,
                    const std::vector<Vector3>& high, bool isWalkable) {
  for (size_t corner = 0; corner < low.size(); ++corner) {
    const size_t next = (corner + 1) % low.size();
    triangles.push_back({{low[corner], low[next], high[next]}, isWalkable});
    triangles.push_back({{low[corner], high[next], high[corner]}, isWalkable});
    // The lids are fans around corner 0, so the two edges that touch it are left out. A ring of 4
    // gives 8 wall and 4 lid triangles. The lower lid is wound the other way round to face down.
    if (corner == 0 || next == 0) continue;
    triangles.push_back({{high[0], high[corner], high[next]}, isWalkable});
    triangles.push_back({{low[0], low[next], low[corner]}, isWalkable});
  }
}

void Terrain::AddBox(const Transform& transform, const Box& localBox, bool isWalkable) {
  // Up to about 2.6 degrees of tilt, upside down included. A box tilted further would not fit an
  // upright prism and gives only its triangles.
  const bool isUpright = std::abs(transform.Up().y) > 0.999f;
  if (isUpright) solids.push_back(Prism::Square(transform, localBox));
  AddHull(triangles, RingOf(transform, localBox, localBox.min.y), RingOf(transform, localBox, localBox.max.y),
          isWalkable);
}

void Terrain::AddPrism(Prism prism, bool isWalkable) {
  std::vector<Vector3> high = prism.outline;
  for (Vector3& corner : high) corner.y = prism.top;
  AddHull(triangles, prism.outline, high, isWalkable);
  solids.push_back(std::move(prism));
}

}  // namespace Engine
