/*
 * Describes to reflection a group of small settings records: minimap markers, interface sounds,
 * starting scenes and text limits. They don't refer to each other and share only their base,
 * OverridableData, whose fields each description takes in first.
 */
#include "game/data/records/settings_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<MinimapData> minimapData("Game.MinimapData");
static const Engine::Described<SFXUIData> sfxuiData("Game.SFXUIData");
static const Engine::Described<InitialSceneData> initialSceneData("Game.InitialSceneData");
static const Engine::Described<TextfieldLimit> textfieldLimit("Game.TextfieldLimit");

void MinimapData::Describe(Engine::ClassDescription<MinimapData>& about) {
  about.Base<OverridableData>()
      .Field<&MinimapData::targetClass_>("TargetClass")
      .Field<&MinimapData::color_>("Color")
      .Field<&MinimapData::icon_>("Icon")
      .Field<&MinimapData::active_>("Active")
      .Field<&MinimapData::shouldStayAfterInteraction_>("ShouldStayAfterInteraction")
      .Field<&MinimapData::shouldStayInside_>("ShouldStayInside");
}

void SFXUIData::Describe(Engine::ClassDescription<SFXUIData>& about) {
  about.Base<OverridableData>().Field<&SFXUIData::sfxString_>("SFXString");
}

// EncounterID does double duty, as the encounter to load and as the generated ID of the row.
// Changing it in the data therefore changes the ID too.
void InitialSceneData::Describe(Engine::ClassDescription<InitialSceneData>& about) {
  about.Base<OverridableData>()
      .Field<&InitialSceneData::startupScene_>("StartupScene")
      .Field<&InitialSceneData::encounterID_>("EncounterID")
      .Field<&InitialSceneData::sceneBehaviorMode_>("SceneBehaviorMode");
}

// The limits start at 0, so a record that leaves one out yields 0 for it and not a usable length.
void TextfieldLimit::Describe(Engine::ClassDescription<TextfieldLimit>& about) {
  about.Base<OverridableData>()
      .Field<&TextfieldLimit::playerNameLimit_>("PlayerNameLimit")
      .Field<&TextfieldLimit::chatInputLimit_>("ChatInputLimit")
      .Field<&TextfieldLimit::searchPlayerIDLimit_>("SearchPlayerIDLimit");
}

}  // namespace Game
