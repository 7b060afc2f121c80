/*
 * Describes two records that work as a pair: RequirementData is a single condition, and
 * RequirementTypeData says how conditions of one kind are handled. Both carry an EObjectiveType,
 * which is what links them.
 */
#include "game/data/records/requirement_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<RequirementData> requirementData("Game.RequirementData");
static const Engine::Described<RequirementTypeData> requirementTypeData("Game.RequirementTypeData");

// Probability starts at 1, while the other numbers start at 0 and the flags at false.
void RequirementData::Describe(Engine::ClassDescription<RequirementData>& about) {
  about.Base<OverridableData>()
      .Field<&RequirementData::requirementType_>("RequirementType")
      .Field<&RequirementData::valueInt_>("ValueInt")
      .Field<&RequirementData::valueString_>("ValueString")
      .Field<&RequirementData::count_>("Count")
      .Field<&RequirementData::visible_>("Visible")
      .Field<&RequirementData::defaultText_>("DefaultText")
      .Field<&RequirementData::highlight_>("Highlight")
      .Field<&RequirementData::optional_>("Optional")
      .Field<&RequirementData::encounterID_>("EncounterID")
      .Field<&RequirementData::probability_>("Probability")
      .Field<&RequirementData::hqLevel_>("HQLevel")
      .Field<&RequirementData::showInfo_>("ShowInfo")
      .Field<&RequirementData::questID_>("QuestID");
}

// Type also serves as the generated ID of the row, so two rows of the same type would generate the
// same ID. The doubled words in CheckIfCheckIfAlreadyCompleted are part of the key and have to
// match the data.
void RequirementTypeData::Describe(Engine::ClassDescription<RequirementTypeData>& about) {
  about.Base<OverridableData>()
      .Field<&RequirementTypeData::type_>("Type")
      .Field<&RequirementTypeData::text_>("Text")
      .Field<&RequirementTypeData::redirection_>("Redirection")
      .Field<&RequirementTypeData::compareMethod_>("CompareMethod")
      .Field<&RequirementTypeData::consume_>("Consume")
      .Field<&RequirementTypeData::checkIfCheckIfAlreadyCompleted_>("CheckIfCheckIfAlreadyCompleted")
      .Field<&RequirementTypeData::checkIfCompleteMethod_>("CheckIfCompleteMethod")
      .Field<&RequirementTypeData::requireItem_>("RequireItem");
}

}  // namespace Game
