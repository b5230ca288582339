/*
 * Sells boosts and shows how long each one still runs. A press goes from the button to the
 * screen's root, which asks the game through the handle's callbacks and waits; after a yes it
 * plays a sound and starts the countdown on the button of that type. Init sets the buttons up
 * before it subscribes to the ad and token values, whose handlers go through the same buttons.
 */
#include "Games/RiviRuzozu/Scripts/UI/RiviRuzozuUpgradeUI.h"

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Games/RiviRuzozu/Scripts/SaveState/RiviRuzozuSaveState.h"
#include "Utils/Scope.h"

#include <algorithm>

namespace Corvalenta::RiviRuzozu
{
COMPONENT(RiviRuzozuUpgradeButton, PricedBoostButton, _upgradeType)

void RiviRuzozuUpgradeButton::Set(int level, bool showTutorial, RiviRuzozuUpgradeUIRoot& uiRoot)
{
    Reset(showTutorial);
    _level = level;
    _uiRoot = uiRoot;
}

Task<> RiviRuzozuUpgradeButton::BoostUsed(float boostDuration, std::optional<DateTime> boostEndTime)
{
    // With an end time only the rest is drained: 12 seconds to go of a 30-second boost give
    // Drain(12, 30). Without one, both numbers are 30.
    const double left = boostEndTime ? (*boostEndTime - GetClock().UtcNow()).TotalSeconds() : boostDuration;
    return Drain(left, boostDuration, TimeBase::Scaled);
}

void RiviRuzozuUpgradeButton::OnPressed()
{
    // Does nothing before Set has given the button its root, or while an earlier press still waits
    // for its answer.
    if (_uiRoot && !_isPaying)
    {
        AskForBoost().Forget();
    }
}

Task<> RiviRuzozuUpgradeButton::AskForBoost()
{
    _isPaying = true;
    // Clears the flag however the coroutine ends, also by an exception. Otherwise the button would
    // ignore all later presses.
    const Utils::Scope answered{[this] { _isPaying = false; }};
    co_await _uiRoot->OnButtonClick(_upgradeType, /*isBoost=*/true);
}

COMPONENT(RiviRuzozuUpgradeUIRoot, UIRoot, _tutorialAnimation, _riviRuzozuUpgradeButtons, _soundGenerator, _boostClip)

void RiviRuzozuUpgradeUIRoot::Init()
{
    _tutorialAnimation->SetActive(false);
    SetUpButtons();

    Handle().RewardedAdLoaded.Subscribe(this,
                                        [this](bool isLoaded)
                                        {
                                            for (const auto& button : _riviRuzozuUpgradeButtons)
                                            {
                                                // A token makes up for a missing ad: 1 token and no
                                                // ad give true, neither gives false.
                                                button->SetAdWatchable(Handle().TokensCount.Get() > 0 || isLoaded);
                                            }
                                        });
    Handle().TokensCount.Subscribe(this,
                                   [this](int count)
                                   {
                                       for (const auto& button : _riviRuzozuUpgradeButtons)
                                       {
                                           button->SetCostType(count > 0);
                                       }
                                   });
}

void RiviRuzozuUpgradeUIRoot::SetUpButtons()
{
    // Once the player has won a level, a hand points at the first boost that was never used.
    bool isTutorialDue = Handle().Record.CurrentLevelIndex > 0;
    for (const auto& button : _riviRuzozuUpgradeButtons)
    {
        const UpgradeType type = button->GetUpgradeType();
        const bool isUntried = Handle().Record.GetBoostUsageCount(type) == 0;
        // The order matters: the exchange uses up the hint only on an untried button. If the first
        // boost was used and the second never, the second gets the hint.
        button->Set(/*level=*/1, isUntried && std::exchange(isTutorialDue, false), *this);

        if (const auto end = type == UpgradeType::MoveSpeed ? Handle().BoostEndTime : Handle().AttackSpeedBoostEndTime)
        {
            button->BoostUsed(Handle().Callbacks.GetBoostDuration(type), end).Forget();
        }
    }
}

Task<> RiviRuzozuUpgradeUIRoot::Idle(CancellationToken ct)
{
    if (Handle().ShowUseTutorial)
    {
        // The time left is kept between battles: two seconds in one and a little over one in the
        // next bring the hint.
        for (float left = USE_TUTORIAL_LOAD_TIME_MAX; left >= 0; left -= Handle().IsLevelActive ? DeltaTime() : 0)
        {
            co_await NextFrame();
        }
        _tutorialAnimation->SetActive(true);
    }
    co_await Forever();
}

Task<> RiviRuzozuUpgradeUIRoot::OnButtonClick(UpgradeType type, bool isBoost)
{
    _tutorialAnimation->SetActive(false);

    IUpgradeCallbacks& game = Handle().Callbacks;
    if (!co_await (isBoost ? game.Boost(type) : game.Upgrade(type)))
    {
        co_return;
    }
    // Look for the button again: the level may have ended while the player paid.
    const auto button = std::ranges::find_if(_riviRuzozuUpgradeButtons, [type](const auto& button)
                                             { return button && button->GetUpgradeType() == type; });
    if (button == _riviRuzozuUpgradeButtons.end())
    {
        // The game has already said yes here, so only the sound and the countdown are dropped.
        co_return;
    }
    _soundGenerator->Play(_boostClip);
    if (isBoost)
    {
        (*button)->BoostUsed(game.GetBoostDuration(type), std::nullopt).Forget();
    }
    else
    {
        (*button)->IncreaseLevel();
    }
}
}
