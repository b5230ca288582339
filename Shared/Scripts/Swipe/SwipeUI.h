#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Input/ITouchArea.h"
#include "Engine/Reactive/Event.h"
#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/UIElement.h"

namespace Corvalenta::Shared
{
class SwipeUIHandle final : public Application::UIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual void OnHorizontalValueChanged(float change) = 0;

    protected:
        ~ICallbacks() = default;
    };

    SwipeUIHandle(ReadOnlyProperty<bool> enableSwipe, ReadOnlyProperty<bool> shouldShowSwipeTutorial,
                  ICallbacks& callbacks)
        : EnableSwipe(std::move(enableSwipe)),
          ShouldShowSwipeTutorial(std::move(shouldShowSwipeTutorial)),
          Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Application/SwipeUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ReadOnlyProperty<bool> EnableSwipe;
    const ReadOnlyProperty<bool> ShouldShowSwipeTutorial;
    ICallbacks& Callbacks;
};

// The area of the screen that follows the finger. Reports once in each fixed step how far the finger has moved.
class SwipeBehaviour final : public Component, public ITouchArea, public IDragHandler
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;

    Event<float> HorizontalValueChanged;

    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override { _way += event.Movement.x; }
    void OnDragEnd(const PointerEvent& event) override { HorizontalValueChanged.Raise(0); }
    void OnFixedUpdate() override;

private:
    // The shortest movement in a fixed step that is reported, as a share of `Screen::SwipeWidth`.
    float _minimumDelta = 0.001f;

    // How far fingers have moved since the last report, in pixels. Where each of them is does not matter, so a second
    // one changes nothing by touching.
    float _way = 0;
    bool _wasDragging = false;
};

class SwipeUIRoot final : public Application::UIRoot<SwipeUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    bool HandleAndroidBackButton() override { return false; }

    Ref<Node> _tutorial;
    Ref<SwipeBehaviour> _swipeBehaviour;
};
}
