/*
 * Keeps a list of the held blocks and lets the last one decide whether touches are caught and the
 * overlay is shown. A block enters the list in its constructor and leaves it in its destructor,
 * and both then call `ExecuteMostRecentBlock`, which updates the property and the nodes. The nodes
 * are loaded asynchronously from `Initialize` on. Blocks that are added earlier count in the
 * property at once and reach the nodes when loading ends.
 */
#include "Application/Scripts/UIBlocker/UIBlockerController.h"

#include "Application/Scripts/UIBlocker/UIBlockerBehaviour.h"
#include "Engine/Content/Loading.h"
#include "Engine/Time/Standstill.h"

#include <algorithm>
#include <filesystem>
#include <fmt/format.h>

namespace Corvalenta::Application
{
namespace
{
// "Task<> Corvalenta::ChestController::Claim(CancellationToken)" is called "Claim". Types may hold parentheses too.
std::string_view ShortName(std::string_view function)
{
    // Goes back from the end of the parameters to the parenthesis that opens them.
    std::size_t parameters = function.rfind(')');
    // `depth` starts at 1 for the parenthesis just found. In "Run(void (*)(int))" it goes 1, 2, 1,
    // 2, 1, 0 and stops at the one after "Run". Without any parenthesis the loop is skipped and
    // the whole text is kept.
    for (int depth = 1; depth > 0 && parameters != 0 && parameters != function.npos;)
    {
        --parameters;
        depth += function[parameters] == ')' ? 1 : function[parameters] == '(' ? -1 : 0;
    }
    function = function.substr(0, parameters);
    // If there is no colon or space, `npos` plus 1 wraps to 0 and the name stays whole.
    return function.substr(function.find_last_of(": ") + 1);
}
}

class UIBlockerController::UIBlock final : public IUIBlock
{
public:
    UIBlock(UIBlockerController& controller, UIBlockType type, const std::source_location& place, bool isOfGame)
        : _controller(controller),
          _type(type),
          _isOverPlay(!isOfGame && Standstill::IsOn()),
          _name(fmt::format("{} in {}:{}", ShortName(place.function_name()),
                            std::filesystem::path{place.file_name()}.filename().string(), place.line()))
    {
        auto& blocks = controller._uiBlocks;
        // A game's block goes before the first one that lies over the play: [game, cover] becomes
        // [game, new, cover], and the cover still decides. If there is no such block, it goes to
        // the end.
        blocks.insert(isOfGame ? std::ranges::find_if(blocks, &UIBlock::_isOverPlay) : blocks.end(), this);
        controller.ExecuteMostRecentBlock();
    }
    ~UIBlock() override
    {
        // The last blocks may be destroyed later than the application's services.
        if (_controller)
        {
            // Blocks may end in any order, so this one can be anywhere in the list.
            std::erase(_controller->_uiBlocks, this);
            _controller->ExecuteMostRecentBlock();
        }
    }

    const std::string& BlockName() const override { return _name; }
    UIBlockType BlockType() const override { return _type; }

private:
    Ref<UIBlockerController> _controller;
    UIBlockType _type;
    // Whether the block is one of a screen or cover that hides the play, and not of the game below.
    bool _isOverPlay;
    // Stored, because `BlockName` returns a reference to it.
    std::string _name;
};

std::unique_ptr<IUIBlock> UIBlockerController::AddUIBlock(UIBlockType type, std::source_location place)
{
    return std::make_unique<UIBlock>(*this, type, place, /*isOfGame=*/false);
}

std::unique_ptr<IUIBlock> UIBlockerController::AddUIBlockOfGame(UIBlockType type, std::source_location place)
{
    return std::make_unique<UIBlock>(*this, type, place, /*isOfGame=*/true);
}

void UIBlockerController::ExecuteMostRecentBlock()
{
    _currentBlockType = _uiBlocks.empty() ? UIBlockType::None : _uiBlocks.back()->BlockType();
    if (_loadedUIBlocker)
    {
        _loadedUIBlocker->SetBlockerEnabled(_currentBlockType != UIBlockType::None);
        _loadedUIBlocker->SetOverlayEnabled(_currentBlockType == UIBlockType::Overlay);
    }
}

void UIBlockerController::Initialize()
{
    LoadUIBlocker().Forget();
}

Task<> UIBlockerController::LoadUIBlocker()
{
    _loadedUIBlocker = co_await InstantiateAsync<UIBlockerBehaviour>("UIBlocker");
    Scene::Persistent().Adopt(_loadedUIBlocker->GetNode());
    ExecuteMostRecentBlock();
}

void UIBlockerController::Dispose()
{
    // There is no node to destroy if loading has not ended.
    if (_loadedUIBlocker)
    {
        Destroy(_loadedUIBlocker->GetNode());
    }
}
}
