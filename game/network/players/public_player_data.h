#pragma once

#include <cstdint>
#include <string>

#include "engine/base/date.h"
#include "engine/reflect/described.h"

namespace Game {

// What a player is called. A newcomer has chosen no name yet, and goes by the one that all of them share.
std::string ShownName(const std::string& chosen);

// What is known of another player: his public records, as the texts that his game wrote. Saved with the profile.
struct PublicPlayerData {
  std::string BackendID;
  std::string Name;
  std::string Faction;
  std::string Level;  // of the headquarters
  std::string PlayerLevel;
  std::string Base;
  std::string Weapons;
  std::string Gear;
  std::string Tools;
  std::string Trades;  // their identifiers, joined by commas
  std::string Image = "2d/Portraits/fakePlayer001";
  std::string ImageOnMap = "fakePlayer001";
  Engine::DateTime LastUpdated;  // by the server's clock
  bool IsOnline = false;
  int64_t LastOnlineTimestamp = 0;  // in the steps of a date; 0 when nobody knows
  std::string GuildName;

  bool IsOnCooldown() const { return false; }
  std::string ShownLevel() const;  // a number from 1, also for who has no headquarters yet
  std::string ToString() const;
  // Takes over a public record. One that isn't kept here is ignored, and so is one that is longer than any true one:
  // its owner writes it as he likes. True when it changed something.
  bool ReadRecord(std::string_view key, const std::string& value);
  size_t DropWhatIsTooLong();  // answers the size of the rest in the save
  // His base, what he carries and what he sells. Without it he is asked for anew as soon as somebody wants to see him.
  void ForgetPossessions();

  static void Describe(Engine::ClassDescription<PublicPlayerData>& about);
};

}  // namespace Game
