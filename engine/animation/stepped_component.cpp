/*
 * Gives the enabled components of a phase their turn in each frame, from one list per phase.
 * Enabling appends to the list, disabling empties the slot, and StepAll closes the gaps after its
 * loop. Each component remembers its place, so leaving needs no search.
 */
#include "engine/animation/stepped_component.h"

#include <vector>

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/game_object.h"

namespace Engine {

template <FramePhase Phase>
static GameStatic<std::vector<SteppedComponent<Phase>*>> steppedComponents;

template <FramePhase Phase>
void SteppedComponent<Phase>::OnEnabled() {
  place_ = steppedComponents<Phase>->size();
  steppedComponents<Phase>->push_back(this);
}

// Only empties the slot, since a Step may disable components: erasing here would shift the others
// under the loop.
template <FramePhase Phase>
void SteppedComponent<Phase>::OnDisabled() {
  (*steppedComponents<Phase>)[place_] = nullptr;
  OnStopped();
}

// One that joins meanwhile has its turn too, so that it isn't drawn once as it was built.
template <FramePhase Phase>
void SteppedComponent<Phase>::StepAll() {
  auto& components = *steppedComponents<Phase>;
  // Goes by index and asks for the size each time, because a Step may enable components and make
  // the vector move.
  for (size_t place = 0; place < components.size(); ++place) {
    SteppedComponent* component = components[place];
    if (!component) continue;
    try {
      component->Step(Time::Delta());
    } catch (...) {
      Log::Error("{0}: {1}", *component, CaughtErrorText());
    }
  }
  if (std::erase(components, nullptr) == 0) return;
  // With the gaps gone, the places are stale: in {A, null, B}, B moves from 2 to 1.
  for (size_t place = 0; place < components.size(); ++place) components[place]->place_ = place;
}

template class SteppedComponent<FramePhase::Animators>;
template class SteppedComponent<FramePhase::Effects>;
template class SteppedComponent<FramePhase::Layout>;

static const FrameSystem animatorSystem(FramePhase::Animators, &SteppedComponent<FramePhase::Animators>::StepAll);
static const FrameSystem constraintSystem(FramePhase::Effects, &SteppedComponent<FramePhase::Effects>::StepAll);
static const FrameSystem overlaySystem(FramePhase::Layout, &SteppedComponent<FramePhase::Layout>::StepAll,
                                       /*order=*/-1);

}  // namespace Engine
