/*
 * Builds the news screen: one large story with its picture, arrows and words, and below it a
 * sideways list of thumbnails. The menu component owns the references and receives the clicks,
 * while the list makes its items from the thumbnail function. Large and small pictures come from
 * the same helper, so they share their corners and fade.
 */
#include "content/theme/theme.h"
#include "game/screens/news/news_menu.h"
#include "game/screens/news/news_thumbs_list_item.h"

namespace Game::Theme {

// The height keeps a ratio of 16 to 9: 188 * 9 / 16 = 105.75. The list below the story has exactly
// this height.
static constexpr float thumbnailWidth = 188, thumbnailHeight = thumbnailWidth * 9 / 16;

static RemotePicture& NewsPicture(const Piece& place) {
  const Piece picture = PublishedPicture(place).Cover();
  picture.Get<Engine::Image>().Corners = Space::gap;
  picture.Get<RemotePicture>().FadeInSeconds = 0.25f;
  return picture.Get<RemotePicture>();
}

// The open and the locked state are both built over the picture, each under a parent of its own,
// so the item can swap them whole.
static void NewsThumbnail(Engine::GameObject& root) {
  auto& item = root.Add<NewsThumbsListItem>();
  const Piece tile = Piece(root).On(Surface::Card).Width(thumbnailWidth).Pressable();
  item.thumbnailImg = NewsPicture(tile);

  const Piece open = tile.Area("Open").Cover(Space::small);
  item.regularState = open;
  item.titleTxt = open.Label().Outlined().Pin(Engine::Anchor::bottomLeft);
  const Piece time = open.Badge(Tone::Dark).Pin(Engine::Anchor::topRight);
  // The badge serves twice, as the object to switch and as the text to write.
  item.TimerUIGameObject = time;
  item.timeleftTxt = time;

  const Piece locked = tile.Column("Locked").Cover().On(Surface::CellShade).Padded(Space::small);
  locked.Aligned(Engine::Anchor::centre).Spaced(Space::tight).Icon(Symbol::Lock);
  item.lockState = locked;
  item.lockedTxt =
      locked.Prose().Toned(Tone::Plain).Aligned(Engine::Anchor::centre).Width(thumbnailWidth - Space::usual);
  item.selectedBorder = tile.Decoration(SpriteOf(Surface::Selection), "Selection").Hidden();
  // As the first child it is drawn behind the picture and the texts instead of over them.
  item.selectedBorder->SetPlaceAmongChildren(0);
}

static const Engine::Template newsMenu(MenuAddresses::newsMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<NewsMenu>();
  const Piece panel = ScreenFrame(menu, "UI_Menu_NewsHeader").NextPanel().Spaced(Space::usual);
  const Piece story = panel.Row("Story").Grow().Filling().Spaced(Space::margin);

  const Piece stage = story.Area("Stage").Width(Measure::widePopup);
  menu.MainImage = NewsPicture(stage);
  const Piece arrows = stage.Area("Arrows").Cover(Space::usual);
  menu.Arrows = arrows;
  const Piece previous = arrows.RoundButton("PreviousButton", Symbol::Left).Pin(Engine::Anchor::left);
  previous.Get<Engine::Button>().Clicked.Subscribe<&NewsMenu::PrevPromo_btn_TouchTap>(menu);
  const Piece next = arrows.RoundButton("NextButton", Symbol::Right).Pin(Engine::Anchor::right);
  next.Get<Engine::Button>().Clicked.Subscribe<&NewsMenu::NextPromo_btn_TouchTap>(menu);

  // A width of zero plus growth gives the words just what the stage leaves free, however long the
  // text is.
  const Piece words = story.Column("Words").Width(0).Grow().Spaced(Space::usual);
  menu.titleTxt = words.Title().Toned(Tone::Accent);
  words.Line();
  menu.descriptionTxt = words.Message().Aligned(Engine::Anchor::topLeft).Grow();
  menu.GotoBtn = words.MainButton<ActionButton>("GotoButton", {});
  menu.GotoBtn->ButtonComponent()->Clicked.Subscribe<&NewsMenu::Goto_btn_TouchTap>(menu);

  menu.PromoList = WithScrollHints(panel.SidewaysList().Grow(0).Height(thumbnailHeight).Listing(&NewsThumbnail));
});

}  // namespace Game::Theme
