#include "Engine/Drawing/DrawingDevice.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Fonts.h"
#include "Engine/Drawing/Gl/EdgeSmoother.h"
#include "Engine/Drawing/Gl/GlProgram.h"
#include "Engine/Drawing/Gl/GlyphAtlas.h"
#include "Engine/Drawing/Gl/RenderTarget.h"
#include "Engine/Drawing/Gl/ShapeBatch.h"
#include "Engine/Drawing/Gl/ShapeShaders.h"
#include "Engine/Drawing/Gl/WorldPass.h"

#include <algorithm>
#include <optional>
#include <ranges>
#include <stdexcept>
#include <unordered_map>
#include <utility>

#include <epoxy/gl.h>
#include <fmt/format.h>
#include <glm/gtc/matrix_transform.hpp>
#include <malloc.h>

#define STB_IMAGE_WRITE_IMPLEMENTATION
#include <stb/stb_image_write.h>

namespace Corvalenta
{
namespace
{
// Replaces the function of the same name in `WorldShaders`: canvases have neither bend nor fog.
constexpr std::string_view ScreenProjection = R"(
uniform mat4 viewProjection;

vec4 project(vec3 point)
{
    return viewProjection * vec4(point, 1.0);
}
)";

// Limits how many meshes of changed stages are drawn in one frame: enough for a handful of figures or one scene on a
// game's card.
std::size_t StagedMeshesInAFrame(DrawingQuality quality)
{
    return quality == DrawingQuality::Fine ? 600 : 150;
}

// In pictures with more pixels than this, edges are not smoothed afterwards: their steps are too small to be worth the
// time.
constexpr int MostSmoothedPixels = 1'200'000;

// Without a graphics processor, sampling several times per pixel also shades what is hidden. With more than
// `MostSampledSolids` in sight, edges are therefore smoothed afterwards, which looks nearly the same and takes two
// thirds of the time. Sampling only returns below `FewestSmoothedSolids`, because edges would flicker if the two took
// turns.
constexpr std::size_t MostSampledSolids = 1250;
constexpr std::size_t FewestSmoothedSolids = 950;

// The software driver allocates and frees megabytes in every frame. If that memory went back to the system each time,
// getting it anew would take several times as long as drawing a crowd.
void KeepFreedMemory()
{
    constexpr int megabyte = 1 << 20;
    mallopt(M_TRIM_THRESHOLD, 128 * megabyte);
    mallopt(M_MMAP_THRESHOLD, 32 * megabyte);
}
}

void Picture::Save(const std::string& path) const
{
    std::vector<std::uint8_t> opaque = Pixels;
    for (std::size_t i = 3; i < opaque.size(); i += 4)
    {
        opaque[i] = 255;
    }
    const int rowBytes = Size.x * 4;
    // PNG rows run from the top down, those of `Pixels` from the bottom up.
    const std::uint8_t* lastRow = opaque.data() + static_cast<std::ptrdiff_t>(Size.y - 1) * rowBytes;
    if (!stbi_write_png(path.c_str(), Size.x, Size.y, 4, lastRow, -rowBytes))
    {
        throw std::runtime_error(fmt::format("Cannot write the picture {}", path));
    }
}

class DrawingDevice::Passes
{
public:
    Passes(const Fonts& fonts, DrawingQuality quality, std::function<void(const std::string&)> onProblem)
        : _onProblem(std::move(onProblem)),
          _fonts(fonts),
          _quality(quality),
          _glyphs(fonts),
          _shapes(_glyphs, [this](const RenderTexture& texture) { return TextureOf(texture); }),
          _canvasProgram("canvas", ScreenProjection, {ShapeShaders::Vertex},
                         {quality == DrawingQuality::Fine ? ShapeShaders::FineGradients : ShapeShaders::FastGradients,
                          ShapeShaders::Fragment})
    {
    }

