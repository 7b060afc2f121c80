/*
 * Carries a conversation over one websocket, for either end. Adopt ties the connection to the
 * conversation and its outbox, and must come before Converse, which starts reading and writing.
 * Reads follow one another, each complete frame going to the conversation; writes take frames from
 * the outbox until it has none, and its alarm starts them again. An outbox that is closed leads to
 * a farewell, and every way out ends in Close, which works once.
 */
#include "engine/online/sockets/connection.h"

namespace Engine::Sockets {

static constexpr std::chrono::seconds farewellTime{2};
static constexpr size_t readAtOnce = 64 << 10;
static constexpr size_t keptBuffer = 8 << 10;

Connection::Connection(Tcp::socket socket, Connections& all, std::shared_ptr<MemoryBudget> budget)
    : webSocket_(std::move(socket)), share_(SIZE_MAX, std::move(budget)), all_(all) {
  all_.insert(this);
}

Connection::~Connection() {
  Close("The line has ended.");
  all_.erase(this);
}

void Connection::HangUp() {
  conversation_ ? conversation_->Outgoing->Close("The program ends.") : Close("");
}

void Connection::HangUpOnStranger() {
  if (!conversation_ || (conversation_->IsWelcome && !conversation_->IsWelcome())) Close("Others need the place.");
}

// Setting a new time cancels the wait before, whose handler then gets an error and does nothing.
// The timer holds the connection only weakly, so a deadline never keeps it alive, and isFine is
// asked only when the time is up.
void Connection::Allow(asio::steady_timer& deadline, std::chrono::milliseconds time, std::function<bool()> isFine) {
  deadline.expires_after(time);
  deadline.async_wait([known = weak_from_this(), isFine = std::move(isFine)](SocketError error) {
    const auto self = known.lock();
    if (!error && self && !self->isClosed_ && !(isFine && isFine())) self->Close("The other end takes too long.");
  });
}

void Connection::AllowSilence(websocket::stream_base::duration time) {
  webSocket_.set_option(websocket::stream_base::timeout{websocket::stream_base::none(), time, true});
}

void Connection::Secure(std::shared_ptr<asio::ssl::context> context) {
  tlsContext_ = std::move(context);
  Stream().tls = std::make_unique<asio::ssl::stream<Tcp::socket&>>(Stream().socket, *tlsContext_);
}

void Connection::Adopt(Conversation conversation) {
  conversation_ = std::move(conversation);
  conversation_->Outgoing->SetAlarm([known = weak_from_this(), executor = webSocket_.get_executor()] {
    // Posted, so that OnAlarm runs on the connection's executor wherever the alarm rings, and not
    // inside the outbox's call.
    asio::post(executor, [known] {
      if (const auto self = known.lock()) self->OnAlarm();
    });
  });
  webSocket_.binary(true);
  webSocket_.auto_fragment(false);
  webSocket_.read_message_max(conversation_->LargestFrame);
  AllowSilence(silenceTime_);
}

void Connection::Converse() {
  Stream().socket.set_option(Tcp::no_delay(true));
  buffer_ = {};
  isOpen_ = true;
  Read();
  OnAlarm();
}

void Connection::Close(const std::string& reason) {
  if (std::exchange(isClosed_, true)) return;
  beast_close_socket(Stream());
  for (asio::steady_timer* each : {&deadline_, &readDeadline_, &writeDeadline_}) each->cancel();
  AllowSilence(websocket::stream_base::none());
  if (!conversation_) return;
  // The alarm goes first, or closing the outbox could call back into a connection that is ending.
  conversation_->Outgoing->SetAlarm({});
  conversation_->Outgoing->Close(reason);
  if (conversation_->End) conversation_->End(reason);
  conversation_.reset();
}

void Connection::Read() {
  webSocket_.async_read_some(buffer_, readAtOnce, Continuation(Then([this] { OnRead(); })));
}

void Connection::OnRead() {
  if (!share_.Resize(buffer_.capacity())) return Close("There is no room for the frame.");
  const bool wasInFrame = std::exchange(isInFrame_, !webSocket_.is_message_done());
  // Set only with the first part of a frame and not moved by later ones, so a slow peer has this
  // time for the whole frame.
  if (isInFrame_ && !wasInFrame && frameTime_) Allow(readDeadline_, *frameTime_);
  if (!isInFrame_) {
    readDeadline_.cancel();
    const std::span frame(static_cast<const uint8_t*>(buffer_.data().data()), buffer_.size());
    if (!isLeaving_) ForEachMessage(frame, conversation_->Receive);
    buffer_.clear();
    if (buffer_.capacity() > keptBuffer) buffer_.shrink_to_fit();
    share_.Shrink(0);
  }
  Read();
}

void Connection::OnAlarm() {
  if (isClosed_) return;
  // One who doesn't read never gets to the end of what is being written.
  if (conversation_->Outgoing->IsClosed() && !std::exchange(isLeaving_, true)) Allow(farewellTime);
  if (isOpen_ && !isWriting_) Write();
}

void Connection::Write() {
  Outbox::Taken taken = conversation_->Outgoing->Take();
  frame_ = std::move(taken.Frame);
  if (!frameShare_.Resize(frame_.size())) return Close("There is no room for the frame.");
  writeDeadline_.cancel();
  if (frame_.size() > keptBuffer && frameTime_) Allow(writeDeadline_, *frameTime_);
  // Stays set through the closing handshake too, so that an alarm can't start a second write
  // beside it.
  isWriting_ = !frame_.empty() || taken.End;
  if (!frame_.empty()) {
    webSocket_.async_write(asio::buffer(frame_), Continuation(Then([this] { Write(); })));
  } else if (taken.End) {
    AllowSilence(websocket::stream_base::none());  // the farewell has a time of its own, and Beast can't take both
    webSocket_.async_close(websocket::close_code::normal, Then([this, reason = *taken.End] { Close(reason); }));
  }
}

}  // namespace Engine::Sockets
