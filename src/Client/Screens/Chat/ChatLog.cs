using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The lines of the chat, the newest at the bottom. Of a long talk the last lines are there at once; older ones follow,
/// a few in each frame.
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
    float top;
    float bottom; // of all bubbles, on the view's plane
    bool isScrollPending;

    public ChatLog(float width)
    {
        Width = width;
        this.With(view);
        Resized += () => view.Size = new(Width, Height);
    }

    /// <summary>The player has touched a name.</summary>
    public event Action<ChatLink>? LinkTouched;

    public int Count => bubbles.Count;

    /// <summary>In place of what stood there.</summary>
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

    /// <summary>Whoever reads older lines isn't disturbed, and what lies under a finger stays there.</summary>
    public void Add(ChatContextBase line)
    {
        isScrollPending |= !view.HasOverflow(Axes.Y) || view.NormalizedPosition.Y > 0.99f;
        if (view.IsHeld)
            view.MoveBy(Vector2.Zero); // one that nothing has moved yet would follow by itself
        var bubble = CreateBubble(line, bottom - Gap, isBelow: true);
        bottom -= Gap + bubble.Height;
        bubbles.AddLast(bubble);
        if (bubbles.Count > MaxLines)
            RemoveOldest();
        UpdateBounds();
        ScrollIfPending();
        bubble.Object.GetOrAdd<ScaleTween>().Play(new(0.8f), new(1), AppearSeconds, curve: Ease.OutBack);
    }

    /// <summary>To the newest line, as soon as no finger holds the list.</summary>
    public void ScrollToEnd() => isScrollPending = true;

    protected override void Frame()
    {
        if (olderLines.Count > 0)
            ShowOlder(LinesPerFrame);
        if (isScrollPending)
            ScrollIfPending();
    }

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

    ChatBubble CreateBubble(ChatContextBase line, float edge, bool isBelow)
    {
        var bubble = new ChatBubble(line, link => LinkTouched?.Invoke(link));
        float distanceToSide = (Width - bubble.Width) / 2 - Margin;
        view.With(
            bubble.At(
                bubble.Alignment switch
                {
                    Align.Start => -distanceToSide,
                    Align.End => distanceToSide,
                    _ => 0,
                },
                isBelow ? edge - bubble.Height / 2 : edge + bubble.Height / 2
            )
        );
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
