#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaMissionSystemDisplay.h"

#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/MissionSystem/IMissionState.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"

namespace Corvalenta::Shared
{
namespace
{
constexpr double HideDelay = 1;
constexpr double HideSeconds = 0.3;
}

COMPONENT(UniversalMetaMissionSystemDisplay, Component, _button, _gameTitleLabel, _missionTaskLabel,
          _missionProgressLabel, _claimState, _missionCanvasGroup, _animator)

void UniversalMetaMissionSystemDisplay::OnCreated()
{
    _button->Clicked.Subscribe(this, [this] { Press.Raise(); });
}

void UniversalMetaMissionSystemDisplay::Setup(const ReadOnlyProperty<Mission>& missionState,
                                              const Application::IGameInfoProvider& gameInfos,
                                              const ReadOnlyProperty<bool>& isInFocusMode)
{
    _gameInfos = &gameInfos;
    isInFocusMode.Subscribe(this,
                            [this](bool isOn)
                            {
                                _animator->SetFlag("IsFocusMode", isOn);
                                _button->SetInteractable(!isOn);
                            });
    missionState.Subscribe(this, &UniversalMetaMissionSystemDisplay::OnMissionStateChange);
}

void UniversalMetaMissionSystemDisplay::OnMissionStateChange(const Mission& mission)
{
    GetNode().SetActive(mission != nullptr);
    _progress.End();
    _mission = mission;
    if (!mission)
    {
        return;
    }
    UpdateFromState();
    _progress = mission->ObserveProgressChanged().Subscribe([this] { UpdateFromState(); });
    if (!mission->IsComplete())
    {
        FadeTo(*_missionCanvasGroup, 1, HideSeconds)
            .Delayed(HideDelay)
            .On(TimeBase::Unscaled)
            .OnDone([this] { GetNode().SetActive(false); });
    }
}

void UniversalMetaMissionSystemDisplay::UpdateFromState()
{
    if (IsDestroyed())
    {
        return;
    }
    const auto* const game = _mission->Game() ? _gameInfos->GetGameInfo(*_mission->Game()) : nullptr;
    _gameTitleLabel->Set(game ? game->DisplayName() : "Global");
    _missionTaskLabel->Set(_mission->GetMissionText());
    _missionProgressLabel->Set(_mission->GetProgressText());
    _claimState->SetActive(_mission->IsComplete());
}
}
