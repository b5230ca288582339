/*
 * Starts a scene's parts in a fixed order and passes calls from outside on to them. Initialize
 * stores the services, finds the parts, loads and sets up the board, then connects the screen, and
 * lets touch and the story begin last. The parts reach each other, the screen and the services
 * through the engine pointer that FindParts gives them.
 */
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"

#include "Engine/Fields/Fields.h"
#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Games/TownMerge/Scripts/Characters/Quests.h"
#include "Games/TownMerge/Scripts/Characters/Worker.h"
#include "Games/TownMerge/Scripts/Intro/TapToBuild.h"
#include "Games/TownMerge/Scripts/Rules/BoardTouch.h"
#include "Games/TownMerge/Scripts/Rules/Crates.h"
#include "Games/TownMerge/Scripts/Rules/Merger.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/SaveState/BoardSaver.h"
#include "Games/TownMerge/Scripts/Scene/Effects.h"
#include "Games/TownMerge/Scripts/UI/GenericCoinUI.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"
#include "Utils/DeveloperKeys.h"

namespace Corvalenta::TownMerge
{
Board& EnginePart::GetBoard() const
{
    return _engine->GetBoard();
}

TownMergeGameUIRoot& EnginePart::GetUI() const
{
    return _engine->GetUI();
}

const TownMergeServices& EnginePart::Services() const
{
    return _engine->Services();
}

void EnginePart::Play(Effect effect, Vector3 position, float pitch) const
{
    _engine->GetEffects().Play(effect, position, pitch);
}

COMPONENT(TownMergeEngine, Component, TutorialStep)

void TownMergeEngine::SetGameUIRoot(TownMergeGameUIRoot& root)
{
    _gameUIRoot = root;
}

void TownMergeEngine::Initialize(const TownMergeServices& services, bool firstTimeOpen)
{
    // From here on IsInitialized is true, although the parts are found only in the next step.
    _services.emplace(services);
    FindParts();
    if (_tapToBuild)
    {
        _tapToBuild->CreateBuildingMaterialsToSlots();
    }
    _board->CollectAuthoredBlocks();
    _saver->LoadSaveData();
    _crates->FindSlotCoordinates();
    _board->SetUpBlocks();
    // Goes over a copy of the list, so that the loop stays valid if the board's own list changes
    // meanwhile.
    for (const Ref<TownMergeBlock>& block : std::vector{_board->Blocks()})
    {
        if (block->IsShown())
        {
            _progress->CheckIfNewDiscovery(*block, /*showAsNew=*/false);
        }
    }
    if (!firstTimeOpen && _worker)
    {
        _worker->CreateHelperVisuals();
    }
    _gameUIRoot->Initialize(*this);
    // Subscribed after the screen's start, so that the coin count it begins with does not ask for
    // a save here.
    _gameUIRoot->Coins().OnCoinCountChanged.Subscribe(this, [this](int) { _saver->SaveSoon(); });
    // Gives the level that is due if the experience that was still flying at the end of the last visit has filled the
    // bar.
    _progress->AddXP(0);
    // Fingers count only from here, when the blocks are set up and any level that was due has been
    // started.
    _touch->Listen();
    _script->CheckTutorialStep();
}

void TownMergeEngine::FindParts()
{
    for (EnginePart* const part : GetNode().GetAll<EnginePart>())
    {
        // Must come before any part is used, because the accessors of EnginePart dereference this
        // pointer.
        part->_engine = this;
    }
    _board = Get<Board>();
    _saver = Get<BoardSaver>();
    _touch = Get<BoardTouch>();
    _crates = Get<Crates>();
    _effects = Get<Effects>();
    _merger = Get<Merger>();
    _progress = Get<Progress>();
    _quests = Get<Quests>();
    _script = Get<SceneScript>();
    _tapToBuild = Get<TapToBuild>();
    _worker = Get<Worker>();
}

void TownMergeEngine::OnUpdate()
{
    if (!IsInitialized())
    {
        return;
    }
    if (Utils::DeveloperPressed(Key::L))
    {
        SkipLevel();
    }
    if (Utils::DeveloperHolds(Key::K) && _worker)
    {
        _worker->StartLoop(); // one more in each frame; without paid time, each ends at once
    }
}

void TownMergeEngine::SkipLevel()
{
    _progress->LevelUp(0).Forget();
    for (const Ref<TownMergeBlock>& block : std::vector{_board->Blocks()})
    {
        // A block's level must be passed, not just reached: at player level 4, a block with
        // UnlockLevel 3 rises and one with 4 stays sunken.
        if (block && block->Ground && block->Sunken && block->UnlockLevel < _progress->PlayerLevel())
        {
            _progress->RaiseBlock(*block);
        }
    }
}

void TownMergeEngine::CreateContainer(bool premiumContainer)
{
    // Before Initialize there is no _crates to call, so an early order is dropped.
    if (IsInitialized())
    {
        _crates->CreateContainer(premiumContainer);
    }
}

void TownMergeEngine::AddWorkerTime()
{
    if (_worker)
    {
        _worker->AddWorkerTime();
    }
}

void TownMergeEngine::SaveForLeaving()
{
    // Both are needed: the saver is null until Initialize, and without the screen GetCoinCount
    // would give 0, which must not replace the real number of coins.
    if (_saver && _gameUIRoot)
    {
        _saver->SaveData();
    }
}

int TownMergeEngine::GetCoinCount() const
{
    return _gameUIRoot ? _gameUIRoot->Coins().CoinCount() : 0;
}
}
