using Orrik.Host;

namespace Velmora;

/// <summary>
/// A line of buttons. The name of each button's object is its number. The selected button moves to its initial
/// position, while those before and after it move away in opposite directions.
/// </summary>
public abstract class SlidingMenu : Component
{
    /// <summary>Distance that is added between two buttons.</summary>
    public float f_PosTime { get; set; }

    /// <summary>
    /// Percentage of the remaining distance that a button covers in each frame. Above 100, the buttons don't move.
    /// </summary>
    public float f_MovSpd { get; set; } = 20;

    /// <summary>Distance by which the other buttons move away.</summary>
    public float f_MoveDis { get; set; }

    /// <summary>
    /// Despite its name, arranges the buttons from left to right. By default, they are arranged from top to bottom.
    /// </summary>
    public bool VerticalOption { get; set; }

    /// <summary>The selected button.</summary>
    public SceneObject? CHK_BTN { get; protected set; }

    protected IEnumerable<SlidingButton> Buttons =>
        Object.Children.Select(static child => child.Get<SlidingButton>()).OfType<SlidingButton>();

    /// <summary>Selects a button.</summary>
    public void BtnClick(SceneObject button)
    {
        CHK_BTN = button;
        int selectedNumber = int.Parse(button.Name);
        foreach (var other in Buttons)
            other.Side = int.Parse(other.Object.Name).CompareTo(selectedNumber);
    }

    protected override void Created() => AddDistances(keepsHeight: false);

    /// <summary>
    /// Adds the distances between the buttons to their current positions. Each call moves the buttons further.
    /// </summary>
    protected void AddDistances(bool keepsHeight)
    {
        int position = 0;
        foreach (var button in Buttons)
        {
            position++;
            var buttonObject = button.Object;
            float distance = f_PosTime * position;
            float rowY = keepsHeight ? buttonObject.Y : 0;
            buttonObject.Position = VerticalOption
                ? new(buttonObject.X + distance, rowY, 0)
                : new(0, buttonObject.Y - distance, 0);
        }
    }
}

/// <summary>A button of a <see cref="SlidingMenu"/>.</summary>
public abstract class SlidingButton : Component
{
    SlidingMenu menu = null!;
    ZQ2_ToggleButtonAnimator? animator;
    float initialPosition;

    /// <summary>
    /// Position relative to the selected button: -1 before it, 0 for the selected button itself, and 1 after it. Null
    /// until a button is selected.
    /// </summary>
    internal int? Side { get; set; }

    /// <summary>Whether the button keeps its height while it moves horizontally.</summary>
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
        float rowY = KeepsHeight ? Object.Y : 0;
        Object.Position = menu.VerticalOption
            ? new(Blend.Lerp(Object.X, initialPosition + distance, fraction), rowY, 0)
            : new(0, Blend.Lerp(Object.Y, initialPosition - distance, fraction), 0);
    }
}

/// <summary>Menu of the shops and the sector map.</summary>
public class ZQ2_ShopMenuSelectController : SlidingMenu
{
    /// <summary>Arranges the buttons again and moves all of them away. Afterwards, none is selected.</summary>
    public void ResetAll()
    {
        ResetPosition();
        CHK_BTN = null;
        foreach (var button in Buttons)
            button.Side = 1;
    }

    public void ResetPosition() => AddDistances(keepsHeight: false);
}

/// <summary>A button of a <see cref="ZQ2_ShopMenuSelectController"/>.</summary>
public class ZQ2_ShopMenuButtonController : SlidingButton;

/// <summary>Menu of the main quests. It also calls a handler in every frame.</summary>
public class ZQ2_MainQuestSelectController : SlidingMenu
{
    Action? updateEvent;

    public void SetUpdateEvent(Action action) => updateEvent = action;

    public void Reset() => AddDistances(keepsHeight: true);

    protected override void Frame() => updateEvent?.Invoke();
}

/// <summary>A button of a <see cref="ZQ2_MainQuestSelectController"/>.</summary>
public class ZQ2_MainQuestButtonController : SlidingButton
{
    private protected override bool KeepsHeight => true;
}
