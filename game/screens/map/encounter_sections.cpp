/*
 * Works out the facts that panels about encounters share, such as the live event, the time left
 * and the level to show, and fills the smaller pieces those panels are built from. The pieces are
 * used again for other encounters, so each Show or Setup replaces or hides what was there. Most of
 * the work is done at once, but BossProgress has to wait for a leaderboard: it subscribes, asks,
 * and fills its bar when the answer for its own board arrives.
 */
#include "game/screens/map/encounter_sections.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/online/backend/records.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/data/cells/color_cell.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/weapons/weapon_class_data.h"
#include "game/data/tables/item_tables.h"
#include "game/network/live/live_event.h"
#include "game/network/live/net_live_content.h"
#include "game/network/net_manager.h"
#include "game/network/players/public_player_data.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/bars/progress_bar.h"
#include "game/ui/look/image_util.h"
#include "game/ui/rewards/reward_cells.h"
#include "game/ui/time/countdowns.h"

namespace Game {

std::shared_ptr<LiveEvent> LiveEventOf(const EncounterInstance& encounter) {
  const NetManager* net = FindNet();
  return net ? net->LiveContent.GetEventRelatedToEncounter(encounter) : nullptr;
}

double SecondsUntilEndOf(const LiveEvent& event) {
  const std::optional<Engine::DateTime> end = Engine::ParseDate(event.To);
  // An end that can't be read counts as over. One that passed 10 minutes ago gives max(0, -600) =
  // 0. The type is spelled out because 0 is an int and the seconds are a double.
  return end ? std::max<double>(0, Engine::TotalSeconds(*end - ServerClock::GetServerTime())) : 0;
}

// The level of a visit is the visitor's own, and only sets its price. He wants to know that of the base.
int ShownLevelOf(const EncounterInstance& encounter) {
  if (!encounter.IsOfType(EncounterType::playerBase)) return encounter.Level;
  // For a base the encounter's ID is the backend ID of its host, so the host is looked up by it
  // among the people in the profile. A host who isn't there, or whose level isn't a number, gives
  // 0, and the heading then hides the level.
  const auto host =
      Engine::FirstOrNone(Profile().People.Players, encounter.EncounterID(), &PublicPlayerData::BackendID);
  return host ? Engine::Parse<int>(host->ShownLevel()).value_or(0) : 0;
}

void PotentialLoots::Show(const ResourceList& resources) {
  Object().SetActive(!resources.empty());
  GameObjectExtentions::RemoveChildren(*List);
  // The quantity isn't passed on: each record gets 0 in its place.
  for (const auto& [resource, quantity] : resources) ShowRecord(AddRewardSlot(*LootItemPrefab, *List), *resource, 0);
}

void RecommendedClasses::Show(const EncounterInstance& encounter) {
  Object().SetActive(!encounter.CharacterClasses.empty());
  GameObjectExtentions::RemoveChildren(*List);
  for (const EClass weaponClass : encounter.CharacterClasses) {
    const WeaponClassData* record = FindByID(MetaData().Items.WeaponClassData, ToText(weaponClass));
    // A class without a record is skipped. The section's visibility was already decided by the
    // encounter's list, not by the icons that come of it.
    if (!record) continue;
    const Engine::GameObject& icon = Engine::Instantiate(*ClassIconPrefab, List.Get());
    ImageUtil::Show(icon.Get<Engine::Image>(), record->WhiteIcon());
  }
}

void BossProgress::Show(const EncounterInstance& encounter, std::string boardName) {
  constexpr int bestPlayers = 100;
  boardName_ = std::move(boardName);
  endScore_ = encounter.Data()->LiveEndScore();
  // Visibility goes by the board in the encounter's own record, even if the caller passes another
  // name to fetch. The score of at least 1 also keeps the division in OnLeaderboardFetched from
  // dividing by 0.
  const bool hasScore = !encounter.Data()->LeaderboardName().empty() && endScore_ >= 1;
  Object().SetActive(hasScore);
  ScoreTxt->SetText("");
  ScoreProgressBar->SetAmount(0);

  NetManager* net = FindNet();
  if (!net) return;
  // Before the check of hasScore, so that a late answer for the last encounter can't fill a piece
  // that now has no score, and so that a second Show doesn't subscribe twice.
  net->Leaderboards.OnLeaderboardFetched.Unsubscribe<&BossProgress::OnLeaderboardFetched>(*this);
  if (!hasScore) return;
  // Subscribed before the request, so that an answer can't come too early to be heard.
  net->Leaderboards.OnLeaderboardFetched.Subscribe<&BossProgress::OnLeaderboardFetched>(*this);
  net->Leaderboards.FetchLeaderboard(boardName_, 0, bestPlayers);
}

void BossProgress::OnLeaderboardFetched(const std::string& boardName,
                                        const std::vector<Engine::Backend::LeaderboardEntry>& entries) {
  // The event reports other boards too. Those are passed over, and the subscription stays until
  // the right one comes.
  if (boardName != boardName_) return;
  Net().Leaderboards.OnLeaderboardFetched.Unsubscribe<&BossProgress::OnLeaderboardFetched>(*this);
  int64_t score = 0;
  // The common score is the sum of the entries received. With 300 and 200 and an end score of
  // 1000, the text is "500 / 1000" and the bar goes to 0.5.
  for (const auto& entry : entries) score += entry.Value;
  ScoreTxt->SetText(Engine::Format("{0} / {1}", score, endScore_));
  ScoreProgressBar->duration = 2;
  ScoreProgressBar->SetAmount(static_cast<float>(score) / static_cast<float>(endScore_));
}

void EncounterHeading::Show(const EncounterInstance& encounter) const {
  TitleTxt->SetText(encounter.Name());
  const int level = ShownLevelOf(encounter);
  LevelContainer->SetActive(level > 0);
  LevelTxt->SetText(LocalizationManager::LocalizeWithVar("UI_Lvl_x", level));
  // The colour compares the encounter with the level of the player's HQ. EncounterPanel may
  // repaint the stripe afterwards.
  LevelTxt->Color = Stripe->Color = ToColor(encounter.GetDifficultyColor(PlayerFacts().HQLevel()));
}

static void ShowInPlaceOfLast(const Engine::Ref<Engine::Image>& image, const ResourcePath& picture) {
  // Cleared first, or an encounter that names no picture would keep showing that of the one
  // before.
  image->OverrideSprite = nullptr;
  if (!picture.stringValue.empty()) ImageUtil::Show(image, picture.stringValue);
}

void RegularEncounterUiContainer::Setup(const EncounterInstance& encounterInstance) {
  Heading.Show(encounterInstance);
  ShowInPlaceOfLast(RegionImage, encounterInstance.Data()->PanelBannerImage());
  ShowInPlaceOfLast(CharacterImage, encounterInstance.Data()->PanelEncounterImage());
  TxtDescription->SetText(encounterInstance.Description());
}

void BossEncounterUiContainer::Setup(const EncounterInstance& encounterInstance) {
  const EncounterData& record = *encounterInstance.Data();
  Heading.Show(encounterInstance);
  ShowInPlaceOfLast(BackImage, record.PanelBannerImage());
  ShowInPlaceOfLast(MiddleImage, record.PanelMiddleImage());
  ShowInPlaceOfLast(FrontImage, record.PanelEncounterImage());

  const auto event = LiveEventOf(encounterInstance);
  // Only a missing event hides the time; one that is over still shows, with 0 seconds.
  RemainingTime->Object().SetActive(event != nullptr);
  if (event) RemainingTime->Setup(SecondsUntilEndOf(*event), "");
  // The board to fetch is fixed, while Show still reads the end score and the visibility from the
  // encounter's record.
  Progress->Show(encounterInstance, EncounterBoardName);
}

}  // namespace Game
