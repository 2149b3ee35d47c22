/*
 * Lays out the popup and fills it with data, in two separate steps. Build arranges the star and
 * the card from widgets that mostly exist as fields, and ShowPlayer writes the current values of
 * the user into those same widgets, so it can run again after a change. ShowName and ShowRegion
 * are the parts of it that can be refreshed alone, after a rename or when the region counts
 * arrive.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class UserProfilePopup
{
    const float CardWidth = 932;
    /// <summary>
    /// 932 - 2 * 48 = 836, the space between the paddings of the card.
    /// </summary>
    const float InnerWidth = CardWidth - 2 * StarStage.CardPadding;
    const float NameSize = 60;
    const float BoxGap = 14;
    const float BalanceHeight = 108;
    const float BoxHeight = 100;
    const float SmallButtonHeight = 60;

    readonly StarStage starStage = new();
    readonly Label producerId = new()
    {
        Size = NameSize,
        Color = Theme.TextColor,
        MaxWidth = InnerWidth - 180,
    };
    readonly Label level = Text("", Theme.FontSizes.Title);
    readonly Label commonId = SmallText("");
    readonly Label userCode = Text("", Theme.FontSizes.Tab);
    /// <summary>
    /// Leaves 170 of the 836 for the level title and its number, which stand in the same row.
    /// </summary>
    readonly Bar exp = ProgressBar(InnerWidth - 170, 0);
    readonly SimpleAreaInfoComponent areaInfoComp = new(InnerWidth, BoxHeight);
    readonly StarFaceTile characterDot = new(76, Theme.Lists.ListRowImageRadius);
    /// <summary>
    /// Assigned in the constructor, since a field initializer can't use characterDot, another
    /// instance field.
    /// </summary>
    readonly ListRow characterName;
    /// <summary>
    /// Half of the row without the gap: (836 - 14) / 2 = 411, as wide as characterName beside it.
    /// </summary>
    readonly StarStatComponent starStatComp = new((InnerWidth - BoxGap) / 2, BoxHeight);

    // csharpier-ignore
    readonly Balance[] balances =
    [
        new("PROFILE_PRISM", "gem", Theme.Gem, static user => $"{user.Asset.PrismPoint:N0}"),
        new("PROFILE_GOLD", "G", Theme.Gold, static user => $"{user.Asset.Gold:N0}"),
        new("PROFILE_PEAK_POINT", "flag", Theme.Elements.Session, static user => $"{user.Asset.PeakPoint:N0}"),
        new("PROFILE_HP", "heart", Theme.Pink, static user => $"{user.HP:N0}"),
        new("PROFILE_STAMINA_TITLE", "bolt", Theme.SuccessColor, static user => $"{user.Stamina:N0}"),
        new("PROFILE_PVP_STAMINA_TITLE", "ticket", Theme.Notes.Flick, static user => $"{user.PvpStamina:N0}/{user.Asset.MaxPvpStamina:N0}"),
        new("PROFILE_ACTION_POINT", "foot", Theme.Notes.Tap, static user => $"{user.ActionPoint:N0}/{user.Asset.MaxActionPoint:N0}"),
    ];

    public UserProfilePopup()
    {
        characterName = ListRow(
            (InnerWidth - BoxGap) / 2,
            characterDot,
            "",
            "",
            new Icon("retry", Theme.Lists.ListRowIconSize, Theme.Violet)
        );
        characterName.Height = BoxHeight;
    }

    protected override void Build()
    {
        // The seven balances are split into rows of four and three, and CreateBalances derives the
        // width of the boxes from the number in a row.
        var card = StarStage
            .CreateCard(CardWidth)
            .With(
                Column(
                        4,
                        SmallText("PROFILE_TITLE".UiLocalize()),
                        Row(Theme.ListGap, producerId, SubtleButton("pen").OnClick(OnClickRename))
                    )
                    .AlignStart(),
                Row(0, Row(10, SmallText("PROFILE_LEVEL".UiLocalize()), level), exp).Spread(InnerWidth),
                Column(BoxGap, CreateBalances(balances[..4]), CreateBalances(balances[4..])),
                Row(BoxGap, characterName.OnClick(OnClickChangeRepresent), starStatComp),
                areaInfoComp,
                Row(
                        0,
                        Column(
                                2,
                                commonId,
                                Row(
                                    Theme.ListGap,
                                    userCode,
                                    Button("PROFILE_COPY".UiLocalize(), height: SmallButtonHeight, icon: "copy")
                                        .OnClick(OnClickCopyUserCode)
                                )
                            )
                            .AlignStart(),
                        Button("PROFILE_LOGOUT".UiLocalize(), height: SmallButtonHeight).OnClick(OnClickLogout)
                    )
                    .Aligned(Align.End)
                    .Spread(InnerWidth)
                    .Padded(0, Theme.Gap, 0, 0)
            );
        CloseButton(card).OnClick(Close);
        SetContent(new Widget().With(starStage.At(StarStage.StarX, 0), card.At(StarStage.CardX, 0)));
    }

    void ShowPlayer()
    {
        var user = Player.User;
        ShowName();
        // Without a signed-in user, the ID is empty and the user code below reads 0.
        commonId.Text = "PROFILE_TITLE_DESC".UiLocalize(HalvexController.Instance.User?.GetCommonUserId() ?? "");
        userCode.Text = UserCode;
        level.Text = $"{user.Level:N0}";
        exp.Value = user.ExpRatio;
        // Writes into the labels that CreateBalance places in the card, so no box has to be built
        // again.
        foreach (var balance in balances)
            balance.AmountLabel.Text = balance.Format(user);
        ShowRegion();

        var star = Player.MainStar;
        starStage.Show(star);
        // Without a main star, the stage shows just its light and both boxes about the star
        // disappear. The code after the return needs a star.
        characterName.Object.Active = starStatComp.Object.Active = star != null;
        if (star == null)
            return;
        characterDot.Show(star);
        characterName.Title = star.CharacterBase?.Name ?? "";
        characterName.Subtitle = star.GetLevelText();
        starStatComp.UpdateUI(star);
    }

    void ShowName() => producerId.Text = Player.User.GetDisplayName();

    /// <summary>
    /// Runs on opening and again when the region counts arrive. While the total is 0, the
    /// percentage is hidden. Later, region 3 with counts of 50, 30 and 20 out of 100 reads 20.0%,
    /// as IDs start at 1 and the list at 0.
    /// </summary>
    void ShowRegion()
    {
        int regionId = Player.User.Asset.RegionId;
        areaInfoComp.Object.Active = regionId != 0;
        areaInfoComp.UpdateUI(InitData!.Tables.SectorInfoLoader, regionId);
        areaInfoComp.UpdatePercentUI(Player.SectorManager, regionId);
    }

    /// <summary>Creates a row of boxes that share the width of the card.</summary>
    static Row CreateBalances(Balance[] balances)
    {
        // Takes the gaps off before dividing: four boxes are (836 - 3 * 14) / 4 = 198.5 wide,
        // three are (836 - 2 * 14) / 3, about 269.3.
        float width = (InnerWidth - (balances.Length - 1) * BoxGap) / balances.Length;
        return Row(BoxGap, [.. balances.Select(balance => CreateBalance(balance, width))]);
    }

    static Column CreateBalance(Balance balance, float width) =>
        new Column { Gap = 8 }
            .Sized(width, BalanceHeight)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.BoxRadius))
            .With(
                new Label(balance.TitleKey.UiLocalize())
                {
                    Size = Theme.FontSizes.Smallest,
                    Color = Theme.SecondaryTextColor,
                },
                Row(8, RoundIcon(balance.Icon, balance.Color, 34), balance.AmountLabel)
            );

    /// <summary>A currency, and how its amount is formatted.</summary>
    sealed record Balance(string TitleKey, string Icon, SKColor Color, Func<VLUUserManager, string> Format)
    {
        /// <summary>
        /// Created once for each balance, because CreateBalance and ShowPlayer must get the same
        /// label. A property with =&gt; would return a new one each time, and the amounts would not
        /// appear in the card.
        /// </summary>
        public Label AmountLabel { get; } =
            new()
            {
                Size = Theme.FontSizes.Tab,
                Color = Theme.TextColor,
                MaxWidth = 140,
            };
    }
}
