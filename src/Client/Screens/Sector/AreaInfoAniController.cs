using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The card of a region. It comes in from the right with what there is to know, and opens further with the region's
/// guide.
/// </summary>
public sealed class AreaInfoAniController : Widget
{
    const string NORMAL_ANI = "ani_Dummy_galaxyscene_systeminfo_1";
    const string DETAIL_ANI_INTRO = "ani_Dummy_galaxyscene_systeminfo_2";
    const string DETAIL_ANI_OUTRO = "ani_Dummy_galaxyscene_systeminfo_2Back";
    const float Inset = 48;
    const float TextWidth = CardWidth - 2 * Inset;
    const float EmblemSize = 112;
    const float ButtonWidth = TextWidth;
    const float FigureWidth = 440;
    const float FigureTop = 36;
    const float BalloonWidth = 440;
    const float BalloonUp = 40;

    readonly Label FactionTitle = new()
    {
        Size = Theme.Text.Title,
        Color = Theme.Ink,
        MaxWidth = TextWidth - EmblemSize - Theme.Gap,
    };
    readonly Label FactionDialogTitle = Small("");
    readonly Label FactionDesc = Words(TextWidth);
    readonly Label FactionAdminDialog = Words(BalloonWidth - 60);
    readonly Label members = Text("", Theme.Text.Input);
    readonly Label status = Text("", Theme.Text.Input);
    readonly Image emblem = Sprite("", EmblemSize, EmblemSize);
    readonly FigurePlate guide = new(CardWidth, CardHeight, Theme.Cool, FigureWidth, FigureTop, 0);
    readonly ClipPlayer ani;
    SectorInfoSet? shown;

    /// <summary>What it covers of the window before it opens further.</summary>
    public const float CardWidth = 560;
    public const float CardHeight = 640;

    public AreaInfoAniController()
    {
        SetSize(2 * CardWidth, CardHeight);
        Shape balloon = new(BalloonWidth, 0, SKColors.White, Theme.Cards.Radius);
        guide.Before(
            Row(0, FactionAdminDialog)
                .Padded(30, 22)
                .On(balloon)
                .Inside(left: (CardWidth - BalloonWidth) / 2, bottom: BalloonUp)
        );
        var words = new Column { Gap = Theme.Gap, Along = Align.Start }
            .AlignStart()
            .Padded(Inset, Inset)
            .Sized(CardWidth, CardHeight)
            .On(
                new(0, 0, SKColors.White, Theme.Popups.SheetRadius)
                {
                    Rounded = Corners.TopLeft | Corners.BottomLeft,
                    Shadows = [Theme.Popups.SheetShadow],
                }
            )
            .With(
                Row(Theme.Gap, emblem, Column(4, FactionTitle, FactionDialogTitle).AlignStart()),
                FactionDesc,
                Box(members, status).Spread(TextWidth),
                DetailButton,
                SelectButton
            );
        var sheet = new Widget().Sized(Width, Height).With(guide.At(CardWidth / 2, 0), words.At(-CardWidth / 2, 0));
        this.With(sheet);
        ani = Object.Add<ClipPlayer>();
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
    public VL2ButtonDirection SelectButton { get; } = Button("AREA_MOVE_IN".UiLocalize(), Look.Go, ButtonWidth);

    /// <param name="count">Who lives there, in words.</param>
    public void Show(SectorInfoSet region, SKColor color, string count, string open, SKColor openColor)
    {
        (shown, emblem.SpriteName, guide.Fill) = (region, region.Info.IconPath, color);
        (FactionTitle.Text, FactionDialogTitle.Text, FactionAdminDialog.Text) = (
            region.String_Title,
            region.String_DialogTitle,
            region.String_AdminDialog
        );
        (members.Text, status.Text, status.Color) = (count, open, openColor);
        Describe();
        guide.Show(region.Info.CharacterPath);
    }

    public void PlayIntro() => Play(DETAIL_ANI_INTRO, State.Detail);

    public void PlayOutro() => Play(DETAIL_ANI_OUTRO, State.Normal);

    /// <summary>Closes the guide's part, if it is open.</summary>
    public bool DoBack()
    {
        if (state != State.Detail)
            return false;
        PlayOutro();
        return true;
    }

    protected override void Enabled() => Play(NORMAL_ANI, State.Normal);

    void Play(string clip, State next)
    {
        state = next;
        Describe();
        ani.Play(clip);
    }

    /// <summary>With the guide there is more to read.</summary>
    void Describe()
    {
        DetailButton.Object.Active = state == State.Normal;
        FactionDesc.Text = (state == State.Detail ? shown?.Info.Description : shown?.String_DialogDesc) ?? "";
    }

    static Label Words(float width)
    {
        var words = Message("", width);
        words.Align = TextAlign.Left;
        return words;
    }
}
