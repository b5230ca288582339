#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <string>

namespace Corvalenta
{
class Button;
class Image;
class Slider;
class Text;
}

namespace Corvalenta::ZiviVevuzer
{
class ZiviVevuzerBlock;
class ZiviVevuzerEngine;

// Floats over a building, and ends with it: its timer, its store, and what it lacks.
class ZiviVevuzerBuildingUI final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override;

    // The icon is empty for a block that makes nothing.
    void Setup(ZiviVevuzerBlock& block, const ZiviVevuzerEngine& engine, const std::string& resourceIcon);

    void SetTimer(int remainingSeconds, int totalSeconds);
    // A store that is all but empty shows no bubble.
    void UpdateFill(float fillAmount, int resourceAmount);
    void ShowResourceIndicator(bool show);
    // Takes the place of the store's bubble.
    void ShowNeedVillagersIndicator(bool show);
    void ShowNeedResourceIndicator(bool show, const std::string& icon = {});
    void ShowUpgradeNotification(bool show) { _upgradeSign.Show(*_upgradeNotification, show); }
    // Whether one of the signs that ask for the player is there: no villager, no material, or an upgrade.
    bool HasSignAt(Vector2 pixel) const;

    static std::string SecondsToTimeString(int seconds);

private:
    // Lets a part pop up and shrink away.
    class Popping
    {
    public:
        void Show(Node& part, bool show);

    private:
        TweenSlot _tween;
        bool _isShown = false;
    };

    void CollectButtonPressed();
    void OnSkipTimerButtonPressed();

    Ref<Image> _resourceIcon;
    Ref<Image> _fill;
    Ref<Button> _resourceIndicator;
    Ref<Text> _resourceAmountText;
    Color _normalColor = Color::White;
    Color _fullColor = Color::White;
    Ref<Node> _needVillagersIndicator;
    Ref<Node> _needResourceIndicator;
    Ref<Image> _needResourceIcon;
    Ref<Node> _timerParent;
    Ref<Text> _timerText;
    Ref<Slider> _timerSlider;
    Ref<Button> _skipTimerButton;
    Ref<Text> _skipTimerCostText;
    Ref<Node> _upgradeNotification;
    float _height = 0; // above the middle of its block, in units of the world
    // Farther from the camera it shrinks, or the panels of a town would cover each other.
    float _fullSizeDistance = 100;

    Ref<ZiviVevuzerBlock> _block;
    Ref<const ZiviVevuzerEngine> _engine;
    float _fillAmount = 0; // which the picture is on its way to
    TweenSlot _filling;
    Popping _resourceSign;
    Popping _upgradeSign;
};
}
