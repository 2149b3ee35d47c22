using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows a badge while a node of <see cref="BadgeTree"/> is lit, with its count where the badge has room for it.
/// </summary>
public sealed class TickerComponent : Component
{
    TickerNode? tickerNode;
    double elapsedSec;
    bool isLit;

    public string TickerKey { get; set; } = "";

    /// <summary>The badge itself.</summary>
    public SceneObject? tickerObj { get; set; }
    public Label? tickerLabel { get; set; }

    /// <summary>
    /// For what changes by time alone: looks at the node again after so many seconds, and only once unless it shall go
    /// on.
    /// </summary>
    public bool checkInUpdate { get; set; }
    public bool checkInUpdateOneTime { get; set; } = true;
    public double checkIntervalSec { get; set; }

    /// <summary>Watches another node, such as that of an event.</summary>
    public void RefreshTickerKey(string key)
    {
        Unbind();
        TickerKey = key;
        if (IsOn)
            Bind();
    }

    /// <summary>A count of 0 leaves the number that stood there.</summary>
    public void TickerHandler(bool on, int count)
    {
        isLit = on;
        ShowBadge();
        if (count > 0 && tickerLabel is { IsAlive: true } label)
            label.Text = $"{count:N0}";
    }

    protected override void Enabled() => Bind();

    protected override void Disabled() => Unbind();

    protected override void Frame()
    {
        ShowBadge();
        if (!checkInUpdate || checkIntervalSec <= 0 || (elapsedSec += Clock.DeltaTime) < checkIntervalSec)
            return;
        elapsedSec = 0;
        if (checkInUpdateOneTime)
            checkInUpdate = false;
        tickerNode?.UpdateNodeTicker();
    }

    /// <summary>A locked button wears none until it opens.</summary>
    void ShowBadge()
    {
        if (tickerObj is { IsAlive: true } badge)
            badge.Active = isLit && Object.Get<VL2ButtonDirection>() is not { LockedFlag: true };
    }

    void Bind()
    {
        if (TickerKey == "")
            TickerHandler(on: false, 0);
        else
            (tickerNode = TickerManager.Instance.FindNode(TickerKey)).RegisterNodeObserver(TickerHandler);
    }

    void Unbind()
    {
        tickerNode?.RemoveNodeObserver(TickerHandler);
        tickerNode = null;
    }
}

public static class TickerExtensions
{
    const float BadgeOverlap = 4;

    /// <summary>Puts the badge of a node on the upper right corner.</summary>
    /// <param name="counted">It also tells how many there are.</param>
    public static T WithTickerBadge<T>(this T widget, string key, bool counted = false)
        where T : Widget
    {
        Widget badge = counted ? CountBadge("") : Badge();
        var ticker = widget.WithBadge(badge, badge.Width / 2 - BadgeOverlap).Object.Add<TickerComponent>();
        (ticker.TickerKey, ticker.tickerObj, ticker.tickerLabel) = (
            key,
            badge.Object,
            badge.Object.FindInChildren<Label>(includeInactive: true)
        );
        return widget;
    }
}
