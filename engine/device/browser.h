#pragma once

#include <functional>
#include <string>

namespace Engine {

// The player's own program for pages of the web.
class Browser {
 public:
  // Only http and https: any other address is logged and refused, since texts from the network can hold links.
  static bool Open(const std::string& address);

  // The window hands addresses to the system. Without one, nothing opens.
  static void Connect(std::function<bool(const std::string& address)> open);
};

}  // namespace Engine
