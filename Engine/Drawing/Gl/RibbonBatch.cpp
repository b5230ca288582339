/*
 * Turns ribbons into triangles on the CPU and draws them all in one call. `Add` appends to a
 * shared list and `Draw` uploads it but does not empty it, so without `Clear` old ribbons are
 * drawn again.
 */
#include "Engine/Drawing/Gl/RibbonBatch.h"

#include "Engine/Drawing/DrawList.h"

#include <algorithm>
#include <cstddef>

#include <epoxy/gl.h>

namespace Corvalenta
{
void RibbonBatch::Add(const DrawnRibbon& ribbon, Vector3 eye)
{
    const auto& points = ribbon.Points;
    const auto last = static_cast<int>(points.size()) - 1;
    Vertex previous[2];
    // A ribbon with fewer than two points has no direction and adds nothing.
    for (int i = 0; i <= last && last > 0; ++i)
    {
        const auto& [place, width, tint] = points[i];
        // Uses both neighbors, so that adjoining pieces share an edge at bends; the ends use the
        // one they have.
        const Vector3 along = points[std::min(i + 1, last)].Position - points[std::max(i - 1, 0)].Position;
        const Vector3 side = Normalized(glm::cross(along, place - eye)) * (width * 0.5f);
        const Vertex edge[] = {{place - side, tint}, {place + side, tint}};
        if (i > 0)
        {
            // Two triangles per piece: three points give 12 vertices.
            _vertices.insert(_vertices.end(), {previous[0], previous[1], edge[0], edge[0], previous[1], edge[1]});
        }
        std::ranges::copy(edge, previous);
    }
}

void RibbonBatch::Draw()
{
    if (_vertices.empty())
    {
        return;
    }
    glBindVertexArray(_vertexArray.Name());
    glBindBuffer(GL_ARRAY_BUFFER, _buffer.Name());
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(_vertices.size() * sizeof(Vertex)), _vertices.data(),
                 GL_STREAM_DRAW);
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), nullptr);
    glEnableVertexAttribArray(1);
    glVertexAttribPointer(1, 4, GL_FLOAT, GL_FALSE, sizeof(Vertex),
                          reinterpret_cast<const void*>(offsetof(Vertex, Tint)));
    glDrawArrays(GL_TRIANGLES, 0, static_cast<GLsizei>(_vertices.size()));
}
}
