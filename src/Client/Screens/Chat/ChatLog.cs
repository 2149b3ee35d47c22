using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The lines of the chat, the newest at the bottom. Of a long talk the last lines are there at once; older ones follow,
/// a few in each frame.
/// </summary>
public sealed class ChatLog : Widget
{
    const int Most = 200;
    const int AtOnce = 12;
    const int InAFrame = 2;
    const float Gap = 10;
    const float Side = 12;
    const double SpringSeconds = 0.3;

    readonly ScrollView view = new() { Start = Pivot.Bottom };
    readonly LinkedList<ChatBubble> bubbles = [];
    readonly Stack<ChatContextBase> older = [];
    float top;
    float bottom; // of all bubbles, on the view's plane
    bool follows;

    public ChatLog(float width)
    {
        Width = width;
        this.With(view);
        Resized += () => view.Size = new(Width, Height);
    }

    /// <summary>The player has touched a name.</summary>
    public event Action<ChatLink>? Touched;

    public int Count => bubbles.Count;

    /// <summary>In place of what stood there.</summary>
    public void Open(IReadOnlyList<ChatContextBase> lines)
    {
        foreach (var bubble in bubbles)
            bubble.Object.Destroy();
        bubbles.Clear();
        older.Clear();
        foreach (var line in lines.TakeLast(Most))
            older.Push(line);
        top = bottom = 0;
        ShowOlder(AtOnce);
        view.ResetPosition();
    }

    /// <summary>Whoever reads older lines isn't disturbed, and what lies under a finger stays there.</summary>
    public void Add(ChatContextBase line)
    {
        follows |= !view.Overflows(Axes.Y) || view.Share.Y > 0.99f;
        if (view.IsHeld)
            view.MoveBy(Vector2.Zero); // one that nothing has moved yet would follow by itself
        var bubble = Put(line, bottom - Gap, down: true);
        bottom -= Gap + bubble.Height;
        bubbles.AddLast(bubble);
        if (bubbles.Count > Most)
            DropOldest();
        Limit();
        Follow();
        bubble.Object.Need<ScaleTween>().Play(new(0.8f), new(1), SpringSeconds, curve: Ease.OutBack);
    }

    /// <summary>To the newest line, as soon as no finger holds the list.</summary>
    public void GoDown() => follows = true;

    protected override void Frame()
    {
        if (older.Count > 0)
            ShowOlder(InAFrame);
        if (follows)
            Follow();
    }

    void Follow()
    {
        if (view.IsDragging)
            follows = false;
        if (!follows || view.IsHeld)
            return;
        view.ResetPosition();
        follows = false;
    }

    void ShowOlder(int count)
    {
        for (; count > 0 && bubbles.Count < Most && older.TryPop(out var line); count--)
        {
            var bubble = Put(line, top + Gap, down: false);
            top += Gap + bubble.Height;
            bubbles.AddFirst(bubble);
        }
        if (bubbles.Count >= Most)
            older.Clear();
        Limit();
    }

    ChatBubble Put(ChatContextBase line, float edge, bool down)
    {
        var bubble = new ChatBubble(line, link => Touched?.Invoke(link));
        float room = (Width - bubble.Width) / 2 - Side;
        view.With(
            bubble.At(
                bubble.Side switch
                {
                    Align.Start => -room,
                    Align.End => room,
                    _ => 0,
                },
                down ? edge - bubble.Height / 2 : edge + bubble.Height / 2
            )
        );
        return bubble;
    }

    void DropOldest()
    {
        var oldest = bubbles.First!.Value;
        bubbles.RemoveFirst();
        top -= Gap + oldest.Height;
        oldest.Object.Destroy();
    }

    void Limit() => view.Bounds = new(-Width / 2, Width / 2, bottom, top);
}
