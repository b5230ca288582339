/*
 * Shows how a level ended, and a message that the game itself closes. The result screens start
 * their sound in `Show` without waiting for it, and `Idle` then lasts until the player has pressed
 * a button. Only the screen for a completed level gives an answer back, through `Result` in its
 * handle.
 */
#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Games/RiviRuzozu/Scripts/UI/RiviRuzozuUIHandles.h"

namespace Corvalenta::RiviRuzozu
{
using namespace Application;

class RiviRuzozuLevelCompletedUIRoot final : public UIRoot<RiviRuzozuLevelCompletedUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override
    {
        // Exactly one of the two groups is active. The choice is made once, so an advertisement
        // that finishes loading later does not change the buttons.
        _bottomButtonsWithAds->SetActive(Handle().IsAdLoaded.Get());
        _bottomButtonsWithoutAds->SetActive(!Handle().IsAdLoaded.Get());
        _starAmountLabel->Set(Handle().StarRewardAmount);
        _coinAmountLabel->Set(Handle().CoinRewardAmount);
        _prospectLabel->Set(Handle().Prospect);
    }

    Task<> Show(CancellationToken ct) override
    {
        // Only starts the clip: the returned task is empty, so the screen does not wait for the
        // sound to end.
        _soundGenerator->Play(_victoryClip);
        return {};
    }

    Task<> Idle(CancellationToken ct) override
    {
        using enum RiviRuzozuLevelCompletedUIHandle::ResultType;
        // The buttons are awaited only after the animator has reached the end of this wait.
        co_await Get<Animator>()->AwaitState();
        // Waits for the buttons of both groups at once, so it need not know which group `Init` has
        // activated.
        const Ref<Button> clicked =
            co_await FirstClick(_continueButtonWithAds, _doubleRewardsButton, _continueButtonWithoutAds);
        // Both continue buttons count as `Skipped`. `Watched` records only the player's choice, as
        // no advertisement is shown here.
        Handle().Result = clicked == _doubleRewardsButton ? Watched : Skipped;
        _continueButtonWithAds->SetInteractable(false);
    }

    bool HandleAndroidBackButton() override
    {
        _restartButton->Click();
        return true;
    }

    Ref<Text> _starAmountLabel;
    Ref<Text> _coinAmountLabel;
    Ref<Text> _prospectLabel;
    Ref<Node> _bottomButtonsWithAds;
    Ref<Node> _bottomButtonsWithoutAds;
    Ref<Button> _continueButtonWithAds;
    Ref<Button> _doubleRewardsButton;
    Ref<Button> _continueButtonWithoutAds;
    Ref<Button> _restartButton; // pressed by the back key
    Ref<SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _victoryClip;
};

COMPONENT(RiviRuzozuLevelCompletedUIRoot, UIRoot, _starAmountLabel, _coinAmountLabel, _prospectLabel,
          _bottomButtonsWithAds, _bottomButtonsWithoutAds, _continueButtonWithAds, _doubleRewardsButton,
          _continueButtonWithoutAds, _restartButton, _soundGenerator, _victoryClip)

class RiviRuzozuLevelFailedUIRoot final : public UIRoot<RiviRuzozuLevelFailedUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    Task<> Show(CancellationToken ct) override
    {
        _soundGenerator->Play(_failClip);
        return {};
    }

    // There is nothing to choose on this screen, so the click itself is the whole answer.
    Task<> Idle(CancellationToken ct) override { co_await NextClick(_restartButton); }

    bool HandleAndroidBackButton() override
    {
        // Presses the button in code, so the back key ends `Idle` in the same way as a tap does.
        _restartButton->Click();
        return true;
    }

    Ref<Button> _restartButton;
    Ref<SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _failClip;
};

COMPONENT(RiviRuzozuLevelFailedUIRoot, UIRoot, _restartButton, _soundGenerator, _failClip)

class RiviRuzozuMessageUIRoot final : public UIRoot<RiviRuzozuMessageUIHandle>
{
    Task<> Idle(CancellationToken ct) override
    {
        // No button ends this wait. The owner of the handle does, by setting `CanBeClosed`.
        co_await WaitUntil([this] { return Handle().CanBeClosed.Get(); });
    }

    // Unlike on the two result screens, the back key presses nothing here, so it cannot close the
    // message early.
    bool HandleAndroidBackButton() override { return false; }
};

// The class has no authored fields, so it is registered without a field list.
REGISTER(RiviRuzozuMessageUIRoot)
}
