// Ending the waits of buildings: early for hard currency, or for nothing when they are over.
#include <stdexcept>

#include "engine/reflect/type.h"
#include "game/profile/buildings/building_screens.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

// Tells three refusals apart before the price matters: no building, no timer, and a timer that
// doesn't use builders. The last gives InvalidBuilding too, so that status doesn't prove that the
// building is missing.
ResponseStatus PlayerConstruction::ValidateSkipBuildingUpgrade(const Building& building,
                                                               Engine::DateTime currentTime) const {
  if (!building) return ResponseStatus::InvalidBuilding;
  const std::optional<TimerInstance>& timer = building->Timer();
  if (!timer) return ResponseStatus::SkipWithoutTimer;
  return timer->IsUsingBuilders() ? crafting_.ValidateSkip(timer, currentTime) : ResponseStatus::InvalidBuilding;
}

// Needs a building with a timer, as ValidateSkipBuildingUpgrade ensures. Payment comes first
// because the price depends on the timer, which the next step clears. The building isn't revealed
// here.
void PlayerConstruction::ApplySkipBuildingUpgrade(Building building, Engine::DateTime currentTime) {
  crafting_.PayForSkip(building->Timer(), currentTime, building, building->Data());
  building->SetTimer(std::nullopt);
  MarkProfileAsChanged();
}

Engine::Task<DateTimeServerResponse> PlayerConstruction::SkipBuildingUpgradeRequest(Token, std::string instanceID) {
  const Building building = homebase_.GetBuildingByInstanceID(instanceID);
  // Read once and used for check, payment and answer. Were the clock read again, the time left,
  // and with it the price, could differ between check and payment.
  const Engine::DateTime now = ServerClock::GetServerTime();
  // A missing building yields InvalidBuilding, so the lambda, which dereferences it, isn't meant
  // to run then.
  const ResponseStatus status = co_await ApplyIfValid(ValidateSkipBuildingUpgrade(building, now),
                                                      [&] { ApplySkipBuildingUpgrade(building, now); });
  co_return DateTimeServerResponse{{status}, now};
}

Engine::Task<DateTimeServerResponse> PlayerConstruction::SkipBuildingUpgradeTask(Token token,
                                                                                 const Building& building) {
  return PassThroughTask(token, SkipBuildingUpgradeRequest(token, InstanceIDOf(building.get())));
}

ResponseStatus PlayerConstruction::ValidateSkipRevoveryCost(const RodivBuildingInstance& building,
                                                            Engine::DateTime currentTime) const {
  // Takes the building by reference, so the caller must have found it and established its type
  // already.
  return crafting_.ValidateSkip(building.RecoveryTimer, currentTime);
}

// The building reports this skip itself, with the items that came back.
void PlayerConstruction::ApplySkipRecoveryTime(RodivBuildingInstance& building, Engine::DateTime currentTime) {
  // Worked out before FinishTimer() changes the timer, and kept because it is needed twice: for
  // the payment and for the building's own report.
  const int price = SkipPrice(building.RecoveryTimer, currentTime);
  stock_.PayHardCurrency(price);
  building.FinishTimer();
  BuildingScreens().CloseRecoveryMenu();
  // Follows the payment and the end of the timer, so the building reports a recovery that is
  // already over and paid for.
  building.TimerComplete(price);
}

Engine::Task<DateTimeServerResponse> PlayerConstruction::SkipRecoveryRequest(Token, std::string instanceID) {
  // The cast gives null for an unknown ID and for a building of another type alike, so both end in
  // the same exception. The shared pointer also keeps the building alive while the coroutine
  // waits.
  const auto building = std::dynamic_pointer_cast<RodivBuildingInstance>(homebase_.GetBuildingByInstanceID(instanceID));
  if (!building) throw std::invalid_argument(Engine::Format("\"{0}\" is no building that recovers items", instanceID));
  const Engine::DateTime now = ServerClock::GetServerTime();
  const ResponseStatus status =
      co_await ApplyIfValid(ValidateSkipRevoveryCost(*building, now), [&] { ApplySkipRecoveryTime(*building, now); });
  co_return DateTimeServerResponse{{status}, now};
}

// Accepts any Building; whether it recovers items is found out only in the request, which throws
// if it doesn't.
Engine::Task<DateTimeServerResponse> PlayerConstruction::SkipRecoveryTask(Token token, const Building& building) {
  return PassThroughTask(token, SkipRecoveryRequest(token, InstanceIDOf(building.get())));
}

ResponseStatus PlayerConstruction::ValidateResetBuildersTimers(Engine::DateTime currentTime) const {
  // A default-constructed time is replaced by the server's, so callers without a time at hand can
  // leave it out.
  const bool areOver =
      homebase_.IsBuildersOver(currentTime == Engine::DateTime() ? ServerClock::GetServerTime() : currentTime);
  return areOver ? ResponseStatus::Success : ResponseStatus::NoBuildersTimerToReset;
}

// Nothing is left of these timers that could be paid for, so nobody hears of it.
void PlayerConstruction::ApplyResetBuildersTimers(Engine::DateTime currentTime) {
  // Each building is tested again, so timers that are still running stay. With one timer over and
  // another with a minute left, only the first is cleared. The loop changes timers, not the list
  // it walks through.
  for (const Building& building : homebase_.Buildings) {
    if (AreBuildersDone(*building, currentTime)) building->SetTimer(std::nullopt);
  }
  MarkProfileAsChanged();
}

Engine::Task<DateTimeServerResponse> PlayerConstruction::ResetBuildersTimersRequest(Token) {
  // The same moment serves the check and the clearing, so a timer that runs out in between waits
  // for the next request.
  const Engine::DateTime now = ServerClock::GetServerTime();
  const ResponseStatus status =
      co_await ApplyIfValid(ValidateResetBuildersTimers(now), [&] { ApplyResetBuildersTimers(now); });
  co_return DateTimeServerResponse{{status}, now};
}

// Needs no building, because the request goes through all of them.
Engine::Task<DateTimeServerResponse> PlayerConstruction::ResetBuildersTimersTask(Token token) {
  return PassThroughTask(token, ResetBuildersTimersRequest(token));
}

}  // namespace Game
