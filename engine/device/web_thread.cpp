/*
 * Carries out web transfers with one curl multi handle on a thread of its own. Start puts a
 * transfer into added_ under the mutex and wakes the thread. Run makes an Exchange of it, lets
 * curl work, ends what has finished and drops what nobody wants any more. While the thread runs,
 * only it touches exchanges_ and the easy handles; other threads use just added_, isEnding_ and
 * the wake-up. The result goes back through the shared WebTransfer, whose isDone is set last.
 */
#include "engine/device/web_thread.h"

namespace Engine {

static constexpr long connectSeconds = 30;
// Together with the limit of 1 byte a second: a transfer that stays below it this long is ended by
// curl.
static constexpr long silentSeconds = 60;
static constexpr long connectionsPerServer = 8;

// One transfer while curl works on it. Curl holds the addresses of this object and of reason_, so
// it must not move in memory.
class WebThread::Exchange {
 public:
  Exchange(CURLM* transfers, std::shared_ptr<WebTransfer> transfer);
  ~Exchange();
  CURL* Handle() const { return handle_; }
  bool IsUnwanted() const { return transfer_->isUnwanted; }
  void End(CURLcode result);

 private:
  static size_t Receive(const char* data, size_t, size_t size, Exchange* self);
  static int Measure(Exchange* self, curl_off_t expected, curl_off_t received, curl_off_t, curl_off_t);

  CURLM* transfers_;
  std::shared_ptr<WebTransfer> transfer_;
  CURL* handle_ = curl_easy_init();
  char reason_[CURL_ERROR_SIZE] = "";
};

WebThread::Exchange::Exchange(CURLM* transfers, std::shared_ptr<WebTransfer> transfer)
    : transfers_(transfers), transfer_(std::move(transfer)) {
  // The option call is variadic and converts nothing: each value must have the very type that curl
  // expects, hence the long constants and the L.
  const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(handle_, option, value); };
  set(CURLOPT_URL, transfer_->address.c_str());
  set(CURLOPT_PROTOCOLS_STR, "http,https");
  set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  set(CURLOPT_FOLLOWLOCATION, 1L);
  set(CURLOPT_MAXREDIRS, 10L);
  set(CURLOPT_FAILONERROR, 1L);
  // Curl keeps only the pointer. The text lives in transfer_, which this object holds until after
  // the clean-up.
  if (!transfer_->form.empty()) set(CURLOPT_POSTFIELDS, transfer_->form.c_str());
  if (!transfer_->trustedCertificate.empty()) set(CURLOPT_CAINFO, transfer_->trustedCertificate.c_str());

  set(CURLOPT_CONNECTTIMEOUT, connectSeconds);
  set(CURLOPT_LOW_SPEED_LIMIT, 1L);
  set(CURLOPT_LOW_SPEED_TIME, silentSeconds);
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_QUICK_EXIT, 1L);  // the end of the game doesn't wait for a look-up of names

  set(CURLOPT_ERRORBUFFER, reason_);
  set(CURLOPT_WRITEFUNCTION, &Receive);
  set(CURLOPT_WRITEDATA, this);
  set(CURLOPT_NOPROGRESS, 0L);
  set(CURLOPT_XFERINFOFUNCTION, &Measure);
  set(CURLOPT_XFERINFODATA, this);
  curl_multi_add_handle(transfers_, handle_);
}

WebThread::Exchange::~Exchange() {
  // The handle must leave the multi handle before it is freed.
  curl_multi_remove_handle(transfers_, handle_);
  curl_easy_cleanup(handle_);
}

// Curl gives the length as count times size; the unnamed one is always 1. No exception may pass
// through curl's C code, so it is caught here, and the returned error ends the transfer.
size_t WebThread::Exchange::Receive(const char* data, size_t, size_t size, Exchange* self) {
  WebTransfer& transfer = *self->transfer_;
  try {
    if (transfer.file) {
      transfer.file->Write({data, size});
    } else {
      transfer.body.append(data, size);
    }
    return size;
  } catch (const std::exception& error) {
    transfer.error = error.what();
    return CURL_WRITEFUNC_ERROR;
  }
}

