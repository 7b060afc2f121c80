/*
 * Keeps the open menus and changes them through a queue of actions, so that loading a template and
 * sliding a menu out never overlap. A public call queues its actions, and runs the first at once
 * if the queue was empty. The running action keeps its place at the front until ExecuteNextAction
 * removes it and starts the next, perhaps frames later. A pop is two actions: one waits for the
 * menu's completion, the other removes it.
 */
#include "game/ui/menus/menu_stack.h"

#include <algorithm>
#include <ranges>

#include "engine/async/waits.h"
#include "engine/base/find.h"
#include "engine/base/log.h"
#include "engine/base/temporarily.h"
#include "engine/base/type_name.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "game/core/async/more_async.h"
#include "game/core/events/menu_event_dispatcher.h"
#include "game/loading/asset_loader.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {
namespace {

// A menu or a listener that throws must not leave the queue waiting for good. False when it did.
bool RunGuarded(std::string_view who, const std::function<void()>& step) {
  try {
    step();
    return true;
  } catch (...) {
    Engine::Log::Error("{0} has failed: {1}", who, Engine::CaughtErrorText());
    return false;
  }
}

void SetMenuShown(Menu& menu, bool shown) {
  // Only the canvas and the raycaster are switched; the object itself stays active.
  if (menu.FreezeVisibility) return;
  if (menu.MenuCanvas) menu.MenuCanvas->SetEnabled(shown);
  if (menu.MenuGraphicRaycaster) menu.MenuGraphicRaycaster->SetEnabled(shown);
}

std::string ClassNameOf(const Menu& menu) {
  return Engine::ShortTypeName(typeid(menu));
}

template <class... Parameters, class... Arguments>
bool Tell(Menu& menu, void (IMenu::*news)(Parameters...), Arguments&&... arguments) {
  return RunGuarded(ClassNameOf(menu), [&] { (menu.*news)(arguments...); });
}

}  // namespace

MenuStack& Menus() {
  return *Hub().MenuStack;
}

void MenuStack::Push(std::string key, MenuArgument param) {
  QueueActions({[this, key = std::move(key), param = std::move(param)] { DoPush(key, param); }});
}

void MenuStack::Pop() {
  // Asked here and again in DoPrePop, since the top can change while the pop waits.
  if (MayPopTop()) QueueActions({[this] { DoPrePop(); }, [this] { DoPop(); }});
}

void MenuStack::CancelMenu() {
  QueueActions({[this] {
    if (Menu* top = Top()) Tell(*top, &IMenu::OnCancelled);
    ExecuteNextAction();
  }});
}

void MenuStack::CancelAndPop() {
  CancelMenu();
  Pop();
}

void MenuStack::PopWithAllAbove(Engine::Ref<Menu> menu) {
  const auto leave = [this, menu = std::move(menu)] {
    // When the menu is gone, only the turn ends. The DoPop that follows finds isTopLeaving_ false
    // and removes nothing.
    if (!Holds(menu.Get())) return ExecuteNextAction();
    RemoveAbove(menu.Get());
    DoPrePop();
  };
  QueueActions({leave, [this] { DoPop(); }});
}

void MenuStack::PopAll() {
  QueueActions({[this] {
    // Null gives no menu to stop at, so the bottom one goes too.
    RemoveAbove(nullptr);
    ExecuteNextAction();
  }});
}

void MenuStack::PopAllAbove(std::string key) {
  // The key is looked up when the turn comes, so a menu whose push was still waiting is found.
  QueueActions({[this, key = std::move(key)] { DoPopAllAbove(FindByKey(key)); }});
}

void MenuStack::PopAllAbove(Engine::Ref<Menu> menu) {
  QueueActions({[this, menu = std::move(menu)] { DoPopAllAbove(menu.Get()); }});
}

void MenuStack::QueueActions(std::initializer_list<std::function<void()>> actions) {
  // The running action still counts, so a call from inside it only appends. The two actions of a
  // pop go in together, and nothing can get between them.
  const bool wasIdle = actionQueue_.empty();
  actionQueue_.insert(actionQueue_.end(), actions);
  if (wasIdle) RunFirstAction();
}

void MenuStack::RunFirstAction() {
  const Engine::Temporarily inside(actionsInside_, actionsInside_ + 1);
  // ExecuteNextAction drops the front entry while the action is still running, which would destroy
  // the function under it.
  const std::function<void()> action = std::move(actionQueue_.front());  // it leaves the queue while it runs
  action();
}

