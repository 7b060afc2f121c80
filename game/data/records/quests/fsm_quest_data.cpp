/*
 * Ties the keys Addressable and Variables to the members of FSMQuestData and gives the type its
 * name for reflection.
 */
#include "game/data/records/quests/fsm_quest_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<FSMQuestData> fsmQuestDataClass("Game.FSMQuestData");

void FSMQuestData::Describe(Engine::ClassDescription<FSMQuestData>& about) {
  about.Field<&FSMQuestData::Addressable>("Addressable").Field<&FSMQuestData::Variables>("Variables");
}

}  // namespace Game