int WebThread::Exchange::Measure(Exchange* self, curl_off_t expected, curl_off_t received, curl_off_t, curl_off_t) {
  // Curl gives 0 for a size that it doesn't know, which would be a division by zero.
  if (expected > 0) *self->transfer_->progress = static_cast<float>(received) / static_cast<float>(expected);
  return 0;
}

void WebThread::Exchange::End(CURLcode result) {
  WebTransfer& transfer = *transfer_;
  try {
    // Only a complete answer takes its place; after any other result the file is discarded by the
    // reset below.
    if (result == CURLE_OK && transfer.file) transfer.file->Finish();
  } catch (const std::exception& error) {
    transfer.error = error.what();
  }
  // The most exact reason wins: first one from Receive, then curl's own detail, then its general
  // text for the code.
  if (result != CURLE_OK && transfer.error.empty()) transfer.error = *reason_ ? reason_ : curl_easy_strerror(result);
  transfer.file.reset();
  if (transfer.error.empty()) *transfer.progress = 1;
  // Comes last, since the waiting coroutine may take the body from this moment on. By then the
  // file is either in its place or removed.
  transfer.isDone = true;
}

WebThread::WebThread() {
  [[maybe_unused]] static const CURLcode prepared = curl_global_init(CURL_GLOBAL_DEFAULT);  // once for the process
  transfers_ = curl_multi_init();
  curl_multi_setopt(transfers_, CURLMOPT_MAX_HOST_CONNECTIONS, connectionsPerServer);
  thread_ = std::thread([this] { Run(); });
}

WebThread::~WebThread() {
  isEnding_ = true;
  // Without this, the join could wait until the poll in Run times out, up to a minute.
  curl_multi_wakeup(transfers_);
  thread_.join();
  // After the join, as the thread uses them, and before the multi handle goes, as each one still
  // removes itself from it.
  exchanges_.clear();
  curl_multi_cleanup(transfers_);
}

void WebThread::Start(std::shared_ptr<WebTransfer> transfer) {
  {
    const std::lock_guard lock(mutex_);
    added_.push_back(std::move(transfer));
  }
  // Curl remembers a wake-up that comes between two polls, so a transfer added just before the
  // thread goes to sleep isn't overlooked.
  curl_multi_wakeup(transfers_);
}

// Sleeps until something happens, but with transfers under way no longer than 100 milliseconds,
// and without any a minute.
void WebThread::Run() {
  while (!isEnding_) {
    BeginAdded();
    int running = 0;
    curl_multi_perform(transfers_, &running);
    EndFinished();
    DropUnwanted();
    // Nobody wakes it for what has become unwanted: it looks itself.
    curl_multi_poll(transfers_, nullptr, 0, exchanges_.empty() ? 60'000 : 100, nullptr);
  }
}

void WebThread::BeginAdded() {
  std::vector<std::shared_ptr<WebTransfer>> added;
  {
    const std::lock_guard lock(mutex_);
    // Takes the whole list at once, so that Start never waits for the setting up of handles.
    added.swap(added_);
  }
  for (std::shared_ptr<WebTransfer>& transfer : added) {
    auto exchange = std::make_unique<Exchange>(transfers_, std::move(transfer));
    // The move happens inside the assignment, after Handle() has been read.
    exchanges_[exchange->Handle()] = std::move(exchange);
  }
}

void WebThread::EndFinished() {
  int left = 0;
  while (const CURLMsg* message = curl_multi_info_read(transfers_, &left)) {
    const auto finished = exchanges_.find(message->easy_handle);
    // The result is read before the erase, which removes the handle and makes the message invalid.
    finished->second->End(message->data.result);
    exchanges_.erase(finished);
  }
}

void WebThread::DropUnwanted() {
  // Destroying the Exchange stops the transfer. isDone stays false, which is harmless because the
  // coroutine that looked at it has ended.
  std::erase_if(exchanges_, [](const auto& entry) { return entry.second->IsUnwanted(); });
}

}  // namespace Engine
