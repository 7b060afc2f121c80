#include "game/network/players/public_player_data.h"

#include <algorithm>
#include <utility>

#include "engine/base/find.h"
#include "engine/base/text.h"
#include "engine/online/backend/records.h"
#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<PublicPlayerData> publicPlayerDataClass("Game.PlayerManager.PlayerData");

void PublicPlayerData::Describe(Engine::ClassDescription<PublicPlayerData>& about) {
  about.Field<&PublicPlayerData::BackendID>("BackendID")
      .Field<&PublicPlayerData::Name>("Name")
      .Field<&PublicPlayerData::Faction>("Faction")
      .Field<&PublicPlayerData::Level>("Level")
      .Field<&PublicPlayerData::PlayerLevel>("PlayerLevel")
      .Field<&PublicPlayerData::Base>("Base")
      .Field<&PublicPlayerData::Weapons>("Weapons")
      .Field<&PublicPlayerData::Gear>("Gear")
      .Field<&PublicPlayerData::Tools>("Tools")
      .Field<&PublicPlayerData::Trades>("Trades")
      .Field<&PublicPlayerData::Image>("Image")
      .Field<&PublicPlayerData::ImageOnMap>("ImageOnMap")
      .Field<&PublicPlayerData::LastUpdated>("LastUpdated")
      .Field<&PublicPlayerData::IsOnline>("IsOnline")
      .Field<&PublicPlayerData::LastOnlineTimestamp>("LastOnlineTimestamp")
      .Field<&PublicPlayerData::GuildName>("GuildName");
}

std::string PublicPlayerData::ShownLevel() const {
  return Engine::ToText(std::clamp(Engine::Parse<int>(Level).value_or(1), 1, 99));
}

std::string PublicPlayerData::ToString() const {
  return Engine::Format("BackendID: {0} Name: {1} Level: {2} Faction: {3} Base: {4} PlayerLevel: {5}", BackendID, Name,
                        Level, Faction, Base, PlayerLevel);
}

namespace {

struct KeptRecord {
  std::string_view key;
  std::string PublicPlayerData::* field;
  size_t longest;
};
constexpr size_t longestWord = 100, longestList = 16 << 10;
constexpr KeptRecord keptRecords[] = {{"Faction", &PublicPlayerData::Faction, longestWord},
                                      {"Name", &PublicPlayerData::Name, longestWord},
                                      {"ImageOnMap", &PublicPlayerData::ImageOnMap, longestWord},
                                      {"Level", &PublicPlayerData::Level, longestWord},
                                      {"Trades", &PublicPlayerData::Trades, longestList},
                                      {"Weapons", &PublicPlayerData::Weapons, longestList},
                                      {"Image", &PublicPlayerData::Image, longestWord},
                                      {"PlayerLevel", &PublicPlayerData::PlayerLevel, longestWord},
                                      {"Tools", &PublicPlayerData::Tools, longestList},
                                      {"Base", &PublicPlayerData::Base, Engine::Backend::longestPublicRecord},
                                      {"Gear", &PublicPlayerData::Gear, longestList}};

}  // namespace

bool PublicPlayerData::ReadRecord(std::string_view key, const std::string& value) {
  const KeptRecord* record = Engine::FirstOrNone(keptRecords, key, &KeptRecord::key);
  if (!record || value.size() > record->longest) return false;
  return std::exchange(this->*record->field, value) != value;
}

void PublicPlayerData::DropWhatIsTooLong() {
  for (const KeptRecord& record : keptRecords) {
    if ((this->*record.field).size() > record.longest) this->*record.field = PublicPlayerData().*record.field;
  }
}

void PublicPlayerData::ForgetPossessions() {
  for (std::string* text : {&Base, &Weapons, &Gear, &Tools}) text->clear();
  LastUpdated = {};
}

size_t PublicPlayerData::Size() const {
  size_t size = 0;
  for (const KeptRecord& record : keptRecords) size += (this->*record.field).size();
  return size;
}

}  // namespace Game
