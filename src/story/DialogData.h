/*
 * Holds the authored data of conversations and messages; DialogManager keeps them by id, and the
 * prefix of each kind enters that id through OnIdChanged().
 */
#pragma once
#include "engine/content/Assets.h"
#include "inventory/InventoryManager.h"

// Base of conversations and messages: an id such as "DLG_0201", and texts by language.
class BaseObject : public engine::DataAsset {
  DESCRIBED(BaseObject, engine::DataAsset)
  std::string id;
  std::string sortDescription, description;  // for authors
  std::string translationCategory;

  // With the empty prefix of the base, OnIdChanged() adds nothing, as any text starts with it.
  virtual std::string GetPrefix() const { return {}; }
  void OnIdChanged(std::string_view value);  // normalises the id
  std::string GetBaseTranslationID() const;
};

class DialogObject : public BaseObject {
  DESCRIBED(DialogObject, BaseObject)
  enum class DialogType { Lines, GiveObject, GivePurge, BuyObject, PurgeGeneric };

  bool useOverrideAudioKey = false;
  // One voice key for all lines, in place of the id and line number.
  std::string overrideKey;
  bool modalDialog = true, modalBoss = false;
  DialogType dialogType = DialogType::Lines;
  std::vector<std::string> dialogLines;
  InventoryManager::ItemType itemType = InventoryManager::ItemType::Relic;
  std::string item;
  // If set, DialogManager::Start() overwrites answersLines with those of the dialog of that id.
  std::string externalAnswersId;
  std::vector<std::string> answersLines;

  std::string GetPrefix() const override { return "DLG_"; }
};

class MsgObject : public BaseObject {
  DESCRIBED(MsgObject, BaseObject)
  std::vector<std::string> msgLines;

  std::string GetPrefix() const override { return "MSG_"; }
};
