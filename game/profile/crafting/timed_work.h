// What buildings, items and blueprints have in common while somebody works on them.
#pragma once

#include <optional>
#include <string>

#include "game/items/timer_instance.h"

namespace Game {

class BaseItemData;
class BaseProfileInstance;
class CraftableItemData;
class CraftableItemInstanceBase;

// None for what is done at once. Without a start, it begins now.
std::optional<TimerInstance> CreateTimer(TimerType type, int seconds, bool instant, Engine::DateTime startTime = {});
std::optional<TimerInstance> CreateTimer(TimerType type, const CraftableItemData& item, bool instant,
                                         Engine::DateTime startTime = {});

// In hard currency, for ending the wait now; 0 when there is none.
int SkipPrice(const std::optional<TimerInstance>& timer, Engine::DateTime currentTime);
void TrackSkip(const BaseItemData& record, int price);  // tells the analytics

// The builders' timer has run out, and nobody has cleared it yet.
bool AreBuildersDone(const CraftableItemInstanceBase& subject, Engine::DateTime currentTime);

// Requests name their subject, and answer when its work began. Both are empty without one.
std::string InstanceIDOf(const BaseProfileInstance* subject);
Engine::DateTime StartOfWork(const CraftableItemInstanceBase* subject);

}  // namespace Game
