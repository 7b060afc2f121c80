/*
 * Equips one consumable at a time for a character, runs its use and decides what he holds
 * afterwards. EquipConsumable wraps an item in the component for its kind, and UseConsumable
 * starts that component and the animation. OnFrame then drives the timer and the component until
 * OnEndConsume leads to EndOfConsume, which spends the unit and equips the next item. While
 * isUsing_ is set, equipping and unequipping are refused, so the component stays the same for the
 * whole use. The player's variant also follows the choices in his profile and the items that he
 * finds.
 */
#include "game/weapons/consumables/character_consumable_manager_component.h"

#include "engine/scene/frame_loop.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/async/more_async.h"
#include "game/core/events/weapon_manager_event_dispatcher.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_stock.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "game/weapons/consumables/beartrap_consumable.h"
#include "game/weapons/consumables/healthpack_consumable.h"
#include "game/weapons/consumables/molotov_consumable.h"
#include "game/weapons/consumables/rope_consumable.h"
#include "game/weapons/consumables/shovel_consumable.h"
#include "game/weapons/consumables/torch_consumable.h"

namespace Game {

void CharacterConsumableManagerComponent::OnCreated() {
  character_ = Object().Get<Game::CharacterComponent>();
  if (auto* view = Object().Get<Engine::NetworkView>()) ReceiveRemoteCalls(*view);
}

CharacterComponent* CharacterConsumableManagerComponent::CharacterComponent() const {
  return character_.Get();
}

// May be called again: until the backpack and its inventory exist it returns without setting
// isInitialized_, and a later call makes another attempt.
void CharacterConsumableManagerComponent::Initialize() {
  if (isInitialized_ || !character_->Backpack) return;
  consumableInventory_ = character_->Backpack->GetConsumablesInventory();
  if (!consumableInventory_) return;
  character_->CurrentConsumableTargetChangedEvent
      .Subscribe<&CharacterConsumableManagerComponent::Character_CurrentConsumableTargetChangedEvent>(*this);
  // Runs before isInitialized_ is set, so onConsumableEquipped reports this first item as not
  // usable yet.
  EquipFirstAvailableConsumable();
  isInitialized_ = true;
}

void PlayerConsumableManager::Initialize() {
  // Read before the base call, which may set the flag; afterwards a first initialization would
  // look like a repeated one and nothing below would be subscribed.
  const bool wasInitialized = IsInitialized();
  CharacterConsumableManagerComponent::Initialize();
  if (wasInitialized || !CharacterComponent()->IsMainCharacter() || !FindProfile()) return;
  using Chosen = std::shared_ptr<IConsumableItem>;
  const auto itemOf = [](const Chosen& chosen) { return std::dynamic_pointer_cast<ConsumableInstance>(chosen); };
  Profile().Equipment.onEquipComsumable.Subscribe(*this, [=, this](Chosen chosen) {
    // A choice of his own ends the wait for the kind that he used up, so finding that kind later
    // doesn't replace it.
    usedUp_ = nullptr;
    EquipConsumable(itemOf(chosen));
  });
  Profile().Equipment.onUnequipConsumable.Subscribe(*this,
                                                    [=, this](Chosen chosen) { UnequipConsumable(itemOf(chosen)); });
  const auto carried = CharacterComponent()->Backpack->GetConsumablesInventory();
  if (carried) carried->onItemInsert.Subscribe<&PlayerConsumableManager::OnItemFound>(*this);
  Profile().Stock.onBackpackDropItem.Subscribe(*this, [this](Item dropped) { UnequipConsumable(std::move(dropped)); });
}

// New ones take the place of those that he has used up, which may be empty or filled by whatever else he had.
void PlayerConsumableManager::OnItemFound(Item item, std::shared_ptr<InventoryBase>) {
  // With something in hand, a found item is taken up only if it is of the kind that ran out. With
  // nothing in hand, whatever is found is tried.
  if (CurrentConsumable() && (!usedUp_ || item->SubCategory() != usedUp_)) return;
  usedUp_ = nullptr;
  EquipConsumable(std::move(item));
}

static std::shared_ptr<ConsumableComponent> CreateConsumable(const ConsumableInstance& item) {
  // Both are required because UpdateConsumableStats reads them unchecked after the equipping. A
  // kind without a class below gives null as well, and the item can't be equipped.
  if (!item.WeaponData() || !item.ConsumableStats()) return nullptr;
  const CategoryDefinitionData& roles = CategoryRoles();
  const CategoryData* kind = item.SubCategory();
  if (IsCategory(roles.HealthPack(), kind)) return std::make_shared<HealthpackConsumable>();
  if (IsCategory(roles.Molotov(), kind)) return std::make_shared<MolotovConsumable>();
  if (IsCategory(roles.BearTrap(), kind)) return std::make_shared<BeartrapConsumable>();
  if (IsCategory(roles.Shovel(), kind)) return std::make_shared<ShovelConsumable>();
  if (IsCategory(roles.Torch(), kind)) return std::make_shared<TorchConsumable>();
  if (IsCategory(roles.Rope(), kind)) return std::make_shared<RopeConsumable>();
  return nullptr;
}

// The old consumable goes first, so an item for which no component can be made leaves nothing
// equipped. The listeners are told once the component, its stats and the inventory are all up to
// date.
bool CharacterConsumableManagerComponent::EquipConsumable(Item item) {
  if (isUsing_ || !consumableInventory_) return false;
  UnequipConsumable();
  // An ordinary equip forgets what was laid aside; EquipForOneUse sets it again afterwards. The
  // item is held by the parameter, so callers may pass laidAside_ itself.
  laidAside_ = nullptr;
  const Consumable consumable = std::dynamic_pointer_cast<ConsumableInstance>(item);
  currentConsumable_ = consumable ? CreateConsumable(*consumable) : nullptr;
  if (!currentConsumable_) return false;

  currentConsumable_->ConsumableInstance = consumable;
  currentConsumable_->OnEndConsume.Subscribe<&CharacterConsumableManagerComponent::EndOfConsume>(*this);
  // Remembered for HasLostItem: an item that wasn't in the inventory when equipped can't be missed
  // from it later.
  isItemFromBackpack_ = consumableInventory_->HasItem(item.get());
  UpdateConsumableStats();
  consumableInventory_->Equip(item);
  onConsumableEquipped.Raise(consumable, CanUseConsumable());
  // The owner alone tells the others, and they get just the item's ID.
  if (character_->IsShared() && character_->IsMine()) {
    character_->View()->Withdraw<&CharacterConsumableManagerComponent::OnEquipCall>();  // each use equips anew
    character_->View()->Call<&CharacterConsumableManagerComponent::OnEquipCall>(Engine::CallTarget::OthersBuffered,
                                                                                item->ID());
  }
  return true;
}

// Equips the item and remembers the one before, which EquipAfterUse brings back. If it is already
// in hand, nothing is laid aside.
bool CharacterConsumableManagerComponent::EquipForOneUse(Item item) {
  const Consumable before = ConsumableItem();
  if (before == item) return true;
  if (!EquipConsumable(std::move(item))) return false;
  laidAside_ = before;
  return true;
}

void CharacterConsumableManagerComponent::UpdateConsumableStats() {
  const Consumable item = ConsumableItem();
  timerMax = item->WeaponData()->TimerAnim();
  timerRevive = item->WeaponData()->TimeRevive();
  rangeSq_ = item->ConsumableStats()->RangeSq();
}

bool CharacterConsumableManagerComponent::EquipFirstAvailableConsumable() {
  if (!consumableInventory_) return false;
  // What the inventory already marks as equipped goes before everything else, so a choice made
  // during a use is honoured when the use is over.
  Items candidates = consumableInventory_->GetAllEquippedItems();
  if (candidates.empty()) candidates = consumableInventory_->GetAllItems();
  if (candidates.empty() || !consumableInventory_->Equip(candidates.front())) return false;
  EquipConsumable(candidates.front());
  return true;
}

bool CharacterConsumableManagerComponent::UnequipConsumable() {
  return UnequipConsumable(ConsumableItem());
}

// An item other than the current one is unequipped in the inventory while the current component
// stays. Refused during a use or with nothing in hand.
bool CharacterConsumableManagerComponent::UnequipConsumable(Item item) {
  const Consumable consumable = std::dynamic_pointer_cast<ConsumableInstance>(item);
  if (!consumable || !currentConsumable_ || isUsing_) return false;
  consumableInventory_->Unequip(item);
  if (consumable == ConsumableItem()) currentConsumable_.reset();
  onConsumableUnequipped.Raise(consumable, true);
  return true;
}

// It was put into a chest, destroyed, or lost with the character's life.
bool CharacterConsumableManagerComponent::HasLostItem() const {
  return isItemFromBackpack_ && character_->IsMine() && !consumableInventory_->HasItem(ConsumableItem().get());
}

// A consumable that helps allies looks for the one in greatest need, the others for the closest
// target, which counts only if it is within range.
ITargetable* CharacterConsumableManagerComponent::GetConsumableTarget() const {
  const TargetableManagerComponent* registry = character_->TargetableManager();
  if (!registry || !currentConsumable_ || currentConsumable_->targetClass == TargetClass::None) return nullptr;
  if (HelpsFriends()) return FriendInNeed(*registry);
  ITargetable* closest = registry->GetClosestTargetOfClasses(character_->Position(), currentConsumable_->targetClass);
  return closest && IsCloseEnough(*closest) ? closest : nullptr;
}

bool CharacterConsumableManagerComponent::HelpsFriends() const {
  return (currentConsumable_->targetClass & TargetClass::Ally) != TargetClass::None;
}

// The fallen first, then whoever has the smallest share of his health. None when that is the user himself, or when
// nobody lacks anything: a friend without need would be in his way when he wants to gather.
ITargetable* CharacterConsumableManagerComponent::FriendInNeed(const TargetableManagerComponent& registry) const {
  const HealthComponent* own = character_->Health();
  ITargetable* neediest = nullptr;
  // Needs compare by health share first and by distance second, and the user starts as the one to
  // beat, at distance 0. If he has 0.6, friends with 0.4 at 3 and at 2 units both beat him and the
  // nearer one wins, while a friend with 0.6 loses the tie. The -1 of a fallen friend puts him
  // before all the living.
  std::pair least{own ? own->HealthRatio() : 1, 0.f};
  for (ITargetable* each : registry.GetTargetsOfClassesEvenDead(currentConsumable_->targetClass)) {
    const HealthComponent* health = each->Health();
    if (&each->Object() == &Object() || !health || health->AtMax() || !IsCloseEnough(*each)) continue;
    const std::pair need{health->Alive() ? health->HealthRatio() : -1,
                         glm::distance(each->Position(), character_->Position())};
    if (need >= least) continue;
    neediest = each;
    least = need;
  }
  return neediest;
}

bool CharacterConsumableManagerComponent::IsCloseEnough(const ITargetable& target) const {
  const Engine::Vector3 way = target.Position() - character_->Position();
  // Compares squares, which spares the root: a way of 3 units passes if rangeSq_ is 9 or more.
  return glm::dot(way, way) <= rangeSq_;
}

// Until the character looks again, it still names the target of the consumable before.
ITargetable* CharacterConsumableManagerComponent::CurrentTarget() const {
  const bool fits = currentTarget_ && currentConsumable_ && currentTarget_->IsAnyOf(currentConsumable_->targetClass);
  return fits ? currentTarget_.Get() : nullptr;
}

void CharacterConsumableManagerComponent::Character_CurrentConsumableTargetChangedEvent(Game::CharacterComponent&,
                                                                                        ITargetable* target) {
  currentTarget_ = target;
  // Losing the target is stored as well, but only a new one is announced.
  if (target) onTargetReady.Raise();
}

void CharacterConsumableManagerComponent::ChangeTargetClassesAfterConsume(TargetableComponent& target,
                                                                          TargetClass classes) {
  target.DeleteTarget(classes);
}

bool CharacterConsumableManagerComponent::CanUseConsumable() {
  if (!isInitialized_ || !currentConsumable_ || isUsing_ || character_->IsDead() || HasLostItem()) return false;
  // The temporary copy keeps the component alive through the call, even if a listener equips
  // something else meanwhile.
  return std::shared_ptr(currentConsumable_)->CanBeUsed(*this);
}

// isUsing_ is set before anything is started, so that whatever reacts to the start finds equipping
// closed. The local pointer is needed for the event at the end, since a use that ends at once has
// already replaced the current component.
bool CharacterConsumableManagerComponent::UseConsumable() {
  if (!CanUseConsumable() || !character_->CharacterAnimator()) return false;
  const std::shared_ptr<ConsumableComponent> used = currentConsumable_;
  isUsing_ = true;
  BeginAnimation();
  TellUse();
  MoreAsync::FireAndForgetTask(used->StartConsume(*this));
  WeaponManagerEventDispatcher::RaiseUseConsumable(character_.Get(), used.get());
  return true;
}

void CharacterConsumableManagerComponent::UseBandage() {
  // Asked during an attack, the wish is kept and OnFrame tries again each frame until the attack
  // is over.
  wantsBandage_ = character_->IsAttacking();
  if (wantsBandage_) return;  // the blow has to end first
  const Item bandages = character_->Backpack ? character_->Backpack->FindHealthPack() : nullptr;
  if (!bandages || !EquipForOneUse(bandages)) return;
  character_->UseConsumable();
  // If the use didn't start, the item from before is taken up again. Had it started and ended at
  // once, EndOfConsume would already have dealt with laidAside_.
  if (!isUsing_ && laidAside_) EquipConsumable(laidAside_);  // there was nobody to help
}

void CharacterConsumableManagerComponent::BeginAnimation() {
  using Opening = ConsumableComponent::Opening;
  const Opening opening = currentConsumable_->opening;
  if (CurrentTarget()) character_->FaceCharacterToward(CurrentTarget()->Position() - character_->Position());
  if (opening == Opening::NoAnimation) return;
  character_->CharacterAnimator()->ToStartConsume(currentConsumable_->ID);
  // Setting useTime_ is what starts RunUseTimer; for the other openings it stays empty and the
  // timer does nothing.
  if (opening == Opening::TimedAnimation) useTime_ = 0;
}

void CharacterConsumableManagerComponent::OnFrame() {
  if (!isInitialized_) return;
  CatchUpWithOwner();
  if (wantsBandage_) UseBandage();
  // A copy, because cancelling or updating may end the use and replace currentConsumable_ while
  // the old component is still running.
  const std::shared_ptr<ConsumableComponent> consumable = currentConsumable_;
  if (!consumable) return;
  if (isUsing_) {
    if (character_->IsDead()) return consumable->Cancel();  // the clip that it waits for will never end
    RunUseTimer();
    if (consumable->IsConsuming()) consumable->OnUpdate(Engine::Time::Delta());
  } else if (HasLostItem()) {
    UnequipConsumable();
  } else if (consumable->ConsumableInstance->IsEquipped()) {
    CanUseConsumable();  // for the listeners of onConsumableUpdate
  }
}

void CharacterConsumableManagerComponent::RunUseTimer() {
  if (!useTime_) return;
  // The time is tested before it is added to: with a timerMax of 2 and frames of 0.5 s, four
  // frames fill it and the fifth ends the use.
  if (*useTime_ < timerMax) {
    *useTime_ += Engine::Time::Delta();
  } else if (currentConsumable_->IsConsuming()) {  // until its template is there, it doesn't listen
    // Emptied first, so that EndOfConsume, if the calls below lead to it, doesn't ask for the end
    // of the animation a second time.
    useTime_.reset();
    // Copied because the component that owns the string may be replaced during the calls.
    const std::string id = currentConsumable_->ID;
    character_->CharacterAnimator()->ToEndConsume(id);
    onCharacterAnimationCompleted.Raise(id);
  }
}

void CharacterConsumableManagerComponent::EndOfConsume() {
  const Consumable item = ConsumableItem();
  if (!item) return;
  currentConsumable_->OnDestroy();
  // A time that is still set means that the use ended before its timer did, so the animation has
  // to be closed here.
  if (std::exchange(useTime_, std::nullopt) && !character_->IsDead()) {
    character_->CharacterAnimator()->ToEndConsume(currentConsumable_->ID);
  }
  // Has to come before EquipAfterUse, whose equipping and unequipping would be refused otherwise.
  isUsing_ = false;
  // Also before EquipAfterUse, which looks at the quantity left and replaces the component that is
  // asked here.
  if (currentConsumable_->SpendsUnit()) consumableInventory_->Use(item);
  EquipAfterUse(item);
  if (character_->IsMoving) {
    character_->CharacterAnimator()->ToWalk();
  } else {
    character_->CharacterAnimator()->ToIdle();
  }
}

// The player may have chosen another one during the use, which was refused then.
void CharacterConsumableManagerComponent::EquipAfterUse(const Consumable& used) {
  // Still chosen if it is marked as equipped, or if nothing else is.
  const bool isStillChosen = used->IsEquipped() || consumableInventory_->GetAllEquippedItems().empty();
  if (isStillChosen && laidAside_ && consumableInventory_->HasItem(laidAside_.get())) {
    EquipConsumable(laidAside_);
    return;
  }
  // With 3 units, one use leaves 2 and the same item is equipped again. That makes a new
  // component, so counters and timers of the last use don't carry over.
  if (used->Quantity() > 0 && !HasLostItem() && isStillChosen) {
    EquipConsumable(used);
    return;
  }
  UnequipConsumable(used);
  const auto others = consumableInventory_->GetAllItemFromSubCategory(used->SubCategory());
  // The kind is remembered only when none of it is left; OnItemFound then lets the next one found
  // take its place.
  usedUp_ = others.empty() ? used->SubCategory() : nullptr;
  // If the player chose another item, the others of the same kind are passed over, and the
  // fallback picks his choice because it is the equipped one.
  if (!isStillChosen || others.empty() || !EquipConsumable(others.front())) EquipFirstAvailableConsumable();
}

}  // namespace Game
