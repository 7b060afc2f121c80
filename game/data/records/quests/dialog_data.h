#pragma once

#include <string>

#include "game/data/records/overridable_data.h"
#include "game/data/values/resource_path.h"

namespace Game {

// Names a dialogue, which is a table of lines of that name.
class DialogsTables : public OverridableData {
 public:
  static void Describe(Engine::ClassDescription<DialogsTables>& about);
};

// What one speaker says before the next goes on.
class DialogLineData : public OverridableData {
 public:
  const ResourcePath& Image() const { return image_; }
  const std::string& FirstName() const { return firstName_; }
  const std::string& LastName() const { return lastName_; }
  const std::string& Text() const { return text_; }
  const std::string& SFXAction() const { return sfxAction_; }

  std::string FirstNameLocalized() const;
  std::string LastNameLocalized() const;
  std::string TextLocalized() const;

  static void Describe(Engine::ClassDescription<DialogLineData>& about);

 private:
  ResourcePath image_;
  std::string firstName_;
  std::string lastName_;
  std::string text_;
  std::string sfxAction_;
};

}  // namespace Game
