using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Lets the player report what somebody wrote in the chat, and say why.</summary>
[LoadingBlockDefinition(typeof(ChatReportPopupLoadingBlock))]
public sealed class ChatReportPopup : DataPopup
{
    const int Reasons = 4;
    const float MarkSize = 36;
    const float MarkRing = 4;
    const float RowHeight = 76;

    readonly Label titleLabel = Title("");
    readonly Label reasonChatMessage = Message("", InnerWidth - 2 * Theme.Cards.BoxPadding);
    readonly (ListLine Line, Shape Dot)[] reasons;
    readonly VL2ButtonDirection confirmButton = Button(
        "CHAT_REPORT_SEND".UiLocalize(),
        Look.Go,
        Theme.Popups.ButtonWidth
    );
    int currentReasonNumber;

    public ChatReportPopup() =>
        reasons = [
            .. Enumerable
                .Range(1, Reasons)
                .Select(number =>
                {
                    var dot = new Shape(MarkSize / 2, MarkSize / 2, Theme.Pink, Shape.Round);
                    var mark = new Shape(MarkSize, MarkSize, SKColors.White, Shape.Round)
                        .Ringed(new(MarkRing, Theme.Controls.CheckLine))
                        .With(dot);
                    var line = ListRow(InnerWidth, mark, $"CHAT_REPORT_REASON_{number}".UiLocalize(), end: new Widget())
                        .Then(() => Choose(number));
                    line.Height = RowHeight;
                    return (line, dot);
                }),
        ];

    ChatReportPopupParam Param => ((ChatReportPopupInitData)InitData!).Param;

    public static ChatReportPopup Create(ChatReportPopupParam param) => CreatePopup<ChatReportPopup>(param);

    protected override void Build()
    {
        reasonChatMessage.Align = TextAlign.Left;
        titleLabel.MaxWidth = InnerWidth;
        var card = PopupCard(
            "flag",
            titleLabel,
            Box(reasonChatMessage),
            Column(Theme.ListGap, [.. reasons.Select(static reason => reason.Line)]),
            confirmButton.Then(OnClickConfirm)
        );
        card.Gap = TextDown;
        CloseButton(card).Then(Close);
        Dress(card);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        (titleLabel.Text, reasonChatMessage.Text) = (
            "CHAT_REPORT_TITLE".UiLocalize(Param.TargetNickname),
            Param.ChatMessage
        );
        Choose(0);
    }

    protected override void OnClose() { }

    void Choose(int number)
    {
        currentReasonNumber = number;
        confirmButton.SetEnabled(number > 0);
        foreach (var (i, (line, dot)) in reasons.Index())
        {
            dot.Object.Active = i + 1 == number;
            line.State = dot.Object.Active ? LineState.Selected : LineState.Plain;
        }
    }

    /// <summary>Only what the server has taken is reported.</summary>
    void OnClickConfirm()
    {
        if (currentReasonNumber is < 1 or > Reasons)
            return;
        new WebRequest2()
            .addPolice(Param.TargetGuid, currentReasonNumber, Param.ChatMessage)
            .Ask(
                this,
                isReported =>
                {
                    if (!isReported)
                        return;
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

    /// <summary>What she wrote, as it came.</summary>
    public string ChatMessage { get; init; } = "";
    public Action? ReportComplete { get; init; }
}

public sealed class ChatReportPopupInitData : PopupInitData<ChatReportPopupParam>;

public sealed class ChatReportPopupLoadingBlock : PopupLoadingBlock<ChatReportPopupParam, ChatReportPopupInitData>;
