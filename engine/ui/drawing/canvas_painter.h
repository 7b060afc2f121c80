#pragma once

namespace Engine {

// Overlays are painted with every picture of the screen. Cameras paint the other canvases once this has been called.
void LetCamerasPaintCanvases();

}  // namespace Engine
