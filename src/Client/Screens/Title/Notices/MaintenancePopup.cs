using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Tells that the servers are, or soon will be, closed for maintenance.</summary>
public sealed class MaintenancePopup : NewCommonPopup
{
    const float DescriptionHeight = 264;

    readonly Label descriptionLabel = Message("", ContentWidth);
    readonly Label urlLabel = Text("");

    /// <param name="startTime">By the server's clock, as is the end.</param>
    /// <param name="uiStringId">The text that takes both times.</param>
    /// <param name="continueCallback">The player has read it, and may still go on.</param>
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

    /// <summary>One that nobody had planned. It ends the game.</summary>
    public static MaintenancePopup CreateTemporary(string desc)
    {
        var popup = Create("MAINTENANCE_TEMPORARY".UiLocalize(), desc, Platform.Device.Quit);
        popup.urlLabel.SetActive(false);
        return popup;
    }

    /// <summary>Only web pages open: the machine refuses all else.</summary>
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
