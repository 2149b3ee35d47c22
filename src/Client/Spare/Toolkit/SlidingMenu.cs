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
        int chosen = int.Parse(button.Name);
        foreach (var other in Buttons)
            other.Goal = int.Parse(other.Object.Name).CompareTo(chosen);
    }

    protected override void Created() => Spread(keepsHeight: false);

    /// <summary>Lays the line out from where the buttons stand: each time they move on.</summary>
    protected void Spread(bool keepsHeight)
    {
        int place = 0;
        foreach (var button in Buttons)
        {
            var thing = button.Object;
            float way = f_PosTime * ++place;
            thing.Position = VerticalOption
                ? new(thing.X + way, keepsHeight ? thing.Y : 0, 0)
                : new(0, thing.Y - way, 0);
        }
    }
}

/// <summary>A button of such a line.</summary>
public abstract class SlidingButton : Component
{
    SlidingMenu menu = null!;
    ZQ2_ToggleButtonAnimator? animator;
    float home;

    /// <summary>Before the chosen one (-1), chosen (0) or behind it (1); null until one is chosen.</summary>
    internal int? Goal { get; set; }

    /// <summary>Whether a button of a row keeps its height while it slides.</summary>
    private protected virtual bool KeepsHeight => false;

    public void OnClick() => menu.BtnClick(Object);

    protected override void Created() =>
        (Object.Get<VL2ButtonDirection>()?.Clicked ?? Object.Need<Trigger>().Clicked).Add(OnClick);

    protected override void Started()
    {
        menu = Object.Above<SlidingMenu>()!;
        animator = Object.Get<ZQ2_ToggleButtonAnimator>();
        home = menu.VerticalOption ? Object.X : Object.Y;
    }

    protected override void Frame()
    {
        if (Goal is not { } side)
            return;
        animator?.b_Enabled = side == 0;
        float share = menu.f_MovSpd * 0.01f;
        float way = side * menu.f_MoveDis;
        if (share > 1)
            return;
        Object.Position = menu.VerticalOption
            ? new(Blend.Mix(Object.X, home + way, share), KeepsHeight ? Object.Y : 0, 0)
            : new(0, Blend.Mix(Object.Y, home - way, share), 0);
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
            button.Goal = 1;
    }

    public void ResetPosition() => Spread(keepsHeight: false);
}

public class ZQ2_ShopMenuButtonController : SlidingButton;

/// <summary>The menu of the main quests, which also gives its screen a step in every frame.</summary>
public class ZQ2_MainQuestSelectController : SlidingMenu
{
    Action? updateEvent;

    public void SetUpdateEvent(Action action) => updateEvent = action;

    public void Reset() => Spread(keepsHeight: true);

    protected override void Frame() => updateEvent?.Invoke();
}

public class ZQ2_MainQuestButtonController : SlidingButton
{
    private protected override bool KeepsHeight => true;
}
