/*
 * Crafts items for the player, skips the wait of running crafts and keeps the list of new recipes.
 * A craft passes through three layers: CraftItemTask validates and turns exceptions into statuses,
 * CraftItemRequest validates again and posts the transaction, and ApplyCraftItem delivers the item
 * and charges for it. ValidateCraftItem and ChargeCraft branch alike on instant and
 * craftFromBackpackOnly, so the price is charged where it was checked. Skips work on the item that
 * the backpack holds, found by its instance ID.
 */
#include "game/profile/crafting/player_crafting.h"

#include "engine/base/log.h"
#include "engine/reflect/type.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/inventories/inventory_change.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

PlayerCrafting::PlayerCrafting(ProfileChanges& changes, const PlayerHomebase& homebase, PlayerInventories& inventories,
                               PlayerResources& resources, PlayerStock& stock)
    : ProfilePart(changes), homebase_(homebase), inventories_(inventories), resources_(resources), stock_(stock) {}

// Gear and resources are never refused: they go on to the stash or the inbox.
static ResponseStatus ValidateRoomToCraft(const PlayerInventories& inventories, const UsableItemData& item) {
  const CategoryDefinitionData& roles = CategoryRoles();
  if (!inventories.IsBackpackFull(item)) return ResponseStatus::Success;
  // Weapons are asked about first because they have a status of their own; consumables and tools
  // share the one for a full backpack.
  if (IsCategory(roles.Weapon(), item.Category())) return ResponseStatus::WeaponSlotsFull;
  const bool needsRoom = IsCategory(roles.Consumable(), item.Category()) || IsCategory(roles.Tool(), item.Category());
  return needsRoom ? ResponseStatus::BackbackFull : ResponseStatus::Success;
}

ResponseStatus PlayerCrafting::ValidateCraftItem(const UsableItemData* item, bool instant,
                                                 bool craftFromBackpackOnly) const {
  // The first check that fails names the status: the item, its requirements, room, then the price.
  // Missing resources are thus reported only for an item that could otherwise be made.
  if (!item) return ResponseStatus::InvalidItem;
  if (const auto status = ValidateCraftingRequirements(*item); status != ResponseStatus::Success) return status;
  if (const auto status = ValidateRoomToCraft(inventories_, *item); status != ResponseStatus::Success) return status;
  // The backpack-only flag counts just for crafts that are not instant; an instant one goes to
  // ValidatePrice either way. ChargeCraft has the same condition and has to change along with this
  // one, or the check would look at other stock than the charge.
  if (instant || !craftFromBackpackOnly) return ValidatePrice(*item, instant);
  return resources_.HasBackpackEnoughResources(item->Recipe()) ? ResponseStatus::Success
                                                               : ResponseStatus::NotEnoughResources;
}

static void LogRecipe(const UsableItemData& item) {
  std::string text =
      Engine::Format("Subtracting items from receipe: {0}:{1}", IDOf(item.Category()), IDOf(item.SubCategory()));
  for (const auto& [resource, quantity] : item.Recipe()) {
    text += Engine::Format("\n{0} : {1}", resource->ID(), quantity);
  }
  Engine::Log::Information("{0}", text);
}

void PlayerCrafting::ChargeCraft(const UsableItemData& item, bool instant, bool craftFromBackpackOnly) {
  if (!instant) LogRecipe(item);
  if (instant || !craftFromBackpackOnly) return ChargePrice(item, instant);
  // Relies on ValidateCraftItem having found the whole recipe in the backpack, without the stash.
  stock_.TryRemoveItem(InventoryType::backpack, item.Recipe());
}

Item PlayerCrafting::ApplyCraftItem(UsableItemData& item, const std::string& itemInstanceID, bool instant,
                                    bool craftFromBackpackOnly, const CraftedItemTaker& taker) {
  Engine::Log::Information("ApplyCraftItem: {0}(#{1}) is being crafted...", item.ID(), itemInstanceID);
  const Item crafted = CreateItem(&item, itemInstanceID);
  // Thrown before anything is delivered or charged. CraftItemTask turns it into
  // ResponseStatus::Exception, while CraftItemRequest lets it through to its caller.
  if (!crafted) throw std::invalid_argument(Engine::Format("No item can be made of \"{0}\"", item.ID()));
  {
    const InventoryChange change;  // nobody hears of the item before it is paid
    // A taker decides what is left to deliver: only the items it returns go to the stock. Without
    // a taker that is the crafted item itself.
    stock_.Deliver(taker ? taker(crafted) : Items{crafted});
    ChargeCraft(item, instant, craftFromBackpackOnly);
  }
  // Told after the scope above has closed, when the item is both delivered and paid for.
  inventories_.TellGain({crafted});
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Craft, crafted->Clone(-1));
  return crafted;
}

