/*
 * Passes SIGINT and SIGTERM on to the handlers that were there before, and starts a timer with the
 * first of them. Unless answered() stops it, its SIGALRM calls on_stuck several times and then
 * ends the process.
 */
#include "platform/interruptions.hpp"

#include <pthread.h>
#include <signal.h>
#include <sys/time.h>
#include <unistd.h>

#include <atomic>
#include <string_view>

namespace platform {
namespace {

// The reminders come after 1 second and then every 0.1: the tenth at 1.9 seconds, and the
// eleventh, at 2, ends the process.
constexpr itimerval countdown{.it_interval = {0, 100'000}, .it_value = {1, 0}}, no_countdown{};
constexpr int most_reminders = 10;

struct sigaction before_interrupt, before_terminate, before_alarm;
pthread_t main_thread;
void (*on_stuck)() = nullptr;
std::atomic<bool> asked = false, ever_asked = false;
std::atomic<int> reminders = 0;

void onRequest(int number) {
  (number == SIGINT ? before_interrupt : before_terminate).sa_handler(number);  // which makes the event
  ever_asked = true;
  // Only the first request starts the timer, so pressing Ctrl+C again doesn't put off the end.
  if (!asked.exchange(true)) setitimer(ITIMER_REAL, &countdown, nullptr);
}

void onReminder(int number) {
  if (!asked) return;
  // The alarm is sent to the process and may reach any thread. It is sent on to the main one, and
  // counted only there.
  if (!pthread_equal(pthread_self(), main_thread)) {
    pthread_kill(main_thread, number);
    return;
  }
  if (++reminders <= most_reminders) return on_stuck();
  constexpr std::string_view text = "Stopped: the engine didn't answer.\n";
  // A signal's handler may call write and _exit, but not printf or exit, which could wait for a
  // lock that the interrupted code holds.
  [[maybe_unused]] const auto written = write(STDERR_FILENO, text.data(), text.size());
  _exit(Interruptions::exit_code);
}

void handle(int number, void (*handler)(int)) {
  struct sigaction action {};
  action.sa_handler = handler;
  // Interrupted system calls go on where possible, instead of failing with EINTR.
  action.sa_flags = SA_RESTART;
  sigaction(number, &action, nullptr);
}

// Only where somebody makes an event of it: a job in the background is started without Ctrl+C.
void watch(int number, struct sigaction& before) {
  sigaction(number, nullptr, &before);
  const bool makes_event = before.sa_handler != SIG_IGN && before.sa_handler != SIG_DFL;
  if (makes_event) handle(number, onRequest);
}

}  // namespace

Interruptions::Interruptions(void (*when_stuck)()) {
  main_thread = pthread_self();
  on_stuck = when_stuck;
  sigaction(SIGALRM, nullptr, &before_alarm);
  handle(SIGALRM, onReminder);
  watch(SIGINT, before_interrupt);
  watch(SIGTERM, before_terminate);
}

Interruptions::~Interruptions() {
  // The order matters: first no new countdown can start, then the running one is stopped, and the
  // alarm's handler goes last. By default, a SIGALRM ends the process.
  sigaction(SIGINT, &before_interrupt, nullptr);
  sigaction(SIGTERM, &before_terminate, nullptr);
  answered();
  sigaction(SIGALRM, &before_alarm, nullptr);
}

bool Interruptions::happened() { return ever_asked; }

void Interruptions::answered() {
  if (asked.exchange(false)) setitimer(ITIMER_REAL, &no_countdown, nullptr);
  reminders = 0;
}

}  // namespace platform
