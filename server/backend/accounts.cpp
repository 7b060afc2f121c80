/*
 * Logs players in and serves what concerns their accounts: profile, display name, push token and
 * list of friends. Each handler is registered by a static Operation and gets the call with its
 * decoded request. A login finds out the player itself and writes him into the call, while the
 * handlers that need a ticket find him there already. Refusals are thrown, and undo what the
 * transaction has written, so some limits are checked only after the insert.
 */
#include "server/backend/accounts.h"

#include "engine/base/text.h"
#include "engine/device/digest.h"
#include "server/backend/names.h"
#include "server/backend/operation.h"
#include "server/backend/tickets.h"
#include "server/backend/wallet.h"

namespace Server {

static constexpr int longestDisplayName = 25;
static constexpr size_t longestPushToken = 4096;
static constexpr int mostFriends = 500;

// The row must have the id first and the display name second, as the queries here select them. An
// empty result is refused here, so callers pass on what Find gives without a check.
static Backend::PlayerProfile ProfileIn(const std::optional<Row>& account) {
  if (!account) throw Refusal(ErrorCode::AccountNotFound, "There is no such player.");
  return {account->Text(0), account->Text(1)};
}

// Ids are kept in upper case, so the given one is raised before it is compared. Only accounts
// under the game's title are found, not those of the configuration.
Backend::PlayerProfile AccountOf(Call& call, const std::string& playerId) {
  return ProfileIn(call.Database.Find("SELECT id, display_name FROM accounts WHERE id = $1 AND title = $2",
                                      Engine::ToUpper(playerId), call.Documents.GameTitle));
}

// Tries the insert with a fresh id. When the device has an account already, the conflict gives no
// row and call.Player is left with an id that belongs to nobody, so LogIn must read the account
// afterwards.
static void CreateAccount(Call& call, const std::string& deviceHash) {
  call.Player = call.NewId();
  const auto created = call.Database.Find(R"(INSERT INTO accounts (id, title, device_hash) VALUES ($1, $2, $3)
                                             ON CONFLICT DO NOTHING RETURNING id)",
                                          call.Player, call.Title, deviceHash);
  if (!created) return;
  // Counted only after a row was really inserted, so players who come back use up nothing of their
  // address's allowance. The refusal takes the new account away again.
  if (!call.Limits.AccountsOfAddress.Take(call.Address, 1)) {
    throw Refusal(ErrorCode::LimitExceeded, "Too many players are new at this address. It takes a minute for each.");
  }
  if (call.Title != call.Documents.GameTitle || call.Documents.AsksForPurses) return;
  // SetBalance is told of no player but the one in the call, which is why call.Player gets the new
  // id before the insert.
  for (const auto& [currency, amount] : call.Documents.Shop.StartingBalances()) SetBalance(call, currency, amount);
}

template <class Request>
static Backend::Login LogIn(Call& call, const Request& request) {
  if (call.Title != call.Documents.ConfigurationTitle && call.Title != call.Documents.GameTitle) {
    throw Refusal(ErrorCode::UnknownTitle, "There is no such title.");
  }
  CheckName(request.DeviceId, "The device's identifier");
  // The account is found by this hash together with the title, so one device can have an account
  // under each of the two titles.
  const std::string deviceHash = Engine::Sha256Text(request.DeviceId);
  if (request.CreateAccount) CreateAccount(call, deviceHash);
  // Read back in both cases, whether the account is new or old. Without CreateAccount, a device
  // that isn't known ends here with AccountNotFound.
  call.Player =
      ProfileIn(call.Database.Find("SELECT id, display_name FROM accounts WHERE title = $1 AND device_hash = $2",
                                   call.Title, deviceHash))
          .PlayerId;
  return {call.Player, {call.Player, Backend::playerEntity}, Ticket::Issue(call, Ticket::Purpose::Backend)};
}
// Both kinds of login share the template, which needs only DeviceId and CreateAccount of a
// request. Anybody may call them, as the ticket is what they give out.
static const Operation customLoginOperation(&LogIn<Backend::LoginWithCustomId>, Access::Anybody);
static const Operation deviceLoginOperation(&LogIn<Backend::LoginWithAndroidDeviceId>, Access::Anybody);

// The game asks once before its login. That token names the configuration's account, which no room lets in.
static std::string GetRoomToken(Call& call, const Backend::GetRoomToken& request) {
  if (request.ApplicationId != call.Documents.RoomApplication &&
      request.ApplicationId != call.Documents.ChatApplication) {
    throw Refusal(ErrorCode::NotFound, "There is no such application.");
  }
  return Ticket::Issue(call, Ticket::Purpose::Realtime);
}
static const Operation getRoomTokenOperation(&GetRoomToken, Access::AnyTicket);

// This is the time at which the call began, the same by which its ticket was checked.
static Engine::DateTime GetTime(Call& call, const Backend::GetTime&) {
  return call.Now;
}
static const Operation getTimeOperation(&GetTime, Access::AnyTicket);

