/*
 * Turns a DrawState into OpenGL settings. Apply sets each of them anew without looking at what was
 * set before, so no draw inherits a leftover from the last one.
 */
#include "engine/gpu/draw_state.h"

#include <GLES3/gl3.h>
#include <algorithm>

namespace Engine {

static void SwitchCapability(GLenum capability, bool isOn) {
  isOn ? glEnable(capability) : glDisable(capability);
}

static void ApplyBlending(Blending blend) {
  SwitchCapability(GL_BLEND, blend != Blending::Opaque);
  switch (blend) {
    case Blending::Opaque:
      return;
    case Blending::Alpha:
      return glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    case Blending::Additive:
      // Colours add up, while the factors zero and one leave the target's alpha as it was.
      return glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
    case Blending::Multiply:
      return glBlendFuncSeparate(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE);
  }
}

void DrawState::Apply() const {
  ApplyBlending(Blend);
  SwitchCapability(GL_CULL_FACE, Shown != Faces::Both);
  // OpenGL is told which side to drop, hence the opposite of the one shown.
  glCullFace(Shown == Faces::Back ? GL_FRONT : GL_BACK);
  // OpenGL writes no depth while the test is off, so a state that writes without comparing keeps
  // it on with GL_ALWAYS.
  SwitchCapability(GL_DEPTH_TEST, Depth != DepthTest::Always || WritesDepth);
  glDepthFunc(Depth == DepthTest::Nearer ? GL_LEQUAL : Depth == DepthTest::Farther ? GL_GREATER : GL_ALWAYS);
  glDepthMask(WritesDepth);
  glColorMask(WritesColor, WritesColor, WritesColor, WritesColor);
  SwitchCapability(GL_SCISSOR_TEST, Clip.has_value());
  if (Clip) glScissor(Clip->X, Clip->Y, std::max(Clip->Width, 0), std::max(Clip->Height, 0));
}

}  // namespace Engine
