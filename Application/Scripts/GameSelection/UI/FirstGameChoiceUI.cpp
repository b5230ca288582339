/*
 * Lets the player choose between two games and returns the id of the chosen one. Both slide shows
 * are prepared in `LoadAssets`, then `IdleWithResult` waits for a tap and starts the animation
 * that belongs to it. The result is returned without waiting for that animation; `Hide` provides
 * the time for it.
 */
#include "Application/Scripts/GameSelection/UI/FirstGameChoiceUI.h"

#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/Utils/ImageSlideShow.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
namespace
{
// Both names must match the triggers in the animator, or the choice is not animated.
constexpr const char* TriggerGameA = "Game A";
constexpr const char* TriggerGameB = "Game B";
// A fixed time, not read from the animator. It has to be adjusted if the animation gets longer.
constexpr double ChoiceAnimationSeconds = 1;
}

COMPONENT(FirstGameChoiceUIRoot, UIRootWithResult, _animator, _gameAButton, _gameATitle, _gameASlideShow, _gameBButton,
          _gameBTitle, _gameBSlideShow)

void FirstGameChoiceUIRoot::Init()
{
    _gameATitle->Set(Handle().GameA.DisplayName());
    _gameBTitle->Set(Handle().GameB.DisplayName());
}

Task<> FirstGameChoiceUIRoot::LoadAssets(CancellationToken ct)
{
    // Both games load side by side, and the wait ends only when both are done.
    co_await WhenAll(ShowGameSlides(*_gameASlideShow, Handle().GameA, ct),
                     ShowGameSlides(*_gameBSlideShow, Handle().GameB, ct));
}

Task<GameId> FirstGameChoiceUIRoot::IdleWithResult(CancellationToken ct)
{
    const auto fluent = Services().FrameRates.AddTarget(FrameRate::High);
    // `co_await` binds more tightly than `==`, so the button that was clicked is compared and not
    // the task.
    const bool isA = co_await FirstClick(_gameAButton, _gameBButton) == _gameAButton;
    _animator->SetTrigger(isA ? TriggerGameA : TriggerGameB);
    co_return (isA ? Handle().GameA : Handle().GameB).GetGameId();
}

Task<> FirstGameChoiceUIRoot::Hide(CancellationToken ct)
{
    co_await Delay(ChoiceAnimationSeconds, TimeBase::Unscaled);
}
}
