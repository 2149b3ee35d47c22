using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows a badge while its node in the <see cref="BadgeTree"/> requires one. If the badge has a label, it shows the
/// count.
/// </summary>
public sealed class TickerComponent : Component
{
    TickerNode? tickerNode;
    double elapsedSec;
    bool isLit;

    public string TickerKey { get; set; } = "";

    /// <summary>The badge, which this component shows and hides.</summary>
    public SceneObject? tickerObj { get; set; }
    public Label? tickerLabel { get; set; }

    /// <summary>
    /// Whether to update the node after <see cref="checkIntervalSec"/>, for badges that depend on the time.
    /// </summary>
    public bool checkInUpdate { get; set; }

    /// <summary>Whether to update the node only once instead of regularly.</summary>
    public bool checkInUpdateOneTime { get; set; } = true;
    public double checkIntervalSec { get; set; }

    /// <summary>Switches to another node, such as that of an event.</summary>
    public void RefreshTickerKey(string key)
    {
        Unbind();
        TickerKey = key;
        if (IsOn)
            Bind();
    }

    /// <summary>Updates the badge. If the count is 0, the label keeps its text.</summary>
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
        if (!checkInUpdate || checkIntervalSec <= 0)
            return;
        elapsedSec += Clock.DeltaTime;
        if (elapsedSec < checkIntervalSec)
            return;
        elapsedSec = 0;
        if (checkInUpdateOneTime)
            checkInUpdate = false;
        tickerNode?.UpdateNodeTicker();
    }

    /// <summary>Shows or hides the badge. A locked button never has one.</summary>
    void ShowBadge()
    {
        if (tickerObj is { IsAlive: true } badge)
            badge.Active = isLit && Object.Get<VL2ButtonDirection>() is not { LockedFlag: true };
    }

    void Bind()
    {
        if (TickerKey == "")
        {
            TickerHandler(on: false, 0);
            return;
        }
        tickerNode = TickerManager.Instance.FindNode(TickerKey);
        tickerNode.RegisterNodeObserver(TickerHandler);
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

    /// <summary>Adds the badge of a node to the upper right corner of a widget.</summary>
    /// <param name="counted">Whether the badge shows the count.</param>
    public static T WithTickerBadge<T>(this T widget, string key, bool counted = false)
        where T : Widget
    {
        Widget badge = counted ? CountBadge("") : Badge();
        var ticker = widget.WithBadge(badge, badge.Width / 2 - BadgeOverlap).Object.Add<TickerComponent>();
        ticker.TickerKey = key;
        ticker.tickerObj = badge.Object;
        ticker.tickerLabel = badge.Object.FindInChildren<Label>(includeInactive: true);
        return widget;
    }
}
