using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Base of the message boxes about lessons, which can show teachers and gold below the text.</summary>
public abstract class StaffMessage : NewCommonPopup
{
    const double SecondsToClose = 3;

    bool closesByItself;

    /// <summary>Creates a message box with two buttons, of which only the positive one does something.</summary>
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

    /// <summary>
    /// Creates a message box with one button, which closes by itself after <see cref="SecondsToClose"/>.
    /// </summary>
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

    /// <summary>Creates a tag with an amount of gold. It is red if the player has too little.</summary>
    protected static IconLabel CreateGoldTag(string amount, bool isTooLittle = false)
    {
        var tag = PriceTag("G", Theme.Gold, amount);
        if (isTooLittle)
            tag.TextColor = Theme.TextColors.Red;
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

/// <summary>Tells the player that they have too little gold, and offers to open the shop.</summary>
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

/// <summary>Tells the player that lessons can't start because no teacher is planned.</summary>
public sealed class StaffNoSchedulePopup : StaffMessage
{
    public static StaffNoSchedulePopup Create() => CreateNotice<StaffNoSchedulePopup>("STAFF_NO_SCHEDULE");
}

/// <summary>Asks the player to confirm stopping the lessons without a result.</summary>
public sealed class StaffAlertCancelPopup : StaffMessage
{
    public static StaffAlertCancelPopup Create(Action accepted) =>
        CreateConfirmation<StaffAlertCancelPopup>("STAFF_ALERT_CANCEL", accepted);
}

/// <summary>Tells the player that lessons were stopped, and lists the returned teachers and gold.</summary>
public sealed class StaffCancelResultPopup : StaffMessage
{
    public static StaffCancelResultPopup Create(int gold, string staffNames)
    {
        var popup = CreateNotice<StaffCancelResultPopup>("STAFF_CANCEL_RESULT");
        popup.textColumn.With(CreateNamesLabel(staffNames), CreateGoldTag($"+{gold:N0}"));
        return popup;
    }
}
