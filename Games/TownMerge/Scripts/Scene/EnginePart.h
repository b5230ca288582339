#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::TownMerge
{
class Board;
class TownMergeBlock;
class TownMergeEngine;
class TownMergeGameUIRoot;
enum class Effect;
struct TownMergeServices;

// Base of the components that share the work of `TownMergeEngine` and sit on its node. The accessors work once the
// engine's `Initialize` has begun.
class EnginePart : public Component
{
protected:
    TownMergeEngine& GetEngine() const { return *_engine; }
    Board& GetBoard() const;
    TownMergeGameUIRoot& GetUI() const;
    const TownMergeServices& Services() const;
    void Play(Effect effect, Vector3 position, float pitch = 1) const;

private:
    friend class TownMergeEngine;

    TownMergeEngine* _engine = nullptr;
};

// The story of a scene, which goes on by the engine's `TutorialStep`.
class SceneScript : public EnginePart
{
public:
    // Begins what the current step needs. Called when the scene starts, and when the step has changed.
    virtual void CheckTutorialStep() = 0;
    // Called when an item has levelled up into a house.
    virtual void OnHouseCreated() {}
    // Called when a crate's items find no free land.
    virtual void OnLandFull() {}
};
}
