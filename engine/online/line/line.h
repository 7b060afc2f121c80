#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/enumeration.h"

namespace Engine {

// Who raises it raises the second number in content/version.txt, too: players compare it.
inline constexpr int protocolVersion = 5;

GAME_ENUM(OnlineService, Backend, Rooms, Chat)

// How a line ends that the server has declined. It takes those of older games, to tell them so.
inline constexpr const char* serverIsOlder = "The server doesn't know this version of the game.";

// The game's end of a connection to one service. Messages arrive whole and in order, and no call waits.
class ILine {
 public:
  struct Arrivals {
    std::vector<std::vector<uint8_t>> Messages;
    std::optional<std::string> End;  // why the line broke after these
  };

  virtual ~ILine() = default;  // hangs up
  virtual void Send(std::vector<uint8_t> message) = 0;
  virtual Arrivals Receive() = 0;
  // The clock by which an answer is overdue: the device's for a socket, that of the frames inside the process.
  virtual double Seconds() const;
};

// The way to the server: over sockets, or straight to one in this process.
class IServerLink {
 public:
  virtual ~IServerLink() = default;
  virtual std::unique_ptr<ILine> Open(OnlineService service) = 0;  // a line that can't be had is one that breaks
  virtual std::string FilesAddress() const = 0;
};

// The program says where the server is, before the first scene loads. Without a link every line breaks.
void SetServerLink(std::shared_ptr<IServerLink> link);
std::unique_ptr<ILine> OpenLine(OnlineService service);
std::string PublishedFilesAddress();  // for a WebRequest, without a slash at the end; empty without a link
std::unique_ptr<ILine> BrokenLine(std::string reason);

}  // namespace Engine
