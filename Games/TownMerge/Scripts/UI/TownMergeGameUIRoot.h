#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Template.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/TownMerge/Scripts/UI/TownMergeUIHandle.h"

#include <string>

namespace Corvalenta
{
class Button;
class ClipPlayer;
class Image;
class ModelView;
class Text;
class UIElement;
class UIGroup;
}

namespace Corvalenta::Shared
{
class SpeechBubble;
}

namespace Corvalenta::TownMerge
{
class GenericCoinUI;
class Notice;
class TownMergeBlock;
class TownMergeButton;
class TownMergeEngine;
class WidgetSound;

// The game's screen, over the intro and the main scene. Its buttons call the handle or the scene's engine; the scene
// tells it what to show.
class TownMergeGameUIRoot final : public Application::UIRoot<TownMergeUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    void Initialize(TownMergeEngine& engine);
    GenericCoinUI& Coins() const { return *_coins; }
    // The intro's counter of houses. Invisible until the intro fades its node in.
    Text& IntroBuildCounter() const { return *_introBuildCounter; }

    // Lets tokens fly to the experience bar, one after the other. Each gives one experience when it lands.
    void AddXPFromWorld(Vector3 startPosition, int amount, float randomPositionRange = 0,
                        double delayBetweenCoins = 0.05, double startDelay = 0);
    // Tokens from `AddXPFromWorld` that have not landed yet.
    int TokensInFlight() const { return _tokensInFlight; }
    void UpdateXPUI(int level, int currentXP, int levelUpRequirement);
    void ShowLevelUpNotification();
    void ShowNewItemDiscoveredPrompt(const TownMergeBlock& block);
    void ShowOutOfSpaceMessage();
    void SetTutorialText(std::string text);
    void HideTutorialText();
    // Creates a speech bubble that follows the anchor and is destroyed with it.
    Shared::SpeechBubble& CreateSpeechBubble(Node& anchor);
    // Shows or hides the row of buttons.
    void ShowBaseUI(bool show);
    void UpdateWorkerTimer(float seconds);

private:
    void Init() override;
    bool HandleAndroidBackButton() override { return false; }

    void BindButtons();
    void CheckPremiumAddButton(int coinCount);
    void ShowAdButton(bool isAvailable);
    Task<> OnAdForCoinsClicked();
    Task<> ShowBoostButtonHighlightUntilPressed(CancellationToken ct);
    Task<> CreateTokens(Vector3 startPosition, int amount, float randomPositionRange, double delayBetweenCoins,
                        double startDelay);
    Task<> TweenToken(Vector3 startPosition, int value, float tokenScale);
    // Where a point of the world is seen, in the space of `_content`.
    Vector3 OverWorld(Vector3 point) const;
    Task<> RunOutOfSpaceMessage();

    Ref<UIElement> _content; // covers the whole screen
    Ref<UIGroup> _baseUI;    // the row of buttons
    Ref<UIGroup> _status;    // the level bar and the coins
    Ref<GenericCoinUI> _coins;
    Ref<Node> _xpReceiver; // where the tokens fly to
    Template<Node> _xpToken;
    Ref<Text> _levelText;
    Ref<Text> _xpCountText;
    Ref<ClipPlayer> _xpBarAnim;
    Ref<Image> _xpSlider;
    Ref<WidgetSound> _xpSound;
    Template<Shared::SpeechBubble> _speechBubble;
    Ref<UIGroup> _tutorialPanel;
    Ref<Text> _tutorialText;
    Ref<Text> _introBuildCounter;
    Ref<Notice> _levelUpNotification;
    Ref<Notice> _newItemDiscoveredPromt;
    Ref<Text> _newItemDiscoveredText;
    Ref<ModelView> _newItemView;
    Ref<Button> _adForCoinsButton;
    Ref<Text> _adForCoinsPriceText;
    Ref<Button> _workerButton;
    Ref<UIElement> _workerButtonHighlightArea;
    Ref<Text> _workerTimeText;
    Ref<TownMergeButton> _addButton;
    Ref<TownMergeButton> _premiumAddButton;
    Ref<Text> _premiumGiftPriceText;
    Ref<Node> _premiumAddButtonEffect;
    Ref<UIGroup> _outOfSpaceMessage;

    Ref<TownMergeEngine> _engine;
    int _tokensInFlight = 0;
    bool _isBoostButtonForced = false;
    bool _noSpaceMessageShowing = false;
    TweenSlot _baseFade;
    TweenSlot _tutorialChange;
    TweenSlot _outOfSpaceFade;
    TweenSlot _outOfSpaceGrowth;
};
}
