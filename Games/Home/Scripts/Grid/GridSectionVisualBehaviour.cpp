/*
 * Draws a section's land in its current state, with a cell overlay and, while the section is for
 * sale, a payment pad. The overlay builds its lines once and afterwards only changes their
 * opacity. The section stores its setup data in `Setup`, since `Appear` may need it later to
 * create the pad. It passes the pad's trigger on through its own property, so listeners need not
 * follow the life of the pad.
 */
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
constexpr float LineWidth = 0.06f;
// The length of the pieces that make up a line. The lines must follow the curvature of the world, and pieces this short
// can stay straight.
constexpr int CellsPerPiece = 3;
}

COMPONENT(GridVisualization, Component, _renderer, _cellCount, _fadeDuration)
COMPONENT(GridSectionVisualBehaviour, Component, _linkedId, _clipPlayer, _gridVisualization)

void GridVisualization::OnCreated()
{
    std::vector<ModelPart> lines;
    const float half = static_cast<float>(_cellCount) / 2;
    // Lines lie only between cells, not on the border. With 12 cells, `half` is 6 and the 11 lines
    // run from -5 to 5 around the node.
    for (int line = 1; line < _cellCount; ++line)
    {
        for (int piece = 0; piece < _cellCount; piece += CellsPerPiece)
        {
            const float across = static_cast<float>(line) - half;
            // The centre of a piece. With 12 cells the centres are -4.5, -1.5, 1.5 and 4.5, so
            // pieces of length 3 reach exactly from -6 to 6. A cell count divisible by 3 keeps the
            // ends on the border.
            const float along = static_cast<float>(piece) + CellsPerPiece / 2.0f - half;
            lines.push_back({.Shape = Primitive::Plane,
                             .Center = {across, 0, along},
                             .Size = {LineWidth, 1, CellsPerPiece},
                             .IsUnlit = true});
            lines.push_back({.Shape = Primitive::Plane,
                             .Center = {along, 0, across},
                             .Size = {CellsPerPiece, 1, LineWidth},
                             .IsUnlit = true});
        }
    }
    _renderer->SetParts(std::move(lines));
    UpdateOpacity(0);
}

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
    // The start value is passed in, not read from the renderer, so a fade covers the full span
    // between 0 and `OverlayOpacity`.
    _currentTween = TweenValue<float>(
        *this, [from] { return from; }, [this](float opacity) { UpdateOpacity(opacity); }, to, _fadeDuration);
}

void GridVisualization::UpdateOpacity(float opacity)
{
    _renderer->SetTint({1, 1, 1, opacity});
    // Fully transparent lines are switched off instead of being drawn unseen.
    _renderer->SetEnabled(opacity > 0);
}

void GridSectionVisualBehaviour::Setup(GridSectionState state, std::optional<SetupData> setupData)
{
    // Stored before the switch, because the Locked case creates the pad from it.
    _setupData = std::move(setupData);
    switch (state)
    {
    case GridSectionState::Hidden:
        _clipPlayer->Sample("Appear", 0);
        break;
    case GridSectionState::Locked:
        CreateDepositPoint();
        // Locked and Unlocked are the two ends of the same clip, so `Unlock` can play from one to
        // the other.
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
    // Empties the member first, so `DepositPoint` returns null at once although the pad is still
    // shrinking. Without a pad, nothing happens here.
    if (const auto point = std::exchange(_depositPointInstance, nullptr))
    {
        // A pad that is destroyed reports no exit.
        _trigger.End();
        // Comes after the subscription has ended, so the old pad cannot set it to true again.
        _isPlayerInSpendTrigger.Set(false);
        point->ScaleToZeroAndDestroy();
    }
}

void GridSectionVisualBehaviour::CreateDepositPoint()
{
    // Without setup data no pad is created and `DepositPoint` stays null.
    if (_setupData)
    {
        _depositPointInstance = _setupData->DepositPointPrefab.Instantiate(GetNode());
        // `Config` must not be null here. The spent amount is the one given to `Setup`, even if
        // the pad is created later by `Appear`.
        _depositPointInstance->Setup(*_setupData->Config, _setupData->SpentAmount, _setupData->Particles);
        _trigger = _depositPointInstance->IsPlayerInTrigger().Subscribe([this](bool isInside)
                                                                        { _isPlayerInSpendTrigger.Set(isInside); });
    }
}
}
