#pragma once

#include "game/network/client/net_area.h"

namespace Game {

class PlayerProfileComponent;

// The backend's copy of the profile: public records for other players, and private ones.
class NetRecords : public NetArea {
 public:
  explicit NetRecords(NetConnection& connection) : NetArea(connection) {}

  static constexpr int maxSaveInterval = 5;  // seconds

  bool SaveToBackend = false;    // the backend's copy replaces parts of the profile at the first login of a run
  Engine::Event<> OnSaveLoaded;  // it has

  // Does nothing before the login, nor, unless forced, within maxSaveInterval of the last time.
  void SaveProfile(const PlayerProfileComponent& playerProfile, bool force);
  void SavePublicData(const PlayerProfileComponent& playerProfile);
  void SavePublicData2(const PlayerProfileComponent& playerProfile);  // follows the first when that has arrived
  void SavePrivateData(const PlayerProfileComponent& playerProfile);
  void LoadProfile();

 private:
  void WriteRecords(Backend::Texts records, Backend::Permission permission,
                    std::function<void(const Backend::Done&)> onWritten = {});
  void OnProfileRecordsFetched(const std::optional<Backend::Texts>& records);
  void ApplyRecord(PlayerProfileComponent& profile, std::string_view key, const std::string& value) const;
  template <class T>
  std::vector<std::shared_ptr<T>> ReadList(const std::string& record) const;

  Engine::DateTime savedAt_;  // by the device's clock, which may be set back
  bool didLoadFromBackend_ = false;
};

}  // namespace Game
