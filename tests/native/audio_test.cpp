/*
 * Checks playback, streaming and decoding of sounds. Tests on the Silence fixture run on a
 * simulated clock: each tick sleeps and then updates the audio, so positions can be compared with
 * computed numbers. The Music tests let a real clock run, and those that need a device of their
 * own do their work in a child process, which reports through its exit code.
 */
#include "platform/audio.hpp"

#include <gtest/gtest.h>

#include <chrono>
#include <cmath>
#include <cstdlib>
#include <optional>
#include <stdexcept>
#include <thread>

#include "folders.hpp"
#include "platform/clock.hpp"
#include "sounds.hpp"

using namespace platform;

namespace {

// Set while globals are built, before main and so before a test opens a device. The last argument,
// 0, keeps a driver that was chosen from outside.
const int no_card = setenv("ALSOFT_DRIVERS", "null", 0);  // a device that keeps time and is never heard

constexpr double tick = 1 / 30.;

// Members are built in the order they are declared: the folders must exist before place is derived
// from them, and the comma expression switches the clock to simulation before Audio is built.
struct Silence : testing::Test {
  Folders folders;
  std::filesystem::path place = folders.game() / "sound";
  Audio output{(clock::simulate(), Audio::unheard)};

  void pass(int ticks) {
    for (; ticks > 0; --ticks) clock::sleep(tick), audio::update();
  }
  std::shared_ptr<Source> sound(double seconds) {
    return Source::fromSound(decodeSound(encode(place, SF_FORMAT_WAV | SF_FORMAT_PCM_16, seconds)));
  }
};

}  // namespace

TEST_F(Silence, TimeFollowsTicks) {
  const auto source = sound(0.5);
  ASSERT_TRUE(source->play());
  // 14 ticks are 0.467 seconds, just short of the end at 0.5; two more make 0.533 and pass it.
  pass(14);
  EXPECT_TRUE(source->playing());
  EXPECT_NEAR(source->tell(), 14 * tick, 0.002);
  pass(2);
  EXPECT_FALSE(source->playing());
  EXPECT_EQ(source->tell(), 0);
}

TEST_F(Silence, SourcesPauseSeekAndStop) {
  // The list is evaluated from left to right, so sound(2) has written the file by the time
  // fromFile opens it.
  for (const auto& source : {sound(2), Source::fromFile("sound")}) {
    source->seek(1);
    source->play();
    pass(6);
    EXPECT_NEAR(source->tell(), 1.2, 0.002);
    source->pause();
    pass(6);
    EXPECT_TRUE(source->paused());
    EXPECT_NEAR(source->tell(), 1.2, 0.002);
    source->seek(0.5);
    source->setPitch(2);
    source->play();
    // Six ticks are 0.2 seconds, at double speed 0.4 of sound: 0.5 + 0.4 = 0.9.
    pass(6);
    EXPECT_NEAR(source->tell(), 0.9, 0.002);
    source->stop();
    EXPECT_EQ(source->tell(), 0);
    EXPECT_FALSE(source->playing());
    source->play();
    pass(31);
    EXPECT_FALSE(source->playing()) << "twice as fast, two seconds take one";
  }
}

TEST_F(Silence, InstancesAreTheirOwnAndOutliveTheirHolder) {
  const auto shared = sound(0.5);
  shared->setVolume(0.3);
  // Nobody holds these copies once the statement is over, yet they must go on playing. With kept
  // that makes 301; shared itself was never started.
  for (int i = 0; i < 300; ++i) shared->copy()->play();
  const auto kept = shared->copy();
  kept->setVolume(2.5);
  kept->play();
  EXPECT_EQ(audio::playing(), 301);
  EXPECT_EQ(shared->volume(), 0.3);
  EXPECT_FALSE(shared->playing());
  pass(16);
  EXPECT_EQ(audio::playing(), 0);
  kept->play();
  audio::stopAll();
  EXPECT_FALSE(kept->playing());
}

TEST_F(Silence, StreamsLoopWithoutAGap) {
  encode(place, SF_FORMAT_OGG | SF_FORMAT_VORBIS, 0.7);
  const auto music = Source::fromFile("sound");
  music->setLooping(true);
  music->setPitch(6);
  music->play();
  // Each tick moves 6 / 30 = 0.2 seconds through the sound, so 300 ticks go round the 0.7 seconds
  // some 85 times.
  for (int i = 1; i <= 300; ++i) {
    pass(1);
    ASSERT_TRUE(music->playing());
    const double expected = std::fmod(i * tick * 6, 0.7);
    // The distance is taken around the loop: 0.699 expected and 0.001 told are 0.698 apart, but
    // 0.002 across the seam.
    const double off = std::abs(music->tell() - expected);
    ASSERT_LT(std::min(off, 0.7 - off), 0.01) << "after " << i << " ticks";
  }
  music->setLooping(false);
  pass(30);
  EXPECT_FALSE(music->playing());
}

