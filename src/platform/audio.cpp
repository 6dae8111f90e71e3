#include "platform/audio.hpp"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <dlfcn.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <mutex>
#include <stdexcept>
#include <stop_token>
#include <thread>
#include <vector>

#include "platform/clock.hpp"

namespace platform {
namespace {

constexpr int out_rate = 44100;
constexpr int piece = 4096;  // pairs of samples in a buffer of a stream
constexpr int pieces = 8;

class Voice;

struct Output {
  ALCdevice* device = nullptr;
  ALCcontext* context = nullptr;            // none: it can't be used
  LPALCRENDERSAMPLESSOFT render = nullptr;  // only of an unheard one
};

struct Mixer {
  std::recursive_mutex lock;
  Output out;
  double rendered = 0;  // until when nobody heard it
  double volume = 1;
  std::vector<Voice*> voices;  // those that play or pause
} mixer;

using Guard = std::lock_guard<std::recursive_mutex>;

// What all sources share: the settings, and a place at the device while they play or pause.
class Voice : public Source {
 public:
  bool play() override {
    const Guard guard(mixer.lock);
    if (playing()) return true;
    if (!paused_) leave();  // it may have ended unnoticed
    if (!place_ && !enter()) return false;
    alSourcePlay(place_);
    paused_ = false;
    itself_ = std::static_pointer_cast<Voice>(shared_from_this());
    return true;
  }

  void pause() override {
    const Guard guard(mixer.lock);
    if (!playing()) return;
    alSourcePause(place_);
    reached_ = position();
    paused_ = true;
    itself_.reset();
  }

  void stop() override {
    const Guard guard(mixer.lock);
    leave();
    start_ = 0;
  }

  bool playing() const override {
    const Guard guard(mixer.lock);
    return place_ && !paused_ && !ended();
  }
  bool paused() const override { return paused_; }

  void setVolume(double volume) override { set(volume_, std::max(volume, 0.)); }
  void setPitch(double pitch) override { set(pitch_, std::clamp(pitch, 0.01, 100.)); }
  void setLooping(bool looping) override { set(looping_, looping); }
  double volume() const override { return volume_; }
  double pitch() const override { return pitch_; }
  bool looping() const override { return looping_; }

  void seek(double seconds) override {
    const Guard guard(mixer.lock);
    const bool goes_on = playing(), paused = paused_;
    leave();
    start_ = seconds > 0 ? std::min(seconds, 1e9) : 0;  // also for NaN and infinity, which no count of frames holds
    paused_ = paused;
    if (goes_on) play();
  }
  double tell() const override {
    const Guard guard(mixer.lock);
    if (!place_) return start_;
    return ended() ? 0 : position();
  }

  // Keeps what plays going, and lets go of what has ended.
  void update() {
    if (paused()) return;
    if (state() == AL_PLAYING) reached_ = position();
    if (!feed()) stop();
  }

  // Leaves the device for another one, where `play` goes on from the same place. False: it was paused.
  bool lift() {
    const bool paused = paused_;
    leave();
    start_ = reached_;
    paused_ = paused;
    return !paused;
  }

 protected:
  virtual bool load() = 0;  // hands the device what it plays first, from `start_` on
  virtual bool feed() { return !ended(); }
  virtual void left() {}
  virtual bool ended() const { return state() == AL_STOPPED; }
  virtual double position() const = 0;
  virtual bool loopsByDevice() const = 0;

  void leave() {
    paused_ = false;
    if (!place_) return;
    alDeleteSources(1, &place_);
    place_ = 0;
    std::erase(mixer.voices, this);
    left();
    itself_.reset();
  }
  void destroy() {  // each kind calls it first, while it is still whole
    const Guard guard(mixer.lock);
    leave();
  }

  int state() const {
    ALint state;
    alGetSourcei(place_, AL_SOURCE_STATE, &state);
    return state;
  }
  void copySettings(const Voice& from) {
    volume_ = from.volume_;
    pitch_ = from.pitch_;
    looping_ = from.looping_;
  }

  ALuint place_ = 0;
  double start_ = 0;

