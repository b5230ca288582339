#pragma once

#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::VarIvur
{
// The card that greets the player. It is shown once each time the game is entered.
class VarIvurUIHandle final : public Application::UIHandle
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

    VarIvurUIHandle(ReadOnlyProperty<int> frameCount, ICallbacks& callbacks)
        : FrameCount(std::move(frameCount)), Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "VarIvur/ExampleUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ReadOnlyProperty<int> FrameCount; // since the application started
    ICallbacks& Callbacks;
};

class ExampleUIRoot final : public Application::UIRoot<VarIvurUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Ref<Button> _logButton;
    Ref<Button> _exitButton; // closes this card only; the game goes on
    Ref<Text> _frameCountText;
};
}
