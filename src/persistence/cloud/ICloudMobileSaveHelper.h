#pragma once
#include <set>
#include <string>

#include "engine/base/Ref.h"
#include "persistence/cloud/CloudMobileSaveFile.h"

// A cloud back end: it talks to a store's service, and fills the records of the CloudMobileSaveManager.
class ICloudMobileSaveHelper : public engine::Referable {
 public:
  virtual void UploadSave(CloudDataType cloudDataType, int slot) = 0;
  virtual void DownloadSave(CloudDataType cloudDataType, int slot) = 0;
  virtual void DeleteSave(CloudDataType cloudDataType, int slot) = 0;  // also resets the record
  virtual void getAll() = 0;                                           // lists the player's saved games in the log
  virtual void delAll() = 0;

  bool isAuthenticated() const { return authenticated; }
  bool isProcessing(CloudDataType cloudType, int slot) const;  // an upload or a download of that file is under way
  void setProcessing(bool value, CloudDataType cloudType, int slot);

  // These take the name of a saved game. An unknown name has no record, and gives slot 0.
  static CloudMobileSaveFile* GetCloudMobileSaveFile(const std::string& name);
  static CloudDataType GetCloudDataType(const std::string& name);
  static int GetSlotNumber(const std::string& slotName);

 protected:
  bool authenticated = false;  // when the back end was made

 private:
  std::set<const CloudMobileSaveFile*> _processing;
};

// Stands in for the other phones' cloud, which has no client yet: nobody is signed in, so nothing is asked of it.
class AppleCloudMobileSaveHelper : public ICloudMobileSaveHelper {
 public:
  void UploadSave(CloudDataType, int) override {}
  void DownloadSave(CloudDataType, int) override {}
  void DeleteSave(CloudDataType, int) override {}
  void getAll() override {}
  void delAll() override;
};
