#pragma once

#include "engine/scene/component.h"
#include "game/loading/continous_task.h"
#include "game/network/live/applied_overrides.h"

namespace Game {

// Polls the document by which the operators change rows of static data for a time. Entries are applied when the
// document is new, if they are running then, and taken back when they have ended or the document changes.
class RemoteDataComponent : public Engine::Component, public IIdleTask {
 public:
  std::string EndPoint;  // without one, the game's own server
  std::string EndPointPath = "/remoteData.json";
  std::string RemoteDataFile = "remoteData.json";  // in content/RemoteData; serves when the server doesn't
  bool UseLocalFile = false;
  int RefreshIntervalInSeconds = 60;  // of the server's clock

  Engine::Event<> RemoteDataChanged;  // rows have changed, or the document has gone
  std::span<const std::shared_ptr<NewsEvent>> LiveEvents() const;

  void CheckRemoteData();  // fetches when it is time, and the server has said what time it is
  void ForceRefresh(Engine::DateTime serverTime) { nextRefresh_ = serverTime; }
  void DebugReload();
  void DisconnectFromServer();

 private:
  void OnStarted() override { Initialize(); }
  void Initialize();
  void PrepareTask() override {}
  void DoTask(std::span<const Engine::Value>, int) override { CheckRemoteData(); }

  Engine::Task<> FetchAndCheckEvents(Engine::DateTime serverTime);
  Engine::Task<std::optional<RemoteNewsData>> FetchConfig();  // none when it is the one in use, or there is none
  Engine::Task<std::string> FetchText();
  std::string LoadLocalFile() const;
  static RemoteNewsData ParseConfig(std::string_view text);
  bool CheckEvents(Engine::DateTime serverTime, bool newData);
  bool RestoreDefaultData() { return applied_.RestoreAll(); }

  bool initialized_ = false;
  Engine::DateTime nextRefresh_;
  std::optional<RemoteNewsData> remoteDataEvents_;
  std::string currentHash_;
  AppliedOverrides applied_;
};

RemoteDataComponent* FindRemoteData();
RemoteDataComponent& RemoteData();

}  // namespace Game
