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
            var start = exporter.quests[i].Position;
            var distance = exporter.quests[i - 1].Position - start;
            var line = new Shape(distance.Length(), exporter.LineWidth, exporter.LineColor, Shape.Round)
            {
                Pivot = Pivot.Left,
            };
            line.Object.Name = $"line_{i - 1}_to_{i}";
            line.Object.Parent = exporter.lineParent;
            line.Object.Position = start;
            line.Object.EulerAngles = new Vector3(0, 0, MathF.Atan2(distance.Y, distance.X) * 180 / MathF.PI);
        }
    }
}
