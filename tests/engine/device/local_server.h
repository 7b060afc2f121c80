#pragma once

#include <arpa/inet.h>
#include <cstdlib>
#include <functional>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

// A web server on this machine's own address, as long as it lives.
class LocalServer {
 public:
  // Gets each request whole and gives the answer as it goes over the wire. Without "Connection: close" in it, the
  // client may wait for more.
  explicit LocalServer(std::function<std::string(const std::string& request)> answer) : answer_(std::move(answer)) {
    setenv("no_proxy", "127.0.0.1", true);  // a proxy would look for it elsewhere
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    bind(listener_, reinterpret_cast<sockaddr*>(&address), size);
    listen(listener_, 100);
    getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
    address_ = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
    thread_ = std::thread([this] { Serve(); });
  }
  ~LocalServer() {
    shutdown(listener_, SHUT_RDWR);
    thread_.join();
    close(listener_);
    for (const int client : waiting_) close(client);
  }
  const std::string& Address() const { return address_; }

 private:
  void Serve() {
    for (int client; (client = accept(listener_, nullptr, nullptr)) >= 0;) {
      const std::string request = ReadRequest(client);
      const std::string answer = request.empty() ? "" : answer_(request);  // some clients leave before they ask
      send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
      if (answer.find("Connection: close") == answer.npos) {
        waiting_.push_back(client);
      } else {
        close(client);
      }
    }
  }

  static std::string ReadRequest(int client) {
    std::string request;
    char part[4096];
    for (ssize_t size; !IsComplete(request) && (size = recv(client, part, sizeof part, 0)) > 0;) {
      request.append(part, static_cast<size_t>(size));
    }
    return request;
  }
  static bool IsComplete(const std::string& request) {
    const size_t end = request.find("\r\n\r\n");
    if (end == request.npos) return false;
    const size_t length = request.find("Content-Length: ");
    return length == request.npos || request.size() >= end + 4 + std::stoul(request.substr(length + 16));
  }

  std::function<std::string(const std::string&)> answer_;
  int listener_ = socket(AF_INET, SOCK_STREAM, 0);
  std::string address_;
  std::vector<int> waiting_;
  std::thread thread_;
};
