using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Parts of a whole as a ring: each grows to its share, one behind the other, with the share in words.
/// </summary>
public class ZQ2_MultiGraph : Component
{
    const float GrowthSpeed = 10;

    (int[]? Values, int Total) labelValues;

    /// <summary>One part: a ring in its colour, and a label that takes it on.</summary>
    public sealed record GraphData(Bar Graph, SKColor colFaction, Label? FactionLabel = null);

    public List<GraphData> graphData { get; } = [];
    public Label? TotalVal { get; set; }
    public int FactionTotalVal { get; set; }

    /// <summary>A number for each part, in their order. Other numbers come as another array.</summary>
    public int[] FactionVal { get; set; } = [];

    protected override void Enabled()
    {
        foreach (var segment in graphData)
            segment.Graph.Value = 0;
    }

    protected override void Frame()
    {
        if (labelValues != (FactionVal, FactionTotalVal))
            UpdateLabels();
        float progress = Math.Min(1, (float)Clock.DeltaTime * GrowthSpeed);
        float start = 0;
        for (int i = 0; i < graphData.Count; i++)
        {
            var graph = graphData[i].Graph;
            graph.Value = FactionTotalVal > 0 ? Blend.Lerp(graph.Value, GetFraction(i), progress) : 0;
            graph.Object.EulerAngles = new(0, 0, -360 * start);
            start += graph.Value;
        }
    }

    /// <summary>The words change only with the numbers.</summary>
    void UpdateLabels()
    {
        labelValues = (FactionVal, FactionTotalVal);
        TotalVal?.Text = $"{FactionTotalVal}";
        for (int i = 0; i < graphData.Count; i++)
        {
            graphData[i].FactionLabel?.Color = graphData[i].colFaction;
            graphData[i].FactionLabel?.Text = GetFraction(i) > 0 ? $"{GetFraction(i) * 100:N1}%" : "";
        }
    }

    float GetFraction(int index) =>
        index < FactionVal.Length && FactionTotalVal > 0 ? (float)FactionVal[index] / FactionTotalVal : 0;
}
