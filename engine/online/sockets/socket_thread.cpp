// The one source that knows Boost. It is slow to compile, so it includes little of ours and has its folder to itself.

#include "engine/online/sockets/socket_thread.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>
#include <map>
#include <set>
#include <thread>

#include "engine/online/line/outbox.h"

namespace Engine {
namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
namespace websocket = beast::websocket;
using Tcp = asio::ip::tcp;
using SocketError = boost::system::error_code;
using Continuation = std::function<void(SocketError, size_t)>;

constexpr std::chrono::seconds connectTime{15};
constexpr std::chrono::seconds silenceTime{40};  // a ping goes out after half of it
constexpr std::chrono::seconds downloadTime{120};
constexpr std::chrono::seconds farewellTime{2};
constexpr size_t mostConnections = 12'000;
constexpr size_t mostConnectionsOfOneAddress = 256;
constexpr size_t mostBytesOfOneAddress = 48 << 20;
constexpr size_t readAtOnce = 64 << 10;
// A read buffer that has grown beyond this is given back after its frame, and only frames beyond
// it get a deadline for writing.
constexpr size_t keptBuffer = 8 << 10;

// A socket with or without TLS as one class: as templates over both, this file would take four times as long.
class SocketStream {
 public:
  using executor_type = Tcp::socket::executor_type;
  explicit SocketStream(Tcp::socket connected) : socket(std::move(connected)) {}
  executor_type get_executor() { return socket.get_executor(); }

  template <class Buffers, class Handler>
  void async_read_some(const Buffers& buffers, Handler&& handler) {
    Read(Gather<asio::mutable_buffer>(buffers), Copyable(std::forward<Handler>(handler)));
  }
  template <class Buffers, class Handler>
  void async_write_some(const Buffers& buffers, Handler&& handler) {
    Write(Gather<asio::const_buffer>(buffers), Copyable(std::forward<Handler>(handler)));
  }
  friend void beast_close_socket(SocketStream& stream) {
    SocketError ignored;
    stream.socket.close(ignored);
  }
  template <class Handler>
  friend void async_teardown(beast::role_type, SocketStream& stream, Handler&& handler) {
    beast_close_socket(stream);
    asio::post(stream.get_executor(), beast::bind_front_handler(std::forward<Handler>(handler), SocketError()));
  }

  Tcp::socket socket;
  std::unique_ptr<asio::ssl::stream<Tcp::socket&>> tls;

 private:
  template <class Buffer>
  using Gathered = std::array<Buffer, 4>;

  template <class Buffer, class Buffers>
  static Gathered<Buffer> Gather(const Buffers& buffers) {
    Gathered<Buffer> gathered;
    size_t count = 0;
    for (const Buffer buffer : beast::buffers_range_ref(buffers)) {
      // Of five filled buffers the fifth is dropped; that is allowed, as a partial read or write
      // is completed by a later call. Unused places stay empty buffers.
      if (buffer.size() > 0 && count < gathered.size()) gathered[count++] = buffer;
    }
    return gathered;
  }
  template <class Handler>
  static Continuation Copyable(Handler handler) {
    return [kept = std::make_shared<Handler>(std::move(handler))](SocketError error, size_t size) {
      (*kept)(error, size);
    };
  }
  void Read(const Gathered<asio::mutable_buffer>& buffers, Continuation next) {
    tls ? tls->async_read_some(buffers, std::move(next)) : socket.async_read_some(buffers, std::move(next));
  }
  void Write(const Gathered<asio::const_buffer>& buffers, Continuation next) {
    tls ? tls->async_write_some(buffers, std::move(next)) : socket.async_write_some(buffers, std::move(next));
  }
};

// The set doesn't own its connections: each enters itself when made and leaves in its destructor,
// so the set must outlive them.
class Connection;
using Connections = std::set<Connection*>;

// Either end of one socket. It lives for as long as one of its operations is under way.
class Connection : public std::enable_shared_from_this<Connection> {
 public:
  Connection(Tcp::socket socket, Connections& all, std::shared_ptr<MemoryBudget> budget = MemoryBudget::OfProcess())
      : webSocket_(std::move(socket)), share_(SIZE_MAX, std::move(budget)), all_(all) {
    all_.insert(this);
  }
  // Reached when the last handler has let go. Close does nothing if it has run before; otherwise
  // it still tells the conversation that the line has ended.
  virtual ~Connection() {
    Close("The line has ended.");
    all_.erase(this);
  }

