/*
 * Plays 16-bit samples through OpenAL, on one device and context that all streams share. Queue
 * fetches a source, cross-fades and hands buffers over through Push; Play then sets gain, pan,
 * pitch and echo and starts the source. Sources and buffers go back to the device's spare ones in
 * Stop and UnqueuePlayed. Streams that only have to finish move to a list of their own, which
 * RemoveEnded clears. Source and buffer names die with their context, so streams must be stopped
 * before Replace.
 */
#include "engine/sound/Device.h"

#include <AL/al.h>
#include <AL/alc.h>
#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>
#include <AL/efx.h>

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "engine/base/Log.h"
#include "engine/sound/SoundFile.h"

namespace engine {

namespace {
constexpr size_t kCrossfade = 441;  // frames
constexpr float kWidest = 0.35f;    // how far aside a sound can stand: the other ear still hears it, 8 dB softer

struct Speaker {
  ALCdevice* device = nullptr;
  ALCcontext* context = nullptr;
  std::vector<ALuint> sources, buffers;  // spare ones
  // These stay 0 on a device without the EFX extension; a zero effectSlot is what turns the reverb
  // off elsewhere.
  ALuint effectSlot = 0, reverb = 0, reverbGain = 0;
  float decaySeconds = 0;

  ~Speaker() { Close(); }
  void Close() {
    if (!device) return;
    // A context must not be current when it is destroyed, and the device can be closed only after
    // it.
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context);
    alcCloseDevice(device);
    device = nullptr;
  }
};
Speaker speaker;

// A spare one or a new one; 0 when the device has no more.
ALuint Take(std::vector<ALuint>& spare, void (*make)(ALsizei, ALuint*)) {
  ALuint one = 0;
  if (spare.empty()) {
    alGetError();  // of an earlier call
    make(1, &one);
    return alGetError() == AL_NO_ERROR ? one : 0;
  }
  one = spare.back();
  spare.pop_back();
  return one;
}
}  // namespace

bool Device::IsOpen() { return speaker.device; }

