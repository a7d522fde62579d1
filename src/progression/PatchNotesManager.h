#pragma once
#include <optional>
#include <string>
#include <vector>

#include "core/GameSystem.h"
#include "engine/content/Assets.h"

struct PatchNotes {
  RECORD(PatchNotes)
  std::string version;  // "2.1.3"
};

// The versions that have notes. Each also has a block in content/templates/ui/widgets/74-patch-notes.json.
class PatchNotesList : public engine::DataAsset {
  DESCRIBED(PatchNotesList, engine::DataAsset)
  std::vector<PatchNotes> patchNotesList;
};

// Shows the notes of an update once, at the first start after it.
class PatchNotesManager : public GameSystem {
 public:
  using Versions = std::vector<std::string>;

  const Versions& GetPatchNotesToBeMarkedAsNew() const { return unseenPatchNotesVersions; }  // as of the start
  void MarkPatchNotesAsSeen();

  static std::optional<std::vector<int>> GetVersionDigits(const std::string& version);
  static std::string FindLastVersionInList(const Versions& versions);  // at least "1.0"

  void Initialize() override;
  void Update() override;

 private:
  static constexpr const char *PATCH_NOTES_PATH = "Patch Notes/PATCH_NOTES_LIST",
                              *APP_SETTINGS_KEY = "seen_patch_notes";

  void WriteFileSeenPatchNotes() const;

  Versions seenPatchNotesVersions, unseenPatchNotesVersions;
  bool newPatchesAlreadyShownOnStart = false;
};
