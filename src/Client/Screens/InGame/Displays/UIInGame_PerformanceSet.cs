using Orrik.Host;

namespace Velmora;

/// <summary>Shows above the panel of each star how many points she has earned with the last note.</summary>
public sealed class UIInGame_PerformanceSet : Component
{
    const float LabelY = 138;

    readonly GainedValueLabel[] indicators =
    [
        .. Enumerable.Range(0, 4).Select(static _ => new GainedValueLabel { Format = "0" }),
    ];

    public void SetPerformance(int idx, int perf) => indicators[idx].Show(perf);

    public void SetPerformacneColor_ByPerformanceUp(int idx, bool flag) => indicators[idx].IsIncreased = flag;

    protected override void Build()
    {
        for (int slot = 0; slot < indicators.Length; slot++)
            Object.With(new StarPanelAnchor(slot).With(indicators[slot].At(0, LabelY)));
    }
}
