#pragma once

namespace Engine {

// How much the picture may cost. The frame rate and vertical sync are the Screen's, the texture limit is the Gpu's.
struct RenderQuality {
  static RenderQuality& Current();

  int Samples = 4;         // a pixel; 0 or 1 is without multisampling
  int ShadowCascades = 1;  // 0 is 1; at most 4
  // How far shadows reach, in metres from where the camera's line of sight first comes near anything. 0 is none.
  float ShadowDistance = 40;
  float ResolutionFactor = 1;  // below 1 the world is drawn smaller and stretched; the UI stays sharp

  // A preset, from 0 to 5, sets the values below it and leaves those above.
  static constexpr int presetCount = 6;
  void UsePreset(int index);
  int Preset = 4;
  int ShadowMapSize = 2048;
  bool SmoothsEdges = true;  // by a filter, where there is no multisampling
};

}  // namespace Engine
