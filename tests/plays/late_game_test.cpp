/*
 * Plays what comes after the first lessons: regions, raids, quests, events, falls, visits and the
 * shop. Veteran brings a fresh game past the lessons and raises the hall to the level that a test
 * needs; its helpers build, read printed facts, track quests and restart. The tests then mix
 * console commands, which hand out gear and skip time, with taps and the marker, and end in expect
 * steps. State lives in the game between steps, so their order matters throughout.
 */
#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "plays/played_game.h"

namespace Game {
namespace {

using Engine::Format;

// A player past his lessons. The console raises his hall, for the gems that he has; that begins the seasons.
class Veteran : public PlayedGame {
 public:
  explicit Veteran(int hallLevel, std::string arguments = "--seed 1") : PlayedGame("veteran", std::move(arguments)) {
    PlayScript("age_gate");
    PlayScript("late_game/settler");
    // At level 1 nothing is raised and no season begins, so the wait for its button below would
    // find none.
    if (hallLevel == 1) return;
    Play(Format("run UpgradePlayerbuilding Headquarters {0}", hallLevel));
    Play("follow until StartSeasonButton\nfollow until menu = MetaHud\nwait 2\nfollow until menu = MetaHud\nwait 1");
  }

  struct Pixels {
    int Right, Down;
  };

  // So far from the middle of the screen, or else where it is offered.
  void Build(std::string_view building, int level, Pixels aside = {}) {
    constexpr int mapButtonFromEdge = 92;
    // The map button sits at a fixed distance from the right edge, so its place gives the width of
    // the screen. Printed returns the rest of the line and stoi takes the number before the comma:
    // with the button at 1188 the width is 1188 + 92 = 1280 and the middle 640.
    const int middle = (std::stoi(Printed("list", "control MapButton \"Map\" at ")) + mapButtonFromEdge) / 2;
    Play("run AddResources Wood 25\nrun AddResources Stone 15\nrun AddResources Fibre 6");
    Play(Format("run OpenMenu BuildingMenu_{0}\nwait 0.7\ntap UpgradeButton\nwait 1", building));
    // A Right of 0 means the offered place, whatever Down says. With the middle at 640, {200, 40}
    // taps 840,400.
    if (aside.Right != 0) Play(Format("tap {0},{1}\nwait 0.5", middle + aside.Right, 360 + aside.Down));
    Play("tap ConfirmButton\nrun SkipTime minutes 30\nwait for RevealButton\nwait 0.3\ntap RevealButton\nwait 3");
    Play("follow until menu = MetaHud");
    // The screens build level 1, and the console raises it from there. The expect step at the end
    // checks the level in both cases.
    if (level > 1) {
      Play(Format("run UpgradePlayerbuilding {0} {1}\nwait 3\nfollow until menu = MetaHud", building, level));
    }
    Play(Format("expect building:{0} = {1}", building, level));
  }

  // Answers what follows the beginning in the first line that has it, so "enemies = 7" with
  // "enemies = " gives "7". It throws if there is none, which ends the test at this point instead
  // of going on with an empty value.
  std::string Printed(std::string_view step, std::string_view beginning) {
    for (const std::string& line : Play(step)) {
      if (line.starts_with(beginning)) return line.substr(beginning.size());
    }
    throw std::runtime_error(Format("{0} has printed no {1}", step, beginning));
  }

  void Track(std::string_view quest, std::string_view tab = "JournalStoryQuestTab") {
    Play(Format("tap JournalButton\nwait 1\ntap {0}\nwait 1", tab));
    const auto lines = Play("list");
    const auto startsWith = [](std::string start) {
      return [start = std::move(start)](const std::string& line) { return line.starts_with(start); };
    };
    const auto card = std::ranges::find_if(lines, startsWith(Format("control {0} ", quest)));
    // The search starts at the quest's card, as the list may hold track buttons of other quests
    // before it. If the card is missing, the range is empty and this gives the end too, so one
    // check below covers both cases.
    const auto button = std::find_if(card, lines.end(), startsWith("control TrackQuestButton "));
    if (button == lines.end()) throw std::runtime_error(Format("The journal offers no {0}", quest));
    // The button is tapped by the last word of its line rather than by its name, which it may
    // share with others.
    Play(Format("tap {0}\nwait 1", button->substr(button->rfind(' ') + 1)));
  }

