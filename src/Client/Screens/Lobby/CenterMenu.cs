using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What else there is to do, in a card below the button that opens it. A touch beside it closes it.</summary>
public sealed class CenterMenu : Widget
{
    const string OpenClip = "ani_MainSceneLeftMenu_Open";
    const int Columns = 3;
    const float CardTop = 136;
    const float EntryWidth = 190;
    const float EntryHeight = 136;

    readonly Widget beside = new();
    readonly ClipPlayer clips = new();

    public CenterMenu(MainSceneConfig lobby)
    {
        Button = RoundButton("list", Look.Dark).Then(lobby.OnClickCenter_Menu);
        var help = Entry(
            "HX_LOBBY_MENU_CUSTOMER_SERVICE",
            "help",
            Theme.Elements.None,
            lobby.OnClickTop_CustomerCenter
        );
        help.Object.Active = VL2Settings.CustomerServiceUrl != "";
        var card = Grid(
                Columns,
                Theme.Gap,
                Entry("LOBBY_LUCKYBOX", "box", Theme.Notes.Flick, lobby.OnClickTop_LuckyBoxButton)
                    .Opens("LUCKYBOX")
                    .Ticked("LUCKYBOX", counted: true),
                Entry("LOBBY_COLLECTION", "book", Theme.Elements.Dance, lobby.OnClickBottom_CollectionButton)
                    .Opens("COLLECTION")
                    .Ticked("COLLECTION_NEW"),
                Entry("LOBBY_ATTENDANCE", "calendar", Theme.Good, lobby.OnClickTop_DailyAttend).Opens("ATTENDANCE"),
                Entry("MISSION_TITLE", "list", Theme.Difficulties.Hard, lobby.OnClickTop_MissionButton)
                    .Opens("DAILY_MISSION")
                    .Ticked("QUEST_COMPLETE"),
                Entry("LOBBY_FRIENDS", "people", Theme.Elements.Vocal, lobby.OnClickTop_SocialButton)
                    .Ticked("SOCIAL_NEW"),
                help
            )
            .Padded(Theme.Cards.Padding, Theme.Cards.Padding)
            .On(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] });
        // What waits in the closed menu shows on its button: one dot lies on the other.
        foreach (var badge in card.Object.AllBelow<TickerComponent>(inactive: true))
            if (badge.Object.Get<VL2UnlockableMenuContents>() is not { IsReached: false })
                Button.Ticked(badge.TickerKey);
        card.Pivot = Pivot.TopRight;
        card.Object.Add<Trigger>();
        beside.Object.Add<Anchors>().To(GameHost.Current!.Ui);
        beside.Object.Add<Trigger>().Clicked.Add(Toggle);
        this.With(beside, new Widget().Hung(right: Theme.Margin, top: CardTop).With(card), clips);
        clips.Add(
            new Clip(OpenClip, 0.22, Repeat.Hold).Fade(card, 0, 1, during: (0, 0.12)).Scale(card, 0.7f, 1, Ease.OutBack)
        );
        Object.Active = false;
    }

    /// <summary>Stands in the top bar.</summary>
    public VL2ButtonDirection Button { get; }
    public bool IsOpen { get; private set; }

    /// <summary>While it moves, nothing happens.</summary>
    public void Toggle()
    {
        if (clips.IsPlaying)
            return;
        if (IsOpen)
            Close();
        else
        {
            IsOpen = Object.Active = true;
            clips.Play(OpenClip);
        }
    }

    public void Close(bool atOnce = false)
    {
        IsOpen = false;
        if (atOnce)
            Object.Active = false;
        else
            clips.Play(OpenClip, speed: -1).Ended += play => Object.Active = IsOpen;
    }

    /// <summary>It closes before it leads elsewhere.</summary>
    VL2ButtonDirection Entry(string key, string icon, Gradient color, Action clicked) =>
        TileButton(key.UiLocalize(), icon, EntryWidth, EntryHeight, color)
            .Then(() =>
            {
                Close(atOnce: true);
                clicked();
            });
}
