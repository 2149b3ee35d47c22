using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Announces that the servers are closed for maintenance, or will be soon.</summary>
public sealed class MaintenancePopup : NewCommonPopup
{
    const float DescriptionHeight = 264;

    readonly Label descriptionLabel = Message("", ContentWidth);
    readonly Label urlLabel = Text("");

    /// <param name="startTime">Start of the maintenance in server time.</param>
    /// <param name="uiStringId">Key of the text, which has placeholders for both times.</param>
    /// <param name="continueCallback">
    /// Called when the player closes the popup before the maintenance has started. If it has started, the game quits
    /// instead.
    /// </param>
    public static MaintenancePopup CreatePlanned(
        DateTime startTime,
        DateTime endTime,
        string uiStringId,
        string url,
        string desc,
        Action continueCallback
    )
    {
        var text =
            startTime == default || endTime == default
                ? ""
                : uiStringId.UiLocalize(
                    startTime.Year,
                    startTime.Month,
                    startTime.Day,
                    startTime.Hour,
                    startTime.Minute,
                    endTime.Hour,
                    endTime.Minute
                );
        var popup = Create(
            text,
            desc,
            () =>
            {
                if (ServerTimeHelper.GetTime() >= startTime)
                    Platform.Device.Quit();
                else
                    continueCallback();
            }
        );
        if (url != "")
            popup.urlLabel.SetMarkup("MAINTENANCE_MORE_INFO_TEXT".UiLocalize(url));
        popup.urlLabel.SetActive(url != "");
        return popup;
    }

    /// <summary>Creates the popup for an unplanned maintenance. Closing it quits the game.</summary>
    public static MaintenancePopup CreateTemporary(string desc)
    {
        var popup = Create("MAINTENANCE_TEMPORARY".UiLocalize(), desc, Platform.Device.Quit);
        popup.urlLabel.SetActive(false);
        return popup;
    }

    /// <summary>Opens the link that the player has touched. The device only accepts web pages.</summary>
    public void OnClickMoreInfomationText()
    {
        if (urlLabel.TouchedLink is not { } link)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
        Debug.Log($"Clicked on: {link}");
        Platform.Device.OpenUrl(link);
    }

    protected override void Build()
    {
        base.Build();
        textColumn.With(descriptionLabel, urlLabel);
        urlLabel.Object.GetOrAdd<Trigger>().Clicked.Add(OnClickMoreInfomationText);
    }

    static MaintenancePopup Create(string text, string desc, Action closed)
    {
        var popup = CreatePopup<MaintenancePopup>((int)BTN_TYPE.ONE_BTN);
        popup.Initialize(BTN_TYPE.ONE_BTN, "", text, _ => closed());
        popup.InitializeOneEx("", enableCloseButton: false);
        SetText(popup.descriptionLabel, desc.UnescapeNewLines(), DescriptionHeight);
        return popup;
    }
}
