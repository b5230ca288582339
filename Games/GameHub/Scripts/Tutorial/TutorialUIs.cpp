/*
 * Implements the two screens of the tutorial. The message overlay slides in, waits until its
 * handle allows closing, and slides out the way it came. The completion message waits for a click
 * on its button instead. They also differ in how they treat the Android back button.
 */
#include "Games/GameHub/Scripts/Tutorial/TutorialUIs.h"

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Games/GameHub/Scripts/UI/SlidingMessage.h"

#include <functional>

namespace Corvalenta::GameHub
{
namespace
{
constexpr float SlideHeight = 100;
constexpr double SlideSeconds = 0.5;

class TutorialMessageOverlayUIRoot final : public Application::UIRoot<TutorialMessageOverlayUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override { _messageLabel->Set(Handle().Message); }
    Task<> Show(CancellationToken ct) override;
    // `std::identity` makes the bool its own condition, so the wait ends with the first value that
    // is true.
    Task<> Idle(CancellationToken ct) override { co_await First(Handle().CanBeClosed, std::identity{}); }
    Task<> Hide(CancellationToken ct) override
    {
        co_await FadeAndSlide(*_messageFadeGroup, 0, SlideHeight, SlideSeconds);
    }
    // Reports the press as handled but does nothing, so the back button cannot dismiss an
    // instruction that is still needed.
    bool HandleAndroidBackButton() override { return true; }

    Ref<Text> _messageLabel;
    Ref<UIGroup> _messageFadeGroup;
};

COMPONENT(TutorialMessageOverlayUIRoot, UIRoot, _messageLabel, _messageFadeGroup)

Task<> TutorialMessageOverlayUIRoot::Show(CancellationToken ct)
{
    // Sets the starting point of the animation: invisible and 100 above the resting place. Without
    // it there would be nothing to fade or slide from. `Hide` ends in this same state.
    _messageFadeGroup->SetOpacity(0);
    _messageFadeGroup->Get<UIElement>()->SetAnchoredPosition({0, SlideHeight});
    co_await FadeAndSlide(*_messageFadeGroup, 1, 0, SlideSeconds);
}

class TutorialCompleteMessageUIRoot final : public Application::UIRoot<TutorialCompleteMessageUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    Task<> Idle(CancellationToken ct) override { co_await NextClick(_continueButton); }
    bool HandleAndroidBackButton() override;

    Ref<Button> _continueButton;
};

COMPONENT(TutorialCompleteMessageUIRoot, UIRoot, _continueButton)

bool TutorialCompleteMessageUIRoot::HandleAndroidBackButton()
{
    // Back counts as a click on the button, so both ways of closing end the same wait in `Idle`.
    _continueButton->Click();
    return true;
}
}
}
