/*
 * Creates, shows and removes the icons over things that the main character can use.
 * UpdateClosestIcon finds the nearest target, has AddingIcon load an icon if it has none, and
 * otherwise decides whether that icon shows. DisplayIcon serves a tapped target and can hold this
 * choice back through usingDisplayIcon_ until StopDisplay clears it. Targets may vanish during a
 * co_await, so they are held by Ref and tested again afterwards.
 */
#include "game/characters/player/interaction_icons.h"

#include <algorithm>

#include "engine/async/waits.h"
#include "engine/scene/scene.h"
#include "game/characters/player/player_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/async/more_async.h"
#include "game/levels/interaction/interact_icon_component.h"
#include "game/levels/loot/chest_component.h"
#include "game/loading/asset_loader.h"

namespace Game {

static InteractIconComponent* IconOf(const TargetableComponent& target) {
  return target.Icon ? target.Icon->Get<InteractIconComponent>() : nullptr;
}

// It can still be opened, to leave something there.
static bool IsEmptied(const TargetableComponent& target) {
  const auto* chest = target.Object().Get<ChestComponent>();
  return chest && chest->WasChestOpened() && chest->IsEmpty();
}

void InteractionIcons::UpdateClosestIcon() {
  using enum TargetClass;
  constexpr TargetClass withIcon =
      Wood | Stone | Iron | Chest | Trade | ShovelSpot | RopeSpot | Interactable | CampFire | NoInteractable | Lootable;
  const TargetableManagerComponent* registry = player_.IsMainCharacter() ? player_.TargetableManager() : nullptr;
  if (!registry) return;
  auto* target = dynamic_cast<TargetableComponent*>(registry->GetClosestTargetOfClasses(player_.Position(), withIcon));
  if (!target) return;
  if (!target->HasInteractIcon) return MoreAsync::FireAndForgetTask(AddingIcon(target, /*shouldBeVisible=*/false));
  if (usingDisplayIcon_) return;

  HideAllIconExceptOne(*target, /*activeItself=*/false);
  InteractIconComponent* icon = IconOf(*target);
  if (!icon) return;
  icon->CalculationForNoAccess();
  // With a range of 4, a missing tool is told of at a distance of 3 but not at 5. A usable target
  // shows its icon without regard to this range.
  const bool warns = icon->ShowsNoAccess() && distance(player_.Position(), target->Position()) < rangeIcon;
  const bool isUsable = player_.CurrentInteractTarget() || player_.CurrentConsumableTarget();
  target->Icon->SetActive((warns || isUsable) && !IsEmptied(*target));
}

Engine::Task<> InteractionIcons::AddingIcon(Engine::Ref<TargetableComponent> target, bool shouldBeVisible) {
  if (!player_.IsMainCharacter() || std::ranges::count(allIcons_, target) > 0) co_return;
  // Set before the load is awaited, or UpdateClosestIcon would ask for the same icon again in the
  // meantime.
  target->HasInteractIcon = true;
  std::erase(allIcons_, nullptr);
  allIcons_.push_back(target);
  target->OnDeath.Subscribe<&InteractionIcons::RemoveIcon>(*this);

  const auto iconTemplate = co_await AssetLoader::GetAsync<Engine::Template>("UI_Icon");
  // If the target died during the load, RemoveIcon has already had its turn and wouldn't come back
  // for an icon made now.
  if (!iconTemplate || !target || target->IsDead()) co_return;
  target->Icon = Engine::Instantiate(*iconTemplate, &target->Object());
  target->Icon->SetActive(shouldBeVisible);
  target->Icon->Transform.SetLocalPosition(target->IconPosition);
  if (InteractIconComponent* icon = IconOf(*target)) icon->Init(player_, *target);
}

void InteractionIcons::RemoveIcon(TargetableComponent& target) {
  target.OnDeath.Unsubscribe<&InteractionIcons::RemoveIcon>(*this);
  if (std::erase(allIcons_, &target) > 0 && target.Icon) Engine::DestroyNow(*target.Icon);
}

void InteractionIcons::HideAllIconExceptOne(const TargetableComponent& target, bool activeItself) {
  for (const auto& other : allIcons_) {
    // Entries whose target is gone stay in the list as null until AddingIcon next erases them, and
    // a target still waiting for its load has no icon yet.
    if (other && other != &target && other->Icon) other->Icon->SetActive(false);
  }
  if (activeItself && target.Icon) target.Icon->SetActive(true);
}

Engine::Task<> InteractionIcons::DisplayIcon(Engine::Ref<TargetableComponent> target) {
  if (InteractIconComponent* icon = IconOf(*target)) {
    icon->CalculationForNoAccess();
    if (target->Icon->IsActiveSelf()) {
      alreadyDisplay_ = true;
    } else {
      HideAllIconExceptOne(*target, /*activeItself=*/true);
    }
  } else {
    co_await AddingIcon(target, /*shouldBeVisible=*/true);
    if (!target) co_return;
  }
  DisplaySpeechBubble(*target);

  usingDisplayIcon_ = !alreadyDisplay_;
  if (usingDisplayIcon_) co_await StopDisplay(target);
}

Engine::Task<> InteractionIcons::StopDisplay(Engine::Ref<TargetableComponent> target) {
  // Each timer keeps its own number. If a second one starts while the first waits, the first wakes
  // with 1 against a count of 2 and leaves the icon alone, so the display lasts until the second
  // runs out.
  const int number = ++timedDisplays_;
  co_await Engine::Seconds(TimeDisplayIcon);
  if (number != timedDisplays_) co_return;
  alreadyDisplay_ = usingDisplayIcon_ = false;
  if (target && target->Icon) target->Icon->SetActive(false);
}

void InteractionIcons::DisplaySpeechBubble(const TargetableComponent& target) {
  // The icon can be missing even after AddingIcon was awaited: its template wasn't found, or an
  // earlier call is still loading it.
  if (InteractIconComponent* icon = IconOf(target)) icon->DisplaySpeechBubble();
}

bool InteractionIcons::ShowNoAccessTo(const Engine::GameObject& object) {
  const auto* target = object.Get<TargetableComponent>();
  const InteractIconComponent* icon = target ? IconOf(*target) : nullptr;
  return icon && icon->ShowsNoAccess();
}

}  // namespace Game