  // With a conversation only the outbox is closed, so that the other end can get a proper
  // farewell; a line still in its HTTP stage is cut at once.
  void HangUp() { conversation_ ? conversation_->Outgoing->Close("The program ends.") : Close(""); }

 protected:
  // A handler that goes on with a step, unless the operation has failed.
  auto Then(std::function<void()> step) {
    // The handler owns the connection, which is what keeps it alive between steps, so a step may
    // capture a bare this. Exceptions end here as a closed connection; otherwise they would leave
    // the loop's run and end the program.
    return [self = shared_from_this(), step = std::move(step)](SocketError error, auto&&...) {
      try {
        if (error) return self->Close(error.message());
        if (!self->isClosed_) step();
      } catch (const std::exception& fault) {
        self->Close(fault.what());
      }
    };
  }

  // Stages share this one deadline: connecting, the request, the download and the farewell each
  // replace the time set before.
  void Allow(std::chrono::milliseconds time, std::function<bool()> isFine = {}) {
    Allow(deadline_, time, std::move(isFine));
  }

  // Setting the time anew aborts the wait under way, whose handler then sees an error and does
  // nothing. Only a weak pointer is kept, so a connection that is done needn't wait for its timer.
  void Allow(asio::steady_timer& deadline, std::chrono::milliseconds time, std::function<bool()> isFine = {}) {
    deadline.expires_after(time);
    deadline.async_wait([known = weak_from_this(), isFine = std::move(isFine)](SocketError error) {
      const auto self = known.lock();
      if (!error && self && !self->isClosed_ && !(isFine && isFine())) self->Close("The other end takes too long.");
    });
  }

  void Secure(std::shared_ptr<asio::ssl::context> context) {
    tlsContext_ = std::move(context);
    Stream().tls = std::make_unique<asio::ssl::stream<Tcp::socket&>>(Stream().socket, *tlsContext_);
  }

  void Adopt(Conversation conversation) {
    conversation_ = std::move(conversation);
    // Posting brings the call to the loop's thread, wherever the outbox rings, and the weak
    // pointer lets it arrive after the connection has gone.
    conversation_->Outgoing->SetAlarm([known = weak_from_this(), executor = webSocket_.get_executor()] {
      asio::post(executor, [known] {
        if (const auto self = known.lock()) self->OnAlarm();
      });
    });
    webSocket_.binary(true);
    webSocket_.auto_fragment(false);
    webSocket_.read_message_max(conversation_->LargestFrame);
    // Beast gets no time limit for the handshake, as deadline_ covers it; after 40 seconds of
    // silence it gives up, with a ping after 20.
    webSocket_.set_option(websocket::stream_base::timeout{websocket::stream_base::none(), silenceTime, true});
  }

  void Converse() {
    Stream().socket.set_option(Tcp::no_delay(true));
    buffer_ = {};
    isOpen_ = true;
    Read();
    OnAlarm();
  }

  // May be called again from the conversation's own callbacks, so the flag is set before anything
  // else. The conversation is let go last, after its alarm is off, its outbox closed and End told;
  // from then on conversation_ is empty, and steps must not run.
  void Close(const std::string& reason) {
    if (std::exchange(isClosed_, true)) return;
    beast_close_socket(Stream());
    for (asio::steady_timer* each : {&deadline_, &readDeadline_, &writeDeadline_}) each->cancel();
    webSocket_.set_option(
        websocket::stream_base::timeout{websocket::stream_base::none(), websocket::stream_base::none(), false});
    if (!conversation_) return;
    conversation_->Outgoing->SetAlarm({});
    conversation_->Outgoing->Close(reason);
    if (conversation_->End) conversation_->End(reason);
    conversation_.reset();
  }

  SocketStream& Stream() { return webSocket_.next_layer(); }

  std::shared_ptr<asio::ssl::context> tlsContext_;
  websocket::stream<SocketStream, /*deflateSupported=*/false> webSocket_;
  beast::flat_buffer buffer_;
  MemoryShare share_;
  std::optional<Conversation> conversation_;
  asio::steady_timer deadline_{webSocket_.get_executor()};
  // A frame on its way holds memory that all peers share, and one byte now and then would hold it for ever.
  std::optional<std::chrono::milliseconds> frameTime_;

 private:
  void Read() {
    webSocket_.async_read_some(buffer_, readAtOnce, Continuation(Then([this] { OnRead(); })));
  }

