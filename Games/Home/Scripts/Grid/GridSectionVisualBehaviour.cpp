#include "Games/Home/Scripts/Grid/GridSectionVisualBehaviour.h"

#include "Engine/Core/Log.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/Tween.h"

#include <utility>

namespace Corvalenta::Home
{
namespace
{
constexpr float OverlayOpacity = 0.35f;
}

COMPONENT(GridVisualization, Component, _renderer, _fadeDuration)
COMPONENT(GridSectionVisualBehaviour, Component, _linkedId, _clipPlayer, _gridVisualization)

void GridVisualization::Show()
{
    Fade(0, OverlayOpacity);
}

void GridVisualization::Hide()
{
    Fade(OverlayOpacity, 0);
}

void GridVisualization::Fade(float from, float to)
{
    _currentTween = TweenValue<float>(
        *this, [from] { return from; }, [this](float opacity) { UpdateOpacity(opacity); }, to, _fadeDuration);
}

void GridVisualization::UpdateOpacity(float opacity)
{
    _renderer->SetTint({1, 1, 1, opacity});
    _renderer->SetEnabled(opacity > 0);
}

void GridSectionVisualBehaviour::Setup(GridSectionState state, std::optional<SetupData> setupData)
{
    _setupData = std::move(setupData);
    switch (state)
    {
    case GridSectionState::Hidden:
        _clipPlayer->Sample("Appear", 0);
        break;
    case GridSectionState::Locked:
        CreateDepositPoint();
        _clipPlayer->Sample("Unlock", 0);
        break;
    case GridSectionState::Unlocked:
        _clipPlayer->Sample("Unlock", 1);
        break;
    default:
        LogWarning("Encountered unknown grid segment visual state during setup.");
        return;
    }
    _gridVisualization->GetNode().SetActive(state == GridSectionState::Unlocked);
}

void GridSectionVisualBehaviour::Appear()
{
    CreateDepositPoint();
    _clipPlayer->Play("Appear");
}

void GridSectionVisualBehaviour::Unlock()
{
    _clipPlayer->Play("Unlock");
    _gridVisualization->GetNode().SetActive(true);
    if (const auto point = std::exchange(_depositPointInstance, nullptr))
    {
        // A pad that is destroyed tells of no exit.
        _trigger.End();
        _isPlayerInSpendTrigger.Set(false);
        point->ScaleToZeroAndDestroy();
    }
}

void GridSectionVisualBehaviour::CreateDepositPoint()
{
    if (_setupData)
    {
        _depositPointInstance = _setupData->DepositPointPrefab.Instantiate(GetNode());
        _depositPointInstance->Setup(*_setupData->Config, _setupData->SpentAmount, _setupData->Particles);
        _trigger = _depositPointInstance->IsPlayerInTrigger().Subscribe([this](bool isInside)
                                                                        { _isPlayerInSpendTrigger.Set(isInside); });
    }
}
}
