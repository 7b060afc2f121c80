/*
 * Hands out lines through the one server link that the program has set. Without a link, callers
 * still get a line: it swallows what is sent and reports its end on Receive, so a missing server
 * is handled like a broken connection.
 */
#include "engine/online/line/line.h"

#include "engine/base/game_static.h"
#include "engine/scene/frame_loop.h"

namespace Engine {

static GameStatic<std::shared_ptr<IServerLink>> serverLink;

namespace {

class LineToNowhere final : public ILine {
 public:
  explicit LineToNowhere(std::string reason) : reason_(std::move(reason)) {}
  void Send(std::vector<uint8_t>) override {}
  // The reason is copied, not moved out, so each call reports the end again.
  Arrivals Receive() override { return {.Messages = {}, .End = reason_}; }

 private:
  std::string reason_;
};

}  // namespace

double ILine::Seconds() const {
  return Time::UnscaledNow();
}

void SetServerLink(std::shared_ptr<IServerLink> link) {
  *serverLink = std::move(link);
}

std::unique_ptr<ILine> OpenLine(OnlineService service) {
  return *serverLink ? (*serverLink)->Open(service) : BrokenLine("There is no server.");
}

std::string PublishedFilesAddress() {
  return *serverLink ? (*serverLink)->FilesAddress() : "";
}

std::unique_ptr<ILine> BrokenLine(std::string reason) {
  return std::make_unique<LineToNowhere>(std::move(reason));
}

}  // namespace Engine
