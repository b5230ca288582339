/*
 * Shows the outcome of a battle and reports whether its coins were doubled. Init fills the screen
 * once from the handle's values and picks the node for victory or defeat. IdleWithResult then
 * waits for clicks and calls back through the handle to run the advertisement, so the payment
 * itself is not made here.
 */
#include "Games/VerurAvivezer/Scripts/ResultPhase/ResultUI.h"

#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Scene/Node.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Games/VerurAvivezer/Scripts/Widgets/TroopUnitDisplay.h"
#include "Utils/Values/CompactNumber.h"

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

class ResultUIRoot final : public UIRootWithResult<ResultUIHandle, bool>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override
    {
        _coinsAmount->Set(Utils::ToCompactNumber(Handle().Battle.CoinsGenerated));
        _watchAdButton->InteractableWhile(Handle().IsAdAvailable);
        const bool isVictory = Handle().Battle.PlayerWonTheBattle;
        _victory->SetActive(isVictory);
        _defeat->SetActive(!isVictory);
        using enum TroopUnitDisplay::Direction;
        (isVictory ? _victory : _defeat)
            ->GetBelow<SquadDisplay>(Search::All)
            ->Show(Handle().Winners, isVictory ? FacingRight : FacingLeft, !isVictory);
    }

    bool HandleAndroidBackButton() override
    {
        // Goes through the close button so that back ends the wait in IdleWithResult like a tap on
        // it.
        _closeButton->Click();
        return true;
    }

    Task<bool> IdleWithResult(CancellationToken ct) override
    {
        Services().Sounds.Play(Handle().Battle.PlayerWonTheBattle ? _victorySound : _defeatSound);
        // A defeat emits 0 particles.
        _confetti->Emit(Handle().Battle.PlayerWonTheBattle ? _confettiCount : 0);
        bool isDoubled = false;
        // A false from OnWatchAd leads back to waiting, so the player can try again or close.
        // After a true, `!isDoubled` ends the loop before another click is awaited. Closing leaves
        // `isDoubled` false.
        while (!isDoubled && co_await FirstClick(_watchAdButton, _closeButton) == _watchAdButton)
        {
            isDoubled = co_await Handle().OnWatchAd(ct);
        }
        co_return isDoubled;
    }

    Ref<Button> _closeButton;
    Ref<Button> _watchAdButton;
    Ref<Text> _coinsAmount;
    Ref<Node> _victory;
    Ref<Node> _defeat;
    Ref<ParticleEmitter> _confetti;
    int _confettiCount = 50;
    Asset<AudioClip> _victorySound;
    Asset<AudioClip> _defeatSound;
};

COMPONENT(ResultUIRoot, UIRootBase, _closeButton, _watchAdButton, _coinsAmount, _victory, _defeat, _confetti,
          _confettiCount, _victorySound, _defeatSound)
}
