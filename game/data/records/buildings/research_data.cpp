/*
 * Registers the research row and ties its two own columns to fields, on top of what
 * CraftableItemData and IXPValue stand for.
 */
#include "game/data/records/buildings/research_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<ResearchData> researchDataClass("Game.ResearchData");

void ResearchData::Describe(Engine::ClassDescription<ResearchData>& about) {
  about.Base<CraftableItemData>()
      .Interface<IXPValue>()
      .Field<&ResearchData::armoryLevel_>("ArmoryLevel")
      .Field<&ResearchData::xpGain_>("XPGain");
}

}  // namespace Game
