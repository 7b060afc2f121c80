/*
 * Holds the data of one faction in private members behind plain getters. Describe hands pointers
 * to these members to the reflection, and the defaults below stand until something else is stored.
 * The homebase position is the one value with a setter of its own.
 */
#pragma once

#include "engine/base/vectors.h"
#include "game/data/enumerations/world_map_enumerations.h"
#include "game/data/records/items/item_data.h"

namespace Game {

// A faction that players join: its look in the season screens, and where and how its members live.
class FactionData : public MenuItemData {
 public:
  // The type is written as Game::FactionType because inside this class the bare name FactionType
  // means this method.
  Game::FactionType FactionType() const { return factionType_; }
  const ResourcePath& SeasonSelectImage() const { return seasonSelectImage_; }
  const ResourcePath& SeasonTabWitchImage() const { return seasonTabWitchImage_; }
  const ResourcePath& SeasonMainWitchImage() const { return seasonMainWitchImage_; }
  const ResourcePath& SeasonEndWinningImage() const { return seasonEndWinningImage_; }
  const ResourcePath& SelectedBg() const { return selectedBg_; }
  bool IsLocked() const { return isLocked_; }
  // This is a copy, so changing the result moves nothing; SetHomebasePosition does that.
  Engine::Vector3 HomebasePosition() const { return homebasePosition_; }  // of all its members, on the map
  void SetHomebasePosition(Engine::Vector3 position) { homebasePosition_ = position; }
  const std::string& StartupEncounter() const { return startupEncounter_; }  // of players who have none of their own
  const std::vector<std::string>& LightSettings() const { return lightSettings_; }
  const std::vector<std::string>& HomebaseArtzone() const { return homebaseArtzone_; }
  const std::vector<std::string>& BaseDefenceArtzone() const { return baseDefenceArtzone_; }
  const std::string& Color() const { return color_; }  // "FF8800"

  // Being a member, this can form pointers to the private fields below.
  static void Describe(Engine::ClassDescription<FactionData>& about);

 private:
  // A faction counts as FTUE until another type is stored.
  Game::FactionType factionType_ = Game::FactionType::FTUE;
  ResourcePath seasonSelectImage_;
  ResourcePath seasonTabWitchImage_;
  ResourcePath seasonMainWitchImage_;
  ResourcePath seasonEndWinningImage_;
  ResourcePath selectedBg_;
  // Factions are open unless the data locks them.
  bool isLocked_ = false;
  Engine::Vector3 homebasePosition_{0, 0, 0};
  std::string startupEncounter_;
  std::vector<std::string> lightSettings_;
  std::vector<std::string> homebaseArtzone_;
  std::vector<std::string> baseDefenceArtzone_;
  std::string color_;
};

}  // namespace Game
