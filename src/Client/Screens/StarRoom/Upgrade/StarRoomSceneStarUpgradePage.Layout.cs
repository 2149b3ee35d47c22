using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class StarRoomSceneStarUpgradePage
{
    const float StarX = 568;
    const float StarY = 400;
    const float FigureWidth = 600;
    const float FigureHeight = 780;
    const float Margin = Theme.Margin;
    const float NameWidth = 340;
    const float CardTop = 712;
    const float PanelLeft = 828;
    const float PanelTop = 138;
    const float PanelWidth = 1044;
    const float PanelHeight = 894;
    const float HeadHeight = 100;
    const float FootHeight = 170;
    const float Side = 32;
    const float ButtonWidth = 440;
    const float ButtonHeight = 100;
    const float Figure = 40;
    const int Columns = 5;
    const float SparkSize = 96;
    const double SparkSeconds = 0.7;
    const double SparkDelay = 0.05;

    readonly Limelight light = new(StarX, StarY);
    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = FigureHeight,
        Part = SKRect.Create(1, FigureHeight / (FigureWidth * 1278 / 568)),
        Halo = new(14, 26, Theme.Night.WithAlpha(0x66)),
    };
    readonly ClipPlayer figureClips;
    readonly BoostMark boosts = new();
    readonly StarHeadline headline;
    readonly TopFrameComponent top = new("", TopPart.Gold, TopPart.Prism);
    readonly Widget card = new();
    readonly Panel sparks = new() { Depth = 1 }; // before the list

    // Who helps, and what that costs.
    readonly Label advice = Small("");
    readonly Label nobody = Text("STARROOM_NOBODY_HELPS".UiLocalize(), Theme.Text.Input, Theme.SoftInk);
    readonly LongList list;
    readonly Label helperCount = Text("", Figure);
    readonly Label helperLimit = Text("", Figure, Theme.SoftInk);
    readonly Label price = Text("", Figure);
    readonly VL2ButtonDirection growButton = new("", Look.Go, ButtonWidth, ButtonHeight)
    {
        Label = { Size = Figure, Italic = true },
    };

    public StarRoomSceneStarUpgradePage()
    {
        headline = new(NameWidth, boosts);
        list = new(
            PanelWidth - Side - Theme.Lists.BarGap,
            PanelHeight - HeadHeight - FootHeight,
            Theme.Lists.StarHeight,
            CreateHelper,
            Columns,
            26
        );
        figureClips = figure.Object.Add<ClipPlayer>();
        figureClips.Add(new Clip(FailClip, 0.5).Slide(figure, new(-14, 0), default, Ease.OutElastic));
    }

    /// <summary>She shrugs it off.</summary>
    public const string FailClip = "ani_starroom_Character";

    public void PlayFigure(string clip) => figureClips.Play(clip);

    /// <summary>Every helper who can be seen flies to her as a spark.</summary>
    public void SendSparks()
    {
        int sent = 0;
        foreach (
            var helper in list
                .Object.AllBelow<ReuseCharacterSlot>()
                .Where(static slot => slot.Object.ActiveInTree && slot.GetData() is { Check: true })
        )
        {
            var spark = Sparkles.One(SparkSize);
            spark.Shadows = [new(0, 0, Theme.Pink) { Spread = 5 }, new(0, 40, Theme.Pink)];
            sparks.With(spark);
            spark.Object.Position = sparks.Object.ToLocal(helper.Object.ToWorld(default));
            spark
                .MoveTo(
                    sparks.Object.ToLocal(figure.Object.ToWorld(default)),
                    SparkSeconds,
                    SparkDelay * sent++,
                    Ease.InCubic
                )
                .Ended += _ => spark.Object.Destroy();
        }
    }

    protected override LongList Grid => list;

    protected override void Build()
    {
        growButton.Sounding(eSoundList.SFX_Com_Ok).Then(OnClickGrow);
        const float half = PanelHeight / 2;
        var panel = new Shape(PanelWidth, PanelHeight, Theme.Lists.Line.Fill, Theme.Popups.Radius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        }.With(
            list.At(Side / 2 - Theme.Lists.BarGap / 2 + 8, (FootHeight - HeadHeight) / 2),
            nobody,
            new Shape(PanelWidth, HeadHeight, SKColors.White, Theme.Popups.Radius) { Rounded = Corners.Top }
                .With(
                    Row(Theme.ListGap, Text("STARROOM_WHO_HELPS".UiLocalize(), Theme.Text.Body + 4), advice)
                        .Inside(left: Side)
                )
                .At(0, half - HeadHeight / 2),
            new Shape(PanelWidth, FootHeight, SKColors.White, Theme.Popups.Radius) { Rounded = Corners.Bottom }
                .With(
                    Row(
                            2 * Theme.Gap,
                            Column(0, Small("STARROOM_HELPERS".UiLocalize()), Row(8, helperCount, helperLimit))
                                .AlignStart(),
                            Column(0, Small("STARROOM_PRICE".UiLocalize()), Row(12, Dot("G", Theme.Gold, 44), price))
                                .AlignStart()
                        )
                        .Inside(left: Side + 8),
                    growButton.Inside(right: Side)
                )
                .At(0, FootHeight / 2 - half)
        );
        Fill(
            new Widget().With(
                light,
                new Sparkles { Large = 18, Touchable = false },
                figure.From(StarX - FigureWidth / 2, 84),
                headline.From(Margin, 196),
                card.From(Margin, CardTop),
                panel.From(PanelLeft, PanelTop),
                top,
                sparks
            )
        );
    }

    void Furnish()
    {
        light.Show(Star.GetElement().Color());
        CharacterDataExtension.ApplyFullImage(figure, Star);
        (top.Place, advice.Text, growButton.Text) = (Mode.Title(), Mode.Advice(), view.Verb);
        advice.MaxWidth = PanelWidth - 300;
        card.With(((GrowthCard)view).At(GrowthCard.CardWidth / 2, -GrowthCard.CardHeight / 2));
    }

    void ShowOffer()
    {
        (helperCount.Text, helperLimit.Text) = (
            $"{CheckedList.Count}",
            MaxSelectedCount > 0 ? $"/ {MaxSelectedCount}" : ""
        );
        (price.Text, price.Color) = (
            $"{offer.Price:N0}",
            Data.UserStatusMapper.GetAssetCount(AssetType.Gold) < offer.Price ? Theme.Bad : Theme.Ink
        );
        growButton.SetEnabled(offer.IsReady && !isBusy);
    }

    /// <summary>A touch on one who can't help gets an answer, too.</summary>
    ReuseCharacterSlot CreateHelper()
    {
        var slot = CreateSlot(ToggleCheckData);
        slot.SetBlackOutClickAction((shown, _) => shown.OnClick());
        return slot;
    }
}
