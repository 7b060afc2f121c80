/*
 * Runs the work of the backend's lines in transactions and keeps what they share: the documents,
 * the limits, the source of ids and the open lines of each player. Transact makes the Call on the
 * storage's side, and RunInFrame takes work from there to the thread of the frames. One mutex
 * guards the documents, the lines and the id source. The work for the frames has its own, in an
 * object that a posted job can find gone.
 */
#include "server/backend/backend_service.h"

#include "engine/async/waits.h"
#include "engine/base/text.h"
#include "engine/device/digest.h"
#include "server/backend/backend_session.h"
#include "server/backend/names.h"

namespace Server {

BackendService::BackendService(StorageSettings storage, std::shared_ptr<const Server::Documents> documents, Clock clock,
                               SecondsClock seconds)
    : documents_(std::move(documents)), clock_(std::move(clock)), limits_(seconds), storage_(std::move(storage)) {
  storage_.Run(&NoteMissingLooks, [](std::exception_ptr) {});
}

std::shared_ptr<ISession> BackendService::Open(std::shared_ptr<Engine::Outbox> outbox, std::string filesAddress,
                                               bool isForOlderGame) {
  return std::make_shared<BackendSession>(*this, std::move(outbox), std::move(filesAddress), isForOlderGame);
}

std::shared_ptr<const Documents> BackendService::Documents() const {
  // The caller gets a share of its own, so a call that is running keeps its documents when
  // SetDocuments puts others in their place.
  const std::lock_guard lock(mutex_);
  return documents_;
}

void BackendService::SetDocuments(std::shared_ptr<const Server::Documents> documents) {
  const std::lock_guard lock(mutex_);
  documents_ = std::move(documents);
}

void BackendService::AddLine(const std::string& player, Engine::Outbox& line) {
  constexpr size_t mostLinesOfPlayer = 4;
  const std::lock_guard lock(mutex_);
  std::vector<Engine::Outbox*>& lines = lines_[player];
  lines.push_back(&line);
  // A fifth line closes the oldest and leaves four. A line without an address, which is one from
  // this machine, pushes nobody out.
  if (lines.size() <= mostLinesOfPlayer || line.Budget()->Address().empty()) return;
  lines.front()->Close("The player has connected again.");
  lines.erase(lines.begin());
}

void BackendService::RemoveLine(const std::string& player, const Engine::Outbox& line) {
  const std::lock_guard lock(mutex_);
  std::vector<Engine::Outbox*>& lines = lines_[player];
  std::erase(lines, &line);
  // Keeps the map from growing with every player who has ever been here. It also removes the entry
  // that the lookup above may just have made.
  if (lines.empty()) lines_.erase(player);
}

void BackendService::DrawIdsFrom(Engine::Random source) {
  const std::lock_guard lock(mutex_);
  idSource_ = source;
}

std::string BackendService::NewId() {
  constexpr size_t bytes = 8;
  const std::lock_guard lock(mutex_);
  if (!idSource_) return Engine::ToUpper(Engine::SecretText(bytes));
  // A hash of the drawn number, cut to 2 * 8 = 16 digits, has the form of the secret ids, and the
  // same source gives the same ids in the same order.
  return Engine::ToUpper(Engine::Sha256Text(Engine::Format("{0}", idSource_->Fraction())).substr(0, 2 * bytes));
}

void BackendService::Transact(std::function<void(Call&)> work, Storage::Done done) {
  storage_.Run(
      [this, work = std::move(work)](Database& database) {
        // Held until the work is done, because the call has only a reference to the documents.
        const std::shared_ptr<const Server::Documents> documents = Documents();
        Call call{database, *documents, limits_, clock_(), [this] { return NewId(); }};
        work(call);
      },
      std::move(done));
}

void BackendService::RunInFrame(std::function<void()> work) {
  if (!storage_.HasThreads()) return work();
  const std::lock_guard lock(frameWork_->mutex);
  frameWork_->waiting.push_back(std::move(work));
  Engine::Post([known = std::weak_ptr(frameWork_)] {
    const std::shared_ptr<FrameWork> frameWork = known.lock();
    if (!frameWork) return;
    std::unique_lock lock(frameWork->mutex);
    // The whole list is taken out and run without the lock, since the work may call RunInFrame
    // again. A later job may then find the list empty, which does no harm.
    const auto waiting = std::exchange(frameWork->waiting, {});
    lock.unlock();
    for (const auto& each : waiting) each();
  });
}

}  // namespace Server
