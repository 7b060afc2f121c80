// What he carries too much of makes way for what he wants.
#include <algorithm>
#include <tuple>

#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/screens/items/slots/item_moves.h"
#include "game/tutorial/guide/outfit.h"
#include "game/tutorial/guide/steps.h"

namespace Game::Steps {

// What is worth least, and rather something else than more of the same. Of several materials it is the one that he has
// most of, with what lies in the storehouse: the highest stack may be what he has just been sent out for.
static Item LeastBeside(const IInventoryItem& wanted) {
  const auto inventory = Profile().Inventories.GetBackpackByCategory(wanted.Category());
  const auto carried = inventory ? inventory->GetAllItems() : Items();
  const auto least = std::ranges::min_element(carried, {}, [&wanted](const Item& item) {
    const bool isMoreOfIt = item->IsStackable() && item->SubCategory() == wanted.SubCategory();
    return std::tuple(isMoreOfIt, Outfit::WorthOnceMended(item), item->RemainingDurabilityInPurcent(),
                      -Profile().Resources.GetQuantityByItem(*item));
  });
  return least == carried.end() ? nullptr : *least;
}

Step MakeRoomFor(const IInventoryItem& wanted) {
  if (!Profile().Inventories.IsBackpackFull(wanted)) return {};
  const Item least = LeastBeside(wanted);
  return least ? PutAway(least) : Step::Impossible();
}

static Step GiveUpLeastBeside(const IInventoryItem& wanted) {
  const Item least = LeastBeside(wanted);
  return least ? TakeApart(least).Because(LocalizationManager::Localize("UI_Txt_Bubble_MyBackpackFull"))
               : Step::Impossible();
}

Step MakeRoomAtAnyPrice(const IInventoryItem& wanted) {
  const Step room = MakeRoomFor(wanted);
  return room.Is == Step::Case::Impossible ? GiveUpLeastBeside(wanted) : room;
}

Step MakeRoomInStoreFor(const IInventoryItem& wanted) {
  const auto store = Profile().Inventories.GetStashByCategory(wanted.Category());
  const auto stored = store ? store->GetAllItems() : Items();
  const auto most = std::ranges::max_element(stored, {}, &UsableItemInstance::Quantity);
  if (most == stored.end()) return Step::Impossible();
  const bool hasFreeSlot =  // else he would only fill up what he carries
      !Profile().Inventories.GetBackpackByCategory(wanted.Category())->IsFull(/*checkStackable=*/false);
  return hasFreeSlot ? Fetch(*most) : GiveUpLeastBeside(wanted);
}

// Nothing comes of a tool.
Step TakeApart(const Item& item) {
  const bool yieldsSomething = IsWeaponOrGear(*item) && item->IsRecyclable();
  return Step::Go(yieldsSomething ? "take apart" : "throw away", item->ID(),
                  Waypoint::AtControl("RecycleResourcesPopup_ActionButton")
                      .Or(Ways::ToUse(item, yieldsSomething ? "SalvageButton" : "DestroyButton")));
}

// They pay from there as well. The last free slot is left to what his workshops make, or he would fetch these again.
Step PutMaterialsAway() {
  const auto store = Profile().Inventories.GetStashResources();
  const bool isLastSlot = store->CurrentCapacity() + 1 >= store->CurrentMaximumCapacity();
  auto carried = Profile().Inventories.GetBackpackResources()->GetAllItems();
  std::erase_if(carried, [&](const Item& each) {
    const bool takesASlot = store->GetStackableSlotAvailable(each->ID()) < each->Quantity();
    return (isLastSlot && takesASlot) || Profile().Inventories.IsStashFull(*each);
  });
  const auto most = std::ranges::max_element(carried, {}, &UsableItemInstance::Quantity);
  return most == carried.end() ? Step::Impossible() : PutAway(*most);
}

}  // namespace Game::Steps
