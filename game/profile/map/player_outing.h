#pragma once

#include <string>

#include "engine/base/event.h"
#include "game/core/owned_things.h"
#include "game/profile/map/shared_fights.h"
#include "game/profile/operations/responses.h"
#include "game/profile/profile_part.h"

namespace Game {

class PlayerEquipment;
class PlayerInventories;
class PlayerMap;
class PlayerPeople;
class PlayerPlaces;
class PlayerQuests;
class PlayerResources;
class PlayerStock;
struct PublicPlayerData;

class SavedOuting {
 public:
  float PlayerHealthPercent = 1;  // from 0 to 1, carried from one level to the next
  float PlayerMaxHealth = 1;
  SharedFights Fights;

 protected:
  friend class SavedProfile;
  float playerMaxHealthWithPerks_ = 0;
  std::string currentSpecificEncounter_;
};

// The encounter that is being played, from its price to its result.
class PlayerOuting : public ProfilePart, public SavedOuting {
 public:
  PlayerOuting(ProfileChanges& changes, PlayerInventories& inventories, PlayerResources& resources, PlayerStock& stock,
               PlayerEquipment& equipment, PlayerQuests& quests, PlayerMap& map, PlayerPlaces& places,
               PlayerPeople& people);

  bool HasEncounter() const { return currentEncounter_ != nullptr; }
  bool IsInEncounter() const { return HasEncounter(); }
  std::string EncounterID() const;
  int EncounterLevel() const;                     // -1 outside of one
  Encounter CurrentEncounter();                   // warns when there is none; a test scene gets one made up
  void SetCurrentEncounter(Encounter encounter);  // the run of the one before ends without a result
  void DecideBattle(bool isWon);                  // the current one; from now on that holds, whatever breaks off
  void TakePartInWin(const std::string& room);    // of his friends, who have fought on there without him
  Encounter LastEncounter;                        // that was completed

  bool IsGenerateDefaultEncounter = false;
  void GenerateDefaultEncounter();
  const std::string& CurrentSpecificEncounter() const { return currentSpecificEncounter_; }
  void SetCurrentSpecificEncounter(const std::string& id);
  void LeaveSpecificEncounter() { currentSpecificEncounter_.clear(); }  // it is no reason to save

  Engine::Event<> updateMaxHealth;
  float PlayerMaxHealthWithPerks() const { return playerMaxHealthWithPerks_; }
  void SetPlayerMaxHealthWithPerks(float health);
  void ReportFrameRate();  // once a frame

  // Can he go in there now? What the panel of the place and the marker go by.
  ResponseStatus EntryTo(const Encounter& encounter) const;

  // The smallest date stands for now.
  ResponseStatus ValidateInitiateEncounter(const Encounter& encounter) const;
  Engine::DateTime ApplyInitiateEncounter(Encounter, List<PublicPlayerData> allies, Engine::DateTime startTime = {});
  Engine::Task<DateTimeServerResponse> InitiateEncounterRequest(Token, Encounter, std::vector<std::string> allyIDs);
  Engine::Task<DateTimeServerResponse> InitiateEncounterTask(Token, Encounter, List<PublicPlayerData> allies = {});
  void InitiateAsGuest(EncounterInstance& encounter);  // who comes in also where he couldn't go alone
  void PayFor(EncounterInstance& encounter);

  ResponseStatus ValidateCompleteEncounter();
  Engine::DateTime ApplyCompleteEncounter(bool success, Engine::DateTime startTime = {});
  Engine::Task<DateTimeServerResponse> CompleteEncounterRequest(Token token);  // as a success, like its task
  Engine::Task<DateTimeServerResponse> CompleteEncounterTask(Token token);

  // A run that the end of the game or a way to the title has broken off ends as if he had left by the border then. Who
  // was dead has fallen. Who was still on the way is back, at no cost. A battle in which friends may fight on is still
  // before him.
  void EndBrokenOffRun();

  ResponseStatus ValidateReturnToHomebase(bool) const { return ResponseStatus::Success; }
  Engine::DateTime ApplyReturnToHomebase(bool success, Engine::DateTime startTime = {});
  Engine::Task<DateTimeServerResponse> ReturnToHomebaseRequest(Token token, bool success);
  Engine::Task<DateTimeServerResponse> ReturnToHomebaseTask(Token token, bool success);

 private:
  ResponseStatus CheckEntry(const Encounter& encounter) const;
  enum class RunEnding {
    Undone,     // it never happened: he hasn't got there, or has left for a friend's before he touched anything
    BrokenOff,  // it isn't over: line, game or server have failed, or a friend has called him away
    Lost,
    Left,  // alive; but a battle is only won inside
  };
  void EndRun(RunEnding ending, Engine::DateTime time = {});
  void Conclude(const Encounter& run, bool success, Engine::DateTime time);
  Encounter BattleBeforeHim(const std::string& encounterID) const;
  void GiveBackPriceOf(EncounterInstance& encounter);
  void SetTellsOfBrokenItems(EncounterInstance& encounter, bool tells);
  void CompleteAndTrack(EncounterInstance& encounter, bool success, Engine::DateTime time);

  PlayerInventories& inventories_;
  PlayerResources& resources_;
  PlayerStock& stock_;
  PlayerEquipment& equipment_;
  PlayerQuests& quests_;
  PlayerMap& map_;
  PlayerPlaces& places_;
  PlayerPeople& people_;
  Encounter currentEncounter_;
};

}  // namespace Game
