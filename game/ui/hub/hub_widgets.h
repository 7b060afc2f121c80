// What the hub and its menus ask of the widgets that live beside the stack. A scene may lack any of them.
// Through these `ui` includes nothing of the HUDs, the screens or the tutorial, which are all made of it.
#pragma once

#include <memory>
#include <string>

#include "engine/base/event.h"
#include "engine/base/handle.h"

namespace Engine {
class Component;
class GameObject;
}  // namespace Engine

namespace Game {

class HomebaseItemInstance;
struct PublicPlayerData;

class IVitals : public virtual Engine::Referable {
 public:
  virtual void Show() = 0;
  virtual void Hide() = 0;
};

class ITutorialPresenter : public virtual Engine::Referable {
 public:
  virtual void Init() = 0;
  virtual void RefreshActivMenu(const std::string& menuName) = 0;
  virtual void ChangeCategoryRestriction(const std::string& category) = 0;
};

class ISpeechBubbles : public virtual Engine::Referable {
 public:
  virtual void Init() = 0;
};

class IChatWindow : public virtual Engine::Referable {
 public:
  Engine::Event<bool> VisibilityChange;
  Engine::Event<const std::string&, const std::string&, const std::string&> DispatchNewUserMessage;  // ID, name, text

  virtual void Connect() = 0;
  virtual bool InFullChat() const = 0;
  virtual bool IsWriting() const = 0;  // something that isn't sent yet
  virtual void ShowChatPanel() = 0;
  virtual void HideChatPanel() = 0;
};

class IContextMenuOwner : public virtual Engine::Referable {
 public:
  virtual void CloseContextMenu() = 0;
};

// It opens beside the portrait that was tapped.
class IPlayerContextMenu : public IContextMenuOwner {
 public:
  virtual void OpenForOwnGroup(Engine::GameObject& portrait) = 0;
  virtual void OpenForTeamMember(std::shared_ptr<PublicPlayerData> member, Engine::GameObject& portrait) = 0;
};

class IWaterBar : public virtual Engine::Referable {
 public:
  virtual void Setup(int cost, float travelDuration, bool instantFill) = 0;
  virtual void RefreshBar(bool showAnimation) = 0;
  virtual int ShownCost() const = 0;
};

class IWorldMapUi : public virtual Engine::Referable {
 public:
  virtual void InitMapManager() = 0;
  virtual void ShowMap() = 0;
  virtual void HideMap() = 0;
  virtual bool MapIsDisplayed() const = 0;
  virtual void HideWaterIndicator() = 0;
  virtual void ShowEncounters() = 0;
  virtual void HandleRedirection() = 0;  // takes the places that RedirectionManager holds for it
};

// The HUD of the base and the world map.
class IBaseHud : public virtual Engine::Referable {
 public:
  bool IsLoadingEncounter = false;  // there is no way home meanwhile

  virtual void OpenWorldMap() = 0;
  virtual Engine::Component* BuildingUIOf(const HomebaseItemInstance& building) const = 0;  // its panel, or none
};

}  // namespace Game
