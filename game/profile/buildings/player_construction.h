/*
 * Puts up, upgrades and reveals the player's buildings and ends their waits, mostly in four
 * layers. A Validate method answers with a status and changes nothing, an Apply method makes the
 * change without checking, a Request finds the building by its ID and joins the two, and a Task
 * wraps the Request for callers that hold a Building. Whoever calls an Apply method directly must
 * therefore validate first. Creating or upgrading leaves a building unrevealed until a separate
 * reveal, except for structures and instant creations. Skipping or resetting a builders' timer
 * clears it without revealing anything.
 */
#pragma once

#include "engine/base/vectors.h"
#include "game/core/owned_things.h"
#include "game/profile/operations/responses.h"
#include "game/profile/profile_part.h"

namespace Game {

// Declarations are enough here, since these types appear only behind pointers and references. The
// source files include the full definitions.
class HomebaseItemData;
class PlayerCrafting;
class PlayerHomebase;
class PlayerStock;
class RodivBuildingInstance;

// A building's life: it is put up, revealed, upgraded, revealed again, and the player confirms what that brought.
class PlayerConstruction : public ProfilePart {
 public:
  PlayerConstruction(ProfileChanges& changes, PlayerHomebase& homebase, PlayerCrafting& crafting, PlayerStock& stock);

  // Levels, the limit, builders and cost, in that order.
  ResponseStatus BasicBuildingValidation(const HomebaseItemData& data, bool instant,
                                         bool mustValidateBuildingLimit) const;
  // A null record gives InvalidBuilding and an occupied place CellInUse. Levels and price play no
  // part.
  ResponseStatus ValidatePlacement(const HomebaseItemData* data, Engine::Vector2 position, int rotation) const;
  // For a building that already stands. It is handed to the search along with its record, so that
  // its own cells can be told from those of others.
  ResponseStatus ValidatePlacement(const Building& moved, Engine::Vector2 position, int rotation) const;
  // Compares one building with the footprint a record would have at that place. A null building
  // overlaps nothing.
  static bool IsOverlapping(const Building& building, const HomebaseItemData* data, Engine::Vector2 position,
                            int rotation);
  // Takes the price without checking that the player can pay; BasicBuildingValidation does that as
  // its last step.
  void ChargeBuildingUpgrade(const HomebaseItemData& data, bool instant);

  // ignoreBasicValidation waives levels, limit, builders and cost, but the place must still be
  // free.
  ResponseStatus ValidateCreateBuilding(const HomebaseItemData* data, Engine::Vector2 position, int rotation,
                                        bool instant, bool ignoreBasicValidation = false) const;
  // An empty instanceID keeps the ID that the new building already has.
  Building ApplyCreateBuilding(HomebaseItemData& data, Engine::Vector2 position, int rotation, bool instant,
                               const std::string& instanceID = {}, Engine::DateTime startTime = {});
  Engine::Task<InstanceDateTimeServerResponse> CreateBuildingRequest(Token token, std::string id,
                                                                     Engine::Vector2 position, int rotation,
                                                                     bool instant, std::string instanceID = {},
                                                                     bool ignoreBasicValidation = false);
  Engine::Task<CraftHomebaseItemInstanceResponse> CreateBuildingTask(Token token, const HomebaseItemData* data,
                                                                     Engine::Vector2 position, int rotation,
                                                                     bool instant, std::string instanceID = {},
                                                                     bool ignoreBasicValidation = false);

  // Without a record it is that of the next level. A forced request upgrades, and still answers why it shouldn't have.
  ResponseStatus ValidateUpgradeBuilding(const Building& building, bool instant) const;
  // Returns when the work started. Throws std::invalid_argument for a null building, or when
  // neither a record nor a next level exists.
  Engine::DateTime ApplyUpgradeBuilding(Building building, bool instant, Engine::DateTime startTime,
                                        HomebaseItemData* record = nullptr);
  Engine::Task<DateTimeServerResponse> UpgradeBuildingRequest(Token token, std::string instanceID, bool instant,
                                                              bool force = false);
  Engine::Task<DateTimeServerResponse> UpgradeBuildingTask(Token token, const Building& building, bool instant,
                                                           bool force = false);
  // For quests and testers: it is charged, but not checked, and the building is revealed again at once.
  void Force_UpgradeBuilding(Building building, bool instant, HomebaseItemData* record = nullptr,
                             Engine::DateTime startTime = {});

  // Asks only whether the building exists; its timer isn't looked at.
  static ResponseStatus ValidateRevealBuilding(const Building& building);
  void ApplyRevealBuilding(Building building);
  Engine::Task<ServerResponse> RevealBuildingRequest(Token token, std::string instanceID);
  Engine::Task<ServerResponse> RevealBuildingTask(Token token, const Building& building);

  // Throws for an unknown ID instead of answering with a status.
  Engine::Task<ServerResponse> ConfirmBuildingUpgradesRequest(Token token, std::string instanceID);
  Engine::Task<ServerResponse> ConfirmBuildingUpgradesTask(Token token, const Building& building);

  // Pass the same time here and to the Apply method: the price of a skip is worked out from it, so
  // a later time could give another price than the one that was checked.
  ResponseStatus ValidateSkipBuildingUpgrade(const Building& building, Engine::DateTime currentTime) const;
  void ApplySkipBuildingUpgrade(Building building, Engine::DateTime currentTime);
  Engine::Task<DateTimeServerResponse> SkipBuildingUpgradeRequest(Token token, std::string instanceID);
  Engine::Task<DateTimeServerResponse> SkipBuildingUpgradeTask(Token token, const Building& building);

  // Recovery has a timer of its own, RecoveryTimer, apart from the one for construction and
  // upgrades. Both can be skipped independently.
  ResponseStatus ValidateSkipRevoveryCost(const RodivBuildingInstance& building, Engine::DateTime currentTime) const;
  void ApplySkipRecoveryTime(RodivBuildingInstance& building, Engine::DateTime currentTime);
  Engine::Task<DateTimeServerResponse> SkipRecoveryRequest(Token token, std::string instanceID);
  Engine::Task<DateTimeServerResponse> SkipRecoveryTask(Token token, const Building& building);

  // A default time stands for the current server time. ApplyResetBuildersTimers makes no such
  // replacement and needs the real time.
  ResponseStatus ValidateResetBuildersTimers(Engine::DateTime currentTime = {}) const;
  void ApplyResetBuildersTimers(Engine::DateTime currentTime);  // clears those that have run out
  Engine::Task<DateTimeServerResponse> ResetBuildersTimersRequest(Token token);
  Engine::Task<DateTimeServerResponse> ResetBuildersTimersTask(Token token);

 private:
  // Not owned: these three must outlive this object.
  PlayerHomebase& homebase_;
  PlayerCrafting& crafting_;
  PlayerStock& stock_;
};

}  // namespace Game
