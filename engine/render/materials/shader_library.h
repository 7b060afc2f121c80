#pragma once

#include <string>

#include "engine/render/materials/shader.h"

namespace Engine {

// The GLSL that stands before a pass's own code.
std::string VertexLibrary(ShaderLibrary library);
std::string FragmentLibrary(ShaderLibrary library);

}  // namespace Engine
