/*
 * Gathers messages for another party to collect, under one lock. Each is appended to a single
 * frame behind its four-byte length, and Take hands over the whole frame at once. An alarm tells
 * the collector when there is something to fetch.
 */
#include "engine/online/line/outbox.h"

#include <cstring>

#include "engine/online/line/wire.h"

namespace Engine {

static constexpr size_t bytesOfBeingBehind = 64 << 10;

void Outbox::Push(std::span<const uint8_t> message) {
  const std::lock_guard lock(mutex_);
  Append(message);
}

void Outbox::PushUnlessBehind(std::span<const uint8_t> message) {
  const std::lock_guard lock(mutex_);
  // Drops the message silently once 64 KiB are waiting, for what may be missed.
  if (frame_.size() < bytesOfBeingBehind) Append(message);
}

void Outbox::Append(std::span<const uint8_t> message) {
  if (end_) return;
  const size_t start = frame_.size();
  const auto length = static_cast<uint32_t>(message.size());
  if (share_.Resize(start + sizeof(length) + message.size())) {
    frame_.resize(start + sizeof(length));
    std::memcpy(&frame_[start], &length, sizeof(length));
    frame_.insert(frame_.end(), message.begin(), message.end());
  } else {
    // Too much waiting ends the line and discards the whole frame, whereas Close leaves it to be
    // collected.
    frame_ = std::vector<uint8_t>();
    share_.Shrink(0);
    end_ = "Too much is waiting on the line.";
  }
  // Rings only for the first message in an empty frame, as one Take fetches those that follow,
  // too. It rings with the lock held.
  if ((start == 0 || end_) && alarm_) alarm_();
}

void Outbox::Close(std::string reason) {
  const std::lock_guard lock(mutex_);
  if (end_) return;
  end_ = std::move(reason);
  if (alarm_) alarm_();
}

bool Outbox::IsClosed() const {
  const std::lock_guard lock(mutex_);
  return end_.has_value();
}

Outbox::Taken Outbox::Take() {
  const std::lock_guard lock(mutex_);
  share_.Shrink(0);
  // The frame leaves, but end_ stays, so later calls report it again.
  return {std::exchange(frame_, {}), end_};
}

ILine::Arrivals Outbox::TakeMessages() {
  Taken taken = Take();
  ILine::Arrivals arrivals{.Messages = {}, .End = std::move(taken.End)};
  ForEachMessage(taken.Frame, [&](Wire::ByteSpan each) { arrivals.Messages.emplace_back(each.begin(), each.end()); });
  return arrivals;
}

void Outbox::SetAlarm(std::function<void()> alarm) {
  const std::lock_guard lock(mutex_);
  alarm_ = std::move(alarm);
}

void ForEachMessage(std::span<const uint8_t> frame, const std::function<void(std::span<const uint8_t>)>& take) {
  BinaryReader reader(frame);
  while (reader.Left() > 0) {
    // With fewer than four bytes left there is no length to read; SIZE_MAX makes the next check
    // throw.
    const size_t length = reader.Left() < sizeof(uint32_t) ? SIZE_MAX : reader.Read<uint32_t>();
    if (length > reader.Left()) throw Wire::Malformed("The frame ends in the middle of a message.");
    take(reader.ReadBytes(length));
  }
}

}  // namespace Engine
