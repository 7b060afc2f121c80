/*
 * Fills two popups about a building that stands: one for its recipes, stats and next level, one
 * for the headquarters and its quests. Both OnPush methods let Introduce write the common head and
 * stop early if it finds no building. Blocks that are to appear in turn are first hidden and then
 * handed to RevealBlock with the popup's AnimatorManager. The quest rows take their state from the
 * quest manager and can do without it.
 */
#include "game/screens/buildings/building_info_popups.h"

#include "engine/ui/controls/scroll_view.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/quests/quest_data.h"
#include "game/data/tables/quest_tables.h"
#include "game/presentation/animation/animator_manager.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_resources.h"
#include "game/quests/quest_manager.h"
#include "game/screens/buildings/building_preview.h"
#include "game/screens/buildings/building_recipes.h"
#include "game/screens/buildings/building_stats.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/navigation/screen_params.h"

namespace Game {

// How much of what the building stores the player has, wherever that lies.
static std::string StoredWith(const HomebaseItemData& building) {
  std::string lines;
  for (const auto& [currency, capacity] : building.ResourceCapacity()) {
    // The building's own capacity merely decides whether a currency is listed; the numbers in the
    // line are the player's. Every line begins with a break, so the result can be hung on a
    // description, and is empty if nothing is stored.
    if (capacity <= 0) continue;
    lines += "\n" + LocalizationManager::LocalizeWithVar("UI_Txt_InStore", currency->Name(),
                                                         Profile().Resources.GetCurrencyAmountBySubCategory(currency),
                                                         PlayerFacts().GetStorageCapacity(currency));
  }
  return lines;
}

// Answers the building, or none when the popup was opened without one.
static const HomebaseItemInstance* Introduce(const MenuArgument& param, GenericPopup& popup, Engine::TextLabel& level) {
  const auto* wanted = param.As<BuildingInfoParams>();
  // Covers an argument of another type as well as one without an instance.
  if (!wanted || !wanted->BuildingInstance) return nullptr;
  const HomebaseItemData& data = *wanted->BuildingInstance->Data();
  popup.TitleContainer->SetActive(true);
  popup.titleTxt->SetText(data.Name());
  // The overview is preferred, and the description steps in when it is empty.
  popup.descriptionTxt->SetText((data.Overview().empty() ? data.Description() : data.Overview()) + StoredWith(data));
  level.SetText(LocalizationManager::LocalizeWithVar("UI_Lvl_x", wanted->BuildingInstance->Level()));
  // The pointer doesn't own the building. Both callers use it within their OnPush, while the
  // argument still holds the instance.
  return wanted->BuildingInstance.get();
}

void BuildingInfoPopup::OnPush(const MenuArgument& param) {
  GenericPopup::OnPush(param);
  const HomebaseItemInstance* building = Introduce(param, *this, *BuildingLvl);
  if (!building) return;
  ShowBuildingPreview(*building->Data());
  RecipeHeader->SetText(LocalizationManager::Localize("UI_Txt_AvailRecipes"));

  auto* sequencer = Object().Get<AnimatorManager>();
  // Everything up to the present level counts: at level 3, the levels 1 to 3 pass and 4 doesn't.
  const auto isReached = [&](int level) { return level <= building->Data()->Level(); };
  // A workbench lists the tools of its levels instead of products, and has no stats to show.
  if (IsCategory(CategoryRoles().Workbench(), building->SubCategory())) {
    BuildingRecipes->Setup(ToolsOfLevels(isReached), sequencer);
    ShowPart(BuildingStats, false);
  } else {
    BuildingRecipes->Setup(ProductsOfLevels(*building, isReached), sequencer);
    BuildingStats->Setup(*building, sequencer, /*isUpgrade=*/false);
  }
  // The spacers fill the popup when there are neither recipes nor stats nor a next level to fill
  // it.
  const bool hasNothingElse = !BuildingRecipes->HasData() && !BuildingStats->HasData() && !building->NextData();
  for (const auto& spacer : HeaderSpacers) ShowPart(spacer, hasNothingElse);
  ShowPart(WarningContainer, false);
  // At the highest level the note stays hidden. This return also keeps ShowNextLevelNote from
  // reading a next level that isn't there.
  if (!building->NextData()) return;
  ShowNextLevelNote(*building);
  RevealBlock(*WarningContainer, sequencer);
}

void BuildingInfoPopup::ShowNextLevelNote(const HomebaseItemInstance& building) {
  const int needed = building.NextData()->HQLevel();
  const bool isAllowed = PlayerFacts().HQLevel() >= needed;
  // Level 0 stands for a ruin, except for the well. It only changes the refusal: a ruin that needs
  // headquarters 5 when the player has 4 gets the text about unlocking, a building at level 1 the
  // one about upgrading.
  const bool isRuin = building.Data()->Level() == 0 && !IsCategory(CategoryRoles().Well(), building.SubCategory());
  const char* refusal = isRuin ? "UI_GrimoireLevelNotReachedToUnlock" : "UI_GrimoireLevelNotReachedToUpgrade";
  InfoText->SetText(LocalizationManager::LocalizeWithVar(isAllowed ? "UI_GrimoireLevelReached" : refusal, needed));
  InfoIco->Sprite = isAllowed ? InfoIcoGood : InfoIcoBad;
  InfoIco->Color = InfoText->Color = isAllowed ? GoodColor : BadColor;
}

void BuildingInfoPopup::OnPop() {
  ClearBuildingPreview();
  GenericPopup::OnPop();
}

void GrimoireInfoQuestListItem::SetData(const QuestData& quest) {
  const QuestManager* quests = FindQuests();
  const bool isCompleted = quests && quests->IsQuestCompleted(quest.ID());
  const auto instance = quests ? quests->GetQuest(quest.ID()) : nullptr;
  const auto objective = instance ? instance->Objective() : nullptr;
  // True only if quest, instance and objective were all found, so the lines below may use them
  // wherever this holds.
  const bool counts = objective && objective->HasProgress();

  ObjectiveTxt->SetText(quest.TitleLocalized() + (counts ? "(" + objective->ProgressText() + ")" : ""));
  ObjectiveTxt->Color = isCompleted ? CompleteColor : NormalColor;
  // A quest that is ready to claim has no more need of the bar, though its progress stays in the
  // text.
  ShowPart(progressBar, counts && !instance->IsReadyToClaim());
  if (counts) progressBar->SetAmount(objective->Progress());
  // Made transparent instead of switched off, so the bullet keeps its place in the row.
  BulletPoint->Color.a = isCompleted ? 0 : 1;
  ShowPart(readyTag, isCompleted);
}

void GrimoireBuildingInfoPopup::OnPush(const MenuArgument& param) {
  constexpr size_t rowsInView = 4;
  GenericPopup::OnPush(param);
  PlayUISound("GrimoireRoomPopup");
  const HomebaseItemInstance* headquarters = Introduce(param, *this, *BuildingLvl);
  if (!headquarters) return;
  ImageUtil::Show(icon, headquarters->Data()->Image());
  actionButton->ButtonLabel->SetText(LocalizationManager::Localize("UI_btn_yes"));

  const std::vector<QuestData*> quests = MetaData().Quests.GetGrimoireQuestData(headquarters->Level());
  // The count comes first, since the loop below fetches the cells by index and needs them to
  // exist.
  QuestList->SetTotalCount(static_cast<int>(quests.size()));
  for (int index = 0; const QuestData* quest : quests) {
    QuestList->GetItemByDataIndex(index++)->Get<GrimoireInfoQuestListItem>()->SetData(*quest);
  }
  // Four quests fit and stand still; a fifth makes the list scroll.
  QuestList->Object().GetBelow<Engine::ScrollView>()->ScrollsVertically = quests.size() > rowsInView;
  ShowPart(QuestList, false);
  // Without quests the list stays hidden, and no empty block is revealed.
  if (!quests.empty()) RevealBlock(QuestList->Object(), Object().Get<AnimatorManager>());
}

}  // namespace Game
