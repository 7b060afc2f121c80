/*
 * Keeps one camera's effects: Prepare chooses them, and the other calls work on that choice until
 * the next Prepare. effects_ owns one per class, while running_ only points to them or to
 * smoothing_.
 */
#pragma once

#include <map>
#include <typeindex>

#include "engine/render/post/built_in_effects.h"

namespace Engine {

class PostVolume;

// One camera's effects.
class PostStack {
 public:
  void Prepare(const Camera& camera);  // blends the volumes
  bool IsEmpty() const { return running_.empty(); }
  bool NeedsDepth() const;
  bool HidesMovement() const;
  void Run(Camera& camera, const std::shared_ptr<RenderTexture>& picture, RenderTexture& target);

 private:
  void BlendIn(const PostVolume& volume);

  std::map<std::type_index, std::unique_ptr<PostEffect>> effects_;
  std::vector<PostEffect*> running_;
  EdgeSmoothing smoothing_;
};

}  // namespace Engine
