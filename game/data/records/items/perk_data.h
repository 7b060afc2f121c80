#pragma once

#include "game/data/enumerations/weapon_class.h"
#include "game/data/records/overridable_data.h"
#include "game/effects/tags/gameplay_tag_requirements.h"

namespace Game {

class CategoryData;

// A list of perks. An item that names the list gets one of them, if its tags meet the requirements.
class PerkData : public OverridableData {
 public:
  EClass Class() const { return class_; }
  const std::vector<std::string>& Perks() const { return perks_; }  // identifiers of gameplay effects
  CategoryData* Type() const { return type_; }
  const GameplayEffects::GameplayTagRequirements& TagRequirements() const { return tagRequirements_; }

  static void Describe(Engine::ClassDescription<PerkData>& about);

 private:
  EClass class_ = EClass::Assault;
  std::vector<std::string> perks_;
  CategoryData* type_ = nullptr;
  GameplayEffects::GameplayTagRequirements tagRequirements_;
};

}  // namespace Game
