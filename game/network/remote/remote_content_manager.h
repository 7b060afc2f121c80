#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "game/core/async/more_async.h"
#include "game/network/remote/remote_files.h"

namespace Game {

// Content that doesn't ship with the game, by the name of its file: from memory, else from the device, else from the
// game's web server. A file that is on the device is never asked for again.
template <class T>
class RemoteContentManager : public Engine::Component {
 public:
  struct DownloadRequest {
    std::string FileName;
    std::function<void(DownloadRequest&)> Handler;  // called once, unless the request is aborted
    std::shared_ptr<T> Content{};
    bool Success = false;
    bool IsCompleted = false;
  };
  using Request = std::shared_ptr<DownloadRequest>;

  // What needs no download is answered inside the call. Ignoring the cache means ignoring the memory.
  Request StartRequest(const std::string& fileName, std::function<void(DownloadRequest&)> callback,
                       bool isLocalizedContent = false, bool isIgnoreCache = false) {
    const std::string name = isLocalizedContent ? RemoteFiles::LocalizedName(fileName) : fileName;
    const Request request = std::make_shared<DownloadRequest>(DownloadRequest{name, std::move(callback)});
    if (!RemoteFiles::StoredPath(name)) {
      Engine::Log::Warning("Failed to load content: {0}", name);
      Complete(*request, nullptr);
    } else if (const std::shared_ptr<T> content = FindContent(name, isIgnoreCache)) {
      Complete(*request, content);
    } else {
      const bool isFirst = !pendingRequests_.contains(name);
      pendingRequests_[name].push_back(request);
      if (isFirst) MoreAsync::FireAndForgetTask(Download(name));
    }
    return request;
  }

  // The download goes on.
  void AbortRequest(const Request& request) {
    if (request && !request->IsCompleted) request->Handler = nullptr;
    if (request && pendingRequests_.contains(request->FileName)) {
      std::erase(pendingRequests_[request->FileName], request);
    }
  }

  void CleanUpContent() { loadedContent_.clear(); }

 protected:
  virtual std::shared_ptr<T> CreateContentFromFile(const std::string& path) = 0;  // none when it is missing or unusable

 private:
  std::shared_ptr<T> FindContent(const std::string& name, bool isIgnoreCache) {
    if (!isIgnoreCache && loadedContent_.contains(name)) return loadedContent_[name];
    std::shared_ptr<T> content = CreateContentFromFile(*RemoteFiles::StoredPath(name));
    if (content && !isIgnoreCache) loadedContent_[name] = content;
    return content;
  }

  Engine::Task<> Download(std::string name) {
    std::shared_ptr<T> content;
    if (co_await RemoteFiles::Download(RemoteFiles::ServerAddress(), name)) {
      loadedContent_.erase(name);
      content = FindContent(name, /*isIgnoreCache=*/false);
      if (!content) Engine::Log::Warning("Failed to load content: {0}", name);
    }
    const std::vector<Request> waiting = std::move(pendingRequests_.extract(name).mapped());
    for (const Request& request : waiting) Complete(*request, content);
  }

  static void Complete(DownloadRequest& request, std::shared_ptr<T> content) {
    request.Success = content != nullptr;
    request.Content = std::move(content);
    request.IsCompleted = true;
    if (const auto handler = std::exchange(request.Handler, nullptr)) handler(request);
  }

  std::map<std::string, std::shared_ptr<T>> loadedContent_;
  std::map<std::string, std::vector<Request>> pendingRequests_;  // of the downloads that are under way
};

}  // namespace Game
