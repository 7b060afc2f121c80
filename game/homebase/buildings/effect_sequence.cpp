/*
 * Steps one piece of work through its effects; isAtWork_ tells a late Loop whether the work still
 * goes on.
 */
#include "game/homebase/buildings/effect_sequence.h"

namespace Game {

bool EffectSequence::Start() {
  if (!start_.from) return false;
  isAtWork_ = true;
  Hide(reveal_);
  Hide(ready_);
  Show(start_);
  return true;
}

void EffectSequence::Loop() {
  Hide(start_);
  if (isAtWork_) Show(loop_);
}

void EffectSequence::Ready() {
  isAtWork_ = false;
  Hide(loop_);
  Show(ready_);
}

void EffectSequence::Reveal(bool showEffect) {
  isAtWork_ = false;
  Hide(ready_);
  Hide(loop_);
  if (showEffect) Show(reveal_);
}

void EffectSequence::Show(Effect& effect) {
  // Without a template or a parent nothing is made, and the next call tries again. Once made, the
  // same object is reused.
  if (!effect.made && effect.from && parent_) effect.made = Engine::Instantiate(*effect.from, parent_.Get());
  if (effect.made) effect.made->SetActive(true);
}

void EffectSequence::Hide(Effect& effect) {
  if (effect.made) effect.made->SetActive(false);
}

}  // namespace Game
