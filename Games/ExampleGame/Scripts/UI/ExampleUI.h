#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/UI/Button.h"

namespace Corvalenta
{
class Text;
}

namespace Corvalenta::ExampleGame
{
// The screen that greets the player. It is shown once each time the game is entered.
class ExampleUIHandle final : public Application::UIHandle
{
public:
    class ICallbacks
    {
    public:
        // The player says hello.
        virtual void OnLog() = 0;

    protected:
        ~ICallbacks() = default;
    };

    ExampleUIHandle(int startupCount, ReadOnlyProperty<int> frameCount, ICallbacks& callbacks)
        : StartupCount(startupCount), FrameCount(std::move(frameCount)), Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "ExampleGame/ExampleUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const int StartupCount;                 // including this start of the game
    const ReadOnlyProperty<int> FrameCount; // since the application started
    ICallbacks& Callbacks;
};

class ExampleUIRoot final : public Application::UIRoot<ExampleUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Ref<Button> _logButton;
    Ref<Button> _exitButton; // closes this screen only; the game goes on
    Ref<Text> _frameCountText;
    Ref<Text> _startupCountText;
};
}
