/*
 * Lets an objective wait for the player's confirmation, with a progress that follows what he holds
 * at the moment. ObjectiveManualCompleteInstance keeps that number in progressCount_ and mirrors
 * it to the saved Count only while saveProgression_ is on. ObjectiveOfferingInstance counts a
 * resource in backpack and stash: IsReadyToComplete() refreshes the progress without completing,
 * and TryCompleteObjective() builds on that answer. Both need a started objective for the count to
 * move.
 */
#include "game/profile/quests/objective_offering_instance.h"

#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

static const Engine::Described<ObjectiveManualCompleteInstance> manualObjectiveClass(
    "Game.ObjectiveManualCompleteInstance");
static const Engine::Described<ObjectiveOfferingInstance> offeringObjectiveClass("Game.ObjectiveOfferingInstance");

void ObjectiveManualCompleteInstance::Describe(Engine::ClassDescription<ObjectiveManualCompleteInstance>& about) {
  about.Base<ObjectiveInstance>();
  about.Field<&ObjectiveManualCompleteInstance::saveProgression_>("m_SaveProgression").Saved();
}

void ObjectiveOfferingInstance::Describe(Engine::ClassDescription<ObjectiveOfferingInstance>& about) {
  about.Base<ObjectiveManualCompleteInstance>();
}

ObjectiveManualCompleteInstance::ObjectiveManualCompleteInstance(const ObjectiveInstanceData& record)
    : ObjectiveInstance(record) {
  SetSaveProgression(record.SaveProgression);
}

void ObjectiveManualCompleteInstance::SetSaveProgression(bool save) {
  saveProgression_ = save;
  // From here on ProgressCount() reads Count, so the number moves over to it.
  if (save) Count = progressCount_;
}

void ObjectiveManualCompleteInstance::SetProgressCount(int count) {
  progressCount_ = count;
  if (saveProgression_) Count = count;
}

void ObjectiveManualCompleteInstance::UpdateObjective(int amount, bool success, bool autoComplete) {
  if (!IsStarted()) return;
  if (!success) return ObjectiveInstance::UpdateObjective(amount, /*success=*/false, autoComplete);
  // The amount replaces the progress and isn't added: 2 and then 5 gives 5, not 7. The comparison
  // has to come before the write, and it keeps repeated checks with an unchanged amount from
  // raising the event.
  const bool hasMoved = amount != ProgressCount();
  SetProgressCount(amount);
  if (autoComplete && amount >= AmountRequired) {
    SetSaveProgression(true);
    Complete();
  }
  if (hasMoved || IsCompleted()) TellUpdated();
}

bool ObjectiveOfferingInstance::IsReadyToComplete() {
  ResourceData* resource = FindResource();
  if (!resource) return false;
  const auto self = shared_from_this();
  // The answer has a side effect: the progress shown changes, and listeners may run. Without
  // autoComplete the objective stays open even when enough is there.
  UpdateObjective(Profile().Resources.GetResourceQuantityFromBackpackAndStash(resource), /*success=*/true,
                  /*autoComplete=*/false);
  return ProgressCount() >= AmountRequired;
}

bool ObjectiveOfferingInstance::TryCompleteObjective() {
  const auto self = shared_from_this();
  // The state is read second, because listeners of the refresh may have changed it.
  if (!IsReadyToComplete() || !IsStarted()) return false;  // a completed one would be paid for again
  // No check for null is needed, since IsReadyToComplete() has already answered false if this
  // lookup fails.
  ResourceData* resource = FindResource();
  if (Profile().Stock.TryRemoveItemFromBackpackAndStash(resource, AmountRequired)) {
    Engine::Log::Error(
        "QuestID:[{0}] [{1}] - Couldn't remove resources with id:[{2}] quantity:[{3}] in the backpack or stach !",
        QuestID, Engine::ShortTypeName(typeid(*this)), resource->ID(), AmountRequired);
    return false;
  }
  UpdateObjective(AmountRequired, /*success=*/true, /*autoComplete=*/true);
  return IsCompleted();
}

ResourceData* ObjectiveOfferingInstance::FindResource() const {
  // Without keywords the lookup runs with an empty identifier, and a failure is logged like that
  // of an unknown one.
  const std::string id = ObjectiveKeyWordID.empty() ? "" : ObjectiveKeyWordID.front();
  ResourceData* resource = MetaData().Resources.GetResource(id);
  if (!resource) {
    Engine::Log::Error("QuestID:[{0}] [{1}] - Resource data with id:[{2}] not found !", QuestID,
                       Engine::ShortTypeName(typeid(*this)), id);
  }
  return resource;
}

void ObjectiveOfferingInstance::Reset(bool) {
  // Both fields are cleared before the base raises its event, or listeners could still read the
  // old progress.
  saveProgression_ = false;
  progressCount_ = 0;
  ObjectiveManualCompleteInstance::Reset(/*autoStart=*/false);
}

}  // namespace Game
