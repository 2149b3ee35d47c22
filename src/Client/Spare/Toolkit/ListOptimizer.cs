using Orrik.Host;

namespace Velmora;

/// <summary>
/// Switches off those items of a list that lie far outside the view, group by group. The first and the last item always
/// stay.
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

    /// <summary>Runs an action while every item is on.</summary>
    public void Lock(Action action)
    {
        if (Object.ActiveInHierarchy)
        {
            Run(RunLocked(action));
            return;
        }
        ShowAll(); // nobody sees it: no frame to wait for
        action();
    }

    protected override void Frame()
    {
        if (isLocked || ++counter < kUpdateInterval)
            return;
        counter = 0;
        int count = container.Children.Count;
        if (count < groupSize)
            return;
        bool isHeld = Touches.All.Count > 0; // under a finger nothing disappears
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
        var (region, offset, scale) = (clippingPanel.Region, clippingPanel.Offset, container.Scale);
        return verticalMode
            ? offset.Y - first.Y * scale.Y > 1.5f * region.Height || offset.Y - last.Y * scale.Y < -0.5f * region.Height
            : first.X * scale.X - offset.X > 1.5f * region.Width || last.X * scale.X - offset.X < -0.5f * region.Width;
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
            (isLocked, counter) = (false, 0);
        }
    }
}

/// <summary>
/// Bends a list that runs down onto an arc: its middle stands out to the right, the rest shrinks and falls back.
/// </summary>
public class EllipseList : Component
{
    List<UIReuseDragScrollView> draggables = [];

    public required ScrollView scrollView { get; set; }
    public float MinScale { get; set; } = 0.6f;
    public float ScalePad { get; set; } = 400;
    public float Radius { get; set; } = 400;

    /// <summary>Looks for the items, which are what the list can be dragged by.</summary>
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
            float scale = Math.Max(t < 0.00001f ? 1 : MathF.Sin(MathF.PI * t) / (MathF.PI * t), MinScale);
            itemObject.Scale = new(scale, scale, 1);
            itemObject.X = Math.Abs(y) >= Radius - 0.00001f ? -Radius : MathF.Sqrt(Radius * Radius - y * y) - Radius;
        }
    }
}
