#pragma once

#include "engine/render/cameras/virtual_camera.h"

namespace Engine {

enum class BlendStyle { Cut, EaseInOut, EaseIn, EaseOut, Linear };

struct CameraBlend {
  BlendStyle Style = BlendStyle::EaseInOut;
  float Seconds = 2;
};

// Gives the camera of its object the point of view of the active virtual camera with the highest priority.
class CameraDirector final : public Listed<CameraDirector> {
 public:
  CameraBlend DefaultBlend;  // from one to the next; a blend that is running keeps its own

  VirtualCamera* Live() const { return live_.Get(); }
  bool IsBlending() const { return blend_.Style != BlendStyle::Cut && elapsed_ < blend_.Seconds; }

  void Advance(float seconds);

 private:
  void SwitchTo(VirtualCamera& next);
  float ShareOfLive() const;

  Ref<VirtualCamera> live_;
  Ref<VirtualCamera> left_;  // still followed while the blend leaves it
  CameraPose from_, shown_;
  CameraBlend blend_{BlendStyle::Cut};
  float elapsed_ = 0;
};

}  // namespace Engine
