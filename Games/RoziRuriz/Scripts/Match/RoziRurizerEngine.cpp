/*
 * Runs one match after another. StartGame builds the level and lists the fighters. Each defeat
 * comes in through RemoveCharacter, which ranks the fighter and calls GameOver when the player is
 * out or no opponent is left. GameOver books the attempt and the rewards before the result
 * appears, and ContinueFromResultScreen destroys the level and goes back to the menu. Whether a
 * level exists, together with _matchOver and _gameOver, tells these phases apart. The saved
 * attempt chooses the next arena, so whatever concerns the match just played must not ask for that
 * arena once the match is booked.
 */
#include "Games/RoziRuriz/Scripts/Match/RoziRurizerEngine.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RoziRuriz/Scripts/RoziRurizConstants.h"
#include "Games/RoziRuriz/Scripts/RoziRurizSaveState.h"
#include "Games/RoziRuriz/Scripts/UI/MatchQueries.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/DeveloperKeys.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::RoziRuriz
{
using namespace Application;
using namespace RoziRurizConstants;

namespace
{
// Must be higher than the 0 that the other camera gets.
constexpr int ShownCameraPriority = 10;
constexpr float ThreatWidth = 1.5f; // how far beside the player a ball may pass that still counts as a threat
constexpr double CheerDelay = 1;    // until the camera is back at the menu
constexpr double CheerSeconds = 3;
constexpr double SplashSeconds = 1.3; // before the result covers the splash of the last rival
}

COMPONENT(RoziRurizerEngine, Component, _levels, _level, _ball, _playerCharacterVisuals, _starsTweenedIconsSource,
          _menuCamera, _playCamera, _playerCharacter, _playerCharacterMenuSlot, _water, _sky, _enemyAvatarIds,
          _enemyHatIds, _startSound, _cheerSound)

void RoziRurizerEngine::Setup(const MatchServices& services)
{
    // Built in place, because a struct with references cannot be assigned.
    _services.emplace(services);
    const auto steer = [this](Vector2 direction) { _joystickDirection = direction; };
    services.Joystick.Pressed().Subscribe(this, steer);
    services.Joystick.DirectionChanged().Subscribe(this, steer);
    services.Joystick.Released().Subscribe(this, [this] { _joystickDirection = Vector2(0); });
    services.Joystick.SetJoystickEnabled(false);
    // The returned handle is not needed, because the character ends with the scene.
    services.Visuals.AddVisualsAndUpdateAppearance(*_playerCharacterVisuals, DestructionToken()).Forget();
    _starSourceRegistration = services.TweenedIcons.RegisterSource(STARSOURCE_KEY, *_starsTweenedIconsSource);
    _water->SetActive(true);
    // Needs the services stored above, since the saved attempt decides which setting is next.
    ShowNextSetting();
    ShowField(false);
}

void RoziRurizerEngine::OnUpdate()
{
    if (_services && Utils::DeveloperPressed(Key::N))
    {
        BoostAPressed();
    }
}

void RoziRurizerEngine::StartGame()
{
    // A level exists from here until the player leaves the result, so a second press of the button
    // cannot build another one on top.
    if (_currentLevel)
    {
        return;
    }
    _matchOver = false;
    _gameOver = false;
    // Made anew for each match, so that the hints start afresh. The attempt is 0 only until the
    // first match has been booked.
    _news.emplace(_services->UI, GetClock(), GetGameSaveState(_services->SaveState).Attempt == 0);
    // The level must stand before the fighters are set up, because they are searched for below its
    // node.
    PlaceLevel();
    SetUpFighters();
    _services->Joystick.SetJoystickEnabled(true);
    _focusMode.Set(true);
    _playerCharacter->ResetAnimation(); // may still cheer about the last win
    const Vector3 spawnPoint = _currentLevel->GetRandomSpawnPoint();
    // The negated spawn point is the direction to the origin, so the player starts with his face
    // towards it.
    _playerCharacter->Place({spawnPoint, LookRotation(-spawnPoint)});
    _playCamera->Snap();
    ShowField(true);
    PlaySound(_startSound);
    _services->UI.SendQuery(SwitchToGameplayUI{.IsGameplayUI = true});
    UpdateUI();
    // The opponents are counted without the player, hence one more.
    _services->UI.SendQuery(SetupScoreBoard{_opponentCount + 1});
    if (_currentLevel->HasLava())
    {
        _news->ExplainLava();
    }
}

NextArena RoziRurizerEngine::GetNextArena() const
{
    const auto attempt = static_cast<std::size_t>(GetGameSaveState(_services->SaveState).Attempt);
    const std::size_t count = _levels->Levels.size();
    // The levels repeat: with 5 of them, attempt 7 gives index 2, which is number 3, and 7 / 5 + 1
    // makes it round 2. An empty list would divide by zero, which RoziRurizLevels::Check rules
    // out.
    const std::size_t index = attempt % count;
    return {_levels->Levels[index], static_cast<int>(index) + 1, static_cast<int>(count),
            static_cast<int>(attempt / count) + 1};
}

std::vector<const RoziRurizCharacter*> RoziRurizerEngine::RivalsByDistance() const
{
    std::vector<const RoziRurizCharacter*> rivals;
    for (const auto& fighter : _remainingCharacters)
    {
        if (fighter->IsNPC())
        {
            rivals.push_back(fighter.Get());
        }
    }
    std::ranges::sort(rivals, {}, [place = _playerCharacter->GetNode().Position()](const RoziRurizCharacter* rival)
                      { return glm::distance(rival->GetNode().Position(), place); });
    return rivals;
}

const RoziRurizCharacter* RoziRurizerEngine::LastRival() const
{
    const auto rivals = RivalsByDistance();
    // With three rivals left this is null, and with two or one it is the nearest.
    return rivals.empty() || rivals.size() > MostLastRivals ? nullptr : rivals.front();
}

const RoziRurizerBall* RoziRurizerEngine::ThreateningBall() const
{
    if (!_currentLevel || _matchOver)
    {
        return nullptr;
    }
    const Vector3 place = _playerCharacter->GetNode().Position();
    for (const Node* thing : _currentLevel->GetNode().Children())
    {
        const auto* ball = thing->Get<RoziRurizerBall>();
        if (!ball || ball->Owner() == _playerCharacter.Get())
        {
            continue;
        }
        // Without the height, only the distance across the field counts.
        const Vector3 way = WithY(place - thing->Position(), 0);
        // Splits the way to the player into a part along the ball's direction and a rest beside
        // it. If the ball faces along z and the player is at (1, 0, 4) from it, 4 lies ahead and 1
        // beside, which is under 1.5 and thus a threat. A negative part means that the player is
        // behind the ball. The first ball that fits is returned, not the nearest.
        const float ahead = glm::dot(way, thing->Forward());
        if (ahead > 0 && glm::length(way - thing->Forward() * ahead) < ThreatWidth)
        {
            return ball;
        }
    }
    return nullptr;
}

void RoziRurizerEngine::ShowNextSetting()
{
    // Read before the old setting is destroyed, because the new one fades in from this look.
    const Surroundings before = (_setting ? *_setting->Get<Environment>() : *_sky).GetSurroundings();
    if (_setting)
    {
        Destroy(_setting->GetNode());
    }
    if (const auto& setting = GetNextArena().Layout.Setting)
    {
        _setting = setting.Instantiate(GetNode());
        _setting->FadeInFrom(before);
    }
}

void RoziRurizerEngine::PlaceLevel()
{
    _currentLevel = _level.Instantiate();
    const NextArena arena = GetNextArena();
    _currentLevel->Build(arena.Layout, _levels->RivalIn(arena.Layout, arena.Round));
    _currentLevel->StartLevel();
}

void RoziRurizerEngine::SetUpFighters()
{
    std::vector<std::string> names = _levels->OpponentNames;
    // Shuffles a copy and hands it out in order, so that no entry is used twice in a match.
    GetRandom().Shuffle(names);
    // Must be empty before the loop, which uses the size of this list as the index of the next
    // name.
    _remainingCharacters.clear();
    for (RoziRurizCharacter* opponent : _currentLevel->GetNode().GetAllBelow<RoziRurizCharacter>(Search::Active))
    {
        opponent->Setup(names[_remainingCharacters.size()], *this);
        _remainingCharacters.emplace_back(opponent);
        _services->UI.SendQuery(AddNameTag{*opponent});
    }
    // Taken before the player joins the list, so that zero means that all opponents are out.
    _opponentCount = static_cast<int>(_remainingCharacters.size());
    _remainingCharacters.push_back(_playerCharacter);
    _playerCharacter->Setup("You", *this);
}

void RoziRurizerEngine::ShowField(bool isShown)
{
    _menuCamera->SetPriority(isShown ? 0 : ShownCameraPriority);
    _playCamera->SetPriority(isShown ? ShownCameraPriority : 0);
}

void RoziRurizerEngine::UpdateUI() const
{
    _services->UI.SendQuery(UpdateOpponentCount{_opponentCount});
}

void RoziRurizerEngine::RemoveCharacter(RoziRurizCharacter& defeated, RoziRurizCharacter* killer)
{
    // Must come before the removal, because the rank is the number of fighters left, including
    // this one: of six, the first to go gets 6 and the fifth gets 2.
    defeated.Ranking = static_cast<int>(_remainingCharacters.size());
    std::erase(_remainingCharacters, Ref<RoziRurizCharacter>(defeated));
    if (killer)
    {
        ++killer->Kills;
    }
    if (defeated.IsNPC())
    {
        --_opponentCount;
        UpdateUI();
    }
    else
    {
        GameOver(/*wonGame=*/false);
    }
    if (_opponentCount == 0)
    {
        GameOver(/*wonGame=*/true);
    }

    // AddToScoreBoard looks up the icon by this id, so it must be current before the player's
    // entry is added.
    _playerCharacter->Avatar = _services->Avatars.CurrentAvatar().Get();
    if (killer == _playerCharacter.Get())
    {
        RewardDefeat(defeated);
        if (_playerCharacter->IsOut())
        {
            // The player's last ball can defeat a rival after his own fall. His result, which is shown by then, must
            // count that star too.
            AddToScoreBoard(*_playerCharacter);
        }
    }
    else if (defeated.IsNPC() && !_matchOver)
    {
        _news->Report(defeated.Name() + " is out");
    }
    AddToScoreBoard(defeated);
    // The last one left is not removed by a defeat, so he gets his rank and his entry here.
    if (_remainingCharacters.size() == 1)
    {
        _remainingCharacters.front()->Ranking = 1;
        AddToScoreBoard(*_remainingCharacters.front());
    }
}

void RoziRurizerEngine::RewardDefeat(const RoziRurizCharacter& defeated)
{
    GiveStars(1, "bf_opponent_defeat");
    _services->UI.SendQuery(AddNotifier{.Text = "You defeated " + defeated.Name(), .KillMessage = true});
    _services->Missions.AdvanceMission(OPPONENT_DEFEATED_MISSION_ID, MissionProgress{1}, SaveNow);
}

void RoziRurizerEngine::AddToScoreBoard(RoziRurizCharacter& character) const
{
    _services->UI.SendQuery(AddCharacterToScoreBoard{character, GetIconById(character.Avatar)});
}

void RoziRurizerEngine::ShowHitMessage(const RoziRurizCharacter& character) const
{
    _services->UI.SendQuery(AddNotifier{.Text = "You hit " + character.Name(), .KillMessage = false});
}

void RoziRurizerEngine::GameOver(bool wonGame)
{
    // The first decision stands. The rivals fight on after the player has lost, and if the last of
    // them falls too, RemoveCharacter calls this again with a win.
    if (std::exchange(_matchOver, true))
    {
        return;
    }
    using namespace AnalyticsParameters;
    // Sent before BookMatch, which moves on to the next attempt, so that the event has the number
    // of the match just played.
    _services->Analytics.SendEvent(
        {"bf_level_ended",
         {Dimensions::Result(wonGame ? "won" : "lost"), Dimensions::Source(_currentLevel->GetNode().Name()),
          Metrics::Attempt(GetGameSaveState(_services->SaveState).Attempt)}});
    BookMatch(wonGame);
    if (wonGame)
    {
        _playerCharacter->Cheer();
    }
    GameOverSequence(wonGame).Forget();
}

Task<> RoziRurizerEngine::GameOverSequence(bool wonGame)
{
    // Switched off before the delay, so that the player cannot steer while the splash is still
    // shown.
    _services->Joystick.SetJoystickEnabled(false);
    if (wonGame)
    {
        co_await Delay(SplashSeconds);
    }
    co_await _services->UI.SendQuery(
        TellResult(*_playerCharacter, wonGame, _currentLevel->GetNode().Name(), IsFinale()), DestructionToken());
}

// Saves the rewards before the scoreboard shows them, because the player may leave the game then.
void RoziRurizerEngine::BookMatch(bool isWon)
{
    _services->SaveState.ModifyState(IncreaseRoziRurizLevelCommand{});
    if (isWon)
    {
        _services->Missions.AdvanceMission(MATCH_WON_MISSION_ID, MissionProgress{1}, SaveNow);
    }
    if (isWon || _playerCharacter->LastFall() != Fall::GaveUp)
    {
        // On a win, RemoveCharacter sets the player's ranking only after GameOver has returned, so
        // the 1 is given here directly. After a loss the ranking is already set, and a second
        // place brings 3 stars.
        GiveStars(GetStarAmounBasedOnRanking(isWon ? 1 : _playerCharacter->Ranking), "bf_match_complete");
    }
}

bool RoziRurizerEngine::IsFinale() const
{
    // Goes by the level that stands and not by GetNextArena, which is already one arena further
    // when the result is told.
    return _currentLevel->GetNode().Name() == _levels->Levels.back().Name;
}

void RoziRurizerEngine::BoostAPressed()
{
    // The button can still be pressed for a moment after a win.
    if (!_matchOver)
    {
        UseBoostToken().Forget();
    }
}

void RoziRurizerEngine::ContinueFromResultScreen()
{
    // The order matters: while the match is still running, the exchange is not reached, so a call
    // that comes too early does not use up the one that counts.
    if (!_matchOver || std::exchange(_gameOver, true))
    {
        return;
    }
    ShowField(false);
    _playerCharacter->Place(_playerCharacterMenuSlot->WorldPose());
    _services->UI.SendQuery(SwitchToGameplayUI{.IsGameplayUI = false});
    _focusMode.Set(false);
    // The opponents in this list belong to the level that is destroyed next.
    _remainingCharacters.clear();
    Destroy(_currentLevel->GetNode());
    ShowNextSetting();
    // Read before the reset, so that it does not matter what the reset clears.
    const bool isWon = _playerCharacter->Ranking == 1;
    _playerCharacter->ResetCharacter();
    if (isWon)
    {
        CheerInMenu().Forget();
    }
}

Task<> RoziRurizerEngine::CheerInMenu()
{
    co_await Delay(CheerDelay);
    // The next match may have started during the delay. Then a level exists, and the cheer is left
    // out.
    if (!_currentLevel)
    {
        PlaySound(_cheerSound);
        _playerCharacterVisuals->CheerAnimation();
    }
    co_await Delay(CheerSeconds);
    // Checked again after the second wait, or the reset could disturb the player's animation in a
    // running match.
    if (!_currentLevel)
    {
        _playerCharacter->ResetAnimation();
    }
}

void RoziRurizerEngine::QuitMatch()
{
    if (_currentLevel && !_matchOver)
    {
        _playerCharacter->GiveUp();
    }
}

int RoziRurizerEngine::GetStarAmounBasedOnRanking(int ranking)
{
    switch (ranking)
    {
    case 1:
        return 5;
    case 2:
        return 3;
    case 3:
        return 2;
    default:
        return 1;
    }
}

void RoziRurizerEngine::GiveStars(int amount, const char* source)
{
    // The stars are gained under the key that Setup registered for this source, so it is moved to
    // the player first.
    _starsTweenedIconsSource->GetNode().SetPosition(_playerCharacter->GetNode().Position());
    _services->Meta.GainStarPassPoints(amount, source, &STARSOURCE_KEY, DestructionToken()).Forget();
}

Task<> RoziRurizerEngine::UseBoostToken()
{
    // The boost is given only after the token has been spent. If that fails, nothing changes.
    if (co_await _services->Meta.TrySpendBoostTokens(1, {}, "bf_boost_a", /*isForcedUsage=*/false, &BOOSTSOURCE_KEY_A,
                                                     DestructionToken()))
    {
        _playerCharacter->AddBoostTime();
        _services->UI.SendQuery(AddABoostTime{});
    }
}

Task<> RoziRurizerEngine::AddRandomAvatarVisuals(ICharacterVisuals& visuals, RoziRurizCharacter& character,
                                                 CancellationToken ct)
{
    std::vector<AvatarId> avatarIds;
    for (const auto& avatar : _enemyAvatarIds)
    {
        avatarIds.push_back(avatar->Id());
    }
    std::vector<AvatarExtensionId> hatIds;
    for (const auto& hat : _enemyHatIds)
    {
        hatIds.push_back(hat->Id());
    }
    // Chosen here and not by the controller, so that the scoreboard can show the same avatar.
    const std::vector<AvatarId> unused = WithoutThoseInTheMatch(avatarIds);
    // Set before the first wait, so that a character who chooses in the meantime finds this avatar
    // taken.
    character.Avatar = GetRandom().Pick(unused);
    co_await _services->Visuals.AddRandomAvatarVisualsAndUpdateAppearance(std::vector{character.Avatar}, hatIds,
                                                                          visuals, ct);

    // Icons stay loaded as long as the scene exists, so they are loaded only if one is missing.
    avatarIds.push_back(_services->Avatars.CurrentAvatar().Get());
    // The player's icon stands for the whole list. All icons are loaded in one call, so they are
    // loaded again only when he has an avatar that is not among them.
    if (!GetIconById(avatarIds.back()))
    {
        _characterSprites = co_await _services->Avatars.GetIconsForAvatarsWithDisposalTarget(avatarIds, GetNode(), ct);
    }
}

std::vector<AvatarId> RoziRurizerEngine::WithoutThoseInTheMatch(const std::vector<AvatarId>& avatarIds) const
{
    std::vector<AvatarId> unused = avatarIds;
    // The player's own avatar is left out too, so that no rival looks like him while there is
    // another choice.
    std::erase(unused, _services->Avatars.CurrentAvatar().Get());
    for (const auto& fighter : _remainingCharacters)
    {
        std::erase(unused, fighter->Avatar);
    }
    // The caller picks one entry, so the result must not be empty as long as there are avatars at
    // all. With 3 avatars and 5 opponents, some appear twice.
    return unused.empty() ? avatarIds : unused;
}

Template<Node> RoziRurizerEngine::GetIconById(const AvatarId& id) const
{
    const auto found = std::ranges::find(_characterSprites, id, &AvatarIcon::Id);
    return found == _characterSprites.end() ? Template<Node>{} : found->Icon;
}

void RoziRurizerEngine::PlaySound(const Asset<AudioClip>& clip, float pitch, float volume) const
{
    // Quiet sounds are frequent. They use another source, because on the same one a loud sound right after them would
    // be left out.
    _services->Sounds.Play(clip, pitch, volume,
                           volume < 1 ? ISoundsController::Source::FX2 : ISoundsController::Source::FX1);
}
}
