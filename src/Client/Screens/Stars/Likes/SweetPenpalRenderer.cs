using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A letter from a player to a star.</summary>
/// <param name="DataIndex">Position on the wall, starting at 1. The player's own letter has 0.</param>
/// <param name="PenpalId">ID of the letter.</param>
/// <param name="CharacterData">The star that represents the writer.</param>
/// <param name="NickName">Name of the writer.</param>
/// <param name="AlreadyReported">Whether the player has already reported the letter.</param>
public sealed record PenpalData(
    int DataIndex,
    int PenpalId,
    CharacterData? CharacterData,
    string NickName,
    string Message,
    bool AlreadyReported = false
);

/// <summary>
/// Small figure that represents the writer of a letter. A click on it opens the letter; a click on the letter closes
/// it.
/// </summary>
public sealed class SweetPenpalRenderer : Component
{
    public const float BubbleWidth = 360;

    /// <summary>Twice the size of the pixel art.</summary>
    const float FigureSize = 128;
    const float NameWidth = 190;
    const float BubblePadding = 24;
    const float TailSize = 26;
    const float FlagSize = 52;
    const float FlagIconSize = 26;
    const float NameOffset = FigureSize / 2 + 8;
    const int MaxLines = 8;

    readonly Image dot = new Image { IsPixelArt = true }.Sized(FigureSize, FigureSize);
    readonly Label nickName = new()
    {
        Size = Theme.FontSizes.Chip,
        Color = Theme.TextColor,
        MaxWidth = NameWidth,
    };
    readonly Label message = Text("", Theme.FontSizes.Small);
    readonly Column bubble;
    readonly Widget letterContainer = new();
    readonly VL2ButtonDirection reportButton = new("", ButtonStyles.Subtle, FlagSize, FlagSize, "flag", FlagIconSize);
    readonly ScaleTween openAnimation;
    PenpalData? data;

    public SweetPenpalRenderer()
    {
        message.Width = BubbleWidth - 2 * BubblePadding;
        message.Overflow = Overflow.GrowVertically;
        message.Align = TextAlign.Left;
        message.MaxLines = MaxLines;
        bubble = new Column { Gap = 6, Align = Align.End }
            .Padded(BubblePadding, BubblePadding, BubblePadding, 14)
            .WithBackground(new Shape(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] })
            .With(message, reportButton);
        var tail = new Shape(TailSize, TailSize, SKColors.White, 6);
        tail.Object.EulerAngles = new(0, 0, 45);
        openAnimation = letterContainer.Object.Add<ScaleTween>();
        bubble.Object.Add<Trigger>().Clicked.Add(Close);

        var name = new Row { Height = Theme.BadgeStyles.PieceCountSize.Height }
            .Padded(Theme.BadgeStyles.PieceCountSize.Left, 0)
            .WithBackground(new(0, 0, Theme.White(0xd0), Shape.Round))
            .With(nickName);
        dot.Object.Add<Trigger>().Clicked.Add(OnClickPenpalCharacterDot);
        reportButton.Clicked.Add(() =>
        {
            if (data != null)
                ReportAction?.Invoke(data);
        });
        Object.With(dot, name.At(0, -NameOffset), letterContainer.With(bubble, tail));
        OpenTo(up: true);
    }

    /// <summary>Called with the ID of the letter when the player has clicked the figure.</summary>
    public Action<int>? ClickAction { get; set; }

    /// <summary>Called when the player reports the letter. If null, there is no button for that.</summary>
    public Action<PenpalData>? ReportAction { get; set; }

    public static SweetPenpalRenderer CreateInstance(Action<int> click, Action<PenpalData> report) =>
        new() { ClickAction = click, ReportAction = report };

    /// <summary>Shows another letter, which is closed at first.</summary>
    public void Init(PenpalData letter)
    {
        data = letter;
        if (letter.CharacterData is { } star)
            dot.ApplyDotImage(star);
        nickName.Text = letter.NickName;
        // A letter without a text keeps the previous one.
        if (letter.Message != "")
            message.Text = letter.Message;
        reportButton.Object.Active = ReportAction != null;
        SetReportButton(!letter.AlreadyReported);
        Close();
    }

    /// <summary>Sets whether the letter opens above the figure or below its name.</summary>
    /// <param name="offset">Distance from the center of the figure to that of the letter, to the right.</param>
    public void OpenTo(bool up, float offset = 0)
    {
        bubble.Pivot = up ? Pivot.Bottom : Pivot.Top;
        bubble.Object.X = offset;
        letterContainer.At(0, up ? FigureSize / 2 + 4 : -NameOffset - Theme.BadgeStyles.PieceCountSize.Height / 2 - 14);
    }

    public void Close() => letterContainer.Object.Active = false;

    public void SetReportButton(bool enabled) => reportButton.SetEnabled(enabled);

    /// <summary>Places the figure and its letter in front of all others.</summary>
    public void BringToFront() => Object.Index = int.MaxValue;

    void OnClickPenpalCharacterDot()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        letterContainer.Object.Active = true;
        openAnimation.Play(new(0.6f), new(1), 0.25, curve: Ease.OutBack);
        ClickAction?.Invoke(data?.PenpalId ?? 0);
    }
}
