#pragma once

#include <deque>
#include <string_view>
#include <typeinfo>

#include "engine/base/colors.h"
#include "game/ui/menus/menu.h"

namespace Engine {
class Template;
}

namespace Game {

struct MenuStackChangeParams {
  enum class ActionType { None, Push, Pop };

  ActionType Action = ActionType::None;
  Engine::Ref<Menu> Target;  // a popped one lives to the end of the frame
};

// The open menus, with the HUD at the bottom. Changes wait in a queue and run one after the other: a push takes until
// its template is loaded, a pop until the menu has slid out. A menu's key is the address of its template.
class MenuStack final : public Engine::Component {
 public:
  Engine::Ref<Game::UIManager> UIManager;
  Engine::Ref<Engine::GameObject> Vitals;
  std::vector<std::string> Unpopupables;                       // names of the classes that Pop leaves alone
  std::shared_ptr<const Engine::Template> InputBlockerPrefab;  // a button with an image, put behind each menu
  std::string TemplatePrefix;  // before every key, for a stack that has its own set of menus
  Engine::Color BottomInputBlockerColor{0.15f, 0.18f, 0.68f, 0.75f};

  // A menu that is stacked already comes to the top, and is given the new argument.
  void Push(std::string key, MenuArgument param = {});
  void Pop();  // whatever is on top when its turn comes
  void CancelMenu();
  void CancelAndPop();  // as a tap beside the menu does
  // For a menu that closes at an answer: others may lie above it by then, or it is gone, and nothing happens.
  void PopWithAllAbove(Engine::Ref<Menu> menu);
  // These play no animations.
  void PopAll();
  void PopAllAbove(std::string key);
  void PopAllAbove(Engine::Ref<Menu> menu);

  size_t Count() const { return stack_.size(); }
  size_t GetActionCount() const { return actionQueue_.size(); }  // with the one that runs
  Menu* Top() const { return stack_.empty() ? nullptr : stack_.back().Instance.Get(); }
  Menu* Bottom() const { return stack_.empty() ? nullptr : stack_.front().Instance.Get(); }
  std::string TopKey() const { return stack_.empty() ? "" : stack_.back().Key; }
  std::string BottomKey() const { return stack_.empty() ? "" : stack_.front().Key; }
  bool MayPopTop() const;  // false for a HUD
  bool IsTopMenu(std::string_view menuName) const { return Top() && Top()->MenuName == menuName; }
  bool IsTopKey(std::string_view key) const { return !stack_.empty() && stack_.back().Key == key; }

  // The lowest menu of exactly that class.
  Menu* GetMenu(std::string_view className) const;
  template <std::derived_from<Menu> T>
  T* GetMenu() const {
    return static_cast<T*>(GetMenu(typeid(T)));
  }

 private:
  struct Entry {
    std::string Key;
    Engine::Ref<Menu> Instance;
  };

  void QueueActions(std::initializer_list<std::function<void()>> actions);
  void RunFirstAction();
  Engine::Task<> RunFirstActionSoon();
  void ExecuteNextAction();  // each action ends with this, exactly once

  void DoPush(const std::string& key, const MenuArgument& param);
  Engine::Task<> Instantiate(std::string key, MenuArgument param);
  void CompletePush(const std::string& key, Menu& menu, const MenuArgument& param);
  void ShowStacked(bool isTopShown);
  void AddInputBlocker(Menu& menu);
  void DoPrePop();
  void DoPop();
  void DoPopAllAbove(const Menu* menu);
  void RemoveAbove(const Menu* menu);
  void RemoveTop();

  bool Holds(const Menu* menu) const;
  Menu* FindByKey(std::string_view key) const;
  Menu* GetMenu(const std::type_info& type) const;
  void Focus(Menu& menu);
  void RaiseChanged(MenuStackChangeParams::ActionType action, Engine::Ref<Menu> menu);

  std::vector<Entry> stack_;
  std::deque<std::function<void()>> actionQueue_;
  int actionsInside_ = 0;      // one another
  bool isTopLeaving_ = false;  // between the two actions of a pop
  bool prevChatAvailability_ = false;
};

// That of the UI hub. Throws Engine::MissingReference while there is none.
MenuStack& Menus();

}  // namespace Game