  // Ends and starts the same game, so what a test expects afterwards has been saved and loaded
  // again.
  void StartAgain() {
    End();
    Start();
    Play("follow until menu = MetaHud\nwait 2");
  }
};

// The regions

struct Outing {
  std::string Region;
  int HallLevel;
  std::string Quest, Place, Resource;
  std::string Gear;  // what the story has given him by then
};

// GoogleTest finds this by its name and uses it for the name of each test in the suite. The
// regions therefore have to be unique and made of letters, digits or underscores.
void PrintTo(const Outing& outing, std::ostream* text) {
  *text << outing.Region;
}

class PlayedRegion : public testing::TestWithParam<Outing> {};

// The marker of the region's quest leads over the map. The Alderfold has no such quest: its mill lies in sight.
void Travel(Veteran& game, const Outing& outing) {
  if (outing.Quest.empty()) {
    game.Play(Format("tap MapButton\nwait 3\npicture way_to_{0}\ntap object:{0}\nwait for ConfirmTravelButton",
                     outing.Place));
    game.Play("wait 1\ntap ConfirmTravelButton\nwait 1\nwait for ExploreButton\nwait 1\ntap ExploreButton");
  } else {
    game.Play(Format("run ForceQuestToStart {0}\nwait for ContinueButton\nwait 1\ntap ContinueButton", outing.Quest));
    game.Play("wait for DialogTap\nfollow until menu = MetaHud");
    game.Play("tap JournalButton\nwait 1\ntap BackButton");
  }
  game.Play(Format("follow until encounter = {0}\nwait for ShootButton\nwait 1", outing.Place));
}

TEST_P(PlayedRegion, GivesItsOwnResourceToWhoFightsForIt) {
  const Outing& outing = GetParam();
  Veteran game(outing.HallLevel);
  // The first region is open from the start. For the others the well is built up to the level of
  // the hall, and the region is unlocked by the console.
  if (outing.HallLevel > 1) {
    game.Build("Well", outing.HallLevel);
    game.Play(Format("run UnlockRegion {0}\nwait 1\nfollow until menu = MetaHud", outing.Region));
  }
  game.Play(outing.Gear);
  game.Play("run AddTool Axe 1 Common\nrun AddTool Pickaxe 1 Common\nrun AddResources Food 50\nrun AddWater 20");
  for (int bandage = 0; bandage < 4; ++bandage) game.Play("run AddConsumable HealthPack 1 Common");
  // Read before he sets out, because the check after Travel wants less than this: the way itself
  // must cost water.
  const std::string water = game.Printed("facts item:Water", "item:Water = ");
  Travel(game, outing);
  game.Play("expect item:Water < " + water);

  // The number is taken inside the level and before the fight, since it has to fall by at least
  // one through what he does.
  const std::string enemies = game.Printed("facts enemies", "enemies = ");
  game.Play(Format("fight nearest\nexpect enemies < {0}\npicture {1}", enemies, Engine::ToLower(outing.Region)));
  game.Play(Format("gather {0} 3\nleave level\nfollow until place = map\nwait 2", outing.Resource));
  game.Play("follow until menu = MetaHud\ntap HomeButton\nwait until place = base");
  // Checked at the base, not in the level, so the resource and the pickaxe have to come through
  // the way home.
  game.Play(Format("expect item:{0} >= 3\nexpect item:Pickaxe_01 = 1", outing.Resource));
}

INSTANTIATE_TEST_SUITE_P(
    , PlayedRegion,
    testing::Values(Outing{"Alderfold", 1, "", "OldMill", "Wood", "run AddWeapon Billhook 1 Common"},
                    Outing{"Rimeheath", 2, "Story01_Rimeheath", "TollBridge", "IronOre",
                           "run AddXP 300\nrun AddWeapon Revolver 1 Common\nrun AddGear Chest 1 Common"},
                    Outing{"Sunkenmere", 3, "Story02_Sunkenmere", "DrownedChapel", "Resin",
                           "run AddXP 1200\nrun AddWeapon Billhook 2 Common\nrun AddWeapon Longbow 2 Uncommon\n"
                           "run AddGear Chest 2 Common\nrun AddGear Legs 2 Common"},
                    Outing{"Saltreach", 4, "Story03_Saltreach", "SaltWorks", "Saltpetre",
                           "run AddXP 3000\nrun AddWeapon Revolver 3 Rare\nrun AddGear Chest 3 Uncommon\n"
                           "run AddGear Legs 2 Common"}),
    testing::PrintToStringParamName());

// Battles

TEST(PlayedRaid, IsWonWithARevolverAndATower) {
  // The same way to the raid as in the next two tests, but here with a tower and a revolver. Those
  // two go without either, and lose.
  Veteran game(2);
  game.Build("Watchtower", 2);
  game.Play("run AddWeapon Revolver 1 Common");
  game.PlayScript("late_game/to_the_raid");
  game.PlayScript("late_game/raid_won");
}

TEST(PlayedRaid, IsLostWithTheGate) {
  Veteran game(2);
  game.PlayScript("late_game/to_the_raid");
  game.PlayScript("late_game/raid_lost");
}

TEST(PlayedRaid, IsLostByLeaving) {
  Veteran game(2);
  game.PlayScript("late_game/to_the_raid");
  game.PlayScript("late_game/raid_fled");
}

TEST(PlayedOldKnot, FallsToTheGearOfTheStory) {
  Veteran game(5);
  game.PlayScript("late_game/old_knot");
  // The time is skipped before the restart, and the board is looked at only in the new session.
  game.Play("run SkipTime minutes 61");
  game.StartAgain();
  game.Play("tap MapButton\nwait 4\ntap object:OldKnotsHollow\nwait for \"1 / 100\"\npicture common_board");
}

TEST(PlayedOldKnot, IsLeftAloneUntilTheSmithHasBetteredAWeakWeapon) {
  Veteran game(5);
  game.Build("Gunsmith", 4);
  // The backpack is cleared first, so that the weak weapons given here are what he has. The
  // materials after them are for the smith.
  game.Play(
      "run ClearBackpack\nrun AddWeapon Revolver 3 Common\nrun AddWeapon Billhook 2 Common\n"
      "run AddResources Food 50\nrun AddWater 20");
  for (const char* material : {"IronBar", "Powder", "Resin", "Plank", "Stone"}) {
    game.Play(Format("run AddResources {0} 20", material));
  }
  game.Play("run ForceQuestToStart Story04_OldKnot\nwait for ContinueButton\nfollow until objective = enter");
  // The marker is followed until the revolver of level 4 is worn, one level above the one he was
  // given. That he is then still at the base shows that it has not led him into the fight before.
  game.Play("follow until equipped:Revolver_04 = 1 300\nexpect place = base");
}

TEST(PlayedJoss, WaitsForAPlayerWhoHasLeftHimWithoutAWord) {
  Veteran game(4);
  game.Play("run ClearBackpack\nrun AddWeapon Billhook 4 Rare\nrun AddResources Food 50\nrun AddWater 20");
  game.Play("follow until quest:Side_Nails = InProgress\nfollow until menu = MetaHud\nwait 1");
  game.Track("Side_Nails");
  // Leaves the level when he is about to talk and follows the marker back. The quest has to go on
  // from there, with the next objective in a level again.
  game.Play(
      "follow until objective = talk\nwait 1\npicture joss_waits\nleave level\nfollow until objective = strike\nexpect "
      "place = level");
  // He was given one such billhook above, so the second is what the quest adds.
  game.Play("follow Side_Nails\nexpect item:BillhookRare_04 = 2");
}

// The weeks after the story

// The lantern night is an event that only the server knows of.
class PlayedLanternNight : public testing::Test {
 protected:
  // The quest comes with a start, and is found again with the next. Both lead to the map.
  void SetOut() {
    // He gets strong gear but no bow, and stops before the ExploreButton is tapped. That leaves
    // the tests free to look at what is still needed for entering, to go home for a bow or to go
    // on with SeeItOut.
    game_.Play("run AddXP 3000\nrun AddWeapon Revolver 3 Rare\nrun AddGear Chest 3 Uncommon");
    game_.Play("run AddGear Legs 2 Common\nrun AddResources Food 50\nrun AddWater 20");
    game_.StartAgain();
    game_.StartAgain();
    game_.Play(Format("expect quest:{0} = InProgress\nwait 2", quest));
    game_.Play("tap object:LanternNight\nwait for ConfirmTravelButton\nwait 1");
    game_.Play("tap ConfirmTravelButton\nwait 1\nwait for ExploreButton\nwait 2");
  }

