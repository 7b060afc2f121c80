#pragma once

#include <string>

#include "game/data/enumerations/target_class.h"
#include "game/data/records/overridable_data.h"

namespace Game {

GAME_ENUM(SceneBehaviorMode, homebase, action)

// The minimap marker of one kind of target.
class MinimapData : public OverridableData {
 public:
  Game::TargetClass TargetClass() const { return targetClass_; }  // exactly these flags
  const std::string& Color() const { return color_; }             // hexadecimal
  const std::string& Icon() const { return icon_; }
  bool Active() const { return active_; }
  bool ShouldStayAfterInteraction() const { return shouldStayAfterInteraction_; }
  bool ShouldStayInside() const { return shouldStayInside_; }

  static void Describe(Engine::ClassDescription<MinimapData>& about);

 private:
  Game::TargetClass targetClass_ = Game::TargetClass::None;
  std::string color_;
  std::string icon_;
  bool active_ = false;
  bool shouldStayAfterInteraction_ = false;
  bool shouldStayInside_ = false;
};

// The sound event of an interface sound, which the row is named after.
class SFXUIData : public OverridableData {
 public:
  const std::string& SFXString() const { return sfxString_; }

  static void Describe(Engine::ClassDescription<SFXUIData>& about);

 private:
  std::string sfxString_;
};

// An encounter that a new game can begin with.
class InitialSceneData : public OverridableData {
 public:
  bool StartupScene() const { return startupScene_; }
  const std::string& EncounterID() const { return encounterID_; }
  Game::SceneBehaviorMode SceneBehaviorMode() const { return sceneBehaviorMode_; }

  std::string GeneratedID() const override { return encounterID_; }

  static void Describe(Engine::ClassDescription<InitialSceneData>& about);

 private:
  bool startupScene_ = false;
  std::string encounterID_;
  Game::SceneBehaviorMode sceneBehaviorMode_ = Game::SceneBehaviorMode::homebase;
};

// The longest texts that input fields accept.
class TextfieldLimit : public OverridableData {
 public:
  int PlayerNameLimit() const { return playerNameLimit_; }
  int ChatInputLimit() const { return chatInputLimit_; }
  int SearchPlayerIDLimit() const { return searchPlayerIDLimit_; }

  static void Describe(Engine::ClassDescription<TextfieldLimit>& about);

 private:
  int playerNameLimit_ = 0;
  int chatInputLimit_ = 0;
  int searchPlayerIDLimit_ = 0;
};

}  // namespace Game
