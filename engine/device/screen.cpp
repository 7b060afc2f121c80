/*
 * Holds two records between the game and its window: the facts about the screen and the wishes of
 * the game. Nothing here acts on a display; the setters only store, and the getters show the
 * latest value.
 */
#include "engine/device/screen.h"

#include "engine/base/game_static.h"

namespace Engine {

static constexpr int32_t usualFrameRate = 60;

struct ScreenWishes {
  bool isKeptAwake = false;
  bool isFull = false;
  int32_t frameRate = usualFrameRate;
  bool hasVerticalSync = true;
};
static GameStatic<ScreenWishes> screenWishes;
static GameStatic<Screen::Facts> screenFacts;

void Screen::Set(Facts facts) {
  // One bad side replaces both, so width and height stay a pair from the same moment.
  if (facts.Width <= 0 || facts.Height <= 0) {
    facts.Width = Width();
    facts.Height = Height();
  }
  // Written as a negation so that NaN is refused too.
  if (!(facts.DotsPerInch > 0)) facts.DotsPerInch = DotsPerInch();
  *screenFacts = facts;
}

int32_t Screen::Width() {
  return screenFacts->Width;
}
int32_t Screen::Height() {
  return screenFacts->Height;
}
Vector2 Screen::Size() {
  return {Width(), Height()};
}
float Screen::DotsPerInch() {
  return screenFacts->DotsPerInch;
}
Screen::Area Screen::SafeArea() {
  const Insets& unsafe = screenFacts->Unsafe;
  // With y upward, Bottom belongs to the minimum and Top to the maximum. A screen of 1280 x 720
  // with 30 at the left and 40 at the top gives (30, 0) to (1280, 680).
  return {{unsafe.Left, unsafe.Bottom}, Size() - Vector2(unsafe.Right, unsafe.Top)};
}

bool Screen::IsKeptAwake() {
  return screenWishes->isKeptAwake;
}
void Screen::KeepAwake() {
  screenWishes->isKeptAwake = true;
}
bool Screen::IsFull() {
  return screenWishes->isFull;
}
void Screen::SetFull(bool full) {
  screenWishes->isFull = full;
}
int32_t Screen::TargetFrameRate() {
  return screenWishes->frameRate;
}
void Screen::SetTargetFrameRate(int32_t framesASecond) {
  screenWishes->frameRate = framesASecond > 0 ? framesASecond : usualFrameRate;
}
bool Screen::HasVerticalSync() {
  return screenWishes->hasVerticalSync;
}
void Screen::SetVerticalSync(bool synchronised) {
  screenWishes->hasVerticalSync = synchronised;
}

}  // namespace Engine
