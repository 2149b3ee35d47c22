using Orrik.Host;

namespace Velmora;

/// <summary>Players under a title, with their count; and a word when there is nobody.</summary>
public sealed class FriendColumn : Widget
{
    /// <summary>Between two columns.</summary>
    public const float Gap = 32;

    const float HeadHeight = 38;
    const float HeadGap = 16;
    const float TitleSize = 30;
    const float BarRoom = Theme.Lists.BarWidth + Theme.Lists.BarGap;
    const float EmptyIcon = 150;

    readonly LongList list;
    readonly Label count = Small("");
    readonly Column empty;
    List<FriendData>? shown;

    /// <summary>How many there are says nothing about some.</summary>
    public bool HasCount
    {
        init => count.Object.Active = value;
    }

    /// <param name="slot">Makes a row of this width.</param>
    /// <param name="nobody">The key of what to say when there is nobody.</param>
    public FriendColumn(
        float width,
        float height,
        string title,
        Func<float, FriendRequestSlot> slot,
        string icon,
        string nobody,
        int columns = 1
    )
    {
        SetSize(width, height);
        float listHeight = height - HeadHeight - HeadGap;
        float between = (columns - 1) * Gap;
        float rowWidth = (width - between) / columns;
        list = new(width + between + BarRoom, listHeight, FriendLine.RowHeight, () => slot(rowWidth), columns);
        empty = Nothing(icon, nobody, EmptyIcon);
        this.With(
            Row(0, Text(title, TitleSize), count)
                .Spread(width)
                .Sized(width, HeadHeight)
                .At(0, (height - HeadHeight) / 2),
            list.At(BarRoom / 2, (listHeight - height) / 2),
            empty.At(0, (listHeight - height) / 2)
        );
        empty.Object.Active = false;
    }

    /// <summary>From the first one on.</summary>
    public void Show(List<FriendData> players)
    {
        Update(players);
        list.ScrollView.ResetPosition();
    }

    /// <summary>The list stays where it is.</summary>
    public void Update(List<FriendData> players)
    {
        list.Update(shown = players);
        count.Text = $"{players.Count}";
        empty.Object.Active = players.Count == 0;
    }

    /// <summary>Something has changed about these players; others may show by now.</summary>
    public void Redraw(List<FriendData> players)
    {
        if (players == shown)
            list.Update();
    }

    public void Center(int player) => list.Center(player);
}
