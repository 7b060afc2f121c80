/*
 * Measures a model's vertices and places the camera and the pivot to suit. Frame drives this and
 * needs activeObj_, uiAngle_ and parentRotation_ to be set. Furnishings first try a fixed camera
 * place and keep it if the model fits; otherwise AdjustCameraFromObjectBounds centres the camera
 * on the model, and MoveCameraZ backs a perspective camera off until the box is in view.
 */
#include <algorithm>

#include "engine/base/log.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/renderers/skinned_renderer.h"
#include "game/screens/items/preview/preview_log.h"
#include "game/screens/items/preview/ui_3d_display_objects.h"
#include "game/screens/items/preview/ui_3d_object_angle.h"

namespace Game {

using Engine::Box;
using Engine::Vector3;

// Adding the position cancels the one that ToLocal takes away. With the object at (5, 0, 0),
// unturned and unscaled, (1, 2, 3) becomes (6, 2, 3) and comes back as (1, 2, 3).
Vector3 InverseVector(const Engine::GameObject& space, Vector3 vector) {
  return space.Transform.ToLocal(vector + space.Transform.Position());
}

// A flat model is framed around the origin.
static Vector3 MiddleToFrame(const Box& box) {
  const float depth = box.max.z - box.min.z;
  // With max.x and max.y at 0.5, a depth of 0.01 gives 0.00005 and counts as flat, while a depth
  // of 0.1 gives 0.005 and has a body.
  const bool hasBody = depth * depth * (box.max.x * box.max.x + box.max.y * box.max.y) > 0.0001f;
  return hasBody ? (box.min + box.max) / 2.f : Vector3(0);
}

void UI_3dDisplayObjects::Frame(Family family) {
  const bool keepsItsDistance = family == Family::Furnishing && cameraRT;  // as long as it fits
  if (keepsItsDistance) {
    cameraRT->Object().Transform.SetLocalPosition(camLocalPos_Furnishing);
    LogPreview("SquareBoundsForConference ");
  }
  const std::string& name = activeObj_->Name;
  const auto box =
      GetMeshesBounds(*activeObj_, family == Family::Decoration, !uiAngle_->DesconsiderSkinnedMeshRenderer());
  if (family == Family::Weapon && !testing) OutlineModel();
  // Without vertices there is nothing to fit the camera to. The custom position is applied first,
  // so the pivot goes to where the model ends up.
  if (!box) {
    if (uiAngle_->IsUsingCustomPosition()) LogPreview("{0} is using custom position", name);
    uiAngle_->ApplyCustomPosition();
    LogPreview("couldn't read vertices count.");
    return HangOnPivot(activeObj_->Transform.Position());
  }

  const Vector3 centre = MiddleToFrame(*box), size = box->max - box->min;
  LogPreview("object Intersection: {0}", centre);
  LogPreview("{0} width: {1}, height: {2}, depth: {3}", name, size.x, size.y, size.z);
  // The corners of a building reach further while it turns.
  const Vector3 reach = size * (family == Family::Furnishing || family == Family::Decoration ? 0.12f : 0);
  // A building 4 wide reaches 0.48 further on both sides, so a width of 4.96 has to fit. Weapons
  // and gear are taken as measured.
  const Box swept{box->min - reach, box->max + reach};
  if (keepsItsDistance && IsInView(swept)) {
    LogPreview("don't need to adjust bounds. ParentRotation at local position {0}", InverseVector(Object(), centre));
    return HangOnPivot(centre);
  }
  if (keepsItsDistance) LogPreview("need to adjust {0} bounds", name);
  if (cameraRT) AdjustCameraFromObjectBounds(swept, centre);
}

std::optional<Box> UI_3dDisplayObjects::GetMeshesBounds(const Engine::GameObject& model, bool isDecoration,
                                                        bool withSkinned) {
  // Of a decoration only the first child is measured, the one AddToCache leaves active. The root's
  // own renderer lies outside that child and is added separately.
  const Engine::GameObject& measured = isDecoration && !model.Children().empty() ? *model.Children().front() : model;
  std::vector<Engine::MeshRenderer*> renderers = measured.GetAllBelow<Engine::MeshRenderer>();
  if (auto* own = model.Get<Engine::MeshRenderer>(); own && &measured != &model) renderers.push_back(own);

  std::optional<Box> box;
  for (const Engine::MeshRenderer* renderer : renderers) {
    if (!renderer->Mesh() || (!withSkinned && dynamic_cast<const Engine::SkinnedRenderer*>(renderer))) continue;
    for (const Vector3 vertex : renderer->Mesh()->Data().Positions) {
      const Vector3 point = renderer->Object().Transform.ToWorld(vertex);
      // The first vertex starts the box and the others widen it. If no mesh counts, the box stays
      // empty and Frame takes its path without bounds.
      box = box ? Box{glm::min(box->min, point), glm::max(box->max, point)} : Box{point, point};
    }
  }
  return box;
}

bool UI_3dDisplayObjects::IsInView(const Box& box) const {
  return std::ranges::all_of(std::array{box.min, box.max}, [&](Vector3 corner) {
    const Vector3 seen = cameraRT->WorldToViewport(corner);
    // The corner must lie in front of the camera and within the margin: with a ViewMargin of 0.1,
    // x and y may run from 0.1 to 0.9.
    return seen.z > 0 && std::max(std::abs(seen.x - 0.5f), std::abs(seen.y - 0.5f)) <= 0.5f - ViewMargin;
  });
}

void UI_3dDisplayObjects::AdjustCameraFromObjectBounds(const Box& box, Vector3 centre) {
  Engine::Transform& tripod = cameraRT->Object().Transform;
  if (cameraRT->IsOrthographic) {
    const float width = box.max.x - box.min.x, height = box.max.y - box.min.y;
    tripod.SetPosition({centre.x, centre.y, tripod.Position().z});
    // A height of zero is caught first, since the last case divides by it.
    cameraRT->OrthographicSize = height <= 0 ? 1 : width < 1 && height < 1 ? std::min(width, height) : width / height;
    return;
  }
  // Starts in the middle of the model, from where MoveCameraZ backs out along negative z. It moves
  // the camera but doesn't turn it.
  tripod.SetPosition(centre);
  LogPreview("calling MoveCameraZ from AdjustCameraSize");
  MoveCameraZ(box);
  ApplyRotationParent(centre);
}

void UI_3dDisplayObjects::MoveCameraZ(const Box& box) {
  constexpr int mostSteps = 200;
  Engine::Transform& tripod = cameraRT->Object().Transform;
  for (int step = 0; !IsInView(box); ++step) {
    // At most 200 steps of 2 units, so 400 in all. After the warning the camera stays there and
    // the model is still hung on the pivot.
    if (step == mostSteps) return Engine::Log::Warning("Menu3D {0} doesn't fit into the view.", activeObj_->Name);
    tripod.SetPosition(tripod.Position() + Vector3(0, 0, -2));
  }
}

void UI_3dDisplayObjects::ApplyRotationParent(Vector3 centre) {
  // Both shifts come before the model is hung on the pivot. A crossbow ends at the rig's default
  // place even if it has a custom position.
  uiAngle_->ApplyCustomPosition();
  if (uiAngle_->GetWeaponType() == "CrossbowWeapon") {
    activeObj_->Transform.SetLocalPosition(crossbowWeaponDefaultPosition);
  }
  HangOnPivot(centre);
}

void UI_3dDisplayObjects::HangOnPivot(Vector3 place) {
  // The pivot moves before the model is attached; the other way round it would carry the model
  // along.
  parentRotation_->Transform.SetPosition(InverseVector(Object(), place));
  activeObj_->SetParent(parentRotation_.Get());
}

}  // namespace Game
