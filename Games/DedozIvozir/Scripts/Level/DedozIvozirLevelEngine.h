/*
 * Declares the component that owns the current level and the background colors. A caller fills a
 * `LevelRequest` and awaits `LoadLevel`; after that, the level can be reached through
 * `GetLevelVisuals`, and rage mode can be started and ended.
 */
#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/Environment.h"
#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/DedozIvozir/Scripts/Level/LevelChunkVisual.h"
#include "Games/DedozIvozir/Scripts/Level/RoadPieces.h"

#include <vector>

namespace Corvalenta::DedozIvozir
{
class DedozIvozirFightAnimator;
class DedozIvozirLevelVisuals;

// Creates one level at a time, and colors the world around it. Belongs on a root node of the scene.
class DedozIvozirLevelEngine final : public Component
{
public:
    struct LevelRequest
    {
        Template<Node> LevelPrefab;
        std::vector<Template<LevelChunkVisual>> InjectedChunks;
        double ScoreMultiplierStep = 0;
        int BossSize = 0;
        // Added to the boss's scale for each point of `BossSize`: a size of 20 and 0.05 here give
        // a scale of 2.
        float VisualSizeMultiplier = 0;
        // An upper bound: fewer stars appear if the level has too few figures and gems to replace.
        int StarCount = 0;
        int Level = 0; // with `LevelTries`, decides where the stars are
        int LevelTries = 0;
    };

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnDestroyed() override;

    // The request is taken by value, so the task keeps its own copy across waits. `player` is a
    // reference and must outlive the task.
    Task<> LoadLevel(LevelRequest request, DedozIvozirFightAnimator& player, CancellationToken ct);
    void UpdatePlayerFightVisuals(const DedozIvozirFightAnimator& player);
    // Needs a created level, since the reference is followed without a check.
    DedozIvozirLevelVisuals& GetLevelVisuals() const { return *_instantiatedLevelVisuals; }

    void StartRageMode();
    void EndRageMode();

private:
    void ClearLevel();
    void TweenBackground(Color from, Color to, double seconds);
    void SetBackground(Color color);

    Ref<MeshRenderer> _bgRenderer;
    Ref<Environment> _environment;
    Color _regularBGColor; // the sea color of the loaded level
    Color _rageModeBGColor;
    Template<CollectableVisual> _starCollectablePrefab;

    Ref<DedozIvozirLevelVisuals> _instantiatedLevelVisuals;
    TweenSlot _backgroundTween;
};
}
