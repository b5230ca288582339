/*
 * Copies the saved progress into `State` and passes changes of size, color and rage on to the
 * character and the level. `Config`, `Character` and `LevelEngine` aren't set here and must be in
 * place before the methods that use them are called. Screens opened with `ShowUIAndForget` are
 * remembered in `_activeUiHandles`; `WaitForNoUiHandlesActive` raises the flag
 * `State.CloseAllUIs`, which the screens poll, and waits for them one by one. A level change ends
 * in `LevelLoadRequested`, whose listeners do the loading.
 */
#include "Games/DedozIvozir/Scripts/Rules/Stage.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Log.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Standstill.h"
#include "Games/DedozIvozir/Scripts/SaveState/DedozIvozirSaveState.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <memory>
#include <utility>

namespace Corvalenta::DedozIvozir
{
using namespace Application;

namespace
{
constexpr float PITCH_INCREASE = 0.01f;
constexpr float NormalPitch = 1;
constexpr float FullVolume = 1;
}

Stage::Stage(ISoundsController& sounds, IHapticsController& haptics, IUIController& ui,
             ILoadingScreenController& loadingScreen, ISaveStateController& saveState, const GameId& gameId)
    : _sounds(sounds),
      _haptics(haptics),
      _ui(ui),
      _loadingScreen(loadingScreen),
      _record(saveState.GetCurrentState<DedozIvozirSaveState>(gameId))
{
}

DedozIvozirLevelVisuals& Stage::Level() const
{
    return LevelEngine->GetLevelVisuals();
}

void Stage::UpdateRunTimeValuesToMatchConfigsAndSave()
{
    if (!Config)
    {
        LogError("Tried to update runtime values before config was loaded!");
        return;
    }
    State.LevelAttempts.Set(_record.LevelAttempts);
    State.Level.Set(_record.Level);
    State.CoinInBank.Set(_record.Coins);
    State.KickLevel.Set(_record.KickLevel);
    State.WallDistanceLevel.Set(_record.WallDistanceLevel);
    State.HardWallMultiplier.Set(Config->GetHardWallMultiplier(_record.WallDistanceLevel));
    // The costs are set after the coins because the menu, when it hears of a cost, reads the coins
    // to place its pointer.
    State.CurrentKickLevelCost.Set(Config->GetKickLevelCost(_record.KickLevel));
    State.CurrentWallDistanceLevelCost.Set(Config->GetWallDistanceLevelCost(_record.WallDistanceLevel));
}

void Stage::SetPlayerSizeScore(int target)
{
    // A loss larger than the size ends at 0: a target of -3 is stored as 0, and the visuals get
    // the stored value, not the target.
    State.PlayerSizeScore.Set(std::max(target, 0));
    Character->Visuals().OnPlayerSizeScoreChange(State.PlayerSizeScore.Get(), Config->VisualSizeMultiplier);
}

void Stage::SetColor(PlayColor color)
{
    State.PlayerColor = color;
    Character->Visuals().SetColor(color);
    Level().OnPlayerColorSet(color);
}

float Stage::LevelCompletePercentage() const
{
    return Clamp01(Character->PlayerDistanceFromStart() / Level().LevelLength());
}

void Stage::EndRageMode()
{
    Character->EndRageMode();
    LevelEngine->EndRageMode();
}

void Stage::Play(Asset<AudioClip> SoundsConfig::* sound)
{
    if (Sounds)
    {
        _sounds.Play((*Sounds).*sound);
    }
}

void Stage::PlaySoundWithIncreasingPitch()
{
    if (Sounds)
    {
        // Uses the pitch before raising it, so the first sound has pitch 1 and the second 1.01.
        _sounds.Play(Sounds->BossGroundCollisionSound, _pitch, FullVolume, ISoundsController::Source::FX2);
        _pitch += PITCH_INCREASE;
    }
}

void Stage::PlayLightHapticsFeedback()
{
    _haptics.LightFeedback();
}

Task<> Stage::PlayRepeatHapticsFeedback(int amount, CancellationToken ct)
{
    // An amount of 3 gives three pulses with a wait after each, the last included; 0 or less gives
    // none.
    for (; amount > 0; --amount)
    {
        PlayLightHapticsFeedback();
        co_await Delay(0.05);
    }
}

void Stage::ListenToCharacter()
{
    // Don't play these from the source of the collected figures. It leaves out the second of two simultaneous sounds,
    // so the figure that starts a rage would swallow the rage's sound.
    Character->PlaySoundEvent.Subscribe(
        this, [this](const DedozIvozirCharacterEngine::Sound& sound)
        { _sounds.Play(sound.Clip, NormalPitch, sound.Volume, ISoundsController::Source::FX2); });
    Character->LightHapticsEvent.Subscribe(this, &Stage::PlayLightHapticsFeedback);
}

void Stage::ShowUIAndForget(std::shared_ptr<UIHandle> handle)
{
    // The list takes its copy first, because the move in the next line empties `handle`.
    _activeUiHandles.push_back(handle);
    _ui.ShowUI(std::move(handle), GameToken).Forget();
}

Task<> Stage::WaitForNoUiHandlesActive(CancellationToken ct)
{
    State.CloseAllUIs.SetAndNotify(true);
    // Lowers the flag however this coroutine ends, also by an exception; left up, it would close
    // the next screens as soon as they open.
    const Utils::Scope reopen{[this] { State.CloseAllUIs.Set(false); }};
    while (!_activeUiHandles.empty())
    {
        // Takes the handle out before the wait, as `ShowUIAndForget` may add to the list
        // meanwhile. A screen added that way is waited for too.
        const auto handle = _activeUiHandles.front();
        _activeUiHandles.erase(_activeUiHandles.begin());
        co_await handle->WaitUntilHidden(ct);
    }
}

Task<> Stage::ShowLoadingScreenAndLoadCurrentLevel(CancellationToken ct)
{
    // The player may have opened the list of games while the last screen was closing. The cover does not follow him
    // there.
    co_await Standstill::WaitForEnd();
    co_await _loadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
    // Raised only after the wait for the cover, so that the change of levels happens behind it.
    LevelLoadRequested.Raise();
}
}
