#pragma once

#include "Application/Scripts/TweenedIcons/ITweenedIconsParts.h"
#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta::Application
{
// A fixed point of the screen that icons fly from.
class ScreenPositionTweenedIconsSource final : public ITweenedIconsSource
{
public:
    explicit ScreenPositionTweenedIconsSource(Vector2 screenPosition) : _screenPosition(screenPosition) {}
    Vector2 ScreenPosition() const override { return _screenPosition; }

private:
    Vector2 _screenPosition;
};

class ScreenCenterTweenedIconsSource final : public ITweenedIconsSource
{
public:
    Vector2 ScreenPosition() const override;
};

// The screen that shows one flight of icons. It lies above the screens that are open when the flight begins, but
// below the bottom bar.
class TweenedIconsUIHandle final : public UIHandle
{
public:
    TweenedIconsUIHandle(ITweenedIconsSource& source, ITweenedIconsTarget& target, int amount);

    std::string_view AddressableKey() const override { return "Application/TweenedIcons/TweenedIconsUIRoot"; }
    bool IsBlockingLowerUI() const override { return false; }

    // Returns the source of the icons. If it has been destroyed, for example with the popup that it belonged to, the
    // result stands for its last position.
    ITweenedIconsSource& Source();
    // Returns the target of the icons, or null if it has been destroyed.
    ITweenedIconsTarget* Target() const { return _targetObject.State() == RefState::Destroyed ? nullptr : _target; }
    const int Amount;

private:
    ITweenedIconsSource* _source;
    Ref<Object> _sourceObject; // set for components
    ScreenPositionTweenedIconsSource _lastSource;
    ITweenedIconsTarget* _target;
    Ref<Object> _targetObject;
};

class TweenedIconsUIRoot final : public UIRoot<TweenedIconsUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

protected:
    Task<> Idle(CancellationToken ct) override;

private:
    Ref<Node> _renderer; // covers the whole screen
};
}
