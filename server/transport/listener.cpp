/*
 * Sorts what arrives on one port by its target. Converse opens a session of the host for a line to
 * a service, and Find answers a request for a published file. The constructor hands both to the
 * socket threads as callbacks, and both tell the host where this client finds the files, which
 * FilesAddress works out.
 */
#include "server/transport/listener.h"

#include <algorithm>
#include <ranges>
#include <thread>

#include "engine/device/web_request.h"
#include "engine/online/line/socket_link.h"

namespace Server {

Listener::Listener(IHost& host, const Engine::ListenerSettings& settings)
    : host_(host),
      address_{settings.Address, 0, !settings.CertificateFile.empty()},
      sockets_(std::max(1u, std::thread::hardware_concurrency())) {
  // Checked before Listen, so that no port is open when this throws.
  if (!address_.IsSecure && !Engine::IsLoopback(settings.Address)) {
    throw std::invalid_argument("Anywhere but on loopback the server needs a certificate and its key.");
  }
  // Listen answers the port in use, which takes the place of the 0 above. The callbacks read
  // IsSecure, which is settled before, and not the port. They hold this, so the listener must stay
  // where it is.
  address_.Port =
      sockets_.Listen(settings, {std::bind_front(&Listener::Converse, this), std::bind_front(&Listener::Find, this)});
}

static std::optional<Engine::OnlineService> ServiceAt(const std::string& target) {
  using enum Engine::OnlineService;
  for (const Engine::OnlineService service : {Backend, Rooms, Chat}) {
    if (target == Engine::TargetOf(service)) return service;
  }
  return {};
}

static bool IsOlderGames(const std::string& target) {
  // The range stops before protocolVersion: at 4 it would try 1, 2 and 3. Older targets of Rooms
  // and Chat don't count.
  return std::ranges::any_of(std::views::iota(1, Engine::protocolVersion), [&](int version) {
    return target == Engine::TargetOf(Engine::OnlineService::Backend, version);
  });
}

std::optional<Engine::Conversation> Listener::Converse(const std::string& hostName, const std::string& target,
                                                       std::shared_ptr<Engine::MemoryBudget> budget) const {
  const std::optional<Engine::OnlineService> service = ServiceAt(target);
  if (!service && !IsOlderGames(target)) return {};
  const auto outbox = std::make_shared<Engine::Outbox>(Engine::largestFrameToGame, budget);
  const std::string files = FilesAddress(hostName);
  const std::shared_ptr<ISession> session =
      service ? host_.Open(*service, outbox, files) : host_.OpenForOlderGame(outbox, files);
  if (!session) return {};
  // The two bound functions share ownership of the session, so it lives as long as the
  // conversation keeps them.
  return Engine::Conversation{.Outgoing = outbox,
                              .LargestFrame = Engine::LargestFrameTo(service.value_or(Engine::OnlineService::Backend)),
                              .Receive = std::bind_front(&ISession::Receive, session),
                              .IsWelcome = std::bind_front(&ISession::KnowsItsPlayer, session)};
}

std::optional<std::string> Listener::Find(const std::string& hostName, const std::string& target) const {
  const std::string folder = std::string(Engine::filesTarget) + "/";
  if (!target.starts_with(folder)) return {};
  // The query is cut off before unescaping, so an escaped question mark stays part of the file's
  // name.
  const std::string path = target.substr(0, target.find('?')).substr(folder.size());
  return host_.FindFile(Engine::UnescapeAddress(path), FilesAddress(hostName));
}

// By the name that the client has used, which is the one that the certificate is good for.
std::string Listener::FilesAddress(const std::string& hostName) const {
  return (address_.IsSecure ? "https://" : "http://") + hostName + std::string(Engine::filesTarget);
}

}  // namespace Server
