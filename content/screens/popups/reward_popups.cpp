/*
 * Builds the popups that present rewards, and the parts other popups borrow from them. The reward
 * popup and the popup of new unlocks share an unfolding frame, with content and confirm button in
 * separate groups. Rewards are shown through lists that get their cell template and rarity effects
 * here. A further function fills a frame with the common body of title, message, reward row, loot
 * text and buttons.
 */
#include "content/screens/popups/reward_popups.h"

#include "content/screens/popups/rarity_effects.h"
#include "content/theme/theme.h"
#include "engine/assets/catalogue.h"
#include "engine/ui/controls/scroll_view.h"
#include "game/ui/rewards/main_popup_container.h"
#include "game/ui/rewards/new_unlocked_popup.h"
#include "game/ui/rewards/reward_popup.h"
#include "game/ui/rewards/rewards_list.h"

namespace Game::Theme {

static std::shared_ptr<Engine::Template> RewardCell() {
  return Engine::Catalogue::Find<Engine::Template>("UI/DisplaySlot");
}

RewardsList& AddRewardsList(const Piece& cells) {
  auto& list = cells.Object().Add<RewardsList>();
  // The component sits on the outer piece, but the cells go into its content, which for a
  // scrolling list is the part that moves.
  list.RewardItemContainer = cells.Content();
  list.CellTemplate = RewardCell();
  // Only these four rarities get effects; a reward of another rarity has no entry in either map.
  for (const Rarity rarity : {Rarity::Uncommon, Rarity::Rare, Rarity::Epic, Rarity::Legendary}) {
    list.BgVfxByRarity[rarity] = RarityGlow(rarity);
    list.FgVfxByRarity[rarity] = RaritySparks(rarity);
  }
  return list;
}

// Answers the column for what it presents, above its button.
static Piece Unfolding(UnfoldingPopup& popup, const PopupFrame& frame) {
  popup.MainContainerTransform = frame;
  popup.OutsideButton = OnEscape(Piece(popup.Object()).TapAnywhere("OutsideButton"));
  // The tap area is added after the frame, so it is moved to the front of the children. There it
  // lies beneath the frame and catches only the taps beside it.
  popup.OutsideButton->Object().SetPlaceAmongChildren(0);

  const Piece content = frame.Column("Content").Spaced(Space::usual);
  popup.ContentCanvasGroup = content.Object().Add<Engine::CanvasGroup>();
  // The footer keeps its fixed height whatever the button inside it does, so the content above
  // does not jump when the button appears. The separate groups let content and button fade on
  // their own.
  const Piece confirm = frame.Area("Footer").Height(Measure::button).Area("Confirm").Cover();
  popup.ConfirmGroup = confirm.Object().Add<Engine::CanvasGroup>();
  popup.ConfirmButton = OnEnter(confirm.MainButton("ConfirmButton", "UI_Btn_OK"))
                            .Width(Measure::sidePanel)
                            .CentreOn(Engine::Anchor::centre);
  return content;
}

static const Engine::Template rewardsPopup(MenuAddresses::RewardsPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<RewardPopup>();
  const PopupFrame frame(popup, {}, Measure::widePopup);
  // Unfolding adds the content column and then the footer, so what is put in the returned column
  // later still stands above the button.
  const Piece content = Unfolding(popup, frame);
  popup.Title = frame.TitleText.Toned(Tone::Accent);
  popup.SubTitle = content.Message();
  popup.RewardsList = AddRewardsList(content.Row().Aligned(Engine::Anchor::centre).Padded(0, Space::usual).Grid(0));
  popup.LootText = content.Prose().Aligned(Engine::Anchor::centre);
});

static const Engine::Template newUnlockedPopup(MenuAddresses::NewUnlockedPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<NewUnlockedPopup>();
  popup.ShowHardCurrency = false;  // it reaches up to the bar
  const PopupFrame frame(popup, {}, Measure::widePopup);
  const Piece content = Unfolding(popup, frame);
  popup.TitleTxt = frame.TitleText.Toned(Tone::Accent);

  const Piece stage = content.Stage().Height(Measure::popupStage);
  popup.BuildingImage = stage.Picture().Cover(Space::gap);
  popup.NextButton = stage.RoundButton("NextButton", Symbol::Right).Pin(Engine::Anchor::right, {Space::usual, 0});
  popup.DescriptionTxt = content.Message();
  content.Caption("UI_Txt_NewToMake").Aligned(Engine::Anchor::centre);
  popup.SmallList = AddRewardsList(content.Row("SmallList").Aligned(Engine::Anchor::centre));
  // Two rows of cells with one gap between them fit this height; further rows have to be scrolled
  // to.
  popup.RewardList =
      AddRewardsList(content.GridList(0).Aligned(Engine::Anchor::top).Height(2 * Measure::cell + Space::gap));
});

// The children are added from top to bottom, with the loot text below the reward row. The result
// popups rely on finding the row among the frame's children and move that text.
MainPopupContainer& AddPopupContainer(const PopupFrame& frame) {
  auto& container = frame.Object().Add<MainPopupContainer>();
  container.titleTxt = frame.TitleText;
  container.descriptionTxt = frame.Message();
  container.rewardListScrollRect = WithScrollHints(frame.SidewaysList().Height(Measure::cell));
  container.CellTemplate = RewardCell();
  container.lootTxt = frame.Prose().Aligned(Engine::Anchor::centre);
  container.actionButton = OnEnter(frame.MainButton<ActionButton>("ActionButton", "UI_Btn_OK"));
  container.closeButton = frame.CloseButton();
  return container;
}

}  // namespace Game::Theme
