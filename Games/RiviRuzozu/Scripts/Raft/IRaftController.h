#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Utils/Scope.h"

#include <optional>

namespace Corvalenta::RiviRuzozu
{
class IRaft;

// Steers a raft: the joystick, or an enemy's decisions.
class IRaftNavigator
{
public:
    // The direction; its length is the share of the full speed. Zero stops the raft at once; without a value it glides
    // on.
    virtual const ReadOnlyProperty<std::optional<Vector2>>& Direction() const = 0;

protected:
    ~IRaftNavigator() = default;
};

// Creates rafts, and decides whether they collect what they sail over or push it under water.
class IRaftController
{
public:
    // Must be called once for each scene, before all other calls.
    virtual void SetupAfterSceneLoad() = 0;
    // Creates a raft that has no pieces yet.
    virtual IRaft& CreateRaft(const IRaftNavigator& navigator, Vector2 startPosition) = 0;
    virtual Utils::Scope FollowRaftWithCamera(IRaft& raft) = 0;

protected:
    ~IRaftController() = default;
};
}
