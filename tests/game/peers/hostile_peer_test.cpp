// The sanitizers judge too. GAME_FUZZ_SEED chooses another run.
#include "game/peers/hostile_peer.h"

#include <regex>

#include "app/script/targets.h"
#include "engine/assets/catalogue.h"
#include "engine/device/files.h"
#include "engine/online/rooms/room_client.h"
#include "game/characters/character/main_character.h"
#include "game/characters/health/health_component.h"
#include "game/characters/player/player_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/inventories/inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/levels/exits/teleport_box.h"
#include "game/levels/game_manager.h"
#include "game/levels/spawning/spawn_info.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/save/player_save.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "scripted_game.h"

namespace Game {
namespace {

// Sets two hostile peers on one honest player and checks that his game and his profile survive. A
// test says how he arrives and how he goes on; Besiege repeats the two with MakeTrouble in between
// until each drawn template has been used. The fixture is Referable so that its subscription to
// the log can be tied to it.
class HostilePeers : public ScriptedGame, public Engine::Referable {
 protected:
  using Amounts = std::map<std::string, int>;

  HostilePeers() {
    // Printed and flushed before the launch, so that the seed is known even if the run crashes.
    std::printf("GAME_FUZZ_SEED=%d\n", seed_);
    std::fflush(stdout);
    Engine::Random::SeedNext(seed_);
    LaunchPastTutorial();
    // ExpectASoundProfile takes any loss of resources for damage, so what he does himself must not
    // cost him any.
    Cheats().IgnoreCost = true;
    Play("run AddWeapon Billhook 1 Common\nrun AddGear Head 1 Common\nrun AddResources Wood 5");
    for (const char* name : {"first", "second"}) peers_.emplace_back(server_, name, random_);
    // Subscribed last, so that errors logged during the launch and the preparation do not count.
    Engine::Log::Written().Subscribe(*this, [this](Engine::LogLevel level, const std::string& line) {
      if (level == Engine::LogLevel::Error) errors_.push_back(line);
    });
  }

  static Engine::RoomClient& Room() { return Engine::RoomClient::Main(); }

  std::vector<std::string> AllTemplates() {
    std::vector<std::string> addresses = Engine::Catalogue::Addresses<Engine::Template>();
    // Goes over a copy, because push_back on the list itself would invalidate the loop's
    // iterators.
    for (const std::string& address : std::vector(addresses)) {
      if (Engine::Catalogue::Find<Engine::Template>(SharedAddress(address))) {
        addresses.push_back(SharedAddress(address));
      }
    }
    // Shells and modules take long to build, and are all alike to a peer: some stand for the rest.
    std::erase_if(addresses, [this](const std::string& address) {
      const bool isShell = address.starts_with(SharedAddress("")) && address.find('/') == std::string::npos;
      // Draws 0 to 5 and keeps the address on 0: of 60 such templates about 10 remain, and another
      // seed keeps others.
      return (isShell || address.find("Modules/") != std::string::npos) && random_.Range(0, 6) != 0;
    });
    // Repeated entries get that many turns, spread over the visits by the shuffle below.
    addresses.insert(addresses.end(), 20, "Characters/Drovask");
    addresses.insert(addresses.end(), 5, "Map/NetworkPlayer");
    // These alone receive some of the calls, and when the turn of one comes, the peers may just be out of the room.
    for (const std::string& alone : {std::string("BaseDefenseManager"), SharedAddress("Enemies/OldKnot")}) {
      addresses.insert(addresses.end(), 4, alone);
    }
    for (const ResourceData* resource : *MetaData().Resources.resourceData)
      addresses.push_back(resource->CollectiblePrefab());
    random_.Shuffle(std::span(addresses));
    return addresses;
  }

  // Visit after visit, until all of them were tried.
  void Besiege(const std::function<void()>& arrive, const std::function<void()>& goOn) {
    // A failed ASSERT in arrive or goOn leaves only that function, so the rest of the visit still
    // runs and the loop stops here before the next one.
    for (std::vector<std::string> templates = AllTemplates(); !templates.empty() && !HasFailure();) {
      arrive();
      const Amounts before = Belongings();
      MakeTrouble(templates);
      for (HostilePeer& peer : peers_) peer.Leave();
      Play("wait 6");
      // Errors are forgiven while the peers are at work and for 6 seconds after they have left.
      // From here on the game must be quiet again.
      errors_.clear();
      Play("wait 1");
      EXPECT_EQ(errors_, std::vector<std::string>()) << "after they have left";
      ExpectASoundProfile(before);
      goOn();
    }
  }

