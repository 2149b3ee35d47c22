using Orrik.Host;

namespace Velmora;

/// <summary>A list of players with a title and their number. If it is empty, it shows a message.</summary>
public sealed class FriendColumn : Widget
{
    /// <summary>Distance between two columns, with the scroll bar of the left one in the middle.</summary>
    public const float Gap = 2 * Theme.Lists.ScrollBarGap + Theme.Lists.ScrollBarWidth;

    const float HeaderHeight = 38;
    const float HeaderGap = 16;
    const float TitleSize = 30;
    const float EmptyIconSize = 150;

    readonly VirtualList list;
    readonly Label count = SmallText("");
    readonly Column emptyMessage;
    List<FriendData>? shownPlayers;

    /// <summary>Whether the title shows the number of players.</summary>
    public bool HasCount
    {
        init => count.Object.Active = value;
    }

    /// <param name="createRow">Creates a row of the given width.</param>
    /// <param name="emptyKey">Key of the message for an empty list.</param>
    /// <param name="icon">Icon of the message for an empty list.</param>
    public FriendColumn(
        float width,
        float height,
        string title,
        Func<float, FriendRequestSlot> createRow,
        string icon,
        string emptyKey,
        int columns = 1
    )
    {
        SetSize(width, height);
        float listHeight = height - HeaderHeight - HeaderGap;
        float columnGaps = (columns - 1) * Gap;
        float rowWidth = (width - columnGaps) / columns;
        list = new(
            width + columnGaps + VirtualList.BarSpace,
            listHeight,
            FriendRow.RowHeight,
            () => createRow(rowWidth),
            columns
        )
        {
            CellMargin = columnGaps / 2,
        };
        emptyMessage = EmptyListMessage(icon, emptyKey, EmptyIconSize);
        this.With(
            Row(0, Text(title, TitleSize), count)
                .Spread(width)
                .Sized(width, HeaderHeight)
                .At(0, (height - HeaderHeight) / 2),
            list.At(VirtualList.BarSpace / 2, (listHeight - height) / 2),
            emptyMessage.At(0, (listHeight - height) / 2)
        );
        emptyMessage.Object.Active = false;
    }

    /// <summary>Replaces the players and scrolls to the first one.</summary>
    public void Show(List<FriendData> players)
    {
        Update(players);
        list.ScrollView.ResetPosition();
    }

    /// <summary>Replaces the players. The list keeps its scroll position.</summary>
    public void Update(List<FriendData> players)
    {
        shownPlayers = players;
        list.Update(players);
        count.Text = $"{players.Count}";
        emptyMessage.Object.Active = players.Count == 0;
    }

    /// <summary>
    /// Updates the rows after the data of players has changed. Does nothing if the column shows other players now.
    /// </summary>
    public void Redraw(List<FriendData> players)
    {
        if (players == shownPlayers)
            list.Update();
    }

    public void Center(int player) => list.Center(player);
}