  // The share is charged with the buffer's capacity while a frame comes in. A frame of 150 KiB
  // takes at least three reads of up to 64 KiB: the first starts the read deadline, those between
  // leave it alone, and the last cancels it, delivers the messages and returns the memory.
  void OnRead() {
    if (!share_.Resize(buffer_.capacity())) return Close("There is no room for the frame.");
    const bool wasInFrame = std::exchange(isInFrame_, !webSocket_.is_message_done());
    if (isInFrame_ && !wasInFrame && frameTime_) Allow(readDeadline_, *frameTime_);
    if (!isInFrame_) {
      readDeadline_.cancel();
      const std::span frame(static_cast<const uint8_t*>(buffer_.data().data()), buffer_.size());
      // Once leaving, messages are dropped, though reading goes on, so that Beast still handles
      // pings and the close frame of the other end.
      if (!isLeaving_) ForEachMessage(frame, conversation_->Receive);
      buffer_.clear();
      if (buffer_.capacity() > keptBuffer) buffer_.shrink_to_fit();
      share_.Shrink(0);
    }
    Read();
  }

  // The farewell is timed once, as later alarms find isLeaving_ set. With a write under way
  // nothing is started here: it calls Write again when done and finds what is new.
  void OnAlarm() {
    if (isClosed_) return;
    // One who doesn't read never gets to the end of what is being written.
    if (conversation_->Outgoing->IsClosed() && !std::exchange(isLeaving_, true)) Allow(farewellTime);
    if (isOpen_ && !isWriting_) Write();
  }

  // Runs in rounds: each finished write calls it again until the outbox gives an empty frame. Then
  // isWriting_ is false and the next alarm starts over, unless the outbox has ended, which leads
  // to the closing handshake and Close.
  void Write() {
    Outbox::Taken taken = conversation_->Outgoing->Take();
    frame_ = std::move(taken.Frame);
    if (!frameShare_.Resize(frame_.size())) return Close("There is no room for the frame.");
    writeDeadline_.cancel();
    if (frame_.size() > keptBuffer && frameTime_) Allow(writeDeadline_, *frameTime_);
    isWriting_ = !frame_.empty() || taken.End;
    if (!frame_.empty()) {
      webSocket_.async_write(asio::buffer(frame_), Continuation(Then([this] { Write(); })));
    } else if (taken.End) {
      webSocket_.async_close(websocket::close_code::normal, Then([this, reason = *taken.End] { Close(reason); }));
    }
  }

  Connections& all_;
  std::vector<uint8_t> frame_;
  // Draws on the same budget as share_, which is declared earlier and so is ready here.
  MemoryShare frameShare_{SIZE_MAX, share_.Budget()};
  asio::steady_timer readDeadline_{webSocket_.get_executor()};
  asio::steady_timer writeDeadline_{webSocket_.get_executor()};
  bool isOpen_ = false;
  bool isInFrame_ = false;
  bool isWriting_ = false;
  bool isLeaving_ = false;
  bool isClosed_ = false;
};

class OutgoingConnection final : public Connection {
 public:
  OutgoingConnection(asio::io_context& context, Connections& all, SocketAddress address, std::string target)
      : Connection(Tcp::socket(context), all), address_(std::move(address)), target_(std::move(target)) {}

  void Start(Conversation conversation) {
    Adopt(std::move(conversation));
    Allow(connectTime);
    resolver_.async_resolve(
        address_.Host, std::to_string(address_.Port),
        [this, self = shared_from_this()](SocketError error, const Tcp::resolver::results_type& found) {
          Then([&] { asio::async_connect(Stream().socket, found, Then([this] { OnConnected(); })); })(error);
        });
  }

 private:
  void OnConnected() {
    if (!address_.IsSecure) return Upgrade();
    const auto context = std::make_shared<asio::ssl::context>(asio::ssl::context::tls_client);
    SSL_CTX_set_min_proto_version(context->native_handle(), TLS1_2_VERSION);
    // Without a certificate of its own, the address is checked against those that the system
    // trusts.
    address_.TrustedCertificate.empty() ? context->set_default_verify_paths()
                                        : context->load_verify_file(address_.TrustedCertificate);
    context->set_verify_mode(asio::ssl::verify_peer);
    context->set_verify_callback(asio::ssl::host_name_verification(address_.Host));
    // The stream takes over the context's settings when it is made, so all of them must be set
    // before.
    Secure(context);
    SSL_set_tlsext_host_name(Stream().tls->native_handle(), address_.Host.c_str());
    Stream().tls->async_handshake(asio::ssl::stream_base::client, Then([this] { Upgrade(); }));
  }

