using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A quad that shows one cell of a sprite sheet. Its object determines its position, rotation and size.
/// </summary>
public class StQuad : Component
{
    /// <summary>Quads with a lower value are drawn earlier.</summary>
    public int RenderOrder { get; set; }

    /// <summary>Number of columns of the sprite sheet.</summary>
    public int HorizTiling { get; set; } = 1;

    /// <summary>Number of rows of the sprite sheet.</summary>
    public int VertTiling { get; set; } = 1;

    /// <summary>Column of the cell, counted from the left.</summary>
    public int HorizIdx { get; set; }

    /// <summary>Row of the cell, counted from the bottom.</summary>
    public int VertIdx { get; set; }
    public SKColor TintColor { get; set; } = SKColors.White;
}

/// <summary>Draws many instances of <see cref="StQuad"/> at once.</summary>
public class StMesh : Mesh
{
    static readonly (int X, int Y)[] corners = [(0, 0), (0, 1), (1, 1), (1, 0)];

    StQuad[] sorted = [];

    /// <summary>
    /// Updates the geometry. The list is only read and sorted again if the number of quads has changed.
    /// </summary>
    public void UpdateBuffers(IReadOnlyList<StQuad> quads)
    {
        if (sorted.Length != quads.Count)
            sorted = [.. quads.OrderBy(static quad => quad.RenderOrder)];
        int count = sorted.Length * 4;
        var points = new SKPoint[count];
        var textureCoordinates = new SKPoint[count];
        var colors = new SKColor[count];
        var indices = new ushort[sorted.Length * 6];
        Matrix4x4.Invert(Object.WorldMatrix, out var worldToMesh);
        for (int quadIndex = 0; quadIndex < sorted.Length; quadIndex++)
        {
            var quad = sorted[quadIndex];
            if (!quad.IsAlive)
                continue;
            var quadToMesh = quad.Object.WorldMatrix * worldToMesh;
            int firstPoint = 4 * quadIndex;
            for (int i = 0; i < 4; i++)
            {
                var (x, y) = corners[i];
                var position = Vector3.Transform(new(x - 0.5f, y - 0.5f, 0), quadToMesh);
                points[firstPoint + i] = new(position.X, -position.Y);
                textureCoordinates[firstPoint + i] = new(
                    (float)(quad.HorizIdx + x) / quad.HorizTiling,
                    1 - (float)(quad.VertIdx + y) / quad.VertTiling
                );
                colors[firstPoint + i] = quad.TintColor;
            }

            // Two triangles, as indices of the corners.
            ReadOnlySpan<int> triangles = [2, 0, 1, 0, 2, 3];
            for (int i = 0; i < 6; i++)
                indices[6 * quadIndex + i] = (ushort)(firstPoint + triangles[i]);
        }
        SetGeometry(points, colors, textureCoordinates, indices);
    }
}

/// <summary>Updates a mesh with its quads in every frame.</summary>
public class StDrawCall : Component
{
    public List<StQuad>? quads { get; set; }
    public StMesh? targetMesh { get; set; }

    protected override void LateFrame()
    {
        if (quads != null)
            targetMesh?.UpdateBuffers(quads);
    }
}
