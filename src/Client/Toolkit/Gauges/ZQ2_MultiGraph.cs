using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Parts of a whole as a ring: each grows to its share, one behind the other, with the share in words.</summary>
public partial class ZQ2_MultiGraph : Component
{
    const float Pace = 10;

    /// <summary>One part: a ring in its colour, and a label that takes it on.</summary>
    public sealed record GraphData(Bar Graph, SKColor colFaction, Label? FactionLabel = null);

    public List<GraphData> graphData { get; } = [];
    public Label? TotalVal { get; set; }
    public int FactionTotalVal { get; set; }

    /// <summary>A number for each part, in their order.</summary>
    public int[] FactionVal { get; set; } = [];

    protected override void Enabled()
    {
        foreach (var part in graphData) part.Graph.Value = 0;
    }

    protected override void Frame()
    {
        TotalVal?.Text = $"{FactionTotalVal}";
        float share = Math.Min(1, (float)Clock.Delta * Pace), before = 0;
        for (int i = 0; i < graphData.Count; i++)
        {
            var (graph, color, label) = graphData[i];
            int count = i < FactionVal.Length ? FactionVal[i] : 0;
            float value = FactionTotalVal > 0 ? (float)count / FactionTotalVal : 0;
            graph.Value = FactionTotalVal > 0 ? Blend.Mix(graph.Value, value, share) : 0;
            graph.Object.Angles = new(0, 0, -360 * before);
            before += graph.Value;
            label?.Color = color;
            label?.Text = count == 0 || FactionTotalVal < 1 ? "" : $"{value * 100:N1}%";
        }
    }
}
