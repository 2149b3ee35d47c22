/*
 * Builds the layout once in the constructor and refills it through Show, so one row can display
 * different players in turn. The constructor arranges the face, the texts and the caller's end
 * widgets in a wide or a narrow form. Show sets the look, name, level and face, then leaves the
 * lamp and the last login to ShowStatus. Apart from that, FitName limits the name again whenever
 * the end widgets change size.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A row about another player: her face, name and level, whether she is there, and at its end what can be done.
/// </summary>
public sealed class FriendLine : Row
{
    public const float RowHeight = 116;
    const float Face = 84;
    const float FaceRadius = 28;
    const float Radius = 32;
    const float PictureGap = 24;
    const float NameSize = 30;
    const float NameRoom = 300;
    const float Left = 16;
    const float Right = 20;
    const float LampSize = 16;
    const float LampGlow = 5;
    const float SeenGap = 10;
    const float LevelGap = 16;

    static readonly SKColor away = Theme.Rgb(0xc9c0e0);
    static readonly Shadow[] glow = [new(0, 0, Theme.Good.WithAlpha(0x33)) { Spread = LampGlow }];

    readonly Shape plate = new() { Radius = Radius };
    readonly Shape lamp = new(LampSize, LampSize, away, Shape.Round);
    readonly StarFace face = new(Face, FaceRadius);
    readonly Label name = Text("", NameSize);
    readonly Label level = Small("");
    readonly Label seen = Small("");
    readonly Row end;
    readonly bool isWide;

    /// <param name="isWide">Whether she is there stands in a column of its own.</param>
    public FriendLine(float width, bool isWide, params ReadOnlySpan<Component> end)
    {
        this.isWide = isWide;
        face.Grade.Object.Active = false;
        var status = Row(SeenGap, lamp, seen);
        name.Align = TextAlign.Left;
        // In the wide form, the status starts 16 + 84 + 24 + 300 + 24 = 448 from the left edge,
        // however short the name is. In the narrow form, it follows the level below the name.
        Widget words = isWide
            ? Row(
                PictureGap,
                new Column { Width = NameRoom }
                    .With(name, level)
                    .AlignStart(),
                status
            )
            : Column(0, name, Row(LevelGap, level, status)).AlignStart();
        this.end = Row(LevelGap, end);
        this.Sized(width, RowHeight)
            .Spread(width)
            .Padded(Left, 0, Right, 0)
            .On(plate)
            .With(Row(PictureGap, new Widget().Sized(Face, Face).With(face), words), this.end);
        this.end.Resized += FitName;
        FitName();
    }

    public void Show(FriendData player, Face look)
    {
        plate.Wear(look);
        (name.Text, level.Text) = (player.FriendInfo.Nickname, LevelText.Of(player.FriendInfo.Level));
        // The face sits in a holder of fixed size, so hiding it for a player without character
        // data doesn't move the texts.
        face.Object.Active = player.RepresentCharData != null;
        if (player.RepresentCharData is { } star)
            face.Show(star);
        ShowStatus(player);
    }

    /// <summary>
    /// The narrow form gives the name what the other parts leave over. A row of 600 with end
    /// widgets of 200 leaves 600 - 160 - 200 = 240, and if nothing is left, the limit stays at 1.
    /// </summary>
    void FitName() =>
        name.MaxWidth = isWide
            ? NameRoom
            : Math.Max(1, Width - Left - Face - PictureGap - LevelGap - end.Width - Right);

    void ShowStatus(FriendData player)
    {
        // IsOnline has three states: true lights the lamp, false greys it, and null hides it. The
        // last two both fall through to the last login below.
        bool isOnline = player.IsOnline == true;
        lamp.Object.Active = player.IsOnline != null;
        (lamp.Fill, lamp.Shadows) = isOnline ? (Theme.Good, glow) : (away, []);
        var last = player.FriendInfo.LastLogin;
        seen.Text =
            isOnline ? "FRIENDS_ONLINE".UiLocalize()
            : isWide ? TimeExtension.GetLastLoginTimeString(new(last != default, last))
            : last == default ? ""
            : (ServerTimeHelper.GetTime() - last).TimeSpanToDHMString();
    }
}
