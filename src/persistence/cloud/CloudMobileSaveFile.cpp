/*
 * Keeps the names, texts and progress flags of one mirrored file in memory; the disk and the
 * network are left to its users. A new text is stored and marked for upload in one step.
 */
#include "persistence/cloud/CloudMobileSaveFile.h"

#include <utility>

#include "engine/classes/EnumNames.h"
#include "engine/files/Files.h"

// Slot 3 has the local name "savegame_3.save" and the cloud name "cloudsavegame_3.save".
CloudMobileSaveFile::CloudMobileSaveFile(CloudDataType type, const std::string& name, int slot)
    : cloudDataType(type),
      slot(slot),
      basePath(engine::Files::Folder() + "/Savegames/"),
      localName(name),
      localPath(basePath + name),
      cloudName("cloud" + name) {}

void CloudMobileSaveFile::savePayload(std::string payload) {
  localPayload = std::move(payload);
  needToUpload = true;
}

std::optional<std::string> CloudMobileSaveFile::loadPayload() {
  insideLoadPayload = true;
  // A set insideSavePayload makes one call return nothing and is cleared by it, so the next call
  // returns the text.
  if (std::exchange(insideSavePayload, false)) return {};
  return cloudPayload;
}

void CloudMobileSaveFile::Reset() {
  localPayload = cloudPayload = screenShot = "";
  cloudReady = localReady = insideSavePayload = insideLoadPayload = needToUpload = sync = false;
  // After a reset, the cloud copy counts as not yet read.
  needToDownload = true;
}

std::string CloudMobileSaveFile::Label() const {
  return std::string(engine::NameOf(cloudDataType)) +
         (cloudDataType == CloudDataType::Slot ? std::to_string(slot) : "");
}

void CloudMobileSaveFileSlot::Populate(float percent, float time, float timeAscention) {
  this->percent = percent;
  this->time = time;
  this->timeAscention = timeAscention;
}

void CloudMobileSaveFileSlot::Reset() {
  Populate(0, 0, 0);
  CloudMobileSaveFile::Reset();
}
