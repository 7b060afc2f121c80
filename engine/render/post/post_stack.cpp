/*
 * Blends the active volumes into one camera's own effects and draws them in a chain. Prepare fills
 * running_ anew, and Run passes the picture from each effect to the next, the last one drawing
 * into the target.
 */
#include "engine/render/post/post_stack.h"

#include <algorithm>

#include "engine/render/cameras/camera.h"
#include "engine/render/drawing/render_quality.h"
#include "engine/render/materials/property_block.h"
#include "engine/render/post/post_volume.h"

namespace Engine {

void PostStack::Prepare(const Camera& camera) {
  running_.clear();
  if (camera.Target) return;

  std::vector<const PostVolume*> volumes(PostVolume::AllActive().begin(), PostVolume::AllActive().end());
  // Higher priorities are blended later and so weigh more; equal ones keep their order.
  std::ranges::stable_sort(volumes, {}, &PostVolume::Priority);
  for (const PostVolume* volume : volumes) {
    if (volume->Weight > 0) BlendIn(*volume);
  }
  // Only after blending, since Enabled is itself a parameter that volumes override.
  std::erase_if(running_, [](const PostEffect* effect) { return !effect->Enabled.Value; });
  std::ranges::stable_sort(running_, {}, &PostEffect::IsBuiltIn);

  const RenderQuality& quality = RenderQuality::Current();
  if (quality.SmoothsEdges && quality.Samples <= 1) running_.push_back(&smoothing_);
}

void PostStack::BlendIn(const PostVolume& volume) {
  for (const auto& [kept, makeAnother] : volume.Profile.entries_) {
    const PostEffect& settings = *kept;
    if (!settings.IsActive) continue;
    std::unique_ptr<PostEffect>& effect = effects_[typeid(settings)];
    if (!effect) effect = makeAnother();
    if (std::ranges::find(running_, effect.get()) == running_.end()) {
      running_.push_back(effect.get());
      // On an effect's first use in this pass, so nothing stays from the last one.
      for (PostParameterBase* parameter : effect->parameters_) parameter->Reset();
    }
    // Both are of one class, so their parameters match by number. From 10, a volume with weight
    // 0.5 and value 20 gives 15, and a next one with 0.5 and 0 gives 7.5.
    for (size_t number = 0; number < settings.parameters_.size(); ++number) {
      const PostParameterBase& given = *settings.parameters_[number];
      if (given.IsOverridden) effect->parameters_[number]->MoveTowards(given, std::min(volume.Weight, 1.0f));
    }
  }
}

bool PostStack::NeedsDepth() const {
  return std::ranges::any_of(running_, &PostEffect::NeedsDepth);
}

bool PostStack::HidesMovement() const {
  return std::ranges::any_of(running_, &PostEffect::HidesMovement);
}

void PostStack::Run(Camera& camera, const std::shared_ptr<RenderTexture>& picture, RenderTexture& target) {
  static const PropertyId depthTexture("_CameraDepthTexture");
  camera.View().TellShaders(PropertyBlock::Global());
  if (NeedsDepth()) PropertyBlock::Global().SetTexture(depthTexture, picture->Depth());

  std::shared_ptr<RenderTexture> source = picture;
  // There must be at least one effect, so check IsEmpty first.
  for (PostEffect* effect : std::span(running_).first(running_.size() - 1)) {
    std::shared_ptr<RenderTexture> destination = RenderTexture::Temporary(picture->Size());
    effect->Render({camera, source, *destination});
    source = std::move(destination);
  }
  running_.back()->Render({camera, source, target});
  PropertyBlock::Global().Remove(depthTexture);
}

}  // namespace Engine
