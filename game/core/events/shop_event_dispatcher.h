/*
 * Announces a bought pack together with its kind of bundle, through one Raise object bound to one
 * handler method. The store data comes as a raw pointer, which hands over no ownership.
 */
#pragma once

#include "game/core/events/global_event_dispatcher_base.h"
#include "game/core/events/shop_bundle_type.h"

namespace Game {
class StoreData;
}

namespace Game::Event {

class IShopEventHandler : public virtual Engine::Referable {
 public:
  virtual void ShopEventHandler_OnPackBought(EShopBundleType, StoreData*) {}
};

// What the player buys in the shop.
class ShopEventDispatcher : public GlobalEventDispatcherBase<ShopEventDispatcher, IShopEventHandler> {
 public:
  static constexpr Raise RaisePackBought{&IShopEventHandler::ShopEventHandler_OnPackBought};
};

}  // namespace Game::Event
