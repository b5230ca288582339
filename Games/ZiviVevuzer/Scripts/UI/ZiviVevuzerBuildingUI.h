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

// The panel that floats over a building and is destroyed with it. It shows the timer, the store, and what the building
// lacks.
class ZiviVevuzerBuildingUI final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override;

    // `resourceIcon` is empty for a block that produces nothing.
    void Setup(ZiviVevuzerBlock& block, const ZiviVevuzerEngine& engine, const std::string& resourceIcon);

    void SetTimer(int remainingSeconds, int totalSeconds);
    // Shows how full the store is. If it is nearly empty, its bubble is hidden.
    void UpdateFill(float fillAmount, int resourceAmount);
    void ShowResourceIndicator(bool show);
    // This sign replaces the store's bubble.
    void ShowNeedVillagersIndicator(bool show);
    void ShowNeedResourceIndicator(bool show, const std::string& icon = {});
    void ShowUpgradeNotification(bool show) { _upgradeSign.Show(*_upgradeNotification, show); }
    // Whether one of the signs that ask the player to do something is at this pixel: a villager or a material is
    // missing, or an upgrade is possible.
    bool HasSignAt(Vector2 pixel) const;

    static std::string SecondsToTimeString(int seconds);

private:
    // Shows and hides a part of the panel by letting it pop up and shrink away.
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
    float _height = 0; // of the panel above the middle of its block, in world units
    // Beyond this distance from the camera the panel shrinks, so that the panels of a whole town don't cover each
    // other.
    float _fullSizeDistance = 100;

    Ref<ZiviVevuzerBlock> _block;
    Ref<const ZiviVevuzerEngine> _engine;
    float _fillAmount = 0; // the value that the picture is moving towards
    TweenSlot _filling;
    Popping _resourceSign;
    Popping _upgradeSign;
};
}