// The chat signs its notices as "System", and players can be found by their ids too.
static bool IsTaken(Call& call, const std::string& name, const std::string& look) {
  // The player's own row is left out, so he can change "Anna" to "ANNA" although both have the key
  // "anna". The title isn't asked for, so a name is taken across both titles.
  return look == LookOf("System") ||
         call.Database.Find("SELECT id FROM accounts WHERE (name_key = $1 OR look = $2 OR id = $3) AND id <> $4",
                            Engine::ToLower(name), look, Engine::ToUpper(name), call.Player);
}

static std::string SetDisplayName(Call& call, const Backend::SetDisplayName& request) {
  const std::string name(Engine::Trim(request.DisplayName));
  const std::optional<std::string> look = LookOf(name);
  // The length is counted in UTF-16 units after trimming. A character that needs two of them
  // counts twice, so 12 such characters fit into 25 and 13 don't.
  if (name.empty() || !look || Engine::Utf16Length(name) > longestDisplayName) {
    throw Refusal(ErrorCode::InvalidRequest,
                  Engine::Format("A name has 1 to {0} letters, which all can be seen.", longestDisplayName));
  }
  // Must come before IsTaken: two players who ask for the same name at once would otherwise both
  // find it free.
  call.Database.Lock("names");
  if (IsTaken(call, name, *look)) {
    throw Refusal(ErrorCode::NameNotAvailable, "Another player has this name, or one that looks like it.");
  }
  // The three columns have to change together, as IsTaken searches by the key and the look, and
  // GetAccountInfo by the key.
  call.Database.Run("UPDATE accounts SET display_name = $1, name_key = $2, look = $3 WHERE id = $4", name,
                    Engine::ToLower(name), *look, call.Player);
  return name;
}
static const Operation setDisplayNameOperation(&SetDisplayName);

static Backend::PlayerProfile GetPlayerProfile(Call& call, const Backend::GetPlayerProfile&) {
  return AccountOf(call, call.Player);
}
static const Operation getPlayerProfileOperation(&GetPlayerProfile);

static Backend::PlayerProfile GetAccountInfo(Call& call, const Backend::GetAccountInfo& request) {
  // An id goes before a name. The name is trimmed and lowered just as SetDisplayName did it for
  // the key, or it wouldn't match.
  if (!request.PlayerId.empty()) return AccountOf(call, request.PlayerId);
  return ProfileIn(call.Database.Find("SELECT id, display_name FROM accounts WHERE name_key = $1",
                                      Engine::ToLower(Engine::Trim(request.DisplayName))));
}
static const Operation getAccountInfoOperation(&GetAccountInfo);

static Backend::Done RegisterPushDevice(Call& call, const Backend::RegisterPushDevice& request) {
  // The limit is in bytes. A new token replaces the old one, so an account has one at a time.
  if (request.Token.size() > longestPushToken) throw Refusal(ErrorCode::InvalidRequest, "The token is too long.");
  call.Database.Run("UPDATE accounts SET push_token = $1 WHERE id = $2", request.Token, call.Player);
  return {};
}
static const Operation registerPushDeviceOperation(&RegisterPushDevice);

// Analytics stay on the player's device: the server keeps none.
static Backend::Done WritePlayerEvent(Call&, const Backend::WritePlayerEvent& request) {
  CheckName(request.EventName, "The event's name");
  return {};
}
static const Operation writePlayerEventOperation(&WritePlayerEvent);

static Backend::Done AddFriend(Call& call, const Backend::AddFriend& request) {
  // Gives the id as it is stored and refuses an unknown player. Without it, a player's own id in
  // lower case would pass the next check.
  const std::string other = AccountOf(call, request.PlayerId).PlayerId;
  if (other == call.Player) throw Refusal(ErrorCode::InvalidRequest, "Nobody is his own friend.");
  // Two requests of one player at the same time would each count without the other's row, and
  // could pass the limit together.
  call.Database.Lock("friends " + call.Player);
  call.Database.Run("INSERT INTO friends VALUES ($1, $2) ON CONFLICT DO NOTHING", call.Player, other);
  // The new row is counted already, hence "more than": the 500th friend passes, the 501st makes
  // the count 501 and is undone by the refusal. Adding an old friend again inserts nothing, and
  // passes even with a full list.
  if (call.Database.Number("SELECT COUNT(*) FROM friends WHERE player = $1", call.Player) > mostFriends) {
    throw Refusal(ErrorCode::LimitExceeded, "The list of friends is full.");
  }
  return {};
}
static const Operation addFriendOperation(&AddFriend);

static std::vector<Backend::PlayerProfile> GetFriends(Call& call, const Backend::GetFriends&) {
  std::vector<Backend::PlayerProfile> friends;
  // Friendship goes one way: these are the players whom he has added, not those who have added
  // him.
  for (const Row& row : call.Database.Run(
           "SELECT id, display_name FROM friends JOIN accounts ON id = friend WHERE player = $1 ORDER BY id",
           call.Player)) {
    friends.push_back(ProfileIn(row));
  }
  return friends;
}
static const Operation getFriendsOperation(&GetFriends);

}  // namespace Server