    void Draw(const DrawList& frame, Vector2Int screenSize)
    {
        Tidy();
        const SmoothEdges edges = EdgesOf(screenSize, _isCrowded);
        if (!_screen || _screen->Size() != screenSize || _screen->Edges() != edges)
        {
            _screen.emplace(screenSize, edges);
        }
        DrawStages(frame);
        for (const auto& texture : TexturesOf(frame))
        {
            DrawInto(EntryOf(texture).Target, frame, texture.get());
        }
        _isCrowded = DrawInto(*_screen, frame, nullptr) > (_isCrowded ? FewestSmoothedSolids : MostSampledSolids);
    }

    const RenderTarget& Screen() const { return _screen.value(); }

private:
    struct Entry
    {
        std::weak_ptr<const RenderTexture> Source;
        RenderTarget Target;
        // what was last drawn of a stage; without the camera's target, which would keep `Source` alive
        DrawList Shown{};
        int LastDrawn = 0; // `_stagesDrawn` when the stage was last drawn; 0 for never
    };

    SmoothEdges EdgesOf(Vector2Int size, bool isCrowded) const
    {
        const bool canBeSmoothed = size.x * size.y <= MostSmoothedPixels;
        if (_quality == DrawingQuality::Fine && !(isCrowded && canBeSmoothed))
        {
            return SmoothEdges::BySamples;
        }
        return canBeSmoothed ? SmoothEdges::Afterwards : SmoothEdges::Never;
    }

    // The textures that this frame draws into, in the order of their first use.
    static std::vector<std::shared_ptr<const RenderTexture>> TexturesOf(const DrawList& frame)
    {
        std::vector<std::shared_ptr<const RenderTexture>> textures;
        const auto add = [&](const std::shared_ptr<const RenderTexture>& texture)
        {
            if (texture && std::ranges::find(textures, texture) == textures.end())
            {
                textures.push_back(texture);
            }
        };
        std::ranges::for_each(frame.Cameras, add, &DrawnCamera::Target);
        std::ranges::for_each(frame.Canvases, add, &DrawnCanvas::Target);
        return textures;
    }

    static bool Shows(const DrawList& frame, const std::shared_ptr<const RenderTexture>& texture)
    {
        const auto showsIt = [&](const DrawnCanvas& canvas)
        { return std::ranges::find(canvas.Shapes.Shapes, texture, &Shape::Texture) != canvas.Shapes.Shapes.end(); };
        return std::ranges::any_of(frame.Canvases, showsIt);
    }

    // Draws the stages that have changed since their last picture. If they have too many meshes for one frame, the ones
    // that have waited longest are drawn first, and the rest in the next frames. A stage without any picture is never
    // put off.
    void DrawStages(const DrawList& frame)
    {
        std::vector<std::pair<Entry*, DrawList>> changed;
        for (const DrawList& stage : frame.Stages)
        {
            if (const auto& texture = stage.Cameras.at(0).Target; texture && Shows(frame, texture))
            {
                DrawList seen = stage;
                seen.Cameras[0].Target = nullptr;
                if (Entry& entry = EntryOf(texture); !LookAlike(entry.Shown, seen))
                {
                    changed.emplace_back(&entry, std::move(seen));
                }
            }
        }

        std::ranges::stable_sort(changed, {}, [](const auto& one) { return one.first->LastDrawn; });
        std::size_t meshes = 0;
        for (auto& [entry, stage] : changed)
        {
            if (meshes >= StagedMeshesInAFrame(_quality) && entry->LastDrawn > 0)
            {
                break;
            }
            meshes += stage.Meshes.size();
            entry->LastDrawn = ++_stagesDrawn;
            entry->Shown = std::move(stage);
            DrawInto(entry->Target, entry->Shown, nullptr);
        }
    }

    Entry& EntryOf(const std::shared_ptr<const RenderTexture>& texture)
    {
        const auto found = _textures.find(texture.get());
        if (found != _textures.end())
        {
            return found->second;
        }
        Entry entry{texture, RenderTarget(texture->Size, EdgesOf(texture->Size, /*isCrowded=*/false))};
        return _textures.emplace(texture.get(), std::move(entry)).first->second;
    }

