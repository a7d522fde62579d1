/*
 * Keeps the last 256 started events in a ring. Add gives each a running number, which is also its
 * slot modulo 256, and the setters and Played go by that number. Numbers begin at 1, so 0 can
 * stand for no record.
 */
#include "engine/sound/PlayLog.h"

#include <array>

#include "engine/sound/PlayingEvent.h"
#include "engine/sound/Sounds.h"

namespace engine {

// A ring buffer. Its strings and lists are reused, so that adding an entry allocates nothing.
static constexpr uint64_t kKept = 256;
static std::array<PlayedSound, kKept> plays = [] {
  std::array<PlayedSound, kKept> ring;
  for (PlayedSound& play : ring) {
    play.path.reserve(96);
    play.parameters.reserve(16);  // also in the first round
  }
  return ring;
}();
static uint64_t next = 1, firstWanted = 1;

// A number is known until its slot is taken again. With next at 300, play 44 is still found, since
// 300 will overwrite slot 44, but 43 is gone.
static PlayedSound* Find(uint64_t play) { return play && play + kKept >= next ? &plays[play % kKept] : nullptr; }

uint64_t PlayLog::Add(const PlayingEvent& playing) {
  PlayedSound& play = plays[next % kKept];
  play.path = playing.definition->path;
  play.voice.clear();
  play.volume = playing.volume;
  play.place = playing.place;
  play.parameters.resize(playing.parameters.size());
  for (size_t i = 0; i < play.parameters.size(); ++i) {
    play.parameters[i].first = playing.definition->parameters[i].name;
    play.parameters[i].second = playing.parameters[i];
  }
  return next++;
}

void PlayLog::SetParameter(uint64_t play, int index, float value) {
  if (PlayedSound* found = Find(play)) found->parameters[index].second = value;
}
void PlayLog::SetVoice(uint64_t play, const std::string& file) {
  if (PlayedSound* found = Find(play)) found->voice = file;
}

float PlayedSound::Parameter(std::string_view name) const {
  for (const auto& [known, value] : parameters)
    if (known == name) return value;
  return 0;
}

std::vector<PlayedSound> Sounds::Played(std::string_view path) {
  std::vector<PlayedSound> found;
  // Begins at the oldest entry still kept, or later if plays were forgotten. With next at 1, the
  // minimum is 0 and the loop doesn't run; at 300 it begins at 44.
  for (uint64_t play = std::max(firstWanted, next - std::min(next - 1, kKept)); play < next; ++play)
    if (path.empty() || plays[play % kKept].path == path) found.push_back(plays[play % kKept]);
  return found;
}
void Sounds::ForgetPlays() { firstWanted = next; }

}  // namespace engine
