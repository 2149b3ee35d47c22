using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Ring chart. Each segment grows until it shows its fraction of the total, and has a label with the percentage.
/// </summary>
public class ZQ2_MultiGraph : Component
{
    const float GrowthSpeed = 10;

    /// <summary>The values that the labels show at the moment.</summary>
    (int[]? Values, int Total) labelValues;

    /// <summary>A segment of the chart, and a label for its percentage in the given color.</summary>
    public sealed record GraphData(Bar Graph, SKColor colFaction, Label? FactionLabel = null);

    public List<GraphData> graphData { get; } = [];
    public Label? TotalVal { get; set; }
    public int FactionTotalVal { get; set; }

    /// <summary>
    /// Value of each segment, in the order of <see cref="graphData"/>. Assign a new array to change the values: changes
    /// within the array don't update the labels.
    /// </summary>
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

    /// <summary>Updates the labels. Called only when the values have changed.</summary>
    void UpdateLabels()
    {
        labelValues = (FactionVal, FactionTotalVal);
        TotalVal?.Text = $"{FactionTotalVal}";
        for (int i = 0; i < graphData.Count; i++)
        {
            float fraction = GetFraction(i);
            var label = graphData[i].FactionLabel;
            label?.Color = graphData[i].colFaction;
            label?.Text = fraction > 0 ? $"{fraction * 100:N1}%" : "";
        }
    }

    float GetFraction(int index) =>
        index < FactionVal.Length && FactionTotalVal > 0 ? (float)FactionVal[index] / FactionTotalVal : 0;
}
