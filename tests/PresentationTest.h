/*
 * Adds the levels for camera and sound, along with conversations, cutscenes and their texts. All
 * of it is content that has to exist before the game starts, so it is written while the suite is
 * set up, ahead of the first test's constructor. The order of the levels matters: it decides their
 * places, and the camera's limits are given in world units.
 */
#pragma once
#include "GameTest.h"

// The levels in which camera and sound are tried. They must all be there before the game starts.
class PresentationTest : public GameTest {
 protected:
  // 32 units wide, so that the camera, which shows 20, moves by 6 to each side. The right corner has limits of its own.
  static constexpr const char* kRoom = "D98Z01S02";
  // Two with the same music.
  static constexpr const char* kSounding = "D98Z01S03";
  static constexpr const char* kSoundingOn = "D98Z01S04";
  // With a nun at -10.
  static constexpr const char* kDangerous = "D98Z01S05";

  static void SetUpTestSuite() {
    static bool added = false;
    // Suites derived from this class share the flag, so only the first one adds anything. The
    // levels then belong to the folder of that suite's tests.
    if (std::exchange(added, true)) return;
    AddStories();
    // The limits fit a level that stands second in the list, at x = 100: 84 and 116 lie 16 to each
    // side. The trigger reaches from 110 to 114 and names the corner, whose right limit is 3 units
    // nearer.
    AddLevel(kRoom, R"({
      "room": {"CameraNumericBoundaries": {"UseCameraBoundaries": true, "UseLeftBoundary": true, "LeftBoundary": 84,
        "UseRightBoundary": true, "RightBoundary": 116, "BottomBoundary": -3}},
      "corner": {"CameraNumericBoundaries": {"notSetOnLevelLoad": true, "UseCameraBoundaries": true,
        "UseRightBoundary": true, "RightBoundary": 113}},
      "trigger": {"at": [12, 1], "BoxCollider": {"trigger": true, "size": [4, 4]},
        "CameraBoundariesTrigger": {"triggerMask": ["Zerizazu"], "cameraBoundariesOnEnter": "../corner"}}})");
    AddLevel(kSounding, R"({"music": {"SceneAudio": {
      "trackIdentifier": "event:/Background Layer/Courtyard", "idReverb": "snapshot:/Rooms/Nave",
      "StartTime": 1, "EndTime": 3, "ambientParameters": [{"name": "Combat", "enterValue": 0.8}]}}})");
    // The fire's circle reaches from 4 to 16, so the player starts outside it and has to walk in.
    AddLevel(kSoundingOn, R"({"music": {"SceneAudio": {
      "trackIdentifier": "event:/Background Layer/Courtyard",
      "globalParameters": [{"name": "Combat", "targetValue": 0.5}]}},
      "fire": {"at": [10, 0], "CircleCollider": {"trigger": true, "radius": 6},
        "CollisionSensor": {"sensorLayerDetection": ["Zerizazu"]},
        "AreaModifier": {"sensor": ".", "parameters": [{"name": "Combat"}]}}})");
    // The box of danger is 8 wide around the nun, from -14 to -6, which leaves the start at 0
    // outside.
    AddLevel(kDangerous, R"({
      "music": {"SceneAudio": {"trackIdentifier": "event:/Background Layer/Courtyard"}},
      "nun": {"at": [-10, 0], "EnemySpawnPoint": {"selectedEnemy": "Enemies/Nun"}},
      "danger": {"like": "level/danger", "at": [-10, 2], "BoxCollider": {"size": [8, 6]}, "SceneAudioModifer": {"SpawnPoints": ["nun"]}}})");
  }

 private:
  static void AddStories() {
    ContentFolder::Write("data/Dialog/Monk.json", R"({"DialogObject": {"id": "DLG_MONK", "translationCategory": "MONK",
      "dialogLines": ["one", "two", "three"], "answersLines": ["yes", "no"]}})");
    ContentFolder::Write("data/Dialog/Mute.json", R"({"DialogObject": {"id": "DLG_MUTE"}})");
    // It has no answers of its own and names another dialogue for them. Its line has no entry in
    // the texts below.
    ContentFolder::Write("data/Dialog/Beggar.json",
                         R"({"DialogObject": {"id": "DLG_BEGGAR", "dialogType": "PurgeGeneric",
      "dialogLines": ["{PurgePoints} tears?"], "externalAnswersId": "DLG_MONK"}})");
    ContentFolder::Write("data/Cutscenes/Test.json", R"({"CutsceneData": {"cinematicType": "Images",
      "images": [{"duration": 1, "image": "story/cutscenes/ash-bell"}, {"duration": 1, "image": "story/cutscenes/ash-risen"}],
      "subtitles": [{"from": 0.2, "to": 1.5}]}})");
    // A video without any file named.
    ContentFolder::Write("data/Cutscenes/Lost.json", R"({"CutsceneData": {"cinematicType": "Video"}})");
    ContentFolder::Write("texts/Dialog/Languages/test.json", R"({
      "CUTSCENE": {"Test_0": {"en": "Once.", "es": "Una vez."}},
      "MONK": {
        "DLG_MONK_0": {"en": "Who goes there?", "es": "¿Quién va?"}, "DLG_MONK_1": {"en": "Speak.", "es": "Habla."},
        "DLG_MONK_2": {"en": "Are you the one?", "es": "¿Eres tú?"},
        "DLG_MONK_ANSWER_0": {"en": "I am", "es": "Soy"}, "DLG_MONK_ANSWER_1": {"en": "No", "es": "No"}}})");
  }
};
