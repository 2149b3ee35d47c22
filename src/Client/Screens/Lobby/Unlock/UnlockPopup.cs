using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Tells the player that a feature is unlocked. Only one such popup can be open, and only its buttons close it, because
/// a story may wait for the answer.
/// </summary>
public sealed class UnlockPopup : Popup
{
    const int OneButton = 0;
    const int TwoButtons = 1;
    const string DefaultIcon = "unlock";

    readonly Label title = Title("");
    readonly Label context = Message("", ContentWidth);
    readonly Icon icon = new(DefaultIcon, Theme.Popups.PopupIconGlyphSize);
    VL2ButtonDirection[] buttons = [];
    Action? callback1;
    Action? callback2;

    /// <summary>The open popup, or null. A popup that is closing does not count.</summary>
    public static UnlockPopup? Inst
    {
        get => field is { IsAlive: true, IsClosing: false } ? field : null;
        private set;
    }

    public static new bool IsOpen => Inst != null;
    public static bool IsClose => !IsOpen;

    /// <summary>
    /// Opens the popup. It has a second button if there is a second callback. Does nothing if such a popup is already
    /// open.
    /// </summary>
    /// <param name="context">Text below the title.</param>
    /// <param name="spriteName">Name of the icon. If it is unknown, the popup shows an open padlock.</param>
    /// <param name="callback1">Called when the player accepts with the first button.</param>
    /// <param name="callback2">Called when the player declines with the second button.</param>
    /// <param name="buttonText1">Text of the first button. If it is empty, the button has the default text.</param>
    /// <param name="buttonText2">Text of the second button. If it is empty, the button has the default text.</param>
    public static void Open(
        string title,
        string context,
        string spriteName,
        Action? callback1,
        Action? callback2,
        string buttonText1,
        string buttonText2
    )
    {
        if (IsOpen)
            return;
        Inst = CreatePopup<UnlockPopup>(callback2 == null ? OneButton : TwoButtons);
        Inst.Init(title, context, spriteName, callback1, callback2, buttonText1, buttonText2);
        Inst.Open();
    }

    public void OnCallback1()
    {
        Debug.Log("OnCallback1");
        CloseWithAnswer(eSoundList.SFX_Com_Ok, callback1);
    }

    public void OnCallback2()
    {
        Debug.Log("OnCallback2");
        CloseWithAnswer(eSoundList.SFX_Com_Cancel, callback2);
    }

    protected override void Build()
    {
        CloseableByBackButton = false;
        var firstButton = Button("", ButtonStyles.Primary, Theme.Popups.ButtonWidth)
            .WithSound(eSoundList.None)
            .OnClick(OnCallback1);
        buttons = [firstButton];
        if (Object.Template?.Variant == TwoButtons)
        {
            var secondButton = Button("", width: Theme.Popups.ButtonWidth)
                .WithSound(eSoundList.None)
                .OnClick(OnCallback2);
            buttons = [firstButton, secondButton];
        }
        var card = PopupCard(
            PopupIcon(
                new Shape(
                    Theme.Popups.PopupIconInnerSize,
                    Theme.Popups.PopupIconInnerSize,
                    Theme.PrimaryGradient,
                    Shape.Round
                ).With(icon)
            ),
            Column(TextGap, title, context),
            Row(Theme.Popups.ButtonGap, [.. buttons.AsEnumerable().Reverse()]) // The first answer is on the right.
        );
        card.Gap = GapAboveButtons;
        SetContent(card);
    }

    protected override void OnOpen() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);

    /// <summary>
    /// Runs the second action, or the only one, if the popup closes without an answer. This happens when its screen
    /// closes.
    /// </summary>
    protected override void OnClose() => TakeCallback(callback2 ?? callback1)?.Invoke();

    void Init(
        string title,
        string context,
        string spriteName,
        Action? callback1,
        Action? callback2,
        params ReadOnlySpan<string> buttonTexts
    )
    {
        this.title.Text = title;
        this.context.Text = context.UnescapeNewLines();
        this.callback1 = callback1;
        this.callback2 = callback2;
        if (Icons.Find(spriteName) != null)
            icon.Name = spriteName;
        const string defaultTextKey = "DEFAULT_BUTTON_TEXT";
        string[] defaultTexts =
        [
            StringAccessor.Popup.GetPositiveButtonText(defaultTextKey),
            StringAccessor.Popup.GetNegativeButtonText(defaultTextKey),
        ];
        for (int i = 0; i < buttons.Length; i++)
            buttons[i].Text = buttonTexts[i] == "" ? defaultTexts[i] : buttonTexts[i];
    }

    /// <summary>
    /// Runs the action of the clicked button and closes the popup. Does nothing if the popup is already closing.
    /// </summary>
    void CloseWithAnswer(eSoundList sound, Action? action)
    {
        if (IsClosing)
            return;
        VL2AudioPlayer.Play(sound);
        var selectedAction = TakeCallback(action);
        Close();
        selectedAction?.Invoke();
    }

    /// <summary>Clears both callbacks, so that only one of them ever runs, and returns the given one.</summary>
    Action? TakeCallback(Action? action)
    {
        callback1 = null;
        callback2 = null;
        return action;
    }
}
