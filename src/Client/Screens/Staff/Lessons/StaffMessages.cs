using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A message about lessons, with the teachers and the gold below its words.</summary>
public abstract class StaffMessage : NewCommonPopup
{
    const double SecondsToClose = 3;

    bool closesByItself;

    /// <summary>A question whose "no" does nothing.</summary>
    protected static T Ask<T>(string key, Action accepted)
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
    protected static T Tell<T>(string key)
        where T : StaffMessage
    {
        var words = StringAccessor.Popup.GetPopupString(key);
        var popup = CreatePopup<T>((int)BTN_TYPE.ONE_BTN);
        popup.Initialize(BTN_TYPE.ONE_BTN, words.Title, words.Text, null);
        popup.InitializeOneEx(words.PositiveButtonText, enableCloseButton: false);
        popup.closesByItself = true;
        return popup;
    }

    /// <summary>What is too little is red.</summary>
    protected static Mark Gold(string amount, bool isTooLittle = false)
    {
        var tag = PriceTag("G", Theme.Gold, amount);
        if (isTooLittle)
            tag.Ink = Theme.Bad;
        return tag;
    }

    protected static Label Names(string names) =>
        new(names.TrimEnd())
        {
            Size = Theme.Text.Input,
            Color = Theme.SoftInk,
            Width = InnerWidth,
            Overflow = Overflow.GrowDown,
        };

    protected override void OnOpen()
    {
        base.OnOpen();
        if (closesByItself)
            Run(CloseLater());
    }

    IEnumerator<object?> CloseLater()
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
        var popup = Ask<StaffGoldPopup>("STAFF_GOLD_SHORT", goToShop);
        popup.words.With(
            Row(
                Theme.Gap,
                Gold($"-{needGold:N0}", isTooLittle: true),
                Small("STAFF_YOU_HAVE".UiLocalize()),
                Gold($"{userGold:N0}")
            )
        );
        return popup;
    }
}

/// <summary>Nobody was planned.</summary>
public sealed class StaffNoSchedulePopup : StaffMessage
{
    public static StaffNoSchedulePopup Create() => Tell<StaffNoSchedulePopup>("STAFF_NO_SCHEDULE");
}

/// <summary>Asks whether they shall stop without a result.</summary>
public sealed class StaffAlertCancelPopup : StaffMessage
{
    public static StaffAlertCancelPopup Create(Action accepted) =>
        Ask<StaffAlertCancelPopup>("STAFF_ALERT_CANCEL", accepted);
}

/// <summary>They were stopped: gold and teachers are back.</summary>
public sealed class StaffCancelResultPopup : StaffMessage
{
    public static StaffCancelResultPopup Create(int gold, string staffNames)
    {
        var popup = Tell<StaffCancelResultPopup>("STAFF_CANCEL_RESULT");
        popup.words.With(Names(staffNames), Gold($"+{gold:N0}"));
        return popup;
    }
}