    std::uint32_t TextureOf(const RenderTexture& texture) const
    {
        const auto found = _textures.find(&texture);
        return found != _textures.end() ? found->second.Target.Texture() : 0;
    }

    // Draws all cameras and canvases whose own `Target` is `texture`. Returns how many solids the cameras see.
    std::size_t DrawInto(RenderTarget& target, const DrawList& frame, const RenderTexture* texture)
    {
        std::size_t solids = 0;
        const auto isMeant = [texture](const auto& drawn) { return drawn.Target.get() == texture; };
        if (std::ranges::any_of(frame.Cameras, isMeant))
        {
            if (!_world)
            {
                _world.emplace(_fonts, _shapes, _quality);
            }
            target.BeginWorld();
            Clear();
            for (const DrawnCamera& camera : frame.Cameras | std::views::filter(isMeant))
            {
                solids += _world->Draw(frame, camera, target.Size(), [&] { target.BeginWorld(); });
            }
            target.FinishWorld(SmootherFor(target));
            target.BeginShapes();
        }
        else
        {
            target.BeginShapes();
            Clear();
        }
        Check("the world");

        _shapes.Clear();
        for (const DrawnCanvas& canvas : frame.Canvases | std::views::filter(isMeant))
        {
            _shapes.Add(canvas.Shapes);
        }
        DrawShapes(Vector2(target.Size()));
        Check("the canvases");
        return solids;
    }

    const EdgeSmoother* SmootherFor(const RenderTarget& target)
    {
        if (target.Edges() != SmoothEdges::Afterwards)
        {
            return nullptr;
        }
        if (!_smoother)
        {
            _smoother.emplace();
        }
        return &*_smoother;
    }

    static void Clear()
    {
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
    }

    void DrawShapes(Vector2 size)
    {
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_CULL_FACE);
        glEnable(GL_BLEND);
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        _canvasProgram.Use();
        _canvasProgram.Set("viewProjection", glm::ortho(0.0f, size.x, 0.0f, size.y));
        _shapes.Draw(_canvasProgram);
    }

    void Check(const char* place) const
    {
        while (const GLenum error = glGetError())
        {
            _onProblem(fmt::format("OpenGL error {:#x} while drawing {}", error, place));
        }
    }

    void Tidy()
    {
        _glyphs.Tidy();
        if (_world)
        {
            _world->Tidy();
        }
        std::erase_if(_textures, [](const auto& entry) { return entry.second.Source.expired(); });
    }

    std::function<void(const std::string&)> _onProblem;
    const Fonts& _fonts;
    DrawingQuality _quality;
    bool _isCrowded = false; // whether the last frame showed so many solids that edges are smoothed afterwards
    int _stagesDrawn = 0;
    GlyphAtlas _glyphs;
    ShapeBatch _shapes;
    std::optional<WorldPass> _world;       // only created for the first camera, because it takes time and memory
    std::optional<EdgeSmoother> _smoother; // only created for the first target that needs it
    GlProgram _canvasProgram;
    std::optional<RenderTarget> _screen;
    std::unordered_map<const RenderTexture*, Entry> _textures;
};

DrawingDevice::DrawingDevice(const Fonts& fonts, DrawingQuality quality,
                             std::function<void(const std::string&)> onProblem)
    : _passes(std::make_unique<Passes>(fonts, quality, std::move(onProblem)))
{
    KeepFreedMemory();
}

DrawingDevice::~DrawingDevice() = default;

void DrawingDevice::Draw(const DrawList& frame, Vector2Int screenSize)
{
    _passes->Draw(frame, screenSize);
}

Picture DrawingDevice::Read() const
{
    return {_passes->Screen().Size(), _passes->Screen().Read()};
}

void DrawingDevice::CopyToWindow(Vector2Int windowSize) const
{
    _passes->Screen().CopyToWindow(windowSize);
}
}