 private:
  bool enter() {
    alGetError();
    if (mixer.out.context) alGenSources(1, &place_);
    if (!place_ || alGetError() != AL_NO_ERROR) {  // every place is taken
      place_ = 0;
      return false;
    }
    mixer.voices.push_back(this);
    apply();
    const bool loaded = load();
    reached_ = start_;
    start_ = 0;
    if (!loaded) leave();
    return loaded;
  }
  template <class T>
  void set(T& setting, T value) {
    const Guard guard(mixer.lock);
    setting = value;
    if (place_) apply();
  }
  void apply() {
    alSourcef(place_, AL_MAX_GAIN, static_cast<float>(std::max(volume_, 1.)));
    alSourcef(place_, AL_GAIN, static_cast<float>(volume_));
    alSourcef(place_, AL_PITCH, static_cast<float>(pitch_));
    alSourcei(place_, AL_LOOPING, looping_ && loopsByDevice());
  }

  double volume_ = 1, pitch_ = 1;
  bool looping_ = false;
  bool paused_ = false;
  double reached_ = 0;             // the device may vanish, and then can't tell any more
  std::shared_ptr<Voice> itself_;  // while it plays, so that it reaches its end
};

// A sound's samples. The device has its copy of them only while a source plays or pauses: else every sound that was
// ever heard would be there twice.
class Samples {
 public:
  explicit Samples(std::shared_ptr<const SoundData> sound) : sound_(std::move(sound)) {}
  const SoundData& sound() const { return *sound_; }
  ALuint take() {
    if (takers_++ > 0) return buffer_;
    alGenBuffers(1, &buffer_);
    const auto& samples = sound_->samples;
    alBufferData(buffer_, AL_FORMAT_STEREO16, samples.data(), static_cast<ALsizei>(samples.size() * 2), sound_->rate);
    return buffer_;
  }
  void giveBack() {
    if (--takers_ == 0) alDeleteBuffers(1, &buffer_);
  }

 private:
  std::shared_ptr<const SoundData> sound_;
  ALuint buffer_ = 0;
  int takers_ = 0;
};

class SoundVoice : public Voice {
 public:
  explicit SoundVoice(std::shared_ptr<Samples> samples) : samples_(std::move(samples)) {}
  ~SoundVoice() override { destroy(); }

  std::shared_ptr<Source> copy() const override {
    const auto copy = std::make_shared<SoundVoice>(samples_);
    copy->copySettings(*this);
    return copy;
  }
  double seconds() const override { return samples_->sound().seconds(); }

 protected:
  bool load() override {
    alSourcei(place_, AL_BUFFER, static_cast<ALint>(samples_->take()));
    if (start_ > 0) alSourcef(place_, AL_SEC_OFFSET, static_cast<float>(std::fmod(start_, seconds())));
    return true;
  }
  void left() override { samples_->giveBack(); }
  double position() const override {
    ALfloat seconds;
    alGetSourcef(place_, AL_SEC_OFFSET, &seconds);
    return seconds;
  }
  bool loopsByDevice() const override { return true; }

 private:
  std::shared_ptr<Samples> samples_;
};

// Music: a few short buffers, filled again as they are played.
class StreamVoice : public Voice {
 public:
  StreamVoice(std::unique_ptr<Stream> stream, std::string path) : stream_(std::move(stream)), path_(std::move(path)) {}
  ~StreamVoice() override { destroy(); }

  std::shared_ptr<Source> copy() const override {
    if (path_.empty()) throw std::runtime_error("this source can't be copied");
    const auto copy = std::make_shared<StreamVoice>(openStream(path_), path_);
    copy->copySettings(*this);
    return copy;
  }
  double seconds() const override { return stream_->seconds(); }

