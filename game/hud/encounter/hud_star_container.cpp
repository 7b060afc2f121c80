/*
 * Fills the encounter's stars as goals are met and lets the newest bounce. OnFrame decides how
 * many places are seen, DisplayCompletion how many of them are full. Both lock the weakly held
 * completion first and do nothing once it is gone.
 */
#include "game/hud/encounter/hud_star_container.h"

#include "engine/animation/tweens.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/map/encounter_completion.h"

namespace Game {

void HUDStarContainer::Init(std::shared_ptr<EncounterCompletion> completion) {
  encounterCompletion_ = completion;
  if (completion) completion->OnCompletionChange.Subscribe<&HUDStarContainer::DisplayCompletion>(*this);
}

// What a level holds turns up bit by bit.
void HUDStarContainer::OnFrame() {
  const std::shared_ptr<EncounterCompletion> goals = encounterCompletion_.lock();
  if (!goals) return;
  for (int index = 0; const auto& star : StarList) {
    // With 3 places and 2 stars to earn, indices 0 and 1 are on and 2 is off.
    star->Object().Parent()->SetActive(index++ < goals->StarsToEarn());
  }
}

void HUDStarContainer::DisplayCompletion() {
  const std::shared_ptr<EncounterCompletion> goals = encounterCompletion_.lock();
  if (!goals) return;
  const int stars = goals->StarsEarned();
  for (int index = 0; const auto& star : StarList) star->SetFillAmount(index++ < stars ? 1 : 0);
  // Bounces only if the count has changed, and only the last star: from 1 to 3 it is index 2. A
  // fall to 0 gives -1, which BumpStar turns away.
  if (std::exchange(currentNbOfStar_, stars) != stars) BumpStar(stars - 1);
}

void HUDStarContainer::BumpStar(int index) {
  if (index < 0 || index >= std::ssize(StarList)) return;
  Engine::GameObject& star = StarList[static_cast<size_t>(index)]->Object();
  // Enlarged at once; the tween then brings it back to 1.
  star.Transform.SetLocalScale({1.75f, 1.75f, 1});
  Engine::Tweens::Scale(star, 1.f,
                        {.Seconds = BounceAnimTime,
                         .Ease = bounceCurve,
                         .OnStart = [] { PlayUISound("ThirdStar"); },
                         .OnComplete = [this, &star] { PlayStarVFX(&star); },
                         .Owner = this});
}

void HUDStarContainer::PlayStarVFX(Engine::GameObject* parent) const {
  if (parent) Engine::Instantiate(*starVFXPrefab, parent);
}

}  // namespace Game
