/*
 * Paints one camera's picture into a target, or copies a kept one while its effects hide movement
 * and neither the view nor the count of post volumes has changed. A new picture goes through fixed
 * steps: collect lines, find what is seen, gather lights, draw shadows, list the renderers, draw
 * the world and run the effects. A canvas stands between world and target when the target can't be
 * drawn to directly.
 */
#include "engine/render/drawing/camera_painter.h"

#include "engine/render/cameras/camera.h"
#include "engine/render/drawing/render_quality.h"
#include "engine/render/post/post_volume.h"

namespace Engine {

void CameraPainter::Paint(RenderTexture& target) {
  if (IsStill()) return still_->CopyTo(target);
  PaintAnew(target);
  // Without effects that hide movement, the next picture must be painted anew, so the kept one is
  // let go.
  if (!effects_.HidesMovement()) return still_.reset();
  stillSince_ = PostVolume::Comings();
  still_ = RenderTexture::Temporary(target.Size());
  target.CopyTo(*still_);
}

bool CameraPainter::IsStill() {
  // HidesMovement answers for the effects last prepared, so this comes first. view_ is still the
  // one of the last picture painted, and comparing it catches a changed size, layer mask or stage
  // as well as a move.
  effects_.Prepare(camera_);
  return effects_.HidesMovement() && still_ && still_->HasPicture() && stillSince_ == PostVolume::Comings() &&
         view_ == camera_.View();
}

void CameraPainter::PaintAnew(RenderTexture& target) {
  // Handlers run before the view is taken, so a camera they move is drawn from its new place.
  lines_.CollectDuring([&] { Camera::Beginning().Raise(camera_); });

  view_ = camera_.View();
  view_.TellShaders(surroundings_);
  // Find must come after the grid has taken in its changes, and fills seen_ for both the shadows
  // and the list.
  RendererGrid::Get().TakeInChanges();
  RendererGrid::Get().Find(view_, Frustum(view_.WorldToClip()), seen_);
  lights_.Gather(view_, camera_.OwnAtmosphere.value_or(Atmosphere::OfWorld()));
  ListWhatIsSeen(camera_.ShowsShadows ? shadows_.Draw(lights_.Sun(), view_, seen_, surroundings_) : ShaderVariant());

  // Prepared again, as the handlers may have changed the camera since IsStill asked.
  effects_.Prepare(camera_);
  std::shared_ptr<RenderTexture> canvas = CanvasFor(target);
  DrawWorld(canvas ? *canvas : target, target);
  if (canvas) Finish(std::move(canvas), target);
}

void CameraPainter::ListWhatIsSeen(ShaderVariant shadowed) {
  list_.Clear();
  for (const auto& [renderer, bounds, changedAt] : seen_) {
    const int layer = renderer->Object().Layer();
    ShaderVariant variant = renderer->ReceivesShadows ? shadowed : ShaderVariant();
    // Set after the shadow variant is chosen, so a renderer that takes no shadows can still be lit
    // by pixel.
    variant.IsLitByPixel = lights_.NeedsPixels(bounds, layer);
    list_.Add(*renderer, view_, {&lights_.OnLayer(layer), variant, view_.DepthOf(bounds.Center())});
  }
}

// None when the target itself will do.
std::shared_ptr<RenderTexture> CameraPainter::CanvasFor(const RenderTexture& target) const {
  // What is there already can't be copied into several samples a pixel.
  const int samples = camera_.Background ? std::max(RenderQuality::Current().Samples, 1) : 1;
  // Without a background the target's picture is copied in first, so the canvas keeps its full
  // size.
  const PixelSize size = camera_.Background ? camera_.ScaledSize() : target.Size();
  // A target of 1920 x 1080 with a factor of 0.5 needs a canvas of 960 x 540 even without effects;
  // so does a target that has no depth.
  if (samples == 1 && effects_.IsEmpty() && size == target.Size() && target.Depth()) return nullptr;
  return RenderTexture::Temporary(size, TargetFormat::ColorAndDepth, samples);
}

void CameraPainter::DrawWorld(RenderTexture& canvas, RenderTexture& target) {
  // The old picture has to be in the canvas before anything is drawn over it. When the canvas is
  // the target itself, it is there already.
  if (!camera_.Background && &canvas != &target) target.CopyTo(canvas);
  canvas.Activate();
  RenderTexture::ClearActive(camera_.Background, true);
  list_.Draw(surroundings_);
  lines_.Paint(view_, surroundings_);
  surroundings_.Remove("shadowMap");  // the next camera can have it
  Camera::WorldDrawn().Raise(camera_);
}

void CameraPainter::Finish(std::shared_ptr<RenderTexture> canvas, RenderTexture& target) {
  // This copy also brings a smaller canvas to the size of the target, and several samples down to
  // one.
  if (effects_.IsEmpty()) return canvas->CopyTo(target);
  if (canvas->Samples() > 1) {
    // The effects get a picture with one sample a pixel; its depth is copied only if one of them
    // reads it.
    std::shared_ptr<RenderTexture> plain = RenderTexture::Temporary(canvas->Size(), TargetFormat::ColorAndDepth);
    canvas->CopyTo(*plain);
    if (effects_.NeedsDepth()) canvas->CopyDepthTo(*plain);
    canvas = std::move(plain);
  }
  effects_.Run(camera_, canvas, target);
}

}  // namespace Engine
