using BenchmarkDotNet.Attributes;
using Orrik.Host;

namespace Velmora.Speed;

/// <summary>
/// Measures a frame in which a list is scrolled. Target: with 10,000 rows it takes at most 20 % longer than with 100,
/// and nothing is allocated.
/// </summary>
[MemoryDiagnoser]
public class ListSpeed
{
    const float UnitsPerFrame = 7;

    GameHost host = null!;
    UIReuseScrollView view = null!;
    float scrolled;

    [Params(100, 10_000)]
    public int Rows { get; set; }

    [GlobalSetup]
    public void SetUp()
    {
        host = GameHost.CreateForTests();
        var list = new VirtualList(700, 900, 120 - Theme.ListGap, static () => new Cell());
        host.UiRoot.With(list);
        list.Show(Enumerable.Range(0, Rows).Select(static _ => new Item()));
        view = list.ScrollView;
        for (int i = 0; i < 1000; i++)
            Scroll();
    }

    [GlobalCleanup]
    public void CleanUp() => host.Dispose();

    /// <summary>Scrolls down the first 100 rows, and then starts again at the top.</summary>
    [Benchmark]
    public void Scroll()
    {
        float distance = scrolled > 10_000 ? -scrolled : UnitsPerFrame;
        scrolled += distance;
        view.MoveRelative(new(0, distance, 0));
        host.Step();
    }

    sealed class Item : IReuseCellData
    {
        public int Index { get; set; }
    }

    sealed class Cell : UIReuseScrollViewCell
    {
        readonly Shape background = new(700, 110, Theme.BoxColor, Theme.Lists.ListRowRadius);

        protected override void Build() => Object.With(background.With(new Icon("star"), new Label("Saturn Sugar")));

        public override void UpdateData(IReuseCellData? data) => background.Alpha = data!.Index % 2 == 0 ? 1 : 0.9f;
    }
}
