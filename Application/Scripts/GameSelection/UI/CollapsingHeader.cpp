/*
 * Moves the header along with an anchor in the scrolled content and switches between its two
 * versions. Each change of the scroll position leads to `FollowAnchor`, which places the header
 * and sets `_isTopAreaSmall`. That property in turn triggers `ShowVersion`, so the fades start
 * when the version changes and not with each scroll step.
 */
#include "Application/Scripts/GameSelection/UI/CollapsingHeader.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
constexpr double FadeSeconds = 0.2;

void Show(UIGroup& version, bool isShown)
{
    // A fade still running the other way would keep changing the same opacity.
    KillTweens(version);
    version.SetInteractable(isShown);
    // Touches follow the new state at once, without waiting for the fade. The hidden version must
    // let them through to what lies below it.
    version.SetLettingTouchesThrough(!isShown);
    FadeTo(version, isShown ? 1 : 0, FadeSeconds).On(TimeBase::Unscaled);
}
}

COMPONENT(CollapsingHeader, Component, _scrollRect, _topAreaAnchor, _topAreaMin, _topAreaMainVersionCanvasGroup,
          _topAreaSmallVersionCanvasGroup)

void CollapsingHeader::OnStart()
{
    _scrollRect->Position().Subscribe(this, &CollapsingHeader::FollowAnchor);
    _isTopAreaSmall.Subscribe(this, &CollapsingHeader::ShowVersion);
}

bool CollapsingHeader::OnTouch(const PointerEvent& event)
{
    return !_isTopAreaSmall && _scrollRect->IsRushing();
}

void CollapsingHeader::FollowAnchor()
{
    const Vector3 anchor = _topAreaAnchor->Position();
    const float stop = _topAreaMin->Position().y;
    // With the stop at 1000, an anchor at 990 puts the header at 990 with its main version. At
    // 1000 or 1010 the header is at 1000 with the small one.
    _isTopAreaSmall = anchor.y >= stop;
    GetNode().SetPosition({anchor.x, std::min(stop, anchor.y), anchor.z});
}

void CollapsingHeader::ShowVersion(bool isSmall)
{
    Show(*_topAreaMainVersionCanvasGroup, !isSmall);
    Show(*_topAreaSmallVersionCanvasGroup, isSmall);
}
}
