using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A notice in its list. It wears a badge while its text is new.</summary>
public sealed class TextNoticeNode : UIReuseScrollViewCell
{
    readonly Shape NewObject = Badge(Theme.Popups.CloseIcon);
    readonly Icon ReadedObject = new("check", Theme.Popups.CloseIcon, Theme.Lists.Arrow);
    readonly ListLine line;

    public TextNoticeNode(float width, Action<TextNoticePreviewData> clicked)
    {
        line = ListRow(width, new Widget(), "", "", Stack(NewObject, ReadedObject));
        line.Object.Need<Trigger>().Clicked.Add(() => clicked(Data!));
        line.Object.Need<HeldLook>();
        Object.With(line);
    }

    public TextNoticePreviewData? Data { get; private set; }
    public override int Index => Data?.Index ?? -1;

    public override void UpdateData(IReuseCellData? data)
    {
        Data = data as TextNoticePreviewData;
        if (Data is not { Preview: var notice } shown)
            return;
        var start = notice.StartDate;
        (line.Title, line.Words) = (
            notice.Title ?? "",
            "COMMON_TEXT_DATEFORMAT".UiLocalize(start.Year, start.Month, start.Day)
        );
        line.State = shown.Selected ? LineState.Selected : LineState.Plain;
        NewObject.Object.Active = !shown.Selected && shown.ShouldRequestDetail;
        ReadedObject.Object.Active = !shown.Selected && !shown.ShouldRequestDetail;
    }
}
