/*
 * Describes the quest records to reflection and looks up the localized title and description of a
 * quest. Each Describe first takes in the fields of OverridableData and then adds its own, pairing
 * a text key with a private member. The members are filled through these descriptions or keep the
 * defaults that the header gives them. Being static members of their classes, the Describe methods
 * may name private fields.
 */
#include "game/data/records/quests/quest_data.h"

#include "engine/reflect/description.h"
#include "game/core/localization/localization_manager.h"

namespace Game {

// The quoted name is separate from the C++ name, so renaming the class leaves it as it was.
static const Engine::Described<QuestData> questData("Game.QuestData");
static const Engine::Described<SystemQuestData> systemQuestData("Game.SystemQuestData");
static const Engine::Described<QuestPageData> questPageData("Game.QuestPageData");

// The requirement rows are left out on purpose of this list: they are pointers to other records,
// and they arrive through SetRequirementData. A new member that should come from the data needs a
// line here as well as a default in the header.
void QuestData::Describe(Engine::ClassDescription<QuestData>& about) {
  about.Base<OverridableData>()
      .Field<&QuestData::priority_>("Priority")
      .Field<&QuestData::invokeOnStart_>("InvokeOnStart")
      .Field<&QuestData::invokeOnStartParams_>("InvokeOnStartParams")
      .Field<&QuestData::missionBrief_>("MissionBrief")
      .Field<&QuestData::dialogDisplayedToClaim_>("DialogDisplayedToClaim")
      .Field<&QuestData::invokeOnComplete_>("InvokeOnComplete")
      .Field<&QuestData::invokeOnCompleteParams_>("InvokeOnCompleteParams")
      .Field<&QuestData::autoStart_>("AutoStart")
      .Field<&QuestData::autoTracked_>("AutoTracked")
      .Field<&QuestData::delayBeforeAdvance_>("DelayBeforeAdvance")
      .Field<&QuestData::callToAction_>("CallToAction")
      .Field<&QuestData::claimButtonText_>("ClaimButtonText")
      .Field<&QuestData::objectiveButtonText_>("ObjectiveButtonText")
      .Field<&QuestData::title_>("Title")
      .Field<&QuestData::description_>("Description")
      .Field<&QuestData::image_>("Image")
      .Field<&QuestData::listImage_>("ListImage")
      .Field<&QuestData::icon_>("Icon")
      .Field<&QuestData::questLevel_>("QuestLevel")
      .Field<&QuestData::giverID_>("GiverID")
      .Field<&QuestData::category_>("Category")
      .Field<&QuestData::subCategory_>("SubCategory")
      .Field<&QuestData::cooldownAtStart_>("CooldownAtStart")
      .Field<&QuestData::isRepeatable_>("IsRepeatable")
      .Field<&QuestData::hasEncounterToSpawn_>("HasEncounterToSpawn")
      .Field<&QuestData::version_>("Version")
      .Field<&QuestData::autoClaimOnTimerExpire_>("AutoClaimOnTimerExpire")
      .Field<&QuestData::removeFromDataOnTimerExpire_>("RemoveFromDataOnTimerExpire")
      .Field<&QuestData::cooldownTimer_>("CooldownTimer")
      .Field<&QuestData::expireTimer_>("ExpireTimer")
      .Field<&QuestData::rewardOnComplete_>("RewardOnComplete");
}

// The stored title is handed to the localization manager at each call and nothing is cached here,
// so title_ itself stays as it was loaded. Title() returns that raw text.
std::string QuestData::TitleLocalized() const {
  return LocalizationManager::Localize(title_);
}
std::string QuestData::DescriptionLocalized() const {
  return LocalizationManager::Localize(description_);
}

void SystemQuestData::Describe(Engine::ClassDescription<SystemQuestData>& about) {
  about.Base<OverridableData>()
      .Field<&SystemQuestData::nbrOfDailyPool_>("NbrOfDailyPool")
      .Field<&SystemQuestData::nbrOfInfiniteRepeatable_>("NbrOfInfiniteRepeatable")
      .Field<&SystemQuestData::nbrOfWeeklyPool_>("NbrOfWeeklyPool");
}

// The two tables are described as plain names, so whoever uses a page has to look them up.
void QuestPageData::Describe(Engine::ClassDescription<QuestPageData>& about) {
  about.Base<OverridableData>()
      .Field<&QuestPageData::category_>("Category")
      .Field<&QuestPageData::autoAdvance_>("AutoAdvance")
      .Field<&QuestPageData::objectivesTableName_>("ObjectivesTableName")
      .Field<&QuestPageData::requirementsTableName_>("RequirementsTableName");
}

}  // namespace Game
