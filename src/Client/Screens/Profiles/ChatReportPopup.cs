using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Lets the player report what somebody wrote in the chat, and say why.</summary>
[LoadingBlockDefinition(typeof(ChatReportPopupLoadingBlock))]
public sealed class ChatReportPopup : DataPopup
{
    const int Reasons = 4;
    const float MarkSize = 36, MarkRing = 4, RowHeight = 76;

    readonly Label titleLabel = Title(""), reasonChatMessage = Message("", InnerWidth - 2 * Theme.Cards.BoxPadding);
    readonly ListLine[] reasons;
    readonly VL2ButtonDirection confirmButton = Button("CHAT_REPORT_SEND".UiLocalize(), Look.Go, Theme.Popups.ButtonWidth);
    int currentReasonNumber;

    public ChatReportPopup() => reasons = [.. Enumerable.Range(1, Reasons).Select(number =>
    {
        var line = ListRow(InnerWidth, new Shape(MarkSize, MarkSize, SkiaSharp.SKColors.White, Shape.Round).Ringed(new(MarkRing, Theme.Controls.CheckLine)), $"CHAT_REPORT_REASON_{number}".UiLocalize(), end: new Widget()).Then(() => Choose(number));
        line.Height = RowHeight;
        return line;
    })];

    ChatReportPopupParam Param => ((ChatReportPopupInitData)InitData!).Param;

    public static ChatReportPopup Create(ChatReportPopupParam param)
    {
        var popup = CreatePopup<ChatReportPopup>();
        popup.Initialize(param);
        return popup;
    }

    protected override void Build()
    {
        reasonChatMessage.Align = TextAlign.Left;
        titleLabel.MaxWidth = InnerWidth;
        var card = PopupCard("flag", titleLabel, Box(reasonChatMessage), Column(Theme.ListGap, reasons), confirmButton.Then(OnClickConfirm));
        card.Gap = TextDown;
        CloseButton(card).Then(Close);
        Dress(card);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        (titleLabel.Text, reasonChatMessage.Text) = ("CHAT_REPORT_TITLE".UiLocalize(Param.TargetNickname), Param.ChatMessage);
        Choose(0);
    }

    protected override void OnClose() { }

    void Choose(int number)
    {
        currentReasonNumber = number;
        confirmButton.SetEnabled(number > 0);
        for (int i = 0; i < reasons.Length; i++) reasons[i].State = i + 1 == number ? LineState.Selected : LineState.Plain;
    }

    /// <summary>Only what the server has taken is reported.</summary>
    void OnClickConfirm()
    {
        if (currentReasonNumber is < 1 or > Reasons) return;
        new WebRequest2().addPolice(Param.TargetGuid, currentReasonNumber, Param.ChatMessage).LoadingRequest(reply =>
        {
            if (!Alive || WebResponseProcessor.FindResult<StatusResponse>(WebProtocol.addPolice, reply) is not { Status: true }) return;
            Close();
            Param.ReportComplete?.Invoke();
        });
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

public sealed class ChatReportPopupInitData : PopupInitData
{
    public required ChatReportPopupParam Param { get; init; }
}

public sealed class ChatReportPopupLoadingBlock : PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) => new ChatReportPopupInitData { Param = (ChatReportPopupParam)param! };
}
