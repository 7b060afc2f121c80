/*
 * Creates the containers of a piece and sets its size, place and layout. A piece points to an
 * outer object, which its parent arranges, and an inner one, which holds its children; they differ
 * for what Scrolling makes. New containers go through Area, while the other words change
 * components and answer the same pair, so that calls can be chained. Padding, gap and alignment
 * need a layout, which Arranging or ArrangingCells must have added before.
 */
#include "content/theme/piece.h"
#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/canvas/clip.h"
#include "engine/ui/controls/virtual_list.h"
#include "engine/ui/layout/grid_layout.h"
#include "engine/ui/layout/linear_layout.h"
#include "engine/ui/layout/size_fitter.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/lists/list_base.h"
#include "game/ui/look/screen_fit.h"

namespace Game::Theme {

// Both are plain pointers that own nothing, so a piece must not be used after its objects are
// gone.
Piece::Piece(Engine::GameObject& outer, Engine::GameObject& inner) : outer_(&outer), inner_(&inner) {
  Engine::RectTransform::Of(outer);
}

Piece Piece::Area(std::string name) const {
  // Children go into the inner object, so what is added to a list scrolls with it.
  Engine::GameObject& child = inner_->AddChild(std::move(name));
  child.SetLayer(inner_->Layer());
  return Piece(child);
}

Piece Piece::Row(std::string name) const {
  return Area(std::move(name)).Arranging(Engine::Horizontal);
}

Piece Piece::Column(std::string name) const {
  return Area(std::move(name)).Arranging(Engine::Vertical);
}

Piece Piece::Arranging(Engine::Axis direction) const {
  auto& layout = inner_->Add<Engine::LinearLayout>();
  layout.SetDirection(direction);
  layout.SetGap(Space::gap);
  // Aligned also stops a row from stretching its children to its own height. A column skips it,
  // and its children keep to the full width.
  return direction == Engine::Horizontal ? Aligned(Engine::Anchor::left) : Same();
}

Piece Piece::Grid(int columns, Engine::Vector2 cellSize) const {
  return Area("Grid").ArrangingCells(columns, cellSize);
}

Piece Piece::ArrangingCells(int columns, Engine::Vector2 cellSize) const {
  auto& layout = inner_->Add<Engine::GridLayout>();
  layout.SetColumns(columns);
  layout.SetCellSize(cellSize);
  return Spaced(Space::gap).Aligned(Engine::Anchor::top);
}

Piece Piece::Panel(std::string name) const {
  return Column(std::move(name)).On(Surface::Panel).Padded(Space::usual);
}

Piece Piece::Card(std::string name) const {
  return Row(std::move(name)).On(Surface::Card).Padded(Space::gap);
}

Piece Piece::SafeArea() const {
  const Piece area = Area("SafeArea").Cover();
  area.Object().Add<CanvasScaleAdjuster>().SafeAreaTransform = area;
  return area;
}

Piece Piece::Spacer() const {
  return Area("Spacer").Grow();
}

Piece Piece::Line() const {
  return Drawn("Line", SpriteOf(Surface::Line)).Height(1);
}

Piece Piece::List(std::string name) const {
  return Scrolling(std::move(name), Engine::Vertical).Arranging(Engine::Vertical);
}

Piece Piece::SidewaysList(std::string name) const {
  // Filling comes last because Arranging has just switched that stretching off for the row.
  return Scrolling(std::move(name), Engine::Horizontal).Arranging(Engine::Horizontal).Filling();
}

Piece Piece::GridList(int columns, Engine::Vector2 cellSize) const {
  const Piece list = Scrolling("List", Engine::Vertical).ArrangingCells(columns, cellSize);
  // Room for all columns and the gaps between them, but none after the last: 4 columns of 80 need
  // 4 * (80 + 10) - 10 = 350.
  list.Rectangle().Layout.SetLeastSize({static_cast<float>(columns) * (cellSize.x + Space::gap) - Space::gap, 0});
  return list;
}

Piece Piece::LongList(float rowHeight, std::string name) const {
  const Piece list = Scrolling(std::move(name), Engine::Vertical);
  // No layout is put on this content, so the fitter from Scrolling would have nothing to measure.
  list.Get<Engine::SizeFitter>().SetEnabled(false);
  auto& rows = list.Object().Add<Engine::VirtualList>();
  rows.RowLength = rowHeight;
  rows.Gap = Space::gap;
  rows.TemplatePrefix = "UI/";
  return list;
}

Piece Piece::Listing(std::string_view cellAddress) const {
  const auto cell = Engine::Catalogue::Find<Engine::Template>(cellAddress);
  // An unknown address fails here, while the screen is being built, and not when the first cell is
  // made.
  if (!cell) throw std::invalid_argument("There is no template " + std::string(cellAddress));
  return Listing([cell](Engine::GameObject& root) { cell->Build(root); });
}

Piece Piece::Listing(std::function<void(Engine::GameObject& root)> buildCell) const {
  auto& list = outer_->Add<ListBase>();
  // The ListBase sits on the outer object but fills the inner one, so in a scrolling list the
  // cells move and the frame stays.
  list.content = inner_;
  list.CellTemplate = Engine::Template::Unlisted("Cell", std::move(buildCell));
  return Same();
}

Piece Piece::Scrolling(std::string name, Engine::Axis direction) const {
  const bool isColumn = direction == Engine::Vertical;
  const Piece frame = Area(std::move(name)).Grow();
  auto& view = frame.Object().Add<Engine::ScrollView>();
  view.ScrollsVertically = isColumn;
  view.ScrollsHorizontally = !isColumn;
  view.Viewport().With.Clip->Margin = Space::small;

  Engine::RectTransform& content = view.Content();
  // A column's content hangs from the top edge and spans the view's width; a sideways one starts
  // at the left edge and spans its height. With offsets of 0 it matches that span exactly.
  content.SetAnchors(isColumn ? Engine::Anchor::topLeft : Engine::Anchor::bottomLeft,
                     isColumn ? Engine::Anchor::topRight : Engine::Anchor::topLeft);
  content.SetOffsets({0, 0}, {0, 0});
  // Across the scrolling direction the anchors give the size, so the fitter must leave that axis
  // alone. Along it, the content grows with its children.
  content.Object().Add<Engine::SizeFitter>().SetFits(isColumn ? Engine::Horizontal : Engine::Vertical, false);
  if (isColumn) {  // in the padding of the panel around it
    view.Thumb = frame.Drawn("Thumb", BarSprite(Tone::Faint)).Hidden();
    view.Thumb->SetAnchors(Engine::Anchor::bottomRight, Engine::Anchor::topRight);
    // A strip 4 wide that begins 6 beyond the frame's right edge.
    view.Thumb->SetOffsets({6, 0}, {10, 0});
  }
  return {frame.Object(), content.Object()};
}

Piece Piece::Grow(float weight) const {
  Rectangle().Layout.SetGrowth(weight);
  return Same();
}

Piece Piece::Width(float width) const {
  return WithLength(Engine::Horizontal, width);
}

Piece Piece::Height(float height) const {
  return WithLength(Engine::Vertical, height);
}

Piece Piece::WithLength(Engine::Axis axis, float length) const {
  Rectangle().SetLength(axis, length);
  // A fitter would replace the length just given with that of the content. Together with the loop
  // in Floating this lets Width and Pin be called in either order.
  if (auto* fitter = outer_->Get<Engine::SizeFitter>()) fitter->SetFits(axis, false);
  return Same();
}

Piece Piece::Pin(Engine::Vector2 anchor, Engine::Vector2 margin) const {
  // The anchor serves as pivot too, so a piece pinned to a corner lies inside it with its own
  // corner there. CentreOn puts the middle of the piece on that point instead.
  return Floating(anchor, margin, anchor);
}

Piece Piece::CentreOn(Engine::Vector2 anchor, Engine::Vector2 margin) const {
  return Floating(anchor, margin, Engine::Anchor::centre);
}

Piece Piece::Floating(Engine::Vector2 anchor, Engine::Vector2 margin, Engine::Vector2 pivot) const {
  Engine::RectTransform& rectangle = Rectangle();
  rectangle.Layout.SetFloating(true);
  // Offsets count to the right and upwards, so at a right or top edge the margin is turned round
  // to point inwards: {8, 4} at the top right becomes {-8, -4}. At exactly 0.5 it keeps its sign.
  rectangle.Pin(anchor, {anchor.x > 0.5f ? -margin.x : margin.x, anchor.y > 0.5f ? -margin.y : margin.y});
  rectangle.SetPivot(pivot);
  auto& fitter = rectangle.With.Fitter ? *rectangle.With.Fitter : outer_->Add<Engine::SizeFitter>();
  for (const Engine::Axis axis : {Engine::Horizontal, Engine::Vertical}) {
    // A floating piece gets no size from a row or column, so an axis without a length of its own
    // takes that of the content.
    fitter.SetFits(axis, !rectangle.Layout.HasOwnLength(axis));
  }
  return Same();
}

Piece Piece::Cover(float margin) const {
  Rectangle().Layout.SetFloating(true);
  // A negative margin reaches beyond the parent, as the "Reach" of a small disc does.
  Rectangle().Stretch(Engine::Padding::All(margin));
  return Same();
}

Piece Piece::Padded(float leftAndRight, float topAndBottom) const {
  // Rows, columns and grids are all found as a LayoutGroup. With none in the piece, Get throws.
  Get<Engine::LayoutGroup>().SetPadding(Engine::Padding::Sides(leftAndRight, topAndBottom));
  return Same();
}

Piece Piece::Spaced(float gap) const {
  Get<Engine::LayoutGroup>().SetGap(gap);
  return Same();
}

Piece Piece::Aligned(Engine::Vector2 anchor) const {
  // A piece with a text aligns its letters and leaves any layout alone.
  if (auto* label = inner_->Get<Engine::TextLabel>()) {
    Engine::TextStyle style = label->Style();
    style.Alignment = anchor;
    label->SetStyle(style);
    return Same();
  }
  Get<Engine::LayoutGroup>().SetAlignment(anchor);
  // Stretched children would have no room to be aligned in. Whoever wants both calls Filling
  // afterwards.
  if (auto* linear = inner_->Get<Engine::LinearLayout>()) linear->SetFillsAcross(false);
  return Same();
}

Piece Piece::Filling() const {
  Get<Engine::LinearLayout>().SetFillsAcross(true);
  return Same();
}

Piece Piece::Named(std::string name) const {
  outer_->Name = std::move(name);
  return Same();
}

Piece Piece::Hidden() const {
  outer_->SetActive(false);
  return Same();
}

Piece Piece::Untouchable() const {
  // On the outer object, so that for a list it covers the frame as well as the content.
  outer_->Add<Engine::CanvasGroup>().TakesRaycasts = false;
  return Same();
}

}  // namespace Game::Theme
