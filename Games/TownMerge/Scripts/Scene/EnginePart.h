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

// One concern of a scene's engine, on the engine's own node. The accessors work from the engine's `Initialize` on.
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

// What happens by itself in a scene, by the engine's `TutorialStep`.
class SceneScript : public EnginePart
{
public:
    // At the start, and at the end of each step: begins what the present one needs.
    virtual void CheckTutorialStep() = 0;
    // An item has levelled up into a house.
    virtual void OnHouseCreated() {}
};
}
