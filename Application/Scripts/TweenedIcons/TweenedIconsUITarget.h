#pragma once

#include "Application/Scripts/TweenedIcons/ITweenedIconsParts.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Curve.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/UIGroup.h"

namespace Corvalenta
{
class Sequence;
}

namespace Corvalenta::Application
{
// One of the icons that fly.
class TweenedIcon final : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;
    // Detaches the effect from the icon, so that it stays where the icon has appeared.
    void Appear();

private:
    Ref<Node> _appearEffect;
};

// Belongs on the node of a counter and lets icons fly there. Each flight is shown by a copy of the whole node, which
// lies in a screen of its own.
class TweenedIconsUITarget final : public Component, public ITweenedIconsTarget, public ITweenedIconsTargetClone
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;

    ITweenedIconsTargetClone* Clone(Node& parent) const override;
    Task<> TweenIcons(Node& parent, ITweenedIconsSource& source, int amount, CancellationToken ct) override;
    void Dispose() override;

private:
    using Notification = void (ITweenedIconsTargetExtension::*)();

    Task<> AnimateIcons(Node& parent, ITweenedIconsSource& source, int amount, CancellationToken ct);
    // Adds the movements of one icon to the flight. Returns when the icon arrives, in seconds from the start of the
    // flight.
    double AddIcon(Sequence& flight, UIElement& icon, int index, int count, Vector2 start, Vector2 landing) const;
    void Notify(Notification notification) const;

    Template<TweenedIcon> _iconPrefab;
    int _maxIconCount = 20; // in one flight
    // In the splash, the icons burst apart around their source. Then they fly to the target. Times are in seconds, and
    // radii in units of the canvas.
    float _splashDuration = 0.3f;
    float _splashScale = 1.2f;
    float _splashRadiusMin = 25;
    float _splashRadiusMax = 150;
    float _splashStaggerDelay = 0.02f; // each icon's burst lasts that much longer than the one before
    bool _dontSplashMoveSingleIcon = true;
    float _flyDelay = 0;
    float _flyDuration = 0.5f;
    float _flyMidScale = 1;
    float _flyScale = 1;
    float _flyStaggerDelay = 0;   // each icon then waits that much longer than the one before
    bool _invertFlyCurve = false; // bends the path to the other side
    Ref<UIElement> _flyTargetLocation;
    std::optional<Curve> _splashAnimationCurve;
    // Hides the original while a copy is shown. Needed if the copy is transparent, so that the original would be seen
    // below it.
    bool _hideOriginalTarget = false;
    Ref<UIGroup> _hideCanvasGroup;

    Ref<UIGroup> _originalCanvasGroup; // of the target that this is a copy of
};

// Something on a screen that icons fly from.
class DefaultTweenedIconsUISource final : public Component, public ITweenedIconsSource
{
public:
    using Companions = WithCompanions<UIElement>;

    Vector2 ScreenPosition() const override { return Get<UIElement>()->ScreenCenter(); }
};
}
