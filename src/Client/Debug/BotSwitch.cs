using Orrik.Host;

namespace Velmora;

/// <summary>Tells that the bot plays, and lets a developer stop it: also while touches reach nothing else.</summary>
public sealed class BotSwitch : Component
{
    const float Left = 32;
    const float Bottom = 64;

    readonly Mark mark = Pill("bolt", Theme.Pink, "Bot");
    readonly VL2Checkbox toggle = Switch(on: true);
    readonly Widget place = new Widget().Sized(Theme.Controls.SwitchWidth, Theme.Controls.SwitchHeight);

    public BotSwitch(Action toggled)
    {
        Object.With(mark, place.With(toggle).Hung(left: Left, bottom: Bottom));
        toggle.Changed.Add(toggled);
    }

    public void Show(bool isOn)
    {
        mark.Object.Active = isOn;
        toggle.SetCheck(isOn);
    }

    protected override void Frame()
    {
        if (Touches.ReachWidgets)
            return;
        foreach (var touch in Touches.All)
        {
            var point = Camera.OnPlane(place.Object, touch.Position);
            if (
                touch.Phase != TouchPhase.Began
                || Math.Abs(point.X) > place.Width / 2
                || Math.Abs(point.Y) > place.Height / 2
            )
                continue;
            toggle.OnClick();
            return;
        }
    }
}
