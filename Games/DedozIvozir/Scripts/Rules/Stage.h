#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirCharacterEngine.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirCharacterVisuals.h"
#include "Games/DedozIvozir/Scripts/Config/DedozIvozirConfig.h"
#include "Games/DedozIvozir/Scripts/Config/Presentation.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirState.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"
#include "Games/DedozIvozir/Scripts/Level/DedozIvozirLevelEngine.h"
#include "Games/DedozIvozir/Scripts/Level/DedozIvozirLevelVisuals.h"

#include <memory>
#include <vector>

namespace Corvalenta::Application
{
class IHapticsController;
class ILoadingScreenController;
class ISaveStateController;
class ISoundsController;
class IUIController;
}

namespace Corvalenta::DedozIvozir
{
class DedozIvozirCharacterEngine;
class DedozIvozirLevelEngine;
class DedozIvozirLevelVisuals;
struct DedozIvozirSaveState;

// What the rules of all phases share: the game's state, its configuration, the engines of its scene, sounds and
// screens.
class Stage final : public Service
{
public:
    Stage(Application::ISoundsController& sounds, Application::IHapticsController& haptics,
          Application::IUIController& ui, Application::ILoadingScreenController& loadingScreen,
          Application::ISaveStateController& saveState, const Application::GameId& gameId);

    DedozIvozirLevelVisuals& Level() const;
    // Copies the saved state and the current prices into `State`.
    void UpdateRunTimeValuesToMatchConfigsAndSave();
    void SetPlayerSizeScore(int target);
    void SetColor(PlayColor color);
    float LevelCompletePercentage() const; // from 0 to 1
    void EndRageMode();

    void Play(Asset<AudioClip> SoundsConfig::* sound);
    // For the pieces of the multiplier road that the boss reaches.
    void PlaySoundWithIncreasingPitch();
    void PlayLightHapticsFeedback();
    Task<> PlayRepeatHapticsFeedback(int amount, CancellationToken ct);
    // Plays the giant's sounds and haptics from now on.
    void ListenToCharacter();

    // Opens a screen that closes by itself when the level ends.
    void ShowUIAndForget(std::shared_ptr<Application::UIHandle> handle);
    // Closes all screens that `ShowUIAndForget` has opened.
    Task<> WaitForNoUiHandlesActive(CancellationToken ct);
    Task<> ShowLoadingScreenAndLoadCurrentLevel(CancellationToken ct);

    DedozIvozirState State;
    Asset<DedozIvozirConfig> Config;
    Asset<SoundsConfig> Sounds; // empty if the game has no sounds
    Ref<DedozIvozirCharacterEngine> Character;
    Ref<DedozIvozirLevelEngine> LevelEngine;
    CancellationToken GameToken;  // cancelled when the player leaves the game
    CancellationToken LevelToken; // cancelled when the next level is loaded, or with `GameToken`

    Event<> LevelLoadRequested;
    Event<DeathSource> PlayerKilled;

private:
    Application::ISoundsController& _sounds;
    Application::IHapticsController& _haptics;
    Application::IUIController& _ui;
    Application::ILoadingScreenController& _loadingScreen;
    const DedozIvozirSaveState& _record;

    std::vector<std::shared_ptr<Application::UIHandle>> _activeUiHandles;
    float _pitch = 1; // of the next piece's sound; rises as long as the game runs, also from level to level
};
}