 protected:
  bool feed() override {
    ALint done = 0;
    alGetSourcei(place_, AL_BUFFERS_PROCESSED, &done);
    for (; done > 0; --done) {
      ALuint buffer;
      ALint bytes;
      alSourceUnqueueBuffers(place_, 1, &buffer);
      alGetBufferi(buffer, AL_SIZE, &bytes);
      played_ += bytes / 4;
      queue(buffer);
    }
    if (queued() == 0) return false;
    if (state() == AL_STOPPED) alSourcePlay(place_);  // it had run dry
    return true;
  }
  bool load() override {
    const double length = seconds();
    if (length > 0) start_ = std::fmod(start_, length);
    stream_->seek(start_);
    played_ = static_cast<int64_t>(start_ * stream_->rate());
    read_ = played_;
    alGenBuffers(pieces, buffers_.data());
    for (const ALuint buffer : buffers_) queue(buffer);
    return queued() > 0;
  }
  void left() override { alDeleteBuffers(pieces, buffers_.data()); }
  bool ended() const override { return queued() == 0 || (finished_ && state() == AL_STOPPED); }
  double position() const override {
    ALint offset;
    alGetSourcei(place_, AL_SAMPLE_OFFSET, &offset);
    const int64_t at = played_ + offset;
    return static_cast<double>(length_ ? at % length_ : at) / stream_->rate();
  }
  bool loopsByDevice() const override { return false; }

 private:
  int queued() const {
    ALint count = 0;
    alGetSourcei(place_, AL_BUFFERS_QUEUED, &count);
    return count;
  }

  // Over the end and on from the start in one buffer, so that a loop has no gap.
  void queue(ALuint buffer) {
    std::array<int16_t, 2 * piece> samples;
    size_t filled = 0;
    finished_ = false;
    for (bool restarted = false; filled < piece;) {
      const size_t got = stream_->read(&samples[2 * filled], piece - filled);
      filled += got;
      read_ += got;
      if (filled == piece) break;
      if (!length_) length_ = read_;
      finished_ = !looping() || (restarted && got == 0);
      if (finished_) break;
      stream_->seek(0);
      restarted = true;
    }
    if (filled == 0) return;
    alBufferData(buffer, AL_FORMAT_STEREO16, samples.data(), static_cast<ALsizei>(filled * 4), stream_->rate());
    alSourceQueueBuffers(place_, 1, &buffer);
  }

