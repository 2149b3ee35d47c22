using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Base class of the popups in which the player enters a code. The OK button doesn't close the popup:
/// subclasses or callbacks do that after they have handled the code.
/// </summary>
public abstract class CodeInputPopup : Popup
{
    const int MaxCodeLength = 64;
    const float OwnCodeTextSize = 64;

    readonly InputField codeInput = Input(ContentWidth, "", MaxCodeLength).Large();

    /// <summary>The entered code, without spaces at both ends that are easily copied with it.</summary>
    protected string Code => codeInput.Text.Trim();

    protected Label TitleLabel { get; } = Title("");

    /// <summary>The lines above the input field.</summary>
    protected Column Lines { get; } = Column(Theme.ListGap);

    protected virtual string Icon => "key";

    protected abstract void OnClickOKButton();

    protected override void Build()
    {
        codeInput.Input.Submitted += codeInput.Input.Unfocus;
        var card = PopupCard(
            Icon,
            TitleLabel,
            Lines,
            codeInput,
            Button("COMMON_TEXT_OK".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth)
                .OnClick(OnClickOKButton)
        );
        card.Gap = TextGap;
        CloseButton(card).OnClick(Close);
        SetContent(card);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        codeInput.Input.Focus();
    }

    protected override void OnClose() { }

    /// <summary>Sets the title and replaces the lines above the input field.</summary>
    protected void SetDescription(string title, params IEnumerable<string> lines)
    {
        TitleLabel.Text = title;
        Lines.Object.DestroyAllChildren();
        foreach (var line in lines)
            Lines.With(CreateLine(line));
    }

    protected static Label CreateLine(string text) => Message(text, ContentWidth);

    /// <summary>Creates a row with a code of the player's own and a button that copies it.</summary>
    internal static Row CreateOwnCodeRow(string code) =>
        Row(
            Theme.Gap,
            Text(code, OwnCodeTextSize, Theme.TextColors.Pink),
            Button("CODE_COPY".UiLocalize())
                .OnClick(() =>
                {
                    Platform.Device.Clipboard = code;
                    Toast.Instance.ShowMiddleToast("CODE_COPIED".UiLocalize());
                })
        );
}
