/*
 * Plays Theora video from an Ogg file that is read whole and split into picture packets and a
 * Vorbis track. The track plays as an audio source of its own. Every control or question about
 * time first brings the position up to the present, by the sound's clock while it plays and by the
 * time passed otherwise. Pictures are decoded only when asked for: the position gives a picture
 * number, and the decoder is brought to it.
 */
#include "platform/video.hpp"

#include <fmt/format.h>
#include <ogg/ogg.h>
#include <theora/theoradec.h>

#include <algorithm>
#include <cstring>
#include <optional>
#include <stdexcept>
#include <vector>

#include "platform/audio.hpp"
#include "platform/clock.hpp"
#include "platform/files.hpp"

namespace platform {
namespace {

using Packet = std::vector<unsigned char>;

// A file's two tracks: the pictures as packets, and the sound as a file of its own.
struct Tracks {
  std::vector<Packet> pictures;
  std::string sound;
};

// Hands out Ogg pages one by one from a copy of the whole file. A page points into that copy, so
// it must not outlive the reader.
struct PageReader {
  ogg_sync_state state;
  explicit PageReader(const std::string& bytes) {
    ogg_sync_init(&state);
    std::memcpy(ogg_sync_buffer(&state, static_cast<long>(bytes.size())), bytes.data(), bytes.size());
    ogg_sync_wrote(&state, static_cast<long>(bytes.size()));
  }
  ~PageReader() { ogg_sync_clear(&state); }
  bool next(ogg_page& page) {
    int got;
    // Below 0 means that bytes were skipped, 0 that no whole page is left.
    while ((got = ogg_sync_pageout(&state, &page)) < 0) {
    }  // damaged bytes are passed over
    return got == 1;
  }
};

// Joins the pages of one stream into packets. A packet may run over several pages, so the state
// has to last from one page to the next.
struct PacketReader {
  ogg_stream_state state;
  explicit PacketReader(int serial) { ogg_stream_init(&state, serial); }
  ~PacketReader() { ogg_stream_clear(&state); }
  void read(ogg_page& page, std::vector<Packet>& packets) {
    ogg_stream_pagein(&state, &page);
    ogg_packet packet;
    for (int got; (got = ogg_stream_packetout(&state, &packet)) != 0;) {
      // Below 0 is a gap where data was lost, and later packets may still follow. The bytes are
      // copied because libogg reuses its memory for the next page.
      if (got > 0) packets.emplace_back(packet.packet, packet.packet + packet.bytes);
    }
  }
};

// The length is compared first, so that a short page isn't read past its end.
bool startsWith(const ogg_page& page, std::string_view mark) {
  return page.body_len >= static_cast<long>(mark.size()) && std::memcmp(page.body, mark.data(), mark.size()) == 0;
}

Tracks split(const std::string& bytes) {
  Tracks tracks;
  std::optional<PacketReader> pictures;
  std::optional<int> sound;
  PageReader reader(bytes);
  for (ogg_page page; reader.next(page);) {
    const int serial = ogg_page_serialno(&page);
    // A stream names its codec on its first page alone. The first stream of each kind is taken,
    // and others are passed over.
    if (ogg_page_bos(&page)) {
      if (!pictures && startsWith(page, "\x80theora")) pictures.emplace(serial);
      if (!sound && startsWith(page, "\x01vorbis")) sound = serial;
    }
    if (pictures && serial == pictures->state.serialno) pictures->read(page, tracks.pictures);
    if (sound && serial == *sound) {
      // Header and body go over unchanged, so the pages together are a complete Ogg file for the
      // sound decoder.
      tracks.sound.append(reinterpret_cast<char*>(page.header), page.header_len);
      tracks.sound.append(reinterpret_cast<char*>(page.body), page.body_len);
    }
  }
  return tracks;
}

// Borrows the bytes, so the packet is good only while they stay in place. Number 0 marks the
// stream's beginning, which Theora requires of its first header; a granulepos of -1 means that no
// time is given.
ogg_packet wrap(Packet& bytes, int64_t number) {
  ogg_packet packet{};
  packet.packet = bytes.data();
  packet.bytes = static_cast<long>(bytes.size());
  packet.b_o_s = number == 0;
  packet.packetno = number;
  packet.granulepos = -1;
  return packet;
}

}  // namespace

struct Video::Body {
  th_info info;
  th_dec_ctx* decoder = nullptr;
  std::vector<Packet> packets;  // one for each picture
  std::shared_ptr<Source> sound;
  double length = 0;

