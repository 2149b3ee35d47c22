/*
 * Asks for one of four reasons and sends a report about a chat message to the server. The
 * constructor creates the rows and Build arranges them, both without the parameters; OnOpen then
 * fills in the name and the message and clears the selection. SelectReason keeps the chosen
 * number, the radio buttons and the send button in step. A successful reply closes the popup and
 * then notifies the caller.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Lets the player report a chat message and select a reason.</summary>
[LoadingBlockDefinition(typeof(ChatReportPopupLoadingBlock))]
public sealed class ChatReportPopup : DataPopup
{
    /// <summary>
    /// Each number from 1 to this one needs a text under CHAT_REPORT_REASON_ and is sent to the
    /// server as it is.
    /// </summary>
    const int ReasonCount = 4;
    const float RadioButtonSize = 36;
    const float RadioButtonBorder = 4;
    const float RowHeight = 76;

    readonly Label titleLabel = Title("");
    readonly Label reasonChatMessage = Message("", ContentWidth - 2 * Theme.Cards.BoxPadding);
    readonly (ListRow Row, Shape Dot)[] reasons;
    readonly VL2ButtonDirection confirmButton = Button(
        "CHAT_REPORT_SEND".UiLocalize(),
        ButtonStyles.Primary,
        Theme.Popups.ButtonWidth
    );

    /// <summary>The selected reason, starting with 1. 0 if none is selected.</summary>
    int currentReasonNumber;

    public ChatReportPopup() => reasons = [.. Enumerable.Range(1, ReasonCount).Select(CreateReason)];

    /// <summary>
    /// Requires InitData to be set and of the popup's own type. For this reason it is first read in
    /// OnOpen, not in the constructor or in Build.
    /// </summary>
    ChatReportPopupParam Param => ((ChatReportPopupInitData)InitData!).Param;

    public static ChatReportPopup Create(ChatReportPopupParam param) => CreatePopup<ChatReportPopup>(param);

    protected override void Build()
    {
        reasonChatMessage.Align = TextAlign.Left;
        titleLabel.MaxWidth = ContentWidth;
        var card = PopupCard(
            "flag",
            titleLabel,
            Box(reasonChatMessage),
            Column(Theme.ListGap, [.. reasons.Select(static reason => reason.Row)]),
            confirmButton.OnClick(OnClickConfirm)
        );
        card.Gap = TextGap;
        CloseButton(card).OnClick(Close);
        SetContent(card);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        titleLabel.Text = "CHAT_REPORT_TITLE".UiLocalize(Param.TargetNickname);
        reasonChatMessage.Text = Param.ChatMessage;
        // Clears the choice and disables the send button, so that a reason has to be picked after
        // each opening.
        SelectReason(0);
    }

    protected override void OnClose() { }

    (ListRow Row, Shape Dot) CreateReason(int number)
    {
        var dot = new Shape(RadioButtonSize / 2, RadioButtonSize / 2, Theme.Pink, Shape.Round);
        var radioButton = new Shape(RadioButtonSize, RadioButtonSize, SKColors.White, Shape.Round)
            .WithBorder(new(RadioButtonBorder, Theme.Controls.CheckboxBorderColor))
            .With(dot);
        string text = $"CHAT_REPORT_REASON_{number}".UiLocalize();
        // The lambda captures this row's own number, so each row selects itself. Selecting goes
        // through SelectReason, which also clears the other rows.
        var row = ListRow(ContentWidth, radioButton, text, end: new Widget()).OnClick(() => SelectReason(number));
        row.Height = RowHeight;
        return (row, dot);
    }

    /// <summary>
    /// The only place that changes the selection. Reasons count from 1 but the array from 0: number
    /// 3 marks the row at index 2, while 0 matches no row and disables the button.
    /// </summary>
    void SelectReason(int number)
    {
        currentReasonNumber = number;
        confirmButton.SetEnabled(number > 0);
        foreach (var (i, (row, dot)) in reasons.Index())
        {
            bool isSelected = i + 1 == number;
            dot.Object.Active = isSelected;
            row.State = isSelected ? ListRowState.Selected : ListRowState.Normal;
        }
    }

    /// <summary>Sends the report. The popup stays open if the server rejects it.</summary>
    void OnClickConfirm()
    {
        // Keeps a number outside 1 to 4 from being sent, independently of the state of the button.
        if (currentReasonNumber is < 1 or > ReasonCount)
            return;
        new WebRequest2()
            .addPolice(Param.TargetGuid, currentReasonNumber, Param.ChatMessage)
            .SendWithReply(
                this,
                isReported =>
                {
                    // Leaves the popup and the selection as they are, so the player can send
                    // again.
                    if (!isReported)
                        return;
                    // Closing comes first, so the callback can open something else without this
                    // popup on top.
                    Close();
                    Param.ReportComplete?.Invoke();
                }
            );
    }
}

public sealed class ChatReportPopupParam : PopupParam
{
    public int TargetGuid { get; init; }
    public string TargetNickname { get; init; } = "";

    /// <summary>The reported message, exactly as it was received.</summary>
    public string ChatMessage { get; init; } = "";
    /// <summary>
    /// Called once the server has accepted the report. May be null if the caller needs no notice.
    /// </summary>
    public Action? ReportComplete { get; init; }
}

/// <summary>
/// Binds the parameters to the type that Param casts InitData to; both have to match.
/// </summary>
public sealed class ChatReportPopupInitData : PopupInitData<ChatReportPopupParam>;

/// <summary>
/// Named in the attribute of ChatReportPopup, which ties the popup to this block and its init data.
/// </summary>
public sealed class ChatReportPopupLoadingBlock : PopupLoadingBlock<ChatReportPopupParam, ChatReportPopupInitData>;
