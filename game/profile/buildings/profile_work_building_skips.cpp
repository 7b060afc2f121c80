// Ending the waits of buildings: early for hard currency, or for nothing when they are over.
#include <stdexcept>

#include "engine/reflect/type.h"
#include "game/profile/buildings/building_screens.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/profile_work.h"

namespace Game {

// The building is checked first because the timer is read from it. No timer gives
// SkipWithoutTimer, and a timer that doesn't use builders gives InvalidBuilding, so other kinds of
// waiting can't be ended through this request.
ResponseStatus ProfileWork::ValidateSkipBuildingUpgrade(const Building& building, Engine::DateTime currentTime) const {
  if (!building) return ResponseStatus::InvalidBuilding;
  const std::optional<TimerInstance>& timer = building->Timer();
  if (!timer) return ResponseStatus::SkipWithoutTimer;
  return timer->IsUsingBuilders() ? ValidateSkip(timer, currentTime) : ResponseStatus::InvalidBuilding;
}

void ProfileWork::ApplySkipBuildingUpgrade(Building building, Engine::DateTime currentTime) {
  // The payment is worked out from the timer, so it has to come before the timer is cleared.
  // ValidateSkipBuildingUpgrade has made sure that there is one.
  PayForSkip(building->Timer(), currentTime, building, building->Data());
  building->SetTimer(std::nullopt);
  MarkProfileAsChanged();
}

Engine::Task<DateTimeServerResponse> ProfileWork::SkipBuildingUpgradeRequest(Token, std::string instanceID) {
  const Building building = GetBuildingByInstanceID(instanceID);
  // One reading of the clock serves the validation, the payment and the answer. With separate
  // readings, the price could belong to another moment than the one that was validated.
  const Engine::DateTime now = GetServerTime();
  const ResponseStatus status = co_await ApplyIfValid(ValidateSkipBuildingUpgrade(building, now),
                                                      [&] { ApplySkipBuildingUpgrade(building, now); });
  co_return DateTimeServerResponse{{status}, now};
}

Engine::Task<DateTimeServerResponse> ProfileWork::SkipBuildingUpgradeTask(Token token, const Building& building) {
  return PassThroughTask(token, SkipBuildingUpgradeRequest(token, InstanceIDOf(building.get())));
}

ResponseStatus ProfileWork::ValidateSkipRevoveryCost(const RodivBuildingInstance& building,
                                                     Engine::DateTime currentTime) const {
  return ValidateSkip(building.RecoveryTimer, currentTime);
}

// The building reports this skip itself, with the items that came back.
void ProfileWork::ApplySkipRecoveryTime(RodivBuildingInstance& building, Engine::DateTime currentTime) {
  // The price depends on the running timer, so it is taken before FinishTimer. The same number is
  // then handed to the building, which needs it for its report.
  const int price = SkipPrice(building.RecoveryTimer, currentTime);
  PayHardCurrency(price);
  building.FinishTimer();
  BuildingScreens().CloseRecoveryMenu();
  building.TimerComplete(price);
}

Engine::Task<DateTimeServerResponse> ProfileWork::SkipRecoveryRequest(Token, std::string instanceID) {
  // The cast gives null for a building of another kind as well as for none at all, so both end in
  // the exception below instead of a status.
  const auto building = std::dynamic_pointer_cast<RodivBuildingInstance>(GetBuildingByInstanceID(instanceID));
  if (!building) throw std::invalid_argument(Engine::Format("\"{0}\" is no building that recovers items", instanceID));
  const Engine::DateTime now = GetServerTime();
  const ResponseStatus status =
      co_await ApplyIfValid(ValidateSkipRevoveryCost(*building, now), [&] { ApplySkipRecoveryTime(*building, now); });
  co_return DateTimeServerResponse{{status}, now};
}

Engine::Task<DateTimeServerResponse> ProfileWork::SkipRecoveryTask(Token token, const Building& building) {
  return PassThroughTask(token, SkipRecoveryRequest(token, InstanceIDOf(building.get())));
}

ResponseStatus ProfileWork::ValidateResetBuildersTimers(Engine::DateTime currentTime) const {
  // A default time stands for now. The request passes a real time, so that the check and the
  // clearing judge the timers by the same moment.
  const bool areOver = IsBuildersOver(currentTime == Engine::DateTime() ? GetServerTime() : currentTime);
  return areOver ? ResponseStatus::Success : ResponseStatus::NoBuildersTimerToReset;
}

// Nothing is left of these timers that could be paid for, so nobody hears of it.
void ProfileWork::ApplyResetBuildersTimers(Engine::DateTime currentTime) {
  // Every building is looked at, but timers whose builders aren't done at currentTime stay as they
  // are. One finished timer among three is cleared and the other two run on.
  for (const Building& building : Buildings) {
    if (AreBuildersDone(*building, currentTime)) building->SetTimer(std::nullopt);
  }
  MarkProfileAsChanged();
}

Engine::Task<DateTimeServerResponse> ProfileWork::ResetBuildersTimersRequest(Token) {
  const Engine::DateTime now = GetServerTime();
  // A status other than Success leaves all timers alone and is passed on to the caller with the
  // time of the check.
  const ResponseStatus status =
      co_await ApplyIfValid(ValidateResetBuildersTimers(now), [&] { ApplyResetBuildersTimers(now); });
  co_return DateTimeServerResponse{{status}, now};
}

Engine::Task<DateTimeServerResponse> ProfileWork::ResetBuildersTimersTask(Token token) {
  return PassThroughTask(token, ResetBuildersTimersRequest(token));
}

}  // namespace Game
