/*
 * Encodes short Theora films in memory, writes them to the game folder and plays them back through
 * Video. Each picture's colour follows from its number, so reading a pixel tells which picture is
 * shown. Time comes from a simulated clock that the tests move themselves, updating the audio
 * after each step, so positions can be compared with exact sums.
 */
#include "platform/video.hpp"

#include <gtest/gtest.h>
#include <ogg/ogg.h>
#include <theora/theoraenc.h>

#include <cmath>
#include <functional>
#include <stdexcept>

#include "folders.hpp"
#include "platform/audio.hpp"
#include "platform/clock.hpp"
#include "sounds.hpp"

using namespace platform;

namespace {

constexpr int pictures = 40, per_second = 20;
// Over the 40 pictures green climbs from 0.1 to 0.685 and red from 0.3 to 0.885, so neither is
// clipped at 1.
float green(int picture) { return 0.1f + 0.015f * picture; }
float red(int picture) { return green(picture) + 0.2f; }

// Pictures of one colour each, which grows brighter; of the 48 x 32 that are stored, 40 x 26 are meant to be seen.
std::string film(const std::string& sound, const std::function<void(ogg_packet&)>& spoil_first = {}) {
  th_info info;
  th_info_init(&info);
  info.frame_width = 48, info.frame_height = 32;
  info.pic_width = 40, info.pic_height = 26, info.pic_x = 4, info.pic_y = 2;
  info.fps_numerator = per_second, info.fps_denominator = 1;
  info.pixel_fmt = TH_PF_420;
  info.quality = 63;
  info.keyframe_granule_shift = 3;  // a key frame at least every 8 pictures
  th_enc_ctx* encoder = th_encode_alloc(&info);
  th_comment comment;
  th_comment_init(&comment);
  ogg_stream_state stream;
  ogg_stream_init(&stream, 77);
  std::string bytes;
  ogg_packet packet;
  ogg_page page;
  // Forces out a page even when it isn't full, so that each picture starts on a page of its own.
  const auto flush = [&] {
    while (ogg_stream_flush(&stream, &page)) {
      bytes.append(reinterpret_cast<char*>(page.header), page.header_len);
      bytes.append(reinterpret_cast<char*>(page.body), page.body_len);
    }
  };
  for (bool first = true; th_encode_flushheader(encoder, &comment, &packet) > 0; first = false) {
    ogg_stream_packetin(&stream, &packet);
    flush();
    // Ogg wants the first page of every stream ahead of the others. The whole sound goes in here,
    // so a reader must get past it to find the remaining film headers.
    if (first) bytes += sound;
  }
  for (int picture = 0; picture < pictures; ++picture) {
    // Green and blue are equal, so blue's weight of 0.114 is added to green's 0.587.
    const float light = 0.299f * red(picture) + 0.701f * green(picture);
    const auto plane = [](int size, float value) { return std::vector<unsigned char>(size, std::lround(value)); };
    // Brightness spans 16 to 235 and the colour differences lie around 128, at half the size each
    // way. Picture 0, with red 0.3 and green 0.1, has light 0.1598 and is stored as 51, 120 and
    // 150.
    auto lights = plane(48 * 32, 16 + 219 * light),
         blues = plane(24 * 16, 128 + 224 * (green(picture) - light) / 1.772f),
         reds = plane(24 * 16, 128 + 224 * (red(picture) - light) / 1.402f);
    th_ycbcr_buffer planes = {{48, 32, 48, lights.data()}, {24, 16, 24, blues.data()}, {24, 16, 24, reds.data()}};
    th_encode_ycbcr_in(encoder, planes);
    while (th_encode_packetout(encoder, picture + 1 == pictures, &packet) > 0) {
      // Must happen before the packet goes in, since the stream takes a copy.
      if (picture == 0 && spoil_first) spoil_first(packet);
      ogg_stream_packetin(&stream, &packet);
    }
    flush();
  }
  ogg_stream_clear(&stream);
  th_comment_clear(&comment);
  th_encode_free(encoder);
  th_info_clear(&info);
  return bytes;
}

struct Films : testing::Test {
  Folders folders;
  // The comma makes the clock simulated before the output is built.
  Audio output{(clock::simulate(), Audio::unheard)};
  void pass(double seconds) { clock::sleep(seconds), audio::update(); }
};

}  // namespace

