/*
 * Turns the recipe of a TransformationData into its output by way of the building's queue.
 * CraftTransformItemTask validates, awaits CraftTransformItemRequest and turns failures into a
 * status; the request validates again, applies the change and posts the transaction.
 * ApplyCraftTransformItem keeps a fixed order: make the product, ask for room, pay, enqueue, then
 * tell the listeners. AttemptTransform narrows the outcome to a bool.
 */
#include "engine/reflect/description.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/item_factory_manager.h"
#include "game/profile/buildings/collecting.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"

namespace Game {

static const Engine::Described<TransformBuildingInstance> transformBuildingClass("Game.TransformBuildingInstance");

void TransformBuildingInstance::Describe(Engine::ClassDescription<TransformBuildingInstance>& about) {
  about.Base<QueueBuildingInstance>().Field<&TransformBuildingInstance::queue_>("Queue").Saved();
}

void TransformBuildingInstance::ResumeQueue() {
  // Cleared before the base resumes the queue, so that step already meets a queue that does not
  // stack.
  queue_->IsStackable = false;
  QueueBuildingInstance::ResumeQueue();
  FinishWhenPlayerComesHome();
}

std::shared_ptr<CategoryInventory> TransformBuildingInstance::DestinationOf(const UsableItemInstance& item) const {
  // Whether there is a stash decides, not whether it has room: the backpack is not tried when the
  // stash is full.
  return Profile().Inventories.IsStashAvailble() ? StashWithRoomFor(item) : BackpackWithRoomFor(item);
}

Engine::Task<bool> TransformBuildingInstance::AttemptTransform(const TransformationData* transformation, bool) {
  // Runs under the profile's own token. If that is cancelled, the awaited task throws, and the
  // caller gets an exception instead of false.
  const auto response =
      co_await CraftTransformItemTask(Profile().CancellationToken(), transformation, "", /*instant=*/false);
  co_return response.Status == ResponseStatus::Success;
}

Engine::Task<CraftUsableItemInstanceResponse> TransformBuildingInstance::CraftTransformItemTask(
    Engine::CancellationToken token, const TransformationData* transformation, std::string instanceID, bool instant) {
  CraftUsableItemInstanceResponse response{{{ValidateTransformItem(transformation, instant)}}};
  if (response.Status != ResponseStatus::Success) co_return response;
  try {
    response = co_await CraftTransformItemRequest(token, transformation, instanceID, instant);
  } catch (const Engine::OperationCanceled&) {
    // Reading the first output is fine here, because ValidateTransformItem has already refused a
    // null transformation and an empty output.
    Engine::Log::Information("CraftTransformItemTask: Operation timed out for {0} instance {1} ({2}",
                             transformation->Output().begin()->first->ID(), instanceID, instant);
    response.Status = ResponseStatus::Timeout;
  } catch (...) {
    Engine::Log::Error("CraftTranformItemTask: Exception encountered - {0}", Engine::CaughtErrorText());
    response.Status = ResponseStatus::Exception;
  }
  // A cancelled token overrides the response, even a successful one, and throws to the caller.
  // Timeout is therefore returned only when the operation was cancelled but this token was not.
  // What has been applied by then stays applied.
  token.ThrowIfCancelled();
  co_return response;
}

Engine::Task<CraftUsableItemInstanceResponse> TransformBuildingInstance::CraftTransformItemRequest(
    Engine::CancellationToken, const TransformationData* transformation, std::string instanceID, bool instant) {
  // Checked again because the request is public and can be called without the task around it.
  const ResponseStatus status = ValidateTransformItem(transformation);
  if (status != ResponseStatus::Success) co_return CraftUsableItemInstanceResponse{{{status}}};
  const auto [resource, quantity] = *transformation->Output().begin();
  const Item product = ApplyCraftTransformItem(*transformation, resource, quantity, instanceID, instant);
  if (!product) co_return CraftUsableItemInstanceResponse{{{ResponseStatus::Failure}}};
  // Read before the await: while the transaction is posted the product may be collected and lose
  // its timer. Without a timer the response carries a default time.
  const Engine::DateTime start = product->Timer() ? product->Timer()->StartTime : Engine::DateTime();
  co_await PostTransaction();
  co_return CraftUsableItemInstanceResponse{{{status}, start}, product};
}

ResponseStatus TransformBuildingInstance::ValidateTransformItem(const TransformationData* transformation, bool) const {
  // The first check that fails names the status, in the order item, level, resources, room. A
  // player who lacks both resources and room hears of the resources.
  if (!transformation || transformation->Output().empty()) return ResponseStatus::InvalidItem;
  if (const ResponseStatus status = ValidateTransformRequirements(*transformation); status != ResponseStatus::Success) {
    return status;
  }
  if (!Profile().Resources.HasEnoughResources(transformation->Recipe())) return ResponseStatus::NotEnoughResources;
  return HasRoomInQueue() ? ResponseStatus::Success : ResponseStatus::QueueFull;
}

ResponseStatus TransformBuildingInstance::ValidateTransformRequirements(
    const TransformationData& transformation) const {
  // The building is looked up by the transformation's subcategory. A missing one counts as level
  // 0, so a transformation that asks for level 1 is refused, and one that asks for 0 goes through.
  const IOwnedBuilding* building = PlayerFacts().FindBuilding(transformation.SubCategory());
  const int level = building ? building->Level() : 0;
  return level < transformation.BuildingLevel() ? ResponseStatus::BuildingLevelTooLow : ResponseStatus::Success;
}

Item TransformBuildingInstance::ApplyCraftTransformItem(const TransformationData& transformation, UsableItemData* data,
                                                        int quantity, const std::string& instanceID, bool instant) {
  const Item product = ItemFactory().CreateItemInstance(data, quantity, std::nullopt, instanceID);
  // Read from left to right: payment comes last, so neither a product that could not be made nor
  // one the queue refuses costs anything.
  if (!product || !CanQueue(*product) || (!instant && !ConsumeResources(transformation.Recipe()))) return nullptr;
  Engine::Log::Information("ApplyCraftTranformItem: {0}(#{1}) is being crafted...", data->ID(), instanceID);
  // Set before Enqueue, so the queue receives the product with its duration.
  product->ProductionDuration = transformation.TransformationTime();
  // Taken before the enqueue, this is the index at which the product will lie: if it reads 2, the
  // product is looked for at index 2 afterwards.
  const int place = queue_->CurrentCapacity();
  if (!MarkQueued(queue_->Enqueue(product))) return nullptr;
  const Item queued = queue_->GetItemAt(place);  // none when a listener has collected it at once
  Profile().Inventories.TellGain({product});
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Transform, product->Clone(-1));
  // The item found in the queue is preferred, as callers go on with its timer; the product itself
  // is the answer when that place is already empty.
  return queued ? queued : product;
}

}  // namespace Game