  void MakeTrouble(std::vector<std::string>& templates) {
    constexpr int mostObjects = 40;
    const std::string room = Room().RoomName();
    const bool isMaster = Room().IsMaster();  // a guest may inherit the room, and then gets little more from them
    const auto goesOn = [&] { return Room().RoomName() == room && Room().IsMaster() == isMaster; };
    // Counts copies that were really built, up to two per template, so a visit may end at 39 + 2 =
    // 41. Each round uses up its template even if no copy came of it, which is why the siege comes
    // to an end.
    for (int made = 0; made < mostObjects && !templates.empty() && goesOn(); templates.pop_back()) {
      for (HostilePeer& peer : peers_) {
        // Brings back a peer that has left or lost its line in an earlier round.
        if (!peer.IsIn(room)) peer.Enter(room);
      }
      for (HostilePeer& peer : peers_) peer.Create(templates.back());
      // Gives the new objects a frame to reach the honest client; CallAllOfLatest finds no copy
      // otherwise.
      Engine::FrameLoop::Step(0.05);
      for (HostilePeer& peer : peers_) made += peer.CallAllOfLatest();
      // No frame is stepped between these turns, so their messages pile up for the honest game.
      for (int turn = 0; turn < 12; ++turn) peers_[random_.Next() % peers_.size()].DoAnything();
      if (random_.Range(0, 10) == 0) Play(random_.Range(0, 2) ? "key Space 0.3" : "key E 0.3");
      if (random_.Range(0, 100) == 0) peers_[random_.Next() % peers_.size()].Leave();
    }
    if (isMaster && FindActionLevel()) ExpectNothingOfGuestsButTheirFigures();
  }

  // Holds only where he is the master: each object is then his own, unless it is the figure of a
  // player.
  static void ExpectNothingOfGuestsButTheirFigures() {
    for (const Engine::NetworkView* view : Room().Objects().Views()) {
      EXPECT_TRUE(view->IsMine() || view->Object().Get<PlayerComponent>()) << view->Object().Name;
    }
  }

  // With what a death has left to be recovered.
  static Amounts Belongings() {
    // Adds up by ID across currencies, worn and unworn items and the lost inventory, so that
    // moving an item between them changes nothing: 5 Wood lost in a death still count as 5.
    Amounts amounts;
    for (const auto& [currency, amount] : Profile().Resources.Currencies) amounts[currency->ID()] += amount;
    for (const auto& items : {Profile().Equipment.GetNonEquippedItems(), Profile().Equipment.GetEquippedItems(),
                              Profile().Inventories.lostInventory->GetAllItems()}) {
      for (const auto& item : items) {
        // An item whose data gives a maximum stack below 1 may still exist once, hence the lower
        // limit of 1.
        EXPECT_TRUE(item->Quantity() >= 1 && item->Quantity() <= std::max(1, item->Data()->MaximumStack()))
            << item->Quantity() << " of " << item->ID();
        amounts[item->ID()] += item->Quantity();
      }
    }
    return amounts;
  }

  void ExpectASoundProfile(const Amounts& before) {
    Amounts now = Belongings();
    for (const auto& [id, amount] : before) {
      if (MetaData().Resources.resourceDataDictionary.Contains(id))
        EXPECT_GE(now[id], amount) << id;  // the rest wears out
    }
    // The wild numbers include 1'000'000 and INT32_MAX, and an amount this high would show that
    // one got into the stock.
    for (const auto& [currency, amount] : Profile().Resources.Currencies) EXPECT_LT(amount, 100'000) << currency->ID();
    // Also fails for NaN, for which both comparisons are false.
    EXPECT_TRUE(Profile().Outing.PlayerHealthPercent >= 0 && Profile().Outing.PlayerHealthPercent <= 1);
    EXPECT_TRUE(Engine::IsPlace(Profile().Map.WorldMapPosition));
    EXPECT_TRUE(Profile().Save.SaveToStorage());
    // Comes after saving, so that an error logged by the save counts as well.
    EXPECT_EQ(errors_, std::vector<std::string>());
  }

  void HostALevel() {
    Await(Profile().Routes.StartEncounter(
        Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter("OldMill"))));
    AwaitArrival();
    ASSERT_TRUE(FindActionLevel() && ActionLevel().IsReady());
  }

  // He makes the level, leaves it to the peers and comes back.
  void JoinTheirLevel() {
    HostALevel();
    const std::string room = Room().RoomName();
    // They must be in the room before he leaves it, so that it goes on without him and one of them
    // becomes its master.
    for (HostilePeer& peer : peers_) peer.Enter(room);
    LeaveTheLevel();
    Play("run JoinEncounter OldMill " + room);
    RunUntil([] { return FindActionLevel() && ActionLevel().IsReady(); });
    AwaitArrival();
    // If he were the master again, the test would only repeat the case of the host.
    ASSERT_FALSE(Room().IsMaster());
  }

