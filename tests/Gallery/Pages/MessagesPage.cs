using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>
/// Messages in front of a screen: with one or two buttons, with a long text, from a star, with a web page, or with a
/// reward.
/// </summary>
class MessagesPage : Page
{
    readonly SampleGame game = new();
    readonly PopupTrack track = new();

    protected internal override double SecondsBeforeScreenshot => 1;

    protected override void Build() =>
        Object.With(
            new NightSky(),
            new Mountains(),
            Card(500, 330).AtTopLeft(88, 216),
            Card(500, 236).WithBackground(new(0, 0, Theme.PrimaryGradient, Theme.Cards.Radius)).AtTopLeft(88, 570),
            Grid(2, Theme.Gap, [.. Enumerable.Range(0, 6).Select(static _ => Card(238, 144))]).AtTopLeft(1412, 388),
            new Icon("star", 460, Theme.Gold).At(0, 60),
            Row(
                    Theme.Gap,
                    Button("Two buttons", ButtonStyles.Primary).OnClick(() => Show(CreateQuestion())),
                    Button("One", ButtonStyles.Primary)
                        .OnClick(() =>
                            Show(
                                NewCommonPopup.CreateOneEx(
                                    "Saved",
                                    "Your deck is ready for the stage.",
                                    "OK",
                                    enableCloseButton: false
                                )
                            )
                        ),
                    Button("Long", ButtonStyles.Primary)
                        .OnClick(() =>
                            Show(
                                NewCommonPopup.CreateOneEx(
                                    "Long",
                                    string.Join(' ', Enumerable.Repeat("A long story about the stage.", 60)),
                                    "OK",
                                    enableCloseButton: true
                                )
                            )
                        ),
                    Button("A star speaks", ButtonStyles.Primary).OnClick(() => Show(CreateStarMessage())),
                    Button("A web page", ButtonStyles.Primary).OnClick(() => Show(CreateWebPage())),
                    Button("A reward", ButtonStyles.Primary).OnClick(() => Show(CreateReward()))
                )
                .At(0, -420)
        );

    protected override void Started()
    {
        SceneObject.Root.GetOrAdd<RoutineTaskManager>();
        _ = WidgetScreen.Inst; // Creates the camera of the UI, whose picture is blurred.
        Show(CreateFirst());
    }

    protected override void Destroyed()
    {
        track.CloseAll(atOnce: true);
        game.Dispose();
    }

    /// <summary>Creates the popup that is open at the start.</summary>
    protected virtual Popup CreateFirst() => CreateQuestion();

    /// <summary>
    /// The popup is in the middle, its pink button at its position, and the screen behind it is dark.
    /// </summary>
    protected internal override void Check(Pixels pixels)
    {
        Assert.Equal(SKColors.White, pixels[-400, 0]);
        Assert.True(pixels[60, -128] is { Red: > 200, Green: < 160 }, "The pink button isn't in its place.");
        Assert.True(pixels[-700, 200].Red < 160, "The screen behind isn't dark.");
    }

    void Show(Popup popup) => track.Show(popup);

    protected static NewWebViewPopup CreateWebPage() =>
        NewWebViewPopup.Create(new Uri(new(SampleGame.Server.Address), "/pages/events").AbsoluteUri);

    protected static CharacterDialog CreateStarMessage() =>
        CharacterDialog.CreateTwoEx(
            "Shall we sing it once more?\nI have an idea for the refrain.",
            "Once more",
            "Later",
            enableCloseButton: false
        );

    protected static NewCommonRewardPopup CreateReward() =>
        NewCommonRewardPopup.Create(
            VL2Util.MakeRewardData(Data.RewardType.RT_CHARACTER_PIECE, 107, 20),
            NewCommonRewardPopup.PopupTextType.ToInventory
        );

    static NewCommonPopup CreateQuestion() =>
        NewCommonPopup.CreateTwoEx(
            "Out of stamina",
            "This song needs 10 stamina and you have 4.\nRefill it for 50 gems?",
            "Refill",
            "Not now",
            enableCloseButton: true
        );
}

/// <summary>The page with a message that a star says.</summary>
sealed class SpokenMessagePage : MessagesPage
{
    protected override Popup CreateFirst() => CreateStarMessage();

    protected internal override void Check(Pixels pixels) =>
        Assert.True(pixels[60, 70] is { Red: > 200, Green: < 160 }, "The pink button isn't in its place.");
}

/// <summary>The page with a reward.</summary>
sealed class RewardMessagePage : MessagesPage
{
    protected override Popup CreateFirst() => CreateReward();

    protected internal override void Check(Pixels pixels) =>
        Assert.True(pixels[-700, 200].Red < 160, "The screen behind isn't dark.");
}

/// <summary>The page with a web page of the server.</summary>
sealed class WebPagePage : MessagesPage
{
    protected override Popup CreateFirst() => CreateWebPage();

    /// <summary>The web page shows its own heading below that of the popup.</summary>
    protected internal override void Check(Pixels pixels) =>
        Assert.Contains(Enumerable.Range(-650, 220), x => pixels[x, 277].Red < 100);
}
