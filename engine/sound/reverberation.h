#pragma once

#include <cstddef>
#include <vector>

namespace Engine {

// Lets the samples ring on in a room, which makes them longer. More echo is a louder and a larger room. Each side of a
// stereo sound gets a slightly different one, which makes it wide.
void AddReverberation(std::vector<float>& samples, float rate, float echo, size_t side);

}  // namespace Engine
