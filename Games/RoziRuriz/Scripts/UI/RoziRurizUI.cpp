/*
 * Shows the menu, the match display and the results, and passes the player's choices on to the
 * engine. Buttons call the engine directly, while the match answers with queries that switch, fill
 * or animate parts of the screen. `SetupScoreBoard` must come before `AddCharacterToScoreBoard`,
 * since it creates the rows that the latter fills. The rows stay hidden until `ShowGameOverUI`
 * reveals them one after another, and `SwitchToGameplayUI` clears the results away.
 */
#include "Games/RoziRuriz/Scripts/UI/RoziRurizUI.h"

#include "Engine/Core/Log.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/UISystem.h"
#include "Engine/UI/UITweens.h"
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizCharacter.h"
#include "Games/RoziRuriz/Scripts/Level/RoziRurizLevels.h"
#include "Games/RoziRuriz/Scripts/RoziRurizConstants.h"

#include <fmt/format.h>
#include <utility>

namespace Corvalenta::RoziRuriz
{
namespace
{
// Distance from the character's node up to the point that the tag follows.
constexpr float NameTagHeight = 1.6f;
constexpr double KillNoticeSeconds = 1.5;
constexpr double HitNoticeSeconds = 1;

std::string PrizeText(int stars)
{
    // 0 stars give an empty text, 1 gives the singular, and 3 give "+3 stars for your pass".
    return stars == 0 ? "" : stars == 1 ? "+1 star for your pass" : fmt::format("+{} stars for your pass", stars);
}
}

COMPONENT(RoziRurizUIRoot, UIRoot, _opponentCountText, _startButton, _resultsContinueButton, _pauseButton, _quitButton,
          _pauseMenu, _boostAIconSource, _menuUI, _gameplayUI, _boostButtonA, _boostCountdown, _gameWonUI, _gameLostUI,
          _outcome, _prize, _arenaNumber, _arenaName, _arenaPromise, _nextArena, _nameTag, _nameTagParent, _hitNotice,
          _killNotice, _hint, _notifierParent, _rivalPointer, _scoreBoardUI, _row, _entriesContainer, _fadedBG,
          _soundGenerator, _wonSound, _lostSound, _boostSound)

void RoziRurizUIRoot::Init()
{
    _startButton->Clicked.Subscribe(this, &RoziRurizUIRoot::OnStartButtonPressed);
    _resultsContinueButton->Clicked.Subscribe(this, [this] { Handle().Engine->ContinueFromResultScreen(); });
    _boostButtonA->Clicked.Subscribe(this, [this] { Handle().Engine->BoostAPressed(); });
    _pauseButton->Clicked.Subscribe(this, &RoziRurizUIRoot::OnPauseButtonPressed);
    _quitButton->Clicked.Subscribe(this, [this] { Handle().Engine->QuitMatch(); });
    GetInput().FingerBegan.Subscribe(this, &RoziRurizUIRoot::OnFingerBegan);
    _rivalPointer->Setup(*Handle().Engine);
    AnnounceNextArena();
    _menuUI->GetNode().SetActive(true);
    _gameplayUI->SetActive(false);
    _scoreBoardUI->SetActive(false);
}

Task<> RoziRurizUIRoot::Idle(CancellationToken ct)
{
    // The registration lasts as long as this variable. The endless wait below keeps it alive until
    // the task is cancelled; without a name it would end at once.
    const Utils::Scope source =
        Handle().TweenedIconsController.RegisterSource(RoziRurizConstants::BOOSTSOURCE_KEY_A, *_boostAIconSource);
    co_await Forever();
}

void RoziRurizUIRoot::OnStartButtonPressed()
{
    _menuUI->GetNode().SetActive(false);
    Handle().Engine->StartGame();
}

void RoziRurizUIRoot::AnnounceNextArena()
{
    const NextArena next = Handle().Engine->GetNextArena();
    // The first round has no number: round 1 gives "Winter Tour: match 3 of 5", and round 2 gives
    // "Winter Tour 2: match 3 of 5".
    const std::string tour = next.Round > 1 ? fmt::format("Winter Tour {}", next.Round) : "Winter Tour";
    _arenaNumber->Set(fmt::format("{}: match {} of {}", tour, next.Number, next.Count));
    _arenaName->Set(next.Layout.Name);
    _arenaPromise->Set(next.Layout.Promise);
    // Match numbers start at 1, so 1 means that a tour has just been completed or none has begun.
    _nextArena->Set((next.Number == 1 ? "A new tour begins at " : "The tour moves on to ") + next.Layout.Name);
}

void RoziRurizUIRoot::OnPauseButtonPressed()
{
    if (_pauseMenu->IsSelfActive())
    {
        // The menu stays active until it has shrunk, because an inactive node would vanish at
        // once.
        _pauseMenuScale = ScaleTo(*_pauseMenu, 0, 0.3).OnDone([this] { _pauseMenu->SetActive(false); });
        return;
    }
    _pauseMenu->SetActive(true);
    _pauseMenuScale = ScaleTo(*_pauseMenu, 1, 0.3).From(0);
}

// Whoever plays on does not want to quit.
void RoziRurizUIRoot::OnFingerBegan(const Finger& finger)
{
    const UIElement* const touched = UISystem::Current().HitTest(finger.Position);
    // A touch on the gameplay display is left to the buttons there, and a touch that hits no
    // element changes nothing.
    if (_pauseMenu->IsSelfActive() && touched && !touched->GetNode().IsBelow(*_gameplayUI))
    {
        OnPauseButtonPressed();
    }
}

void RoziRurizUIRoot::HandleQuery(const UpdateOpponentCount& query)
{
    _opponentCountText->Set(query.Count);
}

void RoziRurizUIRoot::HandleQuery(const SwitchToGameplayUI& query)
{
    // Closed without its animation, because the display around it changes at the same moment.
    _pauseMenu->SetActive(false);
    if (_fadedBG->GetNode().IsSelfActive())
    {
        _backgroundFade = FadeTo(*_fadedBG, 0, 1).OnDone([this] { _fadedBG->GetNode().SetActive(false); });
    }
    // Must be tested before the menu is activated below. A menu that is already visible does not
    // fade in again.
    if (!query.IsGameplayUI && !_menuUI->GetNode().IsSelfActive())
    {
        FadeTo(*_menuUI, 1, 1.5).From(0).Eased(Ease::InQuad);
    }
    _menuUI->GetNode().SetActive(!query.IsGameplayUI);
    _gameplayUI->SetActive(query.IsGameplayUI);
    _notifierParent->SetActive(query.IsGameplayUI);
    if (!query.IsGameplayUI)
    {
        // Time left from a boost must not carry over into the next match.
        _boostCountdown->Stop();
    }
    // Both banners go, whichever was shown, so that the next result starts from a clear screen.
    _gameWonUI->SetActive(false);
    _gameLostUI->SetActive(false);
    _scoreBoardUI->SetActive(false);
}

void RoziRurizUIRoot::HandleQuery(const AddABoostTime&)
{
    _boostCountdown->AddTime(RoziRurizConstants::BoostSeconds);
    _soundGenerator->Play(_boostSound);
}

// Takes the query by value, because the texts must survive the waits in this coroutine. The task
// ends when the continue button has grown to full size. With 10 rows, the button appears after
// about 0.3 + 10 * 0.05 = 0.8 seconds and is full after 1.3.
Task<> RoziRurizUIRoot::HandleQuery(ShowGameOverUI query, CancellationToken ct)
{
    _notifierParent->SetActive(false);
    _fadedBG->GetNode().SetActive(true);
    // Hardly dark at first, so that the splash that ended the match can be seen.
    _backgroundFade = FadeTo(*_fadedBG, 1, 1).From(0).Eased(Ease::InQuint);
    Node& banner = query.WonGame ? *_gameWonUI : *_gameLostUI;
    Node& continueButton = _resultsContinueButton->GetNode();
    banner.SetActive(true);
    // Both banners need a node named "Title" that has a text.
    banner.FindBelow("Title")->Get<Text>()->Set(query.Title);
    _outcome->Set(query.Outcome);
    // The match is over, so the engine now names the arena that follows.
    AnnounceNextArena();
    _gameplayUI->SetActive(false);
    _scoreBoardUI->SetActive(true);
    // Kept away until the rows have appeared, so that the player cannot continue in the middle of
    // it.
    continueButton.SetActive(false);
    ScaleTo(banner, 1, 0.5).From(0);
    co_await Delay(0.3);

    // Delayed, so that the splash that ended the match can be heard first.
    _soundGenerator->Play(query.WonGame ? _wonSound : _lostSound);
    // Goes through a copy, because the loop waits at each row. A `SetupScoreBoard` that arrives
    // meanwhile replaces the vector and would invalidate the iterators.
    for (const auto& row : std::vector(_scoreBoardEntries))
    {
        row->GetNode().SetActive(true);
        row->PlayAppearAnimation();
        co_await Delay(0.05);
    }
    continueButton.SetActive(true);
    co_await ScaleTo(continueButton, 1, 0.5).From(0);
}

void RoziRurizUIRoot::HandleQuery(const AddNameTag& query)
{
    WorldAnchor& tag = _nameTag.Instantiate(*_nameTagParent);
    tag.GetNode().GetBelow<Text>(Search::All)->Set(query.Character.Name());
    tag.Follow(query.Character.GetNode(), Axis::Up * NameTagHeight);
}

void RoziRurizUIRoot::HandleQuery(const AddNotifier& query)
{
    // The two kinds have separate slots, so a hit that follows at once does not remove the news of
    // a defeat.
    query.KillMessage ? ShowNotice(_killNotice, _lastKillNotice, query.Text, KillNoticeSeconds)
                      : ShowNotice(_hitNotice, _lastHitNotice, query.Text, HitNoticeSeconds);
}

void RoziRurizUIRoot::HandleQuery(const AddHint& query)
{
    ShowNotice(_hint, _lastHint, query.Text, query.Seconds);
}

// `seconds` includes the closing animation: with 1.5, the notice stands for 1.3 seconds, shrinks
// for 0.2 and is then destroyed.
void RoziRurizUIRoot::ShowNotice(const Template<Node>& look, Ref<Node>& last, const std::string& text, double seconds)
{
    // Null if there was no notice yet, or if the last one has already destroyed itself.
    if (last)
    {
        Destroy(*last);
    }
    Node& notice = look.Instantiate(*_notifierParent);
    last = notice;
    notice.GetBelow<Text>(Search::All)->Set(text);
    // Started here and not by a component of the message. A message that arrives while the scoreboard is open is
    // hidden, and its components would never start.
    ScaleTo(notice, 0, 0.2).Delayed(seconds - 0.2).OnDone([&notice] { Destroy(notice); });
}

void RoziRurizUIRoot::HandleQuery(const SetupScoreBoard& query)
{
    // The member is emptied first, so that it never refers to destroyed rows. An amount of 0
    // leaves the board empty.
    for (const auto& row : std::exchange(_scoreBoardEntries, {}))
    {
        Destroy(row->GetNode());
    }
    for (int ranking = 1; ranking <= query.PlayerAmount; ++ranking)
    {
        auto& row = _row.Instantiate(*_entriesContainer);
        row.InitalSetup(ranking);
        // Filled during the match but shown only with the results.
        row.GetNode().SetActive(false);
        _scoreBoardEntries.emplace_back(row);
    }
}

void RoziRurizUIRoot::HandleQuery(const AddCharacterToScoreBoard& query)
{
    const RoziRurizCharacter& fighter = query.Character;
    // `std::cmp_greater` compares the signed rank with the unsigned size by value. With 8 rows,
    // ranks 1 to 8 pass, while 0 and 9 are logged and dropped.
    if (fighter.Ranking < 1 || std::cmp_greater(fighter.Ranking, _scoreBoardEntries.size()))
    {
        LogWarning("Invalid ranking: {}", fighter.Ranking);
        return;
    }
    auto& row = *_scoreBoardEntries[static_cast<std::size_t>(fighter.Ranking - 1)];
    // The player gets the flag of the platform's region. An NPC has no country, so its row picks a
    // random flag.
    row.Setup(fighter, fighter.IsNPC() ? std::nullopt : std::optional(Engine::Current().GetPlatform().RegionCode()),
              query.Icon);
    row.PlayUpdateAnimation();
    if (!fighter.IsNPC())
    {
        // Set whenever the player's row is filled, so the text keeps up with a star that comes
        // late.
        _prize->Set(PrizeText(fighter.Stars()));
    }
}
}
