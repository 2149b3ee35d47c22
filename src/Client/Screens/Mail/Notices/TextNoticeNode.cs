/*
 * Builds its widgets once and is then reused for different notices, each of which UpdateData
 * writes over the last.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A row in the list of notices. It has a badge while the notice is unread.</summary>
public sealed class TextNoticeNode : UIReuseScrollViewCell
{
    const float IconSize = 32;

    readonly Shape NewObject = Badge(IconSize);
    readonly Icon ReadedObject = new("check", IconSize, Theme.Lists.ArrowColor);
    readonly ListRow row;

    public TextNoticeNode(float width, Action<TextNoticePreviewData> clicked)
    {
        row = ListRow(width, new Widget(), "", "", Stack(NewObject, ReadedObject));
        // Data is read at the time of the click, so a reused row reports the notice that it shows
        // now.
        row.Object.GetOrAdd<Trigger>().Clicked.Add(() => clicked(Data!));
        row.Object.GetOrAdd<PressedEffect>();
        Object.With(row);
    }

    public TextNoticePreviewData? Data { get; private set; }
    public override int Index => Data?.Index ?? -1;

    public override void UpdateData(IReuseCellData? data)
    {
        Data = data as TextNoticePreviewData;
        // With null or another type of data, Index becomes -1 and the previous texts stay.
        if (Data is not { Preview: var notice } shown)
            return;
        var start = notice.StartDate;
        row.Title = notice.Title;
        row.Subtitle = "COMMON_TEXT_DATEFORMAT".UiLocalize(start.Year, start.Month, start.Day);
        row.State = shown.Selected ? ListRowState.Selected : ListRowState.Normal;
        // A selected row shows neither mark. Otherwise exactly one is visible: the badge while the
        // detail still has to be requested, or else the check.
        NewObject.Object.Active = !shown.Selected && shown.ShouldRequestDetail;
        ReadedObject.Object.Active = !shown.Selected && !shown.ShouldRequestDetail;
    }
}