  // They may have killed him, or wrecked the level: then he has been told.
  void LeaveTheLevel() {
    const auto isHis = [](PlayerComponent* player) {
      return player->IsMine() && player->TargetClass == TargetClass::Player;
    };
    // None is allowed too, as he may be dead by now.
    EXPECT_LE(std::ranges::count_if(Engine::Scenes::FindAll<PlayerComponent>(), isHis), 1);
    // Tries for up to 60 rounds of at least a second each, since the way out may be blocked or
    // take several steps.
    for (int second = 0; second < 60 && !SceneChanger().IsHomebaseLoaded(); ++second) {
      CharacterComponent* player = FindMainCharacter();
      if (player && !player->IsDead() && !SceneChanger().IsLoading()) {
        ASSERT_TRUE(Engine::IsPlace(player->Position()));
        // Sent again in rounds 0, 5, 10 and so on, in case something has stopped him on the way.
        if (Engine::Scenes::FindFirst<TeleportBox>() && second % 5 == 0) Play("run GoTo Exit");
      } else if (App::Targets::IsShown("ActionButton")) {
        Play("wait 1\ntap ActionButton");
      }
      Play("wait 1");
    }
    ASSERT_TRUE(SceneChanger().IsHomebaseLoaded()) << App::Targets::List();
    AwaitArrival();
    EXPECT_FALSE(Profile().Outing.HasEncounter());
  }

  // A call that only a template of a family receives would slip through: AllTemplates must name one then.
  void ExpectEveryCallOfTheSourcesWasMade() const {
    // Captures the name from the source text: Receive<int>("Hit" gives Hit.
    const std::regex receiving(R"(Receive<[^>]+>\(\s*"(\w+))");
    // The path is relative, so the test must run from the directory that holds the game folder;
    // the iterator throws if there is none.
    for (const auto& file : std::filesystem::recursive_directory_iterator("game")) {
      if (file.path().extension() != ".cpp") continue;
      const std::string source = Engine::Files("game").Read(file.path().lexically_relative("game").string());
      if (source.find("Receive<") == std::string::npos) continue;
      for (std::sregex_iterator found(source.begin(), source.end(), receiving), end; found != end; ++found) {
        const auto hasMade = [&](const HostilePeer& peer) { return peer.CallsMade.contains(found->str(1)); };
        // One of the two peers is enough, in whichever visit it made the call.
        EXPECT_TRUE(std::ranges::any_of(peers_, hasMade)) << found->str(1);
      }
    }
  }

  static void ExpectNothingButPlayers() {
    // The one view left is that of his own figure, so whatever the peers have created must be
    // gone.
    EXPECT_EQ(Room().Objects().Views().size(), 1u);
    EXPECT_TRUE(SceneChanger().IsHomebaseLoaded());
  }

  // A value that cannot be read as a number gives seed 1. The order of these members matters:
  // seed_ feeds random_, and the peers hold references to random_, which must outlive them.
  const int seed_ = Engine::Parse<int>(Engine::ToText(std::getenv("GAME_FUZZ_SEED"))).value_or(1);
  Engine::Random random_{static_cast<uint64_t>(seed_)};
  std::deque<HostilePeer> peers_;
  std::vector<std::string> errors_;
};

TEST_F(HostilePeers, DoNotStopTheMasterOfALevel) {
  Besiege([this] { HostALevel(); }, [this] { LeaveTheLevel(); });
}

TEST_F(HostilePeers, DoNotStopTheirGuest) {
  Besiege([this] { JoinTheirLevel(); }, [this] { LeaveTheLevel(); });
  // The names are gathered per fixture, so this covers the calls made in this test alone.
  ExpectEveryCallOfTheSourcesWasMade();
}

TEST_F(HostilePeers, DoNoHarmAsVisitorsOfABase) {
  Await(SceneChanger().LoadHomeBase(/*force=*/false));
  AwaitArrival();
  // Nothing to do on arrival, as he stays at home: each visit only checks that the last one has
  // not driven him out of his room.
  Besiege([] { ASSERT_TRUE(Room().RoomName().starts_with("HomeBase_")); },
          [] {
            ASSERT_TRUE(FindMainCharacter());
            EXPECT_TRUE(FindMainCharacter()->Health()->AtMax());
            EXPECT_FALSE(FindActionLevel());
          });
}

TEST_F(HostilePeers, DoNoHarmAsStrangersOnTheMap) {
  Await(Profile().Routes.BackToWorldMap());
  AwaitArrival();
  // He stays on the map between visits, so arriving is again only a check of the room.
  Besiege([] { ASSERT_TRUE(Room().RoomName().ends_with("-Maproom")); }, &ExpectNothingButPlayers);
}

}  // namespace
}  // namespace Game
