#pragma once

#include <memory>

#include "engine/gpu/texture.h"

namespace Engine {

enum class TargetFormat {
  Color,
  ColorAndDepth,
  Depth,
  Shadow,  // depth that shaders compare with, through a sampler2DShadow
};

// A texture that is drawn into. It begins transparent.
class RenderTexture final : public Texture {
 public:
  // One with several samples a pixel can't be read by shaders: it is copied to a plain one of its size first.
  explicit RenderTexture(PixelSize size, TargetFormat format = TargetFormat::ColorAndDepth, int samples = 1);
  ~RenderTexture() override;
  // The same with smaller copies, for what is shown far below its size.
  static std::shared_ptr<RenderTexture> WithSmallerCopies(PixelSize size);
  // One that nobody else holds, with whatever it showed last. It is handed out again once it is let go.
  static std::shared_ptr<RenderTexture> Temporary(PixelSize size, TargetFormat format = TargetFormat::Color,
                                                  int samples = 1);
  static void DropUnusedTemporaries();  // those that nobody has asked for in the last few calls

  PixelSize Size() const override { return size_; }
  TargetFormat Format() const { return format_; }
  int Samples() const { return samples_; }
  const std::shared_ptr<RenderTexture>& Depth() const { return depth_; }  // of the format ColorAndDepth
  bool HasPicture() const { return storage_.Exists(); }  // not before it is first used, or when its context has closed

  // What is drawn from now on goes here, with a depth texture of the same size in place of its own if one is given.
  void Activate(RenderTexture* depth = nullptr);
  static RenderTexture* Active();  // may be none
  void Clear(Color color);         // activates it; the depth is cleared too
  static void ClearActive(std::optional<Color> color, bool depth);

  void CopyTo(RenderTexture& other);       // stretched to fit
  void CopyDepthTo(RenderTexture& other);  // of the same size
  void CopyToWindow(PixelSize windowSize);
  Picture Read();  // transparent without a context

 private:
  void Bind() const override;
  void Allocate() const;
  void Attach(uint32_t attachment) const;
  uint32_t Framebuffer(RenderTexture* depth = nullptr);

  PixelSize size_;
  TargetFormat format_;
  int samples_;
  bool hasSmallerCopies_ = false;
  mutable uint64_t copiedEdition_ = 0;
  std::shared_ptr<RenderTexture> depth_;
  mutable GpuName storage_;
  GpuName framebuffer_{GpuName::Kind::Framebuffer};
  bool hasForeignDepth_ = false;
};

}  // namespace Engine
