/*
 * Turns a request into an operation that can be awaited, by one of two coroutines that Send
 * chooses by the address. CarryOut fills a WebTransfer, gives it to the WebThread and looks once a
 * frame whether it is done. FindInProcess waits and then asks a function in this process. Both
 * report through the progress value that they share with the operation, and turn failures to keep
 * the answer into a WebError.
 */
#include "engine/device/web_request.h"

#include "engine/async/waits.h"
#include "engine/base/game_static.h"
#include "engine/base/text.h"
#include "engine/device/files.h"
#include "engine/device/web_thread.h"

namespace Engine {

static GameStatic<WebThread> webThread;

static GameStatic<std::string> trustedCertificate;

void TrustCertificate(std::string file) {
  *trustedCertificate = std::move(file);
}

struct InProcessServer {
  std::string address;
  std::function<std::optional<std::string>(const std::string&)> find;
  double seconds;

  // The slash keeps a longer name from matching: "abc" serves "abc/x", but not "abcd/x".
  bool Has(const WebRequest& request) const { return find && request.Address.starts_with(address + "/"); }
};
static GameStatic<InProcessServer> inProcessServer;

void ServeInProcess(std::string address, std::function<std::optional<std::string>(const std::string&)> find,
                    double seconds) {
  *inProcessServer = {std::move(address), std::move(find), seconds};
}

std::string UnescapeAddress(const std::string& address) {
  int length = 0;
  const std::unique_ptr<char, void (*)(void*)> unescaped(
      curl_easy_unescape(nullptr, address.c_str(), static_cast<int>(address.size()), &length), curl_free);
  // The length comes from curl because the result may contain a zero byte, from "%00", which would
  // end a plain C string early.
  return {unescaped.get(), static_cast<size_t>(length)};
}

std::string EscapeForAddress(const std::string& text) {
  const std::unique_ptr<char, void (*)(void*)> escaped(
      curl_easy_escape(nullptr, text.c_str(), static_cast<int>(text.size())), curl_free);
  return escaped.get();
}

// Runs before Start, while no other thread knows the transfer. Settings are copied into it, so
// later changes don't reach a request under way.
static void Fill(WebTransfer& transfer, const WebRequest& request) {
  transfer.address = Replace(request.Address, " ", "%20");
  transfer.trustedCertificate = *trustedCertificate;
  for (const WebField& field : request.Form) {
    // The fields a = "1 2" and b = "x&y" become "a=1%202&b=x%26y"; unescaped, the second value
    // would break in two.
    transfer.form +=
        (transfer.form.empty() ? "" : "&") + EscapeForAddress(field.Name) + "=" + EscapeForAddress(field.Value);
  }
  try {
    // Made before anything is sent, so a place that can't be written fails without troubling the
    // server.
    if (!request.File.empty()) transfer.file.emplace(DataFiles().Create(request.File));
  } catch (const std::system_error& error) {
    throw WebError(error.what());
  }
}

// However the coroutine ends, the transfer ends with it.
struct Interest {
  std::shared_ptr<WebTransfer> transfer;
  ~Interest() { transfer->isUnwanted = true; }
};

static Task<std::string> CarryOut(WebRequest request, std::shared_ptr<std::atomic<float>> progress,
                                  CancellationToken token) {
  token.ThrowIfCancelled();
  const CancellationSource ending({token});  // the token's own source may be released while this waits
  // Shared with the web thread, which may still be using it when this coroutine is gone.
  const auto transfer = std::make_shared<WebTransfer>();
  transfer->progress = std::move(progress);
  Fill(*transfer, request);
  const Interest interest{transfer};
  webThread->Start(transfer);
  while (!transfer->isDone) co_await NextFrame(ending.Token());
  // The error and the body may be touched only now: the web thread sets isDone after its last
  // change to them.
  if (!transfer->error.empty()) throw WebError(transfer->error);
  co_return std::move(transfer->body);
}

static Task<std::string> FindInProcess(WebRequest request, std::shared_ptr<std::atomic<float>> progress,
                                       CancellationToken token) {
  co_await RealSeconds(inProcessServer->seconds, token);
  // The 1 skips the slash that Has asks for.
  const std::string path = UnescapeAddress(request.Address.substr(inProcessServer->address.size() + 1));
  const std::optional<std::string> content = inProcessServer->find(path);
  if (!content) throw WebError("There is no file " + path);
  *progress = 1;
  if (request.File.empty()) co_return *content;
  try {
    DataFiles().Write(request.File, *content);
  } catch (const std::system_error& error) {
    throw WebError(error.what());
  }
  co_return "";
}

// Both coroutines take the request by value, since the one that Send is called on is often a
// temporary that is gone while they wait.
WebOperation WebRequest::Send(CancellationToken token) const {
  const auto progress = std::make_shared<std::atomic<float>>(0.0f);
  const auto carryOut = inProcessServer->Has(*this) ? &FindInProcess : &CarryOut;
  return WebOperation(carryOut(*this, progress, std::move(token)), progress);
}

}  // namespace Engine
