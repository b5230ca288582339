#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/UI/Button.h"

#include <exception>

namespace Corvalenta
{
class Text;
}

namespace Corvalenta::Application
{
// Tells the player that a game has failed. When the popup has closed, the game starts again. If it has failed several
// times, the player may choose another one.
class GenericErrorPopupUIHandle final : public UIHandle
{
public:
    explicit GenericErrorPopupUIHandle(std::exception_ptr exception) : Exception(std::move(exception)) {}

    std::string_view AddressableKey() const override { return "Application/GenericErrorPopupUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const std::exception_ptr Exception;
};

class GenericErrorPopupUIRoot final : public UIRoot<GenericErrorPopupUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Ref<Button> _continueButton;
    Ref<Text> _exceptionMessageText; // for the player to show when asking for help
};
}
