/*
 * Shows texts one after another in a single bubble, each until its time runs out or it is removed.
 * When one ends, the next in the queue takes its place; after the last, the bubble hides or is
 * destroyed and tells its listeners. One timer on the component drives this, and each new text
 * replaces it.
 */
#include "game/hud/speech/ui_speech_bubble.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/tweens.h"
#include "engine/base/newest.h"
#include "engine/scene/game_object.h"
#include "engine/ui/ui_tweens.h"

namespace Game {

void UISpeechBubble::OnCreated() {
  Object().SetActive(false);
}

void UISpeechBubble::ShowSpeechBubble(std::string text, float delay) {
  Engine::TextLabel& label = *SpeechBubbleMessageTxt;
  label.SetText(std::move(text));
  label.Rectangle().SetWidth(std::min(WidestText, std::ceil(label.Measure(Engine::Horizontal).Preferred)));

  // The whole bubble fades in only when it was hidden. If it already shows, just the text fades,
  // so the frame doesn't blink between texts.
  Engine::CanvasGroup& fading = std::exchange(speechBubbleIsDiplayed_, true) ? *BubbleTxtAlpha : *BubbleAlpha;
  Object().SetActive(true);
  Engine::Tweens::Kill(fading);
  fading.Alpha = 0;
  Engine::UiTweens::Fade(fading, 1, {.Seconds = 0.4f});

  Engine::Tweens::Kill(*this);
  if (delay != untilRemoved) Engine::Tweens::After(*this, delay, [this] { RemoveCurrentSpeechBubble(); });
}

void UISpeechBubble::QueueSpeechBubble(std::string text) {
  constexpr size_t mostQueued = 5;
  Engine::AddToNewest(mostQueued, speechBubbleQueue_, std::move(text));
  if (!speechBubbleIsDiplayed_) ShowNext();
}

void UISpeechBubble::ShowNext() {
  ShowSpeechBubble(std::move(speechBubbleQueue_.front()), 2);
  speechBubbleQueue_.pop_front();
}

void UISpeechBubble::RemoveSpeechBubble() {
  // The queue must be empty first, or the next call would show the next text instead of closing.
  speechBubbleQueue_.clear();
  RemoveCurrentSpeechBubble();
}

void UISpeechBubble::RemoveCurrentSpeechBubble() {
  if (!speechBubbleQueue_.empty()) return ShowNext();
  const bool isKept = SpeechCompleteBehaviour == BubbleOnCompleteBehaviour::Hidden;
  // A removal by hand leaves the timer running, and it would close the bubble and raise the events
  // a second time.
  Engine::Tweens::Kill(*this);
  speechBubbleIsDiplayed_ = false;
  Object().SetActive(false);
  if (!isKept) Engine::Destroy(Object());
  QueueSpeechComplete.Raise(*this);
  (isKept ? BubbleAutoHide : BubbleAutoDestroyed).Raise(*this);
}

}  // namespace Game
