#include <algorithm>

#include "content/theme/menu_motion.h"
#include "content/theme/theme.h"
#include "engine/ui/controls/scroll_view.h"
#include "game/ui/popups/chapter_popup.h"
#include "game/ui/popups/open_hyperlinks.h"
#include "game/ui/popups/scrolling_text_popup.h"

namespace Game::Theme {

// A short text makes a small popup, though one that hides the popup below it, and a long one scrolls.
class TextHeight final : public Engine::UiComponent {
  void OnLateFrame() override {
    constexpr float least = 300;
    const float wished = Object().Get<Engine::ScrollView>()->Content().Height();
    const float height = std::clamp(wished, least, Measure::popupList);
    if (Rectangle().Height() != height) Rectangle().SetHeight(height);
  }
};

static const Engine::Template scrollingTextPopup(MenuAddresses::ScrollingTextPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<ScrollingTextPopup>();
  const PopupFrame frame(popup, {}, Measure::widePopup);
  popup.TitleTxt = frame.TitleText;
  const Piece text = frame.List().Height(Measure::popupList);
  text.Object().Add<TextHeight>();
  popup.ContextTxt = text.Prose();
  popup.ContextTxt->Object().Add<OpenHyperlinks>();
  frame.CloseButton();
});

// The whole page is its button: a chapter that is closed in another way would never tell the story.
static const Engine::Template chapterPopup(MenuAddresses::ChapterPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<ChapterPopup>();
  const Piece page = Sliding(popup, Overlay(popup), Arrival::Rises);
  page.Decoration(GlowSprite(Tone::Accent)).Size(Measure::widePopup).CentreOn(Engine::Anchor::centre);
  const Piece words = page.Column().Width(Measure::widePopup).Spaced(Space::usual).CentreOn(Engine::Anchor::centre);
  Ornament(words, Symbol::Book);
  popup.TitleTxt = words.Banner();
  popup.SubtitleTxt = words.Message();
  page.Caption("UI_Txt_TapToContinue").Pin(Engine::Anchor::bottom, {0, Measure::button});
  popup.CloseBtn = OnSpaceAndEnter(page.TapAnywhere("ContinueButton"));
});

}  // namespace Game::Theme
