/*
 * Checks that a SocketLink can be destroyed while its host lookup hangs, by replacing getaddrinfo
 * with one that stalls for a single host name and hands other lookups to the system's.
 */
#include <atomic>
#include <dlfcn.h>
#include <netdb.h>
#include <thread>

#include <gtest/gtest.h>

#include "engine/online/line/socket_link.h"

static constexpr const char* slowHost = "slow.example";
static std::atomic<bool> isSearching = false;

// In place of the system's, which nobody can slow down.
extern "C" int getaddrinfo(const char* host, const char* service, const addrinfo* wishes, addrinfo** found) {
  if (!host || std::string_view(host) != slowHost) {
    static const auto ofTheSystem = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    return ofTheSystem(host, service, wishes, found);
  }
  isSearching = true;
  for (int tenths = 0; isSearching && tenths < 300; ++tenths) {
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
  }
  isSearching = false;
  return EAI_AGAIN;
}

namespace Engine {
namespace {

TEST(SocketLink, EndsWhileTheSystemStillSearchesForTheHost) {
  {
    SocketLink link({slowHost, 1});
    const auto line = link.Open(OnlineService::Backend);
    while (!isSearching) std::this_thread::yield();
  }
  // Still true means that the destructor returned before the lookup ended. Setting it to false
  // also releases the stalled lookup, which else gives up after 300 waits of 0.1 s.
  EXPECT_TRUE(isSearching.exchange(false));
}

}  // namespace
}  // namespace Engine
