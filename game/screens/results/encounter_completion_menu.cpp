/*
 * Tells the player how his last encounter went: stars and goals first, then, if there are any, the
 * items he looted and broke. OnPush fills everything and starts a chain in which the end of one
 * animation begins the next, until the button arrives. That button skips a running chain, leads to
 * the second screen or closes the menu, depending on animSkipped_ and curScreen_. After closing,
 * the encounter's marker on the map plays its completion.
 */
#include "game/screens/results/encounter_completion_menu.h"

#include "engine/scene/scene.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "engine/ui/ui_tweens.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/profile/map/encounter_stars.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/item_stacks.h"
#include "game/screens/results/ui_item_list.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/look/show_group.h"
#include "game/ui/menus/menu_stack.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {
namespace {

// Where stars and title go to make room for the lists.
constexpr float smallStarsScale = 0.5f, smallStarsY = 45, raisedTitleY = -85;
constexpr float heightOfList = 150;  // that the second screen does without

// Takes the options by value, so a preset used by several animations doesn't keep this callback.
Engine::TweenOptions Then(Engine::TweenOptions options, std::function<void()> next) {
  options.OnComplete = std::move(next);
  return options;
}

void PutAtHeight(Engine::RectTransform& rectangle, float anchoredY) {
  rectangle.SetAnchoredPosition({rectangle.AnchoredPosition().x, anchoredY});
}

}  // namespace

void EncounterCompletionMenu::OnCreated() {
  KeepVisibleBelow = false;
  BackgroundCloseIsEnable = false;
  // The resting height has to be read before AnimateButtonIn moves the button; later positions are
  // reckoned from it.
  buttonY_ = ButtonGroup->Rectangle().AnchoredPosition().y;
}

// These two events join the lists to the chain: loot, then broken items, then the button.
void EncounterCompletionMenu::RegisterBaseListeners() {
  LootedItems->AnimComplete.Subscribe<&EncounterCompletionMenu::AnimateBrokenList>(*this, WhileStacked);
  BrokenItems->AnimComplete.Subscribe<&EncounterCompletionMenu::AnimateButtonIn>(*this, WhileStacked);
}

void EncounterCompletionMenu::OnPush(const MenuArgument& param) {
  if (encounter_) return;  // it is telling of that one already
  encounter_ = Profile().Outing.LastEncounter;
  if (!encounter_) return Menus().Pop();

  FillLists();
  ShowGoals();
  Menu::OnPush(param);
  ShowEncounterOnMap();
  // Comes after ShowGoals, since the stars' fills decide which of them land with an effect.
  AnimateIn();
}

void EncounterCompletionMenu::FillLists() {
  Items looted;
  for (const auto& [itemID, quantity] : encounter_->LootedItems) {
    UsableItemData* record = MetaData().GetItemByID(itemID);
    // Items without a record and quantities of zero or less are left out, so a list of nothing
    // else counts as empty below.
    if (record && quantity > 0) looted.push_back(CreateDemand(record, quantity));
  }
  LootedItems->PopulateList(looted);
  BrokenItems->PopulateList(encounter_->BrokenItems);
  LootedItems->PrepForAnim();
  BrokenItems->PrepForAnim();
  Screen2->SetActive(false);
  // The second screen exists just for the lists. If one of them is empty, GoToSecondScreen makes
  // the panel smaller.
  numberOfScreen_ = looted.empty() && encounter_->BrokenItems.empty() ? 1 : 2;
  hasBothLists_ = !looted.empty() && !encounter_->BrokenItems.empty();
}

void EncounterCompletionMenu::ShowGoals() {
  struct Goal {
    const char* Key;
    bool IsThere, IsMet;
  };
  // The order has to match that of Stars, because the goals are given to their lines one after the
  // other.
  const Goal goals[starsOfAnEncounter] = {
      {"UI_EncounterStarGoalComplete_Ennemy", encounter_->HadEnemies, encounter_->EnnemyGoalCompletion},
      {"UI_EncounterStarGoalComplete_Harvestable", encounter_->HadHarvestables, encounter_->HarvestableGoalCompletion},
      {"UI_EncounterStarGoalComplete_SpecialLoot", encounter_->HadRarityLoot, encounter_->RarityLootGoalCompletion}};
  const bool isGiven = AlwaysEarnsAllStars(*encounter_);
  size_t offered = 0;
  for (auto star = Stars.begin(); const Goal& goal : goals) {
    // Where all stars are given, each goal counts as there and met, so three are offered and three
    // earned, even if the encounter had no enemies.
    const bool isThere = goal.IsThere || isGiven, isMet = goal.IsMet || isGiven;
    StarInfoListItem& line = *star++->Goal;
    line.SetStringID(goal.Key);
    line.IsCompleted(isMet);
    line.Object().SetActive(goal.IsThere);  // a star may be given, but what wasn't there wasn't done
    offered += isThere;
  }
  const size_t earned = isGiven ? offered : static_cast<size_t>(StarsEarned(*encounter_));
  ShowStars(earned, offered);
  Title->SetText(LocalizationManager::Localize(earned > 0 ? "UI_Txt_EncounterCompletion" : "UI_Txt_EncounterLeft"));
}

