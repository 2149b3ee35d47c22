/*
 * Shows the same names under three ways of fitting a text into a fixed width, and below them a
 * message that breaks into lines. Build passes ExampleCard a title and a function that creates a
 * label, and ExampleCard calls that function for each of the names, so the cards differ in nothing
 * but their title and the settings of their labels.
 */
using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// Texts of any length in the same width: they scroll, shrink, end early or break, and never leave their card.
/// </summary>
sealed class TextFittingPage : Page
{
    const float TextWidth = 420;

    /// <summary>
    /// Ordered from a name that fits easily to long ones. The last has no spaces, so it offers no
    /// gaps between words.
    /// </summary>
    static readonly string[] names =
    [
        "Aurora",
        "Higher Than Night",
        "The Longest Name That a Song Has Ever Had on This Stage",
        "我们在舞台上一起唱到天亮的那首最长最长的歌",
    ];

    protected internal override double SecondsBeforeScreenshot => 3;

    /// <summary>
    /// MaxWidth on its own shrinks a label, while MaxWidth with Overflow.Truncate keeps the size
    /// and cuts the text.
    /// </summary>
    protected override void Build() =>
        Object.With(
            TopBar(RoundButton("back"), "Words"),
            Row(
                    Theme.Gap,
                    ExampleCard("Glides when it is too long", static name => Text(name).ScrollingText(TextWidth)),
                    ExampleCard(
                        "Shrinks",
                        static name => new Label(name) { Color = Theme.TextColor, MaxWidth = TextWidth }
                    ),
                    ExampleCard(
                        "Ends with dots",
                        static name => new Label(name)
                        {
                            Color = Theme.TextColor,
                            MaxWidth = TextWidth,
                            Overflow = Overflow.Truncate,
                        }
                    )
                )
                .At(0, 150),
            Card(
                    1608,
                    220,
                    SmallText("A message"),
                    Message(
                        "A message to a player is written in regular letters and breaks where its card ends. 给玩家的消息用常规字体书写，到卡片边缘自动换行。",
                        1540
                    )
                )
                .At(0, -210)
        );

    /// <summary>
    /// Takes a function and not a label, because each name needs a widget of its own. The card is
    /// 420 + 100 = 520 wide, so a label of full width still has room around it.
    /// </summary>
    static Column ExampleCard(string title, Func<string, Label> create) =>
        Card(
            TextWidth + 100,
            420,
            SmallText(title),
            Column(14, [.. names.Select(name => Box(create(name)))]).AlignStart()
        );
}
