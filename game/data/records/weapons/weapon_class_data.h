#pragma once

#include "game/data/records/overridable_data.h"

namespace Game {

// How a class of weapons is shown. Its identifier is the name of an EClass.
class WeaponClassData : public OverridableData {
 public:
  const std::string& StringID() const { return stringID_; }  // key of the name
  const std::string& Icon() const { return icon_; }
  const std::string& WhiteIcon() const { return whiteIcon_; }

  static void Describe(Engine::ClassDescription<WeaponClassData>& about);

 private:
  std::string stringID_;
  std::string icon_;
  std::string whiteIcon_;
};

}  // namespace Game
