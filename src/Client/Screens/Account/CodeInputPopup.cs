using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A popup in which the player types a code. It stays until whoever takes the code closes it.</summary>
public abstract class CodeInputPopup : Popup
{
    const int MaxCodeLength = 64;
    const float OwnCodeTextSize = 64;

    readonly InputField codeInput = Input(ContentWidth, "", MaxCodeLength).Large();

    /// <summary>Without the blanks that come along when a code is pasted.</summary>
    protected string Code => codeInput.Text.Trim();

    protected Label TitleLabel { get; } = Title("");

    /// <summary>What stands above the field.</summary>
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

    protected void SetDescription(string title, params IEnumerable<string> lines)
    {
        TitleLabel.Text = title;
        Lines.Object.DestroyAllChildren();
        foreach (var line in lines)
            Lines.With(CreateLine(line));
    }

    protected static Label CreateLine(string text) => Message(text, ContentWidth, Theme.SecondaryTextColor);

    /// <summary>The player's own code, to read out or to copy.</summary>
    internal static Row CreateOwnCodeRow(string code) =>
        Row(
            Theme.Gap,
            Text(code, OwnCodeTextSize, Theme.Pink),
            Button("CODE_COPY".UiLocalize())
                .OnClick(() =>
                {
                    Platform.Device.Clipboard = code;
                    Toast.Instance.ShowMiddleToast("CODE_COPIED".UiLocalize());
                })
        );
}
