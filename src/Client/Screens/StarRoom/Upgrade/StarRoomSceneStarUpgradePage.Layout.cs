/*
 * Builds the widgets of the upgrade page and fills in their values. The constructor and Build
 * create and arrange everything that does not depend on the kind of improvement. OnOpen then picks
 * the view and calls InitializeWidgets for whatever stays fixed while the page is open. ShowOffer
 * repeats after each change of the checked helpers or of isBusy, and reads the offer that the view
 * returned last. SendSparks and PlayFigureClip are effects for the views to trigger.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class StarRoomSceneStarUpgradePage
{
    /// <summary>
    /// Horizontal centre of the star, not her left edge: Build places the figure at 568 - 600 / 2 =
    /// 268, and the backdrop takes the same centre.
    /// </summary>
    const float StarX = 568;
    const float StarY = 400;
    const float FigureWidth = 600;
    const float FigureHeight = 780;
    const float NameWidth = 340;
    const float CardTop = 712;
    const float PanelLeft = 828;
    const float PanelTop = 138;
    const float PanelWidth = 1044;
    const float PanelHeight = 894;
    const float HeaderHeight = 100;
    const float FooterHeight = 170;
    const float Side = 32;
    const float ButtonWidth = 440;
    const float ButtonHeight = 100;
    const float NumberFontSize = 40;
    const int Columns = 5;
    const float CellGap = 26;
    const float SparkSize = 96;
    const double SparkSeconds = 0.7;
    const double SparkDelay = 0.05;

    readonly ElementBackdrop light = new(StarX, StarY);
    /// <summary>
    /// The source height is the share of the portrait that fills 600 x 780 without distortion. With
    /// a portrait twice as high as wide, that is 780 / 1200 = 0.65, so the lowest 35 % is cut off.
    /// </summary>
    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = FigureHeight,
        SourceRect = SKRect.Create(1, FigureHeight / (FigureWidth * StarPortrait.HeightToWidth)),
        Halo = new(14, 26, Theme.Night.WithAlpha(0x66)),
    };
    readonly AnimationPlayer figureClips;
    readonly BoostBadge boosts = new();
    readonly StarHeader headline;
    readonly TopFrameComponent top = new("", TopBarItem.Gold, TopBarItem.Prism);
    /// <summary>
    /// Empty holder until InitializeWidgets puts the view into it, because the view depends on the
    /// mode.
    /// </summary>
    readonly Widget card = new();

    /// <summary>Contains the sparks. Its depth places them in front of the list.</summary>
    readonly Panel sparks = new() { Depth = 1 };

    // List of helpers and price.
    readonly Label advice = SmallText("");
    readonly Label emptyText = Text(
        "STARROOM_NOBODY_HELPS".UiLocalize(),
        Theme.FontSizes.Input,
        Theme.SecondaryTextColor
    );
    readonly VirtualList list;
    readonly Label helperCount = Text("", NumberFontSize);
    readonly Label helperLimit = Text("", NumberFontSize, Theme.SecondaryTextColor);
    readonly Label price = Text("", NumberFontSize);
    readonly VL2ButtonDirection growButton = new("", ButtonStyles.Primary, ButtonWidth, ButtonHeight)
    {
        Label = { Size = NumberFontSize, Italic = true },
    };

    public StarRoomSceneStarUpgradePage()
    {
        // Created here because field initializers cannot refer to other instance members such as
        // boosts, CreateHelperSlot or figure.
        headline = new(NameWidth, boosts);
        list = new(
            PanelWidth - Side - Theme.Lists.ScrollBarGap,
            PanelHeight - HeaderHeight - FooterHeight,
            Theme.Lists.StarHeight,
            CreateHelperSlot,
            Columns,
            CellGap
        );
        figureClips = figure.Object.Add<AnimationPlayer>();
        figureClips.Add(new Clip(FailClip, 0.5).Slide(figure, new(-14, 0), default, Ease.OutElastic));
    }

    /// <summary>Animation of the star's image after a failed super boost.</summary>
    public const string FailClip = "ani_starroom_Character";

    public void PlayFigureClip(string clip) => figureClips.Play(clip);

    /// <summary>Sends a spark to the star from each checked helper that is visible.</summary>
    public void SendSparks()
    {
        int sparkCount = 0;
        // Has to run before ListHelpers, which unchecks all helpers and would leave no slot to
        // start from. Inactive slots and slots without data are skipped.
        foreach (var slot in list.Object.FindAllInChildren<ReuseCharacterSlot>())
        {
            if (!slot.Object.ActiveInHierarchy || slot.GetData() is not { Check: true })
                continue;
            var spark = Sparkles.CreateStar(SparkSize);
            spark.Shadows = [new(0, 0, Theme.Pink) { Spread = 5 }, new(0, 40, Theme.Pink)];
            sparks.With(spark);
            // Slots and sparks have different parents, so positions are converted through world
            // coordinates.
            spark.Object.Position = sparks.Object.ToLocal(slot.Object.ToWorld(default));
            var target = sparks.Object.ToLocal(figure.Object.ToWorld(default));
            // Each spark starts 0.05 s after the one before: the first at once, the third after
            // 0.1 s.
            var flight = spark.MoveTo(target, SparkSeconds, SparkDelay * sparkCount, Ease.InCubic);
            // Without this, finished sparks would pile up in the panel.
            flight.Ended += _ => spark.Object.Destroy();
            sparkCount++;
        }
    }

    protected override VirtualList Grid => list;

    protected override void Build()
    {
        growButton.WithSound(eSoundList.SFX_Com_Ok).OnClick(OnClickGrow);
        const float halfHeight = PanelHeight / 2;
        // Children are placed by their centres, with y pointing up. The list is 894 - 100 - 170 =
        // 624 high and shifted up by 35, so it spans -277 to 347, exactly between footer and
        // header. Its horizontal shift leaves 32 + 8 = 40 on the left, in line with the footer
        // texts, and the rest for the scroll bar. Changing a height constant keeps this intact, as
        // list size and offset use the same ones.
        var panel = new Shape(PanelWidth, PanelHeight, Theme.Lists.ListRow.Fill, Theme.Popups.Radius)
        {
            Shadows = [Theme.Cards.Shadow],
        }.With(
            list.At(Side / 2 - Theme.Lists.ScrollBarGap / 2 + 8, (FooterHeight - HeaderHeight) / 2),
            emptyText,
            new Shape(PanelWidth, HeaderHeight, SKColors.White, Theme.Popups.Radius) { RoundedCorners = Corners.Top }
                .With(
                    Row(Theme.ListGap, Text("STARROOM_WHO_HELPS".UiLocalize(), Theme.FontSizes.Body + 4), advice)
                        .AnchoredInParent(left: Side)
                )
                .At(0, halfHeight - HeaderHeight / 2),
            new Shape(PanelWidth, FooterHeight, SKColors.White, Theme.Popups.Radius) { RoundedCorners = Corners.Bottom }
                .With(
                    Row(
                            2 * Theme.Gap,
                            Column(0, SmallText("STARROOM_HELPERS".UiLocalize()), Row(8, helperCount, helperLimit))
                                .AlignStart(),
                            Column(
                                    0,
                                    SmallText("STARROOM_PRICE".UiLocalize()),
                                    Row(12, RoundIcon("G", Theme.Gold, 44), price)
                                )
                                .AlignStart()
                        )
                        .AnchoredInParent(left: Side + 8),
                    growButton.AnchoredInParent(right: Side)
                )
                .At(0, FooterHeight / 2 - halfHeight)
        );
        SetPageContent(
            new Widget().With(
                light,
                new Sparkles { LargeCount = 18, IsTouchable = false },
                figure.AtTopLeft(StarX - FigureWidth / 2, 84),
                headline.AtTopLeft(Theme.Margin, 196),
                card.AtTopLeft(Theme.Margin, CardTop),
                panel.AtTopLeft(PanelLeft, PanelTop),
                top,
                sparks
            )
        );
    }

    /// <summary>
    /// Needs the view, so OnOpen calls it after choosing one and before Refresh.
    /// </summary>
    void InitializeWidgets()
    {
        light.Show(Star.GetElement().GetColor());
        CharacterDataExtension.ApplyFullImage(figure, Star);
        top.Title = Mode.GetTitle();
        advice.Text = Mode.GetInstructions();
        growButton.Text = view.ButtonText;
        advice.MaxWidth = PanelWidth - 300;
        // The view must be a GrowthCard as well as an IGrowthView, or the cast throws. Half the
        // card's size moves its top left corner onto the holder's position.
        card.With(((GrowthCard)view).At(GrowthCard.CardWidth / 2, -GrowthCard.CardHeight / 2));
    }

    void ShowOffer()
    {
        helperCount.Text = $"{CheckedList.Count}";
        // A limit of 0 hides this part; training shows "/ 10".
        helperLimit.Text = MaxSelectedCount > 0 ? $"/ {MaxSelectedCount}" : "";
        price.Text = $"{offer.Price:N0}";
        // Too little gold only colors the price and leaves the button enabled. Having exactly the
        // price is enough.
        price.Color =
            Data.UserStatusMapper.GetAssetCount(AssetType.Gold) < offer.Price ? Theme.TextColors.Red : Theme.TextColor;
        // EndGrowth calls this method again after clearing isBusy, which is what re-enables the
        // button.
        growButton.SetEnabled(offer.IsReady && !isBusy);
    }

    /// <summary>
    /// Creates a cell for a helper. A click on a dimmed one is handled as well, because it shows the reason in a toast.
    /// </summary>
    ReuseCharacterSlot CreateHelperSlot()
    {
        var slot = CreateSlot(ToggleCheckData);
        // Sends the click down the same path as one on an undimmed cell.
        slot.SetBlackOutClickAction((clickedSlot, _) => clickedSlot.OnClick());
        return slot;
    }
}
