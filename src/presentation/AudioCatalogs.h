#pragma once
#include "engine/content/Assets.h"
#include "engine/scene/Component.h"

// Short names for the events of one owner: {"NunWalk": "event:/SFX/Enemies/Nun/Step"}. Code names sounds by them.
class FMODAudioCatalog : public engine::DataAsset {
  DESCRIBED(FMODAudioCatalog, engine::DataAsset)
  // Authored.
  std::string OwnerTypeName;  // the class of the enemies that need it; none: levels name it themselves
  std::map<std::string, std::string> SoundEffects;
  engine::Ref<FMODAudioCatalog> AssociatedCatalog;  // that is needed with this one

  const std::string* GetSfx(const std::string& id) const;  // the event's path, or nothing
};

// In every level: makes the names known that it needs, those of its enemies by itself.
class AudioLoader : public engine::Component {
  COMPONENT(AudioLoader, engine::Component)
  std::vector<engine::Ref<FMODAudioCatalog>> AudioCatalogs;  // authored

 protected:
  void Begin() override;

 private:
  void AddCatalogItems();
  bool Names(const FMODAudioCatalog* catalog) const;
};
