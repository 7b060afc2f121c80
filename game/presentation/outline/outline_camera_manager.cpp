/*
 * Two triggers lead to AdaptOutline: the gear combiner's flag, looked at in each frame, and a
 * changed field of view, looked at late in the frame. It updates the materials at once, but the
 * outlines in the hands wait in a routine until their weapon is visible.
 */
#include "game/presentation/outline/outline_camera_manager.h"

#include "engine/async/waits.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/render/renderers/outline.h"
#include "game/weapons/gear/character_gear_combiner_component.h"

namespace Game {

void OutlineCameraManager::OnFrame() {
  auto* combiner = Object().Get<CharacterGearCombinerComponent>();
  if (!combiner || !combiner->GetUpdateOutline()) return;
  // Cleared first, so that one change of gear leads to one update.
  combiner->SetUpdateOutline(false);
  AdaptOutline();
}

void OutlineCameraManager::OnLateFrame() {
  const Engine::Camera* camera = Engine::Camera::Main();
  if (camera && !camera->IsOrthographic && camera->FieldOfView != cameraFOV_) AdaptOutline();
}

void OutlineCameraManager::AdaptOutline() {
  static const Engine::PropertyId fieldOfView("_CameraFov");
  // Remembering the value is what keeps OnLateFrame quiet until the view changes again.
  if (const Engine::Camera* camera = Engine::Camera::Main()) cameraFOV_ = camera->FieldOfView;
  for (const Engine::Renderer* renderer : Object().GetAllBelow<Engine::Renderer>()) {
    for (const auto& material : renderer->SharedMaterials()) {
      if (material) material->SetFloat(fieldOfView, cameraFOV_);
    }
  }
  // Ends waits left from an earlier call, which would otherwise pile up while the view keeps
  // changing.
  StopRoutines();
  for (const Engine::Ref<Engine::GameObject>& hand : {xtra_hand_R, xtra_hand_L}) {
    if (hand && !hand->Children().empty()) (void)StartRoutine(CorrectWeapon(hand));
  }
}

Engine::Routine OutlineCameraManager::CorrectWeapon(Engine::Ref<Engine::GameObject> hand) {
  const Engine::Ref<Engine::Outline> outline = hand->GetBelow<Engine::Outline>();
  if (!outline || outline->Renderers().empty()) co_return;
  const Engine::Ref<Engine::MeshRenderer> first = outline->Renderers().front();
  while (first && !first->IsVisible()) co_await Engine::NextFrame{};
  // Checked again, as the outline may have been destroyed during the wait.
  if (outline) outline->Reapply();  // which first takes the stale materials off
}

}  // namespace Game
