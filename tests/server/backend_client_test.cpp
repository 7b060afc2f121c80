/*
 * Sends requests through a BackendClient to a TestServer and compares what the handlers heard.
 * Send notes the request's name for an answer and the error's name for a failure, both in one
 * list, so an expectation covers outcome and order alike. Answers arrive while frames are stepped,
 * which Heard does before it hands the list over and leaves it empty.
 */
#include "engine/online/backend/backend_client.h"

#include <gtest/gtest.h>

#include "engine/device/digest.h"
#include "engine/device/web_request.h"
#include "engine/scene/frame_loop.h"
#include "test_server.h"

namespace Engine {
namespace {

class BackendClientTest : public testing::Test {
 protected:
  BackendClientTest() { client.SetTitle(TestServer::gameTitle); }

  template <class Request>
  void Send(const Request& request) {
    client.Send(
        request, [this](const auto&) { heard.emplace_back(Request::name); },
        [this](const Backend::Error& error) { heard.push_back(ToText(error.Code)); });
  }
  std::vector<std::string> Heard(double seconds = 0.02) {
    FrameLoop::StepThrough(seconds);
    return std::exchange(heard, {});
  }
  // Throws away what was heard, so a failed login shows only in the NotAuthenticated of later
  // requests.
  void LogIn() {
    Send(Backend::LoginWithAndroidDeviceId{"device"});
    Heard();
  }

  using Names = std::vector<std::string>;
  TestServer server;
  BackendClient client;
  Names heard;
};

TEST_F(BackendClientTest, AnswersInOrderAndNeverInsideTheCall) {
  LogIn();
  Send(Backend::GetUserInventory{});
  Send(Backend::GetStoreItems{"nowhere"});
  Send(Backend::GetTime{});
  EXPECT_EQ(heard, Names());
  EXPECT_EQ(Heard(), (Names{"GetUserInventory", "NotFound", "GetTime"}));
}

TEST_F(BackendClientTest, TheConfigurationsLoginOpensOnlyTheConfiguration) {
  client.SetTitle(TestServer::configurationTitle);
  LogIn();
  // The login was made under the configuration's title, and changing the title back doesn't widen
  // what it opens.
  client.SetTitle(TestServer::gameTitle);
  Json configuration;
  // Sent with a handler of its own, this request leaves nothing in heard, hence two entries for
  // three requests.
  client.Send(Backend::ExecuteCloudFunction{"getConfig"},
              [&](const Backend::FunctionResult& answer) { configuration = answer.Result["Data"].front(); });
  Send(Backend::GetUserInventory{});
  Send(Backend::ExecuteCloudFunction{"fetchNews"});
  EXPECT_EQ(Heard(), (Names{"NotAuthenticated", "NotAuthenticated"}));
  EXPECT_EQ(configuration["webserver"], PublishedFilesAddress());
  EXPECT_EQ(configuration["cheats"], "false");
  EXPECT_FALSE(configuration.contains("server"));
}

TEST_F(BackendClientTest, ARequestWithoutAnAnswerFailsOnceAndTheNextOneWorks) {
  LogIn();
  server.Swallow("GetTime");
  Send(Backend::GetTime{});
  // One second short of the timeout nothing has failed yet; the next two seconds cross it.
  EXPECT_EQ(Heard(BackendClient::timeoutSeconds - 1), Names());
  EXPECT_EQ(Heard(2), Names{"ConnectionError"});

  server.Hold("GetTime");
  Send(Backend::GetTime{});
  server.BreakLines(OnlineService::Backend);
  EXPECT_EQ(Heard(), Names{"ConnectionError"});
  // Lets the held answer go only after its request has failed. The wait of two timeouts would
  // reveal a late answer or a second failure.
  server.Release("GetTime");
  Send(Backend::GetUserInventory{});
  EXPECT_EQ(Heard(BackendClient::timeoutSeconds * 2), Names{"GetUserInventory"});
}

TEST_F(BackendClientTest, AHandlerThatThrowsOrEndsTheClientHarmsNobody) {
  auto other = std::make_unique<BackendClient>();
  other->Send(Backend::GetTime{}, {}, [](const auto&) { throw std::runtime_error("broken"); });
  // This failure handler destroys the client that is calling it, so the handler of the third
  // request must not run any more.
  other->Send(Backend::GetTime{}, {}, [&](const auto&) { other.reset(); });
  other->Send(Backend::GetTime{}, {}, [](const auto&) { FAIL(); });
  Heard();
  EXPECT_EQ(other, nullptr);
}

TEST_F(BackendClientTest, ATicketRunsOut) {
  LogIn();
  DeviceClock::Replace(DeviceClock::Utc() + std::chrono::days(40));
  Send(Backend::GetUserInventory{});
  EXPECT_EQ(Heard(), Names{"NotAuthenticated"});
}

TEST_F(BackendClientTest, PublishedTablesAreFoundThroughTheirManifests) {
  server.Publish("DB/Some Table.json", "[]");
  const auto download = [](const std::string& address) {
    const WebOperation operation = WebRequest{.Address = address}.Send();
    FrameLoop::Step(0.02);
    return operation.Result();
  };
  const Json manifest = ParseJson(download(PublishedFilesAddress() + "/database.manifest"));
  EXPECT_EQ(manifest["Hash"], ContentHash(PrintJsonIndented(manifest["Content"])));
  const Json element = ParseJson(download(manifest["Content"]["ManifestContentElement"][0]["URI"]));
  EXPECT_EQ(element["Directory"], "DB");
  EXPECT_EQ(element["Hash"], ContentHash(download(element["URI"])));
  EXPECT_EQ(download(PublishedFilesAddress() + "/DB/Some%20Table.json"), "[]");
  // A path that climbs out of the published files has to fail.
  EXPECT_THROW(download(PublishedFilesAddress() + "/../configuration.json"), WebError);
}

}  // namespace
}  // namespace Engine
