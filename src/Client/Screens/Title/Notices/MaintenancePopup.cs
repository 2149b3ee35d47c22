using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Tells that the servers are, or soon will be, closed for maintenance.</summary>
public sealed class MaintenancePopup : NewCommonPopup
{
    const float DescriptionHeight = 264;

    readonly Label descriptionLabel = Message("", InnerWidth);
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
                    Machine.Device.Quit();
                else
                    continueCallback();
            }
        );
        if (url != "")
            popup.urlLabel.WriteMarkup("MAINTENANCE_MORE_INFO_TEXT".UiLocalize(url));
        popup.urlLabel.SetActive(url != "");
        return popup;
    }

    /// <summary>One that nobody had planned. It ends the game.</summary>
    public static MaintenancePopup CreateTemporary(string desc)
    {
        var popup = Create("MAINTENANCE_TEMPORARY".UiLocalize(), desc, Machine.Device.Quit);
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
        Machine.Device.Open(link);
    }

    protected override void Build()
    {
        base.Build();
        words.With(descriptionLabel, urlLabel);
        urlLabel.Object.Need<Trigger>().Clicked.Add(OnClickMoreInfomationText);
    }

    static MaintenancePopup Create(string text, string desc, Action read)
    {
        var popup = CreatePopup<MaintenancePopup>((int)BTN_TYPE.ONE_BTN);
        popup.Initialize(BTN_TYPE.ONE_BTN, "", text, _ => read());
        popup.InitializeOneEx("", enableCloseButton: false);
        Write(popup.descriptionLabel, desc.WithLines(), DescriptionHeight);
        return popup;
    }
}
