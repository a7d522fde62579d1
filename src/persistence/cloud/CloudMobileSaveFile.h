#pragma once
#include <optional>
#include <string>

enum class CloudDataType { Slot, AppSettings, BossRush, Options };

// One local file that has a copy in the cloud: its names, its latest texts, and how far its upload and its download
// have come. It reads and writes nothing itself.
class CloudMobileSaveFile {
 public:
  enum class CloudMobilePlatform { GOOGLE_PLAY, ICLOUD };
  static constexpr int kSlots = 10;

  virtual ~CloudMobileSaveFile() = default;

  const CloudDataType cloudDataType;
  const int slot;  // 0 for what is no save slot
  const std::string basePath, localName, localPath, cloudName;
  std::string localPayload;  // as its writer last handed it over, or as it was placed from the cloud
  std::string cloudPayload;  // of the last cloud copy that was not empty
  std::string screenShot;    // the bytes of a PNG file, or none
  bool insideSavePayload = false, insideLoadPayload = false;  // insideLoadPayload is unused so far
  bool needToUpload = false;                                  // localPayload is not in the cloud yet
  bool needToDownload = true;                                 // the cloud copy has not been read in this run
  bool cloudReady = false;                                    // it was read, and waits to be placed
  bool localReady = false;                                    // unused so far
  bool sync = false;                                          // it was placed, or dropped in favour of the local file
  int version = 0;
  CloudMobilePlatform cloudMobilePlatform = CloudMobilePlatform::GOOGLE_PLAY;

  void savePayload(std::string payload);
  std::optional<std::string> loadPayload();
  virtual void Reset();

  std::string Label() const;  // in log lines: "Slot3", "BossRush"

 protected:
  CloudMobileSaveFile(CloudDataType type, const std::string& name, int slot = 0);
};

class CloudMobileSaveFileSlot : public CloudMobileSaveFile {
 public:
  explicit CloudMobileSaveFileSlot(int slot)
      : CloudMobileSaveFile(CloudDataType::Slot, "savegame_" + std::to_string(slot) + ".save", slot) {}

  float percent = 0;
  float time = 0;           // seconds played; of two copies in conflict, the longer played one wins
  float timeAscention = 0;  // seconds played when it became a new game plus

  void Populate(float percent, float time, float timeAscention);
  void Reset() override;
};

struct CloudMobileSaveFileAppSettings : CloudMobileSaveFile {
  CloudMobileSaveFileAppSettings() : CloudMobileSaveFile(CloudDataType::AppSettings, "app_settings") {}
};
struct CloudMobileSaveFileBossRush : CloudMobileSaveFile {
  CloudMobileSaveFileBossRush() : CloudMobileSaveFile(CloudDataType::BossRush, "BossRushData.config") {}
};
struct CloudMobileSaveFileOptions : CloudMobileSaveFile {
  CloudMobileSaveFileOptions() : CloudMobileSaveFile(CloudDataType::Options, "options_settings.json") {}
};
