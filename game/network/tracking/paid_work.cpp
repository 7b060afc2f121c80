/*
 * Turns a paid cost into a "TRADE" transaction, with an entry for each resource spent and a single
 * one for the thing received, and does nothing while there is no tracking.
 */
#include "game/network/tracking/paid_work.h"

#include "game/data/records/items/category_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/network/tracking/tracking_manager.h"

namespace Game {

void TrackPaidWork(const std::string& transactorId, const std::string& productId, const ResourceList& cost,
                   const std::string& receivedId, const CategoryData* category) {
  TrackingManager* tracking = FindTracking();
  if (!tracking) return;
  TrackingManager::Products spent;
  for (const auto& [resource, amount] : cost) {
    spent.push_back(TrackingManager::CreateTransactionProduct(resource->ID(), ToText(resource->ItemType()), amount));
  }
  // Without a category the kind stays empty, and CreateTransactionProduct then reports "Pack".
  const std::string kind = category ? category->Name() : "";
  tracking->TrackTransaction("TRADE", transactorId, productId, spent,
                             {TrackingManager::CreateTransactionProduct(receivedId, kind, 1)});
}

}  // namespace Game