static bool Open(ALCdevice* device, const ALCint* attributes) {
  if (!device) {
    Note("there is no sound device: the game plays in silence");
    return false;
  }
  speaker.context = alcCreateContext(device, attributes);
  if (!speaker.context) {
    alcCloseDevice(device);
    return false;
  }
  // Set only once there is a context, so that IsOpen stands for both.
  speaker.device = device;
  alcMakeContextCurrent(speaker.context);
  alDistanceModel(AL_NONE);  // PlayingEvent computes gain and pan from the distance itself
  if (!alcIsExtensionPresent(device, ALC_EXT_EFX_NAME)) return true;
  alGenAuxiliaryEffectSlots(1, &speaker.effectSlot);
  alGenEffects(1, &speaker.reverb);
  alEffecti(speaker.reverb, AL_EFFECT_TYPE, AL_EFFECT_REVERB);
  alGenFilters(1, &speaker.reverbGain);
  alFilteri(speaker.reverbGain, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
  return true;
}

bool Device::Open() { return speaker.device || engine::Open(alcOpenDevice(nullptr), nullptr); }

bool Device::IsLost() {
  ALCint connected = ALC_TRUE;
  if (speaker.device && alcIsExtensionPresent(speaker.device, "ALC_EXT_disconnect"))
    alcGetIntegerv(speaker.device, ALC_CONNECTED, 1, &connected);
  return !connected;
}

void Device::Replace() {
  // Opened before the old one is closed: if there is none, the old one stays as it is.
  ALCdevice* const other = alcOpenDevice(nullptr);
  if (!other) return;
  speaker.Close();
  // Forgets the spare names and the effect, which belonged to the destroyed context, and the decay
  // time, which the new effect has not been given.
  speaker = {};
  engine::Open(other, nullptr);
}

bool Device::OpenLoopback() {
  // Without the limiter, so that a recording shows by how much the game is too loud.
  static constexpr ALCint kFormat[] = {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT,
                                       ALC_FLOAT_SOFT,           ALC_FREQUENCY,   kRate,
                                       ALC_OUTPUT_LIMITER_SOFT,  ALC_FALSE,       0};
  return !speaker.device && engine::Open(alcLoopbackOpenDeviceSOFT(nullptr), kFormat);
}

void Device::Render(float* stereo, int frames) { alcRenderSamplesSOFT(speaker.device, stereo, frames); }

void Device::SetReverb(float decaySeconds) {
  if (!speaker.effectSlot || std::exchange(speaker.decaySeconds, decaySeconds) == decaySeconds) return;
  alEffectf(speaker.reverb, AL_REVERB_DECAY_TIME,
            std::clamp(decaySeconds, AL_REVERB_MIN_DECAY_TIME, AL_REVERB_MAX_DECAY_TIME));
  // The slot holds a copy of the effect's values, so a new decay time is heard only once the
  // effect is attached again.
  alAuxiliaryEffectSloti(speaker.effectSlot, AL_EFFECTSLOT_EFFECT, ALint(speaker.reverb));
}

void Device::SetPaused(bool paused) {
  if (!speaker.device || !alcIsExtensionPresent(speaker.device, "ALC_SOFT_pause_device")) return;
  paused ? alcDevicePauseSOFT(speaker.device) : alcDeviceResumeSOFT(speaker.device);
}

SampleStream::SampleStream(SampleStream&& other) noexcept { *this = std::move(other); }
SampleStream& SampleStream::operator=(SampleStream&& other) noexcept {
  // Swapping keeps one owner for each source: what this stream held is freed by the other one's
  // Stop or destructor.
  std::swap(_source, other._source);
  std::swap(_file, other._file);
  std::swap(_frame, other._frame);
  std::swap(_queued, other._queued);
  std::swap(_gain, other._gain);
  std::swap(_pan, other._pan);
  std::swap(_pitch, other._pitch);
  std::swap(_echo, other._echo);
  return *this;
}

int SampleStream::State() const {
  ALint state = AL_STOPPED;
  if (_source) alGetSourcei(_source, AL_SOURCE_STATE, &state);
  return state;
}

void SampleStream::Queue(const SoundFile& file, size_t from, size_t count, bool attack) {
  if (!_source) {
    if (!(_source = Take(speaker.sources, &alGenSources))) return;
    alSourcei(_source, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcei(_source, AL_DIRECT_CHANNELS_SOFT, file.Channels() > 1);
    alSource3i(_source, AL_AUXILIARY_SEND_FILTER, AL_EFFECTSLOT_NULL, 0, AL_FILTER_NULL);
    // Values outside the range that Play is given, so that it sends its own. A spare source still
    // has the settings of its last stream.
    _gain = _pitch = -1;
    _pan = -2;
    _echo = 0;
  }
  // This comes before the rewind, after which the buffers would no longer count as played and
  // would stay in the queue.
  UnqueuePlayed();
  if (State() == AL_STOPPED) alSourceRewind(_source);  // otherwise new buffers would count as played
  const bool alike = _file && _file->Channels() == file.Channels() && _file->Rate() == file.Rate();
  const SoundFile* const before = std::exchange(_file, &file);
  // Samples that go on where the same file left off need no cross-fade. Otherwise the share of the
  // old ones falls from 1 at i = 0 to 1/441 at i = 440. With nothing before, or another format,
  // the old side is silence.
  if ((before != &file || _frame != from) && !(attack && !before)) {
    int16_t joined[kCrossfade * 2];
    const size_t join = std::min(kCrossfade, count);
    const int channels = file.Channels();
    for (size_t i = 0; i < join; ++i) {
      // Past its end the old file goes on from its beginning: from frame 990 of 1000, i = 15 reads
      // frame 5.
      const size_t old = alike ? (_frame + i) % before->Frames() : 0;
      const float share = float(i) / join;
      for (int channel = 0; channel < channels; ++channel) {
        const float leaves = alike && old < before->Decoded() ? before->At(old)[channel] : 0;
        joined[i * channels + channel] = int16_t(share * file.At(from + i)[channel] + (1 - share) * leaves);
      }
    }
    Push(joined, join);
    from += join;
    count -= join;
  }
  if (count) Push(file.At(from), count);
  // Wraps to 0 at the end of the file, so that a loop queued again from 0 counts as a
  // continuation.
  _frame = (from + count) % file.Frames();
}

void SampleStream::Push(const int16_t* samples, size_t frames) {
  ALuint buffer = Take(speaker.buffers, &alGenBuffers);
  if (!buffer) return;
  alBufferData(buffer, _file->Channels() == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples,
               ALsizei(frames * _file->Channels() * sizeof(int16_t)), _file->Rate());
  alSourceQueueBuffers(_source, 1, &buffer);
  _queued += frames;
}

void SampleStream::UnqueuePlayed() {
  ALint heard = 0;
  for (alGetSourcei(_source, AL_BUFFERS_PROCESSED, &heard); heard; --heard) {
    ALuint buffer = 0;
    ALint size = 0, channels = 1;
    alSourceUnqueueBuffers(_source, 1, &buffer);
    alGetBufferi(buffer, AL_SIZE, &size);
    alGetBufferi(buffer, AL_CHANNELS, &channels);
    // A buffer of 1764 bytes in 16-bit stereo holds 1764 / 4 = 441 frames.
    _queued -= size / (channels * sizeof(int16_t));
    speaker.buffers.push_back(buffer);
  }
}

void SampleStream::Play(float gain, float pan, float pitch, float echo) {
  if (!_source) return;
  if (gain != _gain) alSourcef(_source, AL_GAIN, _gain = gain);
  if (pitch != _pitch) alSourcef(_source, AL_PITCH, _pitch = pitch);
  if (pan != _pan) {
    _pan = pan;
    // The source stays at distance 1 in front of the listener: pan 1 gives x = 0.35 and z = -0.94.
    const float aside = kWidest * pan;
    alSource3f(_source, AL_POSITION, aside, 0, -std::sqrt(1 - aside * aside));
  }
  if (echo != _echo && speaker.effectSlot && _file && _file->Channels() == 1) {
    // Attaching copies the filter's gain, so one filter serves all streams, but a new gain needs
    // both calls.
    alFilterf(speaker.reverbGain, AL_LOWPASS_GAIN, _echo = echo);
    alSource3i(_source, AL_AUXILIARY_SEND_FILTER, ALint(speaker.effectSlot), 0, ALint(speaker.reverbGain));
  }
  const int state = State();
  // A stopped source has run dry; starting it here would repeat its old buffers. Queue rewinds it
  // first.
  if (state == AL_INITIAL || state == AL_PAUSED) alSourcePlay(_source);
}

void SampleStream::Pause() {
  if (State() == AL_PLAYING) alSourcePause(_source);
}

double SampleStream::QueuedSeconds() const {
  if (State() == AL_STOPPED) return 0;
  ALint offset = 0;
  // The offset counts from the oldest buffer still in the queue, even a played one, just as
  // _queued does.
  alGetSourcei(_source, AL_SAMPLE_OFFSET, &offset);
  return double(_queued - offset) / _file->Rate();
}

void SampleStream::Flush() {
  if (!_source || !_file) return;
  // Must be read before the stop, after which it would be 0. With 1000 frames, _frame at 200 and
  // 300 unheard, _frame goes back to 900.
  const size_t frames = _file->Frames(), unheard = size_t(QueuedSeconds() * _file->Rate()) % frames;
  _frame = (_frame + frames - unheard) % frames;
  alSourceStop(_source);
  UnqueuePlayed();
}

void SampleStream::Stop() {
  // Without a device the source is gone with its context, and there is nothing to give back.
  if (!_source || !speaker.device) return;
  alSourceStop(_source);
  UnqueuePlayed();
  speaker.sources.push_back(std::exchange(_source, 0));
  _file = nullptr;
  _frame = _queued = 0;
}

// Defined after speaker and so destroyed before it: streams left in here can still return their
// sources.
static std::vector<SampleStream> ending;

void SampleStream::StopEnding() { ending.clear(); }

void SampleStream::PlayOut() {
  // An inaudible stream is cut at once. After the move this object holds no source, and Stop does
  // nothing.
  if (QueuedSeconds() > 0 && _gain > 0) ending.push_back(std::move(*this));
  Stop();
}

void SampleStream::RemoveEnded() {
  std::erase_if(ending, [](const SampleStream& stream) { return stream.QueuedSeconds() == 0; });
}

}  // namespace engine
