/*
 * Registers the rows for colours, outlines and rarities and ties their columns to fields. Most
 * columns go straight into a field, but the two colour texts of a rarity pass through setters that
 * reject what can't be read as a colour.
 */
#include "game/data/records/characters/appearance_data.h"

#include "engine/base/text.h"
#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<ColorData> colorDataClass("Game.ColorData");
static const Engine::Described<OutlineData> outlineData("Game.OutlineData");
static const Engine::Described<RarityData> rarityData("Game.RarityData");
static const Engine::Described<RarityConstantData> rarityConstantData("Game.RarityConstantData");

void ColorData::Describe(Engine::ClassDescription<ColorData>& about) {
  about.Base<OverridableData>()
      .Field<&ColorData::red_>("Red")
      .Field<&ColorData::green_>("Green")
      .Field<&ColorData::blue_>("Blue")
      .Field<&ColorData::alpha_>("Alpha");
}

// Only the width is listed, because the four colour columns belong to the base, ColorData.
void OutlineData::Describe(Engine::ClassDescription<OutlineData>& about) {
  about.Base<ColorData>().Field<&OutlineData::width_>("Width");
}

void RarityData::Describe(Engine::ClassDescription<RarityData>& about) {
  about.Base<OverridableData>()
      .Field<&RarityData::stringID_>("StringID")
      .Property<&RarityData::NameColorText, &RarityData::SetNameColorText>("StringIDColor")
      .Property<&RarityData::EncounterColorText, &RarityData::SetEncounterColorText>("EncounterComponentColor")
      .Field<&RarityData::titleImagePath_>("TitleImagePath")
      .Field<&RarityData::selectedStrokeImgPath_>("SelectedStrokeImgPath");
}

// Parses the text only for the exception and drops the colour. The setters assign after this
// returns, so a bad text leaves the former colour in place.
static std::string Checked(std::string colorText) {
  ToColor(colorText);  // throws when it is no colour
  return colorText;
}
void RarityData::SetNameColorText(const std::string& text) {
  nameColor_ = Checked(text);
}
void RarityData::SetEncounterColorText(const std::string& text) {
  encounterColor_ = Checked(text);
}

// The base takes the ID first, then the rarity is derived from it and kept, so Rarity() needs no
// search. An ID that can't be parsed gives None.
void RarityData::UpdateValue(const std::string& id) {
  OverridableData::UpdateValue(id);
  rarity_ = Engine::ParseEnumeration<Game::Rarity>(id).value_or(Game::Rarity::None);
}

void RarityConstantData::Describe(Engine::ClassDescription<RarityConstantData>& about) {
  about.Base<OverridableData>().Field<&RarityConstantData::rarityConstant_>("RarityConstant");
}

// Searches anew on each call and ignores case. None can mean either that the ID names it or that
// no member matched.
Game::Rarity RarityConstantData::Rarity() const {
  for (const auto& member : Engine::NamesOf<Game::Rarity>().Members()) {
    if (Engine::ToLower(member.name) == Engine::ToLower(ID())) return static_cast<Game::Rarity>(member.value);
  }
  return Game::Rarity::None;
}

}  // namespace Game
