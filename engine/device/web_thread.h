#pragma once

#include <atomic>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include <curl/curl.h>

#include "engine/device/new_file.h"

namespace Engine {

// One exchange with a server. The main thread fills it in and hands it over; what comes of it may be read once it is
// done.
struct WebTransfer {
  std::string address;
  std::string form;
  std::string trustedCertificate;
  std::optional<NewFile> file;

  std::string body;
  std::string error;  // empty when all went well

  std::shared_ptr<std::atomic<float>> progress;
  std::atomic<bool> isDone = false;
  std::atomic<bool> isUnwanted = false;
};

// Carries out all transfers, so that no frame waits for the network.
class WebThread {
 public:
  WebThread();
  ~WebThread();  // breaks off what is under way
  void Start(std::shared_ptr<WebTransfer> transfer);

 private:
  class Exchange;

  void Run();
  void BeginAdded();
  void EndFinished();
  void DropUnwanted();

  std::mutex mutex_;
  std::vector<std::shared_ptr<WebTransfer>> added_;
  std::atomic<bool> isEnding_ = false;

  CURLM* transfers_;
  std::map<CURL*, std::unique_ptr<Exchange>> exchanges_;
  std::thread thread_;
};

}  // namespace Engine
