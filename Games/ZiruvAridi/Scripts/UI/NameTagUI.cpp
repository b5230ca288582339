/*
 * Puts a tag with name and rank over each racer and fades the tags of distant rivals. `Init` goes
 * through the racers of the handle, makes a tag from one of two prefabs and calls `Setup`, which
 * ties the tag to its racer. From then on the rank text follows the racer's rank property, while
 * `OnLateUpdate` compares the distance to the camera at intervals and starts the fades.
 */
#include "Games/ZiruvAridi/Scripts/UI/NameTagUI.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Engine/UI/WorldToUI.h"
#include "Games/ZiruvAridi/Scripts/Racers/Slider.h"

#include <fmt/format.h>

namespace Corvalenta::ZiruvAridi
{
std::string PlacementText(int rank)
{
    return fmt::format("{}{}", rank, rank == 1 ? "st" : rank == 2 ? "nd" : rank == 3 ? "rd" : "th");
}

COMPONENT(SliderNameTag, Component, _canvasGroup, _placementText, _playerNameText, _fadeDistance, _fadeCheckInterval)

void SliderNameTag::Setup(Slider& slider)
{
    _slider = slider;
    _playerNameText->Set(slider.DisplayName());
    Get<WorldAnchor>()->Follow(slider.Character(), Axis::Up);
    slider.CurrentRank().Subscribe(this, &SliderNameTag::OnRankChanged);
}

void SliderNameTag::OnRankChanged(int rank)
{
    _placementText->Set(PlacementText(rank));
}

void SliderNameTag::OnLateUpdate()
{
    const Camera* const camera = Camera::Main();
    const double now = GetClock().Now(TimeBase::Unscaled);
    // The first check runs at once, because `_lastFadeTime` starts at the lowest double. The
    // player's tag skips the check and so never fades.
    if (camera && _slider && !_slider->IsPlayer() && now - _lastFadeTime > _fadeCheckInterval)
    {
        _lastFadeTime = now;
        const float distance = glm::distance(_slider->CharacterWorldPosition(), camera->GetNode().Position());
        // With the default of 30, a racer at exactly 30 stays visible and one at 30.5 fades out.
        distance > _fadeDistance ? FadeOut() : FadeIn();
    }
}

void SliderNameTag::Fade(float opacity)
{
    _fade = FadeTo(*_canvasGroup, opacity, 0.5);
}

COMPONENT(NameTagUIRoot, UIRoot, _nameTagPrefab, _playerNameTagPrefab, _nameTagContainer)

void NameTagUIRoot::Init()
{
    for (const Ref<Slider>& slider : Handle().Sliders)
    {
        if (!slider)
        {
            continue;
        }
        SliderNameTag& tag =
            (slider->IsPlayer() ? _playerNameTagPrefab : _nameTagPrefab).Instantiate(*_nameTagContainer);
        tag.Setup(*slider);
        // Drawn below all earlier tags. The player's tag is therefore never covered, and at the start the nearer
        // rivals' tags cover those behind them.
        if (!slider->IsPlayer())
        {
            tag.GetNode().SetFirstSibling();
        }
    }
}
}
