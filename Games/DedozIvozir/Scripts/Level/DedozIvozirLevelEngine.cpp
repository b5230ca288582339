/*
 * Builds a level from a request and blends the colors of the world between the normal state and
 * rage mode. `LoadLevel` replaces the previous level, takes over its sea color, waits for the
 * road, and then lets `DedozIvozirLevelVisuals` add multipliers, boss and stars. Both color
 * changes run through `TweenBackground` and end in `SetBackground`, which keeps background, sky
 * and fog in step. While the component exists, certain physics layers don't touch each other.
 */
#include "Games/DedozIvozir/Scripts/Level/DedozIvozirLevelEngine.h"

#include "Engine/Drawing/Surroundings.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Tweens/Tween.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirFightAnimator.h"
#include "Games/DedozIvozir/Scripts/Level/DedozIvozirLevelVisuals.h"

namespace Corvalenta::DedozIvozir
{
namespace
{
// The physics layers of this game, besides `RoadLayer`. The templates use the same numbers.
enum Layer
{
    Giant = 10,
    RoadPiece = 11,
    Brick = 12,
    Boss = 13,
    ScorePiece = 14,
};

// Sets which layers collide: each fighter touches only the pieces of his own road, and bricks none of these.
void SetStrangersTouch(bool doTouch)
{
    const std::pair<Layer, Layer> strangers[] = {{Giant, Brick},      {Giant, Boss}, {Giant, ScorePiece},
                                                 {Boss, RoadPiece},   {Boss, Brick}, {Brick, RoadPiece},
                                                 {Brick, ScorePiece}, {Brick, Brick}};
    for (const auto& [one, other] : strangers)
    {
        Physics::Current().SetLayersTouch(one, other, doTouch);
    }
}
}

COMPONENT(DedozIvozirLevelEngine, Component, _bgRenderer, _environment, _regularBGColor, _rageModeBGColor,
          _starCollectablePrefab)

void DedozIvozirLevelEngine::OnCreated()
{
    SetStrangersTouch(false);
    SetBackground(_regularBGColor);
}

// The layer settings belong to the physics, not to this component, so they have to be undone here.
// The listed pairs are all switched on, whatever they were before `OnCreated`.
void DedozIvozirLevelEngine::OnDestroyed()
{
    SetStrangersTouch(true);
}

Task<> DedozIvozirLevelEngine::LoadLevel(LevelRequest request, DedozIvozirFightAnimator& player, CancellationToken ct)
{
    ClearLevel();
    _instantiatedLevelVisuals = request.LevelPrefab.Instantiate(GetNode()).Get<DedozIvozirLevelVisuals>();
    // The new color must be stored before `EndRageMode`, which blends towards `_regularBGColor`.
    // That call also leads out of a rage mode left from the level before.
    _regularBGColor = GetLevelVisuals().SeaColor();
    EndRageMode();
    co_await GetLevelVisuals().LayRoad(request.InjectedChunks, ct);
    DedozIvozirLevelVisuals& level = GetLevelVisuals();
    // These steps need the finished road: the multipliers start at a position that `LayRoad`
    // records, and the stars replace collectables that it gathers. The camera group comes after
    // the boss, because it isn't filled without him.
    level.CreateScoreMultipliers(request.ScoreMultiplierStep);
    level.InitializeBoss(player, request.BossSize, request.VisualSizeMultiplier);
    level.SetUpPlayerForBossFightCameraTargetGroup(player);
    level.ReplaceCharactersWithStars(request.StarCount, _starCollectablePrefab, request.Level, request.LevelTries);
}

void DedozIvozirLevelEngine::ClearLevel()
{
    if (_instantiatedLevelVisuals)
    {
        Destroy(_instantiatedLevelVisuals->GetNode());
    }
}

void DedozIvozirLevelEngine::UpdatePlayerFightVisuals(const DedozIvozirFightAnimator& player)
{
    if (_instantiatedLevelVisuals)
    {
        _instantiatedLevelVisuals->SetUpPlayerForBossFightCameraTargetGroup(player);
    }
}

void DedozIvozirLevelEngine::StartRageMode()
{
    TweenBackground(Color::White, _rageModeBGColor, 0.5); // begins with a flash
}

void DedozIvozirLevelEngine::EndRageMode()
{
    // Starting from the color now shown avoids a jump when rage mode ends before its own blend is
    // complete.
    TweenBackground(_bgRenderer->GetColor(), _regularBGColor, 0.8);
}

void DedozIvozirLevelEngine::TweenBackground(Color from, Color to, double seconds)
{
    _backgroundTween =
        TweenValue<Color>(
            *this, [from] { return from; }, [this](const Color& color) { SetBackground(color); }, to, seconds)
            .Eased(Ease::Linear);
}

// Sky and haze take their colors from the sea, so that the color of the whole world changes together.
void DedozIvozirLevelEngine::SetBackground(Color color)
{
    _bgRenderer->SetColor(color);
    Surroundings air = _environment->GetSurroundings();
    // A channel of 0.5 becomes 0.55 at the top of the sky, and 0.8 at the bottom and in the fog.
    // Sharing the lower color lets distant objects fade into the sky.
    air.SkyTop = Lerp(color, Color::White, 0.1f);
    air.SkyBottom = air.FogTint = Lerp(color, Color::White, 0.6f);
    _environment->SetSurroundings(air);
}
}
