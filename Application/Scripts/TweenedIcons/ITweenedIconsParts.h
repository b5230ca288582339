#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Tasks/Task.h"

// The parts of a flight of icons: where it starts, where it lands, and what else takes part in it.
namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Application
{
// A place that icons fly from.
class ITweenedIconsSource
{
public:
    virtual ~ITweenedIconsSource() = default;
    virtual Vector2 ScreenPosition() const = 0; // in pixels from the lower left
    virtual void OnIconAppear() {}
};

// A copy of the target that lies in a screen of its own and shows one flight.
class ITweenedIconsTargetClone
{
public:
    virtual ~ITweenedIconsTargetClone() = default;
    virtual Task<> TweenIcons(Node& parent, ITweenedIconsSource& source, int amount, CancellationToken ct) = 0;
    // Removes the copy.
    virtual void Dispose() = 0;
};

// A place that icons fly to.
class ITweenedIconsTarget
{
public:
    virtual ~ITweenedIconsTarget() = default;
    // Creates a copy exactly above the target. Returns null if the target has been destroyed.
    virtual ITweenedIconsTargetClone* Clone(Node& parent) const = 0;
};

// A component beside the target that takes part in its flights.
class ITweenedIconsTargetExtension
{
public:
    virtual ~ITweenedIconsTargetExtension() = default;
    virtual void Setup(ITweenedIconsSource& source, int amount) {}
    virtual Task<> Animate(CancellationToken ct) { return {}; }
    // Of the following moments, extensions only use the impact at present.
    virtual void OnParentAnimationSplashStart() {}
    virtual void OnParentAnimationSplashEnd() {}
    virtual void OnParentAnimationFlyStart() {}
    virtual void OnParentAnimationFlyImpact() {} // called for each icon
    virtual void OnParentAnimationFlyEnd() {}
};
}
