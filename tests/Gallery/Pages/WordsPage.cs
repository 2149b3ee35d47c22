/*
 * Shows the same four names in three cards side by side, each card with its own way to keep a
 * label within a width limit, and a wrapping message in a card of its own. Build hands Sheet a
 * title and a function that makes a label, and Sheet stacks the labels it gets from it.
 */
using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// Texts of any length in the same room: they glide, shrink, end early or break, and never leave their card.
/// </summary>
sealed class WordsPage : Page
{
    /// <summary>
    /// Width limit of each label. Sheet makes its card 100 units wider, so 520.
    /// </summary>
    const float Room = 420;

    /// <summary>
    /// The Chinese name has no spaces, so it tests a long text without word boundaries.
    /// </summary>
    static readonly string[] names =
    [
        "Aurora",
        "Higher Than Night",
        "The Longest Name That a Song Has Ever Had on This Stage",
        "我们在舞台上一起唱到天亮的那首最长最长的歌",
    ];

    protected internal override double Seconds => 3;

    protected override void Build() =>
        Object.With(
            TopBar(RoundButton("back"), "Words"),
            Row(
                    Theme.Gap,
                    Sheet("Glides when it is too long", static name => Text(name).Gliding(Room)),
                    Sheet("Shrinks", static name => new Label(name) { Color = Theme.Ink, MaxWidth = Room }),
                    Sheet(
                        "Ends with dots",
                        static name => new Label(name)
                        {
                            Color = Theme.Ink,
                            MaxWidth = Room,
                            Overflow = Overflow.Cut,
                        }
                    )
                )
                .At(0, 150),
            Card(
                    1608,
                    220,
                    Small("A message"),
                    Message(
                        "A message to a player is written in regular letters and breaks where its card ends. 给玩家的消息用常规字体书写，到卡片边缘自动换行。",
                        1540
                    )
                )
                .At(0, -210)
        );

    /// <summary>
    /// Takes a function instead of a label because each name needs a label of its own.
    /// </summary>
    static Column Sheet(string title, Func<string, Label> make) =>
        Card(Room + 100, 420, Small(title), Column(14, [.. names.Select(name => Box(make(name)))]).AlignStart());
}
