/*
 * Drives the testers' console in a scripted game, partly through keys and taps as a tester would,
 * partly by handing it a line directly. Answers are read from the log or from the screen, and
 * effects from the profile, the clock, the map or the scene. Apart from the first test, each one
 * has the server allow cheats before it logs in or launches. Commands that start a load need the
 * game to run on until the new scene has arrived.
 */
#include "engine/reflect/commands.h"
#include "engine/ui/controls/input_field.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/health/health_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/debug/console/debug_console.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/popups/generic_popup_data.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/world_map_component.h"
#include "log_lines.h"
#include "scripted_game.h"

namespace Game {
namespace {

class TestersConsole : public ScriptedGame {
 protected:
  void LogInToCheat() {
    server_.AllowCheats();
    LogIn();
  }
  void GoHomeToCheat() {
    server_.AllowCheats();
    LaunchPastTutorial();
    // Loads the homebase by force, so that these tests begin there wherever the launch has ended.
    Await(SceneLoader().LoadHomeBase(/*force=*/true));
  }
  static DebugConsole& Console() { return *Engine::Scenes::FindFirst<DebugConsole>(); }
  // Collects what is logged while the line runs and returns the last entry, so the line must log
  // something. A command that adds nothing of its own leaves the echo, "> " and the line, as its
  // answer.
  static std::string AnswerTo(const std::string& line) {
    const LogLines log;
    Console().Run(line);
    return log.lines.back();
  }
};

TEST_F(TestersConsole, StaysShutWithoutCheats) {
  LogIn();
  // The flag alone must not open a way in: neither the key nor the button may work for a player
  // without cheats.
  Cheats().ShowButton = true;
  Play("key F1");
  EXPECT_FALSE(Console().IsShown());
  // The script cannot tap what is not there, so the throw shows that the button is absent.
  EXPECT_THROW(Play("tap DebugButton"), std::runtime_error);
}

TEST_F(TestersConsole, CompletesRunsAndRemembers) {
  LogInToCheat();
  Cheats().ShowButton = true;
  // Tab completes "addres" to the command and "woo" to Wood, whatever the case, and adds the space
  // after which typing goes on.
  Play("wait 0.1\ntap DebugButton\ntype addres\nkey Tab\ntype woo\nkey Tab\ntype 3");
  EXPECT_EQ(Console().Line->Text(), "AddResources Wood 3");
  // Return runs the line, the arrow brings it back and the second Return runs it again: 3 + 3 = 6.
  Play("key Return\nkey UpArrow\nkey Return");
  EXPECT_EQ(Profile().Resources.GetQuantityByItemID("Wood"), 6);

  Play("type SkipTime\nkey Return");
  EXPECT_TRUE(Reads("The command is called so: SkipTime <subCategory> <amount>"));
  Play("key Escape");
  EXPECT_FALSE(Console().IsShown());
}

TEST_F(TestersConsole, AnswersWhatItCannotDo) {
  LogInToCheat();
  // Each line fails at a different step: looking up a record, reading a rarity, a number, a truth
  // value or a level name, and splitting the quotes. The level 99 is answered as 50, so it is
  // limited before the search. The last line is a success, for which IgnoreCost needs no argument.
  for (const auto& [line, answer] : {
           std::pair("AddResources Gold 1", "ResourceData not found for id:[Gold]"),
           {"AddWeapon Spoon 99 Rare", "WeaponData not found for subcategory:[Spoon] level:[50] rarity:[Rare]"},
           {"AddWeapon Spoon 1 Shiny", "The rarity is one of None, Common, Uncommon, Rare, Epic, Legendary"},
           {"AddXP many", "The command is called so: AddXP <amt>, where <amt> is a whole number"},
           {"MuteSound SFX off", "The command is called so: MuteSound <type> <mute>, where <mute> is true or false"},
           {"all.slog Loud",
            "The command is called so: all.slog <newLevel>, where <newLevel> is one of None, Error, "
            "Warning, Log, Verbose, VeryVerbose, Trace"},
           {"AddXP \"1", "A quote is never closed."},
           {"IgnoreCost", "[Debug Cheats] - IgnoreCost is True"},
       }) {
    EXPECT_EQ(AnswerTo(line), answer);
  }
}

TEST_F(TestersConsole, BendsTheFigureOnlyInALevel) {
  GoHomeToCheat();
  // At home the commands are accepted but change nothing, so only the echo is logged.
  for (const std::string line : {"UnlimitedRun true", "Invincible true"}) EXPECT_EQ(AnswerTo(line), "> " + line);
  const CharacterComponent* atHome = FindMainCharacter();
  ASSERT_TRUE(atHome);
  EXPECT_FALSE(atHome->UnlimitedStamina || atHome->Health()->Invulnerable());

  Console().Run("StartNewEncounter OnboardingStartLevel 1");
  Play("wait 0.1");
  AwaitArrival();
  EXPECT_EQ(AnswerTo("UnlimitedRun true"), "[Debug Cheats] - Unlimited stamina active:True");
  EXPECT_EQ(AnswerTo("Invincible true"), "[Debug Cheats] - Invincible active:True");
  // The figure is looked up again, because the one found at home belonged to the scene that was
  // left.
  EXPECT_TRUE(FindMainCharacter()->UnlimitedStamina && FindMainCharacter()->Health()->Invulnerable());
}

TEST_F(TestersConsole, WearsTheEquippedWeaponWhateverItsKind) {
  LogInToCheat();
  // One weapon of each kind, as the wear must not depend on it. After a single command exactly one
  // hit's worth of durability is gone.
  for (const char* id : {"Billhook_01", "Revolver_01"}) {
    ASSERT_TRUE(Profile().Stock.TryAddToEquippedWeapons(id, 1));
    Console().Run("ReduceWeaponsDurability");
    const auto weapon = Profile().Inventories.EquippedWeapons->GetAllEquippedItems().at(0);
    EXPECT_EQ(weapon->ID(), id);
    EXPECT_EQ(weapon->Durability(), weapon->MaximumDurability() - weapon->DurabilityLostByHit()) << id;
  }
}

TEST_F(TestersConsole, ReadsTheChosenEncounterAsItIs) {
  GoHomeToCheat();
  Await(Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>()->SwitchToWorld({0, 0, 0}));
  auto& map = *Engine::Scenes::FindFirst<WorldMapComponent>();
  const auto mill = map.GetEncounter("OldMill");
  map.SelectEncounter(*MarkerOf(*mill), /*playSFX=*/false);
  Play("run ShowEncounterInfo\nwait 0.1");
  EXPECT_TRUE(Reads("Distance from Homebase: ") && Reads("EncounterID: OldMill"));
  // Changed while the panel is open: it must read the encounter itself and not a copy made when it
  // was shown.
  mill->Level = 17;
  Play("wait 0.1");
  EXPECT_TRUE(Reads("Level: 17"));
  // The same command a second time closes the panel.
  Play("run ShowEncounterInfo\nwait 0.1");
  EXPECT_FALSE(Reads("Level: 17"));
}

TEST_F(TestersConsole, LeadsBackToTheMapOfTheFirstPlay) {
  GoHomeToCheat();
  Console().Run("SetWorldmap ftue");
  Play("wait 0.1");
  AwaitArrival();
  EXPECT_TRUE(SceneChanger().IsHomebaseLoaded());
  // The command changes the faction too, and the base moves to that faction's home position.
  EXPECT_EQ(Profile().Identity.FactionID, "ftue");
  EXPECT_EQ(Profile().Map.BasePosition, MetaData().WorldMap.GetFaction("ftue")->HomebasePosition());
}

TEST_F(TestersConsole, SkipsTimeByTheCalendar) {
  LogInToCheat();
  ServerClock::SkipServerTime(Engine::DateOf(2028, 1, 31, 12));
  // Each line goes on from the time the one before it left. January 31 plus a month is limited to
  // February 29 in the leap year 2028, and a year later to February 28. "weeks" is no known unit
  // and moves nothing. 12 o'clock plus 13 hours is 1 o'clock on March 1. The command knows months
  // under the spelling used here.
  for (const auto& [line, then] : {std::pair("SkipTime mounths 1", Engine::DateOf(2028, 2, 29, 12)),
                                   {"SkipTime years 1", Engine::DateOf(2029, 2, 28, 12)},
                                   {"SkipTime weeks 1", Engine::DateOf(2029, 2, 28, 12)},
                                   {"SkipTime hours 13", Engine::DateOf(2029, 3, 1, 1)}}) {
    Console().Run(line);
    EXPECT_EQ(ServerClock::GetServerTime(), then) << line;
  }
}

TEST_F(TestersConsole, StartsAnyEncounterThatThePlayerCouldNotPay) {
  LogInToCheat();
  Profile().Quests.IsFTUECompleted = true;  // until then they are free
  const std::vector<std::string> encounters = CommandCompletion("StartNewEncounter ").Candidates();
  // Searches the suggested encounters for one that the player is refused at level 3 for lack of
  // resources. Each trial is created just to be validated and is never started.
  const auto dear = std::ranges::find_if(encounters, [](const std::string& id) {
    const auto trial = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter(id), nullptr, "", false, 3);
    return Profile().Outing.ValidateInitiateEncounter(trial) == ResponseStatus::NotEnoughResources;
  });
  ASSERT_NE(dear, encounters.end());
  Console().Run("StartNewEncounter " + *dear + " 3");
  // The start was free without leaving the cheat switched on for later encounters.
  EXPECT_FALSE(Cheats().IgnoreCost);
  RunUntil([] { return SceneChanger().IsLoading(); });
  EXPECT_EQ(Profile().Outing.EncounterID(), *dear);
  EXPECT_EQ(Profile().Outing.CurrentEncounter()->Level, 3);
}

TEST_F(TestersConsole, EverySuggestionCanBeAskedFor) {
  LogInToCheat();
  for (const Engine::Command* command : Engine::Commands::All()) {
    for (const Engine::CommandParameter& parameter : command->parameters) {
      // Not every parameter has a suggestion function, so it is tested before the call.
      if (parameter.suggestions) EXPECT_NO_THROW(parameter.suggestions()) << command->name;
    }
  }
  EXPECT_EQ(CommandCompletion("UnlockRegion a b ").Candidates().size(), 0u);
}

TEST_F(TestersConsole, ChangesTheLanguageOfLabelsThatNoScreenHasWrittenOver) {
  server_.AllowCheats();
  LaunchToTitle();
  Await(SceneLoader().LoadUI());
  // This label is written by the popup, not by the localization, so a change of language must
  // leave it alone.
  Menus().Push(UIManager::GenericPopup, GenericPopupData{.buttonLabel = "Onwards"});
  // An unknown language leaves the texts as they were, which the next line checks.
  Play("wait for Onwards\nrun ChangeLanguage Elvish");
  EXPECT_TRUE(Reads("Tap to start"));
  Play("run ChangeLanguage FR-CA");
  EXPECT_FALSE(Reads("Tap to start"));
  EXPECT_TRUE(Reads(LocalizationManager::Localize("UI_Txt_TapToStart")));
  EXPECT_TRUE(Reads("Onwards"));
}

}  // namespace
}  // namespace Game
