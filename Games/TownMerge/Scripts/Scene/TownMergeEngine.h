#pragma once

#include "Games/TownMerge/Scripts/Scene/EnginePart.h"
#include "Games/TownMerge/Scripts/Scene/ITownMergeEngine.h"

namespace Corvalenta::TownMerge
{
class BoardSaver;
class BoardTouch;
class Crates;
class Effects;
class Merger;
class Progress;
class Quests;
class TapToBuild;
class Worker;

// The root component of the intro scene and the main scene. The rules live in its parts, the other components on its
// node; the engine starts them in their order and lets them find each other.
class TownMergeEngine final : public Component, public ITownMergeEngine
{
public:
    // The tutorial is over once `TutorialStep` has reached this number.
    static constexpr int TutorialEnd = 2;

    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    void SetGameUIRoot(TownMergeGameUIRoot& root) override;
    void Initialize(const TownMergeServices& services, bool firstTimeOpen) override;
    void CreateContainer(bool premiumContainer) override;
    void AddWorkerTime() override;
    void SaveForLeaving() override;

    bool IsInitialized() const { return _services.has_value(); }
    const TownMergeServices& Services() const { return *_services; }
    TownMergeGameUIRoot& GetUI() const { return *_gameUIRoot; }
    Board& GetBoard() const { return *_board; }
    BoardSaver& GetSaver() const { return *_saver; }
    BoardTouch& GetTouch() const { return *_touch; }
    Crates& GetCrates() const { return *_crates; }
    Effects& GetEffects() const { return *_effects; }
    Merger& GetMerger() const { return *_merger; }
    Progress& GetProgress() const { return *_progress; }
    Quests& GetQuests() const { return *_quests; }
    SceneScript& GetScript() const { return *_script; }
    // `GetTapToBuild` is null in the main scene, and `GetWorker` is null in the intro.
    TapToBuild* GetTapToBuild() const { return _tapToBuild.Get(); }
    Worker* GetWorker() const { return _worker.Get(); }

    void BlockMerged() { ItemMerged.Raise(); }
    int GetCoinCount() const;
    bool IsInTutorial() const { return TutorialStep < TutorialEnd; }

    int TutorialStep = 0;

private:
    void FindParts();
    void SkipLevel();

    std::optional<TownMergeServices> _services;
    Ref<TownMergeGameUIRoot> _gameUIRoot;
    Ref<Board> _board;
    Ref<BoardSaver> _saver;
    Ref<BoardTouch> _touch;
    Ref<Crates> _crates;
    Ref<Effects> _effects;
    Ref<Merger> _merger;
    Ref<Progress> _progress;
    Ref<Quests> _quests;
    Ref<SceneScript> _script;
    Ref<TapToBuild> _tapToBuild;
    Ref<Worker> _worker;
};
}
