/*
 * Plays the opening of the game through scripted input, from launch over the age gate and the
 * title to the first scene, and checks what can be read, which pages open and which scene loads.
 * The tests run on one fixture that keeps the server, the opened web pages and the profile within
 * reach. Whatever shapes a launch, such as a save, a server answer or a full disk, is set up
 * before Launch, because the launch reads it. A tap that can't be carried out makes Play throw,
 * and the tests take that as proof that a way is barred.
 */
#include "engine/device/files.h"
#include "engine/device/screen.h"
#include "engine/gpu/display.h"
#include "engine/gpu/gpu.h"
#include "engine/ui/controls/input_field.h"
#include "full_disk.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/encounter_tables.h"
#include "game/network/client/net_connection.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/save/player_save.h"
#include "game/quests/quest_manager.h"
#include "game/screens/about/age_gate_popup.h"
#include "game/screens/start/splash_page.h"
#include "game/ui/hub/ui_manager.h"
#include "scripted_game.h"
#include "sound_calls.h"

namespace Game {
namespace {

class TheStart : public ScriptedGame {
 protected:
  static bool QuestsRun() { return Quests().IsReady(); }
  // Loads the name scene through the scene loader, so the tests of the menu needn't depend on
  // where a tap on the title leads.
  void GoToNameMenu() {
    LaunchPastTutorial();
    Await(SceneLoader().LoadEnterCharacterNameScene());
  }
};

TEST_F(TheStart, LeadsFromTheLoadingScreenThroughTheAgeGateToTheFirstQuest) {
  // Must exist before Launch, so that it hears the sound calls made while the splash page comes
  // up.
  const SoundCalls sounds;
  Launch();
  Play("wait 0.1");
  EXPECT_TRUE(Reads("ROVAZODA") || Reads("Rovazoda"));
  Play("wait for AgeField");
  AwaitArrival();
  EXPECT_FALSE(QuestsRun());
  EXPECT_EQ(std::ranges::count(sounds.lines, "Set_Parameters_Splash on Listener"), 1);
  EXPECT_THROW(Play("tap TapToStart"), std::runtime_error);

  // The letter leaves no trace and the third digit is dropped: "x" and then "159" end as "15", one
  // year short of the limit.
  Play("type x\ntype 159");
  EXPECT_EQ(Engine::Scenes::FindFirst<AgeGatePopup>()->inputFieldTxt->Text(), "15");
  EXPECT_TRUE(Reads("You must be at least 16"));
  EXPECT_THROW(Play("tap AcceptButton"), std::runtime_error);
  // Backspace turns 15 into 1 and the 6 makes it 16, the lowest age that is let through. The
  // quests start with the tap on the title, not with the accepted age.
  Play("key Backspace\ntype 6\ntap TermsButton\ntap AcceptButton\ntap TapToStart");
  EXPECT_EQ(openedPages_, std::vector<std::string>{"https://kelvane.example/en/terms"});
  EXPECT_TRUE(Profile().Identity.SawAgeGate && !Profile().Identity.IsUnderage);
  EXPECT_TRUE(QuestsRun());

  // The popup is looked for after a second visit to the title, where the profile already has
  // SawAgeGate set.
  ASSERT_TRUE(Await(SceneChanger().LoadSplash(/*force=*/false)));
  EXPECT_FALSE(Engine::Scenes::FindFirst<AgeGatePopup>()) << "once for a profile";
}

TEST_F(TheStart, TheTitleIsLightEnoughForAMachineWithoutAGraphicsCard) {
  // Asserted rather than expected, because a triangle count means nothing if no device could be
  // opened.
  ASSERT_TRUE(Engine::Gpu::OpenOffScreen());
  Engine::Screen::Set({320, 180});
  LaunchToTitle();
  Engine::Display::TakePicture();
  EXPECT_LT(Engine::Gpu::Counts().Triangles, 90'000);
}

TEST_F(TheStart, GoesOnWhereThePlayerHasLeftOff) {
  LaunchToTitle();
  // All this is done at the title and before the tap, since the tap starts the quests and picks
  // the scene from the profile.
  Quests().SkipFTUEOnboarding();
  Profile().Quests.IsFTUECompleted = true;
  ASSERT_FALSE(QuestsRun());
  // Any value below 1 would do: the check after the tap shows that starting again restores him to
  // full health.
  Profile().Outing.PlayerHealthPercent = 0.1f;
  Profile().Outing.SetCurrentSpecificEncounter("EnterCharacterName");
  Play("tap TapToStart");
  AwaitArrival();
  EXPECT_EQ(Engine::Scenes::Active().Name(), "EnterCharacterName");
  EXPECT_TRUE(QuestsRun());
  EXPECT_EQ(Profile().Outing.PlayerHealthPercent, 1);

  Await(SceneChanger().LoadSplash(/*force=*/false));
  // An encounter that no table knows must lead home instead of leaving him stuck at the title.
  Profile().Outing.SetCurrentSpecificEncounter("NoSuchEncounter");
  Play("tap TapToStart");
  // Stops as soon as loading begins, while the name of the scene being loaded can still be asked
  // for.
  RunUntil([] { return SceneChanger().IsLoading(); });
  EXPECT_EQ(SceneLoader().CurrentLoadingScene(), "Homebase");
}

// After ten minutes in another window, or once the line has been gone for long.
TEST_F(TheStart, ANightThatWasLeftForTheTitleIsStillBeforeHimAndHisFriends) {
  LaunchPastTutorial();
  for (const bool isOfAFriend : {false, true}) {
    const auto night = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter("LongNight"));
    // A friend's night is not among the player's own places, so it is taken out of that list,
    // while the outing below still gets it.
    if (isOfAFriend) std::erase(Profile().Places.Encounters, night);
    Profile().Outing.ApplyInitiateEncounter(night, {});
    // Marks the night as one whose scene had been loaded, unlike the raid in the next test.
    night->LoadedOn = night->StartedOn;
    night->Room = "Gate";
    // Puts him into a fight that the return to the title interrupts. It must still be found as
    // broken off once he is home.
    Profile().Outing.Fights.Enter("Gate", "LongNight", "LongNight");
    Play("tap TapToStart");
    RunUntil([] { return SceneChanger().IsHomebaseLoaded() && !SceneChanger().IsLoading(); });
    EXPECT_EQ(night->State, EncounterState::ready);
    EXPECT_TRUE(Profile().Outing.Fights.FindBrokenOff());
    // Back to the title, because the next round begins with a tap there.
    Await(SceneChanger().LoadSplash(/*force=*/false));
  }
}

TEST_F(TheStart, ARaidThatHeNeverReachedIsStillBeforeHim) {
  LaunchPastTutorial();
  const auto raid = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter("NightRaid"));
  // LoadedOn stays untouched here: the raid was begun, but he goes back to the title before
  // reaching it. It must be ready again all the same.
  Profile().Outing.ApplyInitiateEncounter(raid, {});
  Await(SceneChanger().LoadSplash(/*force=*/true));
  Play("tap TapToStart");
  RunUntil([] { return SceneChanger().IsHomebaseLoaded() && !SceneChanger().IsLoading(); });
  EXPECT_EQ(raid->State, EncounterState::ready);
}

TEST_F(TheStart, TheFirstEncounterIsMadeOnceHoweverOftenOneTaps) {
  LaunchToTitle();
  auto& page = *Engine::Scenes::FindFirst<SplashPage>();
  const size_t before = Profile().Places.Encounters.size();
  // Both calls come without a frame between them, as with a hasty second tap. The second must
  // neither create another encounter nor turn the way towards the homebase.
  page.StartFirstEncounter();
  page.AdvanceNextStep();
  RunUntil([] { return SceneChanger().IsLoading(); });
  EXPECT_EQ(Profile().Outing.EncounterID(), "OnboardingStartLevel");
  EXPECT_EQ(Profile().Places.Encounters.size(), before + 1);
  EXPECT_NE(SceneLoader().CurrentLoadingScene(), "Homebase");
}

TEST_F(TheStart, TellsWhatIsMissingOfASaveAndAsksBeforeAnotherAccountTakesItOver) {
  // The text is valid JSON, but Friends holds a number and Account a value for which the game has
  // no key. The first leads to the damaged copy, the second to the question about the account.
  const std::string save = R"({"SawAgeGate": true, "Friends": 7, "Account": "lost"})";
  Engine::DataFiles().Write("Data/Meta/profile.json", save);
  Launch();
  Play("wait for SavedGameButton");
  AwaitArrival();
  EXPECT_TRUE(Reads(Engine::DataFiles().Folder().string() + "/Data/Meta/profile.json.damaged-1"));
  // The first tap only moves on to the second message. Until that one is answered nothing may be
  // saved, so the file still holds exactly what was written above.
  Play("tap SavedGameButton");
  EXPECT_TRUE(Reads("lost the key to your account"));
  EXPECT_FALSE(Profile().Save.SaveToStorage());
  EXPECT_EQ(Engine::DataFiles().Read("Data/Meta/profile.json"), save);
  EXPECT_THROW(Play("tap TapToStart"), std::runtime_error);

  // This second tap is the consent: the title opens and saving works from here on.
  Play("tap SavedGameButton\nwait for TapToStart");
  EXPECT_TRUE(Profile().Save.SaveToStorage());
  Await(SceneChanger().LoadSplash(/*force=*/false));
  EXPECT_THROW(Play("tap SavedGameButton"), std::runtime_error);
}

// The inner block sets how long the disk stays full. Once it ends there is room again, and a save
// must succeed without a new launch.
TEST_F(TheStart, TellsOfAFullDiskBeforeThereIsAnythingToLose) {
  {
    const FullDisk disk;
    Launch();
    Play("wait for SavedGameButton");
    AwaitArrival();
    EXPECT_TRUE(Reads("Nothing is being saved") && Reads(Engine::DataFiles().Folder().string()));
    Play("tap SavedGameButton\nwait while SavedGameButton");
  }
  EXPECT_TRUE(Profile().Save.SaveToStorage() && Profile().Save.Disk.TakesSaves());
}

TEST_F(TheStart, ARefusedVersionLeadsOnlyToTheStore) {
  server_.Change("configuration", [](Engine::Json& configuration) {
    // A merge patch replaces just the keys named here and leaves the rest of the configuration
    // alone. The text for the player is itself JSON inside a string.
    configuration.merge_patch({{"available", "false"},
                               {"keepAlive", "1"},
                               {"availableText", R"({"titleText": "Too old"})"},
                               {"androidMarketURL", "https://store.example/game"}});
  });
  Launch();
  Play("wait for UpdateButton");
  AwaitArrival();
  Play("tap UpdateButton");
  EXPECT_TRUE(Reads("Too old") && Reads("A newer version"));
  EXPECT_EQ(openedPages_, std::vector<std::string>{"https://store.example/game"});
  EXPECT_FALSE(Reads("Your age") || Reads("Connecting"));
  EXPECT_THROW(Play("tap SkipUpdateButton"), std::runtime_error);

  // No tap follows the change: the running game has to notice by itself that it is accepted again
  // and go on to the age gate.
  server_.Change("configuration", [](Engine::Json& configuration) { configuration["available"] = "true"; });
  Play("wait while UpdateButton\nwait 0.5\ntap AgeField\ntype 30\ntap AcceptButton\nwait for TapToStart");
}

TEST_F(TheStart, AnOlderServerIsNotTakenForALostConnection) {
  // Each line that is opened comes back already broken, with the older server as the reason.
  struct OlderServer : Engine::IServerLink {
    std::unique_ptr<Engine::ILine> Open(Engine::OnlineService) override {
      return Engine::BrokenLine(Engine::serverIsOlder);
    }
    std::string FilesAddress() const override { return ""; }
  };
  Engine::SetServerLink(std::make_shared<OlderServer>());
  Launch();
  RunUntil([] { return Reads("The server is older"); });
  AwaitArrival();
  // A long wait, to show that the message stays and doesn't turn into the one for a lost
  // connection.
  Play("wait 40");
  EXPECT_TRUE(Reads("The server is older"));
  EXPECT_FALSE(Reads("Check your connection") || Reads("Connecting"));
  EXPECT_THROW(Play("tap UpdateButton"), std::runtime_error) << "there is nothing that he could do";

  server_.SetReachable(true);
  Play("wait for AgeField 60");
}

TEST_F(TheStart, AServerThatIsGoneHoldsThePlayerUntilItIsBack) {
  server_.SetReachable(false);
  LaunchToTitle();
  EXPECT_TRUE(Reads("Connecting"));
  Play("wait for ReconnectedButton");
  // The button is already on the screen, but can't be tapped until the server is back.
  EXPECT_THROW(Play("tap ReconnectedButton"), std::runtime_error);
  EXPECT_TRUE(Reads("No connection"));

  server_.SetReachable(true);
  RunUntil([] { return Net().Connection.ConnectedToBackend(); });
  // Being connected again is not enough to start: the player confirms it and taps the title first.
  EXPECT_FALSE(QuestsRun());
  Play("wait 0.1");
  EXPECT_TRUE(Reads("Connected again") && !Reads("No connection"));
  Play("tap ReconnectedButton\ntap TapToStart");
  EXPECT_TRUE(QuestsRun());
}

TEST_F(TheStart, TheNameMenuAsksUntilTheBackendTakesAName) {
  // Another player takes the name beforehand, so that the backend has a reason to refuse it.
  TestPlayer(server_, "another device").Ask(Backend::SetDisplayName{"Maren"});
  GoToNameMenu();
  EXPECT_THROW(Play("tap ConfirmButton"), std::runtime_error);
  Play("type Maren\ntap ConfirmButton\nwait 2");
  EXPECT_TRUE(Reads("This name isn’t available."));

  // Typing removes the refusal and adds to the name already there. "Maren-Zoë-Ярослава-Ö" is cut
  // after 15 characters, to "Maren-Zoë-Яросл". Letters are counted and not bytes, of which UTF-8
  // needs more here.
  Play("tap NameField\ntype -Zoë-Ярослава-Ö");
  EXPECT_FALSE(Reads("This name"));
  Play("key Return\nwait while NameField");
  EXPECT_EQ(Profile().Identity.PlayerName(), "Maren-Zoë-Яросл");
  EXPECT_EQ(Me().Ask(Backend::GetPlayerProfile{}).DisplayName, "Maren-Zoë-Яросл");
}

TEST_F(TheStart, TheNameMenuComesBackWhenNoAnswerDoes) {
  GoToNameMenu();
  // The answer is held back until the game gives up waiting and shows a notice. After the release
  // the same name is confirmed without being typed again.
  server_.Hold("SetDisplayName");
  Play("type Ivo\ntap ConfirmButton\nwait for OkButton\ntap OkButton");
  server_.Release("SetDisplayName");
  Play("wait 1\ntap ConfirmButton\nwait while NameField");
}

TEST_F(TheStart, CustomerCareLearnsWhoAsksWhateverTheName) {
  LaunchPastTutorial();
  Await(SceneLoader().UnloadScenes({"Splash"}));
  Await(SceneLoader().LoadUI());
  // The spaces and the ampersand have to be escaped in the address, for a bare ampersand would end
  // the parameter and cut the name to "Tobb ".
  Profile().Identity.Player.PlayerName = "Tobb & Ivo";
  Menus().Push(MenuAddresses::AboutPopup);
  Play("wait for CustomerCareButton\nwait 0.5\ntap CustomerCareButton");
  EXPECT_TRUE(Reads(Me().Id()));
  ASSERT_EQ(openedPages_.size(), 1u);
  EXPECT_TRUE(
      openedPages_[0].starts_with("https://kelvane.example/en/care?ctg=SUPPORT&from=TOQV&op=ZEOX&clientid=1%3A1%3A"));
  EXPECT_NE(openedPages_[0].find("&in_game_username=Tobb%20%26%20Ivo&"), std::string::npos);
  Play("tap CreditButton\nwait 0.5");
  EXPECT_TRUE(Reads("Made by Kelvane."));
}

}  // namespace
}  // namespace Game
