#pragma once

#include <memory>
#include <vector>

#include "engine/base/colors.h"
#include "engine/gpu/render_texture.h"

namespace Engine {

class Camera;
class PostEffect;

class PostParameterBase {
 public:
  bool IsOverridden = false;  // only then does a volume's value count

  PostParameterBase(const PostParameterBase&) = delete;
  virtual void Reset() = 0;
  virtual void MoveTowards(const PostParameterBase& other, float share) = 0;  // of the same kind

 protected:
  explicit PostParameterBase(PostEffect& owner);
  ~PostParameterBase() = default;
};

// One setting of an effect, as its member: `PostParameter<float> Size{*this, 1};`
template <class T>
class PostParameter final : public PostParameterBase {
 public:
  PostParameter(PostEffect& owner, T usual) : PostParameterBase(owner), Value(usual), usual_(usual) {}

  T Value;
  void Override(T value) {
    Value = std::move(value);
    IsOverridden = true;
  }

 private:
  void Reset() override { Value = usual_; }
  void MoveTowards(const PostParameterBase& other, float share) override {
    const T& goal = static_cast<const PostParameter&>(other).Value;
    if constexpr (std::is_same_v<T, Color>) {
      Value = Mix(Value, goal, share);
    } else if constexpr (std::is_floating_point_v<T> || requires { typename T::length_type; }) {
      Value = glm::mix(Value, goal, share);
    } else {
      Value = goal;
    }
  }

  T usual_;
};

struct PostContext {
  Engine::Camera& Camera;
  std::shared_ptr<RenderTexture> Source;
  RenderTexture& Destination;  // must be filled entirely
};

// A change to a camera's finished picture. In a volume's profile it only holds settings. Each camera makes one more of
// the same class, blends the volumes' settings into that, and lets that one draw: it may keep what it needs for it.
class PostEffect {
 public:
  PostEffect() = default;
  PostEffect(const PostEffect&) = delete;
  virtual ~PostEffect() = default;

 private:
  friend class PostParameterBase;
  friend class PostStack;
  std::vector<PostParameterBase*> parameters_;  // the parameters enter themselves, so it must be made before them

 public:
  bool IsActive = true;  // else its volume has no say in it
  PostParameter<bool> Enabled{*this, false};
  void SetAllOverridden(bool isOverridden);

  virtual void Render(const PostContext& context) = 0;
  virtual bool NeedsDepth() const { return false; }     // in "_CameraDepthTexture"
  virtual bool IsBuiltIn() const { return false; }      // those come last
  virtual bool HidesMovement() const { return false; }  // so the camera keeps its picture while it looks the same way
};

}  // namespace Engine
