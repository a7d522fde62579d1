#pragma once
#include <string>

#include "engine/classes/Describe.h"

// An object that belongs to the installation, not to a slot, and has a file of its own in the settings folder. Its
// described fields are saved, under the class name that SAVED_AS gives.
class ILocalData : public engine::Described {
  DESCRIBED(ILocalData, engine::Described)
  virtual std::string GetFileName() const = 0;
  virtual void Clean() = 0;  // empties the object before a load
};

// Loads an ILocalData when it is made, and saves it on request.
class LocalDataFile {
 public:
  explicit LocalDataFile(ILocalData& data) : Data(&data) { LoadData(); }

  engine::Ref<ILocalData> Data;  // the caller owns it

  bool LoadData();  // false for a missing or damaged file; Data is then empty
  bool SaveData();
  std::string GetSaveGameFile() const;

 private:
  bool _diskFailed = false;  // the file exists but could not be read, so it must not be overwritten
};
