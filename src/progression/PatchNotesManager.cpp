/*
 * Compares the versions that have patch notes with those that the app settings list as seen, and
 * opens the notes once per start if there are later ones. Initialize works out the unseen
 * versions, Update waits for the UI to show them, and MarkPatchNotesAsSeen adds them to the seen
 * list and saves it as comma-separated text.
 */
#include "progression/PatchNotesManager.h"

#include <charconv>
#include <nlohmann/json.hpp>

#include "persistence/AppSettings.h"
#include "ui/UIController.h"

DESCRIBE(PatchNotes, FIELDS(version))
DESCRIBE(PatchNotesList, FIELDS(patchNotesList))

// Without the blanks around each piece.
static std::vector<std::string> PiecesOf(const std::string& text, char separator) {
  // It begins with one empty piece, so "1..2" gives three pieces, the middle one empty, which
  // GetVersionDigits rejects.
  std::vector<std::string> pieces(1);
  for (const char letter : text)
    if (letter == separator)
      pieces.emplace_back();
    else if (!std::isspace(static_cast<unsigned char>(letter)))
      pieces.back() += letter;
  return pieces;
}

std::optional<std::vector<int>> PatchNotesManager::GetVersionDigits(const std::string& version) {
  std::vector<int> digits;
  for (const std::string& piece : PiecesOf(version, '.')) {
    const auto [end, error] = std::from_chars(piece.data(), piece.data() + piece.size(), digits.emplace_back());
    // from_chars stops at the first letter that is no digit: "2b" yields 2, but end falls short of
    // the piece and the whole version is refused.
    if (error == std::errc() && end == piece.data() + piece.size()) continue;
    engine::Error("GetVersionDigits error! version '" + version + "' does not seem to be in a correct format!");
    return {};
  }
  return digits;
}

// Only as many numbers count as both have: 1.1.1 is not later than 1.1.
static bool IsLaterVersion(const std::string& version, const std::string& than) {
  const auto one = PatchNotesManager::GetVersionDigits(version), other = PatchNotesManager::GetVersionDigits(than);
  if (!one || !other) return false;
  // 2.1.3 and 2.0.9 first differ at 1 and 0, so 2.1.3 is later.
  const auto [mine, theirs] = std::ranges::mismatch(*one, *other);
  return mine != one->end() && theirs != other->end() && *mine > *theirs;
}

std::string PatchNotesManager::FindLastVersionInList(const Versions& versions) {
  std::string last = "1.0";
  for (const std::string& version : versions)
    if (IsLaterVersion(version, last)) last = version;
  return last;
}

void PatchNotesManager::Initialize() {
  const engine::Json seen = AppSettings::Read().value(APP_SETTINGS_KEY, engine::Json());
  seenPatchNotesVersions = seen.is_string() ? PiecesOf(seen, ',') : Versions();
  const std::string last = FindLastVersionInList(seenPatchNotesVersions);
  unseenPatchNotesVersions.clear();
  newPatchesAlreadyShownOnStart = false;
  // Only the latest seen version counts: after 2.0, notes for 1.5 are not new even if 1.5 was
  // never marked.
  for (const PatchNotes& notes : engine::Assets::Get<PatchNotesList>(PATCH_NOTES_PATH)->patchNotesList)
    if (IsLaterVersion(notes.version, last)) unseenPatchNotesVersions.push_back(notes.version);
}

void PatchNotesManager::Update() {
  if (newPatchesAlreadyShownOnStart || unseenPatchNotesVersions.empty() || !UIController::instance) return;
  UIController::instance->ShowPatchNotes();
  newPatchesAlreadyShownOnStart = true;
}

void PatchNotesManager::MarkPatchNotesAsSeen() {
  // The unseen list stays filled for the getter, so a second call must not add duplicates.
  for (const std::string& version : unseenPatchNotesVersions)
    if (!std::ranges::count(seenPatchNotesVersions, version)) seenPatchNotesVersions.push_back(version);
  WriteFileSeenPatchNotes();
}

void PatchNotesManager::WriteFileSeenPatchNotes() const {
  // Without this, pop_back would run on an empty string.
  if (seenPatchNotesVersions.empty()) return;
  std::string joined;
  for (const std::string& version : seenPatchNotesVersions) joined += version + ',';
  joined.pop_back();
  AppSettings::WriteAndUpload({{APP_SETTINGS_KEY, joined}}, "[PatchNotesManager] WriteFileAppSettings",
                              AppSettings::IfDamaged::Rebuild);
}
