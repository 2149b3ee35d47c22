/*
 * Lays out a player's face, texts and status at the left and the caller's widgets at the end.
 * FriendSlot uses the wide form, and FriendRequestSlot the narrow one, where the name shares its
 * space with the buttons. The layout is built once, and each call of Show overwrites everything
 * that depends on the player. The name's width limit is kept separately by FitName, which follows
 * the size of the end content.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The common layout of rows about another player: their star, name, level and online status, and buttons at the end.
/// </summary>
public sealed class FriendRow : Row
{
    public const float RowHeight = 116;
    const float FaceSize = 84;
    const float FaceRadius = 28;
    const float Radius = 32;
    const float FaceGap = 24;
    const float NameSize = 30;
    const float NameWidth = 300;
    const float LeftPadding = 16;
    const float RightPadding = 20;
    const float StatusDotSize = 16;
    const float StatusDotGlow = 5;
    const float StatusGap = 10;
    const float LevelGap = 16;

    static readonly SKColor offlineColor = Theme.Rgb(0xc9c0e0);
    /// <summary>
    /// Shared by the rows, so it must not be changed for a single one.
    /// </summary>
    static readonly Shadow[] onlineGlow = [new(0, 0, Theme.SuccessColor.WithAlpha(0x33)) { Spread = StatusDotGlow }];

    readonly Shape background = new() { Radius = Radius };
    readonly Shape statusDot = new(StatusDotSize, StatusDotSize, offlineColor, Shape.Round);
    readonly StarFaceTile face = new(FaceSize, FaceRadius);
    readonly Label name = Text("", NameSize);
    readonly Label level = SmallText("");
    readonly Label statusLabel = SmallText("");
    readonly Row endContent;
    readonly bool isWide;

    /// <param name="isWide">Whether the online status has a column of its own.</param>
    /// <param name="end">Widgets at the end of the row.</param>
    public FriendRow(float width, bool isWide, params ReadOnlySpan<Component> end)
    {
        this.isWide = isWide;
        face.Grade.Object.Active = false;
        Row status = Row(StatusGap, statusDot, statusLabel);
        name.Align = TextAlign.Left;
        // The wide form reserves NameWidth for name and level, which lines up the status texts of
        // rows below each other. The narrow form puts the status on the second line, so the name
        // can use the full width of the first.
        Widget texts = isWide
            ? Row(
                FaceGap,
                new Column { Width = NameWidth }
                    .With(name, level)
                    .AlignStart(),
                status
            )
            : Column(0, name, Row(LevelGap, level, status)).AlignStart();
        endContent = Row(LevelGap, end);
        this.Sized(width, RowHeight)
            .Spread(width)
            .Padded(LeftPadding, 0, RightPadding, 0)
            .WithBackground(background)
            .With(Row(FaceGap, new Widget().Sized(FaceSize, FaceSize).With(face), texts), endContent);
        // Hiding or showing buttons changes the width of the end content after construction, and
        // with it the space for the name. The direct call below covers the time until the first
        // change.
        endContent.Resized += FitName;
        FitName();
    }

    public void Show(FriendData player, SurfaceStyle style)
    {
        background.ApplyStyle(style);
        name.Text = player.FriendInfo.Nickname;
        level.Text = LevelText.Format(player.FriendInfo.Level);
        face.Object.Active = player.RepresentCharData != null;
        if (player.RepresentCharData is { } star)
            face.Show(star);
        ShowStatus(player);
    }

    /// <summary>
    /// In the narrow form, paddings, face and gaps take 16 + 84 + 24 + 16 + 20 = 160. A row of 700
    /// with end content of 148 thus leaves 392 for the name. The lower limit of 1 keeps the result
    /// positive when the end content takes up all the space.
    /// </summary>
    void FitName() =>
        name.MaxWidth = isWide
            ? NameWidth
            : Math.Max(1, Width - LeftPadding - FaceSize - FaceGap - LevelGap - endContent.Width - RightPadding);

    void ShowStatus(FriendData player)
    {
        // A null IsOnline means that the status isn't known: the dot is hidden, but the text still
        // shows the last login, as for a player who is offline.
        bool isOnline = player.IsOnline == true;
        statusDot.Object.Active = player.IsOnline != null;
        statusDot.Fill = isOnline ? Theme.SuccessColor : offlineColor;
        statusDot.Shadows = isOnline ? onlineGlow : [];
        statusLabel.Text = isOnline ? "FRIENDS_ONLINE".UiLocalize() : FormatLastLogin(player.FriendInfo.LastLogin);
    }

    /// <summary>Returns how long ago the last login was, or an empty string if that is unknown.</summary>
    string FormatLastLogin(DateTime lastLogin)
    {
        // A default date stands for an unknown login. The narrow form must catch it before
        // subtracting, or it would show the time since the year 1. The wide form passes the flag
        // on to the formatter instead.
        bool isKnown = lastLogin != default;
        if (isWide)
            return TimeExtension.GetLastLoginTimeString(new(isKnown, lastLogin));
        return isKnown ? (ServerTimeHelper.GetTime() - lastLogin).TimeSpanToDHMString() : "";
    }
}