  void SeeItOut() {
    // Needs the place that SetOut has reached. The bow comes from the console here, and the event
    // is tapped again after that.
    game_.Play("run AddWeapon Longbow 4 Common\ntap object:LanternNight\nwait for ExploreButton\nwait 1");
    game_.Play("tap ExploreButton\nwait until place = level\nwait 2\npicture lantern_night\nexpect enemies >= 10");
    game_.Play("leave level\nfollow until place = map\nwait 2");
    game_.Play(Format("expect quest:{0} = InProgress", quest));  // who runs away has seen nothing

    // The second visit. Invincible keeps him alive while he fights all enemies, and only now may
    // the quest be ready to pay.
    game_.Play(
        "follow until menu = MetaHud\ntap object:LanternNight\nwait for ExploreButton\nwait 1\ntap ExploreButton");
    game_.Play("wait until place = level\nwait 2\nrun Invincible true\nfight all 600\nleave level");
    game_.Play("follow until place = map\nwait 2\nfollow until menu = MetaHud\ntap HomeButton");
    game_.Play("wait until place = base\nwait 2\nfollow until menu = MetaHud");
    game_.Play(Format("expect quest:{0} = ReadyToClaimReward", quest));
  }

  static constexpr const char* quest = "LanternNightGuest-2026-01-23T16:00:00Z";
  // The clock starts about a day after the time in the quest's name, and three days more make the
  // quest unavailable in the last of these tests. Whoever changes one of the two has to move the
  // other along with it.
  Veteran game_{4, "--seed 1 --date 2026-01-24T20:00"};
};

TEST_F(PlayedLanternNight, LetsInWhoCarriesABowAndPaysWhoSeesItOut) {
  SetOut();
  game_.Play("tap Requirements\nwait 1\npicture needs_a_bow\nexpect \"You need these to enter:\"");
  game_.Play("tap CloseButton\nwait 1");
  SeeItOut();
  // The reward is claimed after a restart, so the finished quest has to be found again first.
  game_.StartAgain();
  game_.Play("tap JournalButton\nwait 1\ntap JournalEventQuestTab\nwait 1\ntap ClaimButton\nwait 1");
  game_.Play(Format("follow until menu = JournalMenu\nexpect quest:{0} = Completed", quest));
}

TEST_F(PlayedLanternNight, ComesAfterABowForWhoFollowsTheMarker) {
  // The workbench must stand before the marker is followed, as he is given wood, fibre and stone
  // here but no bow, and is expected to own one in the end.
  game_.Build("Workbench", 1);
  SetOut();
  game_.Play("tap CloseButton\nwait 1\ntap HomeButton\nwait until place = base\nwait 2\nfollow until menu = MetaHud");
  game_.Track(quest, "JournalEventQuestTab");
  game_.Play("run AddResources Wood 30\nrun AddResources Fibre 20\nrun AddResources Stone 10");
  game_.Play("follow until encounter = LanternNight 900\nexpect item:Longbow_01 = 1");
}

TEST_F(PlayedLanternNight, PaysWhoComesBackWhenItIsOver) {
  SetOut();
  SeeItOut();
  // The inbox is empty while the quest still waits to be claimed. He doesn't claim it: after three
  // days and a restart the quest is gone, and the reward has to lie in the inbox instead.
  game_.Play("expect inbox:CircleToken = 0\nrun SkipTime days 3");
  game_.StartAgain();
  game_.Play(Format("expect quest:{0} = Unavailable\nexpect inbox:CircleToken = 5\nexpect inbox:Gem >= 30", quest));
}

// The marker shows how.
TEST(PlayedCompanion, JoinsWhoHoldsOutAHandAndFightsBesideHim) {
  Veteran game(1);
  game.Play("run AddWeapon Billhook 1 Common\nrun ForceQuestToStart Side_Runa\nfollow until menu = MetaHud\nwait 1");
  game.Track("Side_Runa");
  game.Play("follow until objective = takeAlong\nwait 2\npicture companion_near\nfollow until AcceptButton");
  game.Play("picture companion_asked\nfollow until objective = claim\nwait for \"Runa joined the battle.\"");

  // He himself strikes nobody.
  const std::string enemies = game.Printed("facts enemies", "enemies = ");
  // He walks up to the enemy but is given no fight step, so an enemy less than counted above must
  // be the companion's work. Invincible keeps him standing while he waits for it.
  game.Play("run Invincible true\nwalk to object:Stillwalker 60");
  game.Play(Format("wait until enemies < {0} 90\npicture companion", enemies));
}

// Without a weapon, and at a place where he would need one.
class PlayedUnarmed : public testing::Test {
 protected:
  // The backpack is cleared after the workbench is built, so that nothing left over from the
  // building or the lessons can serve for a weapon. The water is given back afterwards.
  PlayedUnarmed() {
    game_.Build("Workbench", 1);
    game_.Play("run ClearBackpack\nrun AddWater 20\nrun UnlockRegion Rimeheath\nwait 1\nfollow until menu = MetaHud");
  }
  void SendToTollBridge() {
    game_.Play("run ForceQuestToStart Story01_Rimeheath\nwait for ContinueButton\nfollow until objective = enter");
  }

