using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows whether the bot is active, and lets a developer turn it on and off, even while all other touches are blocked.
/// </summary>
public sealed class BotSwitch : Component
{
    const float Left = 32;
    const float Bottom = 64;

    readonly IconLabel statusLabel = Pill("bolt", Theme.Pink, "Bot");
    readonly VL2Checkbox toggle = Switch(on: true);
    readonly Widget toggleArea = new Widget().Sized(Theme.Controls.SwitchWidth, Theme.Controls.SwitchHeight);

    public BotSwitch(Action onToggle)
    {
        Object.With(statusLabel, toggleArea.With(toggle).Anchored(left: Left, bottom: Bottom));
        toggle.Changed.Add(onToggle);
    }

    public void Show(bool isOn)
    {
        statusLabel.Object.Active = isOn;
        toggle.SetCheck(isOn);
    }

    protected override void Frame()
    {
        if (Touches.ReachWidgets)
            return; // The switch gets its touches like any other widget.
        foreach (var touch in Touches.All)
        {
            if (touch.Phase != TouchPhase.Began)
                continue;
            var point = Camera.ToLocalPoint(toggleArea.Object, touch.Position);
            bool isOutside = Math.Abs(point.X) > toggleArea.Width / 2 || Math.Abs(point.Y) > toggleArea.Height / 2;
            if (isOutside)
                continue;
            toggle.OnClick();
            return;
        }
    }
}
