/*
 * Lets only web addresses through to the function that was connected, and passes its answer back.
 */
#include "engine/device/browser.h"

#include <algorithm>

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/base/text.h"

namespace Engine {

static GameStatic<std::function<bool(const std::string&)>> systemBrowser;

static bool IsWebAddress(const std::string& address) {
  const std::string lower = ToLower(address);
  return (lower.starts_with("http://") || lower.starts_with("https://")) &&
         std::ranges::none_of(address, [](unsigned char byte) { return byte < ' ' || byte == 0x7F; });
}

bool Browser::Open(const std::string& address) {
  if (!IsWebAddress(address)) {
    // Its query may tell who the player is.
    Log::Warning("This is no address of the web, and is not opened: {0}", address.substr(0, address.find('?')));
    return false;
  }
  return *systemBrowser && (*systemBrowser)(Replace(address, " ", "%20"));
}

void Browser::Connect(std::function<bool(const std::string&)> open) {
  *systemBrowser = std::move(open);
}

}  // namespace Engine
