// Other players: those that were seen, those on the map, friends.
#include "game/profile/map/player_people.h"

#include <algorithm>

#include "engine/base/newest.h"
#include "engine/reflect/description.h"
#include "engine/scene/game_object.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/players/public_player_data.h"
#include "game/profile/map/fake_player_instance.h"

namespace Game {

// Keeps what the profile knows of other players: their records, friends, unread letters and
// invitations to a group. Lists are searched from the front by identifier, and the methods that
// add or remove entries mark the profile when something has changed. Friends has a say beyond its
// own list, since IsFriend decides who is dropped last when Players or UnreadLetters grow too
// long. The ordered lists are sorted copies that share their records with the originals.
static const Engine::Described<SavedPeople::Letter> letterClass("Game.Letter");

// Signed, so that it compares with std::ssize and can be subtracted from an iterator without a
// conversion.
static constexpr ptrdiff_t mostSeenPlayers = 300;

void SavedPeople::Letter::Describe(Engine::ClassDescription<Letter>& about) {
  about.Field<&Letter::Sender>("Sender").Field<&Letter::Text>("Text");
}

// Sorts a copy of the list, so Players keeps its order while the shared records themselves are cut
// down. The running total is never lowered: the record that takes it past 262144 bytes loses its
// possessions, and so do the older ones after it.
void SavedPeople::BoundRecords() {
  constexpr size_t mostBytes = 256 << 10;
  ProfilePart::List<PublicPlayerData> latestFirst = Players;
  std::ranges::stable_sort(latestFirst, std::greater(), &PublicPlayerData::LastUpdated);
  size_t bytes = 0;
  for (const auto& player : latestFirst) {
    bytes += player->DropWhatIsTooLong();
    if (bytes > mostBytes) player->ForgetPossessions();
  }
}

void PlayerPeople::AddSeenPlayer(std::shared_ptr<PublicPlayerData> data) {
  const NetManager* net = FindNet();
  if (!net || !net->Connection.ConnectedToBackend()) return;
  if (const auto known = std::ranges::find(Players, data->BackendID, &PublicPlayerData::BackendID);
      known != Players.end()) {
    // The same date means the same record, so nothing is replaced or saved. With another date the
    // old object leaves the list and the new one goes to the end; pointers held elsewhere still
    // show the old one.
    if ((*known)->LastUpdated == data->LastUpdated) return;
    Players.erase(known);
  }
  // Has to come before the move below, which empties data.
  NetManager::SynchLog("First seen: " + data->BackendID);
  Players.push_back(std::move(data));
  CheckPlayerCacheSize();
  MarkProfileAsChanged();
}

// Below the limit it must return, as the end minus 300 would lie before the beginning. Otherwise
// the list is left in a new order: strangers first, then friends, each from oldest to latest, and
// the surplus goes from the front. Of 301 players with 20 friends, the oldest of the 281 strangers
// goes, even if he was added just now. Friends go only when they alone exceed 300.
void PlayerPeople::CheckPlayerCacheSize() {
  if (std::ssize(Players) < mostSeenPlayers) return;
  std::ranges::stable_sort(Players, {}, &PublicPlayerData::LastUpdated);
  std::ranges::stable_partition(Players, [this](const auto& player) { return !IsFriend(player->BackendID); });
  Players.erase(Players.begin(), Players.end() - mostSeenPlayers);
}

void PlayerPeople::RemoveSeenPlayer(const std::string& playerId) {
  const auto known = std::ranges::find(Players, playerId, &PublicPlayerData::BackendID);
  if (known == Players.end()) return;
  Players.erase(known);
  MarkProfileAsChanged();
}

ProfilePart::List<PublicPlayerData> PlayerPeople::OrderedPlayerData() const {
  List<PublicPlayerData> ordered = Players;
  // Pairs compare by their first part, and true is greater than false: someone online with an
  // early timestamp still precedes anyone offline with a later one.
  std::ranges::stable_sort(ordered, std::greater(),
                           [](const auto& player) { return std::pair(player->IsOnline, player->LastOnlineTimestamp); });
  return ordered;
}

ProfilePart::List<FakePlayerInstance> PlayerPeople::OrderedPlayers() const {
  List<FakePlayerInstance> ordered = NetPlayers;
  // A player without data counts as offline. The time comes from the instance and not from its
  // data.
  std::ranges::stable_sort(ordered, std::greater(), [](const auto& player) {
    return std::pair(player->Data() && player->Data()->IsOnline, player->LastOnlineTimestamp);
  });
  return ordered;
}

// When the player is already there, his instance keeps its own data and what was passed is
// dropped. The flag is set in both cases, and data mustn't be null.
std::shared_ptr<FakePlayerInstance> PlayerPeople::FindAndInitializeNetPlayer(std::shared_ptr<PublicPlayerData> data,
                                                                             bool& added) {
  const auto known = std::ranges::find_if(
      NetPlayers, [&](const auto& player) { return player->Data() && player->Data()->BackendID == data->BackendID; });
  added = known == NetPlayers.end();
  if (!added) return *known;
  MarkProfileAsChanged();
  return NetPlayers.emplace_back(std::make_shared<FakePlayerInstance>(std::move(data)));
}

void PlayerPeople::SetActiveFakePlayers(bool active) {
  // Goes through a copy, so the loop stays valid even if switching an object changes NetPlayers.
  for (const auto& player : List<FakePlayerInstance>(NetPlayers)) {
    if (player->FakePlayerObject) player->FakePlayerObject->SetActive(active);
  }
}

void PlayerPeople::Note(std::vector<std::string>& list, const std::string& text) {
  constexpr size_t mostNoted = 100;
  // A text that is already there keeps its place; noting it again doesn't make it newer.
  if (std::ranges::count(list, text) > 0) return;
  Engine::AddToNewest(mostNoted, list, text);
  MarkProfileAsChanged();
}

// The service forgets a message when he has heard it, so it must soon be safe here. Strangers can't push out a
// friend's.
void PlayerPeople::KeepUnread(Letter letter) {
  constexpr size_t mostUnread = 50;
  constexpr int secondsUnsaved = 4;
  UnreadLetters.push_back(std::move(letter));
  // The new letter is already in the list here. With 50 from friends and a 51st from a stranger,
  // the stranger's own is the one erased; if all 51 are from friends, the oldest goes.
  if (UnreadLetters.size() > mostUnread) {
    const auto ofAStranger =
        std::ranges::find_if(UnreadLetters, [this](const Letter& each) { return !IsFriend(each.Sender); });
    UnreadLetters.erase(ofAStranger == UnreadLetters.end() ? UnreadLetters.begin() : ofAStranger);
  }
  MarkProfileAsChanged(secondsUnsaved);
}

void PlayerPeople::NoteAsRead(const std::string& sender) {
  if (std::erase_if(UnreadLetters, [&](const Letter& each) { return each.Sender == sender; }) > 0)
    MarkProfileAsChanged();
}

// Those to a group that he has given up have no answer any more.
void PlayerPeople::NoteInvitation(const std::string& playerId, const std::string& groupId) {
  // All entries belong to one group at a time. An invitation to a second group therefore empties
  // the map first, while another to the same group is just added.
  const auto ofOthers = [&](const auto& entry) { return entry.second != groupId; };
  if (std::ranges::any_of(InvitedToGroup, ofOthers)) InvitedToGroup.Clear();
  InvitedToGroup[playerId] = groupId;
  MarkProfileAsChanged();
}

// An answer uses the invitation up, so it can't be taken twice. One that names another group
// leaves the entry as it is.
bool PlayerPeople::TakeInvitation(const std::string& playerId, const std::string& groupId) {
  if (InvitedToGroup.ValueOr(playerId, "") != groupId) return false;
  InvitedToGroup.Remove(playerId);
  MarkProfileAsChanged();
  return true;
}

bool PlayerPeople::IsFriend(const std::string& id) const {
  return std::ranges::count(Friends, id) > 0;
}

void PlayerPeople::AddFriend(const std::string& id) {
  // Keeps each friend in the list once.
  if (IsFriend(id)) return;
  Friends.push_back(id);
  MarkProfileAsChanged();
}

// Takes a copy of the identifier, because a reference into Friends itself could change while the
// elements are moved up.
void PlayerPeople::RemoveFriend(std::string id) {
  if (std::erase(Friends, id) > 0) MarkProfileAsChanged();
}

}  // namespace Game
