/*
 * Defines three screens, each as a handle with fixed values and a root that shows them and waits
 * for a click. Unlike the screens during play, they watch no properties of the game, so the
 * player's click ends them. Only the extra life screen returns an answer; for the other two the
 * caller just waits until they are done.
 */
#pragma once

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Asset.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"

// The screens that follow a death or a win.
namespace Corvalenta::ZazerOrivuv
{
// Offers another life. The result is true if the player wants it; the caller then takes the payment.
class ExtraLifeUIHandle final : public Application::UIHandleWithResult<bool>
{
public:
    explicit ExtraLifeUIHandle(bool hasBoostTokens) : HasBoostTokens(hasBoostTokens) {}

    std::string_view AddressableKey() const override { return "ZazerOrivuv/ExtraLifeUIRoot"; }
    bool IsBlockingLowerUI() const override { return true; }

    // Chooses between the token and the advertisement graphics. The caller must take the payment
    // by the same value, or the player would pay in another way than the screen showed.
    const bool HasBoostTokens;
};

// Only reports the player's choice. It neither takes a token nor shows an advertisement itself.
class ExtraLifeUIRoot final : public Application::UIRootWithResult<ExtraLifeUIHandle, bool>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<bool> IdleWithResult(CancellationToken ct) override;
    // Counts as declining the offer.
    bool HandleAndroidBackButton() override;

    Ref<Button> _timeAdvertisementButton; // accepts the offer
    Ref<Button> _continueButton;          // declines the offer
    // Exactly one of this node and `_adGraphics` is made active in `Init`.
    Ref<Node> _boostTokenGraphics;
    Ref<Node> _adGraphics;
};

class VictoryUIHandle final : public Application::UIHandle
{
public:
    explicit VictoryUIHandle(int nextLevelNumber) : NextLevelNumber(nextLevelNumber) {}

    std::string_view AddressableKey() const override { return "ZazerOrivuv/VictoryUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    // Printed as it is, so the caller must pass the number for the player and not the index from
    // 0.
    const int NextLevelNumber;
};

class VictoryUIRoot final : public Application::UIRoot<VictoryUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    // Clicks the continue button, so going back leads on to the next level just as a touch does.
    bool HandleAndroidBackButton() override;

    Ref<Button> _continueButtonWithoutAds; // the only button: this screen offers no advertisement
    Ref<Text> _continueButtonText;
    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _victoryClip;
};

class GameOverUIHandle final : public Application::UIHandle
{
public:
    GameOverUIHandle(int ringNumber, int ringCount) : RingNumber(ringNumber), RingCount(ringCount) {}

    std::string_view AddressableKey() const override { return "ZazerOrivuv/GameOverUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const int RingNumber; // the ring on which the ball died, from 1
    // All rings of the level, so that the text can read "You got to ring 13 of 40".
    const int RingCount;
};

class GameOverUIRoot final : public Application::UIRoot<GameOverUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    // Clicks the restart button, so going back can't skip the steps that follow a click.
    bool HandleAndroidBackButton() override;

    Ref<Text> _reachedText;
    Ref<Button> _restartButton;
    // Fades out after the restart click.
    Ref<UIGroup> _buttonCanvasGroup;
    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _failSound;
};
}