  std::unique_ptr<Stream> stream_;
  std::string path_;
  std::array<ALuint, pieces> buffers_{};
  int64_t played_ = 0;  // pairs in the buffers that are done
  int64_t read_ = 0;    // pairs taken from the stream until its first end
  int64_t length_ = 0;  // known from then on
  bool finished_ = false;
};

// Whatever holds a voice may let go of it meanwhile.
template <class Action>
void forEachVoice(Action action) {
  const Guard guard(mixer.lock);
  for (Voice* voice : std::vector(mixer.voices)) {
    if (const auto alive = voice->weak_from_this().lock()) action(*voice);
  }
}

Output heardOutput() {
  Output out{alcOpenDevice(nullptr)};
  const ALCint wanted[] = {ALC_MONO_SOURCES, 1024, 0};
  if (out.device) out.context = alcCreateContext(out.device, wanted);
  if (out.device && !out.context) alcCloseDevice(out.device);
  return out;
}

Output unheardOutput() {
  const auto find = [](const char* name) { return alcGetProcAddress(nullptr, name); };
  const auto open = reinterpret_cast<LPALCLOOPBACKOPENDEVICESOFT>(find("alcLoopbackOpenDeviceSOFT"));
  Output out;
  out.render = reinterpret_cast<LPALCRENDERSAMPLESSOFT>(find("alcRenderSamplesSOFT"));
  out.device = open ? open(nullptr) : nullptr;
  const ALCint wanted[] = {ALC_FORMAT_CHANNELS_SOFT,
                           ALC_STEREO_SOFT,
                           ALC_FORMAT_TYPE_SOFT,
                           ALC_FLOAT_SOFT,
                           ALC_FREQUENCY,
                           out_rate,
                           ALC_MONO_SOURCES,
                           1024,
                           0};
  if (out.device) out.context = alcCreateContext(out.device, wanted);
  if (!out.context) throw std::runtime_error("can't play sounds, not even unheard");
  return out;
}

void close() {
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(mixer.out.context);
  alcCloseDevice(mixer.out.device);
  mixer.out = {};
}

// What plays on the old output goes on there from where it was.
void use(const Output& out) {
  const Guard guard(mixer.lock);
  std::vector<std::shared_ptr<Voice>> playing;
  forEachVoice([&](Voice& voice) {
    auto kept = std::static_pointer_cast<Voice>(voice.shared_from_this());
    if (voice.lift()) playing.push_back(std::move(kept));
  });
  if (mixer.out.context) close();
  mixer.out = out;
  mixer.rendered = clock::now();
  alcMakeContextCurrent(out.context);
  audio::setVolume(mixer.volume);
  for (const auto& voice : playing) voice->play();
}

bool unheard() {
  const Guard guard(mixer.lock);
  return mixer.out.render;
}

bool lost() {
  ALCint connected = 1;
  if (!unheard()) alcGetIntegerv(mixer.out.device, ALC_CONNECTED, 1, &connected);
  return !connected;
}

void updateAll() {
  const Guard guard(mixer.lock);
  if (lost()) use(unheardOutput());
  forEachVoice([](Voice& voice) { voice.update(); });
}

void ignoreAlsaError(const char*, int, const char*, int, const char*, ...) {}

// It prints a page for every look in vain. The first one's is enough.
void silenceAlsa() {
  void* const alsa = dlopen("libasound.so.2", RTLD_LAZY | RTLD_NOLOAD);
  if (!alsa) return;
  using SetHandler = int (*)(decltype(&ignoreAlsaError));
  if (const auto set = reinterpret_cast<SetHandler>(dlsym(alsa, "snd_lib_error_set_handler"))) set(ignoreAlsaError);
  dlclose(alsa);
}

// Keeps music going while the main thread is busy, and looks for a device while there is none.
void tend(std::stop_token stop) {
  constexpr auto pause = std::chrono::milliseconds(20);
  constexpr int soon = 25;    // pauses until the first look
  constexpr int later = 150;  // and until each further one
  silenceAlsa();
  for (int waited = 0, patience = soon; !stop.stop_requested(); std::this_thread::sleep_for(pause)) {
    updateAll();
    if (!unheard()) {
      waited = 0;
      patience = soon;
    } else if (++waited == patience) {
      const Output found = heardOutput();  // which may take a while: nobody has to wait for it
      if (found.context) use(found);
      waited = 0;
      patience = later;
    }
  }
}

std::jthread tender;

}  // namespace

std::shared_ptr<Source> Source::fromSound(std::shared_ptr<const SoundData> sound) {
  return std::make_shared<SoundVoice>(std::make_shared<Samples>(std::move(sound)));
}
std::shared_ptr<Source> Source::fromStream(std::unique_ptr<Stream> stream) {
  return std::make_shared<StreamVoice>(std::move(stream), "");
}
std::shared_ptr<Source> Source::fromFile(const std::string& path) {
  return std::make_shared<StreamVoice>(openStream(path), path);
}

Audio::Audio(Device device) {
  const Guard guard(mixer.lock);
  if (mixer.out.context) throw std::logic_error("sound is open already");
  setenv("ALSOFT_LOGLEVEL", "0", false);  // else every look for a device in vain would print an error
  const Output out = device == heard ? heardOutput() : Output();
  use(out.context ? out : unheardOutput());
  if (device == heard) tender = std::jthread(tend);
}

Audio::~Audio() {
  tender = {};
  audio::stopAll();
  const Guard guard(mixer.lock);
  close();
}

void audio::update() {
  const Guard guard(mixer.lock);
  updateAll();
  if (!mixer.out.render) return;
  std::array<float, 2 * 1024> unheard;
  const double now = clock::now();
  while (mixer.rendered < now) {
    const int frames = std::min<int>(1024, static_cast<int>(std::lround((now - mixer.rendered) * out_rate)));
    if (frames == 0) break;
    mixer.out.render(mixer.out.device, unheard.data(), frames);
    mixer.rendered += static_cast<double>(frames) / out_rate;
    updateAll();
  }
}

bool Audio::silent() const { return platform::unheard(); }

namespace audio {

void setVolume(double volume) {
  const Guard guard(mixer.lock);
  mixer.volume = std::max(volume, 0.);
  if (mixer.out.context) alListenerf(AL_GAIN, static_cast<float>(mixer.volume));
}

void stopAll() {
  forEachVoice([](Voice& voice) { voice.stop(); });
}

int playing() {
  const Guard guard(mixer.lock);
  return static_cast<int>(
      std::count_if(mixer.voices.begin(), mixer.voices.end(), [](Voice* voice) { return voice->playing(); }));
}

}  // namespace audio
}  // namespace platform
