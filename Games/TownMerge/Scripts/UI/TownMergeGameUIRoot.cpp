/*
 * Runs the game's on-screen layer: counters, buttons, notices, tutorial texts and speech bubbles.
 * `Init` wires the widgets to the handle, from which prices and flags arrive as properties, and
 * sends presses either to the scene's engine or to the handle's callbacks. `Initialize` supplies
 * the engine that the experience tokens and the save after an ad need. Experience is credited when
 * a token reaches the bar, not when it is launched. Running fades are kept in members, so that a
 * newer one takes the place of the last.
 */
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"

#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Engine/UI/WorldToUI.h"
#include "Games/TownMerge/Scripts/Board/TownMergeBlock.h"
#include "Games/TownMerge/Scripts/Board/TownMergeBlockHouse.h"
#include "Games/TownMerge/Scripts/Configs/TownMergeConfig.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/SaveState/BoardSaver.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"
#include "Games/TownMerge/Scripts/UI/GenericCoinUI.h"
#include "Games/TownMerge/Scripts/UI/Widgets.h"
#include "Shared/Scripts/Town/SpeechBubble.h"
#include "Utils/DeveloperKeys.h"

#include <algorithm>
#include <fmt/format.h>
#include <vector>

namespace Corvalenta::TownMerge
{
namespace
{
constexpr float TokenJumpHeight = 70;

// Destroys the hidden parts of a house, such as its ropes and piers. `ModelView::Fit` would leave room for them.
void DestroyInactiveNodes(const Node& root)
{
    // Walks a copy of the list, since destroying a child can change the list itself. A hidden
    // child goes with everything below it, so only active ones are searched further.
    for (Node* const child : std::vector(root.Children().begin(), root.Children().end()))
    {
        if (child->IsSelfActive())
        {
            DestroyInactiveNodes(*child);
        }
        else
        {
            Destroy(*child);
        }
    }
}
}

COMPONENT(TownMergeGameUIRoot, UIRoot, _content, _baseUI, _status, _coins, _xpReceiver, _xpToken, _levelText,
          _xpCountText, _xpBarAnim, _xpSlider, _xpSound, _speechBubble, _tutorialPanel, _tutorialText,
          _introBuildCounter, _levelUpNotification, _newItemDiscoveredPromt, _newItemDiscoveredText, _newItemView,
          _adForCoinsButton, _adForCoinsPriceText, _workerButton, _workerButtonHighlightArea, _workerTimeText,
          _addButton, Optional(_premiumAddButton), _premiumGiftPriceText, _premiumAddButtonEffect, _outOfSpaceMessage)

void TownMergeGameUIRoot::Init()
{
    Handle().SceneEngine->SetGameUIRoot(*this);
    _coins->OnCoinCountChanged.Subscribe(this, &TownMergeGameUIRoot::CheckPremiumAddButton);
    BindButtons();
    Handle().RewardedAdAvailable.Subscribe(this, &TownMergeGameUIRoot::ShowAdButton);
    _workerButton->GetNode().ActiveWhile(Handle().ShowWorkerButton);
    _premiumGiftPriceText->Follow(Handle().PremiumGiftCost);
    // The event speaks only when the count changes, so the first state has to be set by hand.
    CheckPremiumAddButton(_coins->CoinCount());
    _adForCoinsPriceText->Set(Handle().Config.CoinsForAdAmount);
    UpdateWorkerTimer(0);
    IsBlockedByHigherUI().Subscribe(this, [this](bool isBlocked)
                                    { Handle().Callbacks.OnIsBlockedByLowerUIChanged(isBlocked); });
    Handle().IsBoostTokenTutorialRequired.Subscribe(
        this,
        [this](bool isRequired)
        {
            if (isRequired)
            {
                ShowBoostButtonHighlightUntilPressed(DestructionToken()).Forget();
            }
        });
}

void TownMergeGameUIRoot::BindButtons()
{
    // Don't listen to `Clicked` as well: `TownMergeButton` acts on the press, so the click would order a second crate.
    constexpr bool common = false, premium = true;
    _addButton->RepeatingAction.Subscribe(this, [this] { Handle().SceneEngine->CreateContainer(common); });
    // This button is optional in the scene, so each use of it has to check for null.
    if (_premiumAddButton)
    {
        _premiumAddButton->RepeatingAction.Subscribe(this, [this] { Handle().SceneEngine->CreateContainer(premium); });
    }
    _adForCoinsButton->Clicked.Subscribe(this, [this] { OnAdForCoinsClicked().Forget(); });
    // The flag is read when the click comes, not when the button is bound.
    _workerButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnWorkerButtonClicked(_isBoostButtonForced); });
}

void TownMergeGameUIRoot::Initialize(TownMergeEngine& engine)
{
    _engine = engine;
    // Hides the panel until the first text, whose animation starts from a scale of 0.8.
    _tutorialPanel->GetNode().SetLocalScale(0);
    _newItemDiscoveredPromt->GetNode().SetActive(false);
    // Hidden in the intro, which has neither coins nor levels.
    _status->SetOpacity(engine.GetTapToBuild() ? 0 : 1);
}

