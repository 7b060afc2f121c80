#pragma once

namespace Game {

// A shake of the main camera that fades away. Nothing happens where that has no shaker.
void ShakeMainCamera(float duration, float amplitude, float frequency);

}  // namespace Game
