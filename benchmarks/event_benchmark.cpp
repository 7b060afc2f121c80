/*
 * Times an event raised to ten subscribed listeners against a loop over ten objects behind an
 * interface. Both sides add the same number to a sum, so the difference is the way the call gets
 * there.
 */
#include "comparison.h"
#include "engine/base/event.h"

namespace {

struct Listener : Engine::Referable {
  int64_t heard = 0;
  void OnHit(int damage) { heard += damage; }
};

// The plain form of the same: an interface with one method.
struct IHitHandler {
  virtual ~IHitHandler() = default;
  virtual void OnHit(int damage) = 0;
};
struct PlainListener : IHitHandler {
  int64_t heard = 0;
  void OnHit(int damage) override { heard += damage; }
};

void RaiseToTenHandlers(benchmark::State& state) {
  Engine::Event<int> hit;
  // Made at full size before subscribing, since growing the vector later would move listeners that
  // were handed over by reference.
  std::vector<Listener> listeners(10);
  for (Listener& listener : listeners) hit.Subscribe<&Listener::OnHit>(listener);

  std::vector<std::unique_ptr<IHitHandler>> handlers;
  for (int i = 0; i < 10; ++i) handlers.push_back(std::make_unique<PlainListener>());

  constexpr int turns = 10'000;
  Compare(
      state, 6,
      [&] {
        for (int i = 0; i < turns; ++i) hit.Raise(i);
      },
      [&] {
        for (int i = 0; i < turns; ++i) {
          for (const auto& handler : handlers) handler->OnHit(i);
          // Makes each turn store its sums, so that the compiler can't fold turns together.
          benchmark::ClobberMemory();
        }
      });
}
BENCHMARK(RaiseToTenHandlers)->Name("a raise to ten handlers, against ten virtual calls");

}  // namespace