  bool playing = false;
  double position = 0;  // as of `noted`
  double noted = 0;

  int64_t decoded = -1;  // the picture that `pixels` shows
  // The picture that `texture` holds. While it equals `decoded`, nothing has to be sent again.
  int64_t uploaded = -1;
  Pixels pixels;
  TextureRef texture;

  Body() { th_info_init(&info); }
  ~Body() {
    // Video::sound() hands the source out, so it may outlive the video and would play on.
    if (sound) sound->stop();
    th_decode_free(decoder);
    th_info_clear(&info);
  }

  void open(std::vector<Packet> all) {
    th_comment comment;
    th_comment_init(&comment);
    th_setup_info* setup = nullptr;
    size_t at = 0;
    for (; at < all.size(); ++at) {  // three headers; the first picture ends them
      ogg_packet packet = wrap(all[at], static_cast<int64_t>(at));
      // Above 0 is a header, 0 the first picture, below 0 a failure. The loop leaves `at` on the
      // first packet that isn't a header.
      if (th_decode_headerin(&info, &comment, &setup, &packet) <= 0) break;
    }
    constexpr unsigned widest = 8192;
    const bool fits =
        info.pic_width > 0 && info.pic_height > 0 && info.frame_width <= widest && info.frame_height <= widest;
    // `setup` is there only once the third header was read. The rate is checked because a zero
    // denominator would be divided by, and a zero numerator would make the length infinite.
    if (setup && fits && info.fps_numerator && info.fps_denominator) decoder = th_decode_alloc(&info, setup);
    // Released before the throw below, so both ways out free them; the decoder no longer needs the
    // setup.
    th_setup_free(setup);
    th_comment_clear(&comment);
    packets.assign(std::make_move_iterator(all.begin() + static_cast<long>(at)), std::make_move_iterator(all.end()));
    if (!decoder || packets.empty()) throw std::runtime_error("it holds no Theora pictures");
    // One packet is one picture: 300 of them at 30 a second last 10 seconds.
    length = static_cast<double>(packets.size()) / rate();
    pixels = Pixels(static_cast<int>(info.pic_width), static_cast<int>(info.pic_height));
  }

  double rate() const { return static_cast<double>(info.fps_numerator) / info.fps_denominator; }

  // The sound is the better clock; it may be shorter than the pictures.
  void note() {
    const double now = clock::now();
    // While the sound plays, its time leads, and the maximum keeps the position from stepping
    // back. Without it, or after its end, the time since the last call is added.
    if (playing) position = sound && sound->playing() ? std::max(position, sound->tell()) : position + (now - noted);
    noted = now;
    if (position < length) return;
    // The end is noticed here, on whichever call comes next, and the position rests exactly on the
    // length.
    position = length;
    playing = false;
  }

  bool isKey(int64_t picture) {
    ogg_packet packet = wrap(packets[picture], 0);
    return th_packet_iskeyframe(&packet) == 1;
  }

  // A picture builds on those before it, back to a key picture. So this steps back from the wanted
  // one to a key, to the one after the last decoded, or to 0, and decodes forward from there. With
  // 10 decoded, 14 wanted and a key at 12, it starts at 12; without that key, at 11. Going back to
  // 5 with no key before it but the first starts at 0.
  void decodeTo(int64_t wanted) {
    if (wanted == decoded) return;
    int64_t from = wanted;
    while (from > 0 && from != decoded + 1 && !isKey(from)) --from;
    bool changed = false;
    for (; from <= wanted; ++from) {
      // The three headers were packets 0 to 2, so picture 0 is packet 3.
      ogg_packet packet = wrap(packets[from], from + 3);
      // 0 means a new picture; a repeated or failed one gives something else. `|=` still decodes
      // every packet after the first success, which the later ones build on.
      changed |= th_decode_packetin(decoder, &packet, nullptr) == 0;
    }
    decoded = wanted;
    if (changed) show();  // a damaged picture leaves the one before, or none
  }

