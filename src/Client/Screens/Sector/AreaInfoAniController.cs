using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The card with the description of a region. It slides in from the right, and can be extended to also show the
/// region's guide.
/// </summary>
public sealed class AreaInfoAniController : Widget
{
    const string NORMAL_ANI = "ani_Dummy_galaxyscene_systeminfo_1";
    const string DETAIL_ANI_INTRO = "ani_Dummy_galaxyscene_systeminfo_2";
    const string DETAIL_ANI_OUTRO = "ani_Dummy_galaxyscene_systeminfo_2Back";
    const float Padding = 48;
    const float TextWidth = CardWidth - 2 * Padding;
    const float EmblemSize = 112;
    const float ButtonWidth = TextWidth;
    const float FigureWidth = 440;
    const float FigureTop = 36;
    const float BalloonWidth = 440;
    const float BalloonBottom = 40;

    readonly Label FactionTitle = new()
    {
        Size = Theme.FontSizes.Title,
        Color = Theme.TextColor,
        MaxWidth = TextWidth - EmblemSize - Theme.Gap,
    };
    readonly Label FactionDialogTitle = SmallText("");
    readonly Label FactionDesc = CreateTextLabel(TextWidth);
    readonly Label FactionAdminDialog = CreateTextLabel(BalloonWidth - 60);
    readonly Label membersLabel = Text("", Theme.FontSizes.Input);
    readonly Label statusLabel = Text("", Theme.FontSizes.Input);
    readonly Image emblem = Sprite("", EmblemSize, EmblemSize);
    readonly StarPortrait guidePortrait = new(
        CardWidth,
        CardHeight,
        Theme.SecondaryGradient,
        FigureWidth,
        FigureTop,
        Corners.None
    );
    readonly AnimationPlayer ani;
    SectorInfoSet? shownRegion;

    /// <summary>Width of the card before it is extended. The extended card is twice as wide.</summary>
    public const float CardWidth = 560;
    public const float CardHeight = 640;

    public AreaInfoAniController()
    {
        SetSize(2 * CardWidth, CardHeight);
        Shape balloon = new(BalloonWidth, 0, SKColors.White, Theme.Cards.Radius);
        guidePortrait.WithForeground(
            Row(0, FactionAdminDialog)
                .Padded(30, 22)
                .WithBackground(balloon)
                .AnchoredInParent(left: (CardWidth - BalloonWidth) / 2, bottom: BalloonBottom)
        );
        var description = new Column { Gap = Theme.Gap, MainAlign = Align.Stretch }
            .AlignStart()
            .Padded(Padding, Padding)
            .Sized(CardWidth, CardHeight)
            .WithBackground(
                new(0, 0, SKColors.White, Theme.Popups.SheetRadius)
                {
                    RoundedCorners = Corners.TopLeft | Corners.BottomLeft,
                    Shadows = [Theme.Popups.SheetShadow],
                }
            )
            .With(
                Column(
                        Theme.Gap,
                        Row(Theme.Gap, emblem, Column(4, FactionTitle, FactionDialogTitle).AlignStart()),
                        FactionDesc,
                        Box(membersLabel, statusLabel).Spread(TextWidth)
                    )
                    .AlignStart(),
                Column(Theme.Gap, DetailButton, SelectButton)
            );
        var sheet = new Widget()
            .Sized(Width, Height)
            .With(guidePortrait.At(CardWidth / 2, 0), description.At(-CardWidth / 2, 0));
        this.With(sheet);
        ani = Object.Add<AnimationPlayer>();
        ani.Add(new Clip(NORMAL_ANI, 0.4).Slide(sheet, new(2 * CardWidth, 0), new(CardWidth, 0)));
        ani.Add(new Clip(DETAIL_ANI_INTRO, 0.4).Slide(sheet, new(CardWidth, 0), default));
        ani.Add(new Clip(DETAIL_ANI_OUTRO, 0.3).Slide(sheet, default, new(CardWidth, 0)));
    }

    public enum State
    {
        Normal,
        Detail,
    }

    public State state { get; private set; }

    public VL2ButtonDirection DetailButton { get; } = Button("AREA_GUIDE".UiLocalize(), width: ButtonWidth);
    public VL2ButtonDirection SelectButton { get; } =
        Button("AREA_MOVE_IN".UiLocalize(), ButtonStyles.Primary, ButtonWidth);

    /// <summary>Sets the region that the card describes.</summary>
    /// <param name="color">Background color of the part with the guide.</param>
    /// <param name="membersText">Text with the number of members.</param>
    /// <param name="statusText">Text that says whether players can move in.</param>
    public void Show(SectorInfoSet region, SKColor color, string membersText, string statusText, SKColor statusColor)
    {
        shownRegion = region;
        emblem.SpriteName = region.Info.IconPath;
        guidePortrait.Fill = color;
        FactionTitle.Text = region.String_Title;
        FactionDialogTitle.Text = region.String_DialogTitle;
        FactionAdminDialog.Text = region.String_AdminDialog;
        membersLabel.Text = membersText;
        statusLabel.Text = statusText;
        statusLabel.Color = statusColor;
        UpdateDescription();
        guidePortrait.Show(region.Info.CharacterPath);
    }

    /// <summary>Extends the card with the region's guide.</summary>
    public void PlayIntro() => Play(DETAIL_ANI_INTRO, State.Detail);

    public void PlayOutro() => Play(DETAIL_ANI_OUTRO, State.Normal);

    /// <summary>Hides the guide again. Returns false if the card is not extended.</summary>
    public bool DoBack()
    {
        if (state != State.Detail)
            return false;
        PlayOutro();
        return true;
    }

    protected override void Enabled() => Play(NORMAL_ANI, State.Normal);

    void Play(string clipName, State nextState)
    {
        state = nextState;
        UpdateDescription();
        ani.Play(clipName);
    }

    /// <summary>Shows the long description in the extended card, and the short one otherwise.</summary>
    void UpdateDescription()
    {
        DetailButton.Object.Active = state == State.Normal;
        string? text = state == State.Detail ? shownRegion?.Info.Description : shownRegion?.String_DialogDesc;
        FactionDesc.Text = text ?? "";
    }

    static Label CreateTextLabel(float width)
    {
        var label = Message("", width);
        label.Align = TextAlign.Left;
        return label;
    }
}
