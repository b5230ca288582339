#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Template.h"
#include "Engine/Tweens/TweenSlot.h"

#include <limits>
#include <string>
#include <vector>

namespace Corvalenta
{
class Text;
class UIGroup;
}

namespace Corvalenta::ZiruvAridi
{
class Slider;

// Returns "1st", "2nd" or "3rd", and a number with "th" for all other ranks. That is right for up to 20 racers.
std::string PlacementText(int rank);

// The name and rank above a racer. A `WorldAnchor` on the same node keeps it there. Tags of rivals that are far away
// fade out.
class SliderNameTag final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override;

    void Setup(Slider& slider);
    void OnRankChanged(int rank);
    void FadeIn() { Fade(1); }
    void FadeOut() { Fade(0); }

private:
    void Fade(float opacity);

    Ref<UIGroup> _canvasGroup;
    Ref<Text> _placementText;
    Ref<Text> _playerNameText;
    float _fadeDistance = 30;     // distance from the camera
    float _fadeCheckInterval = 1; // seconds

    Ref<Slider> _slider;
    double _lastFadeTime = std::numeric_limits<double>::lowest();
    TweenSlot _fade;
};

class NameTagUIHandle final : public Application::UIHandle
{
public:
    explicit NameTagUIHandle(std::vector<Ref<Slider>> sliders) : Sliders(std::move(sliders)) {}

    std::string_view AddressableKey() const override { return "ZiruvAridi/NameTagUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const std::vector<Ref<Slider>> Sliders;
};

class NameTagUIRoot final : public Application::UIRoot<NameTagUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    bool HandleAndroidBackButton() override { return false; }

    Template<SliderNameTag> _nameTagPrefab;
    Template<SliderNameTag> _playerNameTagPrefab;
    Ref<Node> _nameTagContainer;
};
}
