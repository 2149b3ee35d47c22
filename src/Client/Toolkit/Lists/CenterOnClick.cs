using Orrik.Host;

namespace Velmora;

/// <summary>Brings its object to the middle of the list around it, on a click or when it is asked to.</summary>
public class NodeCenterOnClick : Component
{
    const double Strength = 20;

    public bool useClickEvent { get; set; } = true;

    /// <summary>Called whenever such a movement is over, also when a finger cuts it short.</summary>
    public Action? EndEvent { get; set; }

    public void MoveToCenter(bool forceCenter = false) => StartMoving(() => EndEvent?.Invoke());

    /// <summary>The same; it ends with the movement, or at once where nothing can move.</summary>
    public IEnumerator<object?> CR_MoveToCenter(bool forceCenter = false)
    {
        bool hasEnded = false;
        bool isMoving = StartMoving(() =>
        {
            hasEnded = true;
            EndEvent?.Invoke();
        });
        if (isMoving)
            yield return Wait.Until(() => hasEnded);
    }

    /// <summary>
    /// Whether the list shows no room beyond its contents, though the object then stays beside the middle.
    /// </summary>
    private protected virtual bool StaysWithinBounds => false;

    protected override void Created() =>
        Object
            .GetOrAdd<Trigger>()
            .Clicked.Add(() =>
            {
                if (useClickEvent)
                    MoveToCenter();
            });

    bool StartMoving(Action ended)
    {
        var panel = Object.Parent?.FindInParents<Panel>();
        if (panel is not { Clipping: Clipping.Hard or Clipping.Soft } || panel.Object.Get<ScrollView>() is not { } view)
            return false;
        if (StaysWithinBounds && !view.HasOverflow(view.Axes))
            return false;
        var offset = view.GetOffsetToCenter(Object);
        view.SpringBy(StaysWithinBounds ? view.ClampOffset(offset) : offset, Strength, ended);
        return true;
    }
}

/// <summary>
/// The same for items of lists that end at their edges. The list hears of the end as of that of a drag.
/// </summary>
public class WidgetCenterOnClick : NodeCenterOnClick
{
    public WidgetCenterOnClick() => EndEvent = () => Object.FindInParents<ScrollView>()?.DragEnded.Run(this);

    private protected override bool StaysWithinBounds => true;
}
