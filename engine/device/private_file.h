#pragma once

#include <filesystem>

namespace Engine {

// Nobody but its owner may read the file or write it, as with those that Files writes. For what something else opens:
// an empty one is made where there is none.
void MakePrivate(const std::filesystem::path& file);

}  // namespace Engine
