/*
 * Lets the player choose a faction for a season and previews a bundle of the store. The faction
 * popup has two ways to its list: when pushed it takes the factions from the network's seasons,
 * otherwise OnStarted asks the backend and falls back on two fixed ones. fromSeason_ remembers the
 * way and later decides how the season is started. Both end in PopulateFactions, which makes one
 * list item per faction; its button closes the top menu and then reports back to the popup.
 */
#include "game/screens/seasons/season_popups.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/core/events/player_profile_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/quests/season_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/network/client/cloud_answers.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_seasons.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/operations/responses.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/screens/gacha/bundle_preview_items_container.h"
#include "game/screens/seasons/season_rules.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/remote_picture.h"
#include "game/ui/navigation/redirection_manager.h"

namespace Game {

void SeasonFactionListItem::OnStarted() {
  ConfirmButton->ButtonComponent()->Clicked.Subscribe<&SeasonFactionListItem::FactionSelectOnClick>(*this);
}

void SeasonFactionListItem::Setup(const FactionData& factionData, std::function<void()> factionSelectCallBack) {
  FactionSelectCallBack = std::move(factionSelectCallBack);
  ImageUtil::Show(FactionImg, factionData.SeasonSelectImage().stringValue);
  FactionNameTxt->SetText(factionData.Name());
  FactionNameTxt->Color = Seasons::ColorOf(factionData);
  FactionDescriptionTxt->SetText(factionData.Description());
}

void SeasonFactionListItem::FactionSelectOnClick() {
  // The pop comes before the callback, so that a menu opened by the callback would not be the one
  // that is removed.
  if (FindHub()) Menus().Pop();
  if (FactionSelectCallBack) FactionSelectCallBack();
}

void SeasonFactionPopup::OnPush(const MenuArgument& param) {
  // Has to be set before OnStarted runs, which would otherwise fetch the factions a second time.
  fromSeason_ = true;
  Menu::OnPush(param);
  if (const NetManager* net = FindNet()) PopulateFactions(net->Seasons.GetSeasonFactions());
}

void SeasonFactionPopup::UnregisterBaseListeners() {
  Menu::UnregisterBaseListeners();
  fetch_.End();
}

void SeasonFactionPopup::OnStarted() {
  if (fromSeason_) return;
  // Without a network there is nothing to ask, so the fixed factions are shown directly.
  FindNet() ? MoreAsync::FireAndForgetTask(FetchFactions()) : FailsafeFactions();
}

// The list gets filled whether the request succeeds or not: a failure of the backend and an error
// in reading its answer, such as no running season, both lead to FailsafeFactions. The wait is
// given the same fallback and ends after each of these outcomes.
Engine::Task<> SeasonFactionPopup::FetchFactions() {
  fetch_.Begin([this] { FailsafeFactions(); });
  try {
    ReadFactions((co_await Net().Connection.AskCloudFunction("getSeasonData", nullptr)).Result);
  } catch (const BackendFailure& failure) {
    Engine::Log::Error("SeasonFactionPopup error: {0}", failure.what());
    FailsafeFactions();
  } catch (const std::runtime_error& error) {
    Engine::Log::Error("SeasonFactionPopup result error: {0}", error.what());
    FailsafeFactions();
  }
  fetch_.End();
}

void SeasonFactionPopup::ReadFactions(const Engine::Json& result) {
  Engine::Log::Information("SeasonFactionPopup result: {0}", Engine::PrintJson(result));
  const auto document = CloudAnswers::DocumentUnderResponse(result);
  // An answer without a document counts as one without seasons, and so ends in the exception
  // below.
  auto seasons = document ? Engine::Serializer().Read<RemoteSeasons>(*document).Seasons : std::vector<SeasonData>();
  // Sorted by start so that the choice does not depend on the order of the answer: if seasons that
  // began on day 1 and day 5 both run on day 6, the one from day 1 is taken. Server time is used,
  // so the device's clock has no say.
  std::ranges::stable_sort(seasons, {}, &SeasonData::Start);
  const Engine::DateTime now = ServerClock::GetServerTime();
  const auto running = std::ranges::find_if(seasons, [now](const SeasonData& each) { return each.IsOngoing(now); });
  if (running == seasons.end()) throw std::runtime_error("No season is running.");
  Engine::Log::Information("SeasonFactionPopup currentSeasonEnd: {0} {1}", Engine::ToText(running->End()),
                           Engine::ToText(now));

  // Kept for the later choice, which sends it along with the request to start the season.
  seasonId_ = running->ID;
  std::vector<FactionData*> factions;
  for (const SeasonFactionData& faction : running->Factions) {
    Engine::Log::Information("SeasonFactionPopup faction: {0}", faction.ID);
    factions.push_back(MetaData().WorldMap.GetFaction(faction.ID));
  }
  PopulateFactions(factions);
}

void SeasonFactionPopup::FailsafeFactions() {
  seasonId_ = "fake_season";
  PopulateFactions({MetaData().WorldMap.GetFaction("forest"), MetaData().WorldMap.GetFaction("tundra")});
}

// Replaces the whole list, so the fallback can follow an earlier filling without doubling entries.
// The old ones are destroyed at once, because the loop ends only when the container has no
// children left. Factions without a record are null and get skipped.
void SeasonFactionPopup::PopulateFactions(const std::vector<FactionData*>& factions) {
  while (!factionListContainer->Children().empty()) Engine::DestroyNow(*factionListContainer->Children().back());
  for (const FactionData* faction : factions) {
    if (!faction) continue;
    Engine::GameObject& entry = Engine::Instantiate(*FactionTemplate, factionListContainer.Get());
    entry.Get<SeasonFactionListItem>()->Setup(*faction, [this] { OnFactionSelectSuccess(); });
  }
}

void SeasonFactionPopup::OnFactionSelectSuccess() {
  NetManager* net = FindNet();
  if (!net) return;
  // A popup pushed from the season leaves the start to the network's seasons. Otherwise the
  // request is made here with seasonId_, and its answer is merely logged; those callbacks hold
  // nothing of the popup, so they do not depend on its still being there.
  if (fromSeason_) return net->Seasons.StartSeason();
  net->Connection.StartCloudFunctionRequest(
      "startSeason", {{"Season", seasonId_}},
      [](const auto& answer) {
        Engine::Log::Information("OnStartSeasonSuccess result: {0}", Engine::PrintJson(answer.Result));
      },
      [](const auto& error) { Engine::Log::Error("OnStartSeasonError error: {0}", error.Report()); });
}

Engine::Task<> SeasonFactionPopup::TrySelectFaction(FactionData* faction) {
  const ServerResponse response =
      co_await Profile().Identity.SetFactionTask(Profile().CancellationToken(), faction, seasonId_);
  // If the faction could not be set, nobody is told of a change and the player stays where he is.
  // On success the event is raised before the redirection, so its listeners know the new faction
  // first.
  if (response.Status != ResponseStatus::Success) co_return;
  Event::PlayerProfileEventDispatcher::RaisePlayerFactionChanged(faction);
  if (fromSeason_) RedirectionManager::Goto("SeasonProgressMenu");
}

void SeasonBundleInfoPopup::OnPush(const MenuArgument& param) {
  Popup::OnPush(param);
  const auto* offer = param.As<std::shared_ptr<StoreData>>();
  // A missing parameter and an empty pointer are treated alike: the popup stays open, without
  // picture or preview.
  if (!offer || !*offer) return;
  FrontImg->Show((*offer)->Image().stringValue, {.IsLocalized = false});
  BundlePreview->Init("UI_Btn_OK");
  // Follows Init, which prepares the preview with the button's label; the button itself stays
  // hidden here.
  BundlePreview->SetData(*offer, /*showButton=*/false);
}

}  // namespace Game