TEST(Music, GoesOnWhileTheMainThreadIsBusy) {
  const Folders folders;
  encode(folders.game() / "sound", SF_FORMAT_WAV | SF_FORMAT_PCM_16, 10);
  const Audio output;
  if (output.silent()) GTEST_SKIP() << "there is no device";
  const auto music = Source::fromFile("sound");
  music->setPitch(10);  // all that is ready at the start lasts for 0.07 seconds
  music->play();
  // Nothing calls audio::update here, so the music has to be refilled without this thread. 0.4
  // seconds at pitch 10 are 4 of sound, which leaves some time for the start.
  std::this_thread::sleep_for(std::chrono::milliseconds(400));
  EXPECT_GT(music->tell(), 3);
  audio::stopAll();
  EXPECT_FALSE(music->playing());
}

TEST(Music, GoesOnWithoutADeviceThatWasLost) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");  // devices are chosen once in a process
  const auto play = [] {
    const Folders folders;
    // This device writes to a full disk, and is lost within moments.
    folders.put(folders.game() / "devices", "drivers = wave\n[wave]\nfile = /dev/full\n");
    setenv("ALSOFT_CONF", (folders.game() / "devices").c_str(), 1);
    // The null driver asked for at the top would otherwise be preferred to the one in the
    // configuration.
    unsetenv("ALSOFT_DRIVERS");
    encode(folders.game() / "sound", SF_FORMAT_WAV | SF_FORMAT_PCM_16, 10);
    std::optional<Audio> output;
    for (int tries = 0; tries < 20 && (!output || output->silent()); ++tries) {  // lost before we look: again
      output.reset();
      output.emplace();
    }
    // Exit code 2 means that the conditions for the test never came about, 1 that the sounds
    // behaved wrongly.
    if (output->silent()) return 2;
    const auto music = Source::fromFile("sound"), paused = music->copy();
    paused->seek(4);
    paused->play();
    paused->pause();
    music->play();
    // Gathered over all ticks, because a device may be back by the last one.
    bool lost = false;
    for (int i = 0; i < 30; ++i) {
      clock::sleep(tick);
      audio::update();
      lost |= output->silent();
    }
    // 30 ticks are one second, so the music should be near 1, while the paused copy stays at 4.
    const bool goes_on = music->playing() && std::abs(music->tell() - 1) < 0.3;
    return lost && goes_on && paused->paused() && std::abs(paused->tell() - 4) < 0.1 ? 0 : 1;
  };
  EXPECT_EXIT(std::_Exit(play()), testing::ExitedWithCode(0), "");
}

TEST(Music, IsHeardOnceThereIsADevice) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  const auto play = [] {
    const Folders folders;
    const std::filesystem::path plugged = folders.game() / "plugged";  // the device writes into this folder
    folders.put(folders.game() / "devices", "drivers = wave\n[wave]\nfile = " + (plugged / "sound").string() + "\n");
    setenv("ALSOFT_CONF", (folders.game() / "devices").c_str(), 1);
    unsetenv("ALSOFT_DRIVERS");
    const Audio output;
    if (!output.silent()) return 2;
    std::filesystem::create_directory(plugged);
    // Waits up to 600 * 0.1 = 60 seconds for the output to find the device by itself.
    for (int tries = 0; tries < 600 && output.silent(); ++tries)
      std::this_thread::sleep_for(std::chrono::milliseconds(100));
    return output.silent() ? 1 : 0;
  };
  EXPECT_EXIT(std::_Exit(play()), testing::ExitedWithCode(0), "");
}

TEST(Sound, DecodesWhatItShouldAndRefusesTheRest) {
  const Folders folders;
  const std::filesystem::path place = folders.game() / "sound";
  const std::string wav = encode(place, SF_FORMAT_WAV | SF_FORMAT_PCM_16, 0.5);
  const auto sound = decodeSound(wav);
  // Samples of the two channels alternate, so half a second has rate / 2 pairs, and pair 1000
  // starts at index 2000.
  ASSERT_EQ(sound->samples.size(), 2u * rate / 2);
  EXPECT_NEAR(sound->samples[2 * 1000], 1000, 1);
  EXPECT_EQ(sound->samples[2 * 1000], sound->samples[2 * 1000 + 1]) << "both ears hear a mono sound";

  const std::string ogg = encode(place, SF_FORMAT_OGG | SF_FORMAT_VORBIS, 5, 2);
  EXPECT_NEAR(decodeSound(ogg)->seconds(), 5, 0.001);
  EXPECT_LT(decodeSound(ogg.substr(0, ogg.size() * 3 / 4))->seconds(), 5) << "a cut-off file plays as far as it goes";
  for (const std::string& broken : {std::string(), std::string("no sound"), wav.substr(0, 44), ogg.substr(0, 100)}) {
    EXPECT_THROW(decodeSound(broken), std::runtime_error);
  }
  EXPECT_THROW(Source::fromFile("nothing.ogg"), std::runtime_error);
}