  Veteran game_{2};
};

TEST_F(PlayedUnarmed, MakesAWeaponFirst) {
  // Wood and stone are given before the quest starts, so that the marker can send him to make the
  // weapon right away. The billhook must then be worn while he is still at the base.
  game_.Play("run AddResources Wood 10\nrun AddResources Stone 5");
  SendToTollBridge();
  game_.Play("follow until equipped:Billhook_01 = 1 60\nexpect place = base");
}

// He has no food for the places that he knows, and nothing that grows any.
TEST_F(PlayedUnarmed, GathersForOneWhereNoFoodIsAskedFor) {
  SendToTollBridge();
  // Cleared once more, so he has neither materials nor food when the marker is asked. Any level
  // will do but the one that the quest is about.
  game_.Play("run ClearBackpack\nfollow until place = level 300\nexpect encounter != TollBridge");
}

// The marker leads him to Tobb's billhook, to the scouts and back to his own things.
TEST(PlayedFall, CostsWhatHeCarriesUntilTheScoutsHaveFoundIt) {
  Veteran game(2);
  game.Play(
      "run ClearBackpack\nrun AddWeapon Revolver 2 Common\nrun AddGear Chest 2 Common\nrun AddTool Axe 1 Common\n"
      "run AddResources Food 50\nrun AddWater 20\nrun UnlockRegion Rimeheath\nwait 1\nfollow until menu = MetaHud");
  game.Play("run ForceQuestToStart Story01_Rimeheath\nwait for ContinueButton\nfollow until objective = enter");
  // The revolver has to be worn before the fall, as the checks after it look for the loss of what
  // he had equipped.
  game.Play("follow until equipped:Revolver_02 = 1 60");
  game.Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nfall 900");
  // Three things together: the worn revolver and the axe from the backpack are gone, and a
  // billhook that he did not bring has taken the weapon's place.
  game.Play("expect equipped:Billhook_01 = 1\nexpect equipped:Revolver_02 = 0\nexpect item:Axe_01 = 0");
  game.Play("run AddResources Wood 20\nrun AddResources Fibre 10\nfollow until building:RecoveryStation = 1");
  game.Play("run SkipTime minutes 3\nfollow until menu = RodivMenu\nfollow until menu = MetaHud");
  // Follows until the revolver is equipped again, which closes the circle: it was 1 before the
  // fall, 0 after it and has to be 1 once more.
  game.Play("run SkipTime minutes 20\nfollow until equipped:Revolver_02 = 1");
}

// Bases

TEST(PlayedVisit, ShowsTheBaseThatAnotherHasBuilt) {
  Veteran host(5);
  host.Build("Well", 3, {200, 40});
  host.Build("Garden", 4, {160, 160});
  host.Build("Sawpit", 3, {-260, 40});
  // Given on top of the stone that Build hands out for each building, which doesn't include any
  // planks.
  host.Play("run AddResources Stone 60\nrun AddResources Plank 8");
  host.Build("Furnace", 3, {-180, 180});
  host.Build("Gunsmith", 4, {280, -80});
  host.Build("Stash", 2);
  host.Build("Mailbox", 1);
  host.Play("wait 10\npicture grown_base");
  // The host has to be ended before the copy below, so that his files are no longer being written
  // to.
  host.End();

  // Both devices have the same server, one after the other.
  const std::filesystem::path folder = host.Folder().parent_path() / "guest";
  std::filesystem::create_directories(folder);
  for (const auto& file : std::filesystem::directory_iterator(host.Folder())) {
    // Only the files of the server are taken. Those of the host's device stay behind, so the guest
    // begins as another player on a server that knows the host.
    if (file.path().filename().string().starts_with("server.")) std::filesystem::copy(file, folder);
  }
  PlayedGame guest("guest", "--seed 2 --date 2026-01-08T09:00");
  guest.PlayScript("age_gate");
  guest.Play("run SkipFTUEOnboarding\nwait for MenuButton\nwait 2");
  guest.PlayScript("late_game/visit");
}

// What the backend sells. All of it is found again after a restart.

TEST(PlayedSeason, TradesTokensForItsRewardsInTheirOrder) {
  Veteran game(2);
  game.PlayScript("late_game/season");
  // What the script has left him with is checked after a restart, so the trades must have been
  // kept.
  game.StartAgain();
  game.Play("expect item:Wood = 60\nexpect item:CircleToken = 2");
}

TEST(PlayedShop, SellsABundleForGems) {
  Veteran game(1);
  game.PlayScript("late_game/purchase");
  game.StartAgain();
  game.Play("expect item:Gem = 75\nexpect item:Plank = 30");
}

TEST(PlayedShop, HasOldHesksCartOnceAMoon) {
  Veteran game(1, "--seed 1 --date 2026-01-17T12:00");
  game.Play(
      "run ClearBackpack\ntap ShopButton\nwait 1\npicture hesks_cart\nexpect OfferHesksCart\ntap \"A pedlar’s "
      "dozen\"\nwait 1");
  game.Play("tap BuyButton\nwait for \"It is all yours.\"\nwait 1\ntap ConfirmButton\nwait 1");
  // Thirteen is the whole count, since the backpack was cleared before. The offer must be gone 3
  // days after the purchase and back after 25 more, so 28 days in all.
  game.Play("expect item:HealthPack_01 = 13\nkey Escape\nwait 1\nrun SkipTime days 3\ntap ShopButton\nwait 1");
  for (const std::string& line : game.Play("list")) EXPECT_EQ(line.find("OfferHesksCart"), line.npos) << line;
  game.Play("run SkipTime days 25");
  game.StartAgain();
  game.Play("tap ShopButton\nwait 1\nexpect OfferHesksCart");
}

// The kill comes a bit later each time, until it has twice come after the backend took the gems.
TEST(PlayedShop, GivesWhatWasPaidForOnceWhereverAKillFalls) {
  constexpr int purse = 100, price = 25, planksInACart = 30, patience = 60;
  Veteran game(1);
  game.StartAgain();
  int paid = 0;
  // Nothing is reset between the rounds, so the purse and the planks add up over them. The kill
  // falls 4 frames later each time, at 0, 4, 8 and so on, and the test gives up at 60 if he has
  // not paid twice by then.
  for (int frames = 0; paid < 2; frames += 4) {
    ASSERT_LT(frames, patience);
    game.Play("tap ShopButton\nwait 1\ntap \"Builder’s cart\"\nwait 1\ntap BuyButton");
    for (int frame = 0; frame < frames; ++frame) game.Play("wait 0.01");
    game.Kill();
    game.Start();
    game.Play("follow until menu = MetaHud\nwait 2\nfollow until menu = MetaHud");
    // Counted from the gems that are left: 75 of 100 make (100 - 75) / 25 = 1 payment, for which
    // he must have 30 planks, neither none nor 60. A kill that took the gems without the goods, or
    // gave the goods without payment, fails here.
    paid = (purse - std::stoi(game.Printed("facts item:Gem", "item:Gem = "))) / price;
    EXPECT_TRUE(frames > 0 || paid == 0) << "the first kill must come before the payment";
    game.Play(Format("expect item:Plank = {0}", paid * planksInACart));
  }
}

TEST(PlayedShop, GivesAllOfTheHuntersChestBeforeAnythingTwice) {
  Veteran game(1);
  game.Play("run AddHC 250\ntap ShopButton\nwait 1\ntap Boxes\nwait 1\npicture boxes");
  for (int box = 0; box < 7; ++box) {
    // The restart falls between the fourth box and the fifth, so what the first four have given
    // must still be known for the other three.
    if (box == 4) {
      game.StartAgain();
      game.Play("tap ShopButton\nwait 1\ntap Boxes\nwait 1");
    }
    game.PlayScript("late_game/box");
  }
  // These four must be there exactly once. With the traps, the flasks and the gems below that
  // makes seven different things for seven boxes, so a repeated one would leave another missing.
  for (const char* once : {"LongbowUncommon_01", "BillhookRare_01", "HideJerkin_01", "PaddedHood_01"}) {
    game.Play(Format("expect item:{0} = 1", once));
  }
  game.Play("expect item:JawTrap_01 = 4\nexpect item:FireFlask_01 = 4\nexpect item:Gem >= 60\nexpect item:Gem <= 80");
}

}  // namespace
}  // namespace Game
