using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A message about lessons, with the teachers and the gold below its words.</summary>
public abstract class StaffMessage : NewCommonPopup
{
    const double SecondsToClose = 3;

    bool closesByItself;

    /// <summary>A question whose "no" does nothing.</summary>
    protected static T CreateConfirmation<T>(string key, Action accepted)
        where T : StaffMessage =>
        CreateTwoEx<T>(
            key,
            answer =>
            {
                if (answer == POPUP_RESULT.RESULT_TWO_OK)
                    accepted();
            }
        );

    /// <summary>It has one button, and closes by itself after a while.</summary>
    protected static T CreateNotice<T>(string key)
        where T : StaffMessage
    {
        var texts = StringAccessor.Popup.GetPopupString(key);
        var popup = CreatePopup<T>((int)BTN_TYPE.ONE_BTN);
        popup.Initialize(BTN_TYPE.ONE_BTN, texts.Title, texts.Text, null);
        popup.InitializeOneEx(texts.PositiveButtonText, enableCloseButton: false);
        popup.closesByItself = true;
        return popup;
    }

    /// <summary>What is too little is red.</summary>
    protected static IconLabel CreateGoldTag(string amount, bool isTooLittle = false)
    {
        var tag = PriceTag("G", Theme.Gold, amount);
        if (isTooLittle)
            tag.TextColor = Theme.ErrorColor;
        return tag;
    }

    protected static Label CreateNamesLabel(string names) =>
        new(names.TrimEnd())
        {
            Size = Theme.FontSizes.Input,
            Color = Theme.SecondaryTextColor,
            Width = ContentWidth,
            Overflow = Overflow.GrowVertically,
        };

    protected override void OnOpen()
    {
        base.OnOpen();
        if (closesByItself)
            Run(CloseAfterDelay());
    }

    IEnumerator<object?> CloseAfterDelay()
    {
        yield return Wait.Seconds(SecondsToClose);
        Close();
    }
}

/// <summary>The gold is too short; the shop has more.</summary>
public sealed class StaffGoldPopup : StaffMessage
{
    public static StaffGoldPopup Create(Action goToShop, int needGold, int userGold)
    {
        var popup = CreateConfirmation<StaffGoldPopup>("STAFF_GOLD_SHORT", goToShop);
        popup.textColumn.With(
            Row(
                Theme.Gap,
                CreateGoldTag($"-{needGold:N0}", isTooLittle: true),
                SmallText("STAFF_YOU_HAVE".UiLocalize()),
                CreateGoldTag($"{userGold:N0}")
            )
        );
        return popup;
    }
}

/// <summary>Nobody was planned.</summary>
public sealed class StaffNoSchedulePopup : StaffMessage
{
    public static StaffNoSchedulePopup Create() => CreateNotice<StaffNoSchedulePopup>("STAFF_NO_SCHEDULE");
}

/// <summary>Asks whether they shall stop without a result.</summary>
public sealed class StaffAlertCancelPopup : StaffMessage
{
    public static StaffAlertCancelPopup Create(Action accepted) =>
        CreateConfirmation<StaffAlertCancelPopup>("STAFF_ALERT_CANCEL", accepted);
}

/// <summary>They were stopped: gold and teachers are back.</summary>
public sealed class StaffCancelResultPopup : StaffMessage
{
    public static StaffCancelResultPopup Create(int gold, string staffNames)
    {
        var popup = CreateNotice<StaffCancelResultPopup>("STAFF_CANCEL_RESULT");
        popup.textColumn.With(CreateNamesLabel(staffNames), CreateGoldTag($"+{gold:N0}"));
        return popup;
    }
}
