/*
 * Lets the tutorial's text screen follow the three properties in its handle. `Init` subscribes to
 * the text and to its position, and ties the visibility of the whole area to the third property,
 * so later changes reach the screen without any call to it.
 */
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialTextUI.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Scene/Node.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

RovivOvoduzetTutorialTextUIHandle::RovivOvoduzetTutorialTextUIHandle(ReadOnlyProperty<std::string> tutorialText,
                                                                     ReadOnlyProperty<bool> shouldHide,
                                                                     ReadOnlyProperty<bool> isAtBottom)
    : TutorialText(std::move(tutorialText)), ShouldHide(std::move(shouldHide)), IsAtBottom(std::move(isAtBottom))
{
}

COMPONENT(RovivOvoduzetTutorialTextUIRoot, UIRoot, _textField, _hideArea, _animator)

void RovivOvoduzetTutorialTextUIRoot::Init()
{
    Handle().TutorialText.Subscribe(this,
                                    [this](const std::string& text)
                                    {
                                        _animator->SetTrigger("Highlight");
                                        _textField->Set(text);
                                    });
    Handle().IsAtBottom.Subscribe(this,
                                  [this](bool isAtBottom)
                                  {
                                      // Both anchors get the same point, so the area hangs from
                                      // the middle of one edge: {0.5, 0} at the bottom, {0.5, 1}
                                      // at the top.
                                      const Vector2 place{0.5f, isAtBottom ? 0 : 1};
                                      _hideArea->Get<UIElement>()->SetAnchors({place, place});
                                  });
    _hideArea->ActiveWhile(NotLatest(Handle().ShouldHide));
}
}