  void Upgrade() {
    const std::string host = address_.Host.find(':') == std::string::npos ? address_.Host : "[" + address_.Host + "]";
    webSocket_.async_handshake(host + ":" + std::to_string(address_.Port), target_, Then([this] {
                                 if (!conversation_->Outgoing->IsClosed()) deadline_.cancel();
                                 Converse();
                               }));
  }

  SocketAddress address_;
  std::string target_;
  Tcp::resolver resolver_{webSocket_.get_executor()};
};

struct Listening {
  // The lines from one address. Those from this machine have no limits of their own.
  struct Caller {
    size_t connections = 0;
    std::shared_ptr<MemoryBudget> budget = std::make_shared<MemoryBudget>(mostBytesOfOneAddress);
  };
  std::shared_ptr<MemoryBudget> BudgetOf(const asio::ip::address& from) {
    return from.is_loopback() ? MemoryBudget::OfProcess() : callers[from].budget;
  }

  ListenerSettings settings;
  WebService service;
  std::shared_ptr<asio::ssl::context> tls{};
  std::map<asio::ip::address, Caller> callers{};
};

class IncomingConnection final : public Connection {
 public:
  // The budget is asked for before the arguments are moved into members, as the base is
  // initialized first.
  IncomingConnection(Tcp::socket socket, Connections& all, std::shared_ptr<Listening> listening, asio::ip::address from)
      : Connection(std::move(socket), all, listening->BudgetOf(from)),
        listening_(std::move(listening)),
        from_(std::move(from)) {
    ++listening_->callers[from_].connections;
  }
  ~IncomingConnection() override {
    if (--listening_->callers[from_].connections == 0) listening_->callers.erase(from_);
  }

  void Start() {
    // This line is counted already, so 256 get in and the next is refused. Returning without an
    // operation lets the connection go, which closes the socket.
    if (!from_.is_loopback() && listening_->callers[from_].connections > mostConnectionsOfOneAddress) return;
    Allow(listening_->settings.Patience);
    if (!listening_->tls) return ReadRequest();
    Secure(listening_->tls);
    Stream().tls->async_handshake(asio::ssl::stream_base::server, Then([this] { ReadRequest(); }));
  }

 private:
  void ReadRequest() {
    const auto request = std::make_shared<http::request<http::empty_body>>();
    http::async_read(Stream(), buffer_, *request, Continuation(Then([this, request] { Serve(*request); })));
  }

  // Checks in order: anything but GET gets 405, a plain request a file or 404, a websocket from a
  // web page 403, and a target without a conversation 404. Only then is the line adopted, so that
  // refusals can still be answered over HTTP.
  void Serve(const http::request<http::empty_body>& request) {
    const std::string host(request[http::field::host]), target(request.target());
    if (request.method() != http::verb::get) return Answer(http::status::method_not_allowed);
    if (!websocket::is_upgrade(request)) {
      std::optional<std::string> file = listening_->service.Find(host, target);
      return file ? Answer(http::status::ok, std::move(*file)) : Answer(http::status::not_found);
    }
    if (request.count(http::field::origin) > 0) return Answer(http::status::forbidden);  // a page in a browser
    std::optional<Conversation> conversation = listening_->service.Converse(host, target, share_.Budget());
    if (!conversation) return Answer(http::status::not_found);
    Adopt(std::move(*conversation));
    frameTime_ = listening_->settings.FrameTime;
    // Moves the deadline that has run since the start. When it strikes, the line stays only if the
    // conversation has no test for welcome or passes it.
    Allow(listening_->settings.Patience, [this] { return !conversation_->IsWelcome || conversation_->IsWelcome(); });
    webSocket_.async_accept(request, Then([this] { Converse(); }));
  }

  void Answer(http::status status, std::string body = {}) {
    if (!share_.Resize(body.size())) return Answer(http::status::service_unavailable);
    const auto response = std::make_shared<http::response<http::string_body>>(status, 11, std::move(body));
    response->set(http::field::content_type, "application/octet-stream");
    response->keep_alive(false);
    response->prepare_payload();
    Allow(downloadTime);
    http::async_write(Stream(), *response, Continuation(Then([this, response] { Close(""); })));
  }

