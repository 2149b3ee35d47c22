using Orrik.Host;

namespace Velmora;

/// <summary>
/// Hides items of a list that are far outside of the visible area, group by group. The first and the last item always
/// stay visible.
/// </summary>
public class ListOptimizer : Component
{
    const int kUpdateInterval = 4;

    int counter;
    bool isLocked;

    public required Panel clippingPanel { get; set; }
    public required SceneObject container { get; set; }
    public int groupSize { get; set; } = 8;
    public bool verticalMode { get; set; } = true;

    /// <summary>Runs an action while all items are active.</summary>
    public void Lock(Action action)
    {
        if (Object.ActiveInHierarchy)
        {
            Run(RunLocked(action));
            return;
        }

        // The list is hidden, so there is no frame to wait for.
        ShowAll();
        action();
    }

    protected override void Frame()
    {
        if (isLocked)
            return;
        counter++;
        if (counter < kUpdateInterval)
            return;
        counter = 0;
        int count = container.Children.Count;
        if (count < groupSize)
            return;
        bool isHeld = Touches.All.Count > 0; // Nothing may disappear while the player touches the list.
        for (int group = 0; group < count / groupSize; group++)
        {
            int first = Math.Max(group * groupSize, 1);
            int last = Math.Min((group + 1) * groupSize, count - 1) - 1;
            bool isFar = IsFar(container.Children[first], container.Children[last]);
            if (isFar && isHeld)
                continue;
            for (int i = first; i <= last; i++)
                container.Children[i].Active = !isFar;
        }
    }

    bool IsFar(SceneObject first, SceneObject last)
    {
        var region = clippingPanel.Region;
        var offset = clippingPanel.Offset;
        var scale = container.Scale;
        if (verticalMode)
        {
            bool isFarBelow = offset.Y - first.Y * scale.Y > 1.5f * region.Height;
            bool isFarAbove = offset.Y - last.Y * scale.Y < -0.5f * region.Height;
            return isFarBelow || isFarAbove;
        }
        bool isFarRight = first.X * scale.X - offset.X > 1.5f * region.Width;
        bool isFarLeft = last.X * scale.X - offset.X < -0.5f * region.Width;
        return isFarRight || isFarLeft;
    }

    void ShowAll()
    {
        foreach (var item in container.Children)
            item.Active = true;
    }

    IEnumerator<object?> RunLocked(Action action)
    {
        isLocked = true;
        try
        {
            yield return Wait.EndOfFrame;
            ShowAll();
            yield return Wait.EndOfFrame;
            action();
        }
        finally
        {
            isLocked = false;
            counter = 0;
        }
    }
}

/// <summary>Bends a vertical list to an arc: the item in the middle is the largest and farthest to the right.</summary>
public class EllipseList : Component
{
    List<UIReuseDragScrollView> draggables = [];

    public required ScrollView scrollView { get; set; }
    public float MinScale { get; set; } = 0.6f;

    /// <summary>Distance from the middle at which items without a minimum size would disappear.</summary>
    public float ScalePad { get; set; } = 400;

    /// <summary>Radius of the arc.</summary>
    public float Radius { get; set; } = 400;

    /// <summary>Finds the items of the list. They are the objects by which it can be dragged.</summary>
    public void Initialize() => draggables = scrollView.Object.FindAllInChildren<UIReuseDragScrollView>();

    protected override void Started() => Initialize();

    protected override void Frame()
    {
        foreach (var item in draggables)
        {
            if (!item.IsAlive)
                continue;
            var itemObject = item.Object;
            float y = Object.ToLocal(itemObject.WorldPosition).Y;
            float t = y * y / (ScalePad * ScalePad);
            // sin(x) / x decreases smoothly from 1 in the middle to 0.
            float scale = t < 0.00001f ? 1 : MathF.Sin(MathF.PI * t) / (MathF.PI * t);
            scale = Math.Max(scale, MinScale);
            itemObject.Scale = new(scale, scale, 1);
            bool isBeyondArc = Math.Abs(y) >= Radius - 0.00001f;
            itemObject.X = isBeyondArc ? -Radius : MathF.Sqrt(Radius * Radius - y * y) - Radius;
        }
    }
}
