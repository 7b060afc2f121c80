/*
 * Sends requests to a small server on this machine and checks bodies, redirections, forms, errors,
 * files and cancelling. Answer chooses the reply by path, and LocalServer calls it on its own
 * thread. Transfers complete while the frame loop is stepped, so OutcomeOf steps it until the task
 * is done and turns a WebError into text that the tests can compare. A request with a File puts
 * the body there and gives an empty text.
 */
#include "engine/device/web_request.h"

#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "engine/scene/frame_loop.h"
#include "local_server.h"

namespace Engine {
namespace {

std::string Answered(const std::string& status, const std::string& body) {
  return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
         body;
}

std::string Answer(const std::string& request) {
  // Cuts out what lies between the first slash and the protocol: GET /echo HTTP/1.1 gives /echo.
  const std::string path = request.substr(0, request.find(" HTTP")).substr(request.find('/'));
  if (path == "/echo") return Answered("200 OK", request);
  if (path == "/news%20of%20today.png") return Answered("200 OK", std::string("\0\xFF\n", 3));
  if (path == "/moved") return Answered("302 Found\r\nLocation: /echo", "moved");
  if (path == "/moved-to-a-file") return Answered("302 Found\r\nLocation: file:///etc/passwd", "moved");
  if (path == "/moved-in-a-circle") return Answered("302 Found\r\nLocation: " + path, "moved");
  // The header still promises the full length, but the connection closes after 100 bytes.
  if (path == "/cut-off") return Answered("200 OK", request).substr(0, 100);
  // Four of 16 promised bytes are sent. Without Connection: close the server keeps the line open,
  // so the transfer neither ends nor fails.
  if (path == "/endless") return "HTTP/1.1 200 OK\r\nContent-Length: 16\r\n\r\nhalf";
  return Answered("404 Not Found", "oops");
}

// The address is taken by value, as the coroutine may still need it after the caller's temporary
// is gone.
Task<std::string> Ask(std::string address) {
  co_return co_await WebRequest{.Address = address}.Send();
}

class WebRequests : public testing::Test {
 protected:
  static std::string OutcomeOf(const Task<std::string>& answer) {
    while (!answer.IsCompleted()) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      // Without this step the task would not complete and the loop would not end.
      FrameLoop::Step(0.001);
    }
    try {
      return answer.Result();
    } catch (const WebError& error) {
      return std::string("error: ") + error.what();
    }
  }

  LocalServer server{Answer};
};

TEST_F(WebRequests, BringTheBody) {
  // The server knows this path only with %20, so the spaces must be encoded on the way. The zero
  // byte in the body must not end it early.
  EXPECT_EQ(OutcomeOf(Ask(server.Address() + "/news of today.png")), std::string("\0\xFF\n", 3));
}

TEST_F(WebRequests, FollowRedirectionsAndCarryForms) {
  const std::string plain = OutcomeOf(Ask(server.Address() + "/moved"));
  EXPECT_TRUE(plain.starts_with("GET /echo HTTP")) << plain;

  const std::string posted = OutcomeOf(
      WebRequest{.Address = server.Address() + "/echo", .Form = {{"name", "A&B = \xC3\xA9"}, {"empty", ""}}}.Send());
  EXPECT_TRUE(posted.starts_with("POST /echo HTTP")) << posted;
  // Characters within a value are encoded, the & and = between the fields are not, and an empty
  // value keeps its name.
  EXPECT_TRUE(posted.ends_with("\r\n\r\nname=A%26B%20%3D%20%C3%A9&empty=")) << posted;
}

TEST_F(WebRequests, FailWithAReason) {
  // Files of this machine are out of reach both directly and by redirection, and a circle of
  // redirections ends with an error.
  const std::pair<std::string, std::string> cases[] = {
      {server.Address() + "/missing", "404"},
      {server.Address() + "/cut-off", "transfer closed"},
      {server.Address() + "/moved-to-a-file", "Protocol \"file\" not supported"},
      {server.Address() + "/moved-in-a-circle", "redirects"},
      {"file:///etc/passwd", "Protocol \"file\" not supported"},
      {"http://127.0.0.1:1/", "Failed to connect"},
      {"", "URL"},
  };
  for (const auto& [address, reason] : cases) {
    const std::string outcome = OutcomeOf(WebRequest{.Address = address, .File = "kept"}.Send());
    EXPECT_TRUE(outcome.starts_with("error: ")) << address << ": " << outcome;
    EXPECT_NE(outcome.find(reason), outcome.npos) << address << ": " << outcome;
  }
  // None of the failures may leave a file behind, not even the one that was cut off halfway.
  EXPECT_TRUE(DataFiles().List("").empty());

  // Send stands outside the try block of OutcomeOf, so a bad file name has to be reported through
  // the result, not thrown at once.
  const std::string outcome = OutcomeOf(WebRequest{.Address = server.Address() + "/echo", .File = "../kept"}.Send());
  EXPECT_NE(outcome.find("leaves its folder"), outcome.npos) << outcome;
}

TEST_F(WebRequests, FillFiles) {
  std::vector<WebOperation> operations;
  for (int i = 0; i < 20; ++i) {
    // All twenty are under way before the first is awaited, and each sends its own number so that
    // mixed-up answers would show.
    operations.push_back(WebRequest{.Address = server.Address() + "/echo",
                                    .Form = {{"number", std::to_string(i)}},
                                    .File = "DB/" + std::to_string(i)}
                             .Send());
  }
  for (int i = 0; i < 20; ++i) {
    const WebOperation& operation = operations[static_cast<size_t>(i)];
    EXPECT_EQ(OutcomeOf(operation), "");
    EXPECT_EQ(operation.Progress(), 1);
    EXPECT_TRUE(DataFiles().Read("DB/" + std::to_string(i)).ends_with("number=" + std::to_string(i)));
  }
}

TEST_F(WebRequests, EndWhenCancelledAndWithTheGame) {
  const WebRequest endless{.Address = server.Address() + "/endless", .File = "kept"};
  // The optional lets the test destroy the source before the request that uses its token.
  std::optional<CancellationSource> source(std::in_place);
  const WebOperation cancelled = endless.Send(source->Token());
  (void)endless.Send();
  while (cancelled.Progress() == 0) FrameLoop::Step(0.01);
  // 4 of 16 bytes have arrived.
  EXPECT_EQ(cancelled.Progress(), 0.25f);
  source->Cancel();
  EXPECT_TRUE(cancelled.IsCancelled());
  // A token that is already cancelled ends the request at once, without a step of the loop.
  EXPECT_TRUE(endless.Send(source->Token()).IsCancelled());

  source.emplace();
  const WebOperation alone = endless.Send(source->Token());
  source.reset();
  FrameLoop::Step(0.01);
  EXPECT_FALSE(alone.IsCompleted()) << "a source that is gone cancels nothing";

  // Two requests are still waiting for the rest of their body. The end of the game stops them, and
  // their unfinished files vanish.
  EndGame();
  EXPECT_TRUE(DataFiles().List("").empty());
}

}  // namespace
}  // namespace Engine
