/*
 * Defines what requests answer: a status, and in the derived types what the change yielded. Each
 * response can be made empty, which the shared task wrappers rely on when they create one before
 * the request has run. The wrappers may also copy a derived response into a plain ServerResponse,
 * which keeps the status alone.
 */
#pragma once

#include <string>

#include "engine/base/date.h"
#include "engine/base/enumeration.h"
#include "engine/base/ordered_map.h"
#include "game/core/owned_things.h"

namespace Game {

// Success, or why an operation was refused or failed.
GAME_ENUM(ResponseStatus, Success, Failure, Timeout, Exception, InvalidCurrency, NotEnoughResources,
          NotEnoughHardCurrency, NoProductor, StorageFull, NothingToCollect, InvalidBuilding, BuildingLimitReached,
          InvalidPlacement, CellInUse, XPLevelTooLow, HQLevelTooLow, BuildingLevelTooLow, ArmoryLevelTooLow,
          NeedsCollectBuildingQueue, BuildersAreBusy, NoBuildersTimerToReset, InvalidRegion, InvalidRegionState,
          InvalidEncounter, InvalidEncounterState, InvalidItem, InvalidFaction, WeaponSlotsFull, ItemAlreadyEquiped,
          WeaponNotEquiped, InvalidScavenger, BackbackFull, InvalidQuest, InvalidQuestState, AllyOnCooldown,
          BuildingNotRevealed, OutOfRange, QueueFull, SkipWithoutTimer)

// What operations answer: DateTimeServerResponse{{status}, time}.
struct ServerResponse {
  // Failure until set, so a response that nobody filled in doesn't read as a success.
  ResponseStatus Status = ResponseStatus::Failure;
};

struct DateTimeServerResponse : ServerResponse {
  Engine::DateTime Time = {};  // that the operation went by, or the start of the timer that it began
};

// Not derived from DateTimeServerResponse, so its braces are {{status}, id, time}.
struct InstanceDateTimeServerResponse : ServerResponse {
  std::string InstanceID = {};
  Engine::DateTime Time = {};
};

// The bases nest in the braces: {{{status}, time}, building}.
struct CraftHomebaseItemInstanceResponse : DateTimeServerResponse {
  Building HomebaseItemInstance = {};
};

struct CraftUsableItemInstanceResponse : DateTimeServerResponse {
  Item UsableItemInstance = {};
};

struct BoolServerResponse : ServerResponse {
  bool Result = false;
};

struct CollectResourcesResponse : DateTimeServerResponse {
  Engine::OrderedMap<std::string, int> Resources = {};
};

}  // namespace Game