// What waits runs inside the completion of what was before it. A long queue would fill the stack with that.
void MenuStack::ExecuteNextAction() {
  constexpr int mostActionsInside = 100;
  actionQueue_.pop_front();
  if (actionQueue_.empty()) return;
  // With 250 queued actions that end at once, 100 run inside one another, the next 100 a frame
  // later, and the last 50 a frame after that. Meanwhile the waiting action stays in the queue, so
  // new calls don't start a second run.
  actionsInside_ < mostActionsInside ? RunFirstAction() : MoreAsync::FireAndForgetTask(RunFirstActionSoon());
}

Engine::Task<> MenuStack::RunFirstActionSoon() {
  co_await Engine::NextFrame{};
  RunFirstAction();
}

void MenuStack::DoPush(const std::string& key, const MenuArgument& param) {
  const Engine::Ref<Menu> stacked = FindByKey(key);
  // The turn stays open while the template loads; Instantiate or CompletePush ends it.
  if (!stacked) return MoreAsync::FireAndForgetTask(Instantiate(key, param));

  RemoveAbove(stacked.Get());
  Tell(*stacked, &IMenu::OnPush, param);
  ExecuteNextAction();
  RaiseChanged(MenuStackChangeParams::ActionType::Push, stacked);
}

// Key and argument are taken by value, because the action that owns the originals is gone before
// the load ends.
Engine::Task<> MenuStack::Instantiate(std::string key, MenuArgument param) {
  const std::shared_ptr<Engine::Template> from = co_await AssetLoader::GetAsync<Engine::Template>(TemplatePrefix + key);
  Engine::GameObject* made = nullptr;
  if (from) RunGuarded(key, [&] { made = &Engine::Instantiate(*from, &Object()); });
  if (Menu* menu = made ? made->Get<Menu>() : nullptr) co_return CompletePush(key, *menu, param);

  Engine::Log::Error("There is no menu at the address \"{0}\".", key);
  // An object without a menu is not left in the scene, and the turn ends all the same so that the
  // queue goes on.
  if (made) Engine::Destroy(*made);
  ExecuteNextAction();
}

void MenuStack::CompletePush(const std::string& key, Menu& menu, const MenuArgument& param) {
  // The new menu isn't stacked yet, so this settles only what lies below it.
  ShowStacked(menu.KeepVisibleBelow);
  if (Menu* below = Top()) Tell(*below, &IMenu::OnFocusOut);
  menu.UIManager = UIManager;
  stack_.push_back({key, menu});
  // Two entries mean that the first menu has just covered the bottom one. RemoveTop brings the
  // chat back when one entry is left.
  if (stack_.size() == 2 && UIManager->ChatInterface) {
    prevChatAvailability_ = UIManager->ChatInterface->InFullChat();
    UIManager->ChatInterface->HideChatPanel();
  }
  if (UIManager->emojiList) UIManager->emojiList->SetActive(false);
  Tell(menu, &IMenu::OnPush, param);
  Focus(menu);
  ExecuteNextAction();
  if (menu.BottomInputBlockerIsEnable && InputBlockerPrefab) AddInputBlocker(menu);
  RaiseChanged(MenuStackChangeParams::ActionType::Push, menu);
}

// What covers a panel also covers the HUD that the panel has left in sight.
void MenuStack::ShowStacked(bool isTopShown) {
  bool isShown = isTopShown;
  for (const Entry& entry : stack_ | std::views::reverse) {
    if (!entry.Instance) continue;
    SetMenuShown(*entry.Instance, isShown);
    // Once false it stays false. With a HUD, a panel that keeps it visible and a full screen on
    // top, the screen is shown, the panel gets false, and so does the HUD despite the panel's
    // setting.
    isShown = isShown && entry.Instance->KeepVisibleBelow;
  }
}

void MenuStack::AddInputBlocker(Menu& menu) {
  Engine::GameObject& blocker = Engine::Instantiate(*InputBlockerPrefab, &menu.Object());
  // The first place among the children puts it behind the menu's own content.
  blocker.SetPlaceAmongChildren(0);
  const Engine::Ref button = blocker.GetBelow<Engine::Button>(Engine::GameObject::Which::All);
  if (menu.BottomInputBlockerAlpha > 0) {
    const Engine::Ref image = button->Object().Get<Engine::Image>();
    image->Color = menu.BottomInputBlockerIsVisible ? BottomInputBlockerColor : Engine::Color{0, 0, 0, 0};
  }
  if (menu.BackgroundCloseIsEnable) button->Clicked.Subscribe<&MenuStack::CancelAndPop>(*this);
}

