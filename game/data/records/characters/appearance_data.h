#pragma once

#include "game/data/cells/color_cell.h"
#include "game/data/enumerations/rarity.h"
#include "game/data/records/overridable_data.h"

namespace Game {

// A colour in four columns, each from 0 to 1.
class ColorData : public OverridableData {
 public:
  float Red() const { return red_; }
  float Green() const { return green_; }
  float Blue() const { return blue_; }
  float Alpha() const { return alpha_; }

  Engine::Color GeneratedColor() const { return {red_, green_, blue_, alpha_}; }

  static void Describe(Engine::ClassDescription<ColorData>& about);

 private:
  float red_ = 0;
  float green_ = 0;
  float blue_ = 0;
  float alpha_ = 0;
};

// The outline of one kind of target, which the row is named after. "Neutral" serves those without a row.
class OutlineData : public ColorData {
 public:
  float Width() const { return width_; }

  static void Describe(Engine::ClassDescription<OutlineData>& about);

 private:
  float width_ = 0;
};

// How a rarity, which the row is named after, is shown.
class RarityData : public OverridableData {
 public:
  const std::string& StringID() const { return stringID_; }
  const std::string& TitleImagePath() const { return titleImagePath_; }
  const std::string& SelectedStrokeImgPath() const { return selectedStrokeImgPath_; }

  Game::Rarity Rarity() const { return rarity_; }
  Engine::Color stringIDColor() const { return ToColor(nameColor_); }
  Engine::Color encounterComponentColor() const { return ToColor(encounterColor_); }
  void UpdateValue(const std::string& id) override;

  static void Describe(Engine::ClassDescription<RarityData>& about);

 private:
  const std::string& NameColorText() const { return nameColor_; }
  const std::string& EncounterColorText() const { return encounterColor_; }
  void SetNameColorText(const std::string& text);
  void SetEncounterColorText(const std::string& text);

  std::string stringID_;
  std::string titleImagePath_;
  std::string selectedStrokeImgPath_;
  Game::Rarity rarity_ = Game::Rarity::None;
  std::string nameColor_ = "00000000";  // texts, because live events change them like any other
  std::string encounterColor_ = "00000000";
};

// How much a rarity, which the row is named after, adds to resisting a hit.
class RarityConstantData : public OverridableData {
 public:
  float RarityConstant() const { return rarityConstant_; }

  Game::Rarity Rarity() const;

  static void Describe(Engine::ClassDescription<RarityConstantData>& about);

 private:
  float rarityConstant_ = 0;
};

}  // namespace Game
