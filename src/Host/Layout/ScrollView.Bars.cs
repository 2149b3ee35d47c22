namespace Orrik.Host;

/// <summary>When a list shows its scroll bars.</summary>
public enum ShowBars
{
    WhenNeeded,
    Always,
    WhileMoving,
}

partial class ScrollView
{
    const double FadeStrength = 12;

    float seenX = 1;
    float seenY = 1;

    /// <summary>They stand beside the panel's object, which moves.</summary>
    public ScrollBar? HorizontalBar
    {
        get;
        set => Join(ref field, value, MoveByHorizontalBar);
    }
    public ScrollBar? VerticalBar
    {
        get;
        set => Join(ref field, value, MoveByVerticalBar);
    }

    public ShowBars Bars { get; set; }

    /// <summary>Shows on the bars what is in view now.</summary>
    public void UpdateBars()
    {
        if (HorizontalBar == null && VerticalBar == null)
            return;
        var (share, all, room) = (Share, Bounds!.Value, Panel.Room);
        Update(HorizontalBar, share.X, room.Width / all.Width, ref seenX);
        Update(VerticalBar, share.Y, room.Height / all.Height, ref seenY);
    }

    void Update(ScrollBar? bar, float share, float part, ref float seen)
    {
        if (bar is not { Alive: true })
            return;
        bar.Part = part is >= 0 and < 1 ? part : 1;
        bar.Set(share, tell: false);
        bool shown = Bars switch
        {
            ShowBars.Always => true,
            ShowBars.WhenNeeded => bar.Part < 1,
            _ => bar.Part < 1 && IsMoving,
        };
        float goal = shown ? 1 : 0;
        if (seen == goal)
            return;
        seen = Math.Abs(seen - goal) < 0.01f ? goal : Spring.Move(seen, goal, FadeStrength, Clock.UnscaledDelta);
        bar.Alpha = seen;
        bar.Touchable = shown;
    }

    void MoveByHorizontalBar() => SetShare(HorizontalBar!.Value, Share.Y);

    void MoveByVerticalBar() => SetShare(Share.X, VerticalBar!.Value);

    static void Join(ref ScrollBar? field, ScrollBar? bar, Action moved)
    {
        field?.Changed.Remove(moved);
        field = bar;
        bar?.Changed.Add(moved);
    }
}
