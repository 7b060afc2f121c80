/*
 * Fits the width or height of one rectangle to another, holds a width between bounds, and scales a
 * name tag's background to its text. The first two act on creation and on each SizeChanged of
 * their own rectangle; the tag is checked every frame.
 */
#include "game/ui/look/content_size.h"

#include <algorithm>

#include "engine/base/text.h"

namespace Game {

void ContentSizeMatch::OnCreated() {
  Rectangle().SizeChanged.Subscribe<&ContentSizeMatch::Match>(*this);
  Match();
}

void ContentSizeMatch::Match() {
  if (!TargetRectTransform) return;
  if (MatchWidth) MatchAlong(Engine::Horizontal);
  if (MatchHeight) MatchAlong(Engine::Vertical);
}

void ContentSizeMatch::MatchAlong(Engine::Axis axis) {
  const float length = TargetRectTransform->Size()[axis];
  // The new length is stored before it is applied, so a Match called again from within SetLength
  // finds nothing changed and stops.
  if (std::exchange(targetSize_[axis], length) != length) Rectangle().SetLength(axis, length);
}

void ContentSizeLimit::OnCreated() {
  Rectangle().SizeChanged.Subscribe<&ContentSizeLimit::Limit>(*this);
  Limit();
}

void ContentSizeLimit::Limit() {
  constexpr float rounding = 0.001f;  // a stretched rectangle doesn't get exactly the width that it is given
  float width = Rectangle().Width();
  if (UseMinWitdh) width = std::max(width, static_cast<float>(MinWidth));
  // The upper bound comes last and wins where the two cross: with a minimum of 100 and a maximum
  // of 80, the width is 80.
  if (UseMaxWitdh) width = std::min(width, static_cast<float>(MaxWidth));
  if (std::abs(width - Rectangle().Width()) > rounding) Rectangle().SetWidth(width);
}

static float TagWidthOf(const Engine::Ref<Engine::TextLabel>& label) {
  constexpr float characterWidth = 0.025f;
  // Ten UTF-16 units give 0.25, an empty label counts as one unit, and a missing label gives 0.
  return label ? characterWidth * static_cast<float>(std::max(Engine::Utf16Length(label->Text()), 1)) : 0;
}

void BackgroundSizeUpdate::OnFrame() {
  if (namePlayerCurrent->Text() == namePlayerRegister_) return;
  namePlayerRegister_ = namePlayerCurrent->Text();
  backgroundName->SetActive(!namePlayerRegister_.empty());
  if (namePlayerRegister_.empty()) return;
  const float width = std::max(TagWidthOf(namePlayerCurrent), TagWidthOf(guildName));
  backgroundName->Transform.SetLocalScale({width, backgroundName->Transform.LocalScale().y, 1});
}

}  // namespace Game