// One alone stands in the middle, two at its sides.
void EncounterCompletionMenu::ShowStars(size_t earned, size_t offered) {
  for (size_t place = 0, filled = 0; place < Stars.size(); ++place) {
    const bool isMiddle = place == Stars.size() / 2;
    // With three places, one star offered shows the middle, two show the sides, three show all,
    // and none shows nothing.
    const bool isShown = isMiddle ? offered % 2 == 1 : offered > 1;
    Stars[place].Whole->SetActive(isShown);
    // The count goes up just for shown places, so hidden ones use up no star: with one earned of
    // two offered, the left is filled and the right stays empty.
    Stars[place].Fill->SetFillAmount(isShown && filled++ < earned ? 1 : 0);
  }
}

// The map makes no markers for what is completed.
void EncounterCompletionMenu::ShowEncounterOnMap() const {
  if (!encounter_->IsCompleted()) return;
  // PlayCompletionSequence needs this marker once the menu has closed.
  if (auto* map = Engine::Scenes::FindFirst<WorldMapComponent>()) map->CreateEncounterComponent(encounter_);
  if (encounter_->UIPlacement) encounter_->UIPlacement->SetActive(MarkerOf(*encounter_) != nullptr);
}

// Sets the starting values before the first tween runs. The panel has no height at first and
// unfolds vertically, and the stars wait for its end.
void EncounterCompletionMenu::AnimateIn() {
  ShowGroup(*ButtonGroup, false);
  TitleGroup->Alpha = 0;
  for (const Star& star : Stars) {
    star.Whole->Transform.SetLocalScale({0, 0, 1});
    star.Goal->Group->Alpha = 0;
  }
  MainBackground->Transform.SetLocalScale({1, 0, 1});
  Engine::Tweens::Scale(*MainBackground, 1.f, Then(PopupOpen, [this] { AnimateStars(); }));
}

// Each keeps the player waiting a little longer than the one before.
void EncounterCompletionMenu::AnimateStars() {
  Engine::TweenOptions landing = StarScale;
  landing.Delay = 0.5f;
  for (size_t star = 0; star < Stars.size(); ++star) {
    Engine::Tweens::Scale(*Stars[star].Whole, 1.f, Then(landing, [this, star] { LandStar(star); }));
    // With three places the delays are 0.5, 0.75 and 1.25 seconds, and the title follows at 2.
    // Hidden places take their time as well.
    landing.Delay += 0.25f * static_cast<float>(star + 1);
  }
  Engine::UiTweens::Fade(*TitleGroup, 1, Then({.Seconds = 0.35f, .Delay = landing.Delay}, [this] { AnimateGoals(); }));
}

void EncounterCompletionMenu::LandStar(size_t star) const {
  // Only a filled star gets the effect and the sound.
  if (Stars[star].Fill->FillAmount() != 1) return;
  Engine::Instantiate(*StarVFXPrefab, &Stars[star].Fill->Object());
  PlayStarSound(star);
}

void EncounterCompletionMenu::AnimateGoals() {
  Engine::TweenOptions fade = StarDetailFade;
  fade.Delay = 0.5f;
  for (size_t line = 0; line < Stars.size(); ++line) {
    Engine::UiTweens::Fade(*Stars[line].Goal->Group, 1, fade);
    // The lines start at 0.5, 0.5 and 0.75 seconds, and the button comes at 1.25.
    fade.Delay += 0.25f * static_cast<float>(line);
  }
  // Bound to the menu itself, which is why KillAnimations lists this among its targets.
  Engine::Tweens::After(*this, fade.Delay, [this] { AnimateButtonIn(); });
}

// Moves stars and title up and then starts the lists. The goal lines vanish at once, and a tap on
// the button means skipping again until the new chain has ended.
void EncounterCompletionMenu::GoToSecondScreen() {
  KillAnimations();
  ++curScreen_;
  ShowGroup(*ButtonGroup, false);
  for (const Star& star : Stars) star.Goal->Group->Alpha = 0;
  Engine::Tweens::Scale(StarContainer->Object(), smallStarsScale, StarScaleDown);
  Engine::UiTweens::MoveY(*StarContainer, smallStarsY, StarMoveUp);
  Engine::UiTweens::MoveY(TitleGroup->Rectangle(), raisedTitleY, Then(TitleMoveUp, [this] { AnimateLootedList(); }));
  animSkipped_ = false;
  TapToSkipBlocker->SetActive(true);
  Screen2->SetActive(true);
  // With a single list the panel loses 150 of its height and the lists are placed 75 higher.
  if (hasBothLists_) return;
  auto &panel = Engine::RectTransform::Of(*MainBackground), &lists = Engine::RectTransform::Of(*Screen2);
  Engine::UiTweens::Resize(panel, panel.Size() - Engine::Vector2(0, heightOfList), StarMoveUp);
  PutAtHeight(lists, lists.AnchoredPosition().y + heightOfList / 2);
}

