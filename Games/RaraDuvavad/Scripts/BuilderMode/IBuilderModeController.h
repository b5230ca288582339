#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::RaraDuvavad
{
// The visit to the town after each level: the sold logs become houses, and the town pays coins.
class IBuilderModeController
{
public:
    // The cover is up before and after it. A visit that is cut short goes on from the beginning of its phase; then
    // the player has not just entered.
    virtual Task<> RunBuilderMode(bool hasJustEntered, Property<bool>& isInFocusMode, CancellationToken ct) = 0;

protected:
    ~IBuilderModeController() = default;
};
}
