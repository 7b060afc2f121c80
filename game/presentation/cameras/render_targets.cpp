/*
 * Connects render textures to raw images and cameras. The two components that go by name look
 * their texture up when enabled and keep it, so a name changed after a successful lookup has no
 * effect.
 */
#include "game/presentation/cameras/render_targets.h"

#include "engine/assets/catalogue.h"
#include "engine/base/log.h"
#include "engine/gpu/render_texture.h"
#include "engine/render/cameras/camera.h"
#include "engine/ui/graphics/raw_image.h"

namespace Game {

void LoadRenderTexture::OnEnabled() {
  auto* image = Object().Get<Engine::RawImage>();
  if (textureName.empty()) return Engine::Log::Error("Camera>> RenderTexture name is empty");
  if (!image) return Engine::Log::Error("Camera>> Couldn't rawImage component");
  if (!texture_) texture_ = Engine::Catalogue::Find<Engine::RenderTexture>(textureName);
  if (!texture_) return Engine::Log::Error("Camera>> Couldn't load render texture");
  image->Texture = texture_;
  Engine::Log::Information("Camera>> Loaded RenderTexture: {0}", textureName);
}

void SetRenderTarget::OnEnabled() {
  auto* camera = Object().Get<Engine::Camera>();
  if (!camera || textureName.empty()) return;
  if (!texture_) texture_ = Engine::Catalogue::Find<Engine::RenderTexture>(textureName);
  // A texture that isn't found leaves the camera without a target, and no error is logged here.
  camera->Target = texture_;
}

void SetRenderTarget::OnDisabled() {
  if (auto* camera = Object().Get<Engine::Camera>()) camera->Target = nullptr;
}

void ForceRender::OnCreated() {
  if (auto* camera = Object().Get<Engine::Camera>()) camera->Target = renderTexture;
}

void ForceRender::OnLateFrame() {
  auto* camera = Object().Get<Engine::Camera>();
  if (!camera) return;
  // Switched off so that the regular drawing doesn't draw it a second time; RenderNow does the
  // work. This is repeated in every frame, so enabling the camera elsewhere doesn't last.
  camera->SetEnabled(false);
  camera->RenderNow();
}

}  // namespace Game
