#pragma once
#include "engine/content/Assets.h"
#include "engine/scene/Component.h"

// Makes a term of the name of each district ("D05 - The Roofs") and zone ("Z01 - The Lofts") of its scene. A term that
// the game already has keeps its texts.
class ZonesLocalization : public engine::Component {
  COMPONENT(ZonesLocalization, engine::Component)
  std::string source;  // authored: the file of content/texts that takes new terms, without its ending

  void GenerateLocalization();
  void CreateTermIfNeeded(const std::string& key, const std::string& cad) const;  // "Map/D05"
};

// Shows and hides the grey sprites of the layout, as the command "graybox" does.
class BundleToolset : public engine::Component {
  COMPONENT(BundleToolset, engine::Component)
  void ShowGreybox();
  void HideGreybox();
};

SUBCLASS(TextureCompressionConfiguration, engine::DataAsset)
