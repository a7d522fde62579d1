#pragma once
#include <string>
#include <vector>

#include "core/GameSystem.h"
#include "effects/ColorPalettes.h"

// Knows which colour palettes (skins) of the player character are unlocked, and which is worn. That belongs to no
// slot: it is kept in the app settings.
class ColorPaletteManager : public GameSystem {
 public:
  static constexpr const char *DEFAULT_SKIN = "ZERIZAZU_DEFAULT", *BACKER_SKIN = "ZERIZAZU_BACKER",
                              *DELUXE_SKIN = "ZERIZAZU_DELUXE";  // these three are never locked
  static constexpr const char *ALMS_SKIN = "ZERIZAZU_ALMS", *BOSSRUSH_SKIN = "ZERIZAZU_BOSSRUSH",
                              *BOSSRUSH_S_SKIN = "ZERIZAZU_BOSSRUSH_S", *KONAMI_SKIN = "ZERIZAZU_KONAMI",
                              *DEMAKE1_SKIN = "ZERIZAZU_DEMAKE", *DEMAKE2_SKIN = "ZERIZAZU_GAMEBOY";
  static constexpr const char* PALETTE_PATH = "Color Palettes/AVAILABLE_COLOR_PALETTES";

  bool IsColorPaletteUnlocked(const std::string& id) const;
  void UnlockColorPalette(const std::string& id, bool showPopup = true);
  void UnlockAlmsColorPalette() { UnlockColorPalette(ALMS_SKIN); }
  void UnlockBossRushColorPalette() { UnlockColorPalette(BOSSRUSH_SKIN); }
  void UnlockBossRushRankSColorPalette() { UnlockColorPalette(BOSSRUSH_S_SKIN); }
  void UnlockBossKonamiColorPalette() { UnlockColorPalette(KONAMI_SKIN); }
  void UnlockDemake1ColorPalette() { UnlockColorPalette(DEMAKE1_SKIN); }
  void UnlockDemake2ColorPalette() { UnlockColorPalette(DEMAKE2_SKIN); }
  void LockColorPalette(const std::string& id);  // stored with the next write, or at once if it was worn

  const std::string& GetCurrentColorPaletteId() const { return currentColorPaletteId; }
  void SetCurrentColorPaletteId(const std::string& id) { currentColorPaletteId = id; }  // for this run only
  void SetCurrentSkinToSkinSettings(const std::string& id);

  std::vector<std::string> GetAllColorPalettesId() const { return palettes->GetAllIds(); }
  std::vector<std::string> GetAllUnlockedColorPalettesId() const;
  engine::Sprite* GetCurrentColorPaletteSprite() const { return GetColorPaletteById(currentColorPaletteId); }
  engine::Sprite* GetColorPaletteById(const std::string& id) const { return palettes->GetPalette(id); }
  engine::Sprite* GetPaletteSpritePreview(const std::string& id) const { return palettes->GetPreview(id); }

  void WaitForDownload();  // the cloud's copy of the app settings has arrived
  void Initialize() override;

 private:
  static constexpr const char* CURRENT_SKIN_KEY = "CURRENT_SKIN";
  using State = std::pair<std::string, bool>;  // an id, and whether it is unlocked

  bool ReadEntries();  // false: the file holds nothing
  void InitializeSkinFile(const std::string& currentSkin);

  engine::Ref<ColorPaletteDictionary> palettes;
  std::vector<State> palettesStates;
  std::string currentColorPaletteId = DEFAULT_SKIN;
};