// Pops that waited their turn may find the HUD on top by now.
void MenuStack::DoPrePop() {
  isTopLeaving_ = MayPopTop();
  if (!isTopLeaving_) return ExecuteNextAction();

  // Copies of the callback share the flag, so only the first call counts; a second would end the
  // turn of some other action. The reference is empty if the stack is destroyed before the
  // animation ends.
  const auto complete = [stack = Engine::Ref(this), isDone = std::make_shared<bool>(false)] {
    if (stack && !std::exchange(*isDone, true)) stack->ExecuteNextAction();
  };
  Menu& top = *Top();
  Tell(top, &IMenu::OnFocusOut);
  // A menu that throws may never call back, so the stack does it; the flag covers one that called
  // before it threw.
  if (!Tell(top, &IMenu::OnPrePop, complete)) complete();
}

void MenuStack::DoPop() {
  if (std::exchange(isTopLeaving_, false)) RemoveTop();
  ExecuteNextAction();
}

void MenuStack::DoPopAllAbove(const Menu* menu) {
  // RemoveAbove would empty the whole stack for a menu that isn't in it, or for null.
  if (Holds(menu)) {
    RemoveAbove(menu);
  } else {
    Engine::Log::Warning("PopAllAbove :: menu doesnt exist");
  }
  ExecuteNextAction();
}

void MenuStack::RemoveAbove(const Menu* menu) {
  while (!stack_.empty() && (!menu || Top() != menu)) RemoveTop();
}

void MenuStack::RemoveTop() {
  const Engine::Ref<Menu> removed = Top();
  // An entry whose menu was destroyed elsewhere is still taken off, with nobody to tell.
  if (removed) {
    Tell(*removed, &IMenu::OnPop);
    Engine::Destroy(removed->Object());
  }
  stack_.pop_back();
  if (Menu* top = Top()) {
    ShowStacked(true);
    // Each uncovered menu gets the focus, even one that RemoveAbove takes off next.
    Focus(*top);
  }
  if (stack_.size() == 1 && prevChatAvailability_ && UIManager->ChatInterface) {
    UIManager->ChatInterface->ShowChatPanel();
  }
  RaiseChanged(MenuStackChangeParams::ActionType::Pop, removed);
}

bool MenuStack::MayPopTop() const {
  // The exact class name counts, so a class derived from a listed one can be popped. An empty
  // stack gives false.
  return Top() && std::ranges::find(Unpopupables, ClassNameOf(*Top())) == Unpopupables.end();
}

bool MenuStack::Holds(const Menu* menu) const {
  return menu && std::ranges::any_of(stack_, [&](const Entry& entry) { return entry.Instance == menu; });
}

Menu* MenuStack::FindByKey(std::string_view key) const {
  const Entry* entry = Engine::FirstOrNone(stack_, key, &Entry::Key);
  return entry ? entry->Instance.Get() : nullptr;
}

Menu* MenuStack::GetMenu(std::string_view className) const {
  for (const Entry& entry : stack_) {
    if (entry.Instance && ClassNameOf(*entry.Instance) == className) return entry.Instance.Get();
  }
  return nullptr;
}

Menu* MenuStack::GetMenu(const std::type_info& type) const {
  for (const Entry& entry : stack_) {
    // The exact type is compared, so a menu of a derived class isn't found.
    if (Menu* menu = entry.Instance.Get(); menu && typeid(*menu) == type) return menu;
  }
  return nullptr;
}

void MenuStack::Focus(Menu& menu) {
  if (Vitals) Vitals->SetActive(menu.ShowVitals);
  Tell(menu, &IMenu::OnFocusIn);
}

void MenuStack::RaiseChanged(MenuStackChangeParams::ActionType action, Engine::Ref<Menu> menu) {
  // RemoveTop gets here before its action has ended the turn, so an exception let through would
  // stall the queue.
  RunGuarded("A listener to menus", [&] { Event::MenuEventDispatcher::RaiseMenuChanged(this, {action, menu}); });
}

}  // namespace Game
