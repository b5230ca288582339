/*
 * Runs the screen for a new chest: it fills in the price, starts the opening animation and then
 * listens to the buttons until the chest is opened or sent home. The completion animation and the
 * choice run side by side, and the idle phase ends when both have ended. What a button does to the
 * chest lies behind the handle's callbacks, whose results decide what is played and whether the
 * player may choose again.
 */
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsUI.h"

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
namespace
{
// The screen starts to fade when the chest has flown this share of its way.
constexpr float ShareOfFlightWaitedFor = 0.6f;
}

COMPONENT(ChestUnlockSlotsUIRoot, UIRoot, _animator, _priceText, _openNowButton, _sendHomeButton, _soundGenerator,
          _chestCompletedClip, _chestSentHomeClip)

void ChestUnlockSlotsUIRoot::Init()
{
    _priceText->Set(Handle().ChestUnlockPremiumCost);
    // Without the purchase option the button is hidden, which leaves sending the chest home as the
    // only way on.
    _openNowButton->GetNode().SetActive(Handle().ShowPurchaseOption);
}

Task<> ChestUnlockSlotsUIRoot::Show(CancellationToken ct)
{
    _animator->SetTrigger("Open");
    if (!Handle().HasRoomAtHome)
    {
        _animator->SetTrigger("No Room");
    }
    // Nothing is awaited, so the screen can go idle while the opening animation still runs.
    return {};
}

Task<> ChestUnlockSlotsUIRoot::Idle(CancellationToken ct)
{
    // Kept in the coroutine's frame, so the target lasts until both tasks below have ended.
    const auto fluent = Services().FrameRates.AddTarget(FrameRate::High);
    co_await WhenAll(PlayCompletion(ct), AwaitChoice(ct));
}

Task<> ChestUnlockSlotsUIRoot::PlayCompletion(CancellationToken ct)
{
    _animator->SetTrigger("Complete");
    _soundGenerator->Play(_chestCompletedClip);
    co_await _animator->AwaitState();
}

// While a choice is carried out, no button is listened to: a second press would give the chest's content twice.
Task<> ChestUnlockSlotsUIRoot::AwaitChoice(CancellationToken ct)
{
    // A claim that returns false or throws leaves `isDone` false, so the player can press either
    // button again.
    for (bool isDone = false; !isDone;)
    {
        const Ref<Button> pressed = co_await FirstClick(_openNowButton, _sendHomeButton);
        try
        {
            if (pressed == _sendHomeButton)
            {
                co_await SendHome(ct);
                co_return;
            }
            Handle().Callbacks.OnClaimButtonPress();
            isDone = co_await Handle().Callbacks.ClaimInstantChest(ct);
        }
        catch (const std::exception&)
        {
            LogException(std::current_exception(), "the choice for a chest");
        }
    }
}

Task<> ChestUnlockSlotsUIRoot::SendHome(CancellationToken ct)
{
    _soundGenerator->Play(_chestSentHomeClip);
    const ChestSendHomeResult result = co_await Handle().Callbacks.ChestSentHome(ct);
    ct.ThrowIfCancelled();
    // `Purchased` matches neither branch, so the screen ends without a further animation.
    if (result == ChestSendHomeResult::WasSlotted)
    {
        _animator->SetTrigger("Send Home");
        co_await _animator->AwaitState(ShareOfFlightWaitedFor);
    }
    else if (result == ChestSendHomeResult::Discarded)
    {
        _animator->SetTrigger("Destroy");
        co_await _animator->AwaitState();
    }
}
}
