/*
 * Draws outlines around registered renderers as a full-screen effect. The list of targets is
 * shared by all users of OutlineRender, and each change to it raises an event. Render first draws
 * the targets as flat silhouettes into a texture, then sets up the outline material to read it,
 * blurs the line if asked, and lays the result over the picture.
 */
#include "game/presentation/outline/post_process_outline.h"

#include <algorithm>

#include "engine/base/game_static.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/renderers/mesh_renderer.h"

namespace Game {
namespace {

// Handed to DrawFullScreen as pass numbers, so the order must match the passes of the outline
// material.
enum OutlinePass : size_t { LineOverPicture, LineAlone, GlowOverPicture };

struct OutlineTargets {
  std::vector<Engine::Ref<Engine::Renderer>> Renderers;
  Engine::Event<> Changed;
};

Engine::GameStatic<OutlineTargets> outlineTargets;

size_t SubmeshCountOf(const Engine::Renderer& renderer) {
  const auto* withMesh = dynamic_cast<const Engine::MeshRenderer*>(&renderer);
  return withMesh && withMesh->Mesh() ? withMesh->Mesh()->SubmeshCount() : 1;
}

}  // namespace

void OutlineRender::AddRenderer(Engine::Renderer& renderer) {
  auto& renderers = outlineTargets->Renderers;
  // A renderer added twice is listed once, so a single removal is enough; the event is raised
  // either way.
  if (std::ranges::find(renderers, &renderer) == renderers.end()) renderers.emplace_back(renderer);
  onTargetsChanged().Raise();
}

void OutlineRender::RemoveRenderer(Engine::Renderer& renderer) {
  // Sweeps out renderers that have been destroyed in the meantime as well.
  std::erase_if(outlineTargets->Renderers, [&](const auto& known) { return !known || known == &renderer; });
  onTargetsChanged().Raise();
}

const std::vector<Engine::Ref<Engine::Renderer>>& OutlineRender::Renderers() {
  return outlineTargets->Renderers;
}

Engine::Event<>& OutlineRender::onTargetsChanged() {
  return outlineTargets->Changed;
}

void OutlineRender::Render(const PostProcessOutline& settings, const Engine::PostContext& context) {
  silhouette_->SetFloat("_DepthOverlap", -settings.DepthOverlap.Value);
  DrawSilhouettes(context.Camera);
  // Must follow the silhouettes, whose texture may just have been replaced, and precede the blur,
  // which draws with this material.
  SetUpOutline(settings, context.Camera);
  if (settings.BlurOutline.Value) BlurOutline(settings, context.Source);
  Engine::DrawFullScreen(context.Source, context.Destination, outline_,
                         settings.BlurOutline.Value ? GlowOverPicture : LineOverPicture);
}

void OutlineRender::DrawSilhouettes(const Engine::Camera& camera) {
  if (!silhouettes_ || silhouettes_->Size() != camera.ScaledSize()) {
    silhouettes_ = std::make_shared<Engine::RenderTexture>(camera.ScaledSize());
  }
  buffer_.Clear();
  buffer_.SetTarget(silhouettes_);
  buffer_.ClearTarget({0, 0, 0, 0});
  buffer_.LookThrough(camera);
  for (const Engine::Ref<Engine::Renderer>& renderer : Renderers()) {
    // Destroyed renderers stay listed until the next removal.
    if (!renderer) continue;
    for (size_t submesh = 0; submesh < SubmeshCountOf(*renderer); ++submesh) {
      buffer_.DrawRenderer(*renderer, silhouette_, submesh);
    }
  }
  buffer_.Execute();
}

void OutlineRender::SetUpOutline(const PostProcessOutline& settings, const Engine::Camera& camera) {
  // Turns pixels into shares of the picture: 2 at 1920 by 1080 gives about 0.00104 across and
  // 0.00185 down. Less than 1 counts as 1.
  const Engine::Vector2 thickness =
      static_cast<float>(std::max(settings.OutlineThickness.Value, 1)) / camera.Size().AsVector();
  outline_.SetFloat("_LineThicknessX", thickness.x);
  outline_.SetFloat("_LineThicknessY", thickness.y);
  outline_.SetFloat("_FillAmount", settings.OutlineFillAmount.Value);
  outline_.SetFloat("_OutlineGlobalIntensity", settings.OutlineGlobalIntensity.Value);
  // Without blur a neutral 1 takes the place of the glow setting.
  outline_.SetFloat("_overGlow", settings.BlurOutline.Value ? settings.OverGlow.Value : 1);
  outline_.SetFloat("_hardness", settings.Hardness.Value + 1);
  outline_.SetTexture("_OutlineSource", silhouettes_);

  outline_.SetKeyword("DEPTH_CULLING", settings.DepthCulling.Value);
  outline_.SetTexture("_OutlineDepth", silhouettes_->Depth());
  outline_.SetFloat("_DrawOnlyVisiblePart", settings.DepthOutlineBreak.Value ? 0 : 1);
  outline_.SetFloat("_DepthDiffSign", settings.InvertDepthCulling.Value ? -1 : 1);
}

// Leaves the blurred line in the place of the silhouettes.
void OutlineRender::BlurOutline(const PostProcessOutline& settings, const Target& picture) {
  // The bounds also hold the half-sized texture between 16 and 1024: a setting of 4000 gives 2048
  // and 1024.
  const int size = std::clamp(settings.DownsampleSize.Value, 32, 2048);
  const Target line = Engine::RenderTexture::Temporary(silhouettes_->Size());
  const Target large = Engine::RenderTexture::Temporary({size, size});
  const Target small = Engine::RenderTexture::Temporary({size / 2, size / 2});
  Engine::DrawFullScreen(picture, *line, outline_, LineAlone);
  line->CopyTo(*large);

  // In texture coordinates: a scale of 1 at size 256 moves by 1/256, one texel of the large
  // texture.
  const Engine::Vector2 step = settings.BlurScale.Value / static_cast<float>(size);
  for (int iteration = 0; iteration < settings.Iterations.Value; ++iteration) {
    // Across into the small texture, then down back into the large one, so each round ends where
    // the next begins. With no rounds the line is merely resampled.
    blur_.SetVector("_u_Scale", Engine::Vector3(step.x, 0, 0));
    Engine::DrawFullScreen(large, *small, blur_);
    blur_.SetVector("_u_Scale", Engine::Vector3(0, step.y, 0));
    Engine::DrawFullScreen(small, *large, blur_);
  }
  // The outline material already reads this texture, so the final pass finds the blurred line
  // without being set up again.
  large->CopyTo(*silhouettes_);
}

}  // namespace Game
