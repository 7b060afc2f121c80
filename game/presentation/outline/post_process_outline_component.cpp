/*
 * Keeps the object's renderer on the shared outline list while the component is enabled, and hands
 * it the outline colour through the renderer's overrides rather than its material.
 */
#include "game/presentation/outline/post_process_outline_component.h"

#include "engine/render/renderers/renderer.h"
#include "game/presentation/outline/post_process_outline.h"

namespace Game {

void PostProcessOutlineComponent::OnEnabled() {
  if (auto* renderer = Object().Get<Engine::Renderer>()) OutlineRender::AddRenderer(*renderer);
  SetColor(OutlineTint);
}

void PostProcessOutlineComponent::OnDisabled() {
  if (auto* renderer = Object().Get<Engine::Renderer>()) OutlineRender::RemoveRenderer(*renderer);
}

// The colour is kept even when there is no renderer, because OnEnabled applies OutlineTint again.
void PostProcessOutlineComponent::SetColor(Engine::Color color) {
  OutlineTint = color;
  if (auto* renderer = Object().Get<Engine::Renderer>()) renderer->Overrides().SetColor("_OutlineColor", color);
}

}  // namespace Game