// An empty list is passed over at once, so the chain goes on without waiting for its AnimComplete.
void EncounterCompletionMenu::AnimateLootedList() {
  LootedItems->ItemCount() == 0 ? AnimateBrokenList() : LootedItems->AnimateIn();
}

void EncounterCompletionMenu::AnimateBrokenList() {
  BrokenItems->ItemCount() == 0 ? AnimateButtonIn() : BrokenItems->AnimateIn();
}

void EncounterCompletionMenu::AnimateButtonIn() {
  const Engine::TweenOptions arrival{.Seconds = 0.25f, .Ease = Engine::Ease::OutQuart};
  // Must come before the lines below: it puts the button in its resting place, from which they
  // take it again to let it rise 200 units and fade in.
  OfferButton();
  ButtonGroup->Alpha = 0;
  PutAtHeight(ButtonGroup->Rectangle(), buttonY_ - 200);
  Engine::UiTweens::Fade(*ButtonGroup, 1, arrival);
  Engine::UiTweens::MoveY(ButtonGroup->Rectangle(), buttonY_, arrival);
}

// Both the finished and the skipped chain end here. From now on a tap moves on instead of
// skipping.
void EncounterCompletionMenu::OfferButton() {
  animSkipped_ = true;
  TapToSkipBlocker->SetActive(false);
  ActionButton->ButtonLabel->SetText(
      LocalizationManager::Localize(curScreen_ < numberOfScreen_ ? "UI_Btn_Next" : "UI_Btn_Continue"));
  ShowGroup(*ButtonGroup, true);
  PutAtHeight(ButtonGroup->Rectangle(), buttonY_);
}

void EncounterCompletionMenu::OnActionButtonClick() {
  if (!animSkipped_) return SkipAnimations();
  if (curScreen_ < numberOfScreen_) return GoToSecondScreen();
  // encounter_ is still read after the pop, so popping must not clear it.
  Menus().Pop();
  PlayCompletionSequence();
}

// Tweens are stopped by their target, so an animation on a new target needs an entry here, or
// skipping and closing will miss it.
void EncounterCompletionMenu::KillAnimations() {
  for (const Engine::Referable* target : std::initializer_list<const Engine::Referable*>{
           this, MainBackground.Get(), TitleGroup.Get(), &TitleGroup->Rectangle(), ButtonGroup.Get(),
           &ButtonGroup->Rectangle(), StarContainer.Get(), &StarContainer->Object()}) {
    Engine::Tweens::Kill(*target);
  }
  for (const Star& star : Stars) {
    Engine::Tweens::Kill(*star.Whole);
    Engine::Tweens::Kill(*star.Goal->Group);
  }
  LootedItems->KillAnimation();
  BrokenItems->KillAnimation();
}

// Stops the tweens before it writes the values they were heading for, or they would overwrite
// these. A changed end value in an animation has to be changed here too, unless both use the same
// constant.
void EncounterCompletionMenu::SkipAnimations() {
  KillAnimations();
  OfferButton();
  if (curScreen_ == 1) {
    MainBackground->Transform.SetLocalScale({1, 1, 1});
    TitleGroup->Alpha = 1;
    for (const Star& star : Stars) {
      star.Whole->Transform.SetLocalScale({1, 1, 1});
      star.Goal->Group->Alpha = 1;
    }
  } else {
    StarContainer->Object().Transform.SetLocalScale(Engine::Vector3(smallStarsScale));
    PutAtHeight(*StarContainer, smallStarsY);
    PutAtHeight(TitleGroup->Rectangle(), raisedTitleY);
    LootedItems->GotoFinishedState();
    BrokenItems->GotoFinishedState();
  }
}

void EncounterCompletionMenu::PlayCompletionSequence() const {
  // The exchange stands last, so the flag is cleared just for a completed encounter. Once cleared,
  // it keeps a second call from moving the marker forward again.
  if (!encounter_ || !encounter_->IsCompleted() || !std::exchange(encounter_->IsCompleteSequenceReady, false)) return;
  EncounterComponent* marker = MarkerOf(*encounter_);
  if (!marker) return;
  Engine::Transform& place = marker->Object().Transform;
  place.SetPosition(place.Position() + place.Forward() * ForwardNodeOffset);
  marker->CompleteEncounterSequence();
}

void EncounterCompletionMenu::OnPop() {
  Menu::OnPop();
  // The callbacks of these tweens hold a pointer to the menu and would carry on the chain after it
  // has closed.
  KillAnimations();
}

}  // namespace Game