TEST_F(Films, ShowsThePictureThatIsDue) {
  Folders::put(folders.game() / "film.ogv", film(""));
  Video video("film.ogv", true);
  EXPECT_EQ(video.width(), 40);
  EXPECT_EQ(video.height(), 26);
  EXPECT_FALSE(video.sound());
  // Steps forward, far ahead, back by one and back to near the start, so that seeking can't rely
  // on reading on.
  for (const int picture : {0, 1, 30, 29, 7, 8, 39, 3}) {
    // Aims at the middle of a picture's time, 1.525 s for picture 30, so rounding can't pick its
    // neighbour.
    video.seek((picture + 0.5) / per_second);
    const Pixels& pixels = video.picture();
    ASSERT_EQ(pixels.width(), 40);
    for (const Color color : {pixels.get(0, 0), pixels.get(39, 25)}) {
      EXPECT_NEAR(color.r, red(picture), 0.02);
      EXPECT_NEAR(color.g, green(picture), 0.02);
      EXPECT_NEAR(color.b, green(picture), 0.02);
    }
  }
  video.rewind();
  video.play();
  pass(1);
  EXPECT_NEAR(video.picture().get(0, 0).g, green(20), 0.02);
  video.pause();
  pass(1);
  EXPECT_NEAR(video.tell(), 1, 0.001);
  video.play();
  // 1 + 1.1 s is past the end at 2 s: playing stops and the last picture stays.
  pass(1.1);
  EXPECT_FALSE(video.playing());
  EXPECT_NEAR(video.picture().get(0, 0).g, green(39), 0.02);
}

TEST_F(Films, KeepsTimeWithItsSound) {
  Folders::put(folders.game() / "film.ogv",
               film(encode(folders.game() / "tone", SF_FORMAT_OGG | SF_FORMAT_VORBIS, 1, 2)));
  Video video("film.ogv", true);
  ASSERT_TRUE(video.sound());
  video.sound()->setPitch(0.5);
  video.play();
  for (int i = 0; i < 10; ++i) pass(0.1);
  EXPECT_NEAR(video.tell(), 0.5, 0.01);
  // The 0.1 s of sound that is left lasts 0.2 s at half pitch. The other 0.8 s pass at full speed:
  // 0.9 + 0.1 + 0.8 = 1.8, give or take one step.
  video.seek(0.9);
  for (int i = 0; i < 10; ++i) pass(0.1), video.tell();
  EXPECT_TRUE(video.playing()) << "the pictures last longer than the sound";
  EXPECT_NEAR(video.tell(), 1.8, 0.11);
}

TEST_F(Films, RefusesDamagedFiles) {
  const std::string good = film("");
  Folders::put(folders.game() / "cut.ogv", good.substr(0, 200));
  Folders::put(folders.game() / "text.ogv", "no film");
  EXPECT_THROW(Video("cut.ogv", false), std::runtime_error);
  EXPECT_THROW(Video("text.ogv", false), std::runtime_error);
  std::string damaged = good;
  for (size_t at = good.size() - 1500; at < good.size(); at += 97) damaged[at] = static_cast<char>(at);
  Folders::put(folders.game() / "damaged.ogv", damaged);
  Video video("damaged.ogv", false);
  // Nothing is expected of the pictures, only that no seek or decoding throws or crashes.
  for (double at = 0; at < 2; at += 0.1) video.seek(at), video.picture();
}

TEST_F(Films, ShowsNothingUntilAPictureIsWhole) {
  // An empty packet means "repeat the last picture", and at the start there is none.
  const auto empty = [](ogg_packet& packet) { packet.bytes = 0; };
  const auto reserved_bits = [](ogg_packet& packet) { packet.packet[1] |= 0x7f; };
  for (const std::string& bytes : {film("", empty), film("", reserved_bits)}) {
    Folders::put(folders.game() / "film.ogv", bytes);
    Video video("film.ogv", false);
    EXPECT_EQ(video.picture().get(0, 0).a, 0);
    // Key frames come at least every 8 pictures, so picture 30 doesn't depend on the spoilt first
    // one.
    video.seek(30.5 / per_second);
    EXPECT_NEAR(video.picture().get(0, 0).g, green(30), 0.02);
  }
}
