/*
 * Checks that a highlight of a control and a highlight of an item reach different handler methods,
 * although these share one name. The listener notes which method was called and with what, so a
 * mix-up would show as a wrong entry or as one too many.
 */
#include "game/core/events/menu_event_dispatcher.h"

#include <gtest/gtest.h>

#include "engine/scene/scene.h"
#include "game/core/events/highlight_type.h"
#include "game/data/enumerations/rarity.h"

namespace Game::Event {
namespace {

struct MenuListener : IMenuEventHandler {
  std::vector<std::string> heard;
  void MenuEventHandler_OnHighlightUI(std::string targetID, std::string, HighlightType, HighlightAnchorType) override {
    heard.push_back("control " + targetID);
  }
  // The type of the first argument, text or Rarity, tells the two methods apart; the text noted
  // holds the rarity too, so the test sees that it arrives.
  void MenuEventHandler_OnHighlightUI(Rarity rarity, std::string, std::string itemID, std::string, std::string,
                                      HighlightType, HighlightAnchorType) override {
    heard.push_back("item " + itemID + ", " + Engine::ToText(rarity));
  }
};

TEST(MenuEvents, HighlightsOfControlsAndOfItemsAreHeardApart) {
  Engine::Scenes::Active().Add("Dispatchers").Add<MenuEventDispatcher>();
  MenuListener listener;
  MenuEventDispatcher::Register(listener);
  MenuEventDispatcher::RaiseHighlightUI("CraftButton", "Buttons", HighlightType::dot, HighlightAnchorType::TopRight);
  MenuEventDispatcher::RaiseHighlightUI(Rarity::Rare, "Backpack", "StoneAxe", "", "", HighlightType::Glow,
                                        HighlightAnchorType::Centered);
  EXPECT_EQ(listener.heard, (std::vector<std::string>{"control CraftButton", "item StoneAxe, Rare"}));
}

}  // namespace
}  // namespace Game::Event
