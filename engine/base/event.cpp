#include "engine/base/event.h"

#include <algorithm>

namespace Engine {

bool EventBase::HasSubscribers() const {
  return handlers_ && std::ranges::any_of(*handlers_, &Handler::IsAlive);
}

// A list that a raise is walking must not change: the event goes on with a copy.
EventBase::Handlers& EventBase::OwnHandlers() {
  if (!handlers_) {
    handlers_ = std::make_shared<Handlers>();
  } else if (handlers_.use_count() > 1) {
    handlers_ = std::make_shared<Handlers>(*handlers_);
  }
  return *handlers_;
}

void EventBase::Add(Handler handler) {
  Handlers& handlers = OwnHandlers();
  if (handlers.size() == handlers.capacity()) {  // sweeping at each subscription would cost the square of them
    std::erase_if(handlers, [](const Handler& each) { return !each.IsAlive(); });
    handlers.reserve(2 * handlers.size());
  }
  handlers.push_back(std::move(handler));
}

template <class Matches>
void EventBase::RemoveFirst(Matches matches) {
  if (!handlers_) return;
  Handlers& handlers = OwnHandlers();
  const auto place = std::ranges::find_if(handlers, matches);
  if (place != handlers.end()) handlers.erase(place);
}

void EventBase::Remove(const void* target, AnyFunction call) {
  RemoveFirst([=](const Handler& each) { return each.target == target && each.call == call && each.IsAlive(); });
}

void EventBase::Unsubscribe(Referable& owner) {
  RemoveFirst([&](const Handler& each) { return each.owner == &owner && each.IsAlive(); });
}

}  // namespace Engine
