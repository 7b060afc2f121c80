#include "game/network/players/public_player_data.h"

#include <algorithm>
#include <utility>

#include "engine/base/text.h"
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

bool PublicPlayerData::ReadRecord(std::string_view key, const std::string& value) {
  const std::pair<std::string_view, std::string&> kept[] = {
      {"Faction", Faction}, {"Name", Name},   {"ImageOnMap", ImageOnMap},   {"Level", Level}, {"Trades", Trades},
      {"Weapons", Weapons}, {"Image", Image}, {"PlayerLevel", PlayerLevel}, {"Tools", Tools}, {"Base", Base},
      {"Gear", Gear}};
  for (const auto& [name, field] : kept) {
    if (name == key) return std::exchange(field, value) != value;
  }
  return false;
}

}  // namespace Game
