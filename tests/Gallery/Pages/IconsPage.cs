using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>Every icon with its name.</summary>
sealed class IconsPage : Page
{
    protected override void Build() =>
        Object.With(
            Card(
                    1824,
                    984,
                    Grid(
                        12,
                        16,
                        [
                            .. Icons.Names.Select(static name =>
                                Column(8, new Icon(name, 72, Theme.TextColor), SmallText(name)).Sized(130, 130)
                            ),
                        ]
                    )
                )
                .Aligned(Align.Center)
        );

    /// <summary>Every icon has a path. Without one, it would be invisible.</summary>
    protected internal override void Check(Pixels pixels) =>
        Assert.All(Icons.Names, static name => Assert.False(Icons.Find(name)!.IsEmpty));
}
