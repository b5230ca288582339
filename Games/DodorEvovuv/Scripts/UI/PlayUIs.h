#pragma once

#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Input/ITouchArea.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/PointerHandlers.h"

namespace Corvalenta
{
class Text;
}

// This file holds the screens that are open while the squad runs.
namespace Corvalenta::DodorEvovuv
{
// Shows the level's number. This is the lowest of the game's screens, and stays open until the game ends.
class OverlayUIHandle final : public Application::UIHandle
{
public:
    explicit OverlayUIHandle(ReadOnlyProperty<int> levelNumber) : LevelNumber(std::move(levelNumber)) {}

    std::string_view AddressableKey() const override { return "DodorEvovuv/OverlayUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ReadOnlyProperty<int> LevelNumber;
};

// A query that the overlay answers when no blocking screen lies above it or is about to open.
struct WaitUntilUncovered
{
};

// A query that hides the level's number until the next level.
struct HideLevelNumber
{
};

class OverlayUIRoot final : public Application::UIRoot<OverlayUIHandle>,
                            public Application::IUIQueryHandler<WaitUntilUncovered>,
                            public Application::IUIQueryHandler<HideLevelNumber>
{
public:
    void Fields(FieldVisitor& visit) override;
    Task<> HandleQuery(WaitUntilUncovered query, CancellationToken ct) override;
    Task<> HandleQuery(HideLevelNumber query, CancellationToken ct) override;

private:
    void Init() override;
    bool HandleAndroidBackButton() override { return false; }
    void Fade(float opacity);

    Ref<Text> _levelNumberLabel;
    TweenSlot _fade;
};

// Receives the steering finger anywhere on the screen.
class CharacterInputUIHandle final : public Application::UIHandle
{
public:
    class ICallbacks
    {
    public:
        // `normalizedDelta` is a share of `Screen::SwipeWidth`, positive to the right. It is 0 for a touch without
        // movement.
        virtual void OnHorizontalValueChanged(float normalizedDelta) = 0;

    protected:
        ~ICallbacks() = default;
    };

    explicit CharacterInputUIHandle(ICallbacks& callbacks) : Callbacks(callbacks) {}

    std::string_view AddressableKey() const override { return "DodorEvovuv/CharacterInputUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    ICallbacks& Callbacks;
};

class CharacterInputUIRoot final : public Application::UIRoot<CharacterInputUIHandle>,
                                   public ITouchArea,
                                   public IPressHandler,
                                   public IDragHandler
{
public:
    void Fields(FieldVisitor& visit) override;

    void OnPress(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override {}
    bool HasDragThreshold() const override { return false; }
    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override {}

private:
    bool HandleAndroidBackButton() override { return false; }
};

// Keeps the drags that begin on its element from reaching the elements behind it.
class StartOnDrag final : public Component, public IDragHandler
{
public:
    void OnDragBegin(const PointerEvent& event) override {}
    void OnDrag(const PointerEvent& event) override {}
    void OnDragEnd(const PointerEvent& event) override {}
};
}
