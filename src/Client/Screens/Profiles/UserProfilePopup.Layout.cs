using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class UserProfilePopup
{
    const float CardWidth = 932;
    const float CardHeight = 900;
    const float Inner = CardWidth - 2 * StarStage.Inner;
    const float NameSize = 60;
    const float BoxGap = 14;
    const float BalanceWidth = (Inner - 3 * BoxGap) / 4;
    const float BalanceHeight = 108;
    const float BoxHeight = 100;
    const float SmallHeight = 60;

    readonly StarStage representive = new();
    readonly Label producerId = new()
    {
        Size = NameSize,
        Color = Theme.Ink,
        MaxWidth = Inner - 180,
    };
    readonly Label level = Text("", Theme.Text.Title);
    readonly Label commonId = Small("");
    readonly Label userCode = Text("", Theme.Text.Tab);
    readonly Bar exp = Progress(Inner - 170, 0);
    readonly SimpleAreaInfoComponent areaInfoComp = new(Inner, BoxHeight);
    readonly StarFace characterDot = new(76, Theme.Lists.LinePictureRadius);
    readonly ListLine characterName;
    readonly StarStatComponent starStatComp = new((Inner - BoxGap) / 2, BoxHeight);

    // csharpier-ignore

    /// <summary>What the player owns, and how it is written.</summary>
    readonly (string Key, string Icon, SKColor Color, Func<VLUUserManager, string> Write, Label Value)[] balances =
    [
        ("PROFILE_PRISM", "gem", Theme.Gem, static user => $"{user.Asset.PrismPoint:N0}", Value()),
        ("PROFILE_GOLD", "G", Theme.Gold, static user => $"{user.Asset.Gold:N0}", Value()),
        ("PROFILE_PEAK_POINT", "flag", Theme.Elements.Session, static user => $"{user.Asset.PeakPoint:N0}", Value()),
        ("PROFILE_HP", "heart", Theme.Pink, static user => $"{user.HP:N0}", Value()),
        ("PROFILE_STAMINA_TITLE", "bolt", Theme.Good, static user => $"{user.Stamina:N0}", Value()),
        ("PROFILE_PVP_STAMINA_TITLE", "ticket", Theme.Notes.Flick, static user => $"{user.PvpStamina:N0}/{user.Asset.MaxPvpStamina:N0}", Value()),
        ("PROFILE_ACTION_POINT", "foot", Theme.Notes.Tap, static user => $"{user.ActionPoint:N0}/{user.Asset.MaxActionPoint:N0}", Value()),
    ];

    public UserProfilePopup()
    {
        characterName = ListRow(
            (Inner - BoxGap) / 2,
            characterDot,
            "",
            "",
            new Icon("retry", Theme.Lists.LineIcon, Theme.Violet)
        );
        characterName.Height = BoxHeight;
    }

    protected override void Build()
    {
        var card = StarStage
            .CardBeside(CardWidth, CardHeight)
            .With(
                Column(
                        4,
                        Small("PROFILE_TITLE".UiLocalize()),
                        Row(Theme.ListGap, producerId, QuietButton("pen").Then(OnClickRename))
                    )
                    .AlignStart(),
                Row(0, Row(10, Small("PROFILE_LEVEL".UiLocalize()), level), exp).Spread(Inner),
                Grid(
                    4,
                    BoxGap,
                    [
                        .. balances.Select(static balance =>
                            Balance(balance.Key, balance.Icon, balance.Color, balance.Value)
                        ),
                    ]
                ),
                Row(BoxGap, characterName.Then(OnClickChangeRepresent), starStatComp),
                areaInfoComp,
                Row(
                        0,
                        Column(
                                2,
                                commonId,
                                Row(
                                    Theme.ListGap,
                                    userCode,
                                    Button("PROFILE_COPY".UiLocalize(), height: SmallHeight, icon: "copy")
                                        .Then(OnClickCopyUserCode)
                                )
                            )
                            .AlignStart(),
                        Button("PROFILE_LOGOUT".UiLocalize(), height: SmallHeight).Then(OnClickLogout)
                    )
                    .Aligned(Align.End)
                    .Spread(Inner)
                    .Inside(left: StarStage.Inner, bottom: StarStage.Inner)
            );
        CloseButton(card).Then(Close);
        Dress(new Widget().With(representive.At(StarStage.StarX, 0), card.At(StarStage.CardX, 0)));
    }

    void Set()
    {
        var user = Player.User;
        ShowName();
        commonId.Text = "PROFILE_TITLE_DESC".UiLocalize(HalvexController.Instance.User?.GetCommonUserId() ?? "");
        userCode.Text = UserCode;
        (level.Text, exp.Value) = ($"{user.Level:N0}", user.ExpRatio);
        foreach (var (_, _, _, write, value) in balances)
            value.Text = write(user);
        ShowRegion();

        var star = Player.MainStar;
        representive.Show(star);
        characterName.Object.Active = starStatComp.Object.Active = star != null;
        if (star == null)
            return;
        characterDot.Show(star);
        (characterName.Title, characterName.Words) = (star.CharacterBase?.Name ?? "", star.LevelOrMax());
        starStatComp.UpdateUI(star);
    }

    void ShowName() => producerId.Text = Player.User.ShownName();

    void ShowRegion()
    {
        int region = Player.User.Asset.RegionId;
        areaInfoComp.Object.Active = region != 0;
        areaInfoComp.UpdateUI(InitData!.Tables.SectorInfoLoader, region);
        areaInfoComp.UpdatePercentUI(Player.SectorManager, region);
    }

    static Column Balance(string key, string icon, SKColor color, Label value) =>
        new Column { Gap = 8 }
            .Sized(BalanceWidth, BalanceHeight)
            .On(new(0, 0, Theme.Box, Theme.Cards.BoxRadius))
            .With(
                new Label(key.UiLocalize()) { Size = Theme.Text.Smallest, Color = Theme.SoftInk },
                Row(8, Dot(icon, color, 34), value)
            );

    static Label Value() =>
        new()
        {
            Size = Theme.Text.Tab,
            Color = Theme.Ink,
            MaxWidth = BalanceWidth - 60,
        };
}
