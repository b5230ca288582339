#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::RaraDuvavad
{
// The visit to the town after each level: the sold logs become houses, and the town pays coins.
class IBuilderModeController
{
public:
    // The loading screen must be shown before, and is shown again afterwards. If the player has left during a visit, it
    // goes on with the town as it stood, with `hasJustEntered` false. The visit sets `isInFocusMode` to true while the
    // shell's buttons must stay hidden.
    virtual Task<> RunBuilderMode(bool hasJustEntered, Property<bool>& isInFocusMode, CancellationToken ct) = 0;

protected:
    ~IBuilderModeController() = default;
};
}
