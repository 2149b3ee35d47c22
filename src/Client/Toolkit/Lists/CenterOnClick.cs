using Orrik.Host;

namespace Velmora;

/// <summary>Brings its object to the middle of the list around it, on a click or when it is asked to.</summary>
public class NodeCenterOnClick : Component
{
    const double Strength = 20;

    public bool useClickEvent { get; set; } = true;

    /// <summary>Called whenever such a movement is over, also when a finger cuts it short.</summary>
    public Action? EndEvent { get; set; }

    public void MoveToCenter(bool forceCenter = false) => Move(() => EndEvent?.Invoke());

    /// <summary>The same; it ends with the movement, or at once where nothing can move.</summary>
    public IEnumerator<object?> CR_MoveToCenter(bool forceCenter = false)
    {
        bool isThere = false;
        bool moves = Move(() =>
        {
            isThere = true;
            EndEvent?.Invoke();
        });
        if (moves)
            yield return Wait.Until(() => isThere);
    }

    /// <summary>
    /// Whether the list shows no room beyond its contents, though the object then stays beside the middle.
    /// </summary>
    private protected virtual bool KeepsInside => false;

    protected override void Created() =>
        Object
            .Need<Trigger>()
            .Clicked.Add(() =>
            {
                if (useClickEvent)
                    MoveToCenter();
            });

    bool Move(Action atRest)
    {
        var panel = Object.Parent?.Above<Panel>();
        if (panel is not { Clipping: Clipping.Hard or Clipping.Soft } || panel.Object.Get<ScrollView>() is not { } view)
            return false;
        if (KeepsInside && !view.Overflows(view.Axes))
            return false;
        var way = view.WayToMiddle(Object);
        view.SpringBy(KeepsInside ? view.Inside(way) : way, Strength, atRest);
        return true;
    }
}

/// <summary>
/// The same for items of lists that end at their edges. The list hears of the end as of that of a drag.
/// </summary>
public class WidgetCenterOnClick : NodeCenterOnClick
{
    public WidgetCenterOnClick() => EndEvent = () => Object.Above<ScrollView>()?.DragEnded.Run(this);

    private protected override bool KeepsInside => true;
}
