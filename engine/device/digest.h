#pragma once

#include <string>
#include <string_view>

namespace Engine {

// As hexadecimal digits in lower case.
std::string Sha256Text(std::string_view bytes);   // 64 of them
std::string ContentHash(std::string_view bytes);  // 32: what manifests know a text by
std::string SecretText(size_t byteCount);         // drawn so that nobody can guess it; two digits a byte

}  // namespace Engine
