#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Utils/Scope.h"

#include <optional>

namespace Corvalenta::RiviRuzozu
{
class IRaft;

// Whoever steers a raft.
class IRaftNavigator
{
public:
    // Its length is the share of the full speed. Zero holds the raft still; without a direction it glides.
    virtual const ReadOnlyProperty<std::optional<Vector2>>& Direction() const = 0;

protected:
    ~IRaftNavigator() = default;
};

// Puts rafts on the sea, and decides what becomes of the things they sail over.
class IRaftController
{
public:
    // Once for each scene, and before all others.
    virtual void SetupAfterSceneLoad() = 0;
    // One without pieces yet.
    virtual IRaft& CreateRaft(const IRaftNavigator& navigator, Vector2 startPosition) = 0;
    virtual Utils::Scope FollowRaftWithCamera(IRaft& raft) = 0;

protected:
    ~IRaftController() = default;
};
}