Engine::Task<CraftUsableItemInstanceResponse> PlayerCrafting::CraftItemRequest(Token, UsableItemData* item,
                                                                               std::string itemInstanceID, bool instant,
                                                                               bool craftFromBackpackOnly,
                                                                               CraftedItemTaker taker) {
  CraftUsableItemInstanceResponse response;
  // Checked again although CraftItemTask has just done so, because ApplyCraftItem dereferences the
  // item and charges without checks of its own.
  response.Status = ValidateCraftItem(item, instant, craftFromBackpackOnly);
  if (response.Status != ResponseStatus::Success) co_return response;
  response.UsableItemInstance = ApplyCraftItem(*item, itemInstanceID, instant, craftFromBackpackOnly, taker);
  co_await PostTransaction();
  response.Time = StartOfWork(response.UsableItemInstance.get());
  co_return response;
}

Engine::Task<CraftUsableItemInstanceResponse> PlayerCrafting::CraftItemTask(Token token, UsableItemData* item,
                                                                            std::string itemInstanceID, bool instant,
                                                                            bool craftFromBackpackOnly,
                                                                            CraftedItemTaker taker) {
  CraftUsableItemInstanceResponse response;
  // Outside the try, so a refusal comes back as its own status and the request is never started.
  response.Status = ValidateCraftItem(item, instant, craftFromBackpackOnly);
  if (response.Status != ResponseStatus::Success) co_return response;
  try {
    response = co_await CraftItemRequest(token, item, itemInstanceID, instant, craftFromBackpackOnly, taker);
  } catch (const Engine::OperationCanceled&) {
    Engine::Log::Information("CraftItemTask: Operation timed out for {0} instance {1} ({2}", item->ID(), itemInstanceID,
                             instant);
    response.Status = ResponseStatus::Timeout;
  } catch (...) {
    Engine::Log::Error("CraftItemTask: Exception encountered - {0}", Engine::CaughtErrorText());
    response.Status = ResponseStatus::Exception;
  }
  // Comes after the handlers on purpose of order: a cancelled token throws here whatever the
  // status is, so a returned Timeout means that the operation was cancelled and this token was
  // not. An item already crafted and charged stays so.
  token.ThrowIfCancelled();
  co_return response;
}

ResponseStatus PlayerCrafting::ValidateSkipCraftItem(const Item& item, Engine::DateTime currentTime) const {
  // An item without a timer has no wait to skip and gets the same status as no item at all.
  return item && item->Timer() ? ValidateSkip(item->Timer(), currentTime) : ResponseStatus::InvalidItem;
}

void PlayerCrafting::ApplySkipCraftItem(Item item, Engine::DateTime currentTime) {
  // Copied before the item loses its timer, because PayForSkip is still given the old one. The
  // item must not be null; ValidateSkipCraftItem sees to that for the request below.
  const std::optional<TimerInstance> timer = item->Timer();
  item->SetTimer(std::nullopt);
  MarkProfileAsChanged();
  PayForSkip(timer, currentTime, item, item->Data());
}

Engine::Task<DateTimeServerResponse> PlayerCrafting::SkipCraftItemRequest(Token, Item item) {
  // Looked up afresh, so the skip applies to the item in the backpack and not to a copy that the
  // caller may hold. A null result ends as InvalidItem in the check below.
  const Item carried = inventories_.GetBackpackItemByInstanceID(InstanceIDOf(item.get()));
  // One reading of the clock serves the check, the payment and the response, so the wait cannot
  // run out between them.
  const Engine::DateTime now = ServerClock::GetServerTime();
  // The lambda refers to locals of this coroutine, which live on until the co_await is over.
  const ResponseStatus status =
      co_await ApplyIfValid(ValidateSkipCraftItem(carried, now), [&] { ApplySkipCraftItem(carried, now); });
  co_return DateTimeServerResponse{{status}, now};
}

// The request takes its own copy of the item, so the caller's reference is needed only during this
// call.
Engine::Task<DateTimeServerResponse> PlayerCrafting::SkipCraftItemTask(Token token, const Item& item) {
  return PassThroughTask(token, SkipCraftItemRequest(token, item));
}

void PlayerCrafting::RegisterNewCraftingItems(const HomebaseItemInstance& building) {
  const auto markAsNew = [&](const BaseItemData* record) {
    // Buildings and craftable items share this list of IDs. One that is already in it is not added
    // again, so registering the same building twice changes nothing.
    if (std::ranges::count(NewCraftingItemsIDs, record->ID()) == 0) NewCraftingItemsIDs.push_back(record->ID());
  };
  const HomebaseItemInstance::UpgradesListsData available = building.GetUpgrades(MetaData());
  std::ranges::for_each(available.Buildings, markAsNew);
  std::ranges::for_each(available.CraftableItems, markAsNew);
}

Engine::Task<ServerResponse> PlayerCrafting::ConfirmNewCraftItemSeenRequest(Token, std::string itemID) {
  // An ID that is not in the list erases nothing and still ends in Success, so a recipe can be
  // confirmed twice.
  std::erase(NewCraftingItemsIDs, itemID);
  co_await PostTransaction();
  co_return ServerResponse{ResponseStatus::Success};
}

// As with the skip, the request copies the ID before this returns, and the caller's string may go
// afterwards.
Engine::Task<ServerResponse> PlayerCrafting::ConfirmNewCraftItemSeenTask(Token token, const std::string& itemID) {
  return PassThroughTask(token, ConfirmNewCraftItemSeenRequest(token, itemID));
}

}  // namespace Game
