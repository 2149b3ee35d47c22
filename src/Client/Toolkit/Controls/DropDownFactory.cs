/*
 * Assembles a themed row as the button, adds a DropDown component to the row's object and
 * configures it before returning it. The menu's background and rows come from factory callbacks,
 * and CreateItem builds each row from its text and whether it is selected. The arrow icon and the
 * text label are shared between the button and the component's setup.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Creates drop-down lists in the style of the theme: a pill with the selected text, which opens a menu.
/// </summary>
static class DropDownFactory
{
    public static DropDown Create(float width, string[] items)
    {
        var selectedText = Text("", Theme.FontSizes.Tab);
        var arrow = new Icon("down", Theme.Controls.MenuArrowSize, Theme.TextColor);
        // The inner row groups the icon and the text, so the outer row has just two children to
        // spread over the width: this group and the arrow.
        var button = Row(
                0,
                Row(
                    Theme.BadgeStyles.PillSize.Gap,
                    new Icon("sort", Theme.Buttons.IconSize, Theme.TextColor),
                    selectedText
                ),
                arrow
            )
            .Spread(width)
            .Sized(width, Theme.BadgeStyles.PillSize.Height)
            .Padded(Theme.Controls.MenuRowPadding, 0)
            .WithBackground(new Shape(0, 0, SKColors.White, Shape.Round).WithBorder(new(3, Theme.LineColor)));

        var dropDown = button.Object.Add<DropDown>();
        dropDown.Items.AddRange(items);
        dropDown.Label = selectedText;
        // The first item is the initial selection, so an empty array throws here.
        dropDown.Set(items[0], notify: false);
        dropDown.Padding = Theme.Controls.MenuPadding;
        dropDown.BackgroundFactory = static () =>
            new Shape(0, 0, SKColors.White, Theme.Controls.MenuRadius) { Shadows = [Theme.Controls.MenuShadow] };
        // Captures the width passed to Create, less the menu's padding on the left and right, so
        // that rows fit inside the menu.
        dropDown.ItemFactory = (text, isSelected) =>
            CreateItem(text, isSelected, width - 2 * Theme.Controls.MenuPadding);
        dropDown.IsOpenChanged.Add(() => arrow.Name = dropDown.IsOpen ? "up" : "down");
        return dropDown;
    }

    static Row CreateItem(string text, bool isSelected, float width)
    {
        var line = Row(
                0,
                Text(text, Theme.FontSizes.Tab, isSelected ? Theme.Controls.MenuSelectedTextColor : Theme.TextColor)
            )
            .Spread(width)
            .Sized(width, Theme.Controls.MenuRowHeight)
            .Padded(Theme.Controls.MenuRowPadding, 0);
        // Only the selected row gets a background and a check mark, which is added after the text.
        return isSelected
            ? line.WithBackground(new(0, 0, Theme.Controls.MenuSelectedColor, Theme.Controls.MenuRowRadius))
                .With(new Icon("check", Theme.Buttons.IconSize, Theme.Controls.MenuSelectedTextColor))
            : line;
    }
}
