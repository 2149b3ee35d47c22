using Orrik.Host;

namespace Velmora;

public enum ListRowState
{
    Normal,
    Selected,
    Locked,
}

/// <summary>
/// A row of a list with an image, a title, a subtitle, and a widget at its end. A locked row shows a padlock there.
/// </summary>
public sealed class ListRow : Row
{
    readonly Widget image;
    readonly Component? customEnd;
    readonly Label titleLabel;
    readonly Label subtitleLabel;
    readonly Icon endIcon = Arrow();
    readonly Row endRow = Row(0);
    readonly Shape background = new() { Radius = Theme.Lists.ListRowRadius };

    /// <param name="end">Widget at the right end. By default, an arrow.</param>
    public ListRow(float width, Widget image, string title, string subtitle, Component? end = null)
    {
        this.image = image;
        customEnd = end;
        titleLabel = new() { Size = Theme.FontSizes.Input };
        subtitleLabel = new() { Size = Theme.FontSizes.Chip };
        if (end != null)
            endRow.With(end);
        this.Sized(width, Theme.Lists.ListRowHeight)
            .Spread(width)
            .Padded(Theme.Lists.ListRowPaddingLeft, 0, Theme.Lists.ListRowPaddingRight, 0)
            .WithBackground(background)
            .With(
                Row(Theme.Lists.ListRowGap, image, Column(2, titleLabel, subtitleLabel).AlignStart()),
                endRow.With(endIcon)
            );
        Resized += UpdateLayout;
        endRow.Resized += UpdateLayout;
        Title = title;
        Subtitle = subtitle;
        State = ListRowState.Normal;
        UpdateLayout();
    }

    public string Title
    {
        get => titleLabel.Text;
        set => titleLabel.Text = value;
    }

    public string Subtitle
    {
        get => subtitleLabel.Text;
        set
        {
            subtitleLabel.Text = value;
            subtitleLabel.Object.Active = value != "";
        }
    }

    public float Radius
    {
        get => background.Radius;
        set => background.Radius = value;
    }

    public ListRowState State
    {
        get;
        set
        {
            field = value;
            bool isLocked = value == ListRowState.Locked;
            background.ApplyStyle(
                value switch
                {
                    ListRowState.Selected => Theme.Lists.SelectedListRow,
                    ListRowState.Locked => Theme.Lists.LockedListRow,
                    _ => Theme.Lists.ListRow,
                }
            );
            titleLabel.Color = isLocked ? Theme.Lists.LockedListRow.TextColor : Theme.TextColor;
            subtitleLabel.Color = isLocked ? Theme.Lists.LockedTextColor : Theme.SecondaryTextColor;
            image.Alpha = isLocked ? Theme.Lists.LockedImageAlpha : 1;
            customEnd?.Object.Active = !isLocked;
            endIcon.Object.Active = isLocked || customEnd == null;
            endIcon.Name = isLocked ? "lock" : "next";
            endIcon.Color = value switch
            {
                ListRowState.Selected => Theme.Pink,
                ListRowState.Locked => Theme.Lists.LockedListRow.TextColor,
                _ => Theme.Lists.ArrowColor,
            };
        }
    }

    /// <summary>Limits the width of the texts to the space between the image and the end of the row.</summary>
    void UpdateLayout()
    {
        float freeWidth =
            Width
            - image.Width
            - Math.Max(endRow.Width, Theme.Lists.ListRowIconSize)
            - Padding.Left
            - Padding.Right
            - 2 * Theme.Lists.ListRowGap;
        titleLabel.MaxWidth = subtitleLabel.MaxWidth = Math.Max(1, freeWidth);
    }
}
