/*
 * Drives worker threads through channels and checks what comes out: answers in order, a thrown
 * error as an event, and an exit that a waiting thread can't hold up. The random numbers are drawn
 * from a fixed seed, so each run sees the same ones.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <set>
#include <stdexcept>
#include <thread>

#include "platform/events.hpp"
#include "platform/random.hpp"
#include "platform/thread.hpp"

using namespace platform;

TEST(Worker, AnswersInTheOrderAsked) {
  // Declared before the worker, so they are destroyed after it: its function holds them by
  // reference.
  Channel in, out;
  Worker worker([&](std::stop_token stop) {
    while (auto message = in.demand(stop)) out.push(Plain().set("key", (*message)["key"]).set("status", "finished"));
  });
  for (int key = 0; key < 1000; ++key) in.push(Plain().set("key", key));
  for (int key = 0; key < 1000; ++key) EXPECT_EQ((*out.demand({}))["key"].whole(-1), key);
  EXPECT_FALSE(out.pop());
  EXPECT_TRUE(worker.running());
}  // and ends, though nobody told it to

TEST(Worker, FailureReachesTheMainLoop) {
  Worker([](std::stop_token) { throw std::runtime_error("Image \"x.png\" is invalid or corrupted!"); });
  const auto event = events::next();
  ASSERT_TRUE(event);
  EXPECT_STREQ(events::name(event->kind), "threaderror");
  EXPECT_EQ(event->text, "Image \"x.png\" is invalid or corrupted!");
}

// Libraries and scripts may end the program at any place: the window system's, when it has gone.
TEST(Worker, DoesntKeepTheProgramFromEnding) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  const auto leave = [] {
    // Should the exit hang, the alarm kills the child and the test fails instead of waiting
    // forever.
    alarm(10);
    // Never deleted, so no destructor asks it to stop before the exit.
    new Worker([](std::stop_token stop) { channel("orders").demand(stop); });
    std::this_thread::sleep_for(std::chrono::milliseconds(100));  // until it waits
    std::exit(0);
  };
  EXPECT_EXIT(leave(), testing::ExitedWithCode(0), "");
}

TEST(Random, DrawsEveryNumberOfARange) {
  Random random(7);
  std::set<int64_t> drawn;
  for (int i = 0; i < 1000; ++i) drawn.insert(random.whole(-1, 2));
  EXPECT_EQ(drawn, (std::set<int64_t>{-1, 0, 1, 2}));
  EXPECT_EQ(random.whole(5, 5), 5);
  // This range has 2^64 values, a count that wraps to 0 in 64 bits; the call only has to return.
  random.whole(INT64_MIN, INT64_MAX);
  for (int i = 0; i < 1000; ++i) {
    const double real = random.real();
    EXPECT_TRUE(real >= 0 && real < 1);
  }
}
