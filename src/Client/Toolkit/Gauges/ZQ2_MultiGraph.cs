using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Parts of a whole as a ring: each grows to its share, one behind the other, with the share in words.
/// </summary>
public class ZQ2_MultiGraph : Component
{
    const float Pace = 10;

    (int[]? Values, int Total) told;

    /// <summary>One part: a ring in its colour, and a label that takes it on.</summary>
    public sealed record GraphData(Bar Graph, SKColor colFaction, Label? FactionLabel = null);

    public List<GraphData> graphData { get; } = [];
    public Label? TotalVal { get; set; }
    public int FactionTotalVal { get; set; }

    /// <summary>A number for each part, in their order. Other numbers come as another array.</summary>
    public int[] FactionVal { get; set; } = [];

    protected override void Enabled()
    {
        foreach (var part in graphData)
            part.Graph.Value = 0;
    }

    protected override void Frame()
    {
        if (told != (FactionVal, FactionTotalVal))
            Tell();
        float share = Math.Min(1, (float)Clock.Delta * Pace);
        float before = 0;
        for (int i = 0; i < graphData.Count; i++)
        {
            var graph = graphData[i].Graph;
            graph.Value = FactionTotalVal > 0 ? Blend.Mix(graph.Value, ShareOf(i), share) : 0;
            graph.Object.Angles = new(0, 0, -360 * before);
            before += graph.Value;
        }
    }

    /// <summary>The words change only with the numbers.</summary>
    void Tell()
    {
        told = (FactionVal, FactionTotalVal);
        TotalVal?.Text = $"{FactionTotalVal}";
        for (int i = 0; i < graphData.Count; i++)
        {
            graphData[i].FactionLabel?.Color = graphData[i].colFaction;
            graphData[i].FactionLabel?.Text = ShareOf(i) > 0 ? $"{ShareOf(i) * 100:N1}%" : "";
        }
    }

    float ShareOf(int part) =>
        part < FactionVal.Length && FactionTotalVal > 0 ? (float)FactionVal[part] / FactionTotalVal : 0;
}
