/*
 * Keeps a count of free slots and a line of waiting coroutines. A turn gets its slot at once or
 * joins the line; a destroyed slot raises the count and posts an Advance, which resumes turns from
 * the front.
 */
#include "engine/async/semaphore.h"

#include "engine/async/waits.h"

namespace Engine {

class Semaphore::Queue : public std::enable_shared_from_this<Queue> {
 public:
  explicit Queue(int slots) : free_(slots) {}

  bool TryEnter(Turn& turn) {
    // Newcomers don't overtake: with one slot just given back and A still in line, B queues behind
    // A although free_ is 1.
    if (free_ <= 0 || !turns_.IsEmpty()) return false;
    GiveSlot(turn);
    return true;
  }
  void Join(Turn& turn) { turns_.Add(turn); }

  void TakeBack() {
    ++free_;
    if (!turns_.IsEmpty()) Post([self = shared_from_this()] { self->Advance(); });
  }

 private:
  void Advance() {
    while (free_ > 0 && !turns_.IsEmpty()) {
      Turn& next = *turns_.PopFront();
      GiveSlot(next);
      next.waiting.resume();
    }
  }
  void GiveSlot(Turn& turn) {
    --free_;
    turn.slot_.emplace(Slot(shared_from_this()));
  }

  int free_;
  LinkedList<Turn> turns_;
};

Semaphore::Semaphore(int slots) : queue_(std::make_shared<Queue>(slots)) {}

Semaphore::Slot::~Slot() {
  if (queue_) queue_->TakeBack();
}

bool Semaphore::Turn::await_ready() {
  return token_.IsCancelled() || queue_->TryEnter(*this);
}

void Semaphore::Turn::await_suspend(std::coroutine_handle<> self) {
  waiting = self;
  queue_->Join(*this);
  registration_ = token_.Register([this] {
    Leave();
    waiting.resume();
  });
}

Semaphore::Slot Semaphore::Turn::await_resume() {
  // No slot here means that the token ended the wait.
  if (!slot_) throw OperationCanceled();
  return std::move(*slot_);
}

}  // namespace Engine
