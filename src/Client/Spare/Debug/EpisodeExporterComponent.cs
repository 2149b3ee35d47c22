using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Draws lines on a map, from each quest to the previous one.</summary>
public sealed class EpisodeExporterComponent : Component
{
    public SceneObject[] quests { get; set; } = [];

    /// <summary>Parent of the lines. The quests must lie on the same plane.</summary>
    public required SceneObject lineParent { get; init; }

    /// <summary>Thickness of the lines.</summary>
    public float LineWidth { get; init; } = 8;
    public SKColor LineColor { get; init; } = SKColors.White;

    public static void CreateLineBetweenQuestObjects(EpisodeExporterComponent exporter)
    {
        for (int i = 1; i < exporter.quests.Length; i++)
        {
            var (from, start) = (exporter.quests[i].Position, exporter.quests[i - 1].Position);
            var way = start - from;
            var line = new Shape(way.Length(), exporter.LineWidth, exporter.LineColor, Shape.Round)
            {
                Pivot = Pivot.Left,
            };
            (line.Object.Name, line.Object.Parent) = ($"line_{i - 1}_to_{i}", exporter.lineParent);
            (line.Object.Position, line.Object.EulerAngles) = (
                from,
                new Vector3(0, 0, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI)
            );
        }
    }
}
