using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The list of the chat's lines, the newest at the bottom. The last lines appear immediately; older ones are added a
/// few per frame, so that the chat opens without a delay.
/// </summary>
public sealed class ChatLog : Widget
{
    const int MaxLines = 200;
    const int InitialLines = 12;
    const int LinesPerFrame = 2;
    const float Gap = 10;
    const float Margin = 12;
    const double AppearSeconds = 0.3;

    readonly ScrollView view = new() { Start = Pivot.Bottom };
    readonly LinkedList<ChatBubble> bubbles = [];
    readonly Stack<ChatContextBase> olderLines = [];

    // Upper and lower edge of all bubbles, in the local space of the scroll view.
    float top;
    float bottom;

    /// <summary>Whether to scroll to the newest line as soon as no finger holds the list.</summary>
    bool isScrollPending;

    public ChatLog(float width)
    {
        Width = width;
        this.With(view);
        Resized += () => view.Size = new(Width, Height);
    }

    /// <summary>Raised when the player touches a link in a line.</summary>
    public event Action<ChatLink>? LinkTouched;

    public int Count => bubbles.Count;

    /// <summary>Replaces all lines and scrolls to the newest one.</summary>
    public void SetLines(IReadOnlyList<ChatContextBase> lines)
    {
        foreach (var bubble in bubbles)
            bubble.Object.Destroy();
        bubbles.Clear();
        olderLines.Clear();
        foreach (var line in lines.TakeLast(MaxLines))
            olderLines.Push(line);
        top = bottom = 0;
        ShowOlder(InitialLines);
        view.ResetPosition();
    }

    /// <summary>
    /// Adds a new line at the bottom. The list only scrolls to it if its end was visible before, and not while a finger
    /// holds it.
    /// </summary>
    public void Add(ChatContextBase line)
    {
        isScrollPending |= !view.HasOverflow(Axes.Y) || view.NormalizedPosition.Y > 0.99f;
        // A scroll view that has never moved stays at its start when lines are added. This marks it as moved, so that
        // the lines under the finger keep their position.
        if (view.IsHeld)
            view.MoveBy(Vector2.Zero);
        var bubble = CreateBubble(line, bottom - Gap, isBelow: true);
        bottom -= Gap + bubble.Height;
        bubbles.AddLast(bubble);
        if (bubbles.Count > MaxLines)
            RemoveOldest();
        UpdateBounds();
        ScrollIfPending();
        bubble.Object.GetOrAdd<ScaleTween>().Play(new(0.8f), new(1), AppearSeconds, curve: Ease.OutBack);
    }

    /// <summary>Scrolls to the newest line as soon as no finger holds the list.</summary>
    public void ScrollToEnd() => isScrollPending = true;

    protected override void Frame()
    {
        if (olderLines.Count > 0)
            ShowOlder(LinesPerFrame);
        if (isScrollPending)
            ScrollIfPending();
    }

    /// <summary>Scrolls to the newest line if that is pending, unless the player drags the list elsewhere.</summary>
    void ScrollIfPending()
    {
        if (view.IsDragging)
            isScrollPending = false;
        if (!isScrollPending || view.IsHeld)
            return;
        view.ResetPosition();
        isScrollPending = false;
    }

    void ShowOlder(int count)
    {
        for (; count > 0 && bubbles.Count < MaxLines && olderLines.TryPop(out var line); count--)
        {
            var bubble = CreateBubble(line, top + Gap, isBelow: false);
            top += Gap + bubble.Height;
            bubbles.AddFirst(bubble);
        }
        if (bubbles.Count >= MaxLines)
            olderLines.Clear();
        UpdateBounds();
    }

    /// <summary>Creates a bubble above or below an edge of the existing ones.</summary>
    ChatBubble CreateBubble(ChatContextBase line, float edge, bool isBelow)
    {
        var bubble = new ChatBubble(line, link => LinkTouched?.Invoke(link));
        float distanceToSide = (Width - bubble.Width) / 2 - Margin;
        float x = bubble.Alignment switch
        {
            Align.Start => -distanceToSide,
            Align.End => distanceToSide,
            _ => 0,
        };
        float y = isBelow ? edge - bubble.Height / 2 : edge + bubble.Height / 2;
        view.With(bubble.At(x, y));
        return bubble;
    }

    void RemoveOldest()
    {
        var oldest = bubbles.First!.Value;
        bubbles.RemoveFirst();
        top -= Gap + oldest.Height;
        oldest.Object.Destroy();
    }

    void UpdateBounds() => view.ContentBounds = new(-Width / 2, Width / 2, bottom, top);
}
