/*
 * Shows the mission panel, shrinks it to a claim button or hides it, depending on the mission, on
 * focus mode and on whether the news has been read. The subscriptions made in `Setup` and the
 * progress of the mission lead to `ShowOrHide`, which decides from `_mission`, `_isNew` and
 * `_isInFocusMode` and starts a `Hide` for what has to disappear. Each new decision cancels the
 * `Hide` before it.
 */
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaMissionSystemDisplay.h"

#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/MissionSystem/IMissionState.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"

#include <utility>

namespace Corvalenta::Shared
{
namespace
{
constexpr double SecondsToSeeNew = 1;
constexpr double SecondsToSeeFinished = 3; // during which the player can already claim the reward
constexpr double HideSeconds = 0.3;
}

COMPONENT(UniversalMetaMissionSystemDisplay, Component, _button, _gameTitleLabel, _missionTaskLabel,
          _missionProgressLabel, _missionIcon, _claimState, _claimRoom, _missionCanvasGroup, _details, _claimSize)

void UniversalMetaMissionSystemDisplay::OnCreated()
{
    // Has to be read before `ShowDetails` first shrinks the panel, because this is the size it
    // gets back.
    _fullSize = Get<UIElement>()->Size();
    _button->Clicked.Subscribe(this, [this] { Press.Raise(); });
}

void UniversalMetaMissionSystemDisplay::Setup(const ReadOnlyProperty<Mission>& missionState,
                                              const Application::IGameInfoProvider& gameInfos,
                                              const ReadOnlyProperty<bool>& isInFocusMode)
{
    _gameInfos = &gameInfos;
    GetNode().SetActive(false);
    // Comes before the mission, so that a mission that exists already does not appear for a moment
    // in focus mode.
    isInFocusMode.Subscribe(this, &UniversalMetaMissionSystemDisplay::OnFocusModeChange);
    missionState.Subscribe(this, &UniversalMetaMissionSystemDisplay::OnMissionStateChange);
}

void UniversalMetaMissionSystemDisplay::OnFocusModeChange(bool isInFocusMode)
{
    _isInFocusMode = isInFocusMode;
    _button->SetInteractable(!isInFocusMode);
    ShowOrHide();
}

void UniversalMetaMissionSystemDisplay::OnMissionStateChange(const Mission& mission)
{
    _mission = mission;
    _isNew = mission != nullptr;
    // Ended also when no mission follows, because `OnProgress` uses `_mission` without a check.
    _progress.End();
    if (mission)
    {
        UpdateFromState();
        _progress = mission->ObserveProgressChanged().Subscribe([this] { OnProgress(); });
    }
    ShowOrHide();
}

void UniversalMetaMissionSystemDisplay::OnProgress()
{
    if (IsDestroyed())
    {
        return;
    }
    // The claim sign serves as the memory of the last state. It has to be read before
    // `UpdateFromState` sets it anew, or the moment of completion would go unnoticed.
    const bool wasComplete = _claimState->IsSelfActive(); // also while the panel is hidden
    UpdateFromState();
    if (_mission->IsComplete() && !wasComplete)
    {
        _isNew = true;
        ShowOrHide();
    }
}

void UniversalMetaMissionSystemDisplay::UpdateFromState()
{
    const auto* const game = _mission->Game() ? _gameInfos->GetGameInfo(*_mission->Game()) : nullptr;
    _gameTitleLabel->Set(game ? game->DisplayName() : "Global");
    _missionTaskLabel->Set(_mission->GetMissionText());
    _missionProgressLabel->Set(_mission->GetProgressText());
    const bool isComplete = _mission->IsComplete();
    _claimState->SetActive(isComplete);
    _claimRoom->SetActive(isComplete);
    _missionIcon->SetActive(!isComplete);
}

void UniversalMetaMissionSystemDisplay::ShowOrHide()
{
    std::exchange(_hiding, {}).Cancel();
    const bool isToClaim = _mission && _mission->IsComplete();
    const bool isShown = !_isInFocusMode && (isToClaim || _isNew);
    if (isShown)
    {
        _missionCanvasGroup->SetOpacity(1);
        ShowDetails(_isNew);
        GetNode().SetActive(true);
        if (!_isNew)
        {
            return;
        }
    }
    // A new mission stays in full for 1 second, a finished one for 3, and what must not be shown
    // goes at once.
    const double delay = !isShown ? 0 : isToClaim ? SecondsToSeeFinished : SecondsToSeeNew;
    Hide(delay, isShown && isToClaim, _hiding.Token()).Forget();
}

Task<> UniversalMetaMissionSystemDisplay::Hide(double delay, bool staysToBeClaimed, CancellationToken ct)
{
    // If the panel shrank under a finger, that would be lifted beside it.
    const auto isLetGo = [this] { return _isInFocusMode || !_button->IsPressed(); };
    co_await Delay(delay, TimeBase::Unscaled);
    co_await WaitUntil(isLetGo);
    co_await FadeTo(staysToBeClaimed ? *_details : *_missionCanvasGroup, 0, HideSeconds).On(TimeBase::Unscaled);
    // A finger may have come down during the fade, so the size must not change yet.
    co_await WaitUntil(isLetGo);
    // If focus mode hid the panel, the news stays unread and the whole panel returns afterwards.
    // Otherwise it counts as read.
    _isNew = _isNew && _isInFocusMode;
    ShowDetails(false);
    GetNode().SetActive(staysToBeClaimed);
}

void UniversalMetaMissionSystemDisplay::ShowDetails(bool areShown)
{
    // Undoes the fade of an earlier `Hide`, which leaves the details at opacity 0.
    _details->SetOpacity(1);
    _details->GetNode().SetActive(areShown);
    Get<UIElement>()->SetSize(areShown ? _fullSize : _claimSize);
}
}
