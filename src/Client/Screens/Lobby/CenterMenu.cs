using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Menu with further features, on a card below the button that opens it. A click outside the card closes it.
/// </summary>
public sealed class CenterMenu : Widget
{
    const string OpenAnimation = "ani_MainSceneLeftMenu_Open";
    const int Columns = 3;
    const float CardTop = 136;
    const float EntryWidth = 190;
    const float EntryHeight = 136;

    readonly Widget outsideArea = new();
    readonly AnimationPlayer animationPlayer = new();

    public CenterMenu(MainSceneConfig lobby)
    {
        Button = RoundButton("list", ButtonStyles.Dark).OnClick(lobby.OnClickCenter_Menu);
        var helpButton = CreateEntry(
            "HX_LOBBY_MENU_CUSTOMER_SERVICE",
            "help",
            Theme.Elements.None,
            lobby.OnClickTop_CustomerCenter
        );
        helpButton.Object.Active = VL2Settings.CustomerServiceUrl != "";
        var card = Grid(
                Columns,
                Theme.Gap,
                CreateEntry("LOBBY_LUCKYBOX", "box", Theme.Notes.Flick, lobby.OnClickTop_LuckyBoxButton)
                    .UnlockedBy("LUCKYBOX")
                    .WithTickerBadge("LUCKYBOX", counted: true),
                CreateEntry("LOBBY_COLLECTION", "book", Theme.Elements.Dance, lobby.OnClickBottom_CollectionButton)
                    .UnlockedBy("COLLECTION")
                    .WithTickerBadge("COLLECTION_NEW"),
                CreateEntry("LOBBY_ATTENDANCE", "calendar", Theme.SuccessColor, lobby.OnClickTop_DailyAttend)
                    .UnlockedBy("ATTENDANCE"),
                CreateEntry("MISSION_TITLE", "list", Theme.Elements.Session, lobby.OnClickTop_MissionButton)
                    .UnlockedBy("DAILY_MISSION")
                    .WithTickerBadge("QUEST_COMPLETE"),
                CreateEntry("LOBBY_FRIENDS", "people", Theme.Elements.Vocal, lobby.OnClickTop_SocialButton)
                    .WithTickerBadge("SOCIAL_NEW"),
                helpButton
            )
            .Padded(Theme.Cards.Padding, Theme.Cards.Padding)
            .WithBackground(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] });
        // The button also shows the badges of all unlocked entries, so that they are visible while the menu is closed.
        // They share one position and look like a single badge.
        foreach (var badge in card.Object.FindAllInChildren<TickerComponent>(includeInactive: true))
            if (badge.Object.Get<VL2UnlockableMenuContents>() is not { IsUnlocked: false })
                Button.WithTickerBadge(badge.TickerKey);
        card.Pivot = Pivot.TopRight;
        card.Object.Add<Trigger>(); // Prevents clicks between the entries from closing the menu.
        outsideArea.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        outsideArea.Object.Add<Trigger>().Clicked.Add(Toggle);
        this.With(outsideArea, new Widget().Anchored(right: Theme.Margin, top: CardTop).With(card), animationPlayer);
        animationPlayer.Add(
            new Clip(OpenAnimation, 0.22, Repeat.Hold)
                .Fade(card, 0, 1, during: (0, 0.12))
                .Scale(card, 0.7f, 1, Ease.OutBack)
        );
        Object.Active = false;
    }

    /// <summary>Opens and closes the menu. The top bar contains this button.</summary>
    public VL2ButtonDirection Button { get; }
    public bool IsOpen { get; private set; }

    /// <summary>Opens or closes the menu. Does nothing while the menu is opening or closing.</summary>
    public void Toggle()
    {
        if (animationPlayer.IsPlaying)
            return;
        if (IsOpen)
            Close();
        else
        {
            Object.Active = true;
            IsOpen = true;
            animationPlayer.Play(OpenAnimation);
        }
    }

    public void Close(bool atOnce = false)
    {
        IsOpen = false;
        if (atOnce)
            Object.Active = false;
        else
            animationPlayer.Play(OpenAnimation, speed: -1).Ended += _ => Object.Active = IsOpen;
    }

    /// <summary>Creates a button that closes the menu before it runs its action.</summary>
    VL2ButtonDirection CreateEntry(string key, string icon, Gradient color, Action clicked) =>
        TileButton(key.UiLocalize(), icon, EntryWidth, EntryHeight, color)
            .OnClick(() =>
            {
                Close(atOnce: true);
                clicked();
            });
}
