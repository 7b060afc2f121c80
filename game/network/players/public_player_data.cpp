/*
 * Keeps another player's public records as texts, describes them for the save and limits their
 * length. One table ties each key to its field and its longest size. ReadRecord goes by it for
 * texts that come in, DropWhatIsTooLong for those already held. Sizes are measured as the save
 * prints them, not as the text's own length.
 */
#include "game/network/players/public_player_data.h"

#include <algorithm>
#include <utility>

#include "engine/base/find.h"
#include "engine/base/text.h"
#include "engine/json/json.h"
#include "engine/online/backend/records.h"
#include "engine/reflect/description.h"
#include "game/core/localization/localization_manager.h"

namespace Game {

static const Engine::Described<PublicPlayerData> publicPlayerDataClass("Game.PlayerManager.PlayerData");

void PublicPlayerData::Describe(Engine::ClassDescription<PublicPlayerData>& about) {
  // The quoted names are given apart from the members, so renaming a member needs no change to its
  // text here.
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

std::string ShownName(const std::string& chosen) {
  return chosen.empty() ? LocalizationManager::Localize("Player_Name") : chosen;
}

std::string PublicPlayerData::ShownLevel() const {
  // The text comes from another player's game and may be anything: "" and "abc" give 1, "0" gives
  // 1, "12" stays 12 and "250" becomes 99.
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
// As they lie in the save, where a quotation mark takes two letters and a control sign six.
constexpr size_t longestWord = 100, longestList = 16 << 10, longestBase = 2 * Engine::Backend::longestPublicRecord;
// A key without a row is refused by ReadRecord, so a new public record needs one here besides its
// field. The member pointers let one piece of code serve all of these fields.
constexpr KeptRecord keptRecords[] = {{"Faction", &PublicPlayerData::Faction, longestWord},
                                      {"Name", &PublicPlayerData::Name, longestWord},
                                      {"ImageOnMap", &PublicPlayerData::ImageOnMap, longestWord},
                                      {"Level", &PublicPlayerData::Level, longestWord},
                                      {"Trades", &PublicPlayerData::Trades, longestList},
                                      {"Weapons", &PublicPlayerData::Weapons, longestList},
                                      {"Image", &PublicPlayerData::Image, longestWord},
                                      {"PlayerLevel", &PublicPlayerData::PlayerLevel, longestWord},
                                      {"Tools", &PublicPlayerData::Tools, longestList},
                                      {"Base", &PublicPlayerData::Base, longestBase},
                                      {"Gear", &PublicPlayerData::Gear, longestList}};

size_t SizeInSave(const std::string& text) {
  // The printed form includes the quotation marks around the text and the escapes within: three
  // characters, an a between quotation marks, come to seven. An empty text counts as nothing.
  return text.empty() ? 0 : Engine::PrintJson(text).size();
}

}  // namespace

bool PublicPlayerData::ReadRecord(std::string_view key, const std::string& value) {
  const KeptRecord* record = Engine::FirstOrNone(keptRecords, key, &KeptRecord::key);
  if (!record || SizeInSave(value) > record->longest) return false;
  // Stores the new text and compares the old one with it. False therefore means either refused or
  // the same as before.
  return std::exchange(this->*record->field, value) != value;
}

size_t PublicPlayerData::DropWhatIsTooLong() {
  size_t kept = 0;
  for (const KeptRecord& record : keptRecords) {
    const size_t size = SizeInSave(this->*record.field);
    const bool isTooLong = size > record.longest;
    // Goes back to the value of a new object, not simply to an empty text: Image gets its standard
    // portrait again, while Base becomes empty. A field reset here adds nothing to the sum.
    if (isTooLong) this->*record.field = PublicPlayerData().*record.field;
    kept += isTooLong ? 0 : size;
  }
  return kept;
}

void PublicPlayerData::ForgetPossessions() {
  for (std::string* text : {&Base, &Weapons, &Gear, &Tools, &Trades}) text->clear();
  // An empty date is older than any refresh delay, so the next FetchPublicUserdata goes to the
  // backend. Name, level and pictures stay for showing him until then.
  LastUpdated = {};
}

}  // namespace Game
