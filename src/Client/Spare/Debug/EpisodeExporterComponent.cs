using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Draws a line from each quest on a map to the one before it.</summary>
public sealed class EpisodeExporterComponent : Component
{
    public SceneObject[] quests { get; set; } = [];

    /// <summary>What holds the lines; the quests stand on the same plane.</summary>
    public required SceneObject lineParent { get; init; }

    /// <summary>How thick a line is, and how it is filled.</summary>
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
