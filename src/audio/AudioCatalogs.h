#pragma once
#include "engine/base/ByName.h"
#include "engine/content/Assets.h"
#include "engine/math/Colour.h"
#include "engine/scene/Component.h"

class Entity;

namespace engine {
class SoundFile;
}

struct FMODIndexedClip {
  std::string FMODKey;  // the event's path
  std::string Id;       // its short name
};

// In files {"NunWalk": "event:/SFX/Enemies/Nun/Step", …}.
struct IndexedEvents {
  std::vector<FMODIndexedClip> clips;
};
void Read(IndexedEvents& value, const engine::Reader& from);
void Write(const IndexedEvents& value, engine::Json& to);

// Maps short sound keys to event paths for one owner. Code names sounds by these keys.
class FMODAudioCatalog : public engine::DataAsset {
  DESCRIBED(FMODAudioCatalog, engine::DataAsset)
  // Authored.
  std::string OwnerTypeName;  // the class of the enemies that need it; none: levels name it themselves
  IndexedEvents SoundEffects;
  engine::Ref<FMODAudioCatalog> AssociatedCatalog;  // is registered together with this one

  void Initialize();  // builds the lookup; of two equal keys the first counts
  const FMODIndexedClip* GetSfx(std::string_view id) const;
  const engine::ClassInfo* OwnerType() const { return engine::ClassInfo::Named(OwnerTypeName); }
  bool HasAssociatedCatalog() const { return bool(AssociatedCatalog); }

  // For tools: an author sets Owner, and FixSoundBankOwner writes its class to OwnerTypeName.
  engine::Ref<Entity> Owner;
  bool HasOwner() const { return bool(Owner); }
  void FixSoundBankOwner();
  void ChangeOwner() { OwnerTypeName.clear(); }
  engine::Colour GetOwnerGUIColor() const;  // red while Owner is set

 private:
  engine::ByName<FMODIndexedClip> _sfxDictionary;
};

// Registers a level's sound catalogues: the authored ones, and those of the enemies that spawn there.
class AudioLoader : public engine::Component {
  COMPONENT(AudioLoader, engine::Component)
  std::vector<engine::Ref<FMODAudioCatalog>> AudioCatalogs;  // authored

  static std::vector<const engine::ClassInfo*> GetLevelEnemyTypes();  // of its spawn points, each class once
  void AddCatalogItems();                                             // the catalogues of those classes
  void RegisterCatalogs();

 protected:
  void Begin() override;

 private:
  bool Names(const FMODAudioCatalog* catalog) const;
};

// Maps short keys directly to sound files, without sound events. Unused so far.
class AudioCatalog : public engine::Component {
  COMPONENT(AudioCatalog, engine::Component)
  struct IndexedClip {
    RECORD(IndexedClip)
    engine::Ref<engine::SoundFile> Clip;
    std::string Id;
  };
  struct IndexedClipList {
    RECORD(IndexedClipList)
    std::vector<engine::Ref<engine::SoundFile>> Clips;
    std::string Id;
    bool InmediateCC = false;
  };
  struct PlaylistDef {
    RECORD(PlaylistDef)
    std::string Id;
    int Index = 0;
    std::vector<std::string> Songs;
  };

  // Authored.
  std::vector<IndexedClipList> SoundEffects;
  std::vector<IndexedClip> Songs;
  std::vector<PlaylistDef> Playlists;

  void Initialize();  // builds the lookup; of two equal keys the first counts
  const IndexedClipList* GetSfx(const std::string& Id) const;
  const IndexedClip* GetSong(const std::string& Id) const;
  const PlaylistDef* GetPlaylist(const std::string& Id) const;

 private:
  engine::ByName<IndexedClipList> sfxDictionary;
  engine::ByName<IndexedClip> songsDictionary;
  engine::ByName<PlaylistDef> playlistDictionary;
};