  // From brightness and two colours, which may have half the size, to red, green and blue.
  void show() {
    th_ycbcr_buffer planes;
    th_decode_ycbcr_out(decoder, planes);
    // How far to shift a place to find its colour: 4:2:0 halves both directions, 4:2:2 the width
    // alone, 4:4:4 neither.
    const int wide = info.pixel_fmt == TH_PF_444 ? 0 : 1, high = info.pixel_fmt == TH_PF_420 ? 1 : 0;
    const auto level = [](int value) { return static_cast<uint8_t>(std::clamp(value >> 16, 0, 255)); };
    for (int y = 0; y < pixels.height(); ++y) {
      const int row = static_cast<int>(info.pic_y) + y;  // only a part of what is stored is meant to be seen
      const uint8_t* lights = planes[0].data + static_cast<ptrdiff_t>(row) * planes[0].stride;
      const uint8_t* blues = planes[1].data + static_cast<ptrdiff_t>(row >> high) * planes[1].stride;
      const uint8_t* reds = planes[2].data + static_cast<ptrdiff_t>(row >> high) * planes[2].stride;
      uint8_t* out = pixels.row(y);
      for (int x = static_cast<int>(info.pic_x), end = x + pixels.width(); x < end; ++x, out += 4) {
        // Whole numbers with 16 bits of fraction; 32768 is a half, so that the shift in `level`
        // rounds. With both colours at 128, a brightness of 16 gives 0 and 235 gives 255. Sums
        // outside that range are cut.
        const int light = 76309 * (lights[x] - 16) + 32768, blue = blues[x >> wide] - 128, red = reds[x >> wide] - 128;
        out[0] = level(light + 104597 * red);
        out[1] = level(light - 53279 * red - 25675 * blue);
        out[2] = level(light + 132201 * blue);
        out[3] = 255;
      }
    }
  }
};

Video::Video(const std::string& path, bool with_sound) : body_(std::make_unique<Body>()) {
  try {
    Tracks tracks = split(files::read(path));
    body_->open(std::move(tracks.pictures));
    if (with_sound && !tracks.sound.empty()) {
      body_->sound = Source::fromStream(streamOf(std::move(tracks.sound)));
      // The longer track decides. If that is the sound, the last picture stays until it ends.
      body_->length = std::max(body_->length, body_->sound->seconds());
    }
  } catch (const std::exception& problem) {
    throw std::runtime_error(fmt::format("can't show \"{}\": {}", path, problem.what()));
  }
}
Video::~Video() = default;

int Video::width() const { return static_cast<int>(body_->info.pic_width); }
int Video::height() const { return static_cast<int>(body_->info.pic_height); }

void Video::play() {
  // Sets `noted` to the present while still paused, or the pause itself would be counted as
  // played.
  body_->note();
  if (body_->playing || body_->position >= body_->length) return;
  body_->playing = true;
  // Where the sound is shorter and already over, the clock alone carries the pictures on.
  if (body_->sound && body_->position < body_->sound->seconds()) body_->sound->play();
}

void Video::pause() {
  // Must come before `playing` is cleared, or the time since the last call would be lost.
  body_->note();
  body_->playing = false;
  if (body_->sound) body_->sound->pause();
}

void Video::seek(double seconds) {
  body_->note();
  body_->position = seconds > 0 ? std::min(seconds, body_->length) : 0;  // also for NaN
  if (!body_->sound) return;
  // Past the sound's end there is no place in it to go to, so it is stopped.
  if (body_->position < body_->sound->seconds())
    body_->sound->seek(body_->position);
  else
    body_->sound->stop();
}

double Video::tell() const {
  // Moves the position even in a const method, as the body behind the pointer isn't const.
  body_->note();
  return body_->position;
}

bool Video::playing() const {
  body_->note();
  return body_->playing;
}

std::shared_ptr<Source> Video::sound() const { return body_->sound; }

const Pixels& Video::picture() {
  body_->note();
  // The small addition makes up for rounding: 0.29 seconds at 100 pictures a second comes to
  // 28.999999999999996, which would be cut to 28. At the very end the number is one too high, and
  // the clamp below gives the last picture.
  const auto due = static_cast<int64_t>(body_->position * body_->rate() + 1e-6);
  body_->decodeTo(std::clamp<int64_t>(due, 0, static_cast<int64_t>(body_->packets.size()) - 1));
  return body_->pixels;
}

const TextureRef& Video::texture() {
  // Comes first, as it may move `decoded`, which decides below whether the texture gets new
  // pixels. The cast holds because the texture is made here, as an Image.
  const Pixels& pixels = picture();
  if (!body_->texture)
    body_->texture = std::make_shared<Image>(pixels);
  else if (body_->uploaded != body_->decoded)
    static_cast<Image&>(*body_->texture).replace(pixels);
  body_->uploaded = body_->decoded;
  return body_->texture;
}

}  // namespace platform
