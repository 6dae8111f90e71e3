/*
 * Sends requests through https::request to a small server that runs on a thread of the same
 * process, over plain http on the loopback address. Server takes one connection for each of its
 * texts and gathers the received bytes in asked before it answers, so a test that has its answer
 * finds the request there.
 */
#include "platform/https.hpp"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <thread>

using namespace platform;

namespace {

// Answers each request that comes with the next of its texts, and keeps what was asked.
class Server {
 public:
  explicit Server(std::vector<std::string> answers) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
    listen(socket_, 8);
    // bind was given port zero and chose a free one, which only getsockname can tell.
    getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
    url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
    thread_ = std::jthread([this, answers] {
      for (const std::string& answer : answers) {
        const int guest = accept(socket_, nullptr, nullptr);
        if (guest < 0) return;
        char bytes[4096];
        // A failed read gives -1, which would be an enormous length for append, so it counts as
        // zero bytes.
        asked.append(bytes, std::max<ssize_t>(read(guest, bytes, sizeof bytes), 0));
        if (answer.empty()) read(guest, bytes, sizeof bytes);  // until the other side gives up
        // Without MSG_NOSIGNAL, a client that has hung up would end the whole test program by
        // SIGPIPE.
        send(guest, answer.data(), answer.size(), MSG_NOSIGNAL);
        close(guest);
      }
    });
  }
  // shutdown wakes a thread that still waits in accept, so join returns even when fewer requests
  // came than there are texts. The socket is closed last, when the thread no longer uses its
  // number.
  ~Server() {
    shutdown(socket_, SHUT_RDWR);
    thread_.join();
    close(socket_);
  }
  std::string url, asked;

 private:
  int socket_ = socket(AF_INET, SOCK_STREAM, 0);
  std::jthread thread_;
};

struct Web : testing::Test {
  void SetUp() override {
    if (!https::available()) GTEST_SKIP() << "the module isn't built";
  }
};

}  // namespace

TEST_F(Web, GivesStatusBodyAndHeaders) {
  // The second text names no length, so its body ends where the server closes the connection.
  Server server({"HTTP/1.1 302 Found\r\nLocation: /b\r\nX-Old: 1\r\nContent-Length: 3\r\n\r\nold",
                 "HTTP/1.1 404 Not Found\r\nX-New:  two\r\nConnection: close\r\n\r\nnew"});
  const auto answer = https::request({.url = server.url + "/a", .headers = {{"User-Agent", "Vantora/1"}}});
  EXPECT_EQ(answer.status, 404);
  EXPECT_EQ(answer.body, "new");
  EXPECT_EQ(answer.headers.at("x-new"), "two");
  // What the redirect sent along is gone: the headers are those of the last answer alone.
  EXPECT_FALSE(answer.headers.contains("x-old"));
  EXPECT_NE(server.asked.find("GET /b"), std::string::npos);
  EXPECT_NE(server.asked.find("User-Agent: Vantora/1"), std::string::npos);
}

TEST_F(Web, SendsABody) {
  Server server({"HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"});
  EXPECT_EQ(https::request({.url = server.url, .method = "put", .data = "a=1"}).status, 200);
  EXPECT_TRUE(server.asked.starts_with("PUT / ")) << server.asked;
  EXPECT_TRUE(server.asked.ends_with("a=1")) << server.asked;
}

TEST_F(Web, RefusesWhatIsUnsafe) {
  for (const https::Request& request : {https::Request{.url = "file:///etc/passwd"},
                                        {.url = "ftp://127.0.0.1/"},
                                        {.url = "http://127.0.0.1:1", .headers = {{"A", "b\r\nC: d"}}},
                                        {.url = "http://127.0.0.1:1", .method = "get x"}}) {
    const auto answer = https::request(request);
    EXPECT_EQ(answer.status, 0);
    EXPECT_FALSE(answer.body.empty()) << "it says why";
  }
}

TEST_F(Web, GivesUpWhenTheProgramEnds) {
  // The empty text keeps the server silent after it accepted, so the stop is what ends the
  // request.
  Server server({""});
  std::stop_source stop;
  std::jthread later([&] {
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    stop.request_stop();
  });
  EXPECT_EQ(https::request({.url = server.url}, stop.get_token()).status, 0);
}