  std::shared_ptr<Listening> listening_;
  asio::ip::address from_;
};

std::shared_ptr<asio::ssl::context> ServerTls(const ListenerSettings& settings) {
  const auto context = std::make_shared<asio::ssl::context>(asio::ssl::context::tls_server);
  SSL_CTX_set_min_proto_version(context->native_handle(), TLS1_2_VERSION);
  SocketError error;
  // The certificate comes before the key, as OpenSSL compares a new key with the certificate it
  // has and so reports one that doesn't fit.
  context->use_certificate_chain_file(settings.CertificateFile, error);
  if (error) throw std::runtime_error(settings.CertificateFile + " is no certificate that can be read.");
  context->use_private_key_file(settings.KeyFile, asio::ssl::context::pem, error);
  if (error) throw std::runtime_error(settings.KeyFile + " isn't the key of the certificate.");
  return context;
}

}  // namespace

struct SocketThread::Loop {
  struct Door {
    Tcp::acceptor acceptor;
    asio::steady_timer pause;
    std::shared_ptr<Listening> listening;
  };

  void Accept(const std::shared_ptr<Door>& door) {
    door->acceptor.async_accept([this, door](SocketError error, Tcp::socket socket) {
      if (!door->acceptor.is_open()) return;
      if (error) {  // out of file descriptors, most likely
        door->pause.expires_after(std::chrono::milliseconds(100));
        return door->pause.async_wait([this, door](SocketError) { Accept(door); });
      }
      // The next caller is awaited first, so that no way out below can stop the listening.
      Accept(door);
      const asio::ip::address from = socket.remote_endpoint(error).address();
      // The set holds outgoing lines too. With 12,000 in it the socket is dropped, which closes
      // it.
      if (error || connections.size() >= mostConnections) return;
      std::make_shared<IncomingConnection>(std::move(socket), connections, door->listening, from)->Start();
    });
  }

  void End() {
    for (const auto& door : doors) door->acceptor.close();
    // No connection is destroyed inside this loop, since the handlers that hold them run later, so
    // the set doesn't change under it.
    for (Connection* connection : connections) connection->HangUp();
  }

  // Declared before the context, whose destruction drops the handlers left and with them
  // connections that still take themselves out of this set.
  Connections connections;
  asio::io_context context{1};
  asio::executor_work_guard<asio::io_context::executor_type> work{context.get_executor()};
  std::vector<std::shared_ptr<Door>> doors;
  // Last, because the thread starts at once and uses the members above.
  std::thread thread{[this] { context.run(); }};
};

SocketThread::SocketThread() : loop_(std::make_unique<Loop>()) {}

SocketThread::~SocketThread() {
  // The doors and connections belong to the loop's thread, so the ending is posted there. With the
  // guard gone, run returns once no operation is left, and only then may the loop be destroyed.
  asio::post(loop_->context, [this] { loop_->End(); });
  loop_->work.reset();
  loop_->thread.join();
}

void SocketThread::Connect(SocketAddress address, std::string target, Conversation conversation) {
  asio::post(loop_->context, [=, loop = loop_.get()] {
    std::make_shared<OutgoingConnection>(loop->context, loop->connections, address, target)->Start(conversation);
  });
}

// Certificate, address and port are tried on the caller's thread, so that a failure is thrown to
// the caller. Only the accepting is posted to the loop. With port 0 the system picks one, and the
// returned port tells which.
uint16_t SocketThread::Listen(const ListenerSettings& settings, WebService service) {
  const auto listening = std::make_shared<Listening>(settings, std::move(service));
  if (!settings.CertificateFile.empty()) listening->tls = ServerTls(settings);
  try {
    Tcp::acceptor acceptor(loop_->context, {asio::ip::make_address(settings.Address), settings.Port});
    const uint16_t port = acceptor.local_endpoint().port();
    const auto door = std::make_shared<Loop::Door>(std::move(acceptor), asio::steady_timer(loop_->context), listening);
    asio::post(loop_->context, [loop = loop_.get(), door] { loop->Accept(loop->doors.emplace_back(door)); });
    return port;
  } catch (const boost::system::system_error& error) {
    throw std::runtime_error("Can't listen on " + settings.Address + ", port " + std::to_string(settings.Port) + ": " +
                             error.code().message());
  }
}

bool IsLoopback(const std::string& host) {
  SocketError error;
  // The parse must come first in the pair, as it sets the error that is read after it. Names other
  // than localhost aren't looked up and give false.
  return host == "localhost" || (asio::ip::make_address(host, error).is_loopback() && !error);
}

}  // namespace Engine
