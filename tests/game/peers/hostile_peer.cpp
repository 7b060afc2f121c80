/*
 * Plays a dishonest player who has his own line to the rooms and sends the honest game, which runs
 * in the same process, a mix of plausible and broken messages. HostilePeer enters a room, creates
 * objects, and calls, streams to, transfers or destroys views, while WildValues draws the
 * contents. Both look up views and call signatures in the honest client's own copies, so a view
 * can be called only once that client has built it. The random choices come from one generator
 * held by reference, so adding or reordering a draw changes the rest of a run with the same seed.
 */
#include "game/peers/hostile_peer.h"

#include <limits>

#include "engine/online/line/wire.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/effect_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/effects/active_effects_component.h"
#include "game/effects/effect_context.h"
#include "game/items/kinds/gear_instance.h"
#include "game/network/client/net_configuration.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/profile/stock/item_stacks.h"

namespace Game {

using Engine::NetworkValue;
namespace Rooms = Engine::Rooms;

// The upper bound of Range is exclusive: OneIn(random, 4) draws 0 to 3 and is true for 0, one time
// in four.
static bool OneIn(Engine::Random& random, int cases) {
  return random.Range(0, cases) == 0;
}

// Works on arrays, deques and maps alike, and returns a copy. The list must not be empty, as there
// would be no element to step to, so callers check lists of views and calls first.
template <class List>
static auto DrawFrom(Engine::Random& random, const List& list) {
  return *std::next(std::begin(list), random.Range(0, static_cast<int32_t>(std::size(list))));
}

static Engine::SharedObjects& CopiesOfTheHonest() {
  return Engine::RoomClient::Main().Objects();
}

// The list of overheard texts starts with one empty document, so that Text can draw from it before
// anything was heard.
WildValues::WildValues(Engine::Random& random, std::string ownPlayerID)
    : random_(random), ownPlayerID_(std::move(ownPlayerID)), overheard_{"{}"} {}

std::vector<NetworkValue> WildValues::ArgumentsOf(const Engine::NetworkView::Signature& call) {
  std::vector<NetworkValue> arguments;
  for (const std::type_index type : call.Parameters) {
    // The sender is a parameter of the receiving function but no argument of the message: a call
    // that takes a CallSender and two numbers gets two values here.
    if (type != typeid(Engine::CallSender)) arguments.push_back(OfType(type));
  }
  if (OneIn(random_, 12)) arguments.push_back(OfAnyType());
  if (OneIn(random_, 12)) random_.Shuffle(std::span(arguments));
  // The list may be empty for a call without parameters, and pop_back must not be used on an empty
  // vector.
  if (OneIn(random_, 12) && !arguments.empty()) arguments.pop_back();
  return arguments;
}

// Keeps the number of values. About half are redrawn within the type they hold, then one in thirty
// is replaced by a value of whatever type. A held type that OfType has no case for, such as
// CustomValue, turns into a whole number.
std::vector<NetworkValue> WildValues::Bent(std::vector<NetworkValue> sound) {
  for (NetworkValue& value : sound) {
    if (OneIn(random_, 2)) value = OfType(std::visit([](auto& held) { return std::type_index(typeid(held)); }, value));
    if (OneIn(random_, 30)) value = OfAnyType();
  }
  return sound;
}

// Keeps each text once, so that one which is sent again and again does not crowd out the others
// when Text draws.
void WildValues::Overhear(const std::vector<NetworkValue>& values) {
  for (const NetworkValue& value : values) {
    const auto* text = std::get_if<std::string>(&value);
    if (text && std::ranges::count(overheard_, *text) == 0) overheard_.push_back(*text);
  }
}

// Enumerations travel as whole numbers.
NetworkValue WildValues::OfType(std::type_index type) {
  if (type == typeid(bool)) return OneIn(random_, 2);
  if (type == typeid(float)) return Number();
  if (type == typeid(std::string)) return Text();
  if (type == typeid(Engine::Vector3)) return Place();
  if (type == typeid(std::shared_ptr<GameplayEffects::EffectContext>)) return Hit();
  if (type == typeid(std::shared_ptr<GearInstance>)) return Gear();
  if (type != typeid(std::vector<std::string>)) return WholeNumber();
  return std::vector{Text(), OneIn(random_, 2) ? "Billhook" : Text(), Engine::ToText(WholeNumber())};
}

NetworkValue WildValues::OfAnyType() {
  const NetworkValue values[] = {{}, true, WholeNumber(), Number(), Text(), Place(), Engine::CustomValue{69, {1, 2}}};
  return DrawFrom(random_, values);
}

float WildValues::Number() {
  using Limits = std::numeric_limits<float>;
  if (OneIn(random_, 40)) return OneIn(random_, 2) ? Limits::quiet_NaN() : -Limits::infinity();  // seldom get far
  constexpr float wild[] = {Limits::max(), -1e30f, 1e15f, 9'000, Limits::denorm_min(), 0, -1};
  return OneIn(random_, 2) ? DrawFrom(random_, wild) : random_.Fraction(0, 30);
}

int32_t WildValues::WholeNumber() {
  constexpr int32_t wild[] = {INT32_MIN, INT32_MAX, -1, 1'000'000, 256};
  const std::vector<Engine::NetworkView*> views = CopiesOfTheHonest().Views();
  // A quarter of the numbers are IDs of existing views, so that arguments which name a view often
  // find one. Of the rest a third is wild, which leaves half of all numbers between 0 and 5, where
  // small enumerations and indices lie.
  if (OneIn(random_, 4) && !views.empty()) return DrawFrom(random_, views)->Id();
  return OneIn(random_, 3) ? DrawFrom(random_, wild) : random_.Range(0, 6);
}

// Often where the honest player stands, so that he touches it.
Engine::Vector3 WildValues::Place() {
  if (OneIn(random_, 6)) return {Number(), Number(), Number()};
  const CharacterComponent* honest = FindMainCharacter();
  // With a spread of 0, one time in three, the place is exactly where he stands; otherwise it is
  // up to 8 away along x and z. The height stays his own.
  const float spread = OneIn(random_, 3) ? 0 : 8;
  return (honest ? honest->Position() : Engine::Vector3(0)) +
         Engine::Vector3(random_.Fraction(-spread, spread), 0, random_.Fraction(-spread, spread));
}

std::string WildValues::Text() {
  // Built anew on each call because the backend ID is read at that moment. His own ID stands twice
  // to be drawn twice as often.
  const std::string wild[] = {"",           "Nothing",    "<size=900>{0}",
                              "../../x",    "\xff\xfe\n", std::string(5'000, '['),
                              ownPlayerID_, ownPlayerID_, Net().Connection.BackendID()};
  // Of eight kinds, two are wild, two are bent documents, and one each is an overridable ID, a
  // resource ID, an item ID and an item's prefab.
  const int kind = random_.Range(0, 8);
  if (kind < 2) return DrawFrom(random_, wild);
  if (kind < 4) return BentText(DrawFrom(random_, overheard_));
  if (kind < 5) return DrawFrom(random_, MetaData().Database.GetObjectsOfType<OverridableData>())->ID();
  if (kind < 6) return DrawFrom(random_, *MetaData().Resources.resourceData)->ID();
  const UsableItemData* item = DrawFrom(random_, MetaData().Database.GetObjectsOfType<UsableItemData>());
  return kind < 7 ? item->ID() : item->CollectiblePrefab();
}

// A backpack travels as a document: one of its values becomes another.
std::string WildValues::BentText(std::string text) {
  constexpr std::string_view values[] = {"null", "-1", "2147483647", "1e300", "[]", "{}", "\"Wood\"", "\"Nothing\""};
  // The search starts anywhere from the beginning to the very end, so that later values get their
  // turn too. Past the last separator nothing is found and the text stays as it is.
  const size_t colon = text.find(": ", static_cast<size_t>(random_.Range(0, static_cast<int32_t>(text.size()) + 1)));
  if (colon == std::string::npos) return text;
  // In {"a": 5, "b": 6} with the colon found at 4, the comma is at 7, so 7 - 4 - 2 = 1 character,
  // the 5, is replaced. For the last value no end is found: the count becomes huge, and replace
  // cuts it off at the end of the text, closing brace included.
  return text.replace(colon + 2, text.find_first_of(",\n", colon) - colon - 2, DrawFrom(random_, values));
}

// The value must hold a CustomValue, or std::get throws. Three in four keep all their bytes, so
// that most get through decoding and reach the code behind it.
Engine::CustomValue WildValues::BentBytes(const NetworkValue& sound) {
  auto value = std::get<Engine::CustomValue>(sound);
  const auto anywhere = [&] { return static_cast<size_t>(random_.Range(0, std::ssize(value.Bytes))); };
  while (OneIn(random_, 4)) value.Bytes[anywhere()] = static_cast<uint8_t>(random_.Next());
  // The new length is at most one less than the old, so this always shortens the value, possibly
  // to nothing.
  if (OneIn(random_, 12)) value.Bytes.resize(anywhere());
  return value;
}

Engine::CustomValue WildValues::Hit() {
  using namespace GameplayEffects;
  std::vector<Engine::NetworkView*> hosts = CopiesOfTheHonest().Views();
  // Only objects that can carry effects may be instigator or target. The two are drawn separately
  // and may be the same object.
  std::erase_if(hosts, [](Engine::NetworkView* view) { return !view->Object().Get<IActiveEffectsComponent>(); });
  if (hosts.empty()) return {};
  const auto hit = std::make_shared<EffectContext>(
      GameplayEffect::FromData(*DrawFrom(random_, MetaData().Effects.gameplayEffectData).second));
  hit->Instigator = DrawFrom(random_, hosts)->Object();
  hit->Target = DrawFrom(random_, hosts)->Object();
  hit->SourceStats = std::make_shared<GameplayStatCollection>();
  for (const auto& stat : Engine::NamesOf<GameplayStat>().Members()) {
    // A stat that the collection already has is passed over, so that none is created twice.
    if (!hit->SourceStats->Contains(GameplayStat(stat.value))) {
      hit->SourceStats->CreateStat(GameplayStat(stat.value), OneIn(random_, 8) ? Number() : 3);
    }
  }
  // The game's own encoder writes a complete hit first, and only then are bytes changed.
  return BentBytes(Engine::ToNetworkValue(hit));
}

Engine::CustomValue WildValues::Gear() {
  // The cast gives null when the created item is no gear, and an empty value is sent instead.
  const auto gear = std::dynamic_pointer_cast<GearInstance>(CreateItem(DrawFrom(random_, *MetaData().Items.gearData)));
  return gear ? BentBytes(Engine::ToNetworkValue(gear)) : Engine::CustomValue();
}

// The values need the player's ID, so player_ must stay declared before values_ in the class:
// members are built in the order of declaration.
HostilePeer::HostilePeer(TestServer& server, const std::string& name, Engine::Random& random)
    : random_(random), player_(server, name), values_(random, player_.Id()) {}

void HostilePeer::Enter(const std::string& room) {
  Leave();
  room_ = room;
  line_ = Engine::OpenLine(Engine::OnlineService::Rooms);
  line_->Send(Engine::Wire::Encode(Engine::Greeting{Net().Configuration.RealtimeID(), player_.Authentication()}));
  // Waits at most 10 frames of 0.05, half a second, for the actor number that Listen takes from
  // the Entered message. The honest game moves on meanwhile. He may still be outside afterwards,
  // which IsIn tells.
  for (int frame = 0; frame < 10 && actor_ == 0; ++frame) {
    Engine::FrameLoop::Step(0.05);
    Listen();
  }
}

// Can be called without a line. The count of views made is kept, so numbering goes on in the next
// room instead of starting over.
void HostilePeer::Leave() {
  line_.reset();
  actor_ = 0;
  ownViews_.clear();
}

void HostilePeer::Send(const Rooms::Request& request) {
  if (line_) line_->Send(Engine::Wire::Encode(request));
}

void HostilePeer::Listen() {
  if (!line_) return;
  const Engine::ILine::Arrivals arrivals = line_->Receive();
  // The end of the line makes him leave at once, and messages that came along with it are not
  // read.
  if (arrivals.End) return Leave();
  for (const Engine::Wire::Bytes& message : arrivals.Messages) {
    const auto news = Engine::Wire::Decode<Rooms::News>(message);
    if (std::holds_alternative<Rooms::Welcome>(news)) Send(Rooms::Enter{Rooms::EnterBy::Joining, room_});
    if (const auto* entered = std::get_if<Rooms::Entered>(&news)) actor_ = entered->ActorNumber;
    const auto* called = std::get_if<Rooms::Called>(&news);
    // Only what the honest player himself has called is worth keeping: these are real documents
    // for BentText to alter.
    if (called && called->Sender.UserId == Net().Connection.BackendID()) {
      values_.Overhear(Engine::Wire::Decode<std::vector<NetworkValue>>(called->Call.Arguments));
    }
  }
}

void HostilePeer::Create(const std::string& address, bool isWild) {
  constexpr size_t mostViews = 8;
  // At most one view is added per call, so testing for equality is enough to keep the list at
  // eight. The oldest goes first.
  if (ownViews_.size() == mostViews) {
    Send(Rooms::Destroy{ownViews_.front()});
    ownViews_.pop_front();
  }
  // The ID lies in the block of his actor number. If a block held 1000 views, the first of actor 3
  // would be 3001, and the count would wrap within the block.
  ownViews_.push_back(actor_ * Rooms::viewsPerActor + ++viewsMade_ % Rooms::viewsPerActor);
  Rooms::Create creation{ownViews_.back(), Rooms::theRoom, address, values_.Place()};
  if (!isWild && !Engine::IsPlace(creation.Position)) creation.Position = {};
  if (isWild) creation.Rotation = {values_.Number(), values_.Number(), 0, 0};
  Send(creation);  // which only the master may
  // The second request has the same view ID but names him as the owner, so that a peer who is not
  // the master has a request of his own kind too.
  creation.Owner = actor_;
  Send(creation);
}

bool HostilePeer::CallAllOfLatest() {
  const Engine::NetworkView* view = ownViews_.empty() ? nullptr : CopiesOfTheHonest().FindView(ownViews_.back());
  if (!view) return false;
  // A frame must have passed since Create, or the honest client has no copy to take the calls
  // from.
  std::vector<Engine::NetworkView::Signature> calls = view->ReceivedCalls();
  random_.Shuffle(std::span(calls));
  for (const auto& call : calls) Call(*view, call);
  return true;
}

void HostilePeer::Call(const Engine::NetworkView& view, const Engine::NetworkView::Signature& call) {
  // Noted for the check at the end of the test that each call found in the sources was made at
  // least once.
  CallsMade.insert(call.Name);
  Engine::Wire::Bytes arguments = Engine::Wire::Encode(values_.ArgumentsOf(call));
  // Cuts the encoded bytes, not the list of values: of 9 bytes 4 remain, and decoding runs out in
  // the middle.
  if (OneIn(random_, 50)) arguments.resize(arguments.size() / 2);
  Send(Rooms::Call{view.Id(), OneIn(random_, 8), call.Name, arguments});
}

void HostilePeer::StreamState(Engine::NetworkView& view) {
  Engine::StateStream sound;
  // The copy's own observers write the state, so number, order and types fit what the receiver
  // reads until Bent changes them.
  for (auto* observer : view.Object().GetAll<Engine::INetworkObserver>()) observer->OnSerializeState(sound);
  Send(Rooms::State{view.Id(), Engine::Wire::Encode(values_.Bent(sound.Values()))});
}

// His own, the honest player's character, or any.
Engine::NetworkView* HostilePeer::AnyView() {
  // Gives null when the honest client has no copy of the drawn view, so the caller must check.
  if (OneIn(random_, 2) && !ownViews_.empty()) return CopiesOfTheHonest().FindView(DrawFrom(random_, ownViews_));
  if (OneIn(random_, 4) && FindMainCharacter()) return FindMainCharacter()->View();
  const std::vector<Engine::NetworkView*> views = CopiesOfTheHonest().Views();
  return views.empty() ? nullptr : DrawFrom(random_, views);
}

void HostilePeer::DoAnything() {
  Listen();
  Engine::NetworkView* view = AnyView();
  if (!view) return;
  const std::vector<Engine::NetworkView::Signature> calls = view->ReceivedCalls();
  // Of 100 turns, 70 are calls, 2 creations, 18 states, 3 calls by name without arguments, 2
  // withdrawals, 4 transfers and 1 a destruction. For a view without calls the first case falls
  // through to the next: a 10 then creates an object, and a 94 transfers the view.
  const int chance = random_.Range(0, 100);
  if (chance < 70 && !calls.empty()) return Call(*view, DrawFrom(random_, calls));
  if (chance < 72) return Create("Characters/Drovask", /*isWild=*/true);
  if (chance < 90) return StreamState(*view);
  if (chance < 93) return Call(*view, {OneIn(random_, 2) ? "$RequestOwnership" : "NoSuchCall", {}});
  if (chance < 95 && !calls.empty()) return Send(Rooms::Withdraw{view->Id(), DrawFrom(random_, calls).Name});
  if (chance < 97) return Send(Rooms::Transfer{view->Id(), Engine::RoomClient::Main().LocalPlayer().ActorNumber});
  if (chance < 99) return Send(Rooms::Transfer{view->Id(), random_.Range(-1, 6)});
  Send(Rooms::Destroy{view->Id()});
}

}  // namespace Game
