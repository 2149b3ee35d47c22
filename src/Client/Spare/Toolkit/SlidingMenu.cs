using Orrik.Host;

namespace Velmora;

/// <summary>
/// Buttons in a line, named by their numbers. The chosen one glides to its place; those before it slide one way, those
/// after it the other.
/// </summary>
public abstract class SlidingMenu : Component
{
    /// <summary>Room that the layout adds between two buttons.</summary>
    public float f_PosTime { get; set; }

    /// <summary>Per cent of the rest of its way that a button makes in a frame.</summary>
    public float f_MovSpd { get; set; } = 20;

    /// <summary>How far buttons slide away.</summary>
    public float f_MoveDis { get; set; }

    /// <summary>The line runs to the right, not down.</summary>
    public bool VerticalOption { get; set; }

    /// <summary>The chosen button.</summary>
    public SceneObject? CHK_BTN { get; protected set; }

    protected IEnumerable<SlidingButton> Buttons =>
        Object.Children.Select(static child => child.Get<SlidingButton>()).OfType<SlidingButton>();

    /// <summary>Chooses a button.</summary>
    public void BtnClick(SceneObject button)
    {
        CHK_BTN = button;
        int selectedNumber = int.Parse(button.Name);
        foreach (var other in Buttons)
            other.Side = int.Parse(other.Object.Name).CompareTo(selectedNumber);
    }

    protected override void Created() => AddDistances(keepsHeight: false);

    /// <summary>Lays the line out from where the buttons stand: each time they move on.</summary>
    protected void AddDistances(bool keepsHeight)
    {
        int position = 0;
        foreach (var button in Buttons)
        {
            var buttonObject = button.Object;
            float distance = f_PosTime * ++position;
            buttonObject.Position = VerticalOption
                ? new(buttonObject.X + distance, keepsHeight ? buttonObject.Y : 0, 0)
                : new(0, buttonObject.Y - distance, 0);
        }
    }
}

/// <summary>A button of such a line.</summary>
public abstract class SlidingButton : Component
{
    SlidingMenu menu = null!;
    ZQ2_ToggleButtonAnimator? animator;
    float initialPosition;

    /// <summary>Before the chosen one (-1), chosen (0) or behind it (1); null until one is chosen.</summary>
    internal int? Side { get; set; }

    /// <summary>Whether a button of a row keeps its height while it slides.</summary>
    private protected virtual bool KeepsHeight => false;

    public void OnClick() => menu.BtnClick(Object);

    protected override void Created() =>
        (Object.Get<VL2ButtonDirection>()?.Clicked ?? Object.GetOrAdd<Trigger>().Clicked).Add(OnClick);

    protected override void Started()
    {
        menu = Object.FindInParents<SlidingMenu>()!;
        animator = Object.Get<ZQ2_ToggleButtonAnimator>();
        initialPosition = menu.VerticalOption ? Object.X : Object.Y;
    }

    protected override void Frame()
    {
        if (Side is not { } side)
            return;
        animator?.b_Enabled = side == 0;
        float fraction = menu.f_MovSpd * 0.01f;
        float distance = side * menu.f_MoveDis;
        if (fraction > 1)
            return;
        Object.Position = menu.VerticalOption
            ? new(Blend.Lerp(Object.X, initialPosition + distance, fraction), KeepsHeight ? Object.Y : 0, 0)
            : new(0, Blend.Lerp(Object.Y, initialPosition - distance, fraction), 0);
    }
}

/// <summary>The menu of the shops and of the sector map.</summary>
public class ZQ2_ShopMenuSelectController : SlidingMenu
{
    /// <summary>Lays the line out anew and lets all buttons slide away; none is chosen.</summary>
    public void ResetAll()
    {
        ResetPosition();
        CHK_BTN = null;
        foreach (var button in Buttons)
            button.Side = 1;
    }

    public void ResetPosition() => AddDistances(keepsHeight: false);
}

public class ZQ2_ShopMenuButtonController : SlidingButton;

/// <summary>The menu of the main quests, which also gives its screen a step in every frame.</summary>
public class ZQ2_MainQuestSelectController : SlidingMenu
{
    Action? updateEvent;

    public void SetUpdateEvent(Action action) => updateEvent = action;

    public void Reset() => AddDistances(keepsHeight: true);

    protected override void Frame() => updateEvent?.Invoke();
}

public class ZQ2_MainQuestButtonController : SlidingButton
{
    private protected override bool KeepsHeight => true;
}
