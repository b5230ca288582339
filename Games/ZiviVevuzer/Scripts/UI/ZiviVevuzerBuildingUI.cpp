/*
 * Drives the panel that follows one block: each late update rescales it by distance from the
 * camera, and the setters push the state of the timer, the store and the signs into its parts.
 * Setup has to run first, because it stores the block and the engine that the timer and both
 * button handlers dereference. The last fill amount is kept, so that the store's bubble can come
 * back correctly once the sign for missing villagers goes away.
 */
#include "Games/ZiviVevuzer/Scripts/UI/ZiviVevuzerBuildingUI.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UITweens.h"
#include "Engine/UI/WorldToUI.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/BlockProduction.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerEngine.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::ZiviVevuzer
{
COMPONENT(ZiviVevuzerBuildingUI, Component, _resourceIcon, _fill, _resourceIndicator, _resourceAmountText, _normalColor,
          _fullColor, _needVillagersIndicator, _needResourceIndicator, _needResourceIcon, _timerParent, _timerText,
          _timerSlider, _skipTimerButton, _skipTimerCostText, _upgradeNotification, _height, _fullSizeDistance)

void ZiviVevuzerBuildingUI::OnLateUpdate()
{
    if (const Camera* const camera = Camera::Main(); camera && _block)
    {
        // The larger value as divisor keeps the scale at 1 or below. With a full-size distance of
        // 100, a block at 50 gives 100 / 100 = 1 and one at 200 gives 100 / 200 = 0.5.
        const float distance = camera->WorldToViewport(_block->GetNode().Position()).z;
        GetNode().SetLocalScale(_fullSizeDistance / std::max(distance, _fullSizeDistance));
    }
}

void ZiviVevuzerBuildingUI::Setup(ZiviVevuzerBlock& block, const ZiviVevuzerEngine& engine,
                                  const std::string& resourceIcon)
{
    _block = block;
    _engine = engine;
    Get<WorldAnchor>()->Follow(block.GetNode(), Axis::Up * _height);
    _resourceIcon->SetPicture(resourceIcon);
    _fill->SetFill(0);
    // The two signs shown through Popping must start inactive: their _isShown starts as false, so
    // a first Show with false returns without touching the node.
    for (Node* part : {&_resourceIndicator->GetNode(), &*_needVillagersIndicator, &*_timerParent,
                       &*_needResourceIndicator, &*_upgradeNotification})
    {
        part->SetActive(false);
    }
    _resourceIndicator->Clicked.Subscribe(this, &ZiviVevuzerBuildingUI::CollectButtonPressed);
    _skipTimerButton->Clicked.Subscribe(this, &ZiviVevuzerBuildingUI::OnSkipTimerButtonPressed);
}

void ZiviVevuzerBuildingUI::SetTimer(int remainingSeconds, int totalSeconds)
{
    _timerParent->SetActive(remainingSeconds > 0);
    _timerText->Set(SecondsToTimeString(remainingSeconds));
    // The bar fills as time runs out: 30 of 120 seconds left gives 1 - 0.25 = 0.75. A total of
    // zero is divided as 1.
    _timerSlider->Set(1 - static_cast<float>(remainingSeconds) / static_cast<float>(std::max(totalSeconds, 1)));
    _skipTimerCostText->Set(_engine->GetSkipCostForSeconds(remainingSeconds));
}

std::string ZiviVevuzerBuildingUI::SecondsToTimeString(int seconds)
{
    return TimeData::FromSeconds(seconds).ToString();
}

void ZiviVevuzerBuildingUI::UpdateFill(float fillAmount, int resourceAmount)
{
    _fillAmount = fillAmount;
    _filling = FillTo(*_fill, fillAmount, 0.2);
    ShowResourceIndicator(fillAmount > 0.05f);
    _resourceAmountText->Set(resourceAmount);
    _fill->SetColor(fillAmount >= 1 ? _fullColor : _normalColor);
}

void ZiviVevuzerBuildingUI::ShowResourceIndicator(bool show)
{
    Node& bubble = _resourceIndicator->GetNode();
    // Pop up only when the bubble was hidden. Otherwise each UpdateFill of a filling store would
    // start the animation again.
    if (show && !bubble.IsSelfActive())
    {
        ScaleTo(bubble, 1, 0.4).From(0);
    }
    bubble.SetActive(show);
}

void ZiviVevuzerBuildingUI::ShowNeedVillagersIndicator(bool show)
{
    _needVillagersIndicator->SetActive(show);
    // Once the sign goes away, the bubble returns only if the store holds enough: 0.5 brings it
    // back, while 0.08 leaves it as it is.
    if (show || _fillAmount > 0.1f)
    {
        ShowResourceIndicator(!show);
    }
}

void ZiviVevuzerBuildingUI::ShowNeedResourceIndicator(bool show, const std::string& icon)
{
    // The icon is left alone when hiding, so the sign keeps its picture while it shrinks away.
    if (show)
    {
        _needResourceIcon->SetPicture(icon);
    }
    _resourceSign.Show(*_needResourceIndicator, show);
}

bool ZiviVevuzerBuildingUI::HasSignAt(Vector2 pixel) const
{
    const auto isThere = [pixel](const Node* sign)
    { return sign->IsActive() && sign->Get<UIElement>()->ScreenRect().Contains(pixel); };
    return isThere(&*_needVillagersIndicator) || isThere(&*_needResourceIndicator) || isThere(&*_upgradeNotification);
}

void ZiviVevuzerBuildingUI::Popping::Show(Node& part, bool show)
{
    // The exchange stores the new state and yields the old one, so repeated calls with the same
    // value don't restart the animation.
    if (std::exchange(_isShown, show) == show)
    {
        return;
    }
    // The part has to be active for the shrinking too; it is switched off only when that tween is
    // done.
    part.SetActive(true);
    _tween = show ? ScaleTo(part, 1, 0.4).From(0).Eased(Ease::OutBack)
                  : ScaleTo(part, 0, 0.2).From(1).OnDone([&part] { part.SetActive(false); });
}

void ZiviVevuzerBuildingUI::CollectButtonPressed()
{
    _block->Production()->CollectResources();
}

void ZiviVevuzerBuildingUI::OnSkipTimerButtonPressed()
{
    _block->SkipTimer();
    _timerParent->SetActive(false);
}
}
