using Orrik.Host;

namespace Velmora;

/// <summary>
/// Scrolls the list around its object until the object is in the center, on a click or when code asks for it.
/// </summary>
public class NodeCenterOnClick : Component
{
    const double Strength = 20;

    public bool useClickEvent { get; set; } = true;

    /// <summary>Called whenever the movement has ended, even if the player has interrupted it.</summary>
    public Action? EndEvent { get; set; }

    /// <param name="forceCenter">Has no effect.</param>
    public void MoveToCenter(bool forceCenter = false) => StartMoving(() => EndEvent?.Invoke());

    /// <summary>
    /// Moves the object to the center. The routine ends together with the movement, or at once if nothing can be
    /// scrolled.
    /// </summary>
    /// <param name="forceCenter">Has no effect.</param>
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
    /// Whether the list never scrolls beyond its contents, even if the object can't reach the center then.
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

    /// <summary>Starts the movement. Returns false if there is nothing to scroll.</summary>
    bool StartMoving(Action ended)
    {
        var panel = Object.Parent?.FindInParents<Panel>();
        if (panel is not { Clipping: Clipping.Hard or Clipping.Soft } || panel.Object.Get<ScrollView>() is not { } view)
            return false;
        if (StaysWithinBounds && !view.HasOverflow(view.Axes))
            return false;
        var offset = view.GetOffsetToCenter(Object);
        if (StaysWithinBounds)
            offset = view.ClampOffset(offset);
        view.SpringBy(offset, Strength, ended);
        return true;
    }
}

/// <summary>
/// Scrolls the list around its object towards the object, but never beyond the list's contents. When the movement ends,
/// the list raises <see cref="ScrollView.DragEnded"/>.
/// </summary>
public class WidgetCenterOnClick : NodeCenterOnClick
{
    public WidgetCenterOnClick() => EndEvent = () => Object.FindInParents<ScrollView>()?.DragEnded.Run(this);

    private protected override bool StaysWithinBounds => true;
}
