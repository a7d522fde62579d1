/*
 * Keeps the set of records with an upload or a download under way, and finds records by the name
 * of their saved game. Both go through the CloudMobileSaveManager, so nothing is found before its
 * Initialize.
 */
#include "persistence/cloud/ICloudMobileSaveHelper.h"

#include "persistence/cloud/CloudMobileSaveManager.h"

bool ICloudMobileSaveHelper::isProcessing(CloudDataType cloudType, int slot) const {
  // An unknown record is looked up as null, which setProcessing never inserts, so the answer is
  // false.
  return _processing.contains(CloudMobileSaveManager::Instance().Find(cloudType, slot));
}

void ICloudMobileSaveHelper::setProcessing(bool value, CloudDataType cloudType, int slot) {
  const CloudMobileSaveFile* file = CloudMobileSaveManager::Instance().Find(cloudType, slot);
  if (value && file) _processing.insert(file);
  if (!value) _processing.erase(file);
}

CloudMobileSaveFile* ICloudMobileSaveHelper::GetCloudMobileSaveFile(const std::string& name) {
  for (CloudMobileSaveFile* file : CloudMobileSaveManager::Instance().Files())
    if (file->cloudName == name) return file;
  return nullptr;
}

// An unknown name gives Slot, and GetSlotNumber gives 0, just as for the first slot.
// GetCloudMobileSaveFile tells the two apart.
CloudDataType ICloudMobileSaveHelper::GetCloudDataType(const std::string& name) {
  const CloudMobileSaveFile* file = GetCloudMobileSaveFile(name);
  return file ? file->cloudDataType : CloudDataType::Slot;
}

int ICloudMobileSaveHelper::GetSlotNumber(const std::string& slotName) {
  const CloudMobileSaveFile* file = GetCloudMobileSaveFile(slotName);
  return file ? file->slot : 0;
}

void AppleCloudMobileSaveHelper::delAll() {
  engine::Note("[AppleCloudMobileSaveHelper] delAll");
  engine::Note("[AppleCloudMobileSaveHelper] delAll finish");
}
