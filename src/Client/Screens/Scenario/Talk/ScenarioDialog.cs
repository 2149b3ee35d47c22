using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The window in which stories are told. There is one at most; between two talks it may be hidden.</summary>
public sealed partial class ScenarioDialog : Component
{
    const int DoubleSpeedFrameRate = 30;
    const double FadeSeconds = 0.2;

    Action? closeHandler;

    public static ScenarioDialog? Inst
    {
        get => field is { IsAlive: true } ? field : null;
        private set;
    }
    public static bool IsOpen => Inst != null;
    public static bool IsClose => !IsOpen;

    /// <summary>Lines are typed faster, and go by themselves.</summary>
    public static bool IsDoubleSpeed
    {
        get;
        set
        {
            VariableFrameController.Current?.OverrideFrameRate(value, DoubleSpeedFrameRate);
            field = value;
        }
    }

    /// <summary>The player wants to read no more of this window.</summary>
    public bool IsSkipped { get; private set; }

    /// <summary>Shows it, also in the midst of its closing.</summary>
    /// <param name="onClose">
    /// Told before it goes with all that stands in it, in place of what was to be told before.
    /// </param>
    public static ScenarioDialog Open(Action? onClose)
    {
        var dialog = Inst ??= Create();
        dialog.fade.Stop();
        dialog.fade.Value = 1;
        dialog.closeHandler = onClose;
        dialog.Object.Active = true;
        return dialog;
    }

    static ScenarioDialog Create()
    {
        var dialog = Template.Create<ScenarioDialog>(WidgetScreen.Inst.CameraTrans);
        FullScreenAnchorUpdater.UpdateAnchor(dialog.Object);
        iPhoneXAnchorInsetUpdater.UpdateAnchor(dialog.Object);
        return dialog;
    }

    /// <summary>Fades it out; a hidden one is gone at once.</summary>
    public static void Close() => Inst?.StartFadeOut();

    public void Skip() => IsSkipped = true;

    /// <summary>Shows its own button to skip, where no screen offers one.</summary>
    public void SetSkipButton(bool show) => skipButton.SetActive(show);

    /// <summary>Where the figure of this position stands: 0 left, 1 right, 2 centre.</summary>
    internal TalkStand GetStand(int index) => stands[index];

    /// <summary>Turns to who speaks. Without a name it is the story itself.</summary>
    /// <param name="star">Gives her tab its colour and icon; null for somebody who is no star.</param>
    internal void SetName(int index, string name, NewCharacterBase? star)
    {
        for (int i = 0; i < stands.Length; i++)
        {
            stands[i].SetSpeaking(i == index);
            if (name == "")
                nameTabs[i].SetActive(false);
            else
                nameTabs[i].SetSpeaking(i == index);
        }
        tail.SetTailType(name == "" ? ZQ2_DialogBallonActor.BalloonTailType.None : tailTypes[index]);
        if (name == "")
            return;
        var tab = nameTabs[index];
        tab.Show(name, star?.Element);
        tab.SetActive(true);
        tailFill.Color = tab.ElementColor;
    }

    internal void DisableNameTag(int index) => nameTabs[index].SetActive(false);

    void StartFadeOut()
    {
        if (!Object.ActiveInHierarchy)
            Finish();
        else
            fade.PlayTo(0, FadeSeconds).Ended += playback =>
            {
                if (playback.Completed || !Object.ActiveInHierarchy)
                    Finish(); // else it was opened again
            };
    }

    void Finish()
    {
        if (!IsAlive)
            return;
        if (closeHandler is { } handler)
            Log.TryRun(handler, $"{this}, closing");
        Object.Destroy();
    }
}
