using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The dialogue window of stories. There is at most one, which may be hidden between two dialogues.</summary>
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

    /// <summary>Whether lines are typed faster and continue without a tap.</summary>
    public static bool IsDoubleSpeed
    {
        get;
        set
        {
            VariableFrameController.Current?.OverrideFrameRate(value, DoubleSpeedFrameRate);
            field = value;
        }
    }

    /// <summary>Whether the player has skipped the remaining lines of this window.</summary>
    public bool IsSkipped { get; private set; }

    /// <summary>Opens the window, or shows it again if it is hidden or closing.</summary>
    /// <param name="onClose">
    /// Called before the window is destroyed together with its characters. Replaces the previous handler.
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

    /// <summary>Fades out the window and destroys it. A hidden one is destroyed at once.</summary>
    public static void Close() => Inst?.StartFadeOut();

    public void Skip() => IsSkipped = true;

    /// <summary>Shows or hides the window's own skip button, for screens without one.</summary>
    public void SetSkipButton(bool show) => skipButton.SetActive(show);

    /// <summary>Returns the stand of the character at a position: 0 is left, 1 is right, and 2 is the center.</summary>
    internal TalkStand GetStand(int index) => stands[index];

    /// <summary>Highlights the speaker of a line and shows her name. An empty name stands for the narrator.</summary>
    /// <param name="star">Determines the color and the icon of the name. Null for characters who aren't stars.</param>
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
                // Otherwise, the window was opened again meanwhile.
                if (playback.Completed || !Object.ActiveInHierarchy)
                    Finish();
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
