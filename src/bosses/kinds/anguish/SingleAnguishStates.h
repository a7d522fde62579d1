#pragma once
#include "bosses/framework/StatelessFSM.h"

class SingleAnguishBehaviour;

// How a body moves. This base stands still.
class SingleAnguishState : public Tolvan::StatelessFSM::State<SingleAnguishBehaviour> {
 public:
  void Enter(SingleAnguishBehaviour&) override {}
  void Execute(SingleAnguishBehaviour&) override {}
  void Exit(SingleAnguishBehaviour&) override {}
};

class SingleAnguishSt_Intro : public SingleAnguishState {
 public:
  void Enter(SingleAnguishBehaviour&) override;
};

class SingleAnguishSt_Dance : public SingleAnguishState {
 public:
  void Execute(SingleAnguishBehaviour& body) override;
};

// The base of the three in which it steers to a point, and leaves a trail.
class SingleAnguishTravel : public SingleAnguishState {
 public:
  void Enter(SingleAnguishBehaviour& body) override;
  void Exit(SingleAnguishBehaviour& body) override;

 protected:
  static constexpr float kThere = 0.05f, kOnPath = 0.25f;  // units
};

class SingleAnguishSt_GoToDance : public SingleAnguishTravel {
 public:
  void Execute(SingleAnguishBehaviour& body) override;
};

// Calls NotifyMaster in every frame once it has arrived.
class SingleAnguishSt_GoToMergePoint : public SingleAnguishTravel {
 public:
  void Execute(SingleAnguishBehaviour& body) override;
};

class SingleAnguishSt_GoToComboPoint : public SingleAnguishTravel {
 public:
  void Execute(SingleAnguishBehaviour& body) override;
  void Exit(SingleAnguishBehaviour& body) override;
};

// It keeps its place on the screen, with raised arms.
class SingleAnguishSt_Action : public SingleAnguishState {
 public:
  void Enter(SingleAnguishBehaviour& body) override;
  void Exit(SingleAnguishBehaviour& body) override;
};

class SingleAnguishSt_Merged : public SingleAnguishState {
 public:
  void Enter(SingleAnguishBehaviour& body) override;
  void Exit(SingleAnguishBehaviour& body) override;
};

class SingleAnguishSt_Death : public SingleAnguishState {};
