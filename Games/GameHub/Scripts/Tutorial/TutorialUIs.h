#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Reactive/Property.h"

#include <string>
#include <string_view>
#include <utility>

namespace Corvalenta::GameHub
{
// An instruction of the tutorial. The player can move and play below it.
class TutorialMessageOverlayUIHandle final : public Application::UIHandle
{
public:
    TutorialMessageOverlayUIHandle(std::string message, ReadOnlyProperty<bool> canBeClosed)
        : Message(std::move(message)), CanBeClosed(std::move(canBeClosed))
    {
    }

    std::string_view AddressableKey() const override { return "GameHub/TutorialMessageOverlayUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    const std::string Message;
    const ReadOnlyProperty<bool> CanBeClosed; // the message closes by itself as soon as this is true
};

class TutorialCompleteMessageUIHandle final : public Application::UIHandle
{
public:
    std::string_view AddressableKey() const override { return "GameHub/TutorialCompleteMessageUI"; }
    bool IsBlockingLowerUI() const override { return true; }
};
}