void TownMergeGameUIRoot::OnUpdate()
{
    // Without an engine there is no progress to credit, so the key does nothing before
    // `Initialize`.
    if (_engine && Utils::DeveloperPressed(Key::C))
    {
        AddXPFromWorld(Vector3(0), 1);
    }
}

void TownMergeGameUIRoot::CheckPremiumAddButton(int coinCount)
{
    if (_premiumAddButton)
    {
        const bool isAffordable = coinCount >= Handle().PremiumGiftCost.Get();
        // The button is dimmed but not disabled, so that its price can be read. The engine refuses an order that the
        // player can't pay.
        _premiumAddButton->GetNode().GetOrAdd<UIGroup>().SetOpacity(isAffordable ? 1 : 0.5f);
        _premiumAddButtonEffect->SetActive(isAffordable);
    }
}

void TownMergeGameUIRoot::ShowAdButton(bool isAvailable)
{
    // Unlike the premium button, this one is really disabled while there is no ad to show.
    _adForCoinsButton->SetInteractable(isAvailable);
    _adForCoinsButton->GetNode().GetOrAdd<UIGroup>().SetOpacity(isAvailable ? 1 : 0.4f);
}

Task<> TownMergeGameUIRoot::OnAdForCoinsClicked()
{
    if (co_await Handle().Callbacks.ShowRewardedAd("tm_basic_coins"))
    {
        _coins->AddCoinFromWorld(Vector3(0), Handle().Config.CoinsForAdAmount, /*randomPositionRange=*/1.3f);
        // Saves while the coins are still in the air. `CoinCount` lacks them at this moment, but
        // `CoinsInFlight` already includes them.
        _engine->GetSaver().SaveData();
    }
}

Task<> TownMergeGameUIRoot::ShowBoostButtonHighlightUntilPressed(CancellationToken ct)
{
    // Stays true for the whole wait, so that `OnWorkerButtonClicked` can tell this click from an
    // ordinary one.
    _isBoostButtonForced = true;
    Handle().HighlightController.Highlight(ct, {_workerButtonHighlightArea}).Forget();
    co_await NextClick(_workerButton);
    Handle().HighlightController.RemoveHighlight();
    _isBoostButtonForced = false;
}

void TownMergeGameUIRoot::AddXPFromWorld(Vector3 startPosition, int amount, float randomPositionRange,
                                         double delayBetweenCoins, double startDelay)
{
    // Counts every token before the first is launched. A negative amount launches none and so must
    // not lower the number.
    _tokensInFlight += std::max(amount, 0);
    CreateTokens(startPosition, amount, randomPositionRange, delayBetweenCoins, startDelay).Forget();
}

Task<> TownMergeGameUIRoot::CreateTokens(Vector3 startPosition, int amount, float randomPositionRange,
                                         double delayBetweenCoins, double startDelay)
{
    // `AddXPFromWorld` counts tokens, but `TweenToken` takes off their value. The two agree
    // because each token is worth 1: five add 5 and later remove 5 times 1.
    constexpr int experience = 1;
    co_await Delay(startDelay);
    for (int i = 0; i < amount; ++i)
    {
        TweenToken(startPosition + GetRandom().InSphere() * randomPositionRange, experience, /*tokenScale=*/1).Forget();
        co_await Delay(delayBetweenCoins);
    }
}

Task<> TownMergeGameUIRoot::TweenToken(Vector3 startPosition, int value, float tokenScale)
{
    Node& token = _xpToken.Instantiate(_content->GetNode());
    token.GetBelow<Text>(Search::All)->Set(fmt::format("+{}", value));
    token.SetLocalScale(tokenScale);
    token.SetLocalPosition(OverWorld(startPosition));
    const Vector3 rest = OverWorld(startPosition + GetRandom().InSphere() * 2.0f);
    const Vector3 bar = _content->GetNode().ToLocalPoint(_xpReceiver->Position());

    // The jump, the rest and the flight take 0.4 + 1 + 1 = 2.4 seconds. The shrinking starts at
    // 1.8 and lasts 0.6, so it ends at 2.4 too. Whoever changes one of these times has to adjust
    // the others.
    Sequence flight(*this);
    flight.Append(LocalJumpTo(token, rest, TokenJumpHeight, 0.4))
        .AppendInterval(1)
        .Append(LocalMoveTo(token, bar, 1).Eased(Ease::InSine))
        .Insert(1.8, ScaleTo(token, 0.7f, 0.6)); // ends when the token arrives
    co_await flight;
    // Checked only after the flight, since the engine is first needed here.
    if (!_engine)
    {
        co_return;
    }
    // Lowered before `AddXP`, so that code which runs inside that call doesn't count this
    // experience twice.
    _tokensInFlight -= value;
    _xpSound->Play();
    _engine->GetProgress().AddXP(value);
    Destroy(token);
}

Vector3 TownMergeGameUIRoot::OverWorld(Vector3 point) const
{
    const Camera* const camera = Camera::Main();
    // Adding the rectangle's minimum turns a distance from its corner into a local position: with
    // a minimum of -500, a point 200 from the corner lies at -300. Without a main camera the
    // result is the origin.
    return camera ? Vector3(WorldToElement(*camera, point, *_content) + _content->LocalRect().Min, 0) : Vector3(0);
}

