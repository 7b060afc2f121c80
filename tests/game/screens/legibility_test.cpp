/*
 * Opens the online menus one after another in each language under test and looks at what they
 * really draw, tab by tab. A label may not show a translation key, lose letters or outgrow its
 * box, and a remote picture may not be empty. The language must be set before the first menu
 * opens, and the stack is emptied down to its bottom menu after each one.
 */
#include "engine/device/assets.h"
#include "engine/json/json.h"
#include "game/core/localization/localization_text_component.h"
#include "game/ui/look/remote_picture.h"
#include "game/ui/tabs/tabs_base.h"
#include "online_menu_fixture.h"

namespace Game {
namespace {

// Lays the same text out again in a box far too large to cut anything, then compares how many
// letters were placed. A label that shows 12 of 15 is cut short.
bool IsCutShort(Engine::TextLabel& label) {
  Engine::TextBlock whole(label.Text(), label.Style());
  whole.Place(Engine::Rect{{0, 0}, {1e5f, 1e5f}});
  return label.Letters().size() != whole.Letters().size();
}

class EveryOnlineScreen : public OnlineMenuFixture, public testing::WithParamInterface<const char*> {
 protected:
  void LookAt(Menu& menu, const std::string& where) const {
    for (Engine::TextLabel* label : menu.Object().GetAllBelow<Engine::TextLabel>()) {
      const std::string words = label->Words();
      if (words.empty()) continue;
      // A word that is its own translation isn't a forgotten key, so only a key whose text differs
      // counts.
      EXPECT_FALSE(texts_.contains(words) && texts_[words] != words) << where << " shows the key " << words;
      EXPECT_FALSE(IsCutShort(*label)) << where << ": " << words;
      const Engine::Vector2 excess = label->RenderedSize() - label->Rectangle().Area().Size();
      EXPECT_LE(excess.x, 1) << where << ": " << words;
      EXPECT_LE(excess.y, label->Style().Size / 2) << where << ": " << words;  // less is the air around a line
    }
    for (RemotePicture* picture : menu.Object().GetAllBelow<RemotePicture>()) {
      EXPECT_TRUE(picture->Image().OverrideSprite) << where << " has nothing in " << picture->Object().Name;
    }
  }

 private:
  const Engine::Json texts_ = Engine::ParseJson(Engine::Assets::All("texts").front().Text);
};

TEST_P(EveryOnlineScreen, ShowsNoKeyNoEmptyPictureAndNoTextBeyondItsBox) {
  ASSERT_TRUE(LocalizationTextComponent::ChangeLanguage(GetParam()));
  for (const char* address :
       {UIManager::JournalMenu, UIManager::LeaderboardMenu, UIManager::SeasonStartMenu, UIManager::SeasonProgressMenu,
        UIManager::SeasonFactionPopup, UIManager::SeasonEndMenu, UIManager::ShopMenu, UIManager::InboxMenu,
        UIManager::newsMenu, UIManager::SocialMenu, UIManager::AboutPopup}) {
    Menu& menu = Open<Menu>(address);
    Settle();
    ASSERT_EQ(Menus().TopKey(), address);
    LookAt(menu, address);
    for (TabsBase* strip : menu.Object().GetAllBelow<TabsBase>()) {
      for (int place = 0; place < strip->TotalCount(); ++place) {
        // Tabs that aren't shown are passed over, as a player couldn't choose them.
        if (!strip->GetTab(place)->Object().IsActive()) continue;
        strip->SelectTab(place);
        Settle();
        LookAt(menu, Engine::Format("{0}, tab {1}", address, place));
      }
    }
    Menus().PopAllAbove(Menus().BottomKey());
  }
}

INSTANTIATE_TEST_SUITE_P(In, EveryOnlineScreen, testing::Values("EN", "FR"));

}  // namespace
}  // namespace Game
