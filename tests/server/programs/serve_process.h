/*
 * Starts the server program through a shell, reads its first line and ends it, giving back its
 * exit code.
 */
#pragma once

#include <csignal>
#include <cstdio>
#include <string>
#include <sys/wait.h>
#include <utility>

#include <gtest/gtest.h>

namespace Engine {

// The program itself, until it has said its first line.
class ServeProcess {
 public:
  // The shell prints its own process number, and exec keeps that number for the program, so
  // signals reach the server itself.
  explicit ServeProcess(const std::string& arguments)
      : output_(popen(("echo $$; exec " SERVE_PROGRAM " " + arguments + " 2>&1").c_str(), "r")) {
    char line[1000] = "";
    EXPECT_EQ(std::fscanf(output_, "%d\n%999[^\n]", &process_, line), 2);
    FirstLine = line;
  }
  ~ServeProcess() {
    if (output_) End(SIGKILL);
  }

  std::string Address() const { return FirstLine.substr(FirstLine.rfind(' ') + 1); }
  // Signal 0 sends nothing and only waits for the program to end by itself. A program ended by a
  // signal gives -1.
  int End(int signal) {
    if (process_ > 0) kill(process_, signal);
    const int status = pclose(std::exchange(output_, nullptr));
    return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
  }

  std::string FirstLine;

 private:
  std::FILE* output_;
  int process_ = 0;
};

}  // namespace Engine