void TownMergeGameUIRoot::UpdateXPUI(int level, int currentXP, int levelUpRequirement)
{
    _xpCountText->Set(fmt::format("{}/{}", currentXP, levelUpRequirement));
    _levelText->Set(level);
    // The casts keep the fraction: 3 of 4 gives 0.75, where whole numbers would give 0. Experience
    // beyond the requirement, such as 5 of 4, fills the bar and no more. The requirement has to be
    // above 0.
    _xpSlider->SetFill(std::min(static_cast<float>(currentXP) / static_cast<float>(levelUpRequirement), 1.0f));
    _xpBarAnim->Play();
}

void TownMergeGameUIRoot::ShowLevelUpNotification()
{
    _levelUpNotification->Show();
}

void TownMergeGameUIRoot::ShowNewItemDiscoveredPrompt(const TownMergeBlock& block)
{
    // Levels count from 0 inside the game and from 1 on the screen, so a block of level 0 reads
    // "lv. 1". A house goes by its own id, without a level.
    _newItemDiscoveredText->Set(block.House ? block.House->HouseID
                                            : fmt::format("{} lv. {}", block.ID, block.Level + 1));
    // Activate the notice before the view gets its model: a view has no stage until it was active once.
    _newItemDiscoveredPromt->Show();
    // A block without a visual still gets its notice, with the text alone.
    if (const Template<Node>* const visual = block.GetLevelVisual())
    {
        if (auto* const house = _newItemView->Show(*visual).Get<TownMergeBlockHouse>())
        {
            house->DressAsLoneHouse();
            DestroyInactiveNodes(house->GetNode());
            // Has to follow the two calls above, because both change what there is to frame.
            _newItemView->Fit();
        }
    }
}

void TownMergeGameUIRoot::ShowOutOfSpaceMessage()
{
    if (!_noSpaceMessageShowing)
    {
        RunOutOfSpaceMessage().Forget();
    }
}

Task<> TownMergeGameUIRoot::RunOutOfSpaceMessage()
{
    _noSpaceMessageShowing = true;
    _outOfSpaceMessage->GetNode().SetActive(true);
    // A worker without room asks again and again, before the last message has faded.
    if (!_outOfSpaceFade.IsActive())
    {
        _outOfSpaceMessage->Get<WidgetSound>()->Play();
    }
    // The message fades in for 0.5 seconds, stands until 1, and fades out until 2. The growth
    // takes 2.5 seconds, so it doesn't stop while the message can be seen.
    _outOfSpaceGrowth = ScaleTo(*_outOfSpaceMessage, 1.2f, 2.5).From(1);
    _outOfSpaceFade = FadeTo(*_outOfSpaceMessage, 1, 0.5).From(0);
    co_await Delay(1);
    _outOfSpaceFade = FadeTo(*_outOfSpaceMessage, 0, 1);
    // The flag is released one frame into the fade-out, not at its end. A new request may thus
    // replace a fading message, and the check above then finds the fade active and leaves out the
    // sound.
    co_await NextFrame();
    _noSpaceMessageShowing = false;
}

void TownMergeGameUIRoot::SetTutorialText(std::string text)
{
    _tutorialText->Set(std::move(text));
    // `HideTutorialText` writes to the same member, so a text that arrives while the panel is
    // fading out takes over the panel.
    _tutorialChange = Sequence(*this)
                          .Append(ScaleTo(*_tutorialPanel, 1, 1.3).From(0.8f))
                          .Join(FadeTo(*_tutorialPanel, 1, 1.5).From(0));
}

void TownMergeGameUIRoot::HideTutorialText()
{
    _tutorialChange = Sequence(*this).Append(ScaleTo(*_tutorialPanel, 0.8f, 1)).Join(FadeTo(*_tutorialPanel, 0, 1));
}

Shared::SpeechBubble& TownMergeGameUIRoot::CreateSpeechBubble(Node& anchor)
{
    Shared::SpeechBubble& bubble = _speechBubble.Instantiate(_content->GetNode());
    bubble.Setup(anchor);
    return bubble;
}

void TownMergeGameUIRoot::ShowBaseUI(bool show)
{
    // A transparent UI would still catch touches. In the first tutorial step they have to reach
    // the land below.
    _baseUI->SetLettingTouchesThrough(!show);
    _baseUI->SetOpacity(0);
    // The empty tween replaces a fade-in that may still be running and would otherwise make the
    // hidden UI visible again.
    _baseFade = show ? FadeTo(*_baseUI, 1, 1) : Tween{};
}

void TownMergeGameUIRoot::UpdateWorkerTimer(float seconds)
{
    _workerTimeText->GetNode().SetActive(seconds > 0);
    // Rounds to whole seconds, so 12.6 reads "13s". Zero or less hides the text, but 0.4 is still
    // shown, as "0s".
    _workerTimeText->Set(fmt::format("{:.0f}s", seconds));
}
}
