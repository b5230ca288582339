#include "Games/DivirazuDadevod/Scripts/Run/KillFeedback.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UITweens.h"
#include "Engine/UI/WorldToUI.h"

#include <fmt/format.h>
#include <utility>

namespace Corvalenta::DivirazuDadevod
{
namespace
{
constexpr double FloatSeconds = 1.1;

// Lets the text rise, fade from `fadeStart` on, and then destroys `holder`.
void FloatAway(Text& text, float height, double fadeStart, Node& holder)
{
    Sequence(holder)
        .Append(AnchoredMoveYTo(*text.Get<UIElement>(), height, FloatSeconds).Eased(Ease::Linear))
        .Insert(fadeStart, FadeTo(text.GetNode(), 0, FloatSeconds - fadeStart))
        .AppendCall([&holder] { Destroy(holder); });
}
}

COMPONENT(KillFeedback, Component, Optional(_scoreTextTemplate), _scoreTextParent, _comboScoreTextTemplate,
          _comboScoreTextParent, _comboScoreDuration)

void KillFeedback::AddScore(const Node& target)
{
    AddToComboScore();
    if (_scoreTextTemplate)
    {
        AddScoreText(target);
    }
}

void KillFeedback::AddScoreText(const Node& target)
{
    Node& container = Node::Create("ScoreTextParent", _scoreTextParent.Get());
    // Keep the text over the place of the kill, wherever the body flies: follow this component's node, which never
    // moves, at a fixed offset.
    const Vector3 place = target.Position() + Axis::Up;
    container.Add<WorldAnchor>().Follow(GetNode(), place - GetNode().Position());

    Text& text = _scoreTextTemplate.Instantiate(container);
    text.GetNode().SetActive(true);
    text.Set("+1");
    FloatAway(text, 60, 0.7, container);
}

void KillFeedback::AddToComboScore()
{
    _comboScoreTime = _comboScoreDuration;
    if (!_currentComboScoreText)
    {
        _currentComboScore = 1;
        ComboScore().Forget();
        return;
    }
    if (_lastComboScoreText)
    {
        Destroy(_lastComboScoreText->GetNode()); // the old text would still rise where the new one appears
    }
    Node& node = _currentComboScoreText->GetNode();
    node.SetActive(true);
    _currentComboScoreText->Set(fmt::format("{}x", ++_currentComboScore));
    CompleteTweens(node);
    PunchScale(node, Vector3(0.3f), 2, /*vibration=*/3);
}

Task<> KillFeedback::ComboScore()
{
    Text& text = _comboScoreTextTemplate.Instantiate(*_comboScoreTextParent);
    _currentComboScoreText = text;
    while (_comboScoreTime > 0)
    {
        co_await NextFrame();
        _comboScoreTime -= DeltaTime();
    }
    _lastComboScoreText = std::exchange(_currentComboScoreText, nullptr);
    FloatAway(text, 120, 0.4, text.GetNode());
}
}
