#pragma once

#include <deque>
#include <string>

#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/text/text_label.h"

namespace Game {

enum class BubbleOnCompleteBehaviour { Destroyed, Hidden };

// Shows one text at a time, and goes when there is no more.
class UISpeechBubble final : public Engine::Component {
 public:
  static constexpr float untilRemoved = -1;

  Engine::Ref<Engine::TextLabel> SpeechBubbleMessageTxt;
  Engine::Ref<Engine::CanvasGroup> BubbleAlpha, BubbleTxtAlpha;
  BubbleOnCompleteBehaviour SpeechCompleteBehaviour = BubbleOnCompleteBehaviour::Destroyed;
  float WidestText = 220;  // a longer one wraps

  Engine::Event<UISpeechBubble&> QueueSpeechComplete, BubbleAutoHide, BubbleAutoDestroyed;

  bool IsDisplayed() const { return speechBubbleIsDiplayed_; }
  void ShowSpeechBubble(std::string text, float delay);  // at once, in place of the one that shows
  void QueueSpeechBubble(std::string text);              // for two seconds, when its turn comes
  void RemoveSpeechBubble();                             // with all that wait
  void RemoveCurrentSpeechBubble();

 private:
  void OnCreated() override;
  void ShowNext();

  std::deque<std::string> speechBubbleQueue_;  // of those that wait
  bool speechBubbleIsDiplayed_ = false;
};

}  // namespace Game
