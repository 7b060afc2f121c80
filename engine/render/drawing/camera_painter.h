#pragma once

#include "engine/render/drawing/immediate_lines.h"
#include "engine/render/drawing/sun_shadows.h"
#include "engine/render/lights/camera_lights.h"
#include "engine/render/post/post_stack.h"

namespace Engine {

class Camera;

// Draws one camera's picture: shadows, solid things, see-through things, effects. It keeps its lists for the next, and
// the picture itself for as long as an effect hides what moves in it.
class CameraPainter {
 public:
  explicit CameraPainter(Camera& camera) : camera_(camera) {}
  void Paint(RenderTexture& target);
  bool IsStill();  // the next picture would be the last one again

 private:
  void PaintAnew(RenderTexture& target);
  void ListWhatIsSeen(ShaderVariant shadowed);
  std::shared_ptr<RenderTexture> CanvasFor(const RenderTexture& target) const;
  void DrawWorld(RenderTexture& canvas, RenderTexture& target);
  void Finish(std::shared_ptr<RenderTexture> canvas, RenderTexture& target);

  Camera& camera_;
  CameraView view_;
  std::vector<SeenRenderer> seen_;
  PropertyBlock surroundings_;
  CameraLights lights_;
  SunShadows shadows_;
  DrawList list_;
  ImmediateLines lines_;
  PostStack effects_;

  std::shared_ptr<RenderTexture> still_;
  int64_t stillSince_ = 0;  // by the volumes' comings: a picture serves one screen of the UI
};

}  // namespace Engine
