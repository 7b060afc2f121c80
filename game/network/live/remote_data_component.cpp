/*
 * Keeps static data in step with a polled JSON document. A continuous task calls CheckRemoteData,
 * which starts a fetch when the interval has passed; the text is hashed, and only a changed one is
 * parsed. A new document first takes back the overrides of the old and then applies its running
 * entries, while an unchanged one only has ended entries taken back. When no text can be had at
 * all, everything is restored and forgotten.
 */
#include "game/network/live/remote_data_component.h"

#include "engine/device/assets.h"
#include "engine/device/digest.h"
#include "engine/device/web_request.h"
#include "engine/json/serializer.h"
#include "engine/online/line/line.h"
#include "engine/scene/game_object.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/core/services.h"
#include "game/loading/task_manager_component.h"
#include "game/profile/clock/player_clock.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"

namespace Game {

RemoteDataComponent* FindRemoteData() {
  return GlobalService<RemoteDataComponent>();
}

RemoteDataComponent& RemoteData() {
  return Existing(FindRemoteData());
}

void RemoteDataComponent::Initialize() {
  initialized_ = true;
  Object().Get<TaskManagerComponent>()->RegisterContinuousTask(std::make_shared<ContinousTask>(0, 5, this));
}

std::span<const std::shared_ptr<NewsEvent>> RemoteDataComponent::LiveEvents() const {
  if (!remoteDataEvents_) return {};
  return remoteDataEvents_->News;
}

void RemoteDataComponent::DebugReload() {
  // Only moves the date of the next refresh to now; the task's next round does the fetching.
  ForceRefresh(ServerClock::GetServerTime());
}

// By the time of the last save, what has begun since would count as not running, and never be applied.
void RemoteDataComponent::CheckRemoteData() {
  const Engine::DateTime serverTime = ServerClock::GetServerTime();
  if (!initialized_ || !Profile().Clock.IsTimerSyncWithServer || serverTime < nextRefresh_) return;
  // Set before the fetch begins, so the rounds in between don't start another: from 12:00:00 with
  // 60 seconds, the next is at 12:01:00. A failed fetch waits as long.
  nextRefresh_ = serverTime + std::chrono::seconds(RefreshIntervalInSeconds);
  MoreAsync::FireAndForgetTask(FetchAndCheckEvents(serverTime));
}

Engine::Task<> RemoteDataComponent::FetchAndCheckEvents(Engine::DateTime serverTime) {
  const std::optional<RemoteNewsData> fetched = co_await FetchConfig();
  const bool hasRestored = fetched && RestoreDefaultData();
  if (fetched) remoteDataEvents_ = fetched;
  // CheckEvents stands first because it applies the entries; behind a true hasRestored it would be
  // skipped.
  if (CheckEvents(serverTime, fetched.has_value()) || hasRestored) RemoteDataChanged.Raise();
}

Engine::Task<std::optional<RemoteNewsData>> RemoteDataComponent::FetchConfig() {
  const std::string text = co_await FetchText();
  if (text.empty()) {
    DisconnectFromServer();
    co_return std::nullopt;
  }
  const std::string hash = Engine::Sha256Text(text);
  if (std::exchange(currentHash_, hash) == hash) co_return std::nullopt;  // a broken one too is read only once
  co_return ParseConfig(text);
}

Engine::Task<std::string> RemoteDataComponent::FetchText() {
  if (UseLocalFile) co_return LoadLocalFile();
  const std::string address = (EndPoint.empty() ? Engine::PublishedFilesAddress() : EndPoint) + EndPointPath;
  try {
    co_return co_await Engine::WebRequest{.Address = address}.Send();
  } catch (const Engine::WebError&) {
    co_return LoadLocalFile();
  }
}

std::string RemoteDataComponent::LoadLocalFile() const {
  // The extension is cut off: "remoteData.json" is looked up as "RemoteData/remoteData".
  return Engine::Assets::Text("RemoteData/" + RemoteDataFile.substr(0, RemoteDataFile.rfind('.'))).value_or("");
}

RemoteNewsData RemoteDataComponent::ParseConfig(std::string_view text) {
  auto document = Engine::Serializer().Read<RemoteNewsData>(Engine::ParseJson(text));
  std::erase(document.News, nullptr);
  return document;
}

bool RemoteDataComponent::CheckEvents(Engine::DateTime serverTime, bool newData) {
  if (!remoteDataEvents_) return false;
  SLog::Log(LogCat::Event, "NEWS>> We have remoteData and {0} events!", LiveEvents().size());
  if (!newData) return applied_.RestoreEnded(serverTime);
  bool hasChanged = false;
  for (const std::shared_ptr<NewsEvent>& entry : LiveEvents()) {
    // With |= each running entry is applied, even when an earlier one has already changed
    // something.
    if (entry->IsRunning(serverTime)) hasChanged |= applied_.Apply(entry);
  }
  return hasChanged;
}

void RemoteDataComponent::DisconnectFromServer() {
  RestoreDefaultData();
  remoteDataEvents_.reset();
  // Without a hash, the same document counts as new when it comes back, and is applied again.
  currentHash_.clear();
  RemoteDataChanged.Raise();
}

}  // namespace Game
